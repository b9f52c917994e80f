// Panels with their real layouts, and a match that tells what happens.
#include "client/match/MatchResume.h"
#include "client/match/engine/AIMessageQueue.h"
#include "client/match/hud/cards/Notices.h"
#include "client/match/hud/controls/OptionMenu.h"
#include "client/match/hud/controls/Stamps.h"
#include "client/match/hud/points/PointBars.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchConfig.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/StagePanel.h"
#include "engine/asset/Bundles.h"
#include "engine/text/Characters.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "standin/content/Rows.h"
#include "standin/content/TableFiles.h"
#include "tests/engine/InWorld.h"
#include "tests/support/DataFolder.h"
#include "tests/support/MadeUpMatch.h"

using namespace match;
using namespace match::panel;
using defines::Side;

namespace {

// A test shows panels with match.Show, tells the hub what happens, lets time pass and reads the
// texts of a layer. Seconds are rounded down to whole frames.
struct ShownMatch : InWorld {
    DataFolder folder;
    MadeUpMatch match;
    std::shared_ptr<MatchEventMan> hub = MatchEventMan::GetInstance();

    void Seconds(double seconds) { Frames(int(seconds / FRAME)); }
    // All texts that are seen on a layer, from back to front.
    static std::string Texts(PanelLayer layer) {
        std::string all;
        // Empty texts are left out and a blank follows each of the others, so a name or number can
        // be looked for together with its blank, without hitting the beginning of a longer one.
        for (const auto text : MatchPanelMan::Layer(layer)->GetBelow<Text>()) if (!text->GetText().empty()) all += text->GetText() + " ";
        return all;
    }
};

}    // namespace

TEST_F(ShownMatch, WhoIsAheadIsNeverToldLessThanHeHas) {
    match.Show("ExcitementPointVS");
    Frames(2);
    // First come the points and share of home, then the share and points of the away team. Without
    // points it is half each; 200 to 100 is 66.7 to 33.3 and shown as 67 and 33.
    EXPECT_EQ(Texts(PanelLayer::ExcitementPointPanel), "0 50% 50% 0 ");
    hub->InvokeTeamExcitementPointChanged(Side::Home, 200);
    hub->InvokeTeamExcitementPointChanged(Side::Away, 100);
    Seconds(3);
    EXPECT_EQ(Texts(PanelLayer::ExcitementPointPanel), "200 67% 33% 100 ");
    hub->InvokeTeamExcitementPointChanged(Side::Away, 400);
    Seconds(3);
    EXPECT_EQ(Texts(PanelLayer::ExcitementPointPanel), "200 33% 67% 400 ");
    MatchPanelMan::SetVisible(PanelLayer::ExcitementPointPanel, false);
    // Nothing can be seen of this change as it happens, so the panel has to catch up when its
    // layer is back: 600 to 400 is 60 to 40.
    hub->InvokeTeamExcitementPointChanged(Side::Home, 600);
    Seconds(1);
    MatchPanelMan::SetVisible(PanelLayer::ExcitementPointPanel, true);
    Seconds(3);
    EXPECT_EQ(Texts(PanelLayer::ExcitementPointPanel), "600 60% 40% 400 ") << "what was earned while it was hidden";
}

