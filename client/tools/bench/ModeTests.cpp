// The staging of several modes, without playing them.
#include "client/assets/Assets.h"
#include "client/common/DrxCommon.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/camp/CPCommon.h"
#include "client/modes/eleven/EpMedal.h"
#include "client/modes/ep/StrongBoxes.h"
#include "client/modes/jewel/JDCommon.h"
#include "client/modes/jewel/JDRankDrumPlateObj.h"
#include "client/modes/sets/RDCommon.h"
#include "client/modes/sets/RDRankValueObj.h"
#include "client/modes/sp_match/SpecialMatches.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Match.h"
#include "client/net/commands/Mode.h"
#include "client/rewards/draws/KozuchiCommon.h"
#include "client/tools/SignIn.h"
#include "client/tools/bench/RuvaltController.h"
#include "client/tools/debug/DebugCommands.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpMatch.h"
#include "engine/data/Random.h"
#include "engine/text/Format.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using namespace Qm::SceneNames;
using WorkData::Work;
using enum SceneManager::Action;
using enum CSDEF::MATCH::TYPE;

namespace {

// The tests that call this run inside Run, where the bench is busy and its LeaveFor would drop the
// request. So it goes to the scene manager directly.
void leaveFor(const char* scene) { SceneManager::Instance()->RequestScene(Ahead, scene); }

// As if the server had told so of a match in that mode.
void report(const std::string& mode, Data::Table end) {
    // For "Em" the path is Result, Mode, Em, EndMatch. The import comes first, so that the end is
    // in the work data by the time KeepReported runs.
    Work::Import(Data::Table{{"Result", Data::Table{{"Mode", Data::Table{{mode, Data::Table{{"EndMatch", std::move(end)}}}}}}}});
    MatchDataManager::KeepReported();
}

Answer<bool> succeeds(Net::RequestData request) { co_return !(co_await Net::Request(std::move(request))).HasError; }

}    // namespace

// ---- What a match brings -------------------------------------------------------------------------------------------

// A special match that ends 3 to 0 at once, with so many points that all of its boxes open.
class EPLotteryTest : public BenchTest {
    COMPONENT(EPLotteryTest, BenchTest)

