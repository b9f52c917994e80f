/*
 * Checks how a team's plate changes as its state goes from expected to ready. SetUp builds a small
 * layout, show moves the plate to a state, Frames lets the animation run, and the other helpers
 * read visibility, alpha and colour from the parts.
 */
#include "client/framework/scene/ResidentManager.h"
#include "client/profile/TeamInfoObj.h"
#include "client/workdata/WorkData.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "tests/engine/InWorld.h"

namespace {

struct TeamPlate : InWorld {
    using enum TeamInfoObj::TEAM_INFO_STATE;
    Ref<Object> plate;

    void SetUp() override {
        InWorld::SetUp();
        NewObject("Resident")->Add<Qm::ResidentManager>();
        plate = NewObject("Plate");
        // The attributes of TeamInfoObj name the child objects it works on, so the two have to
        // match.
        plate->Attach(MakeTree(ReadLayout(R"(<Object name='Team'><TeamInfoObj home='Home' away='Away' txtTeamName='Name' txtState='State' emblem='Emblem' reception='Reception'/>
            <Object name='Home'/><Object name='Away'/><Object name='Name'><Text/></Object><Object name='State'><Text/></Object><Object name='Emblem'><Image/></Object><Object name='Reception'/></Object>)")));
    }
    void show(TeamInfoObj::TEAM_INFO_STATE state, bool isAnim = true) {
        plate->GetFirstBelow<TeamInfoObj>()->Show({.teamName = "A", .state = state, .isAnim = isAnim, .stateTextList = {{ENTRY, "..."}}});
    }
    bool isOn(const char* part) const { return plate->FindBelow(part)->IsOn(); }
    // The layout names no CanvasGroup, so one must have been added before this is called.
    float alpha(const char* part) const { return plate->FindBelow(part)->Get<CanvasGroup>()->Alpha(); }
    float light() const { return plate->FindBelow("Name")->Get<Text>()->GetColor().r; }
};

TEST_F(TeamPlate, WhoWasExpectedLeapsInAndIsBrightOnceReady) {
    show(ENTRY);
    EXPECT_TRUE(isOn("Reception") && isOn("State"));
    EXPECT_EQ(alpha("Name"), 0);
    show(PREPARE);
    EXPECT_FALSE(isOn("Reception") || isOn("State"));
    // The emblem comes first, enlarged, and the name follows: still hidden after 16 frames, fully
    // there but half as bright after 48.
    Frames(16);
    EXPECT_GT(alpha("Emblem"), 0);
    EXPECT_GT(plate->FindBelow("Emblem")->Place().Scale().x, 1);
    EXPECT_EQ(alpha("Name"), 0);
    Frames(32);
    EXPECT_EQ(std::pair(alpha("Name"), light()), std::pair(1.f, 0.5f));
    show(READY);
    EXPECT_EQ(std::pair(alpha("Name"), light()), std::pair(1.f, 1.f));

    show(ENTRY, false);
    show(PREPARE, false);
    // No frame has run since show, so without animation the end values must be set directly.
    EXPECT_EQ(alpha("Name"), 1) << "at once";
    show(ENTRY);
    show(NONE);
    EXPECT_EQ(std::pair(alpha("Name"), light()), std::pair(1.f, 1.f)) << "nobody is expected any more";
}

}    // namespace
