#include "reference/ReadTable.h"

#include <fstream>

#include "Catalogues.h"
#include "support/TemporaryFolder.h"

namespace {

struct Plant {
    std::string Name, Colour = "green";
    int Height = 0, Twice = 0;

    static void Describe(ItemFields<Plant>& fields) {
        fields.Property("Name", &Plant::Name);
        fields.Property("Colour", &Plant::Colour);
        fields.Property("Height", &Plant::Height);
    }
    void Complete() { Twice = 2 * Height; }
};

TEST_F(Catalogues, EntriesInheritTheAttributesOfTheirGroup) {
    const TemporaryFolder folder;
    std::ofstream(folder / "plants.xml") << R"(<Plants>
        <Plant Name="Moss"/>
        <Gruppe Height="2">
            <!-- flowers -->
            <Gruppe Colour="red"><Plant Name=" Rose  bush "/><Plant Name="Dahlia" Height="1"/></Gruppe>
            <Plant Name="Fern" Height="tall" Smell="none"/>
        </Gruppe>
    </Plants>)";
    Assets::Add(folder);
    std::string warnings;
    DevLog::Observer = [&](DevLog::Level, std::string_view text) { warnings += std::string(text) + "\n"; };

    std::string read;
    for (const Plant& plant : ReadTable<Plant>("plants"))
        read +=
            plant.Name + "," + plant.Colour + "," + std::to_string(plant.Height) + std::to_string(plant.Twice) + ";";
    EXPECT_EQ(read, "Moss,green,00; Rose  bush ,red,24;Dahlia,red,12;Fern,green,24;");
    EXPECT_EQ(warnings, "plants.xml:6: can't take Height=\"tall\"\nplants.xml:6: can't take Smell=\"none\"\n");
    EXPECT_EQ(&ReadTable<Plant>("plants"), &ReadTable<Plant>("plants"));
    EXPECT_THROW(ReadTable<Plant>("animals"), std::runtime_error);
}

}
