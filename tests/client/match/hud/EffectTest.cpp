// Effects of a match with what the packer makes from content/, on players that are nothing but bones.
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "client/match/presentation/effects/MatchSkillMan.h"
#include "client/model3d/animation/Skeleton.h"
#include "engine/asset/Bundles.h"
#include "engine/asset/LayoutFile.h"
#include "engine/asset/Resources.h"
#include "engine/data/Json.h"
#include "engine/model/MeshRenderer.h"
#include "engine/ui/Text.h"
#include "tests/engine/InWorld.h"
#include "tests/support/DataFolder.h"
#include "tests/support/MadeUpMatch.h"

using namespace match;
using defines::Side;
using effect::MatchEffectMan;
using skill::MatchSkillMan;
using CSDEF::SPSKILL::CATEGORY, CSDEF::SPSKILL::RANK;

namespace {

// Members are initialised in the order they stand in, and it matters here: the pack of motions is
// opened after Resources and made known to Bundles before the made-up match is built.
struct Effects : InWorld {
    DataFolder folder;
    std::shared_ptr<Pack> motions = (Resources::Open(), Pack::Open(Resources::Folder() / "bundles/Android/qm/3d/3dan"));
    bool isKnown = (Bundles::Add(motions), true);
    MadeUpMatch match;
    const PlayerID ours{Side::Home, 9}, theirs{Side::Away, 9};
    std::vector<std::shared_ptr<Pack>> layouts;

