// Cards, decks, formations, teams and what is known of other users. They stand in many places.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Deck.h"
#include "client/workdata/enums/Tm2.h"
#include "client/workdata/enums/User.h"

namespace Qm::WorkData {

namespace Common { struct DispStringWork; struct UintValueWork; }

namespace Common::Card {

struct ParamWork : WorkNode {
    KEY_ENUM(CSDEF::CARD::PARAM, Index)
    KEY(uint32, Value)
};

// What takes the place of a card's own values while it plays in one deck.
struct CorrectWork : WorkNode {
    KEY(uint32, Index)    // the deck id
    KEY(bool, IsSatisfied)
    KEY_ENUM(CSDEF::CARD::CORRECT_MODE, Mode)
    KEY(uint32, Exp)
    KEY(uint32, Level)
    KEY(uint32, Epp)
    KEY(uint32, EpLevel)
    KEY(uint32, LbCnt)
    KEY(uint32, KnackAddCnt)
    KEY(bool, IsKira)
    CHILDREN(ParamWork, Params)    // by CSDEF::CARD::PARAM
    KEY(uint32, SpSkill1Lv)
    KEY(uint32, SpSkill2Lv)
    KEY(uint32, SpSkill3Lv)
    KEY(uint32, Knack1Id)
    KEY(uint32, Knack2Id)
    KEY(uint32, Knack3Id)
    KEY(bool, IsSp)    // counts as a special card

    std::array<uint32, 3> GetSpSkillLvs() const;
    std::array<uint32, 3> GetKnackIds() const;
};

}    // namespace Common::Card

namespace Common {

// A card of a user or a computer team.
struct CardWork : WorkNode {
    KEY(uint64, UserCardId)    // 0 for cards of computer teams
    KEY(uint32, CardId)
    KEY(uint32, Exp)
    KEY(uint32, Level)
    KEY(uint32, Epp)
    KEY(uint32, EpLevel)
    KEY(uint32, LbCnt)
    KEY(uint32, LbExp)
    KEY(uint32, KnackAddCnt)    // from CSDEF::CARD::KNACK_BONUS_BASE on, the bonus sense counts too
    KEY(uint32, SpSkill1Lv)    // CSDEF::SPSKILL::LV
    KEY(uint32, SpSkill2Lv)
    KEY(uint32, SpSkill3Lv)
    KEY(uint32, Knack1Id)
    KEY(uint32, Knack2Id)
    KEY(uint32, Knack3Id)
    KEY(bool, Locked)    // a favourite
    KEY(date, BirthDt)
    KEY(bool, IsKira)    // the shiny variant
    CHILDREN(Card::CorrectWork, Corrects)    // by deck id

    std::array<uint32, 3> GetSpSkillLvs() const;
    std::array<uint32, 3> GetKnackIds() const;    // without the bonus sense
};

// What a tactical formation has learnt.
struct TFormationWork : WorkNode {
    CHILDREN(UintValueWork, MasteryLvs)
    KEY(uint32, BonusPt)
    KEY(uint32, Exp)
};

// A formation that a user has.
struct FormationWork : WorkNode {
    KEY(uint32, FormationId)
    CHILD(TFormationWork, TFormation)
    KEY(date, CreatedDt)
};

struct DeckWork : WorkNode {
    KEY(uint32, DeckId)    // CSDEF::DECK::ID
    KEY_ENUM(CSDEF::DECK::CAT, DeckCat)
    KEY(text, DeckName)
    KEY(uint32, ClubId)
    KEY(uint32, FormationId)
    CHILD(FormationWork, Formation)
    KEY(uint32, ChPlanBtl)    // when to change players
    KEY(uint32, ChPlanAgg)    // how active to play
    KEY(uint64, Pos1UserCardId)    // the first eleven play, the others can come in; 0 is an empty place
    KEY(uint64, Pos2UserCardId)
    KEY(uint64, Pos3UserCardId)
    KEY(uint64, Pos4UserCardId)
    KEY(uint64, Pos5UserCardId)
    KEY(uint64, Pos6UserCardId)
    KEY(uint64, Pos7UserCardId)
    KEY(uint64, Pos8UserCardId)
    KEY(uint64, Pos9UserCardId)
    KEY(uint64, Pos10UserCardId)
    KEY(uint64, Pos11UserCardId)
    KEY(uint64, Pos12UserCardId)
    KEY(uint64, Pos13UserCardId)
    KEY(uint64, Pos14UserCardId)
    KEY(uint64, Pos15UserCardId)
    KEY(uint64, Pos16UserCardId)
    KEY(uint64, Pos17UserCardId)
    KEY(uint64, Pos18UserCardId)
    KEY(uint32, CpPosIndex)    // captain, free kicks, corners, penalties: places from 1 on
    KEY(uint32, FkPosIndex)
    KEY(uint32, CkPosIndex)
    KEY(uint32, PkPosIndex)
    KEY(bool, IsLocked)
    CHILD(DispStringWork, LockMessage)
    KEY(bool, CanDuplicate)    // its cards may stand in other decks too
    KEY(bool, IsEventDeckExpired)

    std::array<uint64, 18> GetPosUserCardIds() const;
};

struct UniformWork : WorkNode {
    KEY(uint32, UniformId)
    KEY(uint32, SocksUniformId)
    KEY(uint32, MainColorId)
    KEY(uint32, SubColorId)
};

// How a team looks.
struct TeamWork : WorkNode {
    CHILD(UniformWork, HomeUniform)
    CHILD(UniformWork, AwayUniform)
    KEY(text, TeamName)
    KEY(text, ShortTeamName)
    KEY(uint32, EmblemId)
    KEY(uint32, SpikeId)
    KEY(uint32, CountryId)
    KEY(uint32, BadgeId)
};

// What everybody may know of a user.
struct OtherUserWork : WorkNode {
    KEY(uint64, UserId)
    CHILD(CardWork, MainCard)
    KEY(uint32, EmblemId)
    KEY(uint32, CountryId)
    KEY(text, ShortTeamName)
    KEY(text, TeamName)
    KEY(text, UserName)
    KEY(uint32, Division)
    KEY(uint32, UserLevel)
    KEY(uint32, LeagueDivision)
    KEY(uint32, SupporterNum)
    KEY(date, LastLoginDt)
    KEY(date, LastMatchDt)
    KEY_ENUM(CSDEF::USER::SUPPORTER_STATE, SupporterState)
    KEY(uint32, LastTmId)
    KEY(uint32, LastTmNo)
    KEY(bool, LastTmIsFinals)
    KEY(uint32, LastTmRank)
    KEY_ENUM(CSDEF::TM2::STAGE, LastTmStage)
    KEY(uint32, BadgeId)
};

}    // namespace Common

}    // namespace Qm::WorkData
