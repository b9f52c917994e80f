/*
 * Plays each pairing of the chosen users' teams, set after set, and keeps its position in a stored
 * MatchLog. A new run starts from an empty log and GoOn from the stored one; both go through run,
 * which lets play work through the matches. The log is deleted when play returns true, and
 * otherwise stays for GoOn. One run at a time is let in by _busy.
 */
#include "client/tools/simulators/repeater/MatchRepeaterController.h"

#include "client/tools/SignIn.h"
#include "client/tools/simulators/repeater/MatchResult.h"
#include "client/tools/simulators/repeater/RepeaterViews.h"
#include "engine/data/Random.h"
#include "engine/device/Clock.h"
#include "engine/text/Format.h"

namespace match_repeater {

STORED(MatchRepeaterController, _commonView, _matchView, _note)
HANDLERS(MatchRepeaterController, OnClickGameStart)

MatchRepeaterParam& ParamOf(const Component& view) { return view.Owner()->GetAbove<MatchRepeaterController>()->Param; }

void MatchRepeaterController::OnCreated() {
    // A run that was cut off fills in the settings again, but doesn't go on until GoOn is called.
    const auto log = MatchLog::Load();
    if (log) Param.mUsers = log->mUsers, Param.mSetCount = log->mSetCount;
}

// When the run is over: a match would hide it.
void MatchRepeaterController::tell(const std::string& message) {
    Log(message);
    _told += (_told.empty() ? "" : "\n") + message;
}

// False if the tables can't be written.
bool MatchRepeaterController::attempt(const std::function<void()>& work) {
    try {
        work();
        return true;
    } catch (const std::exception& error) {
        tell(error.what());
        return false;
    }
}

void MatchRepeaterController::OnClickGameStart() {
    if (!_busy.IsFree()) return;
    MatchLog::Delete();
    Param.mMatchDate = FormatDate(Clock::LocalNow(), "yyyy-MM-dd-HH-mm-ss");
    // The position keeps its defaults, set 0 and index -1, which play takes as not yet begun.
    Start(run({.mUsers = Param.mUsers, .mSetCount = Param.mSetCount, .mMatchDate = Param.mMatchDate}));
}

void MatchRepeaterController::GoOn() {
    const auto log = MatchLog::Load();
    if (!log || !_busy.IsFree()) return;
    Param.mUsers = log->mUsers, Param.mSetCount = log->mSetCount, Param.mMatchDate = log->mMatchDate;
    Start(run(*log));
}

Routine MatchRepeaterController::run(MatchLog log) {
    const auto busy = _busy.Take();
    _told.clear();
    _views->ChangeView<MatchBeforeView>();
    if (co_await play(log)) {
        Log("終了..");
        MatchLog::Delete();
    }
    _views->ChangeView<UserSettingView>();
    if (!_told.empty()) _note->Tell(_told);
}

// Whatever ends the game, the match that was under way is played again.
Answer<bool> MatchRepeaterController::play(MatchLog log) {
    // The log stores an index into this list, so going on relies on the same users giving the same
    // order.
    const auto pairings = CreateSetHomeAndAway(log.mUsers);
    if (pairings.empty() || log.mCurrentSetId > log.mSetCount) co_return true;
    log.Save();
    const auto teams = co_await askForTeams(log.mUsers);
    if (teams.size() < 2) co_return false;
    std::optional<MatchResult> result;
    // The log may be one match behind the tables if the run broke off between Add and Save. The
    // constructor cuts the tables back to mCurrentMatchId.
    if (!attempt([&] { result.emplace(log.BasePath(), log.mCurrentMatchId); })) co_return false;
    for (;;) {
        // Saved here, when the last match is in the tables and before the numbers move on, so a
        // match that breaks off isn't counted as begun.
        log.Save();
        // Set 0 means that nothing has begun. With 2 pairings and 2 sets, set and index run
        // through 1/0, 1/1, 2/0, 2/1; then the index is at the end of the last set and the run is
        // over. The index goes back to -1 because it is raised before use.
        if (!log.mCurrentSetId || std::size_t(log.mCurrentIndex + 1) == pairings.size()) {
            if (log.mCurrentSetId == log.mSetCount) co_return true;
            ++log.mCurrentSetId, log.mCurrentIndex = -1;
        }
        const auto [home, away] = pairings.at(std::size_t(++log.mCurrentIndex));
        // A pairing without both teams uses up its index but no match number, so the numbers in
        // the tables have no gaps.
        if (!teams.contains(home) || !teams.contains(away)) continue;
        ++log.mCurrentMatchId;

        const auto seed = std::uint32_t(Random::Shared().Next(1, std::numeric_limits<std::int32_t>::max()));
        const RepeatedMatch match = PrepareMatch(teams.at(home).home, teams.at(away).away, Param.mMatchSettingID, seed);
        _matchView->Show({seed, home, away, log.mCurrentSetId, log.mCurrentMatchId});
        _commonView->SetActive(false);
        const auto end = co_await _matchView->Run(match);
        _commonView->SetActive(true);
        // A match that was stopped ends the run for good; any other ending returns false and keeps
        // the log.
        if (end.way != MatchEnding::PLAYED) co_return end.way == MatchEnding::STOPPED;
        if (!attempt([&] { result->Add({log.mCurrentMatchId, {home, away}, seed, match.teams, end.result}); })) co_return false;
    }
}

Answer<std::map<std::int32_t, MatchRepeaterController::Teams>> MatchRepeaterController::askForTeams(std::vector<std::int32_t> users) {
    using enum CSDEF::UNIFORM::SIDE;
    std::map<std::int32_t, Teams> teams;
    if (!co_await tools::EnsureSignedIn()) co_return teams;
    std::string missing;
    for (const auto user : users) {
        const auto home = co_await AskForTeam(user, HOME);
        // A user needs both teams, so the second isn't asked for without the first, and he is left
        // out if either is missing.
        const auto away = home ? co_await AskForTeam(user, AWAY) : std::nullopt;
        if (away) teams[user] = {*home, *away};
        else missing += " " + std::to_string(user);
        Log("userid : " + std::to_string(user));
    }
    if (!missing.empty()) tell("チームを取得できないユーザー:" + missing);
    co_return teams;
}

}    // namespace match_repeater
