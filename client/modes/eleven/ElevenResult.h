// What a match of eleven brings to the card: points by its grade, which fill its medal.
#pragma once

#include "client/modes/rooms/TeamResult.h"

class NumberPlate;
class TBnxEpMedalController;

class TBnxRewardReceiveBaseObj : public TeamResult {
    COMPONENT(TBnxRewardReceiveBaseObj, TeamResult)

    Ref<TBnxGaugeObj> _cardEppGauge;
    std::vector<Ref<TBnxEpMedalController>> _medals;       // this level's, and the next one's
    std::vector<Ref<Text>> _medalTexts;
    Ref<Object> _eppMax;
    Ref<Text> _goalDiff, _memberNum, _totalCardLv;
    Ref<Image> _avgRarity;
    Ref<Object> _rank, _campaign, _popup;
    Ref<Text> _rankText;
    Ref<Image> _campaignIcon;
    Ref<NumberPlate> _totalPoint;
    Ref<StageAnimation> _levelUpFilm;

    std::map<std::uint32_t, std::uint64_t> _eppLevels;     // up to the card's highest
    std::uint32_t _campaignId = 0;
    int _campaignValue = 0;

    std::uint32_t highest() const { return _eppLevels.rbegin()->first; }
    std::string levelFormat() const;
    void showLevel(std::uint32_t level);
    Routine gain(std::uint64_t from, std::uint64_t points);
    Routine celebrate();

    std::uint64_t userCardId() const override;
    int totalGrade() const override;
    void prepare() override;
    void showGains() override { showLevel(std::min(_before.EpLevel(), highest() - 1)); }
    Routine stageGains() override;
    void leave() override;
};