TEST_F(ShownMatch, PointsLeadToBoxes) {
    auto& data = *MatchCommon::Common().Data;
    data.MaxExcitementPoint = 900;
    // The limits have to rise: 450 comes after 600, so neither it nor the 900 behind it gets a
    // box, and two are left.
    data.ExcitementPointNorma = {{300, CSDEF::REWARD::BOX::COPPER}, {600, CSDEF::REWARD::BOX::GOLD}, {450, {}}, {900, {}}};
    match.Show("ExcitementPoint");
    Frames(2);
    EXPECT_EQ(Texts(PanelLayer::ExcitementPointPanel), "300 0 900 ") << "boxes after one that goes back are left out";
    const auto gage = MatchPanelMan::Layer(PanelLayer::ExcitementPointPanel)->GetBelow<MatchPanelExcitementPointGageComponent>().at(0)->Owner();
    const auto way = gage->Find("Way")->Place().WorldCorners();
    const auto boxes = gage->Find("Way/Boxes")->Children();
    ASSERT_EQ(boxes.size(), 2u);
    // Boxes stand at their share of the way: 300 and 600 of 900 are one and two thirds. Corners 0
    // and 3 are the ends of the way.
    for (std::size_t i = 0; i < boxes.size(); ++i) EXPECT_NEAR(boxes[i]->Place().WorldPosition().x, Mix(way[0].x, way[3].x, float(i + 1) / 3), 1);
    // The 500 of the other team must not count here. With our own 350 the box at 300 is passed,
    // and the text names the next one, 600.
    hub->InvokeExcitementPointGet(PlayerID{Side::Away, 3}, 500, 0, CSDEF::MATCH::EP_KIND::GOAL);
    hub->InvokeExcitementPointGet(PlayerID{Side::Home, 3}, 350, 0, CSDEF::MATCH::EP_KIND::GOAL);
    Seconds(3);
    EXPECT_EQ(Texts(PanelLayer::ExcitementPointPanel), "600 350 ");
}

TEST_F(ShownMatch, CardsOfADuelMakeRoomForSkills) {
    match.Show("MatchUp");
    const auto& players = MatchCommon::Common().Data->TeamsData[0].PlayersData;
    const auto name = [&](int no) { return players[std::size_t(no)].CardData->PlayerName; };
    const auto shows = [&](int no) { return Texts(PanelLayer::MatchUpPanel).find(name(no) + " ") != std::string::npos; };
    hub->InvokeMatchUpEnterPlayer(PlayerID{Side::Home, 1});
    Seconds(0.5);
    EXPECT_TRUE(shows(1));
    // The skill takes the place of the duel's card, but the duel isn't over: after three and a
    // half seconds player 1 is back without another event.
    hub->InvokeSkillInvoked(PlayerID{Side::Home, 2}, SkillID(1), std::vector<SenseID>{});
    Seconds(0.5);
    EXPECT_TRUE(shows(2));
    EXPECT_FALSE(shows(1));
    Seconds(3);
    EXPECT_FALSE(shows(2));
    EXPECT_TRUE(shows(1)) << "he comes back";
    hub->InvokeMatchUpFinished(PlayerID{Side::Away, 1}, PlayerID{Side::Home, 1});
    Seconds(0.5);
    EXPECT_EQ(Texts(PanelLayer::MatchUpPanel), "");
    hub->InvokeMatchUpEnterPlayer(PlayerID{Side::Home, 3});
    Frames(2);
    // Hiding the layer ends what was on it, so the card of player 3 must not come back with the
    // layer.
    MatchPanelMan::SetVisible(PanelLayer::MatchUpPanel, false);
    MatchPanelMan::SetVisible(PanelLayer::MatchUpPanel, true);
    Seconds(0.5);
    EXPECT_EQ(Texts(PanelLayer::MatchUpPanel), "");
}

TEST_F(ShownMatch, SkillsHaveTheirCardsAlsoAfterADuel) {
    MatchCommon::Common().Data->SkillData = {{SkillID(1), "大砲"}};
    match.Show("MatchUp");
    // The second round starts from what a reset left behind, when the card has been used and put
    // away before.
    for (int i = 0; i < 2; ++i) {
        hub->InvokeMatchUpEnterPlayer(PlayerID{Side::Home, 1});
        Seconds(0.5);
        // No frame lies between the end of the duel and the skill, so clearing the old card must
        // not take the new one along.
        hub->InvokeMatchUpReset();
        hub->InvokeSkillInvoked(PlayerID{Side::Home, 2}, SkillID(1), std::vector<SenseID>{});
        Seconds(0.5);
        EXPECT_NE(Texts(PanelLayer::MatchUpPanel).find("大砲"), std::string::npos) << Texts(PanelLayer::MatchUpPanel);
        hub->InvokeMatchUpReset();
    }
}

