// The cup as the server plays it and the client understands it, from one day to the next.
#include "client/master/tables/Card.h"
#include "client/match/setup/MatchMode.h"
#include "client/modes/tm2/BaseObj.h"
#include "client/modes/tm2/DaysResultChampObj.h"
#include "client/modes/tm2/MatchResultBaseObj.h"
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/RewardTables.h"
#include "client/modes/tm2/TMObj.h"
#include "client/modes/tm2/dialogs/TMDialogObj.h"
#include "client/net/commands/Match.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/User.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/StartMatch.h"
#include "client/workdata/nodes/User.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "tests/client/master/MasterTables.h"
#include "tests/engine/InWorld.h"
#include "tests/support/DataFolder.h"
#include "tests/support/WithServer.h"

using Qm::WorkData::Work;
using namespace Qm::Net;
using namespace tm2;
namespace Tm2 = Qm::Net::Mode::Tm2;

namespace {

// Runs a cup against the server and watches what the client's managers, rewards and screens make
// of it. The constructor clears the save data, loads the tables, signs in and goes to six in the
// morning of the first day; a test then enters the cup and moves through it with at(). Server and
// client have separate clocks, which at() keeps in step, and it fetches the home data so that the
// client learns of the new time. What a player has already been shown is kept in the local save
// data.
struct Tournament : WithServer {
    // Members are built before the constructor's body runs, so the folder is there before the save
    // data is cleared.
    DataFolder folder;

    Tournament() : WithServer({.AreRich = true, .Competitions = {{"tm2", 0}}}) {
        Qm::LocalSaveData::ClearData();
        MasterTables::UseAllOfTheGame();
        DataManager::Id = CSDEF::TM2::ID;
        SignIn();
        EXPECT_FALSE(Send(User::GetMyInfo{}).HasError);
        // Comes last because at() sends a request and needs the signed-in player.
        at(1, 6);
    }
    // Hours go on over midnight.
    void at(int day, double hour) {
        constexpr double JAPAN = 9;
        // Day 1 is 3 September. at(1, 6) puts the server at 06:00 on that day and the client, nine
        // hours behind, at 21:00 on 2 September.
        const DateTime time = DateTime(2018, 9, 2).AddSeconds((day * 24 + hour) * 3600);
        server.SetClock(time);
        Clock::Drive(time.AddSeconds(-JAPAN * 3600));
        // Moving the clocks alone would leave the client with the server's former answers.
        EXPECT_FALSE(Send(Mode::Home::GetHomeData{}).HasError);
    }
    // The club chosen here is the one that the ranking without IsGetAll is checked for later.
    bool enter() { return !Send(Tm2::EnterTaikai{.TmId = 2, .TmNo = 1, .ClubId = 3}).HasError; }
};

}    // namespace

TEST_F(Tournament, GoesOnWithTheClock) {
    using enum STATE;
    // The day shown doesn't change at midnight: at one o'clock it is still day 1, at three it is
    // day 2. Between two periods the coming one is named, so 11.5 shows period 2 and 23 o'clock
    // the first period of the next day. After the last match of day 5 nothing comes, hence 0, and
    // from midnight on the cup has ended and the day is 0 as well.
    constexpr struct { int day; double hour; STATE state; STAGE stage; std::uint32_t shownDay, period; bool isOpen; } CASES[] = {
        {1, 7.9, BEFORE, STAGE::Q_1ST_RY, 1, 1, false}, {1, 8, PERIOD, STAGE::FINAL_FN, 1, 1, true}, {1, 10.9, PERIOD, STAGE::FINAL_FN, 1, 1, true},
        {1, 11.5, INTERVAL, STAGE::FINAL_FN, 1, 2, false}, {1, 23, COLLECT, STAGE::FINAL_FN, 1, 1, false}, {2, 1, EVE, STAGE::FINAL_FN, 1, 1, false},
        {2, 3, BEFORE, STAGE::FINAL_FN, 2, 1, false}, {5, 23.5, COLLECT, STAGE::FINAL_FN, 5, 0, false}, {6, 0, END, STAGE::FINAL_FN, 0, 0, false}};
    for (const auto& each : CASES) {
        at(each.day, each.hour);
        const std::string when = std::to_string(each.day) + ". " + std::to_string(each.hour);
        EXPECT_EQ(DataManager::GetState(), each.state) << when;
        EXPECT_EQ(DataManager::GetStage(), each.stage) << when;
        EXPECT_EQ(DataManager::GetDispDay(), each.shownDay) << when;
        EXPECT_EQ(DataManager::GetDispPeriod(), each.period) << when;
        EXPECT_EQ(DataManager::IsMatchEnable(), each.isOpen) << when;
    }
    at(8, 9);
    EXPECT_EQ(DataManager::GetModeWork().TmNo(), 2u) << "the next one has begun";
    EXPECT_EQ(DataManager::GetState(), PERIOD);
}

