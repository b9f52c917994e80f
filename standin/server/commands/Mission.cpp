#include "client/workdata/enums/Mission.h"
#include "standin/server/Deeds.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

using CSDEF::MISSION::CAT, CSDEF::MISSION::NORMA_CTRL_CAT;

constexpr char EXCEEDED[] = "Mode.Mission.ReceiveReward.IsExceeded";

// Of the step that the player is at, and on to the next one. None if that step isn't done, if its time is over, or if the player
// can't hold what it brings, which the reply tells. Missions that count up have one row for all their steps.
std::optional<Reward> takeReward(Call& call, const content::Rows& master) {
    const auto id = std::uint64_t(master.Number("id"));
    const Value mission = call.User["Mission.Missions"][id];
    if (!mission.Exists() || !IsOpen(call, master)) return {};
    const bool countsUp = engine::ToEnum<NORMA_CTRL_CAT>(master.Text("norma_ctrl_cat")) == NORMA_CTRL_CAT::COUNT_UP;
    const std::int64_t number = mission["NormaNo"].Number(), progress = mission["Progress"].Number();
    std::optional<Reward> reward;
    bool hasNext = countsUp;
    for (auto step = Table("MasterMissionNorma"); step.Next();) {
        if (std::uint64_t(step.Number("mission_id")) != id) continue;
        const auto at = std::int64_t(step.Number("norma_no"));
        hasNext |= at == number + 1;
        if ((countsUp || at == number) && double(progress) >= step.Number("norma_value") * double(countsUp ? number : 1))
            reward = ReadReward(step);
    }
    if (!reward) return {};
    if (!HasRoom(call, *reward)) {
        call.Result[EXCEEDED] = true;
        return {};
    }
    if (hasNext) mission["NormaNo"] += 1;
    else mission.Remove();
    return Give(call, *reward);
}

// A request that comes again must not take the reward of the next step.
void receiveReward(Call& call) {
    const std::int64_t id = call.Params["MissionId"].Number();
    if (call.Params["NormaNo"].Number() != call.User["Mission.Missions"][std::uint64_t(id)]["NormaNo"].Number()) throw Refusal();
    const Value isExceeded = call.Result[EXCEEDED];
    isExceeded = false;
    if (!takeReward(call, FindRow("MasterMission", "id", id)) && !isExceeded.Flag()) throw Refusal();
}

void allReceiveReward(Call& call) {
    const auto category = CAT(call.Params["MissionCategory"].Number());
    const std::int64_t event = call.Params["EventId"].Number();
    const Value list = call.Result["Mode.Mission.ReceiveRewardList"];
    for (auto mission = Table("MasterMission"); mission.Next();) {
        if (engine::ToEnum<CAT>(mission.Text("mission_cat")) != category || std::int64_t(mission.Number("mission_event_id")) != event) continue;
        const auto id = std::int64_t(mission.Number("id"));
        if (const auto reward = takeReward(call, mission))
            list[std::uint64_t(id)] = Data::Table{{"MissionId", id}, {"RewardCat1", int(reward->Cate)}, {"RewardCat2", std::int64_t(reward->Id)},
                                                  {"RewardCat3", std::int64_t(reward->SubId)}, {"RewardNum", reward->Number}};
    }
}

// All that the tables have. The first one is done with the match of the tutorial; the rich have done every other one, so that
// there is something to collect.
void begin(const Owner& player, bool isRich) {
    const Value missions = player.User["Mission"];
    BeginMissions(player);
    for (auto step = Table("MasterMissionNorma"); step.Next();) {
        const auto id = std::int64_t(step.Number("mission_id")), goal = std::int64_t(step.Number("norma_value"));
        if (step.Number("norma_no") != 1) continue;
        BeginMission(player, id);
        missions["Missions"][std::uint64_t(id)]["Progress"] = id == 1 || (isRich && id % 2) ? goal : isRich ? goal / 2 : 0;
    }
}

}    // namespace

// Those that are done are gone, so it's noted which ones there were.
void BeginNewMissions(const Owner& player) {
    const Value known = player.Notes["KnownMissions"], last = player.Notes["LastMission"];    // older players have noted the last one only
    const bool isNewPlayer = !known.Exists() && !last.Exists();
    for (auto mission = Table("MasterMission"); mission.Next();) {
        const std::int64_t id = Whole(mission, "id");
        const Value isKnown = known[std::uint64_t(id)];
        if (!isNewPlayer && !isKnown.Exists() && id > last.Number()) BeginMission(player, id);
        isKnown = true;
    }
    last.Remove();
}

const Beginning MISSIONS(begin);

const Commands MISSION{
    {"mode.mission.ReceiveReward", receiveReward},
    {"mode.mission.AllReceiveReward", allReceiveReward},
};

}    // namespace standin