// They are earned as the skill begins, when its card isn't there yet.
TEST_F(ShownMatch, PointsOfASkillStandOnItsCard) {
    match.Show("MatchUp");
    const PlayerID player{Side::Home, 2};
    hub->InvokeSkillInvoked(player, SkillID(1), std::vector{SenseID(1)});
    // The points come in the same frame as the skill, so they have to be kept until its card is
    // there.
    hub->InvokeExcitementPointGet(player, 120, 0, CSDEF::MATCH::EP_KIND::SKILL);
    Seconds(0.4);
    EXPECT_NE(Texts(PanelLayer::MatchUpPanel).find("+ 120 "), std::string::npos) << Texts(PanelLayer::MatchUpPanel);
    // Another player gets a card after the reset, and the points must not pass on to him.
    hub->InvokeMatchUpReset();
    hub->InvokeMatchUpEnterPlayer(PlayerID{Side::Home, 3});
    Seconds(0.3);
    EXPECT_EQ(Texts(PanelLayer::MatchUpPanel).find("+"), std::string::npos) << "somebody else has the card now";
}

TEST_F(ShownMatch, ChangesAreToldOneAfterTheOther) {
    auto& stats = *MatchCommon::Common().Stats;
    // Player 12 comes in for player 3. Players count from zero here, so the shirt of the one who
    // goes is number 4.
    stats.MemberChanges = {{Side::Home, 12, 3}, {Side::Away, 13, 4}};
    match.Show("OurMemberChange");
    Frames(3);
    const auto line = [&] { return Texts(PanelLayer::Panel); };
    EXPECT_NE(line().find(" 4 "), std::string::npos) << line();    // the shirt of who goes
    EXPECT_NE(line().find("▼"), std::string::npos);
    // The display shows who goes first and then who comes, and after about 3.3 seconds both are
    // over.
    Seconds(1.6);
    EXPECT_NE(line().find("▲"), std::string::npos);
    Seconds(1.7);
    EXPECT_EQ(line(), "");
    // The away team has a change of its own, so its panel can be made as well.
    EXPECT_FALSE(match.Show("TheirMemberChange") == nullptr);
}

TEST_F(ShownMatch, ChangesHaveTheirSceneAlsoAtHalfTime) {
    auto& common = MatchCommon::Common();
    common.CutSceneDB = Bundles::Find("qm/ma/mama")->Load<Store>("CutSceneDB");
    // Time 0 of the second half is a change made in the break, 600 one made ten minutes into play.
    for (const int time : {0, 600}) {
        common.Stats->MatchHalf = defines::MatchHalf::Second, common.Stats->Time = time;
        common.Stats->MemberChanges = {{Side::Home, 12, 3}};
        const auto* panel = dynamic_cast<const stage::ICutSceneSelector*>(match.Show("OurMemberChange"));
        EXPECT_TRUE(panel && panel->CutScene()) << time;
    }
}

TEST_F(ShownMatch, ATapOnOurChangeLeavesTheirs) {
    auto& common = MatchCommon::Common();
    const auto mama = Bundles::Find("qm/ma/mama");
    playback::aiparser::AIMessageQueue queue;
    // The stages themselves have to lead from our change to theirs here, so the test needs a
    // playback and a store of stages besides the one of scenes.
    common.PlaybackManager = std::make_shared<playback::MatchPlayback>(queue);
    common.MatchConfig = std::make_shared<MatchConfig>();
    common.CutSceneDB = mama->Load<Store>("CutSceneDB");
    common.StageDB = mama->Load<Store>("StageDB");
    common.Stats->MemberChanges = {{Side::Home, 12, 3}, {Side::Away, 13, 4}};
    const auto shows = [&](Side side, int no) { return Texts(PanelLayer::Panel).find(common.Data->TeamsData[std::size_t(side)].PlayersData[std::size_t(no)].CardData->PlayerName) != std::string::npos; };
    match.Man()->Initialized = true;
    match.Man()->SetNextStage({"OurMemberChange"});
    Seconds(1);
    EXPECT_TRUE(shows(Side::Home, 12)) << Texts(PanelLayer::Panel);
    // The tap lasts for a single frame. Left on, it could end their change as well.
    MatchPanelMan::IsTapped = true;
    Frames(1);
    MatchPanelMan::IsTapped = false;
    Seconds(1);
    EXPECT_TRUE(shows(Side::Away, 13)) << Texts(PanelLayer::Panel);
}