TEST_F(Tournament, TakesWhoEntersInTime) {
    EXPECT_TRUE(DataManager::IsEntryEnable());
    EXPECT_TRUE(Send(Tm2::EnterMatch{.TmId = 2, .TmNo = 1, .DeckId = 1}, false).HasError) << "nobody has entered";
    EXPECT_TRUE(enter());
    // A player who has entered can't enter again, though the time for it isn't over.
    EXPECT_FALSE(DataManager::IsEntryEnable());
    EXPECT_EQ(DataManager::GetGachaLevel(), CSDEF::TM2::GACHA_LEVEL::LV1_PEARL);
    EXPECT_EQ(DataManager::GetGachaInfoNext().Level(), CSDEF::TM2::GACHA_LEVEL::LV2_EMERALD);
    Presses = {0, 0};
    EXPECT_TRUE(Send(Tm2::EnterMatch{.TmId = 2, .TmNo = 1, .DeckId = 1}, false).HasError) << "it isn't open yet";
    // Entering a match also needs an open period; the same request that failed at six succeeds at
    // nine.
    at(1, 9);
    EXPECT_FALSE(Send(Tm2::EnterMatch{.TmId = 2, .TmNo = 1, .DeckId = 1}).HasError);
    at(13, 1);
    EXPECT_FALSE(DataManager::IsEntryEnable()) << "it is over";
}

TEST_F(Tournament, ShowsTheResultOfADayOnce) {
    enter();
    // Moves to the given time and returns the day whose result is to be shown there, or 0 for
    // none.
    const auto due = [&](int day, double hour) {
        at(day, hour);
        return LocalManager::GetDayDispDayResult();
    };
    at(2, 9);                                                      // the first day was skipped
    Match::EndMatch report;
    // Filling in the report is enough to remember that day 2 was played, as the 2 due on day 3
    // shows. Nothing is sent, so the result stays due even when the answer is lost.
    MatchDataManager::ModeOf(CSDEF::MATCH::TYPE::TOURNAMENT2).addToReport(report);     // its answer never came
    // A day's result isn't due on its own evening but from the next day on.
    EXPECT_EQ(due(2, 23.5), 0u);
    EXPECT_EQ(due(3, 9), 2u);
    LocalManager::SaveDispDayResult(2, true);
    LocalManager::SaveEnterDayMatch(3, true);
    EXPECT_EQ(due(3, 10), 0u);
    EXPECT_EQ(due(4, 9), 3u);
    LocalManager::SaveEnterDayMatch(4, true);
    EXPECT_EQ(due(5, 9), 3u) << "the earliest one that wasn't seen";
    // Day 4 was played too, but marking day 3 as seen on day 5 drops it, so nothing is due any
    // more.
    LocalManager::SaveDispDayResult(3, true);
    EXPECT_EQ(due(5, 9), 0u) << "what was played after it is forgotten";
    EXPECT_TRUE(LocalManager::IsNeccessaryDispStage());
    // Stage and special dialog are remembered for the day shown, separately from the results, so
    // each has to be marked by itself.
    LocalManager::SaveDispStage(DataManager::GetDispDay(), true);
    EXPECT_FALSE(LocalManager::IsNeccessaryDispStage());
    EXPECT_FALSE(LocalManager::IsNeccessaryDispChamp());
    EXPECT_TRUE(LocalManager::IsNeccessaryDispSpecialDialog());
    LocalManager::SaveDispSpecial(DataManager::GetDispDay(), true);
    EXPECT_FALSE(LocalManager::IsNeccessaryDispSpecialDialog());
    at(6, 9);
    EXPECT_FALSE(LocalManager::IsNeccessaryDispSpecialDialog());
    // The champion is shown once the cup has ended; on day 5 it wasn't due yet.
    EXPECT_TRUE(LocalManager::IsNeccessaryDispChamp());
    LocalManager::SaveDispChamp(true);
    EXPECT_FALSE(LocalManager::IsNeccessaryDispChamp());
}

