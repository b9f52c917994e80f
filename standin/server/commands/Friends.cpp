// Battles between friends: those against the team of somebody whom the player supports. They take and bring nothing.
#include "standin/server/Matches.h"
#include "standin/server/Teams.h"

namespace standin {

namespace {

// First both teams are only told. Clients know such a match by its name.
void start(Call& call) {
    const auto rival = std::uint64_t(call.Params["FollowUserId"].Number());
    if (!call.Mode["Supporter.SupportUserIds"][rival].Exists()) throw Refusal();
    const MatchPlan plan{.Type = CSDEF::MATCH::TYPE::FRIEND, .Name = "Follow", .Rival = UserTeam(call, rival), .Result = "Fm"};
    (call.Params["isCreateSuspend"].Flag() ? StartMatch : WatchMatch)(call, plan);
}

}    // namespace

const Commands FRIENDS{
    {"mode.fm.StartMatch", start},
};

}    // namespace standin
