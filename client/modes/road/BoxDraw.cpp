/*
 * Runs the screen where tickets are spent on draws from a box of prizes. Setup() refuses once the
 * draws have ended; otherwise updateInfo() fills in all figures from the work data and does so
 * again after each successful request. Drawing and resetting take the same path: isOver() asks for
 * the state, the request goes out, the figures are renewed, and changeBox() plays the change if
 * there is a new box. Each button starts its coroutine only when the screen isn't busy, and the
 * coroutine keeps it busy to its end.
 */
#include "client/modes/road/BoxDraw.h"

#include "client/common/events/EventCommon.h"
#include "client/common/widgets/moving/SlideInOutMenuAnimation.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/MenuManager.h"
#include "client/modes/road/BoxContents.h"
#include "client/modes/road/BoxPrizes.h"
#include "client/modes/road/ChampRoad.h"
#include "client/modes/road/Road.h"
#include "client/modes/road/Seasons.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/anim/Animator.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

STORED(CR2BoxGachaBaseObj, _boxEffect, _box, _objBoxSlide, _objBoxCnt, _newBoxCnt, _oldBoxCnt, _txtBoxItemNum, _txtBoxItemAll, _txtSinglePlay, _txtSingleTicket,
       _txtMultiPlay, _txtMultiTicket, _txtTicketNum, _txtEventLimit, _btnSingle, _btnMulti, _btnReset, _contents, _prizes)
HANDLERS(CR2BoxGachaBaseObj, OnSingleButtonClicked, OnMultiButtonClicked, OnResetButtonClicked, OnBoxContentButtonClicked, OnClickHelp, OnClickBackButton)

using namespace Qm;
using WorkData::Work;
using Action = SceneManager::Action;
using Tonvi::AudioManager::Play;

namespace {

const Road& ROAD = Road::Second;

auto event() { return Work::Mode().RoadToGlory().VictoryRoad(); }
std::string lap() { return std::to_string(event().BoxGacha().LapForDisp()); }
// The end itself no longer counts as open.
bool isOpen() { return HxTime::GetNowJST() < event().EventGachaEndDt(); }

}    // namespace

Answer<bool> CR2BoxGachaBaseObj::Setup() {
    if (!isOpen()) co_return false;
    // True, because the contents popup has no pages yet.
    updateInfo(true);
    // updateInfo() leaves this number alone. After the start only changeBox() sets it, so the old
    // lap stays in view until the change is played.
    _objBoxCnt->SetText(lap());
    Start(_drxCom.showLimitTime(_txtEventLimit, event().EventGachaEndDt(), ROAD.Text(131)));
    co_return true;
}

Routine CR2BoxGachaBaseObj::begin() {
    const auto busy = _busy.Take();
    co_await ROAD.Explain();
}

void CR2BoxGachaBaseObj::updateInfo(bool isNewBox) {
    constexpr std::uint32_t USUAL = 10;                    // draws at once
    const auto state = event().BoxGacha();
    const RoadBox box = RoadBox::Now();
    // A single draw needs a prize left and tickets for one. Drawing several also needs a MultiCnt
    // above 1, as one draw is what the other button does.
    const bool canDraw = box.CountLeft() && state.Num() >= box.Price, canDrawSome = canDraw && state.MultiCnt() > 1;
    // At a price of 5, a MultiCnt of 7 offers 7 draws for 35 tickets. If several can't be drawn,
    // the label falls back to 10 draws for 50 and the button is off.
    const std::uint32_t some = canDrawSome ? state.MultiCnt() : USUAL;
    _contents->Setup(isNewBox);
    _txtBoxItemNum->SetText(std::to_string(box.CountLeft()));
    _txtBoxItemAll->SetText(Format("/{0}", box.CountAll()));
    _txtSinglePlay->SetText(Format(ROAD.Text(132), 1));
    _txtSingleTicket->SetText(std::to_string(box.Price));
    _txtMultiPlay->SetText(Format(ROAD.Text(132), some));
    _txtMultiTicket->SetText(std::to_string(some * box.Price));
    _txtTicketNum->SetText(std::to_string(state.Num()));
    _btnSingle->SetInteractable(canDraw);
    _btnMulti->SetInteractable(canDrawSome);
    _btnReset->SetInteractable(state.IsEnableReset());
    // The end can pass while the screen is open, so each refresh checks it and moves on to the
    // match menu.
    if (!isOpen()) go(Action::Follow, SceneNames::kMatchMenu);
}

// True means that the way home has already been requested, so the caller must stop at once.
Answer<bool> CR2BoxGachaBaseObj::isOver() {
    if (co_await CR2DataManager::CheckBoxState() != EventCommon::State::None) co_return false;
    go(Action::Reset, SceneNames::kHome);
    co_return true;
}