TEST_F(Tournament, RanksThePlayerAmongAllOthers) {
    enter();
    at(1, 9);
    std::uint32_t best = 0;
    // One win by 2 to 1 and one defeat by 0 to 1, to see that both add to the day's score.
    for (const std::uint32_t goals : {2, 0}) {
        ASSERT_FALSE(Send(Tm2::EnterMatch{.TmId = 2, .TmNo = 1, .DeckId = 11}).HasError);
        for (int question = 0; question < 2; ++question) ASSERT_FALSE(Send(Tm2::Polling{.TmId = 2, .TmNo = 1}).HasError);
        constexpr std::uint32_t MARK = 0x5AA5;
        // The goals are sent twice, plainly and combined with MARK by exclusive or: 2 goes out as
        // 0x5AA7 and 0 as 0x5AA5. A change to one of the two has to be made to the other as well.
        ASSERT_FALSE(Send(Match::EndMatch{.SelfScore = goals, .RivalScore = 1, .SelfEp = 9000, .RivalEp = 3000, .SelfCipherScore = std::uint16_t(goals ^ MARK)}).HasError);
        const auto score = Work::Result().Mode().Tm2().EndMatch().EpHiScoreResult();
        // The total must be the sum of the parts shown, with the loss taken off at the end.
        EXPECT_EQ(score.TotalEp(), score.SelfEp() + score.SelfEpOffsetEp() + score.MatchPowerGapBonusEp() + score.WinningStreakBonusEp() + score.SpecialEffectiveBonusEp() - score.LoseDownEp());
        // The addition inside the check is deliberate: best grows with each match, and the lines
        // below and the history at the end rely on it. Removing the check would remove the sum
        // too.
        EXPECT_EQ(score.TotalEpDaily(), best += score.TotalEp());
        EXPECT_EQ(DataManager::GetScoreTotal(), best);
        EXPECT_GT(DataManager::GetRank(), 0u);
    }
    at(2, 12);
    ASSERT_FALSE(Send(Tm2::GetRanking{.TmId = 2, .TmNo = 1, .PageNo = 1, .TmDay = 1, .Stage = CSDEF::TM2::STAGE::FINAL, .IsGetAll = true}).HasError);
    // Starts at the largest value, so that the first row passes whatever its score is.
    std::uint32_t last = ~0u, count = 0;
    for (const auto row : Work::Result().Mode().Tm2().GetRanking().RankingUsers()) {
        // Ranks must run from 1 without a gap, while equal scores may follow each other.
        EXPECT_EQ(row.TmRank(), ++count);
        EXPECT_LE(row.TotalEpHiScore(), last);
        last = row.TotalEpHiScore();
    }
    EXPECT_EQ(count, 100u);
    ASSERT_FALSE(Send(Tm2::GetRanking{.TmId = 2, .TmNo = 1, .PageNo = 1, .TmDay = 1, .Stage = CSDEF::TM2::STAGE::FINAL}).HasError);
    // Without IsGetAll the list holds the player's own club, the 3 chosen on entering.
    for (const auto row : Work::Result().Mode().Tm2().GetRanking().RankingUsers()) EXPECT_EQ(row.UserClubId(), 3u);

    // Asks the server anew at each call, so the same check can be made during the cup and after
    // it.
    const auto remembered = [this] { return Send(Tm2::GetUserHistory{}).HasError ? 0 : Work::Result().Mode().Tm2().GetUserHistory().BestEpHiScoreOfAll(); };
    EXPECT_EQ(remembered(), 0u) << "it still runs";
    at(6, 9);
    EXPECT_EQ(remembered(), best);
    const auto result = DataManager::GetDaysResultData();
    ASSERT_TRUE(result);
    // The matches were played on day 1, yet after the cup the result is the one of day 5, with the
    // score still in it.
    EXPECT_EQ(result->Day, 5u);
    EXPECT_EQ(result->TotalScore, best);
    EXPECT_FALSE(result->IsClear) << "the final leads nowhere";
    // The same request is sent twice: the first answer brings the reward popups, the second must
    // not.
    for (const bool isFirst : {true, false}) {
        ASSERT_FALSE(Send(Tm2::GetNewInfo{.TmId = 2, .TmNo = 1}).HasError);
        EXPECT_EQ(Work::Result().Mode().Tm2().GetNewInfo().RewardPopups().Count() > 0, isFirst) << "its rewards are told once";
    }
}

