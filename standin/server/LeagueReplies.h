// What clients are told of the leagues that the server plays. All of them, and the season of the clubs, tell it alike.
//
//     mode["Secs"] = TellSections(call, league);
//     call.Result["Mode.League.GetUserRanking.UserRanking"] = TellTable(call, league, section, users);
#pragma once

#include "client/workdata/enums/League.h"
#include "standin/server/Competition.h"

#include <functional>

namespace standin {

struct OtherUser;

std::vector<std::uint64_t> OthersWho(const Call& call, const std::function<bool(const OtherUser&)>& belong);

// The player, and some of the others who belong there: other ones for each number.
std::vector<std::uint64_t> DrawGroup(const Call& call, std::int64_t no, std::size_t size, const std::function<bool(const OtherUser&)>& belongs);

// Where the player stands then; his rank is 0 before the first section.
Standing OwnStanding(const Call& call, const Competition& league, int section, const std::vector<std::uint64_t>& users = {});

Data::Table TellSection(const Call& call, const Competition& league, int section);     // the player's match; without a rival he has a day off
Data::Table TellSections(const Call& call, const Competition& league);
Data::Table TellTable(const Call& call, const Competition& league, int section, const std::vector<std::uint64_t>& users = {});
Data::Table TellCards(const Call& call, const Competition& league, CSDEF::LEAGUE::CARD_RANKING_CAT by);     // the best 20, and who shares the last place

// A window that tells of rewards.
Data::Table RewardPopup(const Owner& player, const std::string& title, const std::string& message, const Data::Table& rewards);

}    // namespace standin
