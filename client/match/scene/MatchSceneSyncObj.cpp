/*
 * Fills the time until a match is ready: it shows the line-ups or tips while Match3DManager sets
 * the match up, then waits for the sync and counts down to the kick-off. PlayScene starts the
 * line-ups, stamp chat, set-up timer and loading spinner side by side and joins them once SetUp
 * has answered. IsDispTips() turns off the line-ups, the effects and the kick-off, and
 * IsMatchCorrect() chooses the longer line-up with a button to switch sides.
 */
#include "client/match/scene/MatchSceneSyncObj.h"

#include "client/common/widgets/lists/SnapScrollRect.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/Match3DManager.h"
#include "client/match/scene/MatchStampManager.h"
#include "client/match/scene/MatchSyncManager.h"
#include "client/match/scene/ShownMatch.h"
#include "client/match/scene/lineup/MatchSceneSyncBuffDebuffObj.h"
#include "client/match/scene/lineup/MatchSceneSyncFormationObj.h"
#include "client/match/scene/lineup/MatchSceneSyncTotalObj.h"
#include "client/match/setup/MatchMode.h"
#include "client/match/setup/MatchQueries.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

namespace MatchScene {

STORED(MatchSceneSyncObj, _Formations, _Snap, _ObjButton, _TextTimer, _TextTimerIntro, _BuffDebuff, _Total, _Kickoff)
HANDLERS(MatchSceneSyncObj, OnClickChenge)

using MatchDataManager::IsDispTips, MatchDataManager::IsMatchCorrect, MatchDataManager::startInfo;
using Qm::Match3DManager, Qm::MatchSyncManager, Qm::SoundManager, Qm::SpinnerManager;

Routine MatchSceneSyncObj::Init(Config config) {
    // Stores the config, which PlayScene needs later to find its stage.
    co_await MatchSceneObj::Init(config);
    for (const auto hidden : {_ObjButton, _TextTimer->Owner(), _TextTimerIntro->Owner(), _BuffDebuff->Owner(), _Total->Owner(), _Kickoff}) hidden->SetActive(false);
    _BuffDebuff->Init();
    _Total->Init();
    // With tips the formations aren't set up at all, so whatever shows them has to check
    // IsDispTips() first.
    if (IsDispTips()) co_return SpinnerManager::Instance()->StartTips(MatchDataManager::CreateMatchTipsIds());
    _Formations.at(LEFT)->SetUp(startInfo.Left());
    _Formations.at(RIGHT)->SetUp(startInfo.Right());
    _Snap->SetMaxPageH(int(_Formations.size()));
}

Routine MatchSceneSyncObj::PlayScene() {
    Start(CheckSetUpTime());
    const Running lineups = Start(PlayFormation()), chat = Start(SetUpStampChat());
    Running loading = Start(ShowLoading(lineups));
    // Loading goes on while the line-ups are seen. Even if it's done early, the line-ups and the
    // chat's connection are waited for.
    if (co_await Match3DManager::Instance()->SetUp(&ShownMatch::Change)) {
        co_await lineups;
        co_await chat;
        // ShowLoading doesn't end by itself; stopping it also lets go of its spinner.
        loading.Stop();
        if (!IsDispTips()) co_await PlayBuffDebuff();
        co_await Match3DManager::Instance()->SetStage(std::string(StageOf(_SceneConfig->Scene)), nullptr);
        Match3DManager::Instance()->PlayStage();
        const auto sync = MatchSyncManager::Instance();
        sync->StartSync();
        co_await Until([=] { return !sync->IsSync(); });
        if (!IsDispTips()) co_await PlayKickoff();
    } else {
        // Comes before ChangeScene(), so that the runner finds the flag set when its wait ends and
        // leaves the match instead of playing the next sub-scene.
        EventManager::GetInstance()->InvokeMatchStartResigned();
    }
    ChangeScene();
}

// ---- The line-ups --------------------------------------------------------------------------------------------------

Routine MatchSceneSyncObj::open(DISP_SIDE side, bool isFast) {
    _DispSide = side;
    _Snap->SetPageIndexH(side, !IsMatchCorrect());
    const auto page = _Formations.at(std::size_t(side));
    page->Owner()->Get<CanvasGroup>()->SetAlpha(1);
    // A page plays its opening once; switching back to it just shows it.
    if (!page->IsOpened()) co_await page->Play(isFast);
}

// The left one, then the right one. Matches whose loading has tips go without.
Routine MatchSceneSyncObj::PlayFormation() {
    constexpr double COMPARED = 4.5;                   // seconds for which the teams' comparison is seen
    if (IsDispTips()) co_return;
    co_await NextFrame;                                // the head with both teams has hidden itself by then
    const auto hub = EventManager::GetInstance();
    if (IsMatchCorrect()) hub->InvokeTeamInfoStart();
    else hub->InvokeTeamInfoEnd();
    _ObjButton->SetActive(IsMatchCorrect());
    co_await open(LEFT);
    co_await Seconds(1);
    if (!IsMatchCorrect()) {
        co_await open(RIGHT);
        co_return hidePages();
    }
    // Asked twice, as the player may press the button during this second. Left alone, the pauses
    // add up to 1 + 1 + 2 + 4.5 = 8.5 seconds, plus the time the pages take to open. After a press
    // in the first second it's 7.5, and the right page isn't opened from here.
    if (_AutoDispSide) co_await Seconds(1);
    if (_AutoDispSide) co_await open(RIGHT);
    co_await Seconds(2);
    hidePages();
    hub->InvokeTeamCorrectInfoStart();
    co_await Seconds(COMPARED);
    hub->InvokeTeamCorrectInfoEnd();
}

// Who has seen the line-ups before the match is there sees that it's still to come. Tips stay by themselves.
Routine MatchSceneSyncObj::ShowLoading(Running lineups) {
    co_await lineups;
    co_await Seconds(0.5);
    if (IsDispTips()) co_return;
    const auto spinner = SpinnerManager::Take(SpinnerManager::PosType::Center, true);
    // Never true: the wait only keeps the spinner in place until PlayScene stops this routine.
    co_await Until([] { return false; });
}

void MatchSceneSyncObj::hidePages() {
    _ObjButton->SetActive(false);
    for (const auto page : _Formations) page->Owner()->SetActive(false);
}

void MatchSceneSyncObj::OnClickChenge() {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // From now on the player chooses the side, and PlayFormation no longer turns the page.
    _AutoDispSide = false;
    Start(open(_DispSide == LEFT ? RIGHT : LEFT, true));
}

// ---- Until the kick-off --------------------------------------------------------------------------------------------

Routine MatchSceneSyncObj::PlayBuffDebuff() {
    EventManager::GetInstance()->InvokeTeamInfoStart();
    _BuffDebuff->Owner()->SetActive(true);
    _Total->Owner()->SetActive(true);
    // Neither animation is waited for: the total starts half a second after the effects, and the
    // match goes on 2 seconds later.
    Start(_BuffDebuff->Play());
    co_await Seconds(0.5);
    Start(_Total->Play());
    co_await Seconds(2);
}

Routine MatchSceneSyncObj::PlayKickoff() {
    // They stay hidden even if CheckSetUpTime is still running, as its loop changes only the text.
    for (const auto text : {_TextTimer, _TextTimerIntro}) text->Owner()->SetActive(false);
    _Kickoff->SetActive(true);
    Tonvi::AudioManager::Play(SoundManager::SE_LB_NUMBER);
    co_await Seconds(5);
    _Kickoff->SetActive(false);
}

// Where teams are made of the cards of many users, only those of the own team see each other's stamps.
Routine MatchSceneSyncObj::SetUpStampChat() {
    const auto stamps = Qm::MatchStampManager::Instance();
    if (!MatchDataManager::IsStampEnable()) {
        match::MatchEventMan::GetInstance()->InvokeStampSendDisabled();
        EventManager::GetInstance()->InvokeStampConnectFailed();
        co_return;
    }
    // The users to hide are named before the chat connects. It's the right team whose cards are
    // gone through.
    if (MatchDataManager::CurrentMode().bringsOneCard)
        for (auto& card : startInfo.Team(startInfo.Right()).matchCardList) stamps->AddDisappear(card.userId);
    co_await stamps->Connect();
}

// Nothing happens when it's over: the server decides when the match begins.
Routine MatchSceneSyncObj::CheckSetUpTime() {
    if (!MatchDataManager::IsDispTimeOut()) co_return;
    const auto sync = MatchSyncManager::Instance();
    for (const auto text : {_TextTimer, _TextTimerIntro}) text->Owner()->SetActive(true);
    _TextTimerIntro->SetText(Format(Qm::TextResources::GetText("TXT_NB__00087"), int(sync->GetTimeLimit())));
    while (true) {
        // Cut to whole seconds, so 9.9 is shown as 9 and 0.4 as 0. The text is set before the
        // check, so the last value is seen too.
        _TextTimer->SetText(std::to_string(int(sync->GetTimeRest())));
        if (sync->GetTimeRest() <= 0) co_return;
        co_await NextFrame;
    }
}

Routine MatchSceneSyncObj::Finish() {
    if (!IsMatchCorrect()) EventManager::GetInstance()->InvokeTeamInfoEnd();
    SpinnerManager::Instance()->StopTips();
    // The runner waits for Finish(), so the next sub-scene doesn't begin while the tips are still
    // going away.
    co_await Until([] { return !SpinnerManager::Instance()->TipsBusy(); });
}

void MatchSceneSyncObj::OnBackKeyRecieved() { Tonvi::AudioManager::Play(SoundManager::SE_NG); }

}    // namespace MatchScene
