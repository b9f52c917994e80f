// What the client tells the match AI before a match. The records lie in memory as the match AI reads them, so that none
// has to be converted. Their fields can be named, for records in files and messages; what only fills room is left out.
//
// Players are counted by side x 18 + number; numbers from 11 on are reserves.
#pragma once

#include "client/match/engine/DravoDef.h"
#include "client/workdata/enums/Knack.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Player.h"
#include "client/workdata/enums/Spskill.h"
#include "client/workdata/enums/Vs.h"
#include "engine/data/Data.h"

#include <algorithm>
#include <array>
#include <optional>
#include <span>

namespace DravoInterface {

using DravoDef::MEMBER_MAX, DravoDef::PLAYER_MAX, DravoDef::SIDE_NUM;

// Runs from 0 to 35. no must stay below 18: (0, 18) would give 18, which is player 0 of side 1.
constexpr int PlayerIndex(int side, int no) { return side * MEMBER_MAX + no; }

// Normally the first nIndependentVerNum entries of anIndependentVer go into the check sum, not all
// 32. drvInit overwrites uAIVer with DravoAIVersion::AIVersion.
struct AIVersion {
    std::uint32_t uAIVer = 0;
    std::int32_t nIndependentVerNum = 0;
    std::array<std::int32_t, 32> anIndependentVer{};
    // Written just before the record is handed over, so a value that was set or read from a file
    // earlier is replaced. The same goes for the _sum of the other records.
    std::uint32_t _sum = 0;
    RECORD(uAIVer, nIndependentVerNum, anIndependentVer, _sum)

    std::uint32_t CalcSum() const;
};
static_assert(sizeof(AIVersion) == 140);

struct Debug {
    bool bUseDummyPlayer = false, bPlayerHasAllSpSkills = false, bDebugLogEnable = false, bDebugDribbleEnable = false,
         bAgingEnable = false;
    // The five bools take 8 bytes with alignment, these 12 and the level 4, which makes 24. This
    // record has no check sum.
    std::array<std::int32_t, 3> _padding{};
    std::int32_t nDebugDrawLevel = 0;
    RECORD(bUseDummyPlayer, bPlayerHasAllSpSkills, bDebugLogEnable, bDebugDribbleEnable, bAgingEnable, nDebugDrawLevel)
};
static_assert(sizeof(Debug) == 24);

struct Match {
    struct VSChallenge {
        std::int32_t nID = -1;                     // -1: none
        std::int32_t nSealID = 0;
        CSDEF::VS::CHALLENGE_CAT eCategory{};
        std::int32_t nNorma = 0;
        bool bIsFasterWin = false, _padding1 = false, _padding2 = false, _padding3 = false;
        RECORD(nID, nSealID, eCategory, nNorma, bIsFasterWin)

        std::uint32_t CalcSum() const;
    };
    struct MatchEndEvent {
        CSDEF::MATCH::MATCH_END_COND eConditions{};
        std::int32_t nNorma = 0;
        RECORD(eConditions, nNorma)

        std::uint32_t CalcSum() const;
    };

    std::uint32_t uRandSeed = 123456;
    float fHalfMatchTime = 2.5F;                   // minutes that one half takes
    float fFoulRate = 0.25F, fInjuryRate = 0.6F, fTeamTotalCorrectRate = 0;
    std::uint8_t uUserSide = 0;
    bool bTutorial = false;
    bool bPKMatch = false;                         // a draw is followed by a shoot-out
    bool bRedCard = true, bInjury = true, bSpSkill = true, bChant = true, bCommentary = true, bAudience = true;
    bool bHalfMatch = false, _padding = false;
    // Also decides how many players are handed over: 18 a side if true, else 11.
    bool bMemberChange = true;
    std::array<std::uint16_t, 4> auMemberChangePlan = Filled<4>(50);           // two for each side
    std::array<std::uint16_t, 11> auMemberChangeHPRate = Filled<11>(100);
    std::array<std::uint16_t, 10> auMemberChangePlanRate = Filled<10>(100);
    std::array<std::uint16_t, 11> auPKMatchCorrectRate = Filled<11>(100);      // by number of the kick
    // Stands in the middle of the record, but also covers vsChallenge behind it.
    std::uint32_t _sum = 0;
    std::array<VSChallenge, SIDE_NUM> vsChallenge;
    MatchEndEvent matchEndEvent;
    // The 14 has to equal MATCHUP_KIND_NUM. Arrays of two lengths don't convert, so a new kind
    // stops the build here.
    std::array<std::uint16_t, DravoDef::MATCHUP_KIND_NUM> auMatchupHPCorrectRate = Filled<14>(100);
    RECORD(uRandSeed, fHalfMatchTime, fFoulRate, fInjuryRate, fTeamTotalCorrectRate, uUserSide, bTutorial, bPKMatch, bRedCard, bInjury, bSpSkill,
           bChant, bCommentary, bAudience, bHalfMatch, bMemberChange, auMemberChangePlan, auMemberChangeHPRate, auMemberChangePlanRate,
           auPKMatchCorrectRate, _sum, vsChallenge, matchEndEvent, auMatchupHPCorrectRate)

