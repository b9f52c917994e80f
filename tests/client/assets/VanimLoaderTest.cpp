/*
 * Covers the way from a settings text to an animation on the screen. VanimSettings is tried alone
 * with odd texts; then VanimLoader fetches an animation, its settings and the pictures these name
 * from served bundles, and reports to two callbacks, first the pictures and then the animation.
 * The fixture writes both reports into `loaded`, so that their order can be compared too.
 */
#include "client/assets/VanimEventListner.h"
#include "client/assets/VanimLoader.h"
#include "client/assets/VanimSettings.h"
#include "engine/render/Material.h"
#include "tests/client/assets/WithBundles.h"

namespace {

TEST(VanimSettings, OneLineOfSettingsThenPictures) {
    struct Case { std::string text; bool adds; std::vector<std::string> pictures; };
    // Blank lines and those that begin with # are skipped, the first line left holds the settings,
    // and the rest are pictures. In the second case that gives "Add = ON", read without regard to
    // case or spaces, and then two trimmed names. In the third the second "add" is a picture,
    // because the settings line has already been used.
    for (const auto& [text, adds, pictures] : std::vector<Case>{
             {"add", true, {}},
             {"# add\r\n\r\n  Add = ON \r\n plate \r\nqm/x/tex\n#no", true, {"plate", "qm/x/tex"}},
             {"add=off\nadd", false, {"add"}},
             {"add=\"off\"", true, {}},                // the quoted value is a piece of its own
             {"\"=\"size=3\"add=off", false, {}},
             {"", false, {}}}) {
        const auto read = VanimSettings::Read(text);
        EXPECT_EQ(read.AdditionalColor, adds) << text;
        EXPECT_EQ(read.Pictures, pictures) << text;
    }
}

struct VanimLoads : WithBundles {
    Ref<Object> parent;
    std::vector<std::string> loaded;

    void SetUp() override {
        WithBundles::SetUp();
        const auto picture = [](int width) { return Texture(width, 1).ToPng(); };
        // The widths tell the pictures apart later: 2 for the star in `common`, 1 for the plate in
        // `menu`.
        add("common", {{"star.png", picture(2)}});
        // The info file names "common/star" with its bundle, the plate without one, and a picture
        // that doesn't exist. The clip has two frames and fires animeEnd on the second.
        add("menu", {{"medal.vanim", R"({"rate": 64, "size": "20 10", "clips": [{"name": "medal", "frames": 2,
                "parts": [{"picture": "plate", "size": "4 4", "keys": [{"frame": 1}]}, {"picture": "star", "size": "4 4", "keys": [{"frame": 1}]}],
                "events": [{"frame": 2, "name": "animeEnd"}, {"frame": 1, "name": "seCall_"}]}]})"},
                     {"medal_info.txt", "add=off\nplate\ncommon/star\nmissing"}, {"plate.png", picture(1)}});
        serve();
        parent = NewObject("Parent");
        parent->Place().MakeRect();
        parent->Place().SetSize({10, 20.5f});
    }
    // Each picture is noted as its name and width, or with "-" when it wasn't found, and the
    // animation by its id. Both callbacks are tied to the parent.
    void create(const std::string& animation, int id) {
        VanimLoader::CreateVanim(parent, "menu", animation, "medal_info", id, {parent, [this](int, VanimLoader::Textures& all) {
            for (auto& [name, picture] : all) loaded.push_back(name + (picture ? std::to_string(picture->Width()) : "-"));
        }}, {parent, [this](int id, Ref<Vanim> vanim) { loaded.push_back(std::to_string(id) + (vanim ? " is there" : " is missing")); }});
    }
};

TEST_F(VanimLoads, ComeWithPicturesOfSeveralBundles) {
    create("medal", 3);
    // Three pictures and the animation itself make four entries.
    runUntil([&] { return loaded.size() == 4; });
    EXPECT_EQ(loaded, (std::vector<std::string>{"missing-", "plate1", "star2", "3 is there"}));
    const auto vanim = parent->Find("VanimObjectFromLoader_3")->Get<Vanim>();
    const auto texture = std::make_shared<Texture>(7, 7);
    // Animation and picture are given by name, and the new texture must then be found under the
    // same two names.
    VanimLoader::ReplaceTexture("medal", "star", texture);
    EXPECT_EQ(Vanim::FindPicture("medal", "star")->Layers[std::string(Material::MAIN)].texture, texture);

    const auto listener = NewObject("Listener")->Add<VanimEventListner>();
    // The same animation is set up under two indices, and it loops several times in the ten frames
    // below; even so the end may be told only once.
    listener->Setup(0, vanim), listener->Setup(1, vanim);
    int ends = 0;
    listener->Ended.Add({listener, [&ends] { ++ends; }});
    Frames(10);                                        // it ends every second frame
    EXPECT_TRUE(listener->IsEnd());
    EXPECT_EQ(ends, 1);
}

TEST_F(VanimLoads, TellWhenThereIsNone) {
    create("nothing", 1);
    runUntil([&] { return !loaded.empty(); });
    // A single entry: without an animation the callback for the pictures isn't called at all.
    EXPECT_EQ(loaded, std::vector<std::string>{"1 is missing"});
    Frames(1);
    EXPECT_FALSE(parent->Find("VanimObjectFromLoader_1")) << "its place would cover what can be touched";

    VanimLoader::CreateVanim(parent, "menu", "medal", "medal_info");    // whose screen closes meanwhile
    // The parent goes while the bundles are still loading, so the loader has to notice on arrival
    // that there is nothing left to attach to, and log it.
    Destroy(parent);
    Frames(60);
    EXPECT_NE(Told().find("VanimObj が null: medal"), std::string::npos);
}

}    // namespace
