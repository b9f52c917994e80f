// What a match of Legion brings: points by its grade, and more of them for every user, chance item and bonus hour.
#pragma once

#include "client/modes/rooms/TeamResult.h"

// What a line of it says.
class LegionBonusRow : public Component {
    COMPONENT(LegionBonusRow, Component)

    Ref<Object> _values;
    Ref<Text> _value, _point;

public:
    void Set(const std::string& value, const std::string& point);
    void SetPoint(const std::string& point);
    void Reveal() { _values->SetActive(true); }
};

class LegionRewardReceiveBaseObj : public TeamResult {
    COMPONENT(LegionRewardReceiveBaseObj, TeamResult)

    Ref<Text> _goalDiff, _totalCardLv;
    Ref<Image> _avgRarity;
    Ref<LegionBonusRow> _base, _users, _items, _hours, _sum;
    Ref<Text> _totalPoint;

    std::vector<Ref<LegionBonusRow>> _shown;       // in their order
    std::uint32_t _gained = 0, _total = 0;         // the points of the match, and those before it

    void setRate(Ref<LegionBonusRow> row, const std::string& value, std::uint32_t percent);
    void showCount(std::uint32_t counted);

    std::uint64_t userCardId() const override;
    int totalGrade() const override;
    void prepare() override;
    Routine stageGains() override;
    void leave() override;
};
