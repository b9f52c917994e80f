#include "engine/scene/Scene.h"
#include "tests/engine/InWorld.h"

namespace {

class Greeter : public Component {
    COMPONENT(Greeter, Component)
    void OnCreated() override { told += Owner()->Name() + (FindObject("second") ? "+second " : " "); }
    void OnDestroyed() override { told += "-" + Owner()->Name() + " "; }
public:
    Routine LeaveAndGoOn() {
        co_await NextFrame;
        Scene::Unload("Hall");
        told += "unloaded ";
        co_await NextFrame;
        told += "never ";
    }
};

STORED(Greeter)

TEST_F(InWorld, ScenesComeAndGoAsAWhole) {
    Scene::AddSource([](const std::string& name) -> std::optional<Scene::Template> {
        if (name != "Hall") return {};
        Scene::Template roots;
        for (auto root : {"first", "second"}) roots.emplace_back(std::make_shared<Object>(root))->Add<Greeter>();
        return roots;
    });
    const auto loader = NewObject("loader")->Add<Greeter>();
    Told();
    auto loading = loader->Start(Scene::Load("Nowhere"));
    Frames(1);
    EXPECT_FALSE(loading);
    EXPECT_EQ(Told(), "there is no scene Nowhere ");

    loader->Start(Scene::Load("Hall"));
    Frames(1);
    EXPECT_EQ(Told(), "first second+second ");
    ASSERT_TRUE(Scene::IsLoaded("Hall"));
    const auto first = FindObject("/first"), second = FindObject("/second");
    EXPECT_FALSE(first->Parent());
    EXPECT_EQ(Scene::Of(first)->Roots().size(), 2);
    EXPECT_FALSE(Scene::Of(loader->Owner()));

    KeepOverScenes(second);
    first->Get<Greeter>()->Start(first->Get<Greeter>()->LeaveAndGoOn());    // unloads the scene it lives in
    Frames(3);
    EXPECT_EQ(Told(), "-first unloaded ");
    EXPECT_FALSE(Scene::IsLoaded("Hall") || first);
    EXPECT_TRUE(second);
}

}    // namespace
