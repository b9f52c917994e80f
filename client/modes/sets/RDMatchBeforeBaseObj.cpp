/*
 * Brings the player from one match of a set to the next. Setup fills the plates from the stored
 * set and notes the next match and the one drawn before, which enter and attentionAnimation then
 * rely on. enter plays the whole entrance under locks; after it the handlers decide where to go.
 * All of them refuse while the screen is busy, and the two that send a request hold the lock until
 * they are through or the scene is left.
 */
#include "client/modes/sets/RDMatchBeforeBaseObj.h"

#include "client/assets/Assets.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/task/TaskSet.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/match/setup/StartInfo.h"
#include "client/modes/common/Watching.h"
#include "client/modes/sets/RDCommon.h"
#include "client/modes/sets/RDMatchPlates.h"
#include "client/modes/sets/RDOssanNavigatorObj.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(RDMatchBeforeBaseObj, _teamPlateObj, _orderPlateObjs, _attentionIconObjs, _streakNum, _levelText, _determinationBaloonText, _determinationObj,
       _kickOffIcon, _ossan, _animeRoot, _vanimContent)
HANDLERS(RDMatchBeforeBaseObj, OnKickoffButtonClicked, OnRetireButtonClicked, OnClickFormation, OnClickBackButton)

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;
using Action = SceneManager::Action;

namespace {

auto currentSet() { return Work::Mode().Rd().EventUser().RdSet(); }
// Both are needed: no match is decided yet, and the player came from choosing the difficulty.
bool isNewSet() { return !RDCommon::CountDecided(currentSet().GetMatchResults()) && SceneManager::Instance()->GetPrevScene() == SceneNames::kRDDiffSelect; }
// DrewMatch counts from 0, so it equals the number of decided matches just when the drawn match is
// next. With one match decided and DrewMatch at 1, the second match is next and is shown as a
// whole.
bool is3DMatch() { return int(currentSet().DrewMatch()) == RDCommon::CountDecided(currentSet().GetMatchResults()); }

}    // namespace

Answer<bool> RDMatchBeforeBaseObj::Setup() {
    const auto set = currentSet();
    const auto results = set.GetMatchResults();
    // Without a rival there is nothing to put on the plates, so it gives up before it touches
    // them.
    if (!RDCommon::IsRivalTeamDetermined()) co_return false;
    // Kept for attentionAnimation, which compares it with the match drawn now and moves the mark
    // if they differ.
    _drawnBefore = Work::Before().Mode().Rd().EventUser().RdSet().DrewMatch();
    MatchDataManager::GoOn();                          // its answer is the latest one then
    _activeOrderNo = RDCommon::GetCurrectMatchIndex();
    _teamPlateObj->Setup(set.Rival());
    // Plates and results share the index, so there must be a result for each plate. If no match is
    // next, the index is -1 and no plate is selected.
    for (std::size_t i = 0; i < _orderPlateObjs.size(); ++i) _orderPlateObjs[i]->Setup(set.Rival(), results[i], int(i) == _activeOrderNo);
    for (auto& icon : _attentionIconObjs) icon->Hide();
    _streakNum->SetText(std::to_string(Work::Mode().Rd().EventUser().SetsStreakNum()));
    _levelText->SetText(RDCommon::GetLevelText(set.EntryLevel()));
    _determinationBaloonText->SetText(Format(GetText("TXT_RD__00036"), Work::Mode().Rd().EventUser().DeterminationPtRate()));
    _determinationObj->SetActive(false);
    _kickOffIcon->SetValue(is3DMatch());
    _ossan->SetAction(OssanAction::None);
    co_return true;
}

