// Matches that a developers' server has kept: what the match AI was told before them, and how they were reported to end. With that
// they can be computed again.
//
//     const auto reply = co_await tools::AskForMatches(Net::DebugDrxs2::Match::GetEndMatchInfoById{.LogId = id});
//     for (auto& match : reply.matches) co_await tools::ComputeAgain(match, match.aiVersion);
#pragma once

#include "client/match/ComputeMatch.h"
#include "client/net/Net.h"
#include "client/net/commands/Match.h"

namespace tools {

struct RecordedMatch {
    std::int32_t userId = 0, category = 0, logId = 0;  // who has played it, its match type, the server's number
    bool isUserHome = false;
    DravoInterface::drvInitData setup;
    std::uint32_t aiVersion = 0;
    Qm::Net::Match::EndMatch report;
};

std::string WriteSetup(const DravoInterface::drvInitData& setup, bool isUserHome);     // as the report of a match has it

// The reply has them under "0" and the numbers that follow. An error if one of the first ones can't be read.
constexpr int MATCH_MAX = 5;
std::vector<RecordedMatch> ReadMatches(const Qm::Net::CommandResult& reply, int most = MATCH_MAX);

// Signs in first if nobody is. What went wrong with the request the developer has been told by then.
struct RecordedMatches {
    bool hasAnswer = false, isReadable = true;
    std::vector<RecordedMatch> matches;
};
Answer<RecordedMatches> AskForMatches(Qm::Net::RequestData request, int most = MATCH_MAX);

// On another thread. None if the match AI refuses it.
Answer<std::optional<match::ComputedMatch>> ComputeAgain(RecordedMatch match, std::uint32_t aiVersion);

}    // namespace tools
