/*
 * Fills the small plates around the card list with texts, lamps and gauges. The plate of the
 * current card reads that card anew from the player's data and lays the expected growth over it;
 * the plate of the choice is set up for a mode and then gets new counts and costs. Callers pass in
 * the numbers and ask back whether a maximum is reached.
 */
#include "client/cards/list/CardListPlates.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/cards/growth/LimitBreakMeter.h"
#include "client/cards/views/CardInfoView.h"
#include "client/common/Constants.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/OwnCard.h"
#include "client/common/labels/CostCoinPanel.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/ExMasterCard.h"
#include "client/master/ExMasterCardGrowth.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/net/HxTime.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/CardGrowth.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using Qm::SoundManager;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;

STORED(CardInfoPlate, _info, _pageList, _content, _empty, _detailButton, _lbLevelText, _lbRestValue)
HANDLERS(CardInfoPlate, OnPageChangeButtonClicked)
STORED(CardSelectIndicator)
STORED(SelectInfoPlate, _selectCardText, _expRestValue, _coinPanel, _rarePanel, _helpFusionPanel, _lbExpRoot, _indicator, _expBar)
STORED(FusionInfoPlate, _maxLevelText, _teamSkillText, _getSenseText, _bonusSenseText)
STORED(CardListCounters, _numText, _gloryRoot, _gloryTexts, _gloryImages)
STORED(CardListCampaignObj)
STORED(CardListCampaignManager)

// ---- The card --------------------------------------------------------------------------------------------------------

void CardInfoPlate::Set(std::uint64_t userCardId) {
    // The flag is set before the ids are compared, so the first call goes through even with 0: a
    // fresh plate already holds 0 and would otherwise not switch to its empty side. Later calls
    // with the same card do nothing, so changed data needs Reflesh.
    if (std::exchange(_alreadySet, true) && _userCardId == userCardId) return;
    _userCardId = userCardId;
    // Expected experience outlives a change from one card to another, but not the loss of the
    // card.
    if (!userCardId) _addExp = 0;
    Reflesh();
    SetPage(_activePage);
}

void CardInfoPlate::Reflesh() {
    const auto card = Qm::CardUtil::GetUserCard(_userCardId);
    _content->SetActive(card.Exists());
    _empty->SetActive(!card.Exists());
    _detailButton->SetInteractable(card.Exists());
    if (!card.Exists()) return;
    _info->Show(card);
    if (_addExp) _info->ShowGrowth({.exp = _addExp});
    ShowLimitBreaks(card.LbCnt(), card.LbExp());
}

void CardInfoPlate::SetAddExp(std::uint64_t exp) {
    // The amount is stored even without a card, and Reflesh shows it once there is one. A change
    // back to 0 is passed on too.
    if (std::exchange(_addExp, exp) != exp && _userCardId) _info->ShowGrowth({.exp = exp});
}

// Looks at the level after the expected experience, so SetAddExp has to come first. Without a card
// the answer is false.
bool CardInfoPlate::IsMaxLevel() const { return _userCardId && _info->Levels().levelAfter >= _info->LevelMax(); }

void CardInfoPlate::ShowLimitBreaks(std::uint32_t count, std::uint32_t gauge) {
    const auto row = Qm::MasterData::Card[Qm::CardUtil::GetCardId(_userCardId)];
    const auto size = ExMasterCardLimitBreakCost::GetLbGaugeMax(row);
    _lbLevelText->SetText(count ? Format("+{0}", count) : "-");
    // With a size of 100 and a gauge of 30 the rest is 70. The min keeps the unsigned difference
    // from wrapping when the gauge is beyond the size; from LB_NUM_MAX on the rest is 0.
    _lbRestValue->SetText(Format(GetText("TXT_CARD_INFO__NEXT"), count < Qm::CardUtil::LB_NUM_MAX ? size - std::min(gauge, size) : 0));
}

void CardInfoPlate::SetPage(int page) {
    _activePage = page;
    _info->CloseBalloons();
    for (int i = 0; i < std::ssize(_pageList); ++i) _pageList[std::size_t(i)]->SetActive(i == page);
}

void CardInfoPlate::OnPageChangeButtonClicked() {
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    // Goes round: with three pages, 2 is followed by 0.
    SetPage((_activePage + 1) % int(_pageList.size()));
}

// ---- What is chosen --------------------------------------------------------------------------------------------------

void CardSelectIndicator::show() {
    // The children are lamps in their own order. With a maximum of 10 and 3 chosen, lamps 0 to 2
    // are lit, 3 to 9 are dark and those from 10 on are hidden.
    int lamp = 0;
    for (const auto each : Owner()->Children()) {
        each->SetActive(lamp < _maxNum);
        each->Find("On")->SetActive(lamp++ < _selectNum);
    }
}

