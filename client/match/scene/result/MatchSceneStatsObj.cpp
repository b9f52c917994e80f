/*
 * Builds the pages of player statistics that follow a match. Init lets every page make its own
 * rows from the left team's results, then tells the snapping scroll view how many pages there are
 * and opens the first. A page copies its template row for each player who took part, and the row
 * fills in whatever texts and pictures its layout has. The buttons for the two pages go through
 * turnTo.
 */
#include "client/match/scene/result/MatchSceneStatsObj.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/widgets/lists/SnapScrollRect.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/match/setup/MatchQueries.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace MatchScene {

using namespace Qm::TextureLoader;
using MatchDataManager::PlayerResult;

STORED(MatchSceneStatsElementObj, _CardView, _ImagePos, _ImageRank, _TextName, _TextEP, _TextCounts, _ObjBgEven)
STORED(MatchSceneStatsPageObj, _ObjContent, _ObjElement, _TextEPTotal)
STORED(MatchSceneStatsObj, _Pages, _Snap, _ButtonSpriteChanger)
HANDLERS(MatchSceneStatsObj, OnClickButtonOK, OnClickButtonToEP, OnClickButtonToDetail)

void MatchSceneStatsElementObj::SetUp(const PlayerResult& player, int no) {
    constexpr std::uint32_t MEDALS = 3;
    const auto& stats = player.stats;
    // Rows are numbered from 1, so the second, fourth and so on get the darker or lighter ground
    // that tells neighbours apart.
    _ObjBgEven->SetActive(no % 2 == 0);
    _CardView->SetMasterCard(player.cardId, player.isKira);
    // This and the next three parts may be absent from a page's layout, hence the tests.
    if (_TextName) _TextName->SetText(Qm::MasterData::Card[player.cardId].CardFullName());
    if (_TextEP) _TextEP->SetText(std::to_string(stats.uExcitement));
    if (_ImagePos) Qm::ShowPicture(_ImagePos, CardRole4IconAgent::Load(player.role4));
    if (_ImageRank) {
        // A rank of 0 gets no medal; 1 to 3 do. The icon is loaded just for those ranks.
        const bool hasMedal = player.rankEp > 0 && player.rankEp <= MEDALS;
        _ImageRank->Owner()->SetActive(hasMedal);
        if (hasMedal) Qm::ShowPicture(_ImageRank, MatchEpRankIconAgent::Load(player.rankEp));
    }
    // The order has to match that of _TextCounts in the layout. Goals come from the player's
    // result, not from his stats, and tackles include chasing.
    const int counts[]{stats.uSkill, player.score, stats.uShoot, stats.uAssist, stats.uPasscut, stats.uTackle + stats.uChasing, stats.uSave};
    // Stops at the shorter of the two lists, so a layout may have fewer texts, or none. Counts
    // other than 0 are coloured.
    for (std::size_t i = 0; i < std::min(_TextCounts.size(), std::size(counts)); ++i)
        _TextCounts[i]->SetText(Format(counts[i] ? "<color=#ffcc00>{0}</color>" : "{0}", counts[i]));
}

void MatchSceneStatsPageObj::SetUp() {
    using enum CSDEF::MATCH::HALF;
    int rows = 0;
    std::uint32_t total = 0;
    for (auto& player : MatchDataManager::resultInfo.Team(MatchDataManager::startInfo.Left()).playerStats) {
        if (player.stats.uPlayInHalf == NONE || player.stats.uPlayInHalf == END) continue;         // he hasn't played
        const auto row = Spawn(*_ObjElement->Owner(), _ObjContent)->Get<MatchSceneStatsElementObj>();
        // The copy is switched on itself, so the template may stay hidden in the layout.
        row->Owner()->SetActive(true);
        row->SetUp(player, ++rows);
        // Summed over the rows shown, so the total agrees with what can be seen on the page.
        total += player.stats.uExcitement;
    }
    if (_TextEPTotal) _TextEPTotal->SetText(std::to_string(total));
}

Routine MatchSceneStatsObj::Init(Config config) {
    co_await MatchSceneObj::Init(std::move(config));
    _ButtonSpriteChanger->SetSprite(MatchDataManager::GetButtonType());
    for (const auto page : _Pages) page->SetUp();
    // The number of pages is set before one is chosen.
    _Snap->SetMaxPageH(int(_Pages.size()));
    _Snap->SetPageIndexH(0, true);
}

// Does nothing once the scene is over, not even the sound.
void MatchSceneStatsObj::turnTo(int page) {
    if (IsOver()) return;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
    _Snap->SetPageIndexH(page, false);
}

}    // namespace MatchScene
