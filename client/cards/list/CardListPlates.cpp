#include "client/cards/list/CardListPlates.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/cards/growth/LimitBreakMeter.h"
#include "client/cards/views/CardInfoView.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/OwnCard.h"
#include "client/common/labels/CostCoinPanel.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Texts.h"
#include "client/master/ExMasterCard.h"
#include "client/master/ExMasterCardGrowth.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Gacha.h"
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
#include "engine/ui/CanvasGroup.h"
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
STORED(CardListCampaignManager, _notice, _iconImage, _nameText, _timeText)

// ---- The card --------------------------------------------------------------------------------------------------------

void CardInfoPlate::Set(std::uint64_t userCardId) {
    if (std::exchange(_alreadySet, true) && _userCardId == userCardId) return;
    _userCardId = userCardId;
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
    if (std::exchange(_addExp, exp) != exp && _userCardId) _info->ShowGrowth({.exp = exp});
}

bool CardInfoPlate::IsMaxLevel() const { return _userCardId && _info->Levels().levelAfter >= _info->LevelMax(); }

void CardInfoPlate::ShowLimitBreaks(std::uint32_t count, std::uint32_t gauge) {
    const auto row = Qm::MasterData::Card[Qm::CardUtil::GetCardId(_userCardId)];
    const auto size = ExMasterCardLimitBreakCost::GetLbGaugeMax(row);
    _lbLevelText->SetText(count ? Format("+{0}", count) : "-");
    _lbRestValue->SetText(std::to_string(count < Qm::CardUtil::LB_NUM_MAX ? size - std::min(gauge, size) : 0));
}

void CardInfoPlate::SetPage(int page) {
    _activePage = page;
    _info->CloseBalloons();
    for (int i = 0; i < std::ssize(_pageList); ++i) _pageList[std::size_t(i)]->SetActive(i == page);
}

void CardInfoPlate::OnPageChangeButtonClicked() {
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    SetPage((_activePage + 1) % int(_pageList.size()));
}

// ---- What is chosen --------------------------------------------------------------------------------------------------

void CardSelectIndicator::show() {
    int lamp = 0;
    for (const auto each : Owner()->Children()) {
        each->SetActive(lamp < _maxNum);
        each->Find("On")->SetActive(lamp++ < _selectNum);
    }
}

void SelectInfoPlate::Setup(const Parts& parts) {
    _indicator->SetMaxNum(parts.max);
    SetSelectNum(_indicator->SelectNum());
    _coinPanel->Owner()->SetActive(parts.coins);
    _rarePanel->Owner()->SetActive(parts.rarePt);
    _helpFusionPanel->SetActive(parts.fusion);
    _lbExpRoot->SetActive(parts.fusion);
}

void SelectInfoPlate::SetSelectNum(int count) {
    _indicator->SetSelectNum(count);
    _selectCardText->SetText(Format("{0}/{1}", count, MaxSelectNum()));
}

void SelectInfoPlate::ShowGauge(std::uint32_t points, std::uint32_t size) {
    _expRestValue->SetText(size ? Format(GetText("TXT_CARD_INFO__NEXT"), size - std::min(points, size)) : "-");
    _expBar->SetShare(size ? std::min(1.f, float(points) / float(size)) : 0);
}

void FusionInfoPlate::Show(const Qm::WorkData::Common::CardWork& base, const LimitBreakMeter& meter) {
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
    _numText->SetColor(count < user.CardMax() ? Color() : Color{1, 0, 0});
    _gloryRoot->SetActive(showsGlory);
    constexpr std::uint32_t ITEMS[]{CSDEF::ITEM::GLORY_SPIKE_A, CSDEF::ITEM::GLORY_SPIKE_B, CSDEF::ITEM::GLORY_SPIKE_C};
    for (std::size_t i = 0; i < _gloryTexts.size(); ++i)
        _gloryTexts[i]->SetText(Format("{0,3:d}", Qm::ItemUtil::GetRewardHaveNum(Qm::ItemUtil::CATE::ITEM, std::uint32_t(CATE::CARD_EXP), ITEMS[i]).num));
}

// ---- Campaigns -------------------------------------------------------------------------------------------------------

void CardListCampaignManager::SetActive(bool on) {
    _notice->SetAlpha(0);
    _showing.Stop();
    if (on) _showing = Start(showInTurn());
}

// Each for three seconds. Those that begin first come first.
Routine CardListCampaignManager::showInTurn() {
    constexpr double CAMPAIGN_CHANGE_SEC = 3, FADE_SEC = 0.5;
    struct Campaign { DateTime start, end; std::uint32_t id; };
    for (std::size_t next = 0;; ++next) {
        const DateTime now = Qm::HxTime::GetNowJST();
        std::vector<Campaign> running;
        const auto add = [&](const auto& campaigns) {
            for (auto each : campaigns)
                if (Qm::Util::ComparePeriod(now, each.StartDt(), each.EndDt()) == 0 && Qm::MasterData::Campaign.Exists(each.CampaignId()))
                    running.push_back({each.StartDt(), each.EndDt(), each.CampaignId()});
        };
        const auto card = Work::Mode().Card();
        add(card.TrainingCampaigns()), add(card.SkillUpCampaigns()), add(card.LimitBreakCampaigns());
        std::ranges::sort(running, {}, [](auto& each) { return std::pair(each.start, each.id); });
        if (running.empty()) co_return;

        const Campaign& shown = running[next % running.size()];
        const auto row = Qm::MasterData::Campaign[shown.id];
        Qm::ShowPicture(_iconImage, Qm::TextureLoader::CampaignIconAgent::Load(row.CampaignIconId()));
        _nameText->SetText(std::string(row.CampaignName()));
        _timeText->SetText(Qm::Util::GetRestTimeString(
            now, shown.end, {GetText("TXT_SYS__REST_MINUTE"), GetText("TXT_SYS__REST_HOUR"), GetText("TXT_SYS__REST_DAY")}));
        const bool isAlone = running.size() == 1;
        for (double start = World::Time(); _notice->Alpha() < 1; co_await NextFrame)
            _notice->SetAlpha(float(std::min(1., (World::Time() - start) / FADE_SEC)));
        co_await Seconds(CAMPAIGN_CHANGE_SEC);
        if (isAlone && Qm::HxTime::GetNowJST() <= shown.end) continue;
        for (double start = World::Time(); _notice->Alpha() > 0; co_await NextFrame)
            _notice->SetAlpha(float(std::max(0., 1 - (World::Time() - start) / FADE_SEC)));
    }
}