TEST_F(Tournament, CountsNoMatchThatWasTakenUpAgainTooLate) {
    enter();
    // The match begins at 22 o'clock on the last day and is reported at one in the morning, when
    // the cup is over.
    at(5, 22);
    ASSERT_FALSE(Send(Tm2::EnterMatch{.TmId = 2, .TmNo = 1, .DeckId = 11}).HasError);
    for (int question = 0; question < 2; ++question) ASSERT_FALSE(Send(Tm2::Polling{.TmId = 2, .TmNo = 1}).HasError);
    at(6, 1);
    // The late report isn't an error for the client. The server takes it, but leaves out the
    // score, so the total stays 0.
    ASSERT_FALSE(Send(Match::EndMatch{.SelfEp = 9000, .RivalEp = 3000, .SelfCipherScore = 0x5AA5}).HasError);
    EXPECT_FALSE(Work::Result().Mode().Tm2().EndMatch().EpHiScoreResult().Exists());
    EXPECT_EQ(DataManager::GetScoreTotal(), 0u);
}

TEST_F(Tournament, KeepsItsSpecialCardsWhateverThePlayerOwns) {
    const auto announced = DataManager::GetSpecialCardIds();
    ASSERT_EQ(announced.size(), 5u);
    std::uint64_t sold = 0;
    // Picks the card with the highest id; selling it changes what the player owns, which must not
    // lead to a new choice of special cards.
    for (const auto card : Work::User().Cards()) sold = std::max<std::uint64_t>(sold, card.UserCardId());
    ASSERT_FALSE(Send(Mode::Card::SellCards{.UserCardIds = {sold}}).HasError);
    // Gets fresh data from the server, so that the comparison isn't made with the old state.
    at(1, 9);
    EXPECT_EQ(DataManager::GetSpecialCardIds(), announced);
}

TEST_F(Tournament, TellsWhatItBrings) {
    const auto ranks = RewardFacade::GetRankFinal(2, 1);
    ASSERT_FALSE(ranks.empty());
    EXPECT_EQ(ranks.front().RangeStart, 1u);
    EXPECT_EQ(ranks.front().Rewards.size(), 2u);
    // These 40 are the same coins that the list of match rewards shows for a victory.
    EXPECT_EQ(RewardFacade::GetMatchWin(2, 1, STAGE::FINAL_FN).at(0).Rewards.at(0).Num, 40u);
    EXPECT_TRUE(RewardFacade::GetMatchWin(2, 1, STAGE::FINAL_WT).empty());
    // A cup that doesn't exist gives an empty list, so callers need no check before they ask.
    EXPECT_TRUE(RewardFacade::GetRankFinal(9, 1).empty());
    EXPECT_FALSE(RewardFacade::GetBestScore(DataManager::GetModeWork().BestEpHiScoreRewardGroupId()).empty());
    EXPECT_EQ(RewardFacade::GetGift(2, 1).at(0).Rewards.at(0).Option, 10u) << "so many supporters get it";
    // The limits of the places: 1 gets the trophy, 2 to 100 the shield, and 101 is the first with
    // the golden medal.
    for (auto [rank, memento] : {std::pair(1u, MEMENTO::TROPHY), {2u, MEMENTO::SHIELD}, {100u, MEMENTO::SHIELD}, {101u, MEMENTO::MEDAL_GOLDEN}})
        EXPECT_EQ(DataManager::GetMemento(STAGE::FINAL_FN, rank), memento) << rank;
}