    std::uint32_t CalcSum() const;

private:
    // An initializer such as {100} would set the first entry and leave the rest 0. The members
    // above may call this although it's declared later, since default initializers see the whole
    // class.
    template <std::size_t N> static constexpr std::array<std::uint16_t, N> Filled(std::uint16_t value) {
        std::array<std::uint16_t, N> values{};
        values.fill(value);
        return values;
    }
};
// The library reads these bytes directly, so the layout must stay as it is. The assertion catches
// a change of size, but not two fields of equal size that swap places.
static_assert(sizeof(Match) == 184);

struct Action {
    // 16 bits hold at most 65535 ms, a little over 65 s.
    std::uint16_t uMSec = 0;
    std::uint16_t uKickTiming = 0;                 // milliseconds until the foot meets the ball
    DravoDef::Vec2 vMove;
    RECORD(uMSec, uKickTiming, vMove)
};
static_assert(sizeof(Action) == 8);

struct Ball {
    float fRigitBody_Mass = 0, fRigitBody_Radius = 0;
    float fWorld_H = 0, fWorld_M = 0, fWorld_E = 0, fWorld_G = 0, fWorld_K = 0;
    RECORD(fRigitBody_Mass, fRigitBody_Radius, fWorld_H, fWorld_M, fWorld_E, fWorld_G, fWorld_K)
};
static_assert(sizeof(Ball) == 28);

struct SpSkill {
    std::int32_t nID = -1, nOriginalID = -1;       // -1: none
    CSDEF::SPSKILL::GROUP eGroup{};
    CSDEF::SPSKILL::CATEGORY eCategory{};
    CSDEF::SPSKILL::RANK eRank{};
    // Signed, and added to the check sum with their sign: -5 takes 5 off it.
    std::int16_t nEffectivenessOfe = 0, nEffectivenessTec = 0, nEffectivenessDef = 0, nEffectivenessPow = 0,
                 nEffectivenessSpd = 0;
    std::uint8_t uLevel = 0;                       // CSDEF::SPSKILL::LV
    std::uint8_t uRatio = 0;                       // how readily it's used, in percent
    std::uint16_t uRecoverySec = 0;
    std::uint16_t uEP = 0;
    RECORD(nID, nOriginalID, eGroup, eCategory, eRank, nEffectivenessOfe, nEffectivenessTec, nEffectivenessDef, nEffectivenessPow,
           nEffectivenessSpd, uLevel, uRatio, uRecoverySec, uEP)

    std::uint32_t CalcSum() const;
};
static_assert(sizeof(SpSkill) == 36);

struct Knack {
    struct TargetParam {
        CSDEF::KNACK::TARGET_PARAM_CAT_1 cat1{};
        std::uint32_t cat2 = 0;
        CSDEF::KNACK::TARGET_PARAM_VALUE_CAT valuecat{};
        std::int32_t value = 0;
        RECORD(cat1, cat2, valuecat, value)
    };

    std::int32_t nID = -1;                         // -1: none
    std::uint32_t uCardKnackRank = 0;
    CSDEF::SPSKILL::GROUP eSpSkillGroup{};
    CSDEF::SPSKILL::RANK eSpSkillRank{};
    std::uint32_t uOnMatchCondMatchTime = 0;       // CSDEF::KNACK::MATCH_TIME_...
    CSDEF::KNACK::SCORE_DIFF eOnMatchCondScoreDiff{};
    CSDEF::KNACK::SUB eOnMatchCondSub{};
    bool bBeforeMatchEnable = false, _padding1 = false, _padding2 = false, _padding3 = false;
    // Seven fields of 4 bytes and four bools make 32, and with these 32 aTargetParam begins at
    // byte 64; five targets of 16 bytes then end at 144.
    std::array<std::int32_t, 8> _padding{};
    std::array<TargetParam, 5> aTargetParam;
    RECORD(nID, uCardKnackRank, eSpSkillGroup, eSpSkillRank, uOnMatchCondMatchTime, eOnMatchCondScoreDiff, eOnMatchCondSub, bBeforeMatchEnable,
           aTargetParam)

    std::uint32_t CalcSum() const;
};
static_assert(sizeof(Knack) == 144);

struct CardPlayer {
    // Bits of uTeamRole.
    static constexpr std::uint32_t CAPTAIN = 2, FREE_KICKS = 4, CORNER_KICKS = 8, PENALTIES = 16;

