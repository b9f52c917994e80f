// A match as developers edit it: two teams and a seed. It's stored with these names.
#pragma once

#include "client/Client.h"
#include "client/match/engine/DravoRecords.h"

namespace match_viewer {

struct MatchViewerData {
    static constexpr int NO_SKILL = -1;

    struct Skill {
        std::int32_t mID = 0;
        std::uint8_t mLv = 0;                          // up to 3
        RECORD(mID, mLv)
        bool operator==(const Skill&) const = default;
    };
    struct Sense {
        std::int32_t mID = 0;                          // below 1: none
        RECORD(mID)
        bool operator==(const Sense&) const = default;
    };
    struct Player {
        std::uint32_t mCardId = 0;
        std::uint16_t mCardLv = 0;
        std::uint32_t mTeamRole = 0;                   // bits, by CSDEF::CARD::TEAM_ROLE
        std::int64_t mKira = 0;                        // 1: the card shines
        std::uint32_t mLBCnt = 0;
        std::array<Skill, 3> mSkills;
        std::array<Sense, 4> mSenses;
        RECORD(mCardId, mCardLv, mTeamRole, mKira, mLBCnt, mSkills, mSenses)
        bool operator==(const Player&) const = default;
    };
    struct Team {
        std::int32_t mFormationId = 0;
        std::uint16_t mPlanOffensive = 5, mPlanAggressive = 5;                 // 0 to 10
        std::array<Player, DravoInterface::MEMBER_MAX> mPlayers;               // eleven who start, then the reserves
        RECORD(mFormationId, mPlanOffensive, mPlanAggressive, mPlayers)
        bool operator==(const Team&) const = default;
    };

    std::uint32_t mSeed = 0;
    std::array<Team, DravoInterface::SIDE_NUM> mTeams;                         // home and away
    RECORD(mSeed, mTeams)
    bool operator==(const MatchViewerData&) const = default;

    // From and to what the match AI is told. Parameters follow from card, level and shine once one of these changes; the rest stays as it was.
    static MatchViewerData Of(const DravoInterface::drvInitData& record);
    void ApplyTo(DravoInterface::drvInitData& record) const;
};

}    // namespace match_viewer