TEST_F(ShownMatch, StampsComeAtTheirMoment) {
    match.Show("StampPanel");
    Frames(1);
    const UserID me(1), other(2);
    const auto count = [] { return MatchPanelMan::Layer(PanelLayer::Stamp)->GetBelow<MatchPanelStampComponent>().size(); };
    MatchCommon::Common().Config->Set(true, "match/option/EnableStamp");
    const double now = match.Man()->PlayingTime;
    hub->InvokeStampReceived(now, me, StampID(1));
    EXPECT_EQ(count(), 1U);
    // A stamp carries the playing time at which it is to be seen. This one is a second ahead, so
    // it is missing after 0.9 seconds and there after 1.2.
    hub->InvokeStampReceived(now + 1, other, StampID(2));
    Seconds(0.9);
    EXPECT_EQ(count(), 1U);
    Seconds(0.3);
    EXPECT_EQ(count(), 2U);
    hub->InvokeStampDispChanged(false);
    Frames(1);
    EXPECT_EQ(count(), 1U) << "my own stay";
    Seconds(3);
    EXPECT_EQ(count(), 0U);
    // Ten that are due together are spread out: one in the first frame, and no more than four on
    // display a second later.
    for (int i = 0; i < 10; ++i) hub->InvokeStampReceived(now, other, StampID(2));    // four seconds late
    Frames(1);
    EXPECT_EQ(count(), 1U);
    Seconds(1);
    EXPECT_LE(count(), 4U);
}

TEST_F(ShownMatch, TheSecondHalfGoesOnWithThePointsOfTheFirst) {
    // Earned before there is a panel to hear of it, so the panel has to take the sum from the
    // match when it is made.
    hub->InvokeExcitementPointGet(PlayerID{Side::Away, 3}, 300, 0, CSDEF::MATCH::EP_KIND::GOAL);
    match.Show("ExcitementPointVS");
    Frames(1);
    EXPECT_TRUE(Texts(PanelLayer::ExcitementPointPanel).ends_with(" 300 ")) << Texts(PanelLayer::ExcitementPointPanel);
}

TEST_F(ShownMatch, PointsEarnedBeforeAnInterruptionDontCountUp) {
    // The 3000 of both rounds add up, hence 6000 in the second, once for each panel. A single
    // frame after the resume leaves no time for counting up, so the sum has to stand at once.
    for (auto [panel, points] : {std::pair{"ExcitementPoint", "3000 "}, {"ExcitementPointVS", "6000 6000 "}}) {    // the second one lies beside the first
        match.Show(panel);
        Frames(1);
        MatchResume::BeginResume();
        hub->InvokeExcitementPointGet(PlayerID{Side::Home, 3}, 3000, 0, CSDEF::MATCH::EP_KIND::GOAL);
        MatchResume::EndResume();
        Frames(1);
        EXPECT_TRUE(Texts(PanelLayer::ExcitementPointPanel).starts_with(points)) << Texts(PanelLayer::ExcitementPointPanel);
    }
}

TEST_F(ShownMatch, AShootoutThatWasInterruptedGoesOnWithItsScore) {
    // Home has the even kicks, six of them, and scores with each. The away team has five and
    // misses its first, which is kick 1, so it stands at 6 to 4.
    for (int kick = 0; kick < 11; ++kick) hub->InvokePenaltyShootoutKicked(PlayerID{Side(kick % 2), 3}, kick != 1);
    match.Show("PenaltyShootoutScore");
    Frames(1);
    EXPECT_EQ(Texts(PanelLayer::PenaltyShootoutScore), "6 4 PK ");
}

