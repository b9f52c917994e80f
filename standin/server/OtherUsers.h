// Whom players meet as friends, in tournaments and in rankings: the 200 who are always there, and those who have an account on
// this server. All of the first follows from their numbers, so nothing of it needs to be kept.
#pragma once

#include "standin/server/Command.h"

namespace standin {

struct OtherUser {
    static constexpr std::uint64_t FIRST_ID = 200'000'001, COUNT = 200;    // whose player number is "200-000-001"
    static constexpr int CLUBS = 40;               // each has as many of them

    std::uint64_t Id = 0;
    std::string Name;
    int Level = 1, Club = 1, Badge = 0, Division = 0, Supporters = 0;
    std::int64_t MainCard = 0;
    bool IsKira = false;
    int LastTournamentRank = 0;                    // 0: not in its final
    engine::DateTime LastSeen;

    int CardLevel() const { return 3 + Level / 2; }    // of those cards that can reach it
    Data::Table Work() const;                      // as clients know them, without what they are to this player
    Data::Table Account() const;                   // the work data "User", as far as it tells of their team: for Teams.h
};

bool IsOtherUser(std::uint64_t id);
std::string NameOfOtherUser(std::uint64_t id);                      // alone, and quicker than all of them
OtherUser FindOtherUser(std::uint64_t id, engine::DateTime now);    // who isn't there is refused
std::uint64_t LeaderOfClub(int club);                              // one of those who follow it
engine::DateTime OtherUserSeen(std::uint64_t id, engine::DateTime now);

Player* FindPlayer(const Call& call, std::uint64_t id);             // none if he isn't one with an account
OtherUser FindUser(const Call& call, std::uint64_t id);             // one or the other; who isn't there is refused

}    // namespace standin
