// All that there is to tell about one of the player's cards, in whatever parts a layout has: the detail pop-up, the plate of
// the card list. It also shows the card as it would be after some growth.
#pragma once

#include "client/cards/views/CardView.h"
#include "client/common/LevelExpManager.h"
#include "client/deck/SkillRow.h"

namespace engine { class Slider; class Toggle; }
class NumberPlate;
class PosAptitudeGraph;
class RadarChartScript;
class RarityStar;

class CardInfoView : public Component {
    COMPONENT(CardInfoView, Component)

public:
    using CardWork = Qm::WorkData::Common::CardWork;
    struct Growth {
        std::uint64_t exp = 0;
        std::uint32_t lbCnt = 0;
        bool isKira = false;
    };

    void Show(const CardWork& card);
    void ShowGrowth(const Growth& growth);         // level, experience and parameters with that much more
    void ShowSpSkill(std::size_t slot, const CardWork& card);
    void ShowOwnSense(std::uint32_t knackAddCnt);  // how near its own sense is
    void CloseBalloons();

    const LevelExpManager& Levels() const { return _levels; }
    std::uint32_t LevelMax() const { return _levelMax; }
    Ref<CardView> Picture() const { return _cardView; }
    Ref<RarityStar> Stars() const { return _rarity; }
    Ref<NumberPlate> LevelNumber() const { return _nowLevelNum; }
    Ref<NumberPlate> LevelMaxNumber() const { return _maxLevelNum; }
    std::vector<Ref<NumberPlate>> ParamNumbers() const;        // the total first
    Ref<Object> SpSkill(std::size_t slot) const { return _spSkills.at(slot)->Owner(); }
    void HoldExpBar(bool isFull);                  // while a new level is celebrated

private:
    Ref<CardView> _cardView;
    Ref<Image> _imgPosition, _imgEmblem, _medalImage;
    Ref<Text> _txtPosition, _txtType, _cardName, _subInfo, _clubName, _heightText, _birthDateText, _epLvText;
    Ref<RarityStar> _rarity;
    Ref<PosAptitudeGraph> _posAptGraph;
    Ref<RadarChartScript> _radarChart;
    Ref<NumberPlate> _gradeNum, _nowLevelNum, _maxLevelNum, _totalNum;
    std::vector<Ref<NumberPlate>> _paramNums;      // from OFFENSE to SPEED
    Ref<Text> _expValueObj, _eppValueObj;          // what the next level still takes
    Ref<Slider> _expBar, _comingBar;               // the second shows what is to be gained
    Ref<Slider> _eppBar;
    Ref<Text> _levelBefore, _levelGain, _expGain;
    std::vector<Ref<SkillRow>> _spSkills, _senses;             // the last one is the team skill, and the card's own sense
    std::vector<Ref<Object>> _balloons;            // what each sense does

    std::uint32_t _cardId = 0, _lbCnt = 0, _levelMax = 0;
    std::uint64_t _exp = 0;
    bool _isKira = false;
    SkillInfo _ownSense;
    LevelExpManager _levels;

    void showPerson(const CardWork& card);
    void showEp(const CardWork& card);
    void showSkills(const CardWork& card);
    void OnSenseIconClicked(int slot);
};