TEST_F(ShownMatch, ChallengesDoneBeforeAnInterruptionArentToldAgain) {
    match.Show("ChallengeClear");
    MatchResume::BeginResume();
    hub->InvokeChallengeCompleted(PlayerID{Side::Home, 3}, Side::Home, 1);
    Seconds(0.5);
    EXPECT_EQ(Texts(PanelLayer::ChallengeClearAnimation), "");
    MatchResume::EndResume();
    // The same challenge again: what was passed over during the resume must not keep it from being
    // told now.
    hub->InvokeChallengeCompleted(PlayerID{Side::Home, 3}, Side::Home, 1);
    Seconds(0.5);
    EXPECT_NE(Texts(PanelLayer::ChallengeClearAnimation), "");
}

TEST_F(ShownMatch, EachChallengeHasItsSeal) {
    match.Show("ChallengeClear");
    const std::string challenges = content::ReadTable("content/master/MasterVsChallenge.tsv");
    for (content::Rows row(challenges); row.Next();) {
        // There is one challenge at a time, and it takes its seal from the row, so each seal of
        // the table has its turn.
        MatchCommon::Common().Data->ChallengeData = {{.ID = ChallengeID(1), .SealID = int(row.Number("vs_seal_id"))}};
        hub->InvokeChallengeCompleted(PlayerID{Side::Home, 3}, Side::Home, 1);
        Seconds(0.5);
        const auto images = MatchPanelMan::Layer(PanelLayer::ChallengeClearAnimation)->GetBelow<Image>();
        EXPECT_EQ(std::ranges::count(images, "_Image", [](auto& image) { return image->Owner()->Name(); }), 1) << row.Text("id");
        // Lets the animation of this row end, so that its image isn't counted with that of the
        // next.
        Seconds(4);
    }
}

TEST_F(ShownMatch, PointsEarnedWhileTheDisplayIsHiddenDontStay) {
    match.Show("ExcitementPointPlayer");
    MatchPanelMan::SetVisible(PanelLayer::ExcitementPointPlayerLabel, false);
    // These are dropped while the layer is hidden, not kept for later. The 300 for a pass further
    // down shows that new points still come afterwards.
    for (int i = 0; i < 20; ++i) hub->InvokeExcitementPointGet(PlayerID{Side::Home, 3}, 300, 0, CSDEF::MATCH::EP_KIND::GOAL);
    Frames(1);
    MatchPanelMan::SetVisible(PanelLayer::ExcitementPointPlayerLabel, true);
    Seconds(3);
    EXPECT_EQ(Texts(PanelLayer::ExcitementPointPlayerLabel), "");
    hub->InvokeExcitementPointGet(PlayerID{Side::Home, 3}, 300, 0, CSDEF::MATCH::EP_KIND::PASS);
    Seconds(0.8);
    EXPECT_EQ(Texts(PanelLayer::ExcitementPointPlayerLabel), "+ 300 ");
}

TEST_F(ShownMatch, CutInsLeaveInTimeHoweverFastTheMatchIs) {
    for (const float speed : {1.f, 2.f}) {
        match.Man()->SetSpeed(speed);
        MatchPanelMan::ShowCutIn("CutInOffside");
        // The wait is divided by the speed, as this cut-in keeps to the time of the match: 1.35
        // seconds at speed 1, but 0.675 at speed 2. A tenth of a second later it has to be gone.
        Seconds(1.35 / speed);
        const auto band = MatchPanelMan::Layer(PanelLayer::CutIn)->FindBelow("Band");
        ASSERT_TRUE(band);
        EXPECT_GT(band->Place().Position().x, 40) << "at speed " << speed;    // on its way out
        Seconds(0.1);
        EXPECT_FALSE(MatchPanelMan::Layer(PanelLayer::CutIn)->FindBelow("Band"));
    }
}