TEST_F(Tournament, ListsTheCoinsOfItsMatches) {
    const auto screen = NewObject("Screen");
    // Head and Coins are inactive patterns, and what the list makes of them goes under Rows.
    screen->Attach(MakeTree(ReadLayout(R"(<Object name='List'><TMRewardMatchObj elementTitle='Head' elementMain='Coins' contentMain='Rows'/><Object name='Rows'/><Object name='Head' active='false'><Text/></Object>
        <Object name='Coins' active='false'><TMRewardElementItemObj type='MIDDLE_COIN' textTitle='Title' textName='Name'/><Object name='Title'><Text/></Object><Object name='Name'><Text/></Object></Object></Object>)")));
    screen->GetFirstBelow<TMRewardMatchObj>()->Init();
    std::string shown;
    // Reads below Rows alone, so the texts of the patterns themselves don't count. There is one
    // heading, then a caption and a number for each reward.
    for (auto text : screen->Find("List/Rows")->GetBelow<Text>()) shown += text->GetText() + " ";
    EXPECT_EQ(shown, "試合の報酬 試合をした 20 勝利 40 ");
}

TEST_F(Tournament, ItsDrawerOpensByItselfOnceADay) {
    enter();
    const auto screen = NewObject("Screen")->Attach(MakeTree(ReadLayout(R"(<Object name='Slide'><tm2::TopBodySlideObj RectSlidePanel='Panel' RectButton='Panel/Arrow'/>
        <Object name='Panel'><Button clicked='OnClick'/><Object name='Arrow'/></Object></Object>)")));
    const auto part = screen->GetFirstBelow<ISubObj>();
    // Lets the frames pass first and looks afterwards. The drawer counts as open only when it
    // stands at exactly 0, so a drawer still on its way is not open.
    const auto isOpen = [&](int frames) {
        Frames(frames);
        return screen->Find("Panel")->Place().Position().y == 0;
    };
    // MOVES is long enough for one movement, ALL for the whole stay after which the drawer closes
    // by itself.
    constexpr int MOVES = 32, ALL = 320;
    part->OnStateChanged();
    EXPECT_FALSE(isOpen(MOVES)) << "nobody sees it yet";
    part->OnSceneStart();
    EXPECT_TRUE(isOpen(MOVES));
    EXPECT_FALSE(isOpen(ALL));
    // It has opened on this day already, so another change of state leaves it closed.
    part->OnStateChanged();
    EXPECT_FALSE(isOpen(MOVES));
    at(2, 9);
    part->OnStateChanged();
    // On the next day a change of state is enough; the scene isn't started a second time.
    EXPECT_TRUE(isOpen(MOVES)) << "the screen stood open until the next day";
    EXPECT_FALSE(isOpen(ALL));
    screen->GetFirstBelow<Button>()->OnPointerClick({});
    // A press opens it also when it has had its turn for the day.
    EXPECT_TRUE(isOpen(MOVES));
}

TEST_F(Tournament, ADialogTellsOfTheGiftsForSupporters) {
    enter();
    at(6, 9);
    const auto window = NewObject("Screen")->Attach(MakeTree(ReadLayout(R"(<Object name='Window'><TMDialogRewardFollowObj dialog='Frame' text='Frame/Text'/>
        <Object name='Frame'><Object name='Text'><Text/></Object><Button clicked='OnClickButtonOK'/></Object></Object>)")));
    const auto dialog = window->Get<DialogBase>();
    // Goes through it twice, because a dialog that was closed must be able to open again.
    for (int time = 0; time < 2; ++time) {
        // Init and Open run over several frames, so each gets some before the next step; pressing
        // the button earlier would meet a dialog that isn't open yet.
        api->Start(dialog->Init(false));
        Frames(2);
        api->Start(dialog->Open({}));
        Frames(64);
        ASSERT_TRUE(dialog->IsOpen());
        EXPECT_EQ(window->GetFirstBelow<Text>()->GetText(), DataManager::GetGiftText());
        window->GetFirstBelow<Button>()->OnPointerClick({});
        Frames(64);
        EXPECT_FALSE(dialog->IsOpen());
    }
}

namespace {

// Builds a table of champions for a chosen number of users and keeps its component in show. fill()
// makes a new screen each time, so a test can go through several sizes without rows left from the
// one before.
struct ChampionTable : InWorld {
    Ref<DaysResultChampObj> show;

    void fill(int count) {
        std::string users;
        // Makes one user for each rank from 1 to count, with a comma before all but the first; a
        // count of 0 gives an empty object.
        for (int rank = 1; rank <= count; ++rank) users += (rank > 1 ? "," : "") + ("\"" + std::to_string(rank) + "\":{\"TmRank\":" + std::to_string(rank) + "}");
        const auto table = NewObject("Screen");
        // The pattern row is 82 high and stands 720 to the side of a list 648 wide, so the rows
        // have a way to slide in.
        table->Attach(MakeTree(ReadLayout(R"(<Object name='Table'><tm2::DaysResultChampObj Content='Rows' Element='Rows/Row'/><Object name='Rows' rect='648x82'>
            <Object name='Row' rect='center 648x82 720 0'><CanvasGroup/><Object name='Plate'><tm2::RankUserPanelObj/><EventRankingRow rankText='Text' nameText='Text' pointText='Text' emblem='Image' laurel='Image' ground='Ground' light='Light'/>
            <Object name='Text'><Text/></Object><Object name='Image'><Image/></Object><Object name='Ground'><Image/><ImageSelecter/></Object><Object name='Light'/></Object></Object></Object></Object>)")));
        show = table->GetFirstBelow<DaysResultChampObj>(Among::ALL);
        std::vector<RankingUserWork> all;
        for (const auto user : Qm::WorkData::WorkUtil::LoadDebug<Qm::WorkData::WorkNodeDic<RankingUserWork>>("{" + users + "}")) all.push_back(user);
        show->SetUsers(std::move(all));
    }
};

}    // namespace

TEST_F(ChampionTable, ComesInFromTheLastToTheFirst) {
    // One row takes a second and ten take eleven; 12 users take no longer than 10, as the rest
    // isn't shown.
    constexpr struct { int count; double seconds; } CASES[] = {{0, 0}, {1, 1}, {10, 11}, {12, 11}};    // ten are shown
    for (const auto& each : CASES) {
        fill(each.count);
        const Running running = show->Start(show->SlideIn());
        // The limit of 2000 frames lets a slide that doesn't end fail the check instead of hanging
        // the run.
        int frames = 0;
        while (running && frames < 2000) Frames(1), ++frames;
        EXPECT_NEAR(frames * FRAME, each.seconds, 0.2) << each.count;
        const auto rows = show->Owner()->Find("Rows")->Children();
        // The pattern row stays among the children as the first, so there is one more than the
        // users shown, and the loop starts at 1.
        ASSERT_EQ(int(rows.size()), std::min(each.count, 10) + 1);
        for (std::size_t place = 1; place < rows.size(); ++place) {
            const Vec3 at = rows[place]->Place().Position();
            EXPECT_NEAR(at.x, 0, 0.01);
            // Rows stand below each other at their height of 82: the first at 0, the second at
            // -82.
            EXPECT_NEAR(at.y, -82. * double(place - 1), 0.01);
            EXPECT_EQ(rows[place]->Get<CanvasGroup>()->Alpha(), 1);
        }
    }
}

struct BestScores : InWorld {};

TEST_F(BestScores, TakeInWhatBeatsThem) {
    // Closes one object more than it opens. The last tag belongs to One, Two or Three, which are
    // opened where the piece is put in.
    const std::string place = "<Object name='Tile'><Object name='Score'><Text/></Object><Object name='New'/></Object></Object>";
    const auto screen = NewObject("Screen");
    screen->Attach(MakeTree(ReadLayout("<Object name='Best'><CanvasGroup/><tm2::MatchResultScoreUpdateObj CanvasGroup='.' rest='Rest' TxtTitle='Title' TxtTotal='Total' ObjTotal='Total' "
                                       "TxtScores='One/Tile/Score; Two/Tile/Score; Three/Tile/Score' RectScores='One/Tile; Two/Tile; Three/Tile' ObjNews='One/Tile/New; Two/Tile/New; Three/Tile/New'/>"
                                       "<Object name='Rest'/><Object name='Title'><Text/></Object><Object name='Total'><Text/></Object>"
                                       "<Object name='One'>" + place + "<Object name='Two'>" + place + "<Object name='Three'>" + place + "</Object>")));
    const auto best = screen->GetFirstBelow<MatchResultScoreUpdateObj>(Among::ALL);
    // The scores before are 500, 300 and 100. 400 takes the second place and pushes 100 out, which
    // gives 500, 400, 300 and the total 1200. A score equal to the last one, 100, doesn't get in,
    // and -1 says so.
    constexpr struct { std::uint32_t score; int place; const char* shown; } CASES[] = {{600, 0, "600 500 300 1400"}, {400, 1, "500 400 300 1200"}, {101, 2, "500 300 101 901"}, {100, -1, ""}, {0, -1, ""}};
    for (const auto& each : CASES) {
        MatchResultScoreUpdateObj::Scores scores{.Prev = {500, 300, 100}};
        scores.Insert(each.score);
        EXPECT_EQ(scores.IndexNew, each.place) << each.score;
        // Nothing is played without a new place, so these cases end after the check of the index.
        if (each.place < 0) continue;
        const Running running = best->Start(best->Play("", scores));
        for (int frame = 0; running && frame < 1000; ++frame) Frames(1);
        std::string shown;
        for (auto path : {"One/Tile/Score", "Two/Tile/Score", "Three/Tile/Score", "Total"}) shown += (shown.empty() ? "" : " ") + best->Owner()->Find(path)->Get<Text>()->GetText();
        // Compares the texts after the animation, when scores and total must have reached their
        // final values.
        EXPECT_EQ(shown, each.shown);
    }
}
