/*
 * Runs the screen on which the player picks the level of a new set, with or without an event item.
 * Setup fills in the numbers with the plates hidden, and enter slides them in. A tap on a plate
 * then passes a chain of checks and dialogs before the server is asked to start the set; the
 * plates slide out and the next scene follows. Handlers hold a busy token while they run, and it's
 * kept in a member once the event turns out to be over, so that the screen takes no more input
 * while it's being left.
 */
#include "client/modes/sets/RDDiffSelectBaseObj.h"

#include "client/common/Constants.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/modes/sets/RDOssanNavigatorObj.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/store/recovery/NBDialogHealManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/anim/Motion.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

STORED(RDDeterminationObj, _baloonRoot)
STORED(RDDiffSelectBaseObj, _levelPlates, _consumeGpTexts, _chickenRestValue, _superStageCountdown, _superStageRemaining, _chickenPlateMaskObj,
       _determinationHasValue, _streakNum, _determinationToggle, _determinationMaskImage, _ossan)
HANDLERS(RDDiffSelectBaseObj, OnLevelPlateButtonClicked, OnClickRevertToAdvanced, OnCheckDeterminationToggle, OnClickBackButton)

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;
using Action = SceneManager::Action;

namespace {

constexpr int OK = 1;

auto eventUser() { return Work::Mode().Rd().EventUser(); }

OssanAction commentOn(CSDEF::RD::LEVEL level) {
    switch (level) {
        using enum CSDEF::RD::LEVEL;
        case CHICKEN: return OssanAction::LevelConfirmChicken;
        case BEGINNER: return OssanAction::LevelConfirmBeginner;
        case INTERMEDIATE: return OssanAction::LevelConfirmIntermediate;
        case ADVANCED: return OssanAction::LevelConfirmAdvanced;
        // EXQUISITE ends up here, as does a value without a case of its own.
        default: return OssanAction::LevelConfirmSpecial;
    }
}

}    // namespace

void RDDeterminationObj::OnPointerClick(const PointerEvent&) {
    // The balloon's own visibility is the state, so each click turns it over.
    const bool isOpen = _baloonRoot->IsOn();
    Play(isOpen ? SoundManager::SE_WINDOW_CLOSE : SoundManager::SE_WINDOW_OPEN);
    _baloonRoot->SetActive(!isOpen);
}

// ---- What it shows -------------------------------------------------------------------------------------------------

Answer<bool> RDDiffSelectBaseObj::Setup() {
    _determinationMaskImage->SetActive(false);
    show();
    co_return true;
}

// Also the way to refresh after a change on the server. It leaves all plates hidden, so
// slidePlates(true) has to follow before a level can be picked.
void RDDiffSelectBaseObj::show() {
    const auto user = eventUser();
    for (std::size_t i = 0; i < _consumeGpTexts.size(); ++i) _consumeGpTexts[i]->SetText(std::to_string(Work::Mode().Rd().ConsumeGps()[i].Value()));
    _chickenRestValue->SetText(std::to_string(user.RemainingChickenCount()));
    // Once no attempts are left, the mask covers the chicken plate.
    _chickenPlateMaskObj->SetActive(!user.RemainingChickenCount());
    _determinationHasValue->SetText(std::to_string(user.EventItemNum()));
    _superStageCountdown->SetText(Format(GetText("TXT_RD__00103"), user.ExquisiteRemainingCnt()));
    _superStageRemaining->SetText(std::to_string(user.ExquisiteCnt()));
    _streakNum->SetText(std::to_string(user.SetsStreakNum()));
    _ossan->SetAction(OssanAction::None);
    for (auto& plate : _levelPlates) plate->SetActive(false);
}

Routine RDDiffSelectBaseObj::enter() {
    const auto busy = _busy.Take();
    const auto untilThere = MenuManager::TakeNonInteractable();
    // Both locks and the busy token are locals and are released when the coroutine ends, so the
    // player can't tap plates that are still moving.
    const auto still = Owner()->GetAbove<TransitionLeader>()->TakeNonInteractable();
    _ossan->SetAction(OssanAction::LevelSelect);
    co_await slidePlates(true);
    // The local token ends with this coroutine; the one in _leaving outlives it and keeps the
    // screen busy.
    if (!co_await RDCommon::IsOnOrLeave()) _leaving = _busy.Take();
}

