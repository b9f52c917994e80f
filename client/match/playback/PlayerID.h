// Who is who in a match: sides, players, and the ids of what the match's data names. Plain values, for every thread.
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"

#include <compare>
#include <functional>
#include <string>

namespace match {

namespace defines {

ENUM(Side, Home, Away)
constexpr int SIDE_NUM = 2, MEMBER_NUM = 18;       // numbers 0 to 10 start, the others are reserves

// A side as the player of this phone sees it.
ENUM(TeamTarget, Home, Away, Our, Their)

ENUM(MatchHalf, First, Second, Finished)

}    // namespace defines

struct PlayerID {
    defines::Side Side = defines::Side::Home;
    int No = -1;                                   // within his side; none if negative

    constexpr auto operator<=>(const PlayerID&) const = default;
    constexpr bool IsValid() const { return No >= 0; }
    static constexpr PlayerID InvalidID() { return {}; }
    static constexpr PlayerID OfIndex(int index) { return {defines::Side(index / defines::MEMBER_NUM), index % defines::MEMBER_NUM}; }
    constexpr int Index() const { return int(Side) * defines::MEMBER_NUM + No; }    // of a valid one: 0 to 35
    std::string ToString() const { return "(" + std::string(NameOf(Side)) + ":" + std::to_string(No) + ")"; }
};

// An id of one kind, which nobody takes for one of another.
template <class Kind>
struct Id {
    std::int64_t ID = 0;

    constexpr Id() = default;
    constexpr explicit Id(std::int64_t id) : ID(id) {}
    constexpr auto operator<=>(const Id&) const = default;
};
using UserID = Id<struct User>;
using CardID = Id<struct Card>;
using SkillID = Id<struct Skill>;
using SenseID = Id<struct Sense>;
using StampID = Id<struct Stamp>;
using GlitterID = Id<struct Glitter>;
using ChallengeID = Id<struct Challenge>;
using GoalDemoID = Id<struct GoalDemo>;

}    // namespace match

template <> struct std::hash<match::PlayerID> {
    std::size_t operator()(match::PlayerID id) const { return std::size_t(int(id.Side) + 4 * id.No); }
};
template <class Kind> struct std::hash<match::Id<Kind>> {
    std::size_t operator()(match::Id<Kind> id) const { return std::size_t(id.ID); }
};