Routine CR2BoxGachaBaseObj::draw(bool isMulti) {
    constexpr double BOX_OPENS = 1;
    // Both are given back on each way out of the coroutine, early returns included.
    const auto busy = _busy.Take(), bars = MenuManager::TakeNonInteractable();
    Play(SoundManager::SE_OK);
    Log(isMulti ? "ありったけ引きまする(最大10)" : "単発で引きまする");
    // Asked before the request, so no draw is sent for an event whose state is None.
    if (co_await isOver()) co_return;
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Rtg2::DoBoxGacha{.IsMulti = isMulti});
    // Nothing has been touched yet, so the figures on screen stay as they were.
    if (reply.HasError) co_return;

    const auto drawn = Work::Result().Mode().Rtg().DoBoxGacha();
    // This draw may have brought the next box by itself; then the contents need new pages and the
    // change is played.
    const bool isNewBox = drawn.IsAutoReset();
    // Filled before the animation, so the prizes are ready when the box has opened a second later.
    _prizes->Setup(drawn.RewardPopup().Rewards(), event().BoxGacha().IsEnableReset());
    _boxEffect->SetTrigger("draw");
    co_await Seconds(BOX_OPENS);
    co_await _prizes->Show();
    // Runs after the prizes have been shown, so the counts on the screen behind them keep their
    // old values until then.
    updateInfo(isNewBox);
    if (isNewBox) co_await changeBox(136);
}

Routine CR2BoxGachaBaseObj::reset() {
    const auto busy = _busy.Take(), bars = MenuManager::TakeNonInteractable();
    Play(SoundManager::SE_OK);
    if (co_await isOver()) co_return;
    // Only the answer 1 goes on; any other leaves the box as it is.
    if (1 != co_await DialogManager::Instance()->Ask({.message = ROAD.Text(134), .templ = DialogManager::TemplateType::CancelOk, .title = ROAD.Text(133)})) co_return;
    if (co_await isOver()) co_return;                      // he may have thought for long
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Rtg2::ResetBoxGacha{});
    if (reply.HasError) co_return;
    updateInfo(true);
    // The text differs from the one for a box that was replaced by a draw.
    co_await changeBox(135);
}

Routine CR2BoxGachaBaseObj::changeBox(int message) {
    if (_leaving) co_return;                               // the draws have ended meanwhile
    co_await DialogManager::Instance()->Ask({.message = ROAD.Text(message)});
    // Has to be read before the next line overwrites it: going from lap 3 to 4, the slide shows 3
    // as the old number and 4 as the new one.
    _oldBoxCnt->SetText(_objBoxCnt->GetText());
    for (auto& number : {_objBoxCnt, _newBoxCnt}) number->SetText(lap());
    // The slide takes the place of the box while it runs, and the box comes back with the new
    // number.
    _box->SetActive(false);
    _objBoxSlide->Owner()->SetActive(true);
    Play(SoundManager::SE_RM_WHOOSH01);
    co_await _objBoxSlide->doSlideIn();
    Play(SoundManager::SE_GC_ITEM_GET1);
    // Put back to its start so that the next change can play it again.
    _objBoxSlide->ResetSlide();
    _objBoxSlide->Owner()->SetActive(false);
    _box->SetActive(true);
}

Routine CR2BoxGachaBaseObj::showContents() {
    const auto busy = _busy.Take(), bars = MenuManager::TakeNonInteractable();
    Play(SoundManager::SE_OK);
    // The pages were already filled by updateInfo(), so they only need to be opened.
    co_await _contents->Show();
}

// ---- The buttons -----------------------------------------------------------------------------------------------------

bool CR2BoxGachaBaseObj::IsBusy() const { return PlainBody::IsBusy() || WebViewManager::IsWebViewOpen(); }

void CR2BoxGachaBaseObj::OnSingleButtonClicked() { if (!IsBusy()) Start(draw(false)); }
void CR2BoxGachaBaseObj::OnMultiButtonClicked() { if (!IsBusy()) Start(draw(true)); }
void CR2BoxGachaBaseObj::OnResetButtonClicked() { if (!IsBusy()) Start(reset()); }
void CR2BoxGachaBaseObj::OnBoxContentButtonClicked() { if (!IsBusy()) Start(showContents()); }
// Looks for an open dialog and not at IsBusy(), unlike the other buttons. Without a running event
// the help is opened with id 0.
void CR2BoxGachaBaseObj::OnClickHelp() { if (!DialogManager::Instance()->IsActiveAnyDialog()) Road::OpenHelp(RoadSeasons::EventId().value_or(0)); }
// Refused while busy, so the back key can't leave in the middle of a draw or a reset.
void CR2BoxGachaBaseObj::OnClickBackButton() { if (!IsBusy()) go(Action::Back); }