    Effects() {
        // Skeletons are enough, as the tests look for effects on root_main and move sk_chest.
        for (const PlayerID id : {ours, theirs}) anim3d::AddBones(motions->Load<anim3d::Anim3DHrc>("person")->Hrc, Player(id));
        MatchCommon::Common().Data->SkillData = {{SkillID(1), "大砲", RANK::A, CATEGORY::SHOOT_POWER}, {SkillID(2), "股抜き", RANK::A, CATEGORY::DRIBBLE_TEC},
                                                 {SkillID(3), "読み", RANK::NONE, CATEGORY::DEFENSE_PASSCUT}};
    }
    static Ref<Object> Player(PlayerID id) { return MatchCommon::Common().Stats->FindPlayer(id); }
    static Ref<Object> Root() { return MatchCommon::Common().RootTransform; }
    // Effects put away for later use are inactive and so don't count. The lambda returns false
    // after each object, with which the visit goes on past a hit.
    static int Count(std::string_view name) {
        int count = 0;
        Root()->Visit(Among::ACTIVE, [&](Object& each) { return count += each.Name().starts_with(name), false; });
        return count;
    }
    // The layout goes the whole way of packed content, from XML to JSON to the bytes of a pack and
    // back. Each call has a pack of its own, so the name inside can be the same, and the fixture
    // holds on to the packs.
    std::shared_ptr<const Blueprint> Made(const std::string& xml) {
        layouts.push_back(Pack::Read(Pack::Write({{"made.layout", ToJson(ReadLayout(xml))}})));
        return layouts.back()->Load<Blueprint>("made");
    }
    void Seconds(double seconds) { Frames(int(seconds / FRAME)); }
};

TEST_F(Effects, AreUsedAgainAndTheLongestUnusedGoFirst) {
    const auto a = Made("<Object name='a'/>"), b = Made("<Object name='b'/>");
    const auto first = MatchEffectMan::CreateObject(a);
    MatchEffectMan::DeleteEffect(first);
    EXPECT_FALSE(first->IsActive());
    EXPECT_EQ(MatchEffectMan::CreateObject(a), first);
    MatchEffectMan::DeleteEffect(first);

    std::vector<Ref<Object>> many;
    // With first, 15 objects lie unused after the two loops, 14 once many[0] is destroyed, and 15
    // again with many[14]; that many are kept. The one made from c is the sixteenth, and first has
    // waited longest, so it goes.
    for (int i = 0; i < 15; ++i) many.push_back(MatchEffectMan::CreateObject(b));
    for (int i = 0; i < 14; ++i) MatchEffectMan::DeleteEffect(many[std::size_t(i)]);
    DestroyNow(many[0]);                               // by somebody else: there is room again
    MatchEffectMan::DeleteEffect(many[14]);
    Frames(1);
    EXPECT_TRUE(first);
    MatchEffectMan::DeleteEffect(MatchEffectMan::CreateObject(Made("<Object name='c'/>")));
    Frames(1);
    EXPECT_FALSE(first);
    EXPECT_TRUE(many[14]);

    EXPECT_TRUE(MatchEffectMan::CreateEffect("Fire")->FindBelow("Flames"));
    MatchCommon::Common().Config->Set(false, "match/effect/Fire/enable");
    // A disabled effect still gives its caller an object, but an empty one, which is destroyed
    // after its deletion instead of being kept for later.
    const auto placeholder = MatchEffectMan::CreateEffect("Fire");
    EXPECT_TRUE(placeholder->Children().empty());
    MatchEffectMan::DeleteEffect(placeholder);
    Frames(1);
    EXPECT_FALSE(placeholder);
}

TEST_F(Effects, OfSkillsStandOnTheirPlayersUntilTheyAreOver) {
    MatchSkillMan::StartSkill(ours, SkillID(3), {});
    Frames(2);
    EXPECT_TRUE(Player(ours)->Find("root_main")->FindBelow("Flames")) << "a skill without a rank is one of rank C";
    // Ending the skill of the other player must leave this one alone. It runs out by itself, some
    // time between one and five seconds.
    MatchSkillMan::EndSkill(theirs);
    Seconds(1);
    EXPECT_EQ(Count("SkillGuard"), 1);
    Seconds(4);
    EXPECT_EQ(Count("SkillGuard"), 0);
    EXPECT_TRUE(Player(ours)->IsActive());

    MatchSkillMan::StartSkill(theirs, SkillID(3), {});
    Frames(2);
    EXPECT_TRUE(Player(theirs)->Find("root_main")->FindBelow("Flames")) << "the second time, too";
    MatchSkillMan::EndSkill(theirs);
    // Ended by a call, the effect is gone at once, without another frame.
    EXPECT_EQ(Count("SkillGuard"), 0);

    MatchEventMan::GetInstance()->InvokeSkipStateChanged(true);
    MatchSkillMan::StartSkill(ours, SkillID(3), {});
    Frames(3);
    MatchEventMan::GetInstance()->InvokeSkipStateChanged(false);
    Frames(3);
    EXPECT_EQ(Count("SkillGuard"), 0) << "what was skipped doesn't come later";

    for (int i = 0; i < 50; ++i) MatchSkillMan::StartSkill(ours, SkillID(3), {});
    Frames(2);
    // Of 50 that were started together, eight effects stand: their number is capped.
    EXPECT_EQ(Count("SkillGuard"), 8);
}

TEST_F(Effects, OfGreatSkillsLeaveImagesAndStepsThatFade) {
    MatchSkillMan::StartSkill(ours, SkillID(2), {});
    Seconds(1);
    for (int i = 0; i < 60; ++i) {
        // He moves 5.9 along x in sixty frames, so that images and steps can fall behind him.
        Player(ours)->Place().SetPosition({float(i) * 0.1F, 0, 0});
        Frames(1);
    }
    EXPECT_GE(Count("Ghost("), 4);
    EXPECT_GE(Count("SkillStep("), 3);
    const auto ghost = Root()->FindBelow("Ghost(Clone)");
    // The image has a skeleton in a standing pose, with its chest above 1, and it stays where the
    // player was instead of moving along with him.
    EXPECT_GT(ghost->FindBelow("sk_chest")->Place().WorldPosition().y, 1);
    EXPECT_GT(Player(ours)->Place().Position().x, ghost->FindBelow("root_main")->Place().WorldPosition().x);
    MatchSkillMan::EndSkill(ours);
    Seconds(1);
    EXPECT_EQ(Count("Ghost(") + Count("SkillStep"), 0);
}

TEST_F(Effects, OfTheHighestRankTellWhoHasTheSkill) {
    const auto screen = panel::MatchPanelMan::Layer(panel::PanelLayer::CutIn);
    // The other side comes first and last, so the picture has to change sides twice, also when its
    // objects are used again.
    for (const PlayerID player : {theirs, ours, theirs}) {
        MatchSkillMan::StartSkill(player, SkillID(1), {}, {nullptr, screen});
        Seconds(0.5);
        const auto texts = screen->GetBelow<Text>();
        ASSERT_EQ(texts.size(), 1U);
        EXPECT_EQ(texts[0]->GetText(), "大砲");
        // Corners 0 and 3 are the left and right end of the text. If it were mirrored along with
        // the rest, they would be swapped.
        const auto corners = texts[0]->Owner()->Place().WorldCorners();
        EXPECT_LT(corners[0].x, corners[3].x) << "it can be read";
        const auto card = screen->FindBelow("Card")->Place().WorldPosition(), plate = screen->FindBelow("Plate")->Place().WorldPosition();
        EXPECT_EQ(card.x < plate.x, player == ours);
        MatchSkillMan::EndAllSkills();
        EXPECT_TRUE(screen->GetBelow<Text>().empty());
    }
}

TEST_F(Effects, GiveBonesBackThatTheyMoved) {
    const auto taking = Made("<Object name='taking'><MatchEffectBoneActivatorComponent BoneRootName='sk_chest'/></Object>");
    const auto chest = Player(ours)->FindBelow("sk_chest"), belly = chest->Parent();
    // The second round may get the same object back from the unused ones, so taking the bone has
    // to work again after it was given back.
    for (int i = 0; i < 2; ++i) {
        const auto effect = MatchEffectMan::CreateObject(taking);
        effect->SetParent(Player(ours), Keep::LOCAL);
        Frames(2);
        EXPECT_EQ(chest->Parent(), effect);
        MatchEffectMan::DeleteEffect(effect);
        // The bone has to leave before the effect is put away, or it would become inactive
        // together with it.
        EXPECT_EQ(chest->Parent(), belly);
        EXPECT_TRUE(chest->IsActive());
    }
}

}    // namespace
