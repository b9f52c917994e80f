// What a match shows of its teams, their cards and the users behind them. Pictures come in as they are loaded.
#include "client/common/cards/CardNames.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Profile.h"
#include "client/match/scene/MatchConfigManager.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/MatchMode.h"
#include "client/match/setup/MatchQueries.h"
#include "client/match/setup/Teams.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

namespace Qm {

using namespace match::data;
using MatchDataManager::startInfo, MatchDataManager::MatchCard;

namespace {

// The points that bring a draw each.
void setPoints(MatchData& data) {
    // An unknown reward id leaves the norms empty and gives a fixed maximum, so that there is
    // still an upper end.
    const auto id = MatchDataManager::GetEpRewardId();
    if (!MasterData::EpReward.Exists(id)) {
        data.MaxExcitementPoint = MatchDataManager::CurrentMode().bringsOneCard ? 10000 : 30000;
        return;
    }
    const auto row = MasterData::EpReward[id];
    const auto points = row.GetNormaEps(), boxes = row.GetEpRewardBoxCats();
    // Points and boxes belong together by index. Points of 1000, 3000 and 5000 with boxes 1, 2 and
    // 0 give two norms and a maximum of 3000: the points without a box don't count.
    for (std::size_t i = 0; i < points.size(); ++i) {
        if (!boxes[i]) continue;                       // the row uses fewer
        data.ExcitementPointNorma.push_back({int(points[i]), CSDEF::REWARD::BOX(boxes[i])});
        data.MaxExcitementPoint = std::max(data.MaxExcitementPoint, int(points[i]));
    }
}

// The number of the scene with which a card's player is glad about his goals; 0 if he has none of his own.
std::int64_t goalDemoOf(const MasterCard& card, std::vector<MatchGoalDemoData>& demos) {
    // The list grows as cards ask for scenes, and cards with the same name and condition share one
    // entry. The same name under another condition gets an entry of its own.
    const std::string name(card.GoalDemoName());
    if (name.empty()) return 0;
    const auto found = std::ranges::find_if(demos, [&](auto& demo) { return demo.Name == name && demo.Condition == card.GoalDemoCond(); });
    if (found != demos.end()) return found->ID.ID;
    // The number is the place in the list plus 1, so the first entry gets 1 and 0 stays free for
    // none. That holds as long as entries are added here alone and none is removed.
    const auto id = std::int64_t(demos.size()) + 1;
    demos.push_back({match::GoalDemoID(id), card.GoalDemoCond(), name});
    return id;
}

// An opponent's card that may not be shown looks like no card. It has a record of its own all the same, for its name.
match::CardID keyOf(const MatchCard& card, bool isTheirs) {
    // A hidden card 1234 gets the key -1234, a shown one keeps 1234. If both teams have that card,
    // the player's own and the hidden one so stay two records. The id is widened before the minus,
    // because an unsigned one would wrap round. Id 0 stays 0.
    const bool isHidden = card.cardId && !CardUtil::DisguiseCardId(card.cardId, isTheirs);
    return match::CardID(isHidden ? -std::int64_t(card.cardId) : card.cardId);
}

MatchPlayerData playerOf(const MatchCard& card, std::uint32_t number, bool isTheirs) {
    // The key comes from keyOf, as in shownCard, so that a player and the record of his card carry
    // the same one. The user is filled in where each brings one card, and is 0 elsewhere.
    MatchPlayerData player{.UserID = match::UserID(MatchDataManager::CurrentMode().bringsOneCard ? std::int64_t(card.userId) : 0), .CardID = keyOf(card, isTheirs),
                           .UniformNumber = int(number), .PositionClass = card.role4Formation, .Position = card.posRole, .Glitter = match::GlitterID(card.isKira),
                           .Exp = card.exp, .LbCnt = card.lbCnt, .IsDebuff = card.isDebuff};
    // Empty slots hold 0 and are left out, so a sense's place in the list need not be its slot.
    for (const auto sense : card.knackIds) if (sense) player.Senses.emplace_back(sense);
    return player;
}

std::shared_ptr<MatchCardData> shownCard(const MatchCard& card, bool isTheirs, std::vector<MatchGoalDemoData>& demos) {
    const auto row = MasterData::Card[card.cardId];
    // Names and CardID pass through the disguise, while grade, foot and goal scene are read from
    // the card's real row. ID is the key of the record and differs from CardID for a hidden card.
    auto shown = std::make_shared<MatchCardData>(MatchCardData{
        .ID = keyOf(card, isTheirs), .PlayerName = CardUtil::DisguiseCardFullName(card.cardId, isTheirs),
        .PlayerShortName = CardUtil::DisguiseCardNickName(card.cardId, isTheirs), .Grade = std::uint32_t(row.CardGrade()),
        .CardID = CardUtil::DisguiseCardId(card.cardId, isTheirs), .DominantFoot = CSDEF::CARD::FOOT(row.StrongerLegId())});
    if (const auto demo = goalDemoOf(row, demos)) shown->GoalDemos.emplace_back(demo);
    return shown;
}

void setTeam(MatchData& data, MatchDataManager::SIDE side) {
    const auto& info = startInfo.Team(side);
    // Whose team it is depends on the player's side, not on home or away: playing away, the home
    // team is the one disguised.
    const bool isTheirs = side == startInfo.Right();
    // Index 0 is home and 1 is away.
    auto& team = data.TeamsData[side == MatchDataManager::SIDE::AWAY];
    team.TeamName = info.teamName;
    team.EmblemID = info.emblemId;
    const auto numbers = MatchDataManager::GetTeamUniqueUniformNumber(info);
    // Every card adds one entry to the team's players and one to the lists of cards and accounts,
    // which both teams share. Those two lists aren't searched for duplicates, so a user with
    // several cards appears several times.
    for (auto& card : info.matchCardList) {
        const auto number = numbers.find(&card);
        team.PlayersData.push_back(playerOf(card, number == numbers.end() ? 0 : number->second, isTheirs));
        data.CardData.push_back(shownCard(card, isTheirs, data.GoalDemoData));
        data.AccountData.push_back({match::UserID(std::int64_t(card.userId)), card.userTeamName, {}});
    }
    // A team without a challenge keeps its ChallengeData as it was made, and adds nothing to the
    // shared list.
    if (!info.vsChallenge) return;
    const auto row = MasterData::VsChallenge[info.vsChallenge->id];
    const match::ChallengeID id(info.vsChallenge->id);
    team.ChallengeData = {id, info.vsChallenge->apBase, info.vsChallenge->apRate};
    // The name is a pattern that the norm is put into, so the text shown follows the value of the
    // row.
    data.ChallengeData.push_back({id, row.VsSealId(), row.VsChallengeCat(), row.NormaValue(), nullptr, Format(row.Name(), row.NormaValue()), row.IsFasterWin()});
}

}    // namespace

// The lists are added to and not cleared, so data has to come in empty; a second call on the same
// record would double its entries.
void SetMatchData(MatchData& data) {
    const auto user = WorkData::Work::User();
    data.UserID = match::UserID(std::int64_t(user.UserId()));
    data.OurTeamSide = startInfo.isHome ? match::defines::Side::Home : match::defines::Side::Away;
    setPoints(data);
    data.ChallengeData.emplace_back();                 // of those who have none
    // Home comes first, so the numbers of goal scenes start with the home team's cards.
    for (const auto side : {MatchDataManager::SIDE::HOME, MatchDataManager::SIDE::AWAY}) setTeam(data, side);
    // The package holds the stamps this user owns, whereas StampData below takes the whole table.
    for (const auto stamp : user.StampIds()) data.StampPackage.push_back(match::StampID(stamp.Id()));
    if (MatchDataManager::IsStampEnable())             // their pictures are loaded before the match begins
        for (const auto stamp : MasterData::Stamp) data.StampData.push_back({match::StampID(stamp.Id()), nullptr, nullptr});
    // Skills and senses are listed in full, not just those that the cards on the pitch have.
    for (const auto skill : MasterData::CardSpSkill)
        data.SkillData.push_back({match::SkillID(skill.Id()), skill.SpSkillName(), CSDEF::SPSKILL::RANK(skill.SpSkillRank()),
                                  CSDEF::SPSKILL::CATEGORY(skill.SpSkillCat())});
    for (const auto sense : MasterData::CardKnack)
        data.SenseData.push_back({match::SenseID(sense.Id()), sense.CardKnackName(), int(sense.CardKnackRank()), 0, nullptr});
    // The id 1 is what playerOf makes of a true isKira. Other cards carry 0, which has no entry
    // here.
    data.GlitterData.push_back({match::GlitterID(1), 1, nullptr});
}

}    // namespace Qm
