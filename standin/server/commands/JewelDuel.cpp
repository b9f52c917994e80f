// The jewel duel. Its ranking and last result stand, its duels don't yet.
#include "standin/server/OtherUsers.h"
#include "standin/server/Ranking.h"

namespace standin {

namespace {

constexpr std::int64_t FOR_POINTS = 2, FOR_PLACES = 3;     // groups of MasterReward

std::uint64_t ownId(const Call& call) { return std::uint64_t(call.User["UserId"].Number()); }

void getEventData(Call& call) {
    const Value duel = call.Mode["Jd"];
    duel["TotalPtRewardGroupId"] = FOR_POINTS;
    duel["RankingRewardGroupId"] = FOR_PLACES;
    duel["User.Rank"] = Ranking(call, "jd").PlaceOf(ownId(call));
    GiveLastResult(call, "jd", FOR_PLACES, call.Result["Mode.Jd.GetEventData"]);
}

Data::Table rival(const Call& call, const Ranked& ranked, std::int64_t place) {
    return {{"Index", place}, {"User", FindUser(call, ranked.User).Work()},
            {"Common", Data::Table{{"Entered", true}, {"Pt", ranked.Points}, {"Rank", place}}}};
}

// The first ten, and who stands before and after the player.
void getRanking(Call& call) {
    constexpr std::uint64_t TOP = 10;
    const Ranking ranking(call, "jd");
    const Value answer = call.Result["Mode.Jd.GetRanking"];
    const auto tell = [&](const Value& to, std::int64_t place) { if (auto ranked = ranking.At(place)) to = rival(call, *ranked, place); };
    for (std::uint64_t place = 1; place <= TOP; ++place) tell(answer["TopRankingUsers"][place], std::int64_t(place));
    const std::int64_t own = ranking.PlaceOf(ownId(call));
    if (!own) return;
    tell(answer["UpBorderRankUser"], own - 1);
    tell(answer["DownBorderRankUser"], own + 1);
}

}    // namespace

const Commands JEWEL_DUEL{
    {"mode.jd.GetEventData", getEventData},
    {"mode.jd.GetRanking", getRanking},
};

}    // namespace standin