    static std::uint32_t openMatch() {
        // Finds the first open group that has a match in the master data; an open group without
        // one is passed over. A result of 0 means none.
        for (const auto group : Work::Mode().SpMatch().SkillAndGuerrillaMatchGroups()) {
            if (!SpecialMatches::OpenUntil(group.SpMatchGroupId())) continue;
            for (const auto match : MasterData::SpMatch) if (match.SpMatchGroupId() == group.SpMatchGroupId()) return std::uint32_t(match.Id());
        }
        return 0;
    }
    static Answer<bool> execSpMatchProc() {
        const auto id = openMatch();
        if (!id) {
            Log("no special match is open now");
            co_return false;
        }
        // Held in a local, so it lasts through all the requests and is let go at whichever
        // co_return ends the routine.
        const auto spinner = SpinnerManager::Take(SpinnerManager::PosType::RightBottom);
        // The refill is requested only if the GP don't cover the match: with 3 GP and a cost of 5
        // it's sent, with 5 GP it isn't.
        if (ExUserWork::GetNowGp(Work::User()) < MasterData::SpMatch[id].ConsumeGp() && !co_await succeeds(Net::DebugDrxs2::User::HealGpFull{})) co_return false;
        if (!co_await succeeds(Net::Mode::SpMatch::StartMatch{.SpMatchId = id, .DeckId = 1, .UniformSide = CSDEF::UNIFORM::SIDE::HOME})) co_return false;
        co_await Seconds(1);
        co_return co_await succeeds(Net::Match::EndMatch{.SelfScore = 3, .SelfEp = 100'000});
    }
    static Routine epLotteryProc() {
        if (!co_await tools::EnsureSignedIn() || !co_await execSpMatchProc()) co_return;
        // Here the end comes from the server's own reply, so nothing is imported by hand, unlike
        // in report.
        MatchDataManager::KeepReported();
        EPRewardLottery::SwitchData.matchType = SPECIAL_MATCH;
        EPRewardLottery::Option = MatchDataManager::SceneInfo{"", Back};
        leaveFor(kEPRewardLottery);
    }
    void OnEPLotteryTestButtonClicked() { bench()->Run(epLotteryProc()); }
};

STORED(EPLotteryTest)
HANDLERS(EPLotteryTest, OnEPLotteryTestButtonClicked)

// How fast the gauge fills then.
class EPRewardLotterySetting : public Component {
    COMPONENT(EPRewardLotterySetting, Component)

    Ref<Slider> _gaugeSecBar;
    Ref<Text> _gaugeSecText;

    // The slider starts from the value in force. It has to be set before the text, which is read
    // from the slider.
    void OnStart() override {
        _gaugeSecBar->SetValue(float(EPRewardLottery::GaugeFullSec));
        updateGaugeSec();
    }
    void updateGaugeSec() { _gaugeSecText->SetText(Format("{0:F4}", _gaugeSecBar->Value())); }
    // Takes effect with each move of the slider. GaugeFullSec doesn't belong to this object, so
    // the choice stays when this one is gone.
    void OnUpdateGaugeSecChanged() {
        EPRewardLottery::GaugeFullSec = _gaugeSecBar->Value();
        updateGaugeSec();
    }
};

STORED(EPRewardLotterySetting, _gaugeSecBar, _gaugeSecText)
HANDLERS(EPRewardLotterySetting, OnUpdateGaugeSecChanged)

// What the first of the player's cards would learn in an Eleven Match, as the server tells it.
class ElevenMatchTest : public BenchTest {
    COMPONENT(ElevenMatchTest, BenchTest)

    static Routine elevenMatchTestProc() {
        // Cards are counted only after the sign-in; without one, begin() below would have nothing
        // to point at.
        if (!co_await tools::EnsureSignedIn() || !Work::User().Cards().Count()) co_return;
        constexpr int GRADE = 5, POINTS = 8000;
        const auto card = *Work::User().Cards().begin();
        // The four parts and the total share one grade. The values fit each other: 11 members with
        // 550 levels together are level 50 on average.
        const Data::Table learnt{{"UserCardId", std::int64_t(card.UserCardId())}, {"EppCalcGradeGoalDiff", GRADE}, {"EppValueGoalDiff", 2}, {"EppCalcGradeAvgRarity", GRADE},
                                 {"EppValueAvgRarity", 400}, {"EppCalcGradeMemberNum", GRADE}, {"EppValueMemberNum", 11}, {"EppCalcGradeTotalCardLv", GRADE},
                                 {"EppValueTotalCardLv", 550}, {"EppTotalCalcGrade", GRADE}, {"EppTotalGetValue", POINTS}};
        report("Em", {{"EppReward", learnt}});
        leaveFor(kTBRewardReceive);
    }
    void OnElevenMatchTestButtonClicked() { bench()->Run(elevenMatchTestProc()); }
};

STORED(ElevenMatchTest)
HANDLERS(ElevenMatchTest, OnElevenMatchTestButtonClicked)

// ---- Whole screens -------------------------------------------------------------------------------------------------

class ScreenTests : public BenchTest {
    COMPONENT(ScreenTests, BenchTest)

    Ref<Toggle> _toggleDebugBack;                      // the camp's result leads back here

    // The first day of a Legion, in which a player leads with his team.
    static Data sampleLegion(DateTime now) {
        constexpr std::int64_t HOUR = 3600, DAY = 24 * HOUR;
        // Offsets are in seconds from now, negative ones in the past: at 12:00:00, -2 * HOUR gives
        // 10:00:00.
        const auto period = [&](std::int64_t from, std::int64_t to) {
            // SECOND turns the offset into ticks. The invariant culture keeps the text the same
            // whatever language the device is set to.
            const auto text = [&](std::int64_t seconds) { return FormatDate(DateTime(now.Ticks + seconds * DateTime::SECOND), "yyyy-MM-dd HH:mm:ss", Culture::INVARIANT); };
            return Data::Table{{"index", 0}, {"StartDt", text(from)}, {"EndDt", text(to)}};
        };
        struct Team { int club, points; };
        // Ordered from most points to fewest, since the place in the list becomes the rank: club
        // 16 with 6650 gets the key "1", TeamId 2 and GroupRank 2. The club number also serves as
        // the emblem and to look up the name.
        constexpr Team TEAMS[]{{9, 7650}, {16, 6650}, {1, 6050}, {10, 4320}, {14, 1200}};
        Data::Table teams;
        for (int i = 0; i < std::ssize(TEAMS); ++i)
            teams[std::to_string(i)] = Data::Table{{"Index", i}, {"TeamId", i + 1}, {"GroupRank", i + 1}, {"EmblemId", TEAMS[i].club}, {"TodaysPt", TEAMS[i].points},
                                                   {"TeamName", Data::Table{{"Str", std::string(MasterData::LeagueTeam[TEAMS[i].club].TeamName())}}}};
        // The player's own team is the leading one. Its 7650 points stand again in the user's
        // table below, so change both together.
        const Data own = teams["0"];
        // Now lies two hours into the event, and entry closed at the moment it began. The first
        // bonus hour is two hours off, the second ends with the day's matches in 21 hours, and the
        // rewards start when the event ends, in 7 days.
        const Data::Table schedule{{"PreEntrySchedule", period(-4 * DAY, -2 * HOUR)}, {"TodaysEventSchedule", period(-2 * HOUR, 23 * HOUR)},
                                   {"TodaysMatchSchedule", period(-2 * HOUR, 21 * HOUR)}, {"EventSchedule", period(-2 * HOUR, 7 * DAY)},
                                   {"RewardSchedule", period(7 * DAY, 11 * DAY)},
                                   {"TodaysBonusSchedules", Data::Table{{"0", period(2 * HOUR, 3 * HOUR)}, {"1", period(20 * HOUR, 21 * HOUR)}}}};
        const Data::Table system{{"LegionId", 1}, {"Day", 1}, {"DailyNormaPt", 1000}, {"TodaysFormationId", 1}, {"PollingIntervalSec", 30}, {"ConsumeBp", 1},
                                 {"EventStatus", 2}, {"MaxAllianceApplyNum", 3}, {"PersonalRankRewardGroupId", 150001}, {"InTeamRankRewardGroupId", 150003},
                                 {"GroupRankRewardGroupId", 150002}, {"TotalPtRewardGroupId", 150000}, {"TotalDay", 7}, {"DailyChanceItemNum", 0}, {"Schedule", schedule}};
        // It's the first day, so today's points and the total are the same.
        const Data::Table user{{"IsFirstEntry", true}, {"IsFinalRewardReceived", false}, {"ChanceItemNum", 3}, {"UserRank", 57373}, {"InTeamRank", 1},
                               {"TotalJoinDay", 1}, {"TodaysPt", 7650}, {"TotalPt", 7650}};
        const Data::Table team{{"ChatLastUpdateDt", FormatDate(now, "yyyy-MM-dd HH:mm:ss", Culture::INVARIANT)}, {"HasAllianceOffer", false}, {"TeamMemberNum", 15}, {"Common", own}};
        const Data::Table legion{{"System", system}, {"User", user}, {"LegionGroup", Data::Table{{"LegionTeams", teams}}}, {"LegionTeam", team}};
        return Data::Table{{"Mode", Data::Table{{"Legion", legion}}}};
    }
    static Routine matchTopTestProc() {
        if (!co_await tools::EnsureSignedIn()) co_return;
        // The time is taken after the sign-in, which may last a while, so the periods lie around
        // the moment at which the scene is requested.
        Work::Import(sampleLegion(HxTime::GetNowJST()));
        leaveFor(kLegionTop);
    }
    void OnMatchTopTestButtonClicked() { bench()->Run(matchTopTestProc()); }
    void OnMatchResultTestButtonClicked() {
        // Asked here because report writes to the work data; the refusal in LeaveFor would come
        // too late to prevent that.
        if (bench()->IsBusy()) return;
        const auto coins = [](int index, const char* reason, int value) {
            return Data::Table{{"Index", index}, {"DispString", Data::Table{{"StrKey", reason}}}, {"Value", value}};
        };
        // Two entries, each keyed by its Index: 100 coins for playing and 150 for winning, 250 in
        // all.
        report("Camp", {{"StoreCoinReward", Data::Table{{"StoreCoins", Data::Table{{"1", coins(1, "TXT_CAMP__COINS_PLAYED", 100)}, {"2", coins(2, "TXT_CAMP__COINS_WON", 150)}}}}}});
        CPCommon::DebugMatchResultBackScene = _toggleDebugBack->IsOn();
        bench()->LeaveFor(kCPMatchResult);
    }
    void OnKozuchiTestButtonClicked() {
        KozuchiCommon::SetDummyData();
        bench()->LeaveFor(kKozuchiTop);
    }
};

STORED(ScreenTests, _toggleDebugBack)
HANDLERS(ScreenTests, OnMatchTopTestButtonClicked, OnMatchResultTestButtonClicked, OnKozuchiTestButtonClicked)

// ---- Medals and wheels ---------------------------------------------------------------------------------------------

// The first option is no medal, the next one level 0.
class EpMedalTest : public BenchTest {
    COMPONENT(EpMedalTest, BenchTest)

    Ref<Dropdown> _medalLv;
    Ref<TBnxEpMedalController> _medalCtrl;

    // The button passes the option less 1: option 0 gives -1 and clears the medal, option 1 sets
    // level 0. The sign is tested before the cast, which would make a huge level of -1.
    Routine epMedalTestProc(int level) {
        if (level < 0) _medalCtrl->Clear();
        else _medalCtrl->Set(std::uint32_t(level));
        co_await Until([this] { return !_medalCtrl->IsBusy(); });
    }
    void OnEpMedalTestButtonClicked() { bench()->Run(epMedalTestProc(_medalLv->Value() - 1)); }
};

STORED(EpMedalTest, _medalLv, _medalCtrl)
HANDLERS(EpMedalTest, OnEpMedalTestButtonClicked)

// Ranks on wheels and on drums.
class RankTests : public BenchTest {
    COMPONENT(RankTests, BenchTest)

    Answer<Ref<Object>> show(std::string bundle, std::string layout) {
        // The old content goes only once the load is over; if that failed, the result is an empty
        // reference.
        const auto blueprint = co_await Assets::LoadBlueprint(bundle, layout);
        bench()->Clear();
        co_return blueprint ? Spawn(*blueprint, bench()->Content()) : Ref<Object>();
    }
    // A tap rolls it.
    Routine drumPlatePlayProc() {
        constexpr int SHOWN_FIRST = 123'456, END = 1'000'000;
        const auto plate = (co_await show(JDCommon::BUNDLE_PATH, "RankDrumPlate"))->Get<JDRankDrumPlateObj>();
        plate->Set(SHOWN_FIRST);
        co_await bench()->WaitForTouch();
        // From 0 to 999,999, so it has at most six digits, as many as the number shown first.
        const int rank = Random::Shared().Next(0, END);
        Log("PlayDrumNum: " + std::to_string(rank));
        co_await plate->Play(std::uint32_t(rank));
        co_await bench()->WaitForTouch();
        bench()->Clear();
    }
    // Each tap leads on: the back of the drums, the number once more, no number.
    Routine rankRollPlayProc() {
        using enum RDCommon::NumSurface;
        const auto rank = (co_await show(RDCommon::BUNDLE_PATH, "RankDrums"))->Get<RDRankValueObj>();
        // Next leaves out its upper bound, so with a MaxDigit of 2 or more, digits runs from 2 to
        // MaxDigit. Three digits give a most of 999 and a value from 0 to 999, which can be
        // shorter, such as 7.
        const int digits = Random::Shared().Next(1, rank->MaxDigit()) + 1, most = int(std::pow(10, digits)) - 1, value = Random::Shared().Next(0, most + 1);
        Log(Format("Digit:{0} MaxValue:{1} value:{2}", digits, most, value));
        rank->SetValue(value, Face);
        co_await bench()->WaitForTouch();
        // Back is a NumSurface here: the using enum inside this routine hides the scene action of
        // the same name, which is brought in at the top.
        rank->SetSurface(Back);
        co_await bench()->WaitForTouch();
        rank->ExecTurn(None);
        // ExecTurn isn't awaited itself, so its end is polled. The wait also ends if the drums are
        // destroyed meanwhile.
        co_await Until([rank] { return !rank || !rank->IsBusy(); });
        co_await bench()->WaitForTouch();
        // One dash for each drum, so that no digit is left: a MaxDigit of 6 gives "------".
        rank->SetText(std::string(std::size_t(rank->MaxDigit()), '-'), Face);
        co_await bench()->WaitForTouch();
        bench()->Clear();
    }
    void OnDrumRollTestButtonClicked() { bench()->Run(drumPlatePlayProc()); }
    void OnRankRollTestButtonClicked() { bench()->Run(rankRollPlayProc()); }
};

STORED(RankTests)
HANDLERS(RankTests, OnDrumRollTestButtonClicked, OnRankRollTestButtonClicked)
