// Measures the engine: start, frames, long lists, templates.
#include <iostream>
#include <sstream>

#include "CpuTime.h"
#include "Measurement.h"
#include "engine/app/App.h"
#include "engine/draw/Draw.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LongList.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "support/TemporaryFolder.h"

namespace {

// An app without a window. `Open` runs the first frames, so that measurements do not include compiling shaders.
struct Bench {
    const TemporaryFolder Folder;
    ::App App{{.Name = "Bench", .Headless = true, .Data = Folder}};
    Bench() { Draw::OnlyWhenRead = false; }

    void Open(const std::string& xml) {
        FILE* file = std::fopen((Folder / "bench_scene.xml").c_str(), "w");
        std::fputs(xml.c_str(), file);
        std::fclose(file);
        Assets::Add(Folder);
        App.Open("bench_scene");
        App.Step(3);
    }
};

double FirstPicture(double started) {
    Bench bench;
    Assets::Add("tests/gallery");
    bench.App.Open("controls");
    bench.App.Step();
    return Now() - started;
}

// A scene with 200 rooms, each with four walls, two floor plates, a window and five labels.
std::string Storey() {
    std::ostringstream xml;
    xml << R"(<Scene><Camera tag="MainCamera" at="50 80 50" turn="90 0 0" orthographic="true" half-height="55"/><Light turn="50 -30 0"/>)";
    for (int i = 0; i < 200; ++i) {
        const int x = i % 20 * 5, z = i / 20 * 10;
        for (const char* box : {"4 2.5 0.2", "4 2.5 0.2", "0.2 2.5 8", "0.2 2.5 8", "4 0.1 8", "4 0.1 8", "1 1 0.3"})
            xml << "<Mesh at=\"" << x << " 0 " << z << "\"><Part box=\"" << box
                << "\" material=\"Materials/innen\"/></Mesh>";
    }
    xml << "<Canvas>";
    for (int i = 0; i < 1000; ++i)
        xml << "<Text name=\"Label" << i << "\" anchor=\"top-left\" size=\"60 20\" font-size=\"16\" at=\""
            << i % 20 * 64 << " " << -(i / 20) * 16 << "\" text=\"" << i << ",25 m\"/>";
    xml << "</Canvas></Scene>";
    return xml.str();
}

// Opens a house with 1,000 rooms on five storeys, each with three walls, a floor and a radiator of eight ribs.
void BuildHouse(Bench& bench) {
    std::ostringstream xml;
    xml << R"(<Scene><Camera tag="MainCamera" at="-30 60 -30" turn="40 45 0"/><Light turn="50 -30 0"/>)"
        << R"(<Canvas><Text name="Label" anchor="center" size="200 40" text="20 °C"/></Canvas><Object name="Room">)";
    for (const char* wall : {"5 2.5 0.2", "0.2 2.5 4", "5 2.5 0.2", "5 0.1 4"})
        xml << "<Mesh><Part box=\"" << wall << "\" material=\"Materials/innen\"/></Mesh>";
    xml << "<Mesh>";
    for (int rib = 0; rib < 8; ++rib)
        xml << "<Part box=\"0.08 0.6 0.1\" at=\"" << 2 + rib * 0.1 << " 0.5 0.2\" material=\"Materials/warmColor\"/>";
    xml << R"(</Mesh></Object></Scene>)";
    bench.Open(xml.str());

    const auto room = Load<Template>("bench_scene")->Children.back();
    for (int i = 0; i < 1000; ++i) {
        const Ref<Object> made = Scene::Create(room);
        made->SetPosition({i % 20 * 5, i / 200 * 3, i / 20 % 10 * 4});
    }
    bench.App.Step();
}

double OpenHouse(double) {
    Bench bench;
    const double start = Now();
    BuildHouse(bench);
    return Now() - start;
}

double ChangeOverHouse(double) {
    Bench bench;
    BuildHouse(bench);
    const auto label = Scene::Find("Label")->Get<Text>();
    const double start = Now();
    for (int i = 0; i < 100; ++i) {
        label->Text = std::to_string(i) + " °C";
        bench.App.Step();
    }
    return (Now() - start) / 100;
}

double FrameWithOneChange(double) {
    Bench bench;
    bench.Open(Storey());
    const auto label = Scene::Find("Label500")->Get<Text>();
    constexpr int FRAMES = 60;
    const double start = CpuTime();
    for (int i = 0; i < FRAMES; ++i) {
        label->Text = std::to_string(i) + " m";
        bench.App.Step();
    }
    return (CpuTime() - start) / FRAMES;
}

double FrameWithoutChange(double) {
    Bench bench;
    bench.Open(Storey());
    const double start = CpuTime();
    bench.App.Step(300);
    return (CpuTime() - start) / 300;
}

// The time of a frame while the mouse moves over 10,000 objects, most of them clipped by a list.
double FindUnderMouse(double) {
    Bench bench;
    std::string rows;
    for (int i = 0; i < 3333; ++i) rows += R"(<Image style="row"><Text text="Wand"/><Button/></Image>)";
    bench.Open(
        R"(<Scene><Canvas><ScrollView anchor="fill" content="Rows"><VerticalLayout name="Rows" anchor="fill-top" fit="height">)" +
        rows + "</VerticalLayout></ScrollView></Canvas></Scene>");
    const double start = CpuTime();
    for (int i = 0; i < 300; ++i) {
        bench.App.Move(-1, {100 + i, 700 - i});
        bench.App.Step();
    }
    return (CpuTime() - start) / 300;
}

// A scene with a list of rooms, whose rows have five fields each.
std::string Rooms() {
    Assets::Add("tests/gallery");
    return R"(<Scene><Canvas><ScrollView anchor="fill" content="List"><LongList name="List" anchor="fill-top" rows="Prefabs/GalleryRoom"/></ScrollView></Canvas></Scene>)";
}

double OpenLongList(double) {
    Bench bench;
    bench.Open(Rooms());
    const auto list = Scene::Get<LongList>();
    const double start = CpuTime();
    list->Show(12'000);
    bench.App.Step();
    return CpuTime() - start;
}

double ScrollLongList(double) {
    Bench bench;
    bench.Open(Rooms());
    const auto list = Scene::Get<LongList>();
    list->OnFill.Add(list.Raw(), [](const Ref<Object>& row, int index) {
        for (const auto& field : row->AllBelow<InputField>()) field->Text = std::to_string(index) + ",5";
    });
    list->Show(12'000);
    bench.App.Step();
    const double start = CpuTime();
    for (int i = 0; i < 100; ++i) {
        Scene::Get<ScrollView>()->Velocity = {0, 4000};
        bench.App.Step();
    }
    return (CpuTime() - start) / 100;
}

double OpenTemplate(double) {
    Bench bench;
    std::string xml = "<VerticalLayout anchor=\"fill\">";
    for (int i = 0; i < 250; ++i)
        xml +=
            R"(<Image style="row"><Text style="caption" text="Raumhöhe"/><Button><Text style="value" text="2,5"/></Button></Image>)";
    bench.Open("<Scene><Canvas name=\"Canvas\">" + xml + "</VerticalLayout></Canvas></Scene>");
    const auto rows = Load<Template>("bench_scene")->Children[0].Children[0];
    std::vector<double> times;
    for (int i = 0; i < 5; ++i) {
        const double start = CpuTime();
        const auto made = Scene::Create(rows, Scene::Find("Canvas"));
        bench.App.Step();
        times.push_back(CpuTime() - start);
        Destroy(made);
        bench.App.Step();
    }
    return *std::ranges::min_element(times);
}

constexpr Measurement MEASUREMENTS[] = {
    {"from the start to the first picture", FirstPicture, "200 ms"},
    {"frame of 200 rooms, 1 of 1,000 labels changes", FrameWithOneChange, "10 ms", false},
    {"the same with the software renderer", FrameWithOneChange, ""},
    {"frame of 200 rooms, nothing changes", FrameWithoutChange, "0 ms"},
    {"1,000 rooms in 3D, opened", OpenHouse, "800 ms, 320 MB"},
    {"frame in which a text over them changes", ChangeOverHouse, "1 ms"},
    {"frame in which the mouse moves over 10,000 objects", FindUnderMouse, "1 ms"},
    {"list of 12,000 rows with 5 fields, until it is drawn", OpenLongList, "20 ms", false},
    {"frame in which that list scrolls fast", ScrollLongList, "5 ms", false},
    {"template of 1,000 objects, until it is drawn", OpenTemplate, "20 ms", false},
};

}

int main(int argc, char** argv) { return PrintTable(MEASUREMENTS, argc, argv); }
