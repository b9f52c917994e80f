/*
 * Shows a formation's rank, experience and masteries and lets the player spend points or take them
 * back. ShowTFormation() fills everything; with a last state nothing can be edited, and grow()
 * plays the experience gained. Taps change only _points and the display; decide() sends what was
 * placed, and after a successful request loadWork() sets the levels from the work data. grow(),
 * decide() and reset() hold _busy while they run, and this popup's button handlers do nothing
 * until it is free. The price popup hands its choices to reset() through _result.
 */
#include "client/formation/TFormationDetailPopup.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/WebAddresses.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/common/widgets/NumberPlate.h"
#include "client/formation/TFormationMasteryItem.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Formation.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/LoopSound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Tformation.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/CardGrowth.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Motion.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using CSDEF::REWARD::CATE;
using Qm::DialogManager;
using Qm::MasterData;
using Qm::SoundManager;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;
using Qm::WorkData::Common::FormationWork;
using Tonvi::AudioManager::Play;
using ResultType = TFormationResetSelectPopup::ResultType;

STORED(TFormationResetSelectPopup, _moneyText, _rarePtText, _moneyButton, _rarePtButton)
HANDLERS(TFormationResetSelectPopup, OnSelect)
STORED(TFormationDetailPopup, _masteryItem, _btnReset, _btnClear, _btnDecide, _btnClose, _btnHelp, _helpId, _formIcon, _numRestPoint, _numFormRank, _barExp,
       _restValue, _notesText, _rankupEffect, _resetSelectPopup)
HANDLERS(TFormationDetailPopup, OnMasteryItemTouched, OnEditPointClearButtonClicked, OnEditPointDecideButtonClicked,
         OnBonusPointResetButtonClicked, OnCloseButtonClicked, OnHelpButtonClicked)

namespace {

// Whatever isn't Money is counted as rare points, so None and Cancel must not be passed in.
std::uint32_t owned(ResultType price) {
    return Qm::ItemUtil::GetRewardHaveNum(price == ResultType::Money ? CATE::MONEY : CATE::RARE_PT, 0, 0).num;
}

// Gives an empty work if the player doesn't have the formation.
FormationWork ownFormation(std::uint32_t formationId) {
    for (auto formation : Work::User().Formations()) if (formation.FormationId() == formationId) return formation;
    return {};
}

}    // namespace

// ---- The two prices --------------------------------------------------------------------------------------------------

void TFormationResetSelectPopup::Open(std::uint32_t money, std::uint32_t rarePt) {
    _moneyText->SetText(Format("{0:N0}", money));
    _rarePtText->SetText(Format("{0:N0}", rarePt));
    _moneyButton->SetInteractable(owned(ResultType::Money) >= money);
    _rarePtButton->SetInteractable(owned(ResultType::RarePt) >= rarePt);
    Owner()->SetActive(true);
}

void TFormationResetSelectPopup::OnSelect(int result) {
    // Only the first choice after Choice() has begun counts. _result stays set while reset() asks
    // for confirmation, so further taps are ignored until the next Choice().
    if (_result != ResultType::None) return;
    // The number has to be that of a ResultType: 1 for Cancel, 2 for Money, 3 for RarePt.
    _result = ResultType(result);
    Play(_result == ResultType::Cancel ? SoundManager::SE_CANCEL : SoundManager::SE_OK);
}

Answer<ResultType> TFormationResetSelectPopup::Choice() {
    // The answer before has to go first, or the wait would end at once with it.
    _result = ResultType::None;
    co_await Until([this] { return _result != ResultType::None; });
    co_return _result;
}

// ---- What is shown ---------------------------------------------------------------------------------------------------