Routine RDMatchBeforeBaseObj::enter() {
    constexpr double BEFORE = 0.2, BETWEEN = 0.1, AFTER = 0.5;
    // These three are held until the routine ends, so a button can't cut into the entrance.
    const auto busy = _busy.Take();
    const auto untilThere = MenuManager::TakeNonInteractable();
    const auto still = Owner()->GetAbove<TransitionLeader>()->TakeNonInteractable();
    _ossan->SetAction(OssanAction::NextRival);
    co_await Seconds(BEFORE);
    co_await _teamPlateObj->FrameIn();
    // The plates overlap: the first starts after 0.1 seconds, the third after 0.3. Each may still
    // wait for its pictures, so all are awaited together before anything is said about them.
    TaskSet plates(this);
    for (auto& plate : _orderPlateObjs) {
        co_await Seconds(BETWEEN);
        plates.StartTask(plate->FrameIn());
    }
    co_await plates.Wait();
    co_await Seconds(AFTER);
    co_await attentionAnimation();
    const bool hasJustBegun = isNewSet() && SceneManager::Instance()->GetPrevAction() == Action::Ahead;      // he may also come back from the rival's deck
    const bool isActivated = currentSet().IsDetermination() && hasJustBegun;
    if (isActivated) co_await activateHeadband();
    // Setup has hidden this, and it comes back only here, so that it doesn't show before the film
    // about the headband is over.
    _determinationObj->SetActive(currentSet().IsDetermination());
    if (_activeOrderNo >= 0) {
        co_await Seconds(AFTER);
        _orderPlateObjs[std::size_t(_activeOrderNo)]->StartHeartbeat();
        // The number is added to the first action, so the actions for the matches must follow each
        // other in the enum: 1 gives the one after NextOrder1. After the film his words about the
        // headband are left standing.
        if (!isActivated) _ossan->SetAction(OssanAction(int(OssanAction::NextOrder1) + _activeOrderNo));
    }
    // Held by the member, the lock outlasts this routine and the screen stays busy while it is
    // being left.
    if (!co_await RDCommon::IsOnOrLeave()) _leaving = _busy.Take();
}

// Which match is shown: told with a new set, and when another one has been drawn since.
Routine RDMatchBeforeBaseObj::attentionAnimation() {
    constexpr double SPEAKING = 1.5, AFTER = 1;
    // A number beyond the icons gives an empty reference, which is why both results are tested
    // before use.
    const auto iconAt = [this](std::uint32_t match) { return match < _attentionIconObjs.size() ? _attentionIconObjs[match] : Ref<RDAttentionIconObj>(); };
    const std::uint32_t drawn = currentSet().DrewMatch();
    const bool isNew = isNewSet();
    const auto icon = iconAt(drawn), old = isNew ? Ref<RDAttentionIconObj>() : iconAt(_drawnBefore);
    if (!icon) co_return;
    // Nothing has changed since the last match, so the mark just beats again and he says nothing
    // about it.
    if (!isNew && drawn == _drawnBefore) co_return icon->StartHeartBeat();
    // If the draw went from 1 to 2, icon 1 beats while he speaks for 1.5 seconds, then it hides
    // and icon 2 comes in. A new set has no old icon.
    if (old) old->StartHeartBeat();
    _ossan->SetAction(isNew ? OssanAction::Attention01 : OssanAction::Attention02);
    co_await Seconds(SPEAKING);
    if (old) old->Hide();
    co_await icon->StartAttention();
    co_await Seconds(AFTER);
    icon->StartHeartBeat();
}

// A set that is played for more begins with a film.
Routine RDMatchBeforeBaseObj::activateHeadband() {
    _animeRoot->SetActive(true);
    co_await _vanimContent->Load(RDCommon::BUNDLE_PATH, "Match_ani_renpa_bonus_vanim", "Match_ani_renpa_bonus_info");
    // The lettering is put in before the film starts, as the same film also serves the result
    // screen with another picture.
    _vanimContent->SetPicture("telop", co_await Assets::Load<Texture>(RDCommon::BUNDLE_SUB_PATH, "RD_img_ani_bonus_txt"));
    _ossan->SetAction(OssanAction::ActivateDetermination);
    _vanimContent->PlayFrom("strt_frame");
    co_await _vanimContent->Wait("bonusEnd");
    _animeRoot->SetActive(false);
}

