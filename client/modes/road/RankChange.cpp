/*
 * Compares the player's rank in the work before and after the last match and stages the
 * difference. OfLastMatch() decides whether there is one to show; Setup() prepares both the film
 * and a plain board, and showBoard() uses the film if it has loaded. The film calls onReached()
 * for its sounds, and the OK button sets _isSeen, for which showBoard() waits. Then, with or
 * without a board, show() gives the rewards and goOn() picks the next scene.
 */
#include "client/modes/road/RankChange.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/rival/RivalMatch.h"
#include "client/modes/road/Road.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/ui/Text.h"

STORED(CR2AfterSeasonBaseObj, _board, _plainBoard, _objOkButton, _before, _after, _imgStageBg)
HANDLERS(CR2AfterSeasonBaseObj, onClickOkNext)

using namespace Qm;
using MatchDataManager::reported;
using Tonvi::AudioManager::Play;

namespace {

// Takes the work as an argument, so that the same choice between event and regular season is made
// for before and after.
auto seasonOf(const WorkData::WorkData& work) {
    const auto road = work.Mode().RoadToGlory();
    return Road::Second.EventFlag ? road.CurrentStageEvent() : road.CurrentStage();
}

// None if no team of the season is the player's.
std::optional<std::uint32_t> rankIn(const WorkData::Mode::RoadToGlory::CurrentStageWork& season) {
    for (const auto team : season.Teams()) if (team.IsPlayer()) return team.Rank();
    return std::nullopt;
}

auto report() { return reported.after.Result().Mode().Rtg().EndMatch(); }

}    // namespace

std::optional<RankChange> RankChange::OfLastMatch() {
    const auto season = seasonOf(reported.before);
    const auto before = rankIn(season), after = rankIn(seasonOf(reported.after));
    // The season is the one from before the match, so SecNo() is that of the match just played.
    const bool isFirst = season.SecNo() == 1;
    // With 10 sections, a match in section 10 shows nothing. In section 4, going from 3 to 3 shows
    // nothing, but 3 to 2 does. In section 1 even an unchanged rank is shown, as it is the first
    // the player gets.
    if (!before || !after || season.SecNo() >= season.Secs().Count() || (!isFirst && before == after)) return std::nullopt;
    // The rank before the first match isn't shown but replaced by 0, which IsUp() takes as a rise.
    return RankChange{isFirst ? 0 : *before, *after};
}

Answer<bool> CR2AfterSeasonBaseObj::Setup() {
    constexpr char BUNDLE[] = "qm/menu/match/cr2/cr2_main_sub";
    constexpr int NO_RANK = 22;                        // the frame for it; each rank has the one after it
    // Hidden before the early return below, so that neither is seen when there is no change.
    _plainBoard->SetActive(false);
    _objOkButton->SetActive(false);
    _change = RankChange::OfLastMatch();
    // No change isn't a failure: the screen still has to give the rewards and go on.
    if (!_change) co_return true;
    const auto [before, after] = *_change;
    ShowSprite(_imgStageBg, co_await TextureLoader::RtGBgAgent::Load(seasonOf(reported.after).StageId()));
    // If the film doesn't load, the setup goes on and showBoard() falls back on the plain board.
    _hasFilm = co_await _board->Load(BUNDLE, "Match_ani_road_rank_vanim", "Match_ani_road_rank_info");
    // Rank 1 stands in frame 2, rank 3 in frame 4. Only the place before can be missing, so the
    // one after needs no such case.
    _board->ShowFrame("_root.mc_num_before", before ? int(before) + 1 : NO_RANK);
    _board->ShowFrame("_root.mc_num_after", int(after) + 1);
    _board->ShowFrame("_root.mc_updown", _change->IsUp() ? "yaji_up" : "yaji_down");
    // Added only where _change has a value, which onReached() relies on.
    _board->Reached.Add({this, &CR2AfterSeasonBaseObj::onReached});
    _before->SetText(before ? std::to_string(before) : "-");
    _after->SetText(std::to_string(after));
    co_return true;
}

// Each step is awaited, so the scene changes only after the last popup.
Routine CR2AfterSeasonBaseObj::show() {
    if (_change) co_await showBoard();
    co_await AfterMatch::ShowRewards(report().WinPtRewardPopup());
    co_await AfterMatch::ShowRewards(report().ScorelessRewardPopup());
    goOn();
}

Routine CR2AfterSeasonBaseObj::showBoard() {
    // The OK button comes after the film has played to its end; without a film it comes at once,
    // along with the plain board.
    if (_hasFilm) co_await _board->Play("rankEnd");
    _plainBoard->SetActive(!_hasFilm);
    _objOkButton->SetActive(true);
    co_await Until([this] { return _isSeen; });
    _objOkButton->SetActive(false);
    _plainBoard->SetActive(false);
    _board->Clear();
}

void CR2AfterSeasonBaseObj::onReached(const std::string& stage) {
    if (stage == "seRankhit01") Play(SoundManager::SE_RTG_RANK_HIT01);
    if (stage == "seNumber01") Play(SoundManager::SE_LB_NUMBER);
    // Both names may come from the same film, so the direction is checked here and only the
    // fitting sound is heard.
    if (stage == "seRankup" && _change->IsUp()) Play(SoundManager::SE_LEVEL_UP);
    if (stage == "seRankdown" && !_change->IsUp()) Play(SoundManager::SE_RM_CHALLENGE_FAIL01);
}

void CR2AfterSeasonBaseObj::onClickOkNext() {
    Play(SoundManager::SE_OK);
    // Doesn't leave the screen by itself: it lets showBoard() go on, and the rewards follow.
    _isSeen = true;
}

// A rival who was met stays known while the season is told of.
void CR2AfterSeasonBaseObj::goOn() {
    using enum SceneManager::Action;
    // Left for home even if another scene comes first, since the wish stays until it is taken.
    Road::Second.ScrollSec[Road::Second.EventFlag] = true;
    // 0 stands for no rival. Outside the running rival event the id in the report is ignored.
    const auto rival = RivalMatchDataManager::GetEventState() == EventCommon::State::Event ? report().RivalMatchEnemyId() : 0;
    if (rival) RivalMatchDataManager::EncountRivalId = rival;
    // The result of the season goes before the rival; only without either does the way lead
    // straight home.
    if (report().LastResult().Exists()) go(Ahead, SceneNames::kCR2SeasonResult);
    else if (rival) go(Ahead, SceneNames::kRivalMatchEncountRival);
    else go(Follow, SceneNames::kCR2Home);
}
