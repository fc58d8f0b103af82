#pragma once

#include "core/Messages.h"
#include "data/Adresse.h"
#include "data/RecordText.h"
#include "data/TestDatabase.h"
#include "energy/Bauteil.h"
#include "energy/Fensterflaeche.h"
#include "energy/Verbrauch.h"
#include "engine/resources/Assets.h"

// Fixture with a new house of the energy check in a real database file. Records the messages to the user in Told.
class EnergyTest : public TestDatabase {
protected:
    EnergyTest() {
        Assets::Open("assets");
        EXPECT_TRUE(DbManager::InitDBConnection());
        Project = Projekt::Create();
        House = Energiehaus::Open(*Project);
        struct Witness : Messages {
            explicit Witness(std::string& told) : m_told(told) {}
            void ShowStatus(const std::string& text, StatusType) override { m_told += text; }
            void ShowMessageBox(const I18n_String&, const I18n_String& title, MessageType) override {
                m_told += title.de;
            }
            std::string& m_told;
        };
        Messages::ToUser = std::make_unique<Witness>(Told);
    }
    ~EnergyTest() override { Messages::ToUser = std::make_unique<Messages>(); }

    // The content of all records of the house, one a line.
    static std::string Text(const Energiehaus& house) {
        std::string text;
        Write(text, 0, house);
        for (const Etage& storey : house.Etagen) {
            Write(text, 1, storey);
            for (const Hauswand& wall : storey.Waende) {
                Write(text, 2, wall);
                Write(text, 3, wall.Fenster);
            }
        }
        for (const Dach& roof : house.Daecher) {
            Write(text, 1, roof);
            Write(text, 2, roof.Giebel);
        }
        Write(text, 1, house.Bauteile);
        Write(text, 1, house.Anlagen);
        Write(text, 2, house.Anlage().Verbraeuche);
        return text;
    }
    // Reads the house from the file again. Fails the test if this changes the file.
    std::shared_ptr<Energiehaus> Reopened() const {
        const std::string before = Ask("SELECT total_changes()");
        const auto house = Energiehaus::Open(*Project);
        EXPECT_EQ(Ask("SELECT total_changes()"), before);
        return house;
    }
    // The sides of the house with their lengths in metres: "A 12.5 B 7 C 12.5 D 7".
    static std::string Sides(const Energiehaus& house) {
        std::string text;
        for (const char side : std::string("ABCDEFGHJ"))
            if (house.Plan().Has(side))
                text += std::string(text.empty() ? "" : " ") + side + " " + house.Wandlaenge[side].Text();
        return text;
    }

    std::shared_ptr<Projekt> Project;
    std::shared_ptr<Energiehaus> House;
    std::string Told;
};
