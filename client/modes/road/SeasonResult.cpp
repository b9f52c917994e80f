/*
 * Shows how a season has ended on either road and leads on from there. Setup() fills in the
 * player's figures and the table beforehand; begin() then runs the champion's film, if he came
 * first, and the board after it. OK or the back button starts confirm(), which shows the rewards
 * and a newly opened stage and leaves through goOn(), where the roads differ. Both begin() and
 * confirm() hold _busy, so OK and the ranking react only between them.
 */
#include "client/modes/road/SeasonResult.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/road/Road.h"
#include "client/modes/road/SeasonTable.h"
#include "client/modes/road/Seasons.h"
#include "client/net/HxTime.h"
#include "client/platform/AchievementManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Text.h"

STORED(SeasonResult, _imgVictoryAnime, _objButtonVictoryOk, _objVanimVictory, _objVanimBg, _psKamiFubuki, _board, _imgPopUpOpenLeague, _txtWinPoint, _txtWin, _txtDraw, _txtLose,
       _txtGoalDiff, _table)
HANDLERS(SeasonResult, onClickVanimVictoryOk, onClickRanking, onClickOk)

using namespace Qm;
using WorkData::Work;
using Action = SceneManager::Action;
using Tonvi::AudioManager::Play;
using Sounds = std::pair<std::string_view, const char*>;

namespace {

constexpr char FILMS[] = "qm/menu/match/cr2/cr2_main_sub";

auto endOfMatch() { return MatchDataManager::reported.after.Result().Mode().Rtg().EndMatch(); }

}    // namespace

Answer<bool> SeasonResult::Setup() {
    const auto season = road().CurrentStage();
    const auto team = RoadSeasons::OwnTeam(season);
    for (auto& [text, number] : {std::pair{_txtWinPoint, team.WinPt()}, {_txtWin, team.WinCnt()}, {_txtDraw, team.DrawCnt()}, {_txtLose, team.LoseCnt()}}) text->SetText(std::to_string(number));
    _txtGoalDiff->SetText(SeasonTable::Difference(team.GoalDiff()));
    _table->Setup(season, ownName());
    _objVanimVictory->Reached.Add({this, &SeasonResult::onChampionEvent});
    _objVanimBg->Reached.Add({this, &SeasonResult::onBoardEvent});
    for (auto& part : {_board, _imgPopUpOpenLeague, _objButtonVictoryOk, _psKamiFubuki}) part->SetActive(false);
    // This object's being on is also the state of the film: begin() plays it only if it's on, and
    // celebrate() waits until it goes off.
    _imgVictoryAnime->SetActive(team.Rank() == 1);
    co_return true;
}

Routine SeasonResult::begin() {
    const auto busy = _busy.Take();
    if (_imgVictoryAnime->IsOn()) co_await celebrate();
    _board->SetActive(true);
    co_await _objVanimBg->Load(FILMS, "Match_ani_road_light01_vanim", "Match_ani_road_light01_info");
    // The places of the digits belong to the film, so it has to be loaded before the rank can be
    // set.
    showRank(RoadSeasons::OwnTeam(road().CurrentStage()).Rank());
}

// ---- The champion --------------------------------------------------------------------------------------------------

Routine SeasonResult::celebrate() {
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::RtgVictory);
    // Without its film there would be no button to press, and the wait below would never end. So
    // the picture is turned off and begin() goes on to the board.
    if (!co_await _objVanimVictory->Load(FILMS, "Match_ani_road_prize01_vanim", "Match_ani_road_prize01_info")) co_return _imgVictoryAnime->SetActive(false);
    _objVanimVictory->SetPicture("champion_emblem", co_await TextureLoader::LoadPicture<Texture>(TextureLoader::EmblemAgent::Find(Work::User().Team().EmblemId(), TextureLoader::EmblemAgent::Form::EXTRA_LARGE)));
    co_await _objVanimVictory->Play("prizeEnd");
    _objButtonVictoryOk->SetActive(true);
    co_await Until([this] { return !_imgVictoryAnime->IsOn(); });
    // congStrt has started the cheering as a loop, so it would go on over the board.
    Tonvi::AudioManager::StopLabel(SoundManager::SE_GC_GHEER1_LOOP);
}

void SeasonResult::onChampionEvent(const std::string& event) {
    // An event may stand here more than once: whiteStrt starts two sounds. That's why the loop
    // below doesn't stop at the first match.
    constexpr Sounds SOUNDS[]{{"prizeStrt", SoundManager::SE_LB_RUN2}, {"whiteStrt", SoundManager::SE_GC_FLASH1}, {"whiteStrt", SoundManager::SE_GC_GHEER2}, {"winnerStrt", SoundManager::SE_GC_FLY1},
                              {"winnerRvrs", SoundManager::SE_GC_MOVE1}, {"congStrt", SoundManager::SE_GC_ITEM_GET1}, {"congStrt", SoundManager::SE_GC_GHEER1_LOOP}};
    for (auto& [name, sound] : SOUNDS) if (event == name) Play(sound);
    if (event == "congStrt") _psKamiFubuki->SetActive(true);
}