void SelectInfoPlate::Setup(const Parts& parts) {
    // The maximum goes first, because the text that SetSelectNum writes contains it: no choice
    // reads "0/1" or "0/20" depending on the mode.
    _indicator->SetMaxNum(parts.max);
    SetSelectNum(_indicator->SelectNum());
    _coinPanel->Owner()->SetActive(parts.coins);
    _rarePanel->Owner()->SetActive(parts.rarePt);
    _helpFusionPanel->SetActive(parts.fusion);
    _lbExpRoot->SetActive(parts.fusion);
    _indicator->Owner()->SetActive(!parts.fusion);             // the gauge has their place
}

void SelectInfoPlate::SetSelectNum(int count) {
    _indicator->SetSelectNum(count);
    _selectCardText->SetText(Format("{0}/{1}", count, MaxSelectNum()));
}

void SelectInfoPlate::ShowGauge(std::uint32_t points, std::uint32_t size) {
    // For 30 of 120 points the rest is 90 and the bar stands at 0.25; 150 of 120 gives a rest of 0
    // and a full bar. A size of 0 is caught before the division.
    _expRestValue->SetText(size ? Format(GetText("TXT_CARD_INFO__NEXT"), size - std::min(points, size)) : "-");
    _expBar->SetShare(size ? std::min(1.f, float(points) / float(size)) : 0);
}

void FusionInfoPlate::Show(const Qm::WorkData::Common::CardWork& base, const LimitBreakMeter& meter) {
    // Writes one value if nothing changes and both if something does, as "40" or "40 → 45".
    const auto change = [](auto before, auto after, const char* pattern) {
        return Format(pattern, before) + (before == after ? "" : " → " + Format(pattern, after));
    };
    const bool hasTeamSkill = ExMasterCard::HasTeamSkill(Qm::MasterData::Card[base.CardId()]);
    const std::uint32_t senses = std::min<std::uint32_t>(base.KnackAddCnt(), CSDEF::CARD::KNACK_BONUS_BASE);
    _maxLevelText->SetText(change(Qm::CardUtil::GetLevelMax(base.CardId(), base.LbCnt()), meter.levelMax, "{0}"));
    _teamSkillText->SetText(hasTeamSkill ? change(base.LbCnt(), meter.lbCnt, "Lv{0}") : "-");
    _getSenseText->SetText(Format("×{0}", meter.senses));
    _bonusSenseText->SetText(change(senses, meter.knackAddCnt, "{0}/5"));
}

// ---- What there is ---------------------------------------------------------------------------------------------------

void CardListCounters::OnStart() {
    for (std::size_t i = 0; i < _gloryImages.size(); ++i)
        Qm::ShowPicture(_gloryImages[i], Qm::TextureLoader::ItemIconAgent::Load(CSDEF::ITEM::CATE::UNIVERSAL_GLORY, std::uint32_t(i + 1)));
}

void CardListCounters::Reflesh(bool showsGlory) {
    using CSDEF::ITEM::CATE;
    const auto user = Work::User();
    const auto count = user.Cards().Count();
    _numText->SetText(Format("{0}/{1}", count, user.CardMax()));
    _numText->SetColor(count < user.CardMax() ? Color() : Constants::Menu::Common::DEFAULT_MINUS_VALUE_COLOR);
    _gloryRoot->SetActive(showsGlory);
    // In the order of the texts. The loop below runs over the texts, so there must not be more of
    // them than entries here.
    constexpr std::uint32_t ITEMS[]{CSDEF::ITEM::GLORY_SPIKE_A, CSDEF::ITEM::GLORY_SPIKE_B, CSDEF::ITEM::GLORY_SPIKE_C};
    for (std::size_t i = 0; i < _gloryTexts.size(); ++i)
        _gloryTexts[i]->SetText(Format("{0,3:d}", Qm::ItemUtil::GetRewardHaveNum(Qm::ItemUtil::CATE::ITEM, std::uint32_t(CATE::CARD_EXP), ITEMS[i]).num));
}

// ---- Campaigns -------------------------------------------------------------------------------------------------------

void CardListCampaignManager::onAny(bool) { Qm::MenuManager::Instance()->UpdateFooterMarker(); }

void CardListCampaignManager::SetActive(bool on) {
    std::vector<Campaign> campaigns;
    const auto add = [&](const auto& all) { for (const auto each : all) campaigns.push_back({each.CampaignId(), each.StartDt(), each.EndDt()}); };
    const auto card = Work::Mode().Card();
    // Switching off adds nothing, so show gets an empty list and needs no case of its own.
    if (on) add(card.TrainingCampaigns()), add(card.SkillUpCampaigns()), add(card.LimitBreakCampaigns());
    show(campaigns, Qm::HxTime::GetNowJST());
}