void TFormationDetailPopup::ShowTFormation(const FormationWork& base, const FormationWork* last) {
    // Without formation data the popup doesn't open.
    if (!base.TFormation().Exists()) return;
    _formationId = base.FormationId();
    _isEditable = !last;
    // The items are made at the first opening and used again at later ones. The number is taken
    // before push_back, so it is the item's own index, from 0 on.
    while (_masterItems.size() < MasteryPoints::MASTERY_NUM) {
        const auto item = Spawn(*_masteryItem->Owner(), _masteryItem->Owner()->Parent());
        item->SetActive(true);
        item->Get<Button>()->Clicked.Add({this, [this, number = int(_masterItems.size())] { OnMasteryItemTouched(number); }});
        _masterItems.push_back(item->Get<TFormationMasteryItem>());
    }
    _resetSelectPopup->Close();
    _rankupEffect->SetActive(false);
    _btnHelp->SetActive(_isEditable && _helpId);
    open({.title = std::string(MasterData::Formation[_formationId].FormationName())});
    Qm::ShowPicture(_formIcon, Qm::TextureLoader::FormationIconAgent::Load(_formationId));
    LevelExpManager::Levels ranks;
    for (auto rank : MasterData::TFormationRank) ranks[rank.TFormationRank()] = rank.ReqTFormationExp();
    _lem.SetLevelExpInfo(0, 0, ranks);
    showExp(base.TFormation().Exp());
    loadWork(base, false);
    // This has to follow loadWork(), which sets the _points.rest that grow() adds to, and which
    // enables the close button that grow() disables until it is done.
    if (last && last->TFormation().Exp() > base.TFormation().Exp()) Start(grow(base.TFormation().Exp(), last->TFormation().Exp()));
}

// Puts rank, bar and rest on the screen for a total experience. At the highest rank there is no
// next one to count towards, so the bar is full and the rest 0.
void TFormationDetailPopup::showExp(std::uint64_t exp) {
    _lem.UpdateParam(exp, 0);
    _lem.Calculate();
    _numFormRank->SetDispNum(_lem.levelAfter);
    _barExp->SetShare(_lem.isLevelMaxAfter ? 1 : _lem.GetExpGaugeRate());
    _restValue->SetText(Format(GetText("TXT_FM__00062"), _lem.isLevelMaxAfter ? 0 : _lem.expNowToNext));
}

// With a flash only what has changed is set anew.
void TFormationDetailPopup::loadWork(const FormationWork& work, bool flash) {
    const auto masteries = MasterData::Formation[_formationId].GetTFormationMasterys();
    std::vector<std::uint32_t> levels;
    for (auto level : work.TFormation().MasteryLvs()) levels.push_back(level.Value());
    // Missing levels become 0 and surplus ones are dropped, so the loop below stays within
    // _masterItems.
    levels.resize(MasteryPoints::MASTERY_NUM);
    // The new value also drops the points that were placed; the learnt levels are filled in by the
    // loop.
    _points = {.rest = work.TFormation().BonusPt()};
    bool isFlashing = false;
    for (std::size_t i = 0; i < levels.size(); ++i) {
        const auto& item = _masterItems[i];
        _points.fixed[i] = levels[i];
        if (!flash) item->Setup(masteries[i], levels[i]);
        else if (levels[i] != item->FixLvValue()) {
            // The exchange lets the sounds play once, however many masteries flash together.
            if (!std::exchange(isFlashing, true)) Play(SoundManager::SE_RTG_RANK_FLASH01), Play(SoundManager::SE_SP_UNLOCK01);
            // SetLevel() isn't called here, because the item takes on the new level itself in the
            // middle of the flash.
            item->Start(item->FlashEffect(levels[i]));
        }
    }
    showPoints();
}

// Derives from the points which buttons work. Placed points block closing and resetting, so they
// must be decided or cleared first: with 3 points to spend and 1 placed, the hint stays, clear and
// decide work, close and reset don't.
void TFormationDetailPopup::showPoints() {
    const auto placed = MasteryPoints::Sum(_points.added), learnt = MasteryPoints::Sum(_points.fixed);
    _numRestPoint->SetDispNum(_points.Left());
    _notesText->SetText(_isEditable && placed < _points.rest ? GetText("TXT_FM__00107") : "");
    _btnClose->SetInteractable(placed == 0);
    _btnClear->SetInteractable(_isEditable && placed > 0);
    _btnReset->SetInteractable(_isEditable && learnt > 0 && placed == 0);
    _btnDecide->SetInteractable(_isEditable && placed > 0);
}