    std::uint32_t uCardID = 0, uRearity = 0, uSeason = 0;
    DravoDef::Role4 eRole4{};
    std::uint16_t uLevel = 0, uHeight = 0;
    // Several bits may be set: a captain who takes penalties has 2 + 16 = 18.
    std::uint32_t uTeamRole = 0;
    std::array<CSDEF::CARD::ROLE_APPROPRIATENESS, DravoDef::ROLE_MAX> aeRoleAppropriateness{};
    std::array<std::uint32_t, 7> auParam{}, auAddParam{};                      // by CSDEF::CARD::PARAM
    std::array<std::uint8_t, 38> auExParam{};                                  // by CSDEF::CARD::EX_PARAM
    std::uint8_t uStrongerLeg = 0, uEPLevel = 0;
    std::uint8_t uEPLevelRate = 100;
    // From auExParam on, 38 + 2 + 1 = 41 bytes lie before these three, which bring _sum to a
    // multiple of 4.
    std::array<std::uint8_t, 3> _padding{};
    std::uint32_t _sum = 0;
    std::array<SpSkill, 3> aSpSkill;
    std::array<Knack, 4> aKnack;                                               // by CSDEF::CARD::KNACK
    RECORD(uCardID, uRearity, uSeason, eRole4, uLevel, uHeight, uTeamRole, aeRoleAppropriateness, auParam, auAddParam, auExParam, uStrongerLeg,
           uEPLevel, uEPLevelRate, _sum, aSpSkill, aKnack)

    std::uint32_t CalcSum() const;
};
static_assert(sizeof(CardPlayer) == 868);

// Handed over only if the library has PresetAdditionalKnackData, one record for each player.
struct AdditionalKnack {
    std::array<Knack, DravoDef::CARDPLAYER_ADDITIONAL_KNACK_NUM> aKnack;
    std::uint32_t _sum = 0;
    RECORD(aKnack, _sum)

    std::uint32_t CalcSum() const;
};
static_assert(sizeof(AdditionalKnack) == 2308);

struct Formation {
    std::int32_t nID = -1, nTacticsID = 0;
    // From 0 to 10, with 5 in the middle.
    std::uint8_t uOffenseVCompactness = 5, uOffenseHCompactness = 5, uOffenseLineHeight = 5, uOffenseSideMind = 5,
                 uDefenseVCompactness = 5, uDefenseHCompactness = 5, uDefenseLineHeight = 5, uDefenseSideMind = 5;
    // The starters alone, with aeRole and avPos matched by index; reserves have no place here.
    std::array<DravoDef::Role, PLAYER_MAX> aeRole{};
    std::array<DravoDef::Vec2, PLAYER_MAX> avPos{};                            // with the own goal at +x
    std::uint32_t _sum = 0;
    RECORD(nID, nTacticsID, uOffenseVCompactness, uOffenseHCompactness, uOffenseLineHeight, uOffenseSideMind, uDefenseVCompactness,
           uDefenseHCompactness, uDefenseLineHeight, uDefenseSideMind, aeRole, avPos, _sum)

    std::uint32_t CalcSum() const;
};
static_assert(sizeof(Formation) == 108);

// All that is said before a match.
struct drvInitData {
    AIVersion aiVersion;
    Debug debug;
    Match match;
    // Indexed by PlayerAction. All 56 are handed over, and entries that nobody filled go as zeros.
    std::array<Action, DravoDef::PLAYERACTION_NUM> aAction;
    Ball ball;
    // These are 36 x 868 = 31248 bytes, and aAdditionalKnack has 36 x 2308 = 83088, so the whole
    // is better passed by reference than copied. AIRun keeps such a reference to start over, so
    // the data must outlive it.
    std::array<CardPlayer, SIDE_NUM * MEMBER_MAX> aCardPlayer;
    std::array<Formation, SIDE_NUM> aFormation;
    std::array<AdditionalKnack, SIDE_NUM * MEMBER_MAX> aAdditionalKnack;
    std::optional<std::string> jsonText;
    RECORD(aiVersion, debug, match, aAction, ball, aCardPlayer, aFormation, aAdditionalKnack, jsonText)

    // Two teams of even players, as developers need them.
    static drvInitData GetDummyData();
    // Replaces everything, jsonText and added actions included, so it has to come before
    // AddPlayerAction and SetUpFormation.
    void Init() { *this = GetDummyData(); }

    void AddPlayerAction(DravoDef::PlayerAction action, std::uint16_t ms, std::uint16_t kickTiming, std::int16_t x,
                         std::int16_t z) {
        aAction[std::size_t(action)] = {ms, kickTiming, {x, z}};
    }