// From the right, and out to the left, one shortly after the other.
Routine RDDiffSelectBaseObj::slidePlates(bool isIn) {
    constexpr double SLIDE_SEC = 0.3, BETWEEN = 0.06;
    const float way = Constants::VirtualScreen::CalcSafeScreenWidth();
    // ADVANCED and EXQUISITE replace each other: while there are exquisite sets left the advanced
    // plate is hidden, otherwise the exquisite one. Plates are in the order of the levels, which
    // count from 1, hence the -1.
    const auto hidden = std::size_t(eventUser().ExquisiteCnt() ? LEVEL::ADVANCED : LEVEL::EXQUISITE) - 1;
    double delay = 0;
    Play(SoundManager::SE_RM_CHALLENGE_IN01);
    for (std::size_t i = 0; i < _levelPlates.size(); ++i) {
        if (isIn) _levelPlates[i]->SetActive(i != hidden);
        // On the way out this skips the plate that was hidden on the way in. It adds no delay, so
        // there is no gap in the row.
        if (!_levelPlates[i]->IsOn()) continue;
        if (isIn) Move(_levelPlates[i], Way::FROM, {.x = way}, {.seconds = SLIDE_SEC, .ease = "easeOutBack", .delay = delay});
        else Move(_levelPlates[i], Way::TO, {.x = -way}, {.seconds = SLIDE_SEC, .ease = "easeInQuad", .delay = delay});
        delay += BETWEEN;
    }
    // Four visible plates start at 0, 0.06, 0.12 and 0.18 seconds, and the last one arrives at
    // 0.48. By then delay is 0.24, so the wait is 0.54 seconds and covers them all.
    co_await Seconds(SLIDE_SEC + delay);
}

void RDDiffSelectBaseObj::OnCheckDeterminationToggle(bool on) {
    // Without an item the toggle goes straight back to off.
    if (on && !eventUser().EventItemNum()) return _determinationToggle->SetOn(false);
    // The mask remembers the last state that was accepted. A call that changes nothing, such as
    // one that follows from the reset above, therefore stays silent.
    if (on == _determinationMaskImage->IsOn()) return;
    _determinationMaskImage->SetActive(on);
    Play(on ? SoundManager::SE_OK : SoundManager::SE_CANCEL);
}

// ---- The choice ----------------------------------------------------------------------------------------------------

Answer<bool> RDDiffSelectBaseObj::confirm(LEVEL level) {
    using MessageDialog::CreateAddItem;
    constexpr std::uint32_t SPACE = 30;
    constexpr int HEIGHT = 640, WITH_WARNING = 930;        // with all three decks
    const bool hasItem = _determinationToggle->IsOn();
    // The count is unsigned. As the toggle refuses to go on at zero items, items - 1 doesn't wrap
    // around. With 3 items the row shows 3 and 2 if one is used, else 3 and 3.
    const std::uint32_t items = eventUser().EventItemNum();
    const auto centred = [](const std::string& text) { return CreateAddItem(text, Alignment::MIDDLE_CENTER, false); };
    std::vector<Ref<Object>> rows{CreateAddItem(SPACE),
                                  centred(GetText(hasItem ? "TXT_RD__00083" : "TXT_RD__00084")),
                                  centred(Format(GetText("TXT_RD__00085"), hasItem ? eventUser().DeterminationPtRate() : 1)),
                                  centred(Format(GetText(hasItem ? "TXT_RD__00086" : "TXT_RD__00102"), items, hasItem ? items - 1 : items)),
                                  CreateAddItem(SPACE),
                                  CreateAddItem(GetText("TXT_RD__00017"), Alignment::UPPER_LEFT, true)};
    // Decks that share cards are a warning and no obstacle: they add rows and need the taller
    // dialog, but OK still goes on.
    const auto shared = RDCommon::GetDuplicateEventDeckIds();
    if (!shared.empty()) {
        for (const auto& row : {CreateAddItem(SPACE), centred(GetText("TXT_RD__00048")), CreateAddItem(SPACE),
                                CreateAddItem(GetText("TXT_RD__00049"), Alignment::MIDDLE_LEFT, true)})
            rows.push_back(row);
        for (const auto deck : shared) rows.push_back(centred(Format(GetText("TXT_RD__00050"), RDCommon::GetEventDeckName(deck))));
    }
    co_return OK == co_await DialogManager::Instance()->Ask(
        {.message = GetText("TXT_RD__00016") + "\n\n" + RDCommon::GetLevelText(level), .templ = DialogManager::TemplateType::CancelOk,
         .title = GetText("TXT_RD__00015"), .height = shared.empty() ? HEIGHT : WITH_WARNING, .option = MessageDialog::Option::Spaced(), .addContents = std::move(rows)});
}