// A whole rank takes half a second.
Routine TFormationDetailPopup::grow(std::uint64_t from, std::uint64_t to) {
    constexpr double DIRECTION_EXT_SEC = 0.5, RANK_SEC = 0.5;
    const auto busy = _busy.Take();
    _btnClose->SetInteractable(false);
    // A shared_ptr calls a deleter it was given even for a null pointer, so the button works again
    // however the routine ends, also if it is destroyed midway. The button is captured instead of
    // the popup, and checked, as either may be gone by then.
    const std::shared_ptr<void> closed(nullptr, [button = _btnClose](void*) { if (button) button->SetInteractable(true); });
    co_await Seconds(DIRECTION_EXT_SEC);
    std::optional<LoopSound> sound(SoundManager::SE_LEVEL_GUAGE_LOOP);
    while (from < to && !_lem.isLevelMaxAfter) {
        // For a rank of 600 experience and a frame of 0.02 seconds this is 600 * 0.02 / 0.5 = 24.
        // It is at least 1, since a fraction would be cut to 0 and the loop would stand still.
        const auto step = std::max<std::uint64_t>(1, std::uint64_t(double(_lem.expMax - _lem.expMin) * World::Delta() / RANK_SEC));
        const auto rank = _lem.levelAfter;
        // Stopping at expMax lets a rank end in a step of its own, so a long frame can't run past
        // a rank-up and its point.
        from = std::min({from + step, to, _lem.expMax});
        showExp(from);
        if (_lem.levelAfter > rank) {
            sound.reset();
            Play(SoundManager::SE_LEVEL_UP);
            ++_points.rest;                            // each rank brings a point
            _numRestPoint->SetDispNum(_points.Left());
            _numFormRank->StartExpandAnime(false);
            // showExp() has already gone on to the new rank. Bar and rest are put back to the end
            // of the old one while the effect is seen; the showExp() after it shows the new rank.
            _barExp->SetShare(1);
            _restValue->SetText(Format(GetText("TXT_FM__00062"), 0));
            _rankupEffect->SetActive(true);
            Scale(_rankupEffect, Way::FROM, {.x = 1.6f, .y = 1.6f}, {.seconds = 0.3, .ease = "easeOutBack"});
            co_await Seconds(0.8);
            _rankupEffect->SetActive(false);
            showExp(from);
            sound.emplace(SoundManager::SE_LEVEL_GUAGE_LOOP);
        }
        co_await NextFrame;
    }
}

// ---- What the player does --------------------------------------------------------------------------------------------

void TFormationDetailPopup::OnMasteryItemTouched(int number) {
    if (!_isEditable || !_busy.IsFree()) return;
    const auto item = std::size_t(number);
    // An empty place has mastery 0, and && stops there, so Tap() isn't asked to put a point into
    // it.
    const bool isDone = MasterData::Formation[_formationId].GetTFormationMasterys()[item] && _points.Tap(item);
    Play(isDone ? SoundManager::SE_SWITCH : SoundManager::SE_NG);
    if (!isDone) return;
    _masterItems[item]->SetLevel(_points.fixed[item], _points.added[item]);
    showPoints();
}

void TFormationDetailPopup::OnEditPointClearButtonClicked() {
    if (!_busy.IsFree()) return;
    Play(SoundManager::SE_CANCEL);
    // Only what was placed goes; the learnt levels in fixed stay and are drawn again without
    // additions.
    _points.added = {};
    for (std::size_t i = 0; i < _masterItems.size(); ++i) _masterItems[i]->SetLevel(_points.fixed[i], 0);
    showPoints();
}

void TFormationDetailPopup::OnEditPointDecideButtonClicked() { if (_busy.IsFree()) Play(SoundManager::SE_OK), Start(decide()); }
void TFormationDetailPopup::OnBonusPointResetButtonClicked() { if (_busy.IsFree()) Play(SoundManager::SE_OK), Start(reset()); }

// Asks, sends one amount for each mastery, and flashes what has changed. If the player declines or
// the request fails, the points stay placed, to be changed or sent again.
Routine TFormationDetailPopup::decide() {
    const auto busy = _busy.Take();
    const int button = co_await DialogManager::Instance()->Ask({.message = GetText("TXT_FM__00115"), .templ = DialogManager::TemplateType::CancelOk,
                                                                .title = GetText("TXT_FM__00114"), .backKey = 0,
                                                                .option = MessageDialog::Option::SpacedLeft()});
    if (button != 1) co_return;
    const auto reply = co_await Qm::Net::RequestInTurn(Qm::Net::Mode::TFormation::DoMasteryUp{
        .FormationId = _formationId, .LvUpAmounts = {_points.added.begin(), _points.added.end()}});
    if (!reply.HasError) loadWork(ownFormation(_formationId), true);
}

