// All widgets together, as a player meets them. Play files touch them and take pictures: build/gallery_*.png.
#include "app/Player.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/asset/Resources.h"
#include "engine/data/Xml.h"
#include "engine/device/Window.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "tests/engine/InWorld.h"

#include <fstream>

namespace {

std::string textOf(const std::string& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator(file), {}};
}

Draft layout(const std::string& name) {
    std::string xml = textOf("tests/gallery/" + name + ".layout.xml");
    if (xml.empty()) xml = textOf("content/shared/" + name + ".layout.xml");
    return ReadLayout(ParseXml(xml), layout);
}

// A page on the screen, touched as the play file says.
void visit(const std::string& page, const std::string& play) {
    const Window window{{.width = 720, .height = 1280}};
    Resources::Open();
    World world;
    const auto canvas = NewObject("Canvas");
    canvas->Add<Canvas>();
    canvas->Add<CanvasScaler>();
    canvas->Attach(MakeTree(layout(page).ToData()));

    Player player;
    player.Play("tests/gallery/" + play);
    while (!player.HasEnded()) world.Frame(1 / 60.);
    EXPECT_FALSE(player.HasFailed());
}

TEST(Gallery, EveryWidgetAnswersTheFinger) { visit("Gallery", "gallery.play"); }

TEST(Gallery, TheMatchDisplayAnswersTheFinger) { visit("MatchPage", "match.play"); }

}    // namespace
