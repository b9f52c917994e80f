// In which order screens ask the server for what they show, and what they read then: whether it's there, the leagues, the ladder, and the
// accounts that the player is linked with. Each sample writes down what it has read.
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Match.h"
#include "client/modes/vs/Stadiums.h"
#include "client/net/Net.h"
#include "client/net/commands/Account.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/User.h"
#include "client/storage/UserSaveData.h"
#include "client/tools/SignIn.h"
#include "client/tools/TestScreen.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/CoinStore.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/League.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"
#include "client/workdata/nodes/Vs.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using CSDEF::COIN_STORE::STORE_ID;
using WorkData::Work;

class MorvikDataAccessSampleController : public tools::NestedScreen {
    COMPONENT(MorvikDataAccessSampleController, NestedScreen)

    Ref<Text> _textResult;
    // Held by runAlone while a sample runs, so that two samples don't mix their lines in the one
    // text.
    Counted _busy;

    bool hasHeader() const override { return true; }
    // A tap while another sample is running is dropped, not queued.
    void run(Routine sample) { if (_busy.IsFree()) Start(runAlone(std::move(sample))); }
    // The sign-in is wrapped inside the run, so it too counts as busy and a second tap can't start
    // another one meanwhile.
    void runSignedIn(Routine sample) { run(signIn(std::move(sample))); }
    Routine runAlone(Routine sample);
    Routine signIn(Routine sample);                    // and then that
    // Adds to what is there; runAlone empties the text before each sample.
    void write(const std::string& line) { _textResult->SetText(_textResult->GetText() + line + "\n"); }

    Routine serverUrl();
    Routine leagueSample();
    Routine vsSample();
    Routine sample();

    void OnClickServerUrl() { run(serverUrl()); }
    void OnClickLeagueSample() { runSignedIn(leagueSample()); }
    void OnClickVsSample() { runSignedIn(vsSample()); }
    void OnClickMigrationSample() { runSignedIn(sample()); }
};

STORED(MorvikDataAccessSampleController, _textResult)
HANDLERS(MorvikDataAccessSampleController, OnClickServerUrl, OnClickLeagueSample, OnClickVsSample, OnClickMigrationSample)

Routine MorvikDataAccessSampleController::runAlone(Routine sample) {
    // Not read again: it is held for as long as this coroutine lives, so an early co_return in the
    // sample ends the busy state as well.
    const auto busy = _busy.Take();
    _textResult->SetText("");
    co_await std::move(sample);
}

Routine MorvikDataAccessSampleController::signIn(Routine sample) {
    // If the sign-in fails, the sample is never awaited and the text stays empty.
    if (co_await tools::EnsureSignedIn()) co_await std::move(sample);
}

Routine MorvikDataAccessSampleController::serverUrl() {
    constexpr bool WITH_MASK = true, WITH_DIALOG = false;
    // Asked without a dialog, because the sample itself writes down whether it failed.
    const Net::CommandResult reply = co_await Net::Request(Net::Account::GetServerURL(), WITH_MASK, WITH_DIALOG);
    Log(reply.HasError ? "True" : "False");
    write(reply.HasError ? "HasError" : "OK");
    // Only for a player who was signed in before; otherwise the check ends without an account.
    if (!reply.HasError && tools::IsSignedIn()) co_await tools::SignIn();    // the server has taken it for a new start
}

// ---- The league ----------------------------------------------------------------------------------------------------

