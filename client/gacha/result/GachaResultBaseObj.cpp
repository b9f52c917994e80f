/*
 * Lays out the drawn cards, plays their entrance and then takes the player's answer. Setup fills
 * the page from the shared local play data, and StartCardDisp runs the show: the page shrinks into
 * place, the icons appear, the bonus dialogs follow. Only then does _isEnd let buttons and long
 * touches through. A final draw leaves by the OK button; an open one goes through DoRetry or
 * DoDecide, which ask, send the choice and replace the local data with the reply. _clicked keeps a
 * second click out while one is being handled.
 */
#include "client/gacha/result/GachaResultBaseObj.h"

#include "client/cards/views/CardView.h"
#include "client/common/cards/OwnCard.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/buttons/ButtonSpriteChanger.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/util/Draws.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/platform/ReviewManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Gacha.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/anim/Tween.h"
#include "engine/text/Compare.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText, GachaCommon::GetLocalPlayData, GachaCommon::MODE_DISP;
using Action = SceneManager::Action;

STORED(GachaResultBaseObj, _pageList, _cardSingle, _cardMulti, _buttonChanger, _objButtonOK, _objButtonRetry, _objButtonDecide, _feast, _textButtonRetry)
HANDLERS(GachaResultBaseObj, OnOkButtonClicked, OnClickRetry, OnClickDecide)

// ---- The page --------------------------------------------------------------------------------------------------------

void GachaResultBaseObj::Setup() {
    const auto& draw = GetLocalPlayData();
    const auto& items = draw.rewardItemList;
    // Places past the end of the draw give null, by which showCard hides the card. An empty draw
    // thus shows the single page without a card.
    const auto at = [&](std::size_t i) { return i < items.size() ? &items[i] : nullptr; };
    _newIconList.clear();
    for (auto& page : _pageList) page->SetActive(page->Name() == (items.size() > 1 ? "PageMulti" : "PageSingle"));
    if (items.size() > 1) for (std::size_t i = 0; i < _cardMulti.size(); ++i) showCard(_cardMulti[i], at(i));
    else showCard(_cardSingle, at(0));
    for (auto& card : _cardMulti) {                    // rows without cards make room
        // Only the first child is asked, so the cards have to fill a row from its front.
        const auto row = card->Owner()->Parent();
        row->SetActive(row->Children().front()->IsOn());
    }

    const bool isTournament = draw.modeDisp != MODE_DISP::DEFAULT;
    for (auto& button : _buttonChanger) button->SetSprite(isTournament ? ButtonSpriteChanger::TYPE::TOURNAMENT : ButtonSpriteChanger::TYPE::DEFAULT);
    if (_objButtonOK) _objButtonOK->SetActive(!draw.isConfirmRetry);
    if (_objButtonRetry) _objButtonRetry->SetActive(draw.isConfirmRetry);
    if (_objButtonDecide) _objButtonDecide->SetActive(draw.isConfirmRetry);
    if (_textButtonRetry) _textButtonRetry->SetText(Format(GetText("TXT_PD__00049"), draw.retryRestCnt));
}

// Its frame and its caption are the children that are named after it.
void GachaResultBaseObj::showCard(Ref<CardView> view, const GachaCommon::RewardItemElm* item) {
    const auto object = view->Owner();
    // A null item switches the object off, and nothing else of the view is touched.
    object->SetActive(item);
    if (!item) return;
    // While the choice is open userCardId is an index. The first card's is 0, so the number alone
    // would make that card deaf to touches.
    const bool isChoice = GetLocalPlayData().isConfirmRetry, isTouchable = item->userCardId || isChoice;
    if (const auto touch = object->Get<TouchEx>()) {
        touch->NotifyTarget = isTouchable ? Owner() : Ref<Object>();
        touch->Longtouch().Enable = isTouchable;
    }
    for (const auto& child : object->Children()) {
        const std::string& name = child->Name();
        // With the frame name "Gold", "Frame_gold" is switched on and "Frame_Red" off. Children
        // without either prefix are left alone.
        for (const std::string kind : {"Frame_", "Telop_"})
            if (name.starts_with(kind)) child->SetActive(EqualIgnoringCase(name, kind + item->frameName));
        if (name == "NewIcon") {
            // The icon stays dark for now: cardDispProc lights the collected ones once the page
            // has come to rest.
            child->SetActive(false);
            if (item->isNew) _newIconList.push_back(child);
        }
        if (name == "FormationIcon") child->Get<ImageSelecter>()->SetValue(int(item->formIconType));
    }
    // An index can't be looked up among the player's cards, so during the choice the view is
    // filled from the master card. The index goes along, as cardDetailPopupProc needs it to find
    // the card in the draw.
    if (item->userCardId && !isChoice) view->SetCard(item->userCardId);
    else view->SetMasterCard(item->cardId, item->isKira, {}, item->userCardId);
}

