// The match to be played: both teams as they take the field.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Suspend.h"
#include "client/workdata/enums/Uniform.h"

namespace Qm::WorkData {

namespace Common { struct CardWork; struct FormationWork; struct UlongValueWork; struct UniformWork; }

namespace Result::Mode {

// Result > Mode > ResumeSuspend
struct ResumeSuspendWork : WorkNode {
    KEY_ENUM(CSDEF::SUSPEND::CAT, SuspendCat)
    KEY(date, ExpiryDt)    // missing: no limit
};

}    // namespace Result::Mode

namespace Result {

// Result > StartMatch > MsRevForReplays[id]
struct MsRevForReplayWork : WorkNode {
    KEY(uint32, RevForReplayId)
    KEY(uint32, Rev)
};

}    // namespace Result

namespace Result::Match::SyncMatchStartPolling {

// Result > Match > SyncMatchStartPolling
struct SyncMatchStartPollingWork : WorkNode {
    KEY(date, MatchStartDt)    // missing while others are waited for
    KEY(uint32, PollingIntervalSec)
    KEY(bool, IsDelaying)
    KEY(uint32, WaitingSec)
};

}    // namespace Result::Match::SyncMatchStartPolling

namespace Result::Match {

// Result > Match
struct MatchWork : WorkNode {
    CHILD(SyncMatchStartPolling::SyncMatchStartPollingWork, SyncMatchStartPolling)
};

}    // namespace Result::Match

namespace Result::StartMatch {

struct CardParamWork : WorkNode {
    KEY_ENUM(CSDEF::CARD::PARAM, Param)
    KEY(uint32, Value)
};

// Whose card it is.
struct UserWork : WorkNode {
    KEY(uint64, UserId)
    KEY(text, TeamName)
    KEY(text, ShortTeamName)
};

struct MatchCardWork : WorkNode {
    KEY(uint32, PosIndex)    // from 1 on
    CHILD(Qm::WorkData::Common::CardWork, Card)
    KEY(uint32, UniformNumber)
    CHILDREN(CardParamWork, Params)    // by CSDEF::CARD::PARAM
    CHILD(UserWork, User)
    KEY(bool, Knack1Enabled)
    KEY(bool, Knack2Enabled)
    KEY(bool, Knack3Enabled)
    KEY(bool, KnackOrgEnabled)
};

}    // namespace Result::StartMatch

namespace Result::StartMatch::MatchTeam::Mode {

struct TmWork : WorkNode {
    KEY(uint32, Rank)
    KEY(uint32, WinningStreak)
};

struct Tm2Work : TmWork {};

struct VsWork : WorkNode {
    KEY(uint32, ConsumeBp)
    KEY(uint32, VsStadiumRank)
    KEY(uint32, VsStadiumLv)
    KEY(int32, VsChallengeId)
    KEY(uint32, VsChallengeAp)
    KEY(uint32, VsChallengeApUpRate)
};

}    // namespace Result::StartMatch::MatchTeam::Mode

namespace Result::StartMatch::MatchTeam {

// What only some modes say of a team.
struct ModeWork : WorkNode {
    CHILD(Mode::TmWork, Tm)
    CHILD(Mode::Tm2Work, Tm2)
    CHILD(Mode::VsWork, Vs)
};

}    // namespace Result::StartMatch::MatchTeam

namespace Result::StartMatch {

struct MatchTeamWork : WorkNode {
    KEY(text, TeamName)
    CHILD(Qm::WorkData::Common::UniformWork, Uniform)
    CHILD(Qm::WorkData::Common::UniformWork, HomeUniform)
    CHILD(Qm::WorkData::Common::UniformWork, AwayUniform)
    KEY_ENUM(CSDEF::UNIFORM::SIDE, UniformSide)
    KEY(uint32, EmblemId)
    KEY(uint32, CountryId)
    KEY(uint32, BadgeId)
    KEY(uint32, SpikeId)
    KEY(uint32, ChPlanBtl)
    KEY(uint32, ChPlanAgg)
    KEY(uint32, ClubId)
    KEY(uint32, FormationId)    // if Formation has none: see ExMatchTeamWork::GetFormationId
    CHILD(Qm::WorkData::Common::FormationWork, Formation)
    KEY(uint32, SupporterNum)
    KEY(uint32, CpPosIndex)    // captain, free kicks, corners, penalties: places from 1 on, 0 for nobody
    KEY(uint32, FkPosIndex)
    KEY(uint32, CkPosIndex)
    KEY(uint32, PkPosIndex)
    KEY(bool, IsNpc)
    KEY(uint32, DeckId)
    KEY(uint32, DeckCat)
    KEY(uint32, YellLevelBuff)
    KEY(uint32, YellBonusBuff)
    CHILDREN(MatchCardWork, Cards)    // by place, from 1 on
    CHILD(MatchTeam::ModeWork, Mode)
};

// Result > StartMatch. It is gone with the next reply, so a match plays from a copy.
struct StartMatchWork : WorkNode {
    KEY(uint32, DeckId)
    KEY(uint32, NpcId)
    KEY(text, MatchName)
    KEY(uint32, MatchSettingId)    // 0: as chosen before
    KEY(bool, IsHome)    // the user's side
    KEY(uint32, Seed)
    KEY(uint32, EpRewardId)
    CHILD(MatchTeamWork, HomeTeam)
    CHILD(MatchTeamWork, AwayTeam)
    KEY_ENUM(CSDEF::MATCH::TYPE, MatchType)
    KEY(uint32, MatchId)
    CHILDREN(MsRevForReplayWork, MsRevForReplays)    // for a replay
    KEY(text, AiConfig)    // JSON
    CHILDREN(Qm::WorkData::Common::UlongValueWork, ParamCorrection)    // places of cards, from 0 on, by rank
    KEY_ENUM(CSDEF::MATCH::MATCH_END_COND, MatchEndCond)
    KEY(int32, MatchEndCondValue)
    KEY(bool, IsSkip)
};

}    // namespace Result::StartMatch

}    // namespace Qm::WorkData