namespace {

// Lets a sample stop at the first request that fails. The request is taken by value, so it lives
// in this coroutine's own frame while the reply is awaited.
Answer<bool> succeeds(Net::RequestData request) { co_return !(co_await Net::Request(std::move(request))).HasError; }

enum class UserState { UserLvShort, NotEntry, EntryCompleted };

// The level is checked first, so a player below it counts as UserLvShort, whatever the entry says.
UserState getUserState() {
    if (Work::User().Level() < Work::Mode().League().UnlockUserLevel()) return UserState::UserLvShort;
    return Work::Mode().SpLeague().IsEntry() ? UserState::EntryCompleted : UserState::NotEntry;
}

// Lists the states that are shut, so a state added to the enum later counts as accessible until it
// is named here.
bool isAccessible(CSDEF::LEAGUE::STATE state) {
    using enum CSDEF::LEAGUE::STATE;
    return state != READY && state != LAST_SEC_FINISHED && state != LAST_COLLECT && state != FINISHED;
}

// Takes whatever has a rank and the three counts: the league itself, its last result, a ranking
// and each user in it.
std::string balanceOf(const auto& work) { return Format("{0}位 {1}勝{2}敗{3}分", work.Rank(), work.WinCnt(), work.LoseCnt(), work.DrawCnt()); }

// Gives at most three lines, each with its own line break, and an empty string for an empty list.
std::string linesOf(const auto& list, auto&& lineOf) {
    constexpr int MOST = 3;
    std::string lines;
    // Goes on to the end of the list without adding more: the count lets entries pass at 3, 2 and
    // 1, and from 0 on none.
    for (int left = MOST; const auto entry : list) if (left-- > 0) lines += lineOf(entry) + "\n";
    return lines;
}

// The ranking's own balance comes first, then up to three of its users, indented.
std::string usersOf(const WorkData::Result::Mode::League::UserRankingWork& ranking) {
    return balanceOf(ranking) + "\n" + linesOf(ranking.Ranking(), [](auto user) { return Format("  {0} {1}-{2} {3}", balanceOf(user), user.GoalFor(), user.GoalAgainst(), user.Team().TeamName()); });
}

// A template, since the current and the previous ranking are both passed to it. The reply brings
// only the card's id; its name is looked up in the master data.
std::string cardsOf(const auto& ranking) {
    return linesOf(ranking.CardRanking(), [](auto card) {
        return Format("  {0}位 {1} Lv.{2} {3}G {4}A {5}EP {6}", card.Rank(), MasterData::Card[card.Card().CardId()].CardNickName(), card.Card().Level(), card.TotalGoal(),
                      card.TotalAssist(), card.TotalEp(), card.Team().TeamName());
    });
}

// How many rewards there are for each division and ranks.
std::string rewardsOf(std::uint32_t group) {
    // The key is division, first rank and last rank, and the map sorts by them in that order. So
    // the three lines that linesOf lets through are those of the lowest division and ranks.
    std::map<std::array<std::uint32_t, 3>, int> rewards;
    // A key that is met for the first time starts at 0. Two rows of the group with division 1 and
    // ranks 1 to 1 thus give a count of 2.
    for (const auto row : MasterData::Reward) if (row.RewardGroupId() == group) ++rewards[{row.OptValue1(), row.RewardRangeStart(), row.RewardRangeEnd()}];
    return linesOf(rewards, [](auto& each) { return Format("  Div{0} {1}位~{2}位: {3}", each.first[0], each.first[1], each.first[2], each.second); });
}

}    // namespace