    // Takes over the match that has been started, its teams and settings.
    void Setup();
    void SetUpFormation(std::int32_t formationId, std::int32_t side);
};

// Check sums: all that counts is added up, negative numbers as they are.

template <class... Values> std::uint32_t Sum(Values... values) { return (std::uint32_t(values) + ... + 0U); }

// Records give their own sum; numbers, bools and enums are converted. A negative number becomes
// itself plus 2 to the power of 32, and as the total wraps there too, 4000 and -1200 add up to
// 2800.
template <class Values> std::uint32_t SumOf(const Values& values) {
    std::uint32_t sum = 0;
    for (const auto& value : values) {
        if constexpr (requires { value.CalcSum(); }) sum += value.CalcSum();
        else sum += std::uint32_t(value);
    }
    return sum;
}

inline std::uint32_t AIVersion::CalcSum() const {
    // A negative number turns into a huge std::size_t and is cut to 32, so all entries count then.
    // The limit is needed because first() must not be given more than the span has.
    const auto num = std::clamp<std::size_t>(std::size_t(nIndependentVerNum), 0, anIndependentVer.size());
    return Sum(uAIVer, nIndependentVerNum) + SumOf(std::span(anIndependentVer).first(num));
}

// The default nID of -1 counts too: a challenge left at its defaults adds 4294967295, which takes
// 1 off the total.
inline std::uint32_t Match::VSChallenge::CalcSum() const { return Sum(nID, nSealID, eCategory, nNorma, bIsFasterWin); }
inline std::uint32_t Match::MatchEndEvent::CalcSum() const { return Sum(eConditions, nNorma); }

inline std::uint32_t Match::CalcSum() const {
    // Fractions are dropped, so 2.5 counts as 2 and 0.25 as 0. Negative values count as 0, because
    // converting a float of -1 or less to an unsigned type is undefined.
    const auto whole = [](float value) { return value > 0 ? std::uint32_t(value) : 0; };
    // bHalfMatch, matchEndEvent and auMatchupHPCorrectRate stay out, so changing them leaves the
    // sum as it was.
    return Sum(uRandSeed, whole(fHalfMatchTime), whole(fFoulRate), whole(fInjuryRate), whole(fTeamTotalCorrectRate),
               uUserSide, bTutorial, bPKMatch, bRedCard, bInjury, bSpSkill, bChant, bCommentary, bAudience,
               bMemberChange) +
           SumOf(auMemberChangePlan) + SumOf(auMemberChangeHPRate) + SumOf(auMemberChangePlanRate) +
           SumOf(auPKMatchCorrectRate) + SumOf(vsChallenge);
}

inline std::uint32_t SpSkill::CalcSum() const {
    // A skill left at its defaults gives -2 from its two IDs, that is 4294967294, not 0.
    return Sum(nID, nOriginalID, eGroup, eCategory, eRank, nEffectivenessOfe, nEffectivenessTec, nEffectivenessDef,
               nEffectivenessPow, nEffectivenessSpd, uLevel, uRatio, uRecoverySec, uEP);
}

inline std::uint32_t Knack::CalcSum() const {
    std::uint32_t sum = Sum(nID, uCardKnackRank, eSpSkillGroup, eSpSkillRank, uOnMatchCondMatchTime,
                            eOnMatchCondScoreDiff, eOnMatchCondSub, bBeforeMatchEnable);
    // All five targets are added, used or not. TargetParam has no CalcSum, so SumOf can't take
    // them.
    for (const auto& target : aTargetParam) sum += Sum(target.cat1, target.cat2, target.valuecat, target.value);
    return sum;
}

inline std::uint32_t CardPlayer::CalcSum() const {
    // Entry 0 of these four arrays is left out: the seven values of 1000 that GetDummyData puts
    // into auParam add 6000.
    const auto fromOne = [](const auto& values) { return SumOf(std::span(values).subspan(1)); };
    return Sum(uCardID, uRearity, uSeason, eRole4, uLevel, uHeight, uTeamRole, uStrongerLeg, uEPLevel, uEPLevelRate) +
           fromOne(aeRoleAppropriateness) + fromOne(auParam) + fromOne(auAddParam) + fromOne(auExParam) +
           SumOf(aSpSkill) + SumOf(aKnack);
}

inline std::uint32_t AdditionalKnack::CalcSum() const { return SumOf(aKnack); }

inline std::uint32_t Formation::CalcSum() const {
    std::uint32_t sum = Sum(nID, nTacticsID, uOffenseVCompactness, uOffenseHCompactness, uOffenseLineHeight,
                            uOffenseSideMind, uDefenseVCompactness, uDefenseHCompactness, uDefenseLineHeight,
                            uDefenseSideMind) + SumOf(aeRole);
    // Vec2 has no CalcSum, so its parts are added here. Mirrored places cancel out: z of 1200 and
    // -1200 add 0.
    for (const auto& position : avPos) sum += Sum(position.x, position.z);
    return sum;
}

}    // namespace DravoInterface
