// The tutorial's match: two computer teams that a row of the match settings names.
#include "client/common/cards/CardRole.h"
#include "client/common/cards/CardSkill.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Formation.h"
#include "client/master/tables/Match.h"
#include "client/match/setup/CardParam.h"

namespace MatchDataManager {

using Qm::MasterData;
using namespace CSDEF::CARD;

namespace {

constexpr int TUTORIAL_SETTING = 7;

// Three sources make up the card: the master row says what it is, the work record brings its level
// and skills, and param its values. The role comes from the formation, so posRole need not agree
// with role4Card.
MatchCard cardOf(const Qm::WorkData::Common::CardWork& work, ROLE role, const CardParam& param) {
    const auto master = MasterData::Card[work.CardId()];
    MatchCard card;
    card.cardId = work.CardId();
    card.cardPlayerId = master.CardPlayerId();
    card.rarity = master.CardRarityId();
    card.grade = master.CardGrade();
    card.role4Card = master.PosCatId();
    card.posRole = role;
    card.role4Formation = Qm::CardUtil::TransRoleToRole4(role);
    // The place in the formation decides: a goalkeeper's card in a field role is no keeper. Only
    // without a role does the card's own category count.
    card.isKeeper = role == ROLE::GK || (role == ROLE::NONE && card.role4Card == ROLE4::GK);
    card.posApts = GetPosApts(card.cardId);
    card.exp = work.Exp();
    card.level = work.Level();
    card.lbCnt = work.LbCnt();
    card.isKira = work.IsKira();
    card.paramArr = param.paramArr;
    card.paramArrAdd = param.paramArrAdd;
    card.paramArrEx = param.paramArrEx;
    card.spSkillLvs = Qm::CardUtil::GetSPSkillLvs(work);
    card.knackIds = Qm::CardUtil::GetKnackIds(work);
    // An id of 0 counts as no knack and stays switched off.
    for (std::size_t i = 0; i < card.knackIds.size(); i++) card.knackEnableMatchBefore[i] = card.knackIds[i] != 0;
    card.name = master.CardFullName();
    card.nameShort = master.CardNickName();
    return card;
}

TeamInfo teamOf(std::uint32_t npcId) {
    const auto npc = MasterData::Npc[npcId];
    const auto params = GetCardParam(npcId);
    TeamInfo team;
    team.teamName = team.teamNameShort = npc.NpcTeamName();
    team.emblemId = npc.NpcEmblemId();
    team.isNPC = true;
    team.formationId = npc.FormationId();
    team.chPlanBtl = npc.ChPlanBtl();
    team.chPlanAgg = npc.ChPlanAgg();
    // The table counts places from 1, the team from 0: a CpPos of 1 gives an idxCP of 0, the first
    // of matchCardList.
    team.idxCP = npc.CpPos() - 1, team.idxFK = npc.FkPos() - 1, team.idxCK = npc.CkPos() - 1, team.idxPK = npc.PkPos() - 1;
    const auto& cards = npc.GetPosNpcCardParams();
    for (std::size_t i = 0; i < cards.size(); i++) {
        // Card, formation place and params belong together by their index. With fewer params than
        // cards, at() throws.
        MatchCard card = cardOf(cards[i], LocalCardData::RoleAt(npc.FormationId(), i), params.at(i));
        // The index serves as the id, so it is unique within a team only: both teams begin at 0.
        card.userCardId = i;
        card.userTeamName = team.teamName;
        card.isCaptain = i + 1 == npc.CpPos();
        team.matchCardList.push_back(std::move(card));
    }
    return team;
}

}    // namespace

void SetInfoTutorial(StartInfo& info) {
    const auto setting = MasterData::MatchSetting[TUTORIAL_SETTING];
    // Replaces the whole of info: nothing set in it before survives, and what isn't named here
    // gets its default. The home team comes first.
    info = {.matchType = CSDEF::MATCH::TYPE::TUTORIAL, .matchName = Qm::TextResources::GetText("TXT_TU__00054"), .isHome = true,
            .teamInfo = {teamOf(setting.HomeNpcId()), teamOf(setting.AwayNpcId())}, .matchSetting = TUTORIAL_SETTING,
            .seed = setting.Seed(), .AIVersion = setting.AiVersion()};
}

}    // namespace MatchDataManager
