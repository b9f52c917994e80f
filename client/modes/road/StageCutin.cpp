/*
 * Plays the presentation of a stage: Show fills the stage name, the background and one band per
 * team, then switches its object on and waits. OnShown makes the tap area available, and
 * OnClickNext sets the flag that ends the wait. Pictures are awaited before the object becomes
 * active, so the film doesn't begin with gaps.
 */
#include "client/modes/road/StageCutin.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/master/ExMasterLeagueTeam.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Stage.h"
#include "client/modes/road/Seasons.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(StageCutinTeam, _band, _bandEnd, _emblem, _emblemBehind, _name)
STORED(CR2SelectLeagueCutinObj, _imgStageBg, _txtStageName, _teams, _tapScreen)
HANDLERS(CR2SelectLeagueCutinObj, OnShown, OnClickNext)

using namespace Qm;

// Who isn't a club of the league keeps the band as it's drawn.
Routine StageCutinTeam::Setup(std::uint32_t npcId) {
    // The emblem id is also the key into the league teams, so it decides both picture and colours.
    const std::uint32_t emblemId = MasterData::Npc[MasterData::RgNpc[npcId].NpcDeckId()].NpcEmblemId();
    _name->SetText(RoadSeasons::TeamName(npcId));
    if (MasterData::LeagueTeam.Exists(emblemId)) {
        const auto club = MasterData::LeagueTeam[emblemId];
        _band->SetColor(ExMasterLeagueTeam::GetTeamColor(club));
        _bandEnd->SetColor(ExMasterLeagueTeam::GetTeamSubColor(club));
    }
    const auto emblem = co_await TextureLoader::EmblemAgent::Load(emblemId, true);
    for (auto& image : {_emblem, _emblemBehind}) ShowSprite(image, emblem);
}

Routine CR2SelectLeagueCutinObj::Show(WorkData::Mode::RoadToGlory::CurrentStageWork season) {
    _txtStageName->SetText(MasterData::RgStage[season.StageId()].StageName());
    ShowSprite(_imgStageBg, co_await TextureLoader::RtGBgAgent::Load(season.StageId()));
    auto place = _teams.begin();
    // The place moves on only for a team with an id, so gaps close up: ids 5, 0, 7 fill the first
    // two bands. Teams beyond the last band are dropped.
    for (const auto team : season.Teams())
        if (team.NpcId() && place != _teams.end()) co_await (*place++)->Setup(team.NpcId());
    for (; place != _teams.end(); ++place) (*place)->Owner()->SetActive(false);
    // Must be reset before the wait below; a flag left from an earlier showing would end it at
    // once.
    _isShown = _isLeft = false;
    _tapScreen->SetActive(false);
    Owner()->SetActive(true);                          // its film begins
    Tonvi::AudioManager::Play(SoundManager::SE_RTG_STAGE_START);
    co_await Until([this] { return _isLeft; });
}

void CR2SelectLeagueCutinObj::OnShown() {
    _isShown = true;
    _tapScreen->SetActive(true);
}

void CR2SelectLeagueCutinObj::OnClickNext() {
    if (!_isShown) return Log("まだアニメーション中");
    // A second tap finds the flag set, so the sound isn't repeated.
    if (std::exchange(_isLeft, true)) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
}