// The cheap local checks and the questions come first and the request last, so cancelling at any
// point before it starts no set. The plate's number is the level itself, counting from 1.
Routine RDDiffSelectBaseObj::OnLevelPlateButtonClicked(int number) {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    const auto untilDone = MenuManager::TakeNonInteractable();
    const auto level = LEVEL(number);
    Play(SoundManager::SE_OK);
    if (!co_await RDCommon::IsOnOrLeave()) co_return void(_leaving = _busy.Take());
    // Kept so that the navigator can go back to his earlier comment if the player cancels or the
    // request fails.
    const OssanAction before = _ossan->CurrentAction();
    _ossan->SetAction(commentOn(level));
    if (!co_await confirm(level)) co_return _ossan->SetAction(before);
    // Asks for the price of this level; prices are listed from 0, hence number - 1.
    if (!co_await NBDialogHealManager::ShowHealDialog(Constants::Menu::Match::CostType::GP, Work::Mode().Rd().ConsumeGps()[number - 1].Value(), false)) co_return;
    // The server's data may name a time before which no new set can start; then the player is told
    // and stays here.
    if (HxTime::GetNowJST() < eventUser().StartSetAvailableDt()) {
        co_await DialogManager::Instance()->Tell("TXT_RD__00046", "TXT_RD__00047", MessageDialog::Option::Spaced());
        co_return _ossan->SetAction(before);
    }
    // Checked a second time, because the event may have ended while the dialogs were open.
    if (!co_await RDCommon::IsOnOrLeave()) co_return void(_leaving = _busy.Take());
    const auto reply = co_await Net::Request(Net::Mode::Rd::StartSet{.UseEventItem = _determinationToggle->IsOn(), .Level = level});
    if (reply.HasError) co_return _ossan->SetAction(before);
    // Runs only after the server has accepted, so a failed request leaves the plates in place.
    co_await slidePlates(false);
    go(Action::Ahead, SceneNames::kRDMatchBefore);
}

Routine RDDiffSelectBaseObj::OnClickRevertToAdvanced() {
    constexpr int HEIGHT = 400;
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    const int answer = co_await DialogManager::Instance()->Ask(
        {.message = GetText("TXT_RD__00093"), .templ = DialogManager::TemplateType::CancelOk, .title = GetText("TXT_RD__00080"), .height = HEIGHT,
         .option = MessageDialog::Option::Spaced()});
    if (answer != OK) co_return;
    const auto reply = co_await Net::Request(Net::Mode::Rd::CancelExquisite{});
    if (reply.HasError) co_return;
    // Reads the numbers anew and hides the plates; enter then brings them in again, with the
    // advanced one back once no exquisite sets are left. It takes busy while this handler still
    // holds it, so there is no free moment between the two.
    show();
    co_await enter();
}

void RDDiffSelectBaseObj::OnClickBackButton() {
    // While a request or a slide is under way, going back is ignored without a sound.
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    go(Action::Back);
}