// Goes from the home data to the league, its rankings and then the previous league. Each reply is
// written down before the next request, and the first failure ends the sample with the lines
// written so far.
Routine MorvikDataAccessSampleController::leagueSample() {
    namespace League = Net::Mode::League;
    constexpr int SCORER = int(CSDEF::LEAGUE::CARD_RANKING_CAT::SCORER);
    const auto league = [] { return Work::Mode().League(); };      // each reply brings a new one
    const auto result = [] { return Work::Result().Mode().League(); };

    // Comes first, because the lines below read the level, the entry and the number of the next
    // section out of the work data.
    if (!co_await succeeds(Net::Mode::Home::GetHomeData())) co_return;
    if (!league().Exists()) co_return;
    const auto state = getUserState();
    write(state == UserState::UserLvShort ? "UserLvShort" : state == UserState::NotEntry ? "NotEntry" : "EntryCompleted");
    // A player below the level skips only these lines; the requests after them are still made.
    if (state != UserState::UserLvShort) {
        // The state is written in any case, the balance only if the league is accessible and the
        // player has entered it.
        write(Format("{0} {1}", NameOf(league().LeagueState()), isAccessible(league().LeagueState()) && league().IsEntry() ? balanceOf(league()) : ""));
        // There may be no next section, and then the line is left out.
        if (const auto next = league().Secs()[league().NextSecNo()]; next.Exists()) write(Format("{0} {1}", FormatDate(next.MatchDt(), "M/d HH:mm"), next.RivalTeam().ShortTeamName()));
    }

    // The section number is read from the work data before the request goes out, so it is the one
    // that the home data brought.
    if (!co_await succeeds(League::GetLeagueData{.NextSecNo = league().NextSecNo()})) co_return;
    write(Format("{0}コイン", Work::User().StoreCoins()[std::uint64_t(STORE_ID::LEAGUE)].Coin()));
    write(linesOf(league().Secs(), [](auto sec) { return Format("  第{0}節 {1}-{2} {3}", sec.SecNo(), sec.SelfScore(), sec.RivalScore(), sec.RivalTeam().TeamName()); }));
    // Section 1 has a replay only once the next section is a later one. If it isn't, the && skips
    // the request and the sample goes on; only a request that was made and failed ends it.
    if (league().NextSecNo() > 1 && !co_await succeeds(League::GetReplayData{.SecNo = 1, .LeagueNo = league().LeagueNo()})) co_return;
    if (!co_await succeeds(League::GetUserRanking())) co_return;
    // Read through result() after the reply, so it is the ranking that has just arrived. The
    // rewards are those of the group that the league names for user ranks.
    write(usersOf(result().GetUserRanking().UserRanking()) + rewardsOf(league().UserRankRewardGroupId()));
    if (!co_await succeeds(League::GetCardRanking{.LeagueCardRankingCat = SCORER})) co_return;
    write(cardsOf(result().GetCardRanking()));

    // A league number of 0 means that there is no previous league to ask for, so the sample ends
    // here.
    if (!league().LastResult().LeagueNo()) co_return;
    write(balanceOf(league().LastResult()));
    if (!co_await succeeds(League::GetPrevUserRanking())) co_return;
    write(usersOf(result().GetPrevUserRanking().UserRanking()));
    if (!co_await succeeds(League::GetPrevCardRanking{.LeagueCardRankingCat = SCORER})) co_return;
    write(cardsOf(result().GetPrevCardRanking()));
}

// ---- The ladder ----------------------------------------------------------------------------------------------------

// Who goes on would enter a match, and ask each PollingIntervalSec whether there is a rival.
Routine MorvikDataAccessSampleController::vsSample() {
    // Works for the player and for the last result alike, as both have a rank and a level. It may
    // find no row, so the callers test it before they use it.
    const auto rowOf = [](const auto& place) { return Stadiums::Find(place.VsStadiumRank(), place.VsStadiumLv()); };
    if (!co_await succeeds(Net::Mode::Vs::GetVsInfo())) co_return;
    // Can be kept, unlike the league in leagueSample, because no request follows that would
    // replace it.
    const auto vs = Work::Mode().Vs();
    const auto user = vs.User();
    // Needs both a last result and a row for its stadium, or the line is left out.
    if (const auto last = rowOf(vs.LastResult()); vs.LastResult().Exists() && last)
        write(Format("前回: Rank{0} Lv.{1} {2}PB {3}コイン", last->VsStadiumRank(), last->VsStadiumLv(), last->FinalRewardPb(), last->FinalRewardCoin()));
    write(Format("Rank{0} Lv.{1} {2}AP {3}マフラー {4}コイン", user.VsStadiumRank(), user.VsStadiumLv(), user.Ap(), user.Scarf(),
                 Work::User().StoreCoins()[std::uint64_t(STORE_ID::VS)].Coin()));
    // Without a row for the player's stadium there are no points to tell, and the sample goes on
    // with the challenge.
    if (const auto row = rowOf(user))
        write(Format("勝ち{0}AP 負け{1}AP 次まで{2}AP", row->MatchWinAp(), row->MatchLoseAp(), row->NextAp()));
    const auto challenge = MasterData::VsChallenge[user.VsChallengeId()];
    // The name is itself a pattern, so it is filled with the target value first and the outcome
    // goes into the line. A name such as "Win {0} times" with a target of 3 would read "Win 3
    // times".
    write(Format("課題{0}: {1} {2}AP", user.VsChallengeNo(), Format(std::string(challenge.Name()), challenge.NormaValue()), user.VsChallengeAp()));
    write(Format("マフラー{0}枚まで +{1}%", vs.MaxConsumeScarf(), vs.ScarfApBonusRate()));
    write(Format("受付{0}まで 次回{1}から", FormatDate(vs.MatchEntryEndDt(), "M/d HH:mm"), FormatDate(vs.NextTermStartDt(), "M/d HH:mm")));
}