// ---- Where it leads ------------------------------------------------------------------------------------------------

Routine RDMatchBeforeBaseObj::OnKickoffButtonClicked() {
    using enum DialogManager::CARDOVER_RESULT;
    constexpr double KICKOFF_MINIMUN_DISP = 1;
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    const auto untilDone = MenuManager::TakeNonInteractable();
    Play(SoundManager::SE_MATCH_START);
    // Asked here and once more after the dialog, which may have stayed open for long.
    if (!co_await RDCommon::IsOnOrLeave()) co_return void(_leaving = _busy.Take());
    // The callback holds its own share of this, so it stays valid whichever of the two ends first.
    // It starts as None, so a dialog that never reports a result doesn't start the match.
    const auto outcome = std::make_shared<DialogManager::CARDOVER_RESULT>(None);
    co_await DialogManager::Instance()->ShowCardOverDialog({this, [=](auto result) { *outcome = result; }}, true);
    if (*outcome != NoProblem) co_return;
    if (!co_await RDCommon::IsOnOrLeave()) co_return void(_leaving = _busy.Take());

    // The kickoff stays up for at least one second: a reply after 0.3 seconds is followed by a
    // wait of 0.7, one after two seconds by none.
    const double earliest = World::Time() + KICKOFF_MINIMUN_DISP;
    // Settled before the request, so that IsSkip and the scene at the end agree even if the reply
    // changes the set.
    const bool isShown = is3DMatch();
    const OssanAction before = _ossan->CurrentAction();
    _ossan->SetAction(OssanAction::Kickoff);
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::ZIRIZUZ});
    const auto reply = co_await Net::Request(Net::Mode::Rd::StartMatch{.IsSkip = !isShown});
    // The match isn't set up until the reply is good. After an error he returns to his former
    // action, and the locks fall with the return, so the player can try again.
    if (reply.HasError) co_return _ossan->SetAction(before);
    MatchDataManager::SetMatchInGameWork();
    co_await Until([=] { return World::Time() >= earliest; });
    go(Action::Ahead, isShown ? SceneNames::kMatchInGame : SceneNames::kRDMiniMatch);
}

Routine RDMatchBeforeBaseObj::OnRetireButtonClicked() {
    using MessageDialog::CreateAddItem;
    constexpr int OK = 1, SPACE = 30;
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    const auto untilDone = MenuManager::TakeNonInteractable();
    const OssanAction before = _ossan->CurrentAction();
    Play(SoundManager::SE_OK);
    _ossan->SetAction(OssanAction::RetireConfirm);
    const std::string streak = Format(GetText("TXT_RD__00023"), Work::Mode().Rd().EventUser().SetsStreakNum());
    const int answer = co_await DialogManager::Instance()->Ask(
        {.message = GetText("TXT_RD__00004"), .templ = DialogManager::TemplateType::CancelOk, .title = GetText("TXT_RD__00003"),
         .option = MessageDialog::Option::SpacedLeft(),
         .addContents = {CreateAddItem(std::uint32_t(SPACE)), CreateAddItem(streak, Alignment::MIDDLE_CENTER, false)}});
    // The request is sent only after OK. Cancelling and a failed request end alike: the set goes
    // on and he takes up his former action.
    if (answer != OK || (co_await Net::Request(Net::Mode::Rd::RetireSet{})).HasError) co_return _ossan->SetAction(before);
    go(Action::Follow, SceneNames::kRDTop);
}

void RDMatchBeforeBaseObj::OnClickFormation() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    Watching::GoToDeck(CSDEF::MATCH::TYPE::ZIRIZUZ);
}

// Sends no request, unlike retiring, so going back doesn't give the set up.
void RDMatchBeforeBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    go(Action::Follow, SceneNames::kRDTop);
}
