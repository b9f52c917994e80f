// Small plates of the card list.
#pragma once

#include "client/common/events/CampaignStrip.h"

namespace engine { class Button; class Image; class Slider; class Text; }
class CardInfoView;
class CostCoinPanel;
struct LimitBreakMeter;
namespace Qm::WorkData::Common { struct CardWork; }

// The card that the player looks at, in three pages, and what growing would make of it.
class CardInfoPlate : public Component {
    COMPONENT(CardInfoPlate, Component)

    Ref<CardInfoView> _info;
    std::vector<Ref<Object>> _pageList;
    Ref<Object> _content, _empty;                  // the second is seen while no card is shown
    Ref<Button> _detailButton;
    Ref<Text> _lbLevelText, _lbRestValue;

    bool _alreadySet = false;
    std::uint64_t _userCardId = 0, _addExp = 0;
    int _activePage = 0;

    void OnPageChangeButtonClicked();

public:
    void Set(std::uint64_t userCardId);            // 0: none. The page stays
    void Reflesh();                                // the card has changed
    std::uint64_t UserCardId() const { return _userCardId; }
    void SetPage(int page);

    std::uint64_t AddExp() const { return _addExp; }
    void SetAddExp(std::uint64_t exp);             // that is to be added
    bool IsMaxLevel() const;                       // with that
    void ShowLimitBreaks(std::uint32_t count, std::uint32_t gauge);
};

// A lamp for each card that can be chosen.
class CardSelectIndicator : public Component {
    COMPONENT(CardSelectIndicator, Component)

    static constexpr int MAX_INDICATOR_NUM = 20;

    int _selectNum = 0, _maxNum = MAX_INDICATOR_NUM;
    void show();

public:
    int SelectNum() const { return _selectNum; }
    void SetSelectNum(int count) { _selectNum = count, show(); }
    int MaxNum() const { return _maxNum; }
    void SetMaxNum(int count) { _maxNum = std::clamp(count, 0, MAX_INDICATOR_NUM), show(); }
};

// How many are chosen, and what that costs or brings.
class SelectInfoPlate : public Component {
    COMPONENT(SelectInfoPlate, Component)

    Ref<Text> _selectCardText, _expRestValue;
    Ref<CostCoinPanel> _coinPanel, _rarePanel;
    Ref<Object> _helpFusionPanel, _lbExpRoot;
    Ref<CardSelectIndicator> _indicator;
    Ref<Slider> _expBar;

public:
    struct Parts {
        int max = 1;                               // cards
        bool coins = false, rarePt = false, fusion = false;
    };
    void Setup(const Parts& parts);
    void SetSelectNum(int count);
    int MaxSelectNum() const { return _indicator->MaxNum(); }
    bool IsFullSelect() const { return _indicator->SelectNum() >= MaxSelectNum(); }
    Ref<CostCoinPanel> Coins() const { return _coinPanel; }
    Ref<CostCoinPanel> RarePt() const { return _rarePanel; }
    void ShowGauge(std::uint32_t points, std::uint32_t size);      // of limit breaks; without a size it's empty
};

// What a limit break would bring.
class FusionInfoPlate : public Component {
    COMPONENT(FusionInfoPlate, Component)

    Ref<Text> _maxLevelText, _teamSkillText, _getSenseText, _bonusSenseText;

public:
    void Show(const Qm::WorkData::Common::CardWork& base, const LimitBreakMeter& meter);
};

// How many cards the player has, and items that let any card break its limit.
class CardListCounters : public Component {
    COMPONENT(CardListCounters, Component)

    Ref<Text> _numText;
    Ref<Object> _gloryRoot;
    std::vector<Ref<Text>> _gloryTexts;            // A, B, C
    std::vector<Ref<Image>> _gloryImages;

    void OnStart() override;

public:
    void Reflesh(bool showsGlory);
};

class CardListCampaignObj : public CampaignPlace { COMPONENT(CardListCampaignObj, CampaignPlace) };

// The campaigns that make growing cheaper or better.
class CardListCampaignManager : public CampaignStrip {
    COMPONENT(CardListCampaignManager, CampaignStrip)

    void onAny(bool isAny) override;

public:
    void SetActive(bool on);
};
