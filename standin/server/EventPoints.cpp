/*
 * Gathers the points that a match brought, each with its reason as a text for the player, and
 * builds the popup that tells of rewards given for a new total.
 */
#include "standin/server/EventPoints.h"

#include "engine/text/Format.h"
#include "standin/server/Matches.h"
#include "standin/server/Ranking.h"

namespace standin {

void Points::Add(const std::string& reason, std::int64_t points) {
    if (!points) return;
    // Key and Index are both the count from before the new entry: "0" and 0 for the first reason,
    // "1" and 1 for the second.
    _reasons[std::to_string(_reasons.size())] =
        Data::Table{{"Index", int(_reasons.size())}, {"DispString", Data::Table{{"Str", TextFor(_call, reason)}}}, {"Value", points}};
    _sum += points;
}

Data::Table EventPopup(const Call& call, const std::string& title, const std::string& message, const Data::Table& rewards) {
    if (rewards.empty()) return {};
    const auto text = [](const std::string& shown) { return Data::Table{{"Str", shown}}; };
    return {{"1", Data::Table{{"Index", 1}, {"Title", text(TextFor(call, title))}, {"Message", text(message)}, {"Rewards", rewards}}}};
}

Data::Table PopupForPoints(const Call& call, std::int64_t group, std::int64_t before, std::int64_t now) {
    const std::string reached = engine::Format(TextFor(call, "イベントポイントが{0}になりました。 | You have {0} event points."), now);
    return EventPopup(call, "ポイント報酬 | Reward for points", reached, GiveForPoints(call, group, before, now));
}

}    // namespace standin
