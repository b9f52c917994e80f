/*
 * Lists the opponents of one stage with their strength, stars and rewards, and leads from a click
 * to the match. Setup settles the stage in CRDataManager::SelectStageId, and the click handlers
 * read it there again, so it has to run first. It also picks out a newly reached opponent, hides
 * its row and collects it in _new. The handlers ignore clicks while the screen is busy.
 */
#include "client/modes/road/ChampRoadHome.h"

#include "client/assets/Assets.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/setup/Teams.h"
#include "client/modes/road/Challenges.h"
#include "client/modes/road/ChampRoad.h"
#include "client/modes/road/Road.h"
#include "client/modes/road/RoadReward.h"
#include "client/net/HxTime.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(CRHomeMatchInfo, _txtStage, _txtRivalTeamName, _txtTeamParam, _imgRivalTeamEmblem, _objChallengeStars, _imgClear, _imgComplete, _completeReward, _objButton, _objChallengeInfoButton)
STORED(CRHomeBaseObj, _row, _objTextStage, _objTextMatchNum, _objTextConsumeGp, _imgStageEmblem, _challenges, _btnNextOpen)
HANDLERS(CRHomeBaseObj, OnClickNextOpen)

using namespace Qm;
using WorkData::Work;

void CRHomeMatchInfo::Setup(std::uint32_t stageId, const WorkData::Mode::Cm::SecWork& section) {
    const auto npc = MasterData::CmNpc[section.NpcId()];
    const auto team = MatchDataManager::TeamOfNpc(npc.CmNpcDeckId());
    _txtStage->SetText(Format("ステージ：{0}-{1}", stageId, section.SecNo()));
    _txtRivalTeamName->SetText(team.teamName);
    _txtTeamParam->SetText(std::to_string(LocalCardData::TotalOf(team.deckInfo.Params)));
    ShowPicture(_imgRivalTeamEmblem, TextureLoader::EmblemAgent::Load(team.emblemId, true));
    // Challenges are numbered from 1 and stars from 0, so the first star shows challenge 1.
    for (std::size_t i = 0; i < _objChallengeStars.size(); ++i) _objChallengeStars[i]->SetActive(section.Challenges()[i + 1].Value());
    _imgComplete->SetActive(section.IsComplete());
    // The two marks exclude each other: a section that is both finished and complete shows only
    // the one for complete.
    _imgClear->SetActive(section.IsFinished() && !section.IsComplete());
    _completeReward->Show(npc.CmCompleteRewardId(), section.IsComplete());
}

Road& CRHomeBaseObj::road() const { return Road::First; }

// After a match that was gone on with, it's the stage of that match. Who comes from elsewhere sees the last one.
Answer<bool> CRHomeBaseObj::Setup() {
    // It's a reference, so a stage found by the fallbacks below is also stored as the shared
    // choice, which the handlers and Play depend on.
    std::uint32_t& id = CRDataManager::SelectStageId;
    if (!id && MatchDataManager::GetMatchType() == CSDEF::MATCH::TYPE::CHAMP_ROAD) id = MatchDataManager::Current.matchId;
    // Each stage overwrites the one before, so the last in the list remains.
    if (!id) for (const auto stage : Work::Mode().Cm().Stages()) id = stage.StageId();
    const auto stage = Work::Mode().Cm().Stages()[id];
    // During the event, a stage that has ended is refused; the very moment of its end already
    // counts as over.
    if (road().EventFlag && stage.EndDt() <= HxTime::GetNowJST()) co_return false;

    // There's one flag for the ordinary road and one for the event; the bool serves as the index.
    bool isRevealing = road().ScrollSecStage[road().EventFlag];
    int won = 0;
    for (const auto& section : fromTheLast(stage.Secs(), &WorkData::Mode::Cm::SecWork::SecNo)) {
        const std::uint32_t npcId = section.NpcId(), number = section.SecNo();
        const auto row = add(_row);
        row->Setup(id, section);
        // Number and opponent are captured by value, because the section belongs to a list that is
        // gone when the click comes.
        row->_objButton->Clicked.Add({this, [=, this] { onClickSelectNpc(npcId, number); }});
        row->_objChallengeInfoButton->Clicked.Add({this, [=, this] { onClickChallenge(number); }});
        won += section.IsFinished();
        // Finished sections leave the flag alone, and the first unfinished one from the top uses
        // it up. With sections 4 to 1 and only 4 unfinished, row 4 is hidden and noted as new; any
        // further unfinished one is shown as usual.
        if (section.IsFinished() || !std::exchange(isRevealing, false)) continue;
        // Clears the flags of both roads' modes at once, so the next visit doesn't reveal the row
        // again.
        road().ScrollSecStage = {};
        // The very first opponent stays in sight, though the flag is spent on it.
        if (number == 1) continue;
        row->Hide();
        _new.push_back(row);
    }
    _objTextStage->SetText(CRDataManager::GetStageName(id));
    _objTextMatchNum->SetText(Format("<color=#ffc53d>{0}</color><size=28>/{1}</size>", won, CRDataManager::CountOpponents(id)));
    _objTextConsumeGp->SetText(std::to_string(CRDataManager::GetConsumeGp(id)));
    ShowPicture(_imgStageEmblem, Assets::Load<Sprite>(Format("packdata/cm_stage_bg_panel/panel_{0:D4}", id), Format("Cm_bg_panel_stage_{0:D4}_etc", id), true));
    if (CRDataManager::HasCampaigns(id)) showCampaigns();
    // An empty hint turns the button off, so its handler has a text to show whenever it can be
    // clicked.
    _btnNextOpen->SetInteractable(!CRDataManager::NextStageHint(id).empty());
    co_return true;
}

void CRHomeBaseObj::onClickSelectNpc(std::uint32_t npcId, std::uint32_t section) {
    if (IsBusy()) return;
    // The hold on _busy is kept in a member, since a local one would end with this call, before
    // the scene has changed.
    _leaving = _busy.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_SELECT);
    CRDataManager::Play(section, npcId);
}

void CRHomeBaseObj::onClickChallenge(std::uint32_t section) {
    // The section is looked up anew by its number, so the window shows the progress as it is at
    // the click.
    if (!IsBusy()) _challenges->Show(Work::Mode().Cm().Stages()[CRDataManager::SelectStageId].Secs()[section]);
}

void CRHomeBaseObj::OnClickNextOpen() {
    if (!IsBusy()) road().ShowHint(CRDataManager::NextStageHint(CRDataManager::SelectStageId));
}