// It doesn't ask IsBusy() as the other buttons do: begin() is still holding _busy here, and the
// film could never be left.
void SeasonResult::onClickVanimVictoryOk() {
    Play(SoundManager::SE_OK);
    _imgVictoryAnime->SetActive(false);
}

// ---- The board -----------------------------------------------------------------------------------------------------

void SeasonResult::onBoardEvent(const std::string& event) {
    constexpr Sounds SOUNDS[]{{"seTyping01", SoundManager::SE_RTG_TYPING01}, {"seTxtOpn01", SoundManager::SE_RTG_TYPING02}, {"seRnkOpn01", SoundManager::SE_RTG_RANK_HIT01}, {"seRnkLight01", SoundManager::SE_RTG_RANK_FLASH01}};
    if (_isConfirmed && event == "seRnkLight01") return;    // it flashes again and again
    for (auto& [name, sound] : SOUNDS) if (event == name) Play(sound);
}

// A single digit has its own place between the other two.
void SeasonResult::showRank(std::uint32_t rank) {
    // Rank 7 shows frame 8 in keta_1 and leaves the other two at 11. Rank 12 leaves keta_1 empty
    // and shows frame 3 in keta_2 for the units and frame 2 in keta_3 for the tens.
    constexpr int FIRST_DIGIT = 1, EMPTY = 11;             // frames of a place
    const bool hasTwo = rank >= 10;
    const int units = int(rank % 10) + FIRST_DIGIT, tens = int(rank / 10 % 10) + FIRST_DIGIT;
    _objVanimBg->ShowFrame("_root.keta_1", hasTwo ? EMPTY : units);
    _objVanimBg->ShowFrame("_root.keta_2", hasTwo ? units : EMPTY);
    _objVanimBg->ShowFrame("_root.keta_3", hasTwo ? tens : EMPTY);
}

void SeasonResult::onClickRanking() {
    if (!IsBusy()) _table->Show();
}

void SeasonResult::onClickOk() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    Start(confirm());
}

Routine SeasonResult::confirm() {
    // Held until goOn() is through, so that a second tap on OK doesn't show the rewards twice.
    const auto busy = _busy.Take();
    const auto result = endOfMatch();
    const bool isEvent = road().EventFlag;
    _isConfirmed = true;
    co_await AfterMatch::ShowRewards(result.VictoryRewardPopup(), true);
    co_await AfterMatch::ShowRewards(result.StageClearRewardPopup());
    const auto stage = Work::Mode().RoadToGlory().Stages()[result.LastResult().StageId()];
    // In an event, the stage just played may have gone or reached its end by now, and then no new
    // one is announced. Outside events its end doesn't count.
    const bool isOver = isEvent && (!stage.Exists() || stage.EndDt() <= HxTime::GetNowJST());
    if (const auto unlocked = result.StageUnlockPopup(); unlocked.Exists() && !isOver) {
        constexpr double FANFARE = 0.2;
        _imgPopUpOpenLeague->SetActive(true);
        if (!isEvent) AchievementManager::Report(Constants::Achievement::CATEGORY::RTG_STAGE);
        Tonvi::AudioManager::Play(SoundManager::SE_GAME_CLEAR, FANFARE);
        co_await DialogManager::Instance()->Ask({.message = unlocked.Message(), .title = unlocked.Title(), .backKey = 0});
        // On the second road, the list of stages takes this flag when it's next set up, hides the
        // new stage and then unlocks it before his eyes. Event and ordinary play have a flag each.
        road().ScrollSecStage[isEvent] = true;
    } else {
        Play(SoundManager::SE_OK);
    }
    goOn(result.LastResult().Rank());
}

// ---- The roads -----------------------------------------------------------------------------------------------------

struct CR2SeasonResultBaseObj : SeasonResult {
    COMPONENT(CR2SeasonResultBaseObj, SeasonResult)

    Road& road() const override { return Road::Second; }
    std::string ownName() const override { return Work::User().UserName(); }
    void goOn(std::uint32_t rank) override {
        // Only the champion goes back to choose a stage; from the second rank down it's game over.
        if (rank <= 1) go(Action::Follow, SceneNames::kCR2SelectLeague);
        else go(Action::Ahead, SceneNames::kCR2GameOver);
    }
};

struct CRSeasonResultBaseObj : SeasonResult {
    COMPONENT(CRSeasonResultBaseObj, SeasonResult)

    Road& road() const override { return Road::First; }
    std::string ownName() const override { return Work::User().Team().TeamName(); }
    void goOn(std::uint32_t) override { go(Action::Ahead, SceneNames::kCRAfterAddTotalEP); }
};

STORED(CR2SeasonResultBaseObj)
STORED(CRSeasonResultBaseObj)
