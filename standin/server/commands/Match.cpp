// What is asked while a match is played.
#include "standin/server/Command.h"

namespace standin {

namespace {

// Nobody else is waited for: the match begins two seconds after the question.
void syncMatchStartPolling(Call& call) {
    constexpr int WAITING = 30, TOGETHER = 2;
    const Value answer = call.Result["Match.SyncMatchStartPolling"];
    answer["PollingIntervalSec"] = 1;
    answer["WaitingSec"] = WAITING;
    answer["IsDelaying"] = call.Params["IsForcedFailing"].Flag();
    if (call.Params["StepNo"].Number() > 1) answer["MatchStartDt"] = call.Now.AddSeconds(TOGETHER).ToText();
}

const Commands MATCH{
    {"match.SyncMatchStartPolling", syncMatchStartPolling},
};

}    // namespace

}    // namespace standin