// ---- The show --------------------------------------------------------------------------------------------------------

void GachaResultBaseObj::StartCardDisp() {
    // Neither a running show nor a finished one is started again.
    if (!_showing && !_isEnd) _showing = Start(cardDispProc());
}

Routine GachaResultBaseObj::cardDispProc() {
    // Setup has switched on the page that fits. If none is on, the show ends here and _isEnd stays
    // false, so clicks remain without effect.
    const auto page = std::ranges::find_if(_pageList, [](auto& each) { return each->IsOn(); });
    if (page == _pageList.end()) co_return;
    const auto place = *page;
    // The scale is read before the tween changes it, since it is also where the tween must end: a
    // page of scale 1 starts at 1.2 and comes back to 1.
    const Vec3 scale = place->Place().Scale();
    const int tween = TweenBetween(place, {.seconds = CARD_DISP_SEC, .ease = "easeOutCubic"}, scale * CARD_DISP_SCALE_FROM, scale,
                                   Callback<Vec3>(place, [place](Vec3 now) { place->Place().SetScale(now); }));
    co_await Until([=] { return !HasTween(tween); });
    for (auto& icon : _newIconList) icon->SetActive(true);
    if (_feast) _feast->SetActive(true);
    // The cards get a moment to themselves only if dialogs are about to cover them.
    if (!GetLocalPlayData().bonusItemList.empty()) co_await Seconds(CARDS_ALONE_SEC);
    co_await bonusItemDispProc();
    // Set after the last dialog has closed, so that nobody can leave or open a card while bonuses
    // are still being told.
    _isEnd = true;
}

// Formations first, then all else, three in each dialog. What comes again is told once, with its sum. Then the new cards of the
// top rarity are counted: who has drawn some may be asked for a review.
Routine GachaResultBaseObj::bonusItemDispProc() {
    constexpr int AT_ONCE = 3;
    std::vector<std::uint32_t> formations;
    std::vector<DialogManager::RewardItem> rewards;
    for (auto& bonus : GetLocalPlayData().bonusItemList) {
        if (bonus.rewardCat1 == CSDEF::REWARD::CATE::FORMATION) formations.push_back(bonus.rewardCat2);
        else rewards.push_back({bonus.rewardCat1, bonus.rewardCat2, bonus.rewardCat3, bonus.rewardNum, bonus.isMail});
    }
    co_await DialogManager::Instance()->TellFormations(std::move(formations));
    // Seven different rewards make dialogs of 3, 3 and 1. Summing comes before the split, or the
    // same reward could turn up in two dialogs.
    for (auto& some : Util::TakePer(DialogManager::RewardItem::Summed(rewards, true), AT_ONCE))
        co_await DialogManager::Instance()->ShowItemGet(some, GetText("TXT_PD__00043"), GetText("TXT_PD__00042"));

    constexpr std::uint32_t TOP_RARITY = 5;
    const auto& draw = GetLocalPlayData();
    const auto topCards = std::ranges::count_if(draw.rewardItemList, [](auto& item) {
        // isCard comes first, so that other rewards, whose card id is 0, are not looked up in the
        // card table.
        return item.isCard() && item.isNew && MasterData::Card[item.cardId].CardRarityId() == TOP_RARITY;
    });
    // An open draw may still be given up, so its cards don't count yet. DoDecide runs this routine
    // again with the data of its reply.
    if (topCards && !draw.isConfirmRetry) ReviewManager::AddCnt(std::uint32_t(topCards));
}

void GachaResultBaseObj::OnLongTouched(Ref<Object> sender) {
    const auto view = sender->Get<CardView>();
    if (_isEnd && view) Start(cardDetailPopupProc(view->UserCardId()));
}

