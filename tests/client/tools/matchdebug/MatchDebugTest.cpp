// What developers look at matches with.
#include "client/framework/task/TaskMan.h"
#include "client/tools/matchdebug/MatchDebug.h"
#include "client/tools/matchdebug/PlayerModelConfigAgent.h"
#include "client/tools/matchdebug/TinyProfiler.h"
#include "engine/render/Material.h"
#include "tests/engine/InWorld.h"

namespace {

TEST(DebugFacades, AcceptAnythingAndDoNothing) {
    // The condition is true, and still the function isn't called; if it were, ADD_FAILURE would
    // tell.
    match::debug::If(true, [] { ADD_FAILURE(); });
    match::debug::Assert(false, "{0}", 3);
    match::debug::SetArrow("way", Vec3(), 90.0F, Color(), 1.0F);
    tiny_profiler::Profiler::End();
    EXPECT_TRUE(tiny_profiler::Profiler::Records().empty());
}

TEST(BlendModes, LeaveNothingOfTheOneBefore) {
    Material material;
    match::debugMaterialEx::SetBlendMode(material, match::BlendMode::Cutout);
    match::debugMaterialEx::SetBlendMode(material, match::BlendMode::Fade);
    // Of three modes set in turn just the last may show. The keywords of the first two have to go,
    // since one left over would mix their blending into it.
    match::debugMaterialEx::SetBlendMode(material, match::BlendMode(4));
    EXPECT_EQ(material.Keywords, (std::set<std::string, std::less<>>{"_ALPHA_BLEND"}));
    EXPECT_EQ(material.Number("_SrcBlend"), 5);
    EXPECT_EQ(material.Queue, 3000);
}

struct ModelAgent : InWorld {};

TEST_F(ModelAgent, LeavesNoObjectBehindWhenItHasTheDescription) {
    waitable_task::TaskManComponent::Init();
    match::editor::PlayerModelConfigAgent agent;
    agent.SetIsKeeper(true);
    const auto task = agent.CreateConfigAsync();
    const auto objects = [] { return FindAll<Component>(Among::ALL).size(); };
    // Counted while the task is under way, so what it has made for loading is included and must be
    // gone afterwards. The limit of 60 frames keeps a task that doesn't end from hanging the test.
    const auto before = objects();
    for (int i = 0; i < 60 && !task->IsCompleted(); ++i) Frames(1);
    ASSERT_TRUE(task->IsCompleted());
    EXPECT_LT(objects(), before);
}

}    // namespace