Answer<bool> TFormationDetailPopup::confirmReset(ResultType price, std::uint32_t cost) {
    const bool isMoney = price == ResultType::Money;
    const auto icon = co_await Qm::TextureLoader::IconAgent::Load(isMoney ? CATE::MONEY : CATE::RARE_PT, 0);
    // Signed and 64 bits wide, so that the subtraction below can go under 0 instead of wrapping:
    // 100 - 300 is -200, which max turns into 0.
    const std::int64_t has = owned(price);
    const int button = co_await DialogManager::Instance()->Ask(
        {.message = Format(GetText(isMoney ? "TXT_FM__00112" : "TXT_FM__00113"), cost), .templ = DialogManager::TemplateType::CancelOk,
         .title = GetText("TXT_FM__00111"), .backKey = 0, .option = MessageDialog::Option::Spaced(), .addContents = {MessageDialog::CreateAddItem(30), MessageDialog::CreateAddItem(icon, has, std::max<std::int64_t>(has - cost, 0))}});
    co_return button == 1;
}

// As long as the player hesitates about one price, the other one can still be chosen.
Routine TFormationDetailPopup::reset() {
    const auto busy = _busy.Take();
    const std::uint32_t money = std::uint32_t(Work::Mode().Deck().MasteryResetMoney()), rarePt = std::uint32_t(Work::Mode().Deck().MasteryResetLbp());
    ResultType price{};
    _resetSelectPopup->Open(money, rarePt);
    // Cancel ends the loop without a question, because && doesn't get as far as confirmReset(). A
    // declined question leads back to Choice().
    do price = co_await _resetSelectPopup->Choice();
    while (price != ResultType::Cancel && !co_await confirmReset(price, price == ResultType::Money ? money : rarePt));
    _resetSelectPopup->Close();
    Play(SoundManager::SE_WINDOW_CLOSE);
    if (price == ResultType::Cancel) co_return;

    // Taken before the request, because the last dialog shows it next to what the player has
    // afterwards.
    const std::int64_t before = owned(price);
    const auto reply = co_await Qm::Net::RequestInTurn(Qm::Net::Mode::TFormation::DoMasteryReset{
        .FormationId = _formationId, .ResetConsumeCat = price == ResultType::Money ? CSDEF::TFORMATION::RESET_CONSUME_CAT::MONEY : CSDEF::TFORMATION::RESET_CONSUME_CAT::LBP});
    if (reply.HasError) co_return;
    loadWork(ownFormation(_formationId), false);
    const auto icon = co_await Qm::TextureLoader::IconAgent::Load(price == ResultType::Money ? CATE::MONEY : CATE::RARE_PT, 0);
    co_await DialogManager::Instance()->Ask({.message = GetText("TXT_FM__00118"), .title = GetText("TXT_FM__00117"), .option = MessageDialog::Option::Spaced(),
                                             .addContents = {MessageDialog::CreateAddItem(30), MessageDialog::CreateAddItem(icon, before, std::int64_t(owned(price)))}});
}

void TFormationDetailPopup::OnCloseButtonClicked() { if (_busy.IsFree()) OnClickButton(OK); }

void TFormationDetailPopup::OnHelpButtonClicked() {
    if (_busy.IsFree() && !WebViewManager::IsWebViewOpen()) WebViewManager::OpenWebViewSite(Constants::Menu::Common::GetDetailHelpUrl(_helpId));
}

// With the price popup open, the back key cancels that one, which ends the Choice() that reset()
// waits for. Otherwise it closes only when the close button could, so it doesn't throw away placed
// points.
void TFormationDetailPopup::OnBackKeyRecieved() {
    if (_resetSelectPopup->IsOpen()) _resetSelectPopup->Cancel();
    else if (_btnClose->Interactable() && _busy.IsFree()) OnClickButton(OK);
    else Play(SoundManager::SE_NG);
}
