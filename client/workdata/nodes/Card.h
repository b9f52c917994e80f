// Card
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Deck.h"
#include "client/workdata/enums/Tm2.h"
#include "client/workdata/enums/User.h"

namespace Qm::WorkData {

namespace Common { struct DispStringWork; struct UintValueWork; }

namespace Common::Card {

// User > Cards[id] > Corrects[id] > Params[id]
struct ParamWork : WorkNode {
    KEY_ENUM(CSDEF::CARD::PARAM, Index)
    KEY(uint32, Value)
};

// User > Cards[id] > Corrects[id]
struct CorrectWork : WorkNode {
    KEY(uint32, Index)
    KEY(bool, IsSatisfied)
    KEY_ENUM(CSDEF::CARD::CORRECT_MODE, Mode)
    KEY(uint32, Exp)
    KEY(uint32, Level)
    KEY(uint32, Epp)
    KEY(uint32, EpLevel)
    KEY(uint32, LbCnt)
    KEY(uint32, KnackAddCnt)
    KEY(bool, IsKira)
    CHILDREN(ParamWork, Params)
    KEY(uint32, SpSkill1Lv)
    KEY(uint32, SpSkill2Lv)
    KEY(uint32, SpSkill3Lv)
    KEY(uint32, Knack1Id)
    KEY(uint32, Knack2Id)
    KEY(uint32, Knack3Id)
    KEY(bool, IsSp)
};

}    // namespace Common::Card

namespace Common {

// User > Cards[id]
struct CardWork : WorkNode {
    KEY(uint64, UserCardId)
    KEY(uint32, CardId)
    KEY(uint32, Exp)
    KEY(uint32, Level)
    KEY(uint32, Epp)
    KEY(uint32, EpLevel)
    KEY(uint32, LbCnt)
    KEY(uint32, LbExp)
    KEY(uint32, KnackAddCnt)
    KEY(uint32, SpSkill1Lv)
    KEY(uint32, SpSkill2Lv)
    KEY(uint32, SpSkill3Lv)
    KEY(uint32, Knack1Id)
    KEY(uint32, Knack2Id)
    KEY(uint32, Knack3Id)
    KEY(bool, Locked)
    KEY(date, BirthDt)
    KEY(bool, IsKira)
    CHILDREN(Card::CorrectWork, Corrects)
};

// User > Formations[id] > TFormation
struct TFormationWork : WorkNode {
    CHILDREN(UintValueWork, MasteryLvs)
    KEY(uint32, BonusPt)
    KEY(uint32, Exp)
};

// User > Formations[id]
struct FormationWork : WorkNode {
    KEY(uint32, FormationId)
    CHILD(TFormationWork, TFormation)
    KEY(date, CreatedDt)
};

// User > Decks[id]
struct DeckWork : WorkNode {
    KEY(uint32, DeckId)
    KEY_ENUM(CSDEF::DECK::CAT, DeckCat)
    KEY(text, DeckName)
    KEY(uint32, ClubId)
    KEY(uint32, FormationId)
    CHILD(FormationWork, Formation)
    KEY(uint32, ChPlanBtl)
    KEY(uint32, ChPlanAgg)
    KEY(uint64, Pos1UserCardId)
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
    KEY(uint32, CpPosIndex)
    KEY(uint32, FkPosIndex)
    KEY(uint32, CkPosIndex)
    KEY(uint32, PkPosIndex)
    KEY(bool, IsLocked)
    CHILD(DispStringWork, LockMessage)
    KEY(bool, CanDuplicate)
    KEY(bool, IsEventDeckExpired)
};

// User > Team > HomeUniform
struct UniformWork : WorkNode {
    KEY(uint32, UniformId)
    KEY(uint32, SocksUniformId)
    KEY(uint32, MainColorId)
    KEY(uint32, SubColorId)
};

// User > Team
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

// Mode > Supporter > Users[id]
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
