// What a match of an event brings: its points, reason by reason, and the rewards that they reach.
//
//     Points points(call);
//     points.Add("勝利 | Victory", 300);
//     match.Answer["PtRewards"] = points.Reasons();
//     match.Answer["TotalPtRewardPopups"] = PopupForPoints(call, FOR_POINTS, before, before + points.Sum());
#pragma once

#include "standin/server/Command.h"

namespace standin {

class Points {
public:
    explicit Points(const Call& call) : _call(call) {}
    void Add(const std::string& reason, std::int64_t points);    // a text of the tables; without points it isn't told
    const Data::Table& Reasons() const { return _reasons; }
    std::int64_t Sum() const { return _sum; }

private:
    const Call& _call;
    Data::Table _reasons;
    std::int64_t _sum = 0;
};

// What the player is told after the match; nothing without rewards.
Data::Table EventPopup(const Call& call, const std::string& title, const std::string& message, const Data::Table& rewards);
Data::Table PopupForPoints(const Call& call, std::int64_t group, std::int64_t before, std::int64_t now);       // and gives them

}    // namespace standin
