#include "client/match/setup/MatchQueries.h"

#include "client/assets/Assets.h"
#include "client/common/cards/CardRole.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/TipsWindow.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/setup/MatchMode.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/modes/journey/Journey.h"
#include "client/modes/league/League.h"
#include "client/modes/road/ChampRoad.h"
#include "client/modes/tm2/Tournament.h"
#include "client/modes/vs/Vs.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/Fm.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tm2.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/Vs.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"

#include <numeric>

namespace MatchDataManager {

using Qm::MasterData;
using Qm::WorkData::Work;
using enum CSDEF::MATCH::TYPE;
using Bgm = Qm::SoundManager::BGM_TYPE;
using Gap = CSDEF::TM2::MATCH_POWER_GAP;
using Qm::BgManager;

namespace {

std::string text(const char* id) { return Qm::TextResources::GetText(id); }

auto stageOfRoad() {
    const auto road = Work::Mode().RoadToGlory();
    return CRDataManager::EventFlag && road.CurrentStageEvent().Exists() ? road.CurrentStageEvent() : road.CurrentStage();
}

auto setting() { return MasterData::MatchSetting[startInfo.matchSetting.value_or(0)]; }

// What the players of each line are worth on average: forwards, midfielders, defenders with the keeper, and reserves.
std::array<float, 4> linesOf(const TeamInfo& team) {
    using enum CSDEF::CARD::ROLE4;
    constexpr std::pair<CSDEF::CARD::ROLE4, std::size_t> LINES[]{{FW, 0}, {MF, 1}, {DF, 2}, {GK, 2}, {NONE, 3}};
    std::array<float, 4> sums{}, counts{};
    for (auto& card : team.matchCardList) {
        const auto role = Qm::CardUtil::TransRoleToRole4(card.posRole);
        const auto line = std::ranges::find(LINES, role, [](auto& each) { return each.first; })->second;
        sums[line] += float(std::accumulate(card.paramArr.begin(), card.paramArr.end(), std::accumulate(card.paramArrAdd.begin(), card.paramArrAdd.end(), 0u)));
        ++counts[line];
    }
    for (std::size_t line = 0; line < sums.size(); ++line) if (counts[line] > 0) sums[line] /= counts[line];
    return sums;
}

Gap gapBy(const Qm::WorkData::Mode::Tm2::TaikaiWork& rules, const std::array<float, 4>& self, const std::array<float, 4>& rival) {
    constexpr float PERCENT = 100;
    float ratio = 0;
    for (std::size_t line = 0; line < self.size(); ++line) ratio += rival[line] * float(rules.MatchGapBonusCList()[line].Value()) / PERCENT / self[line];
    for (const Gap gap : {Gap::VERY_HARD, Gap::HARD, Gap::NORMAL, Gap::EASY, Gap::VERY_EASY})
        if (ratio > float(rules.MatchGapBonusThresholdList()[gap].Value()) / PERCENT) return gap;
    return Gap::NONE;
}

}    // namespace

bool IsDispTimeOut() { return FBDataManager::IsInRoom(); }

float GetTimeWait(int count) {
    constexpr float LONG = 30, SHORT = 15;
    if (Current.isResume || Current.replayId) return 0;
    return Current.type == FRIEND && count > 1 ? SHORT : Current.type == FRIEND || Current.type == VS_MODE || Current.type == TOURNAMENT2 ? LONG : 0;
}

bool IsWatch() { return CurrentMode().isWatched(); }

// With a win now, nobody can catch up with the leader any more.
bool IsDecidingMatch() {
    if (Current.type != CHAMP_ROAD) return false;
    constexpr std::uint32_t WIN = 3;
    const auto stage = stageOfRoad();
    std::optional<std::uint32_t> own;
    std::uint32_t best = 0;
    for (const auto team : stage.Teams()) {
        if (team.IsPlayer() && team.Rank() == 1) own = team.WinPt();
        else best = std::max(best, team.WinPt());
    }
    if (!own || *own < best) return false;
    const std::uint32_t reachable = best + WIN * std::uint32_t(stage.Secs().Count() + 1 - stage.SecNo());
    return *own <= reachable && reachable < *own + WIN;
}

bool IsFirstMatch() { return Current.type == CHAMP_ROAD && stageOfRoad().SecNo() == 1; }
bool IsNPCMatch() { return Current.type == VS_MODE && startInfo.Team(startInfo.Right()).isNPC; }
bool IsStampEnable() { return startInfo.matchSetting && setting().StampSenderOn() && setting().StampPanelOn() && !IsNPCMatch(); }

Bgm GetBgmTypePlayBack() { return CurrentMode().music(); }
bool IsDispTips() { return startInfo.matchSetting && setting().TipsOn(); }

std::vector<std::uint32_t> CreateMatchTipsIds() {
    if (Current.type != CAMP) return TipsWindow::CreateMatchTipsIds();
    return TipsWindow::CreateCustomTipsIds({61, 62, 63}, true);
}

std::string GetChatRoomId() { return CurrentMode().chatRoom ? CurrentMode().chatRoom() : std::to_string(Work::User().UserId()); }

std::string GetNoticeMatchBefore() {
    const auto bp = Current.type == TOURNAMENT2 ? tm2::DataManager::GetModeWork().User().ConsumeBp() : 0;
    return bp == 1 ? Format(text("TXT_TM__00238"), bp) : bp == 2 ? Format(text("TXT_TM__00239"), bp) : "";
}

std::string GetTextMatchInfoBottom(SIDE side) { return CurrentMode().belowName ? CurrentMode().belowName(startInfo.Team(side)) : ""; }
bool isDispSideImageMatchBefore() { return CurrentMode().tellsSides(); }

Color GetBpTextColor() {
    if (Current.type != TOURNAMENT2) return Color();
    const auto bp = tm2::DataManager::GetModeWork().User().ConsumeBp();
    return bp == 1 ? Color::Bytes(88, 166, 255) : bp == 2 ? Color::Bytes(47, 214, 138) : Color();
}

Routine SetBgMatchBefore() {
    if (Current.type == TOURNAMENT2) co_await tm2::Grounds::Set(tm2::BG::MATCH, tm2::STAGE::NONE);
    else BgManager::Instance()->SetBg(BgManager::Id::MatchBefore, true, false);
}

Routine SetBgMatchGetExp() {
    if (Current.type == TOURNAMENT2) co_return co_await tm2::Grounds::Set(tm2::BG::TOP, tm2::DataManager::GetStage());
    if (Current.type == JOURNEY_THE_WOLRD) co_return co_await JourneyTheWorldDataManager::SetWorldBgForMatchEnd();
    std::shared_ptr<Sprite> picture;
    if (const auto& ground = ModeOf(Current.type).ground; ground.bundle) picture = co_await Qm::Assets::Load<Sprite>(ground.bundle, ground.asset);
    if (picture) BgManager::Instance()->SetBg(picture, true, false, BgManager::Id::Basic);
    else BgManager::Instance()->SetBg(BgManager::Id::Basic, true);
}

Gap GetGap() {
    if (debugTmPowerGap != Gap::NONE) return debugTmPowerGap;
    const auto self = linesOf(startInfo.Team(startInfo.Left())), rival = linesOf(startInfo.Team(startInfo.Right()));
    if (std::ranges::find(self, 0.f) != self.end() || std::ranges::find(rival, 0.f) != rival.end()) return Gap::NONE;
    for (const auto rules : Work::Mode().Tm2().Taikais()) {
        if (const auto gap = gapBy(rules, self, rival); gap != Gap::NONE) return gap;
        break;
    }
    const auto rules = tm2::DataManager::GetModeWork();
    return rules.Exists() ? gapBy(rules, self, rival) : Gap::NONE;
}

bool CheckChallengeTextCardFilter(CSDEF::MATCH::CHALLENGE_CAT target) {
    using enum CSDEF::MATCH::CHALLENGE_CAT;
    return target != SERIES_IN_DECK_COUNT && target != TYPE_IN_DECK_COUNT_WIN && target != TYPE_IN_DECK_SKILL_COUNT;
}

}    // namespace MatchDataManager
