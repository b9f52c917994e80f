// The tournament: so far how its players meet.
#include "standin/server/Meeting.h"
#include "standin/server/NewPlayer.h"

namespace standin {

namespace {

void enter(Call& call) { EnterSearch(call, call.Mode["Tm2.Taikais"][std::uint64_t(call.Params["TmId"].Number())]["User.ConsumeBp"].Number()); }

void poll(Call& call) {
    PollSearch(call, {.Type = CSDEF::MATCH::TYPE::TOURNAMENT2, .Id = call.Params["TmId"].Number(), .Name = TextFor(call, "トーナメント | Tournament"), .Result = "Tm2"});
}

void begin(const Owner& player, bool) {
    player.Mode["Tm2.PollingIntervalSec"] = 2;
    player.Mode["Tm2.PollingTimeoutSec"] = 60;
}

}    // namespace

const Beginning TOURNAMENT_BEGINNING(begin);

const Commands TOURNAMENT{
    {"mode.tm2.EnterMatch", enter},
    {"mode.tm2.Polling", poll},
    {"mode.tm2.CancelMatch", LeaveSearch},
};

}    // namespace standin
