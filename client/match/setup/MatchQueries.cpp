/*
 * Answers questions about the current match, mostly by reading or calling one entry of
 * CurrentMode(). What belongs to the single match and not to its mode comes from Current,
 * startInfo and the MatchSetting table. No answer is kept, so it follows Current.type and can
 * differ from one call to the next. A type without a row has an empty mode, whose defaults then
 * answer.
 */
#include "client/match/setup/MatchQueries.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/TipsWindow.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/setup/MatchMode.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/asset/Resources.h"
#include "engine/asset/TextAsset.h"
#include "engine/data/Json.h"

namespace MatchDataManager {

using Qm::MasterData;
using Qm::WorkData::Work;
using Bgm = Qm::SoundManager::BGM_TYPE;
using Gap = CSDEF::TM2::MATCH_POWER_GAP;
using Qm::BgManager;

namespace {

// Falls back to row 0 if the match has no setting, which is why its callers test
// startInfo.matchSetting first.
auto setting() { return MasterData::MatchSetting[startInfo.matchSetting.value_or(0)]; }

}    // namespace

bool IsDispTimeOut() { return CurrentMode().tellsTimeOut(); }

// The comparison serves as the index: a count of 0 or 1 takes waits[0], 2 and more take waits[1].
// A resumed match and a replay don't wait.
float GetTimeWait(int count) { return Current.isResume || Current.replayId ? 0 : CurrentMode().waits[count > 1]; }

bool IsWatch() { return CurrentMode().isWatched(); }
bool IsDecidingMatch() { return CurrentMode().isDeciding(); }
bool IsFirstMatch() { return CurrentMode().isFirst(); }
bool IsRivalSecret() { return CurrentMode().isRivalSecret(); }
bool IsDispFullPowerIcon() { return CurrentMode().isVersus && Current.consumeBp > 1; }
bool IsNPCMatch() { return CurrentMode().isVersus && startInfo.Team(startInfo.Right()).isNPC; }
bool IsStampEnable() { return startInfo.matchSetting && setting().StampSenderOn() && setting().StampPanelOn() && !IsNPCMatch(); }

ButtonSpriteChanger::TYPE GetButtonType() { return CurrentMode().isTournament ? ButtonSpriteChanger::TYPE::TOURNAMENT : ButtonSpriteChanger::TYPE::DEFAULT; }
Bgm GetBgmTypePlayBack() { return CurrentMode().music(); }
bool IsDispTips() { return startInfo.matchSetting && setting().TipsOn(); }

std::vector<std::uint32_t> CreateMatchTipsIds() {
    const auto& own = CurrentMode().ownTips;
    return own.empty() ? TipsWindow::CreateMatchTipsIds() : TipsWindow::CreateCustomTipsIds(own, true);
}

std::string GetChatRoomId() { return CurrentMode().chatRoom ? CurrentMode().chatRoom() : std::to_string(Work::User().UserId()); }

std::string GetNoticeMatchBefore() { return CurrentMode().notice(); }
std::string GetTextMatchInfoBottom(SIDE side) { return CurrentMode().belowName ? CurrentMode().belowName(startInfo.Team(side)) : ""; }
bool isDispSideImageMatchBefore() { return CurrentMode().tellsSides().before; }
Color GetBpTextColor() { return CurrentMode().costColor(); }

Routine SetBgMatchBefore() {
    if (const auto show = CurrentMode().showGround) co_await show();
    else BgManager::Instance()->SetBg(BgManager::Id::MatchBefore, true, false);
}

Routine SetBgMatchGetExp() {
    if (const auto show = CurrentMode().showGroundAfter) co_await show();
    else BgManager::Instance()->SetBg(BgManager::Id::Basic, true);
}

// NONE stands for "not set" in the debug value, so that value can't be used to force NONE.
Gap GetGap() { return debugTmPowerGap == Gap::NONE ? CurrentMode().gap() : debugTmPowerGap; }

std::string GetRivision() {
    std::string revision;
    const auto info = engine::Resources::Load<engine::TextAsset>("build_info");
    // Without the asset this is an empty list, the loop has nothing to do and the text stays
    // empty. If several parts have a version_name, the last one counts.
    const Data parts = info ? engine::ParseJson(info->Bytes) : Data::List();
    for (auto& part : parts.As<Data::List>())
        if (const auto name = part.As<Data::Table>().Find("version_name")) revision = name->As<std::string>();
    return revision;
}

bool CheckChallengeTextCardFilter(CSDEF::MATCH::CHALLENGE_CAT target) {
    using enum CSDEF::MATCH::CHALLENGE_CAT;
    // Names the exceptions only: a category that is added later answers true unless it is listed
    // here.
    return target != SERIES_IN_DECK_COUNT && target != TYPE_IN_DECK_COUNT_WIN && target != TYPE_IN_DECK_SKILL_COUNT;
}

}    // namespace MatchDataManager
