/*
 * Fills the plates and rows of the rival screens from values its callers hand in. The team plate,
 * the mission row and the treasure line don't depend on each other. A mission row also keeps the
 * points it was set up with, so its owner can read them afterwards, and it is hidden and shown by
 * its alpha apart from being filled. Parts tested for null may be left out of a layout.
 */
#include "client/modes/rival/RivalPlates.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/Challenges.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/modes/ep/StrongBoxes.h"
#include "client/modes/rival/RivalMatch.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

STORED(RivalMatchTeamInfoObj, _emblem, _teamName, _teamLv, _teamBonus, _state)
STORED(RivalMatchMissionInfo, _imgSelDifficult, _txtMissionDetail, _txtMissionPt, _cgMissionItem, _tmMissionItem, _objImageFailed)
STORED(RivalMatchTreasureTextInfo, _txtItemName, _txtItemSend)

using namespace Qm;

void RivalMatchTeamInfoObj::Show(const DataTeam& team) {
    // The bonus mark wins over the level: rivalLv 12 with isBonus set gives an empty level text,
    // hides the level's parent and shows the bonus.
    const bool hasLevel = team.rivalLv && !team.isBonus;
    _teamName->SetText(team.teamName);
    if (_teamLv) _teamLv->SetText(hasLevel ? Format("LV.{0}", team.rivalLv) : "");
    if (_teamLv) _teamLv->Owner()->Parent()->SetActive(hasLevel);
    if (_teamBonus) _teamBonus->SetActive(team.isBonus);
    // A home team without a level doesn't count as missing, so the mark is for the away side
    // alone.
    if (_state) _state->SetActive(team.side == CSDEF::TEAM::SIDE::AWAY && !hasLevel && !team.isBonus);
    _emblem->Owner()->SetActive(team.emblemId != 0);
    if (team.emblemId) ShowPicture(_emblem, TextureLoader::EmblemAgent::Load(team.emblemId, true));
}

void RivalMatchMissionInfo::SetupMissionInfo(std::uint32_t missionId, bool isClear) {
    // The table is asked even for mission 0, so each use of the result below has to test missionId
    // first.
    const auto mission = MasterData::RivalMatchChallenge[missionId];
    _point = missionId && isClear ? std::uint32_t(mission.Point()) : 0;
    // Modes count from 1 and pictures from 0: mode 3 selects picture 2. An empty row passes -1.
    _imgSelDifficult->SetValue(missionId ? int(CSDEF::RIVAL_MATCH::MODE(mission.Mode())) - 1 : -1);
    _txtMissionDetail->SetText(missionId ? ChallengeText(mission) : "");
    _txtMissionPt->SetText(missionId && isClear ? Format("{0} {1}", _point, RivalMatchDataManager::RIVAL_POINT_UNIT) : "");
    if (_objImageFailed) _objImageFailed->SetActive(missionId && !isClear);
}

void RivalMatchMissionInfo::Hide() { _cgMissionItem->SetAlpha(0); }

// The row becomes visible at once where there is no tween to run.
void RivalMatchMissionInfo::Appear() {
    _cgMissionItem->SetAlpha(1);
    if (_tmMissionItem) _tmMissionItem->Run(true, true);
}

void RivalMatchTreasureTextInfo::Setup(const StrongBoxes::Drawn& drawn) {
    _txtItemName->SetText(drawn.reward.GetRewardName(true));
    _txtItemSend->SetText(TextResources::GetText(drawn.reward.IsMail ? "TXT_RIVALM__00035" : "TXT_RIVALM__00036"));
}
