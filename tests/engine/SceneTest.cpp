/*
 * Loads scenes from a source made of code and follows their objects as they come, change parents
 * and go. Make builds a stored tree for the names it knows; a routine on the loader, which stands
 * outside all scenes, brings a copy into the world. The greeters tell their creation and end, so
 * the order can be compared as text.
 */
#include "engine/scene/Scene.h"
#include "tests/engine/InWorld.h"

namespace {

class Greeter : public Component {
    COMPONENT(Greeter, Component)

    void OnCreated() override { told += Owner()->Name() + (Neighbour ? "+" + Neighbour->Name() : "") + " "; }
    void OnDestroyed() override { told += "-" + Owner()->Name() + " "; }

public:
    Ref<Object> Neighbour;

    // Unloads the scene of its own object, so it still runs to its next wait and ends there.
    Routine LeaveAndGoOn() {
        co_await NextFrame;
        Scene::Unload("Hall");
        told += "unloaded ";
        co_await NextFrame;
        told += "never ";
    }
};

STORED(Greeter, Neighbour)

struct Scenes : InWorld {
    Ref<Greeter> loader = NewObject("loader")->Add<Greeter>();

    static Tree Make(const std::string& name) {
        if (name != "Hall" && name != "Yard") return {};
        Object stored("");
        for (auto root : {"first", "second"}) stored.Attach(std::make_unique<Object>(root))->Add<Greeter>();
        // In the copy this points to the copied second object, which is why first can already
        // greet it when created.
        stored.Find("first")->Get<Greeter>()->Neighbour = stored.Find("second");
        return stored.Copy();
    }
    void SetUp() override {
        InWorld::SetUp();
        // The source stays registered from test to test, while SetUp runs for each, so it is added
        // just once.
        [[maybe_unused]] static const bool once = (Scene::AddSource(Make), true);
    }
    void Load(std::string name, Scene::Others others = Scene::Others::STAY) {
        const auto loading = loader->Start(Scene::Load(std::move(name), others));
        Frames(1);
        EXPECT_FALSE(loading);
    }
};

TEST_F(Scenes, ComeAndGoAsAWhole) {
    Load("Nowhere");
    EXPECT_EQ(Told(), "there is no scene Nowhere ");
    Load("Hall");
    EXPECT_EQ(Told(), "first+second second ");
    ASSERT_TRUE(Scene::IsLoaded("Hall"));
    EXPECT_FALSE(FindObject("Hall"));

    const auto first = FindObject("/first"), second = FindObject("/second"), below = NewObject("below", first);
    const Scene hall = Scene::Of(below);
    EXPECT_FALSE(first->Parent() || Scene::Of(loader->Owner()));
    below->SetParent({}, Keep::LOCAL);
    // Without a parent, below becomes a root of the scene it was in rather than leaving it.
    EXPECT_EQ(hall.Roots(), (std::vector{first, second, below}));

    KeepOverScenes(second);
    first->Get<Greeter>()->Start(first->Get<Greeter>()->LeaveAndGoOn());    // unloads the scene it lives in
    Frames(3);
    EXPECT_EQ(Told(), "-first unloaded ");
    EXPECT_FALSE(Scene::IsLoaded("Hall") || hall || first || below);
    EXPECT_TRUE(second);
}

TEST_F(Scenes, StandSideBySideOrReplaceAll) {
    const auto names = [] {
        std::string all;
        for (auto& scene : Scene::All()) all += scene.Name() + " ";
        return all;
    };
    Load("Yard");
    Load("Hall");
    EXPECT_EQ(names(), "Yard Hall ");
    Told();
    Load("Yard", Scene::Others::GO);
    // All the old objects go before the new ones come, and the old Yard is replaced too instead of
    // being kept for its name.
    EXPECT_EQ(Told(), "-first -second -first -second first+second second ");
    EXPECT_EQ(names(), "Yard ");
    EXPECT_TRUE(loader);
}

}    // namespace