// ---- Linked accounts -----------------------------------------------------------------------------------------------

Routine MorvikDataAccessSampleController::sample() {
    // One made-up value stands in for each id and code that is sent.
    constexpr char NOBODYS[] = "xxxxx";
    namespace User = Net::User;
    // Called anew after each request, so that it reads the latest reply.
    const auto result = [] { return Work::Result().User(); };
    const auto tell = [this](const char* command, std::string_view answer) { write(Format("{0}: {1}", command, answer)); };

    if (!co_await succeeds(User::SetGameCenterId{.GameCenterId = NOBODYS})) co_return;
    tell("SetGameCenterId", NameOf(result().SetGameCenterId().MigrationSettingResultCat()));
    if (!co_await succeeds(User::SetGoogleId{.GoogleId = NOBODYS})) co_return;
    tell("SetGoogleId", NameOf(result().SetGoogleId().MigrationSettingResultCat()));
    if (!co_await succeeds(User::AuthOrvaneId{.Code = NOBODYS})) co_return;
    tell("AuthOrvaneId", NameOf(result().AuthOrvaneId().MigrationSettingResultCat()));
    // The two ids set above are cleared again before the migrations are tried. Nothing is written
    // for them; a failure just ends the sample.
    if (!co_await succeeds(User::ClearGameCenterId())) co_return;
    if (!co_await succeeds(User::ClearGoogleId())) co_return;

    if (!co_await succeeds(User::MigrateByGameCenterId{.GameCenterId = NOBODYS})) co_return;
    // Read to its end before the next request goes out, as the next reply replaces it.
    const auto moved = result().MigrateByGameCenterId();
    tell("MigrateByGameCenterId", NameOf(moved.MigrationResultCat()));
    // Saved only on success and with both parts present, so a refused or incomplete reply doesn't
    // overwrite the account that is stored on the device.
    if (moved.MigrationResultCat() == CSDEF::MIGRATION::MIGRATION_RESULT_CAT::SUCCESS && !moved.AuthToken().empty() && !moved.PlayerId().empty())
        UserSaveData::SaveAccount({moved.PlayerId(), moved.AuthToken()});
    if (!co_await succeeds(User::MigrateByGoogleId{.GoogleId = NOBODYS})) co_return;
    tell("MigrateByGoogleId", NameOf(result().MigrateByGoogleId().MigrationResultCat()));
    if (!co_await succeeds(User::MigrateByOrvaneId{.Code = NOBODYS})) co_return;
    tell("MigrateByOrvaneId", NameOf(result().MigrateByOrvaneId().MigrationResultCat()));

    if (!co_await succeeds(User::GetMigrationInfo())) co_return;
    const auto info = DeepCopy(result().GetMigrationInfo());       // the next reply drops it
    // The brackets make an id that isn't set visible, as [].
    tell("GetMigrationInfo", Format("{0} [{1}] [{2}]", NameOf(info.OrvaneIdState()), info.GoogleId(), info.GameCenterId()));
}