TEST_F(ShownMatch, TheEndOfAHalfCanBeReadHoweverFastTheMatchIs) {
    for (const float speed : {1.f, 2.f, 4.f}) {
        match.Man()->SetSpeed(speed);
        for (const char* words : {"CutInAdditionalTime", "CutInHalfTime", "CutInTimeUp"}) {
            MatchPanelMan::ShowCutIn(words);
            // Not divided by the speed, as these words keep to real time: after 1.2 seconds they
            // are still near the middle and after 1.5 they are gone, at speed 4 just as at speed
            // 1.
            Seconds(1.2);
            const auto band = MatchPanelMan::Layer(PanelLayer::CutIn)->FindBelow("Band");
            ASSERT_TRUE(band) << words;
            EXPECT_NEAR(band->Place().Position().x, 0, 12) << words << " at speed " << speed;
            Seconds(0.3);
            EXPECT_FALSE(band && band->IsActive()) << words << " at speed " << speed;
        }
    }
}

TEST_F(ShownMatch, CancelTakesAllChangesBack) {
    match.Show("Option");
    Frames(1);
    // The menu is inactive until it is opened, so inactive objects have to be searched too.
    const auto menu = FindFirst<MatchPanelOptionComponent>(Among::ALL);
    const bool before = MatchOption::IsChosen(MatchOption::Choice::BGM);
    menu->Owner()->SetActive(true);
    EXPECT_TRUE(MatchPanelMan::InvokeOnBack());
    EXPECT_FALSE(menu->Owner()->IsActive());

    menu->Owner()->SetActive(true);
    // Turns each row to its opposite, which also takes the speed from 1 to 2. Cancelling has to
    // bring back both the music setting and the speed.
    for (const auto row : menu->Owner()->GetBelow<MatchPanelOptionRowComponent>()) row->Choose(!row->IsChosen());
    EXPECT_NE(MatchOption::IsChosen(MatchOption::Choice::BGM), before);
    EXPECT_EQ(match.Man()->Speed(), 2);
    menu->OnCancelClicked();
    EXPECT_EQ(MatchOption::IsChosen(MatchOption::Choice::BGM), before);
    EXPECT_EQ(match.Man()->Speed(), 1);
}

TEST_F(ShownMatch, AllPanelsOfTheStoreCanBeMade) {
    MatchCommon::Common().CutSceneDB = Bundles::Find("qm/ma/mama")->Load<Store>("CutSceneDB");
    for (auto& [id, record] : MatchCommon::Common().PanelDB->All()) EXPECT_TRUE(match.Show(id)) << id;
    Frames(2);
    // A panel whose constructor throws is still handed out, switched off, and its error goes into
    // told after this word. That a panel was made is therefore not enough to go by.
    EXPECT_EQ(told.find("panel "), told.npos) << Told();
}

// Of all that the game's tables have.
TEST_F(ShownMatch, TheLongestNamesFit) {
    auto& common = MatchCommon::Common();
    common.CutSceneDB = Bundles::Find("qm/ma/mama")->Load<Store>("CutSceneDB");
    // Names, numbers and events are set before the panels are shown, so that panels which read
    // them when they are made have the long ones. The numbers are wide too: shirt 98, twelve
    // goals, and 2830 seconds, which is 45:00(+2:10).
    for (auto& team : common.Data->TeamsData) {
        team.TeamName = "ヴェルノ・アズーラ";
        for (auto& player : team.PlayersData) player.UniformNumber = 98;
    }
    for (auto& card : common.Data->CardData) card->PlayerName = "アクセル・コスタレッティ", card->PlayerShortName = "コスタレッティ";
    common.Data->SkillData = {{SkillID(1), "豪快な十一メートル・極"}};
    common.Config->Set(2, "match/panel/PlayerLabel/LabelType");
    common.Config->Set(false, "match/demo/OurMemberChange");
    common.Stats->ScoreInfos = {{.Time = 2830, .PlayerID = {Side::Home, 3}}};
    common.Stats->FoulCards = {{{Side::Home, 3}, CSDEF::PLAYER::WARNING::RED}};
    common.Stats->MemberChanges = {{Side::Home, 12, 3}};
    for (const char* panel : {"Score", "PlayerLabel", "MatchUp", "Goal", "GoalReplay", "Foul", "OurMemberChange"}) ASSERT_TRUE(match.Show(panel)) << panel;
    hub->InvokeTimeChanged(defines::MatchHalf::First, 2830);
    for (const auto side : {Side::Home, Side::Away}) {
        hub->InvokeScoreChanged(side, 12);
        hub->InvokeSkillInvoked(PlayerID{side, 1}, SkillID(1), std::vector<SenseID>{});
        Seconds(0.6);
        // Characters are counted, not bytes, as each character of these names takes several. If
        // fewer are visible than the text has, it was cut off.
        for (const auto text : MatchCommon::Common().RootTransform->GetBelow<Text>())
            EXPECT_GE(std::size_t(text->Lines().VisibleCharacters(9999)), CountCharacters(text->GetText())) << text->Owner()->Name() << ": " << text->GetText();
    }
}