Routine GachaResultBaseObj::cardDetailPopupProc(std::uint64_t userCardId) {
    // A long touch opens nothing on top of a dialog that is already there.
    if (DialogManager::Instance()->IsActiveAnyDialog()) co_return;
    const auto& draw = GetLocalPlayData();
    WorkData::Common::CardWork card;
    // What the view calls its user card is a real id after a final draw, but a place in
    // rewardItemList during the choice. A place outside the list leaves the card empty, and no
    // dialog opens.
    if (!draw.isConfirmRetry) card = CardUtil::GetUserCard(userCardId);
    else if (userCardId < draw.rewardItemList.size()) card = draw.rewardItemList[userCardId].cardWork;
    if (card.Exists() && !card.IsDeleted()) co_await DialogManager::Instance()->ShowUserCard(card, {}, DialogManager::EditMode::None);
}

// ---- The buttons -----------------------------------------------------------------------------------------------------

bool GachaResultBaseObj::takesClick() const {
    // More than a test: a click that is taken also plays the sound, so this is to be called once
    // for each click.
    if (!_isEnd || !_clicked.IsFree()) return false;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    return true;
}

void GachaResultBaseObj::leaveFor(const std::string& scene) {
    // The hold goes into a member and outlasts this call, so no further click is taken while the
    // scene changes.
    _left = _clicked.Take();
    SceneManager::Instance()->RequestScene(Action::Follow, scene.empty() ? SceneNames::kGachaMenu : scene);
}

void GachaResultBaseObj::OnOkButtonClicked() {
    if (takesClick() && !GetLocalPlayData().isConfirmRetry) leaveFor(GetLocalPlayData().sceneResultAfter);
}

void GachaResultBaseObj::OnClickRetry() { if (takesClick() && GetLocalPlayData().isConfirmRetry) Start(DoRetry()); }
void GachaResultBaseObj::OnClickDecide() { if (takesClick() && GetLocalPlayData().isConfirmRetry) Start(DoDecide()); }

Answer<bool> GachaResultBaseObj::ask(const char* title, std::string message) {
    constexpr int OK = 1;
    co_return OK == co_await DialogManager::Instance()->Ask({.message = std::move(message), .templ = DialogManager::TemplateType::CancelOk, .title = GetText(title)});
}

// If a command fails, the choice is still open.
Routine GachaResultBaseObj::DoRetry() {
    // The hold lives as long as this routine. Each early return gives it back, and the buttons act
    // again.
    const auto clicked = _clicked.Take();
    if (!co_await ask("TXT_PD__00050", Format(GetText("TXT_PD__00047"), GetLocalPlayData().retryRestCnt))) co_return;
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Gacha::DoSelectRetry{.GachaId = GetLocalPlayData().gachaId, .IsRetry = true});
    if (reply.HasError) co_return;
    // The music goes on through the question and the request, and stops only when the new draw is
    // certain.
    SoundManager::StopBgm();
    // The next scene shows what the local data holds, so this has to be finished before the scene
    // is requested.
    co_await GachaCommon::SetupLocalData(WorkData::Work::Result().Mode().Gacha().DoGacha().GachaDisp());
    // Keeps the click taken beyond the end of the routine, as leaveFor does.
    _left = clicked;
    SceneManager::Instance()->RequestScene(Action::Ahead, SceneNames::kGachaPlay3d);
}

Routine GachaResultBaseObj::DoDecide() {
    const auto clicked = _clicked.Take();
    if (!co_await ask("TXT_PD__00051", GetText("TXT_PD__00048"))) co_return;
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Gacha::DoSelectRetry{.GachaId = GetLocalPlayData().gachaId, .IsRetry = false});
    if (reply.HasError) co_return;
    // From here on the local data is that of the reply, and both the bonus dialogs and the way out
    // read it.
    co_await GachaCommon::SetupLocalData(WorkData::Work::Result().Mode().Gacha().DoGacha().GachaDisp());
    co_await DialogManager::Instance()->Tell("TXT_PD__00052", "TXT_PD__00053");
    co_await bonusItemDispProc();
    // leaveFor takes a second hold while the first is still alive, which leaves no gap for another
    // click.
    leaveFor(GetLocalPlayData().sceneResultAfter);
}
