#include "standin/server/Plans.h"

namespace standin {

namespace {

using engine::DateTime;

constexpr std::int64_t HOUR = 3600 * DateTime::SECOND;

Data::Table period(DateTime start, double hours, int index = 1) {
    return {{"Index", index}, {"StartDt", start.ToText()}, {"EndDt", start.AddSeconds(hours * 3600).ToText()}};
}

Data::Table campaign(int id, DateTime start, double hours) {
    Data::Table one = period(start, hours);
    one["CampaignId"] = id;
    return {{"1", one}};
}

Data::Table group(int id, const Data::Table& campaigns, const Data::Table& times) {
    return {{"SpMatchGroupId", id}, {"Campaigns", campaigns}, {"Schedules", times}};
}

}    // namespace

void TellPlans(const Owner& player) {
    const DateTime now = player.Now, day(DayOf(now) * DateTime::DAY + 3 * HOUR), hour(now.Ticks / HOUR * HOUR);
    const Value& mode = player.Mode;
    mode["Cm.Campaigns"] = campaign(1, day, 24);

    // Premium balls are on offer for three days a week.
    constexpr std::int64_t WEEK = 7;                       // from Monday, as the earliest date is one
    mode["PbStore.CampaignDts"] = Data::Table{{"1", period(DateTime((DayOf(now) / WEEK * WEEK + 1) * DateTime::DAY + 3 * HOUR), 24 * 3)}};

    // One of the eleven's matches is always there; tomorrow it brings more.
    Data::Table eleven = period(day, 24 * 7);
    for (auto name : {"EmId", "MenuDispId", "EmMatchGroupId"}) eleven[name] = 1;
    eleven["Campaigns"] = campaign(1, day.AddSeconds(24 * 3600), 24);
    mode["Em.Matches"] = Data::Table{{"1", eleven}};

    // Sudden matches are on every third hour, skill matches all day.
    Data::Table sudden;
    for (int i = 0; i < 8; ++i) sudden[std::to_string(i + 1)] = period(day.AddSeconds(i * 3 * 3600), 1, i + 1);
    mode["SpMatch.SkillAndGuerrillaMatchGroups"] =
        Data::Table{{"1", group(1, {}, sudden)}, {"2", group(2, {}, Data::Table{{"1", period(day, 24)}})}};
    const Value played = player.Notes["PresentDay"];
    const bool isPlayed = played.Exists() && played.Number() == DayOf(now);
    mode["SpMatch.PresentMatches"] = Data::Table{
        {"31", Data::Table{{"SpMatchId", 31}, {"Completed", isPlayed}, {"Schedules", Data::Table{{"1", period(hour, 2)}}}}},
        {"32", Data::Table{{"SpMatchId", 32}, {"Completed", true}, {"Schedules", Data::Table{{"1", period(day, 24)}}}}}};

    // The cup of the home screen's event button.
    const auto event = mode["Home.Event"];
    mode["Rs"] = Data::Table{{"EventStartDt", event["EventStartDt"].Text()}, {"EventMatchEndDt", event["EndDt"].Text()},
                             {"EventEndDt", event["EndDt"].Text()}, {"EventRewardEndDt", event["EndDt"].Text()}};
}

}    // namespace standin