TEST_F(ShownMatch, NobodyCheersInTheNet) {
    auto& common = MatchCommon::Common();
    common.CutSceneDB = Bundles::Find("qm/ma/mama")->Load<Store>("CutSceneDB");
    common.Stats->ScoreInfos = {{.PlayerID = {Side::Home, 3}}};
    const auto scorer = common.Stats->FindPlayer({Side::Home, 3});
    // One behind the goal line, so inside the goal. Showing the panel has to bring him more than
    // five in front of the line by itself, before a frame passes.
    scorer->Place().SetWorldPosition({GOAL_LINE + 1, 0, 2});
    ASSERT_TRUE(match.Show("Goal"));
    EXPECT_LT(scorer->Place().WorldPosition().x, GOAL_LINE - 5);
}

TEST_F(ShownMatch, PlayIsFastUntilItComesNearTheGoal) {
    auto& common = MatchCommon::Common();
    playback::aiparser::AIMessageQueue queue;
    const auto playback = common.PlaybackManager = std::make_shared<playback::MatchPlayback>(queue);
    const auto ball = common.Stats->FindNamedObject("ball");
    playback->CreateBall(ball);
    // Which goal is near depends on who attacks, so home gets the ball, which is later put 40
    // along home's own direction.
    common.Stats->BallPlayer = {Side::Home, 3};
    common.Config->Set(2, "match/playback/PlaybackSpeed");
    common.Data->SkillData = {{SkillID(1), "", CSDEF::SPSKILL::RANK::A, CSDEF::SPSKILL::CATEGORY::SHOOT_POWER}};
    match.Show("SpeedChanger");
    hub->InvokePlaybackStateChanged(true);
    // Two speeds are looked at: the manager's, which follows the chosen 2, and the playback's own,
    // which a great skill slows down.
    const auto speed = [&] { return match.Man()->Speed(); };
    Frames(1);
    EXPECT_EQ(speed(), 2);
    // A corner brings the speed down to 1 for at least 2.9 seconds; three seconds later it is back
    // at the chosen 2.
    hub->InvokeSetplayStarted(PlayerID(), CSDEF::MATCH::SETPLAY::CK);
    Seconds(2.9);
    EXPECT_EQ(speed(), 1);
    Seconds(3);
    EXPECT_NEAR(speed(), 2, 0.01);
    ball->Place().SetPosition({SideEx::OffenseDir(Side::Home).x * 40, 0, 0});
    // The speed has time to settle before it is looked at, and is then compared with a little
    // room.
    Seconds(3);
    EXPECT_NEAR(speed(), 1, 0.01);

    hub->InvokeSkillInvoked(PlayerID{Side::Home, 3}, SkillID(1), std::vector<SenseID>{});
    EXPECT_LT(playback->Speed, 0.5f) << "a great skill is seen slowly";
    Seconds(1.5);
    EXPECT_EQ(playback->Speed, 1);
    // Common lets go of the playback while the queue it was built on, a local of this test, still
    // exists.
    common.PlaybackManager = nullptr;
}
