/*
 * Plays the season's films: the opening, the champion, and the teams that go up and down.
 * PravelFilm switches the stage on when the scene has come in and starts the film's play(), which
 * ends by going on: from the champion to the grade-up, from that and the opening to the main
 * screen. Setup has to fill texts and pictures before. Champion and grade-up take their rows from
 * replaceRanking, and their Setup answers false if these lack what the film needs.
 */
#include "client/modes/pravel/PravelFilms.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/MaskedMultiTexComponent.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Texts.h"
#include "client/master/ExMasterLeagueTeam.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/modes/common/TapToSkip.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(PravelAnimSoundController)
HANDLERS(PravelAnimSoundController, GradeUp_SE_1, GradeUp_SE_2, GradeUp_SE_3, Opening_SE_1, Opening_SE_2, Opening_SE_3, Opening_SE_4, Champ_SE_1, Champ_SE_2, Champ_SE_3, Champ_SE_4, Champ_SE_5)
STORED(PravelFilm, _stage)
STORED(PravelOpeningBaseObj, _txtYear, _txtMonth)
STORED(PravelChampionBaseObj, _txtTeamName, _txtUserName, _txtMatchResult, _imgTeamEmb, _imgClubColor, _imgChampEmb, _imgTap, _particles, _tap, _gleam)
STORED(PravelGradeUpRankingObj, _txtRank, _txtTeamName, _imgTeamEmb, _imgOverGray)
STORED(PravelGradeUpAnimObj, _grade, _txtGrade, _txtTeamName, _imgTeamEmb)
STORED(PravelGradeUpBaseObj, _rankObjList, _gradeUpTeamObjList, _gradeUpAnimObj)

using namespace Qm;
using CSDEF::PRAVEL::DIV;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work, WorkData::Mode::Pravel::ReplaceRankingWork;
using Action = SceneManager::Action;

// ---- Sounds --------------------------------------------------------------------------------------------------------

void PravelAnimSoundController::GradeUp_SE_1() { Play(SoundManager::SE_RTG_RANK_FLASH01); }
void PravelAnimSoundController::GradeUp_SE_2() { Play(SoundManager::SE_LB_SENSE); }
// IsGradeUp is set by PravelGradeUpAnimObj::SetUp before its object is switched on, so the cheer
// sounds only for a team that goes up.
void PravelAnimSoundController::GradeUp_SE_3() { if (IsGradeUp) Play(SoundManager::SE_GC_GHEER2); }
void PravelAnimSoundController::Opening_SE_1() { Play(SoundManager::SE_RM_FIRE01), Play(SoundManager::SE_TM_FIREWORKS01); }
void PravelAnimSoundController::Opening_SE_3() { Play(SoundManager::SE_GC_MOVE1); }
void PravelAnimSoundController::Opening_SE_4() { Play(SoundManager::SE_GC_FLASH1); }
void PravelAnimSoundController::Champ_SE_1() { Play(SoundManager::SE_LB_KIRA2); }
void PravelAnimSoundController::Champ_SE_2() { Play(SoundManager::SE_RTG_RANK_HIT01); }
void PravelAnimSoundController::Champ_SE_3() { Play(SoundManager::SE_GC_MOVE1); }
void PravelAnimSoundController::Champ_SE_4() { Play(SoundManager::SE_GC_FLASH1); }
void PravelAnimSoundController::Champ_SE_5() { Play(SoundManager::SE_LB_CUTIN), Play(SoundManager::SE_GC_GHEER2); }

namespace {

std::string nameOfClub(std::uint32_t clubId) { return MasterData::LeagueTeam.Exists(clubId) ? std::string(MasterData::LeagueTeam[clubId].TeamName()) : ""; }

// Of both divisions, by their ranks. Empty if the season isn't over, or the server doesn't tell.
Answer<std::vector<ReplaceRankingWork>> replaceRanking() {
    std::vector<ReplaceRankingWork> rows;
    if (Work::Mode().Pravel().State().State() != CSDEF::PRAVEL::STATE::FINISHED) co_return rows;
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Pravel::GetReplaceRanking{});
    if (reply.HasError) co_return rows;
    for (const auto row : DeepCopy(Work::Result().Mode().Pravel().GetReplaceRanking()).ReplaceRankings()) rows.push_back(row);
    // The ranks of both divisions stand mixed after this, but within each they're in order, which
    // lets the grade-up film use an index as rank - 1.
    std::ranges::sort(rows, {}, &ReplaceRankingWork::Rank);
    co_return rows;
}

}    // namespace

void PravelFilm::OnAppearSceneEnd() {
    _stage->SetActive(true);
    Start(play());
}

// ---- The opening ---------------------------------------------------------------------------------------------------

Answer<bool> PravelOpeningBaseObj::Setup() {
    const DateTime time = Work::Mode().Pravel().Schedule().GuiOpenTime();
    for (auto year : _txtYear) year->SetText(Util::GetDateString(time, "yyyy"));
    for (auto month : _txtMonth) month->SetText(Format(GetText("TXT_PRAVEL__00013"), Util::GetDateString(time, "MMM")));
    co_return true;
}

Routine PravelOpeningBaseObj::play() {
    // The time alone ends the film; nothing asks the stage whether it's done.
    co_await Seconds(10);
    go(Action::Follow, SceneNames::kPravelMain);
}

// ---- The champion --------------------------------------------------------------------------------------------------

Answer<bool> PravelChampionBaseObj::Setup() {
    const auto rows = co_await replaceRanking();
    const auto champion = std::ranges::find_if(rows, [](auto& row) { return DIV(row.Division()) == DIV::P1 && row.Rank() == 1; });
    // The film is for the champion in person: with another user first, or without rows, there's
    // nothing to show.
    if (champion == rows.end() || champion->UserId() != Work::User().UserId()) co_return false;
    const std::uint32_t club = champion->ClubId();
    _txtTeamName->SetText(nameOfClub(club));
    _txtUserName->SetText(champion->UserName());
    _txtMatchResult->SetText(Format("{0}勝{1}負{2}分　勝ち点{3}", champion->WinCnt(), champion->LoseCnt(), champion->DrawCnt(), champion->WinPt()));
    // Without the club in the master data the colours stay as they are. A badge id of 0 below
    // leaves its picture alone, too.
    if (MasterData::LeagueTeam.Exists(club)) {
        const Color color = ExMasterLeagueTeam::GetTeamColor(MasterData::LeagueTeam[club]);
        _imgClubColor->SetColor(color);
        for (auto particles : _particles) particles->SetColor(color);
    }
    ShowSprite(_imgTeamEmb, co_await TextureLoader::EmblemAgent::Load(club, true));
    if (const auto badge = Work::User().Team().BadgeId()) ShowSprite(_imgChampEmb, co_await TextureLoader::BadgeAgent::Load(badge, true));
    co_return true;
}

// It runs over it again and again.
Routine PravelChampionBaseObj::gleam() {
    constexpr float LAPS = 0.4f;                       // a second
    // Goes by time, not by frames: at 60 frames a second each one moves it 0.4 / 60, about 0.0067.
    // The loop has no end of its own.
    for (;; co_await NextFrame) _gleam->SubTexOffset.x -= LAPS * float(World::Delta());
}

Routine PravelChampionBaseObj::play() {
    constexpr double PAUSE = 1;
    Start(gleam());
    // Waiting for the tap starts only once its picture is fully opaque.
    co_await Until([this] { return _imgTap->GetColor().a >= 1; });
    co_await _tap->WaitForTap();
    co_await Seconds(PAUSE);
    go(Action::Ahead, SceneNames::kPravelGradeUp);
}

// ---- Up and down ---------------------------------------------------------------------------------------------------

Routine PravelGradeUpRankingObj::SetUp(int rank, std::uint32_t clubId) {
    _txtRank->SetText(std::to_string(rank));
    _txtTeamName->SetText(nameOfClub(clubId));
    ShowSprite(_imgTeamEmb, co_await TextureLoader::EmblemAgent::Load(clubId, false));
}

Routine PravelGradeUpRankingObj::GrayOut() {
    constexpr float LIMIT = 128 / 255.f, STEP = 32 / 255.f;
    // From 0 the alpha goes to 32, 64, 96, 128 and, as 128 still passes the test, 160 of 255: five
    // steps, one a frame.
    for (Color color = _imgOverGray->GetColor(); color.a <= LIMIT; co_await NextFrame) {
        color.a += STEP;
        _imgOverGray->SetColor(color);
    }
}

Routine PravelGradeUpAnimObj::SetUp(bool isGradeUp, std::uint32_t clubId) {
    PravelAnimSoundController::IsGradeUp = isGradeUp;
    _grade->SetValue(isGradeUp);
    _txtGrade->SetText(GetText(isGradeUp ? "TXT_PRAVEL__00022" : "TXT_PRAVEL__00023"));
    _txtTeamName->SetText(nameOfClub(clubId));
    ShowSprite(_imgTeamEmb, co_await TextureLoader::EmblemAgent::Load(clubId, true));
}

Answer<bool> PravelGradeUpBaseObj::Setup() {
    constexpr std::size_t FIRST_SHOWN = 9;
    for (auto& row : co_await replaceRanking()) {
        if (DIV(row.Division()) == DIV::P1) _first.push_back(row.ClubId());
        else if (row.NextDivision() != row.Division()) _rising.push_back(row.ClubId());
    }
    // play() needs at least two who rise and a row for each of them, and the table must reach down
    // to the last row shown; otherwise the answer is false.
    if (_first.size() < FIRST_SHOWN + _rankObjList.size() || _rising.size() < 2 || _rising.size() > _gradeUpTeamObjList.size()) co_return false;
    // The list shows the table from rank 10 on: row 0 takes _first[9] and the number 9 + 0 + 1 =
    // 10.
    for (std::size_t i = 0; i < _rankObjList.size(); ++i) co_await _rankObjList[i]->SetUp(int(FIRST_SHOWN + i) + 1, _first[FIRST_SHOWN + i]);
    for (std::size_t i = 0; i < _rising.size(); ++i) {                         // in the places of those who drop out
        // With nine rows and two rising, i = 0 gives 9 - 2 + 0 = 7, the row of rank 17, and i = 1
        // gives the last one, rank 18.
        const auto row = _gradeUpTeamObjList[i], fallen = _rankObjList[_rankObjList.size() - _rising.size() + i];
        row->Owner()->Place().SetAnchoredPosition(fallen->Owner()->Place().AnchoredPosition());
        co_await row->SetUp(int(i) + 1, _rising[i]);
    }
    co_return true;
}

// With three who come up, the sixteenth has lost its place, too. Else it turns once and stays.
Routine PravelGradeUpBaseObj::play() {
    constexpr double NEXT_IN = 0.05, NEXT_OUT = 0.3, PAUSE = 0.3;
    constexpr std::size_t SIXTEENTH = 15;
    Play(SoundManager::SE_RM_WHOOSH01);
    co_await Seconds(PAUSE);
    for (auto row : _rankObjList) {
        Start(slideIn(row->Owner()));
        co_await Seconds(NEXT_IN);
    }
    // The rows were started without waiting for them; this waits until nothing holds _moving any
    // more.
    co_await Until([this] { return _moving.IsFree(); });

    co_await Seconds(0.2);
    Play(SoundManager::SE_TM_TOTAL_SCORE01);
    // The last rows from the bottom up, as many as rise: with two, rank 18 goes first, then 17.
    // They turn gray together but fade out one after another.
    const std::vector falling(_rankObjList.rbegin(), _rankObjList.rbegin() + std::ptrdiff_t(_rising.size()));
    for (auto row : falling) Start(row->GrayOut());
    co_await Seconds(1);
    for (auto row : falling) {
        Start(fadeOut(row->Owner()));
        Play(SoundManager::SE_TM_SLIDE_IN01);
        co_await Seconds(NEXT_OUT);
    }
    co_await Until([this] { return _moving.IsFree(); });

    if (_rising.size() == 2) {
        // The third row from the end has to be the sixteenth, _first[15], which holds with nine
        // rows: index 6 shows rank 9 + 6 + 1 = 16.
        co_await flip(_rankObjList.at(_rankObjList.size() - 3)->Owner());
        co_await gradeUp(false, _first.at(SIXTEENTH));
    }
    co_await Seconds(PAUSE);
    for (std::size_t i = 0; i < _rising.size(); ++i) {
        Play(SoundManager::SE_TM_SLIDE_IN01);
        co_await slideIn(_gradeUpTeamObjList[i]->Owner());
        // Waited for in full before the next team, since they share the one _gradeUpAnimObj.
        co_await gradeUp(true, _rising[i]);
        co_await Seconds(PAUSE);
    }
    co_await Seconds(1);
    go(Action::Follow, SceneNames::kPravelMain);
}

// By whole steps, until it's beyond one of both ends.
Routine PravelGradeUpBaseObj::move(Ref<Object> row, Vec2 step, Vec2 end) {
    constexpr double A_SECOND = 60;
    const auto moving = _moving.Take();
    const Vec2 from = row->Place().AnchoredPosition();
    double steps = 0;
    // Counts the steps until the first axis reaches its end. From x 100 to 0 by -30, with y still
    // above its end, four steps lead to -20. step must go down in some axis, or the count doesn't
    // end; a row that is at or below end in either axis stays where it is.
    for (Vec2 place = from; place.x > end.x && place.y > end.y; place = place + step) ++steps;
    for (double made = 0; made < steps; co_await NextFrame) {
        // Sixty steps a second whatever the frame rate: a frame of 1/30 s makes two. The cap lets
        // the row end exactly on the last step.
        made = std::min(made + A_SECOND * World::Delta(), steps);
        row->Place().SetAnchoredPosition(from + step * float(made));
    }
}

// Upside down and back.
Routine PravelGradeUpBaseObj::flip(Ref<Object> row) {
    Play(SoundManager::SE_LB_SPIN1);
    // One height a frame, so eight frames in all. Below 0 the row stands on its head, and the last
    // value gives it back its full height.
    for (const float height : {0.5f, 0.f, -0.5f, -1.f, -0.5f, 0.f, 0.5f, 1.f}) {
        row->Place().SetScale({1, height, 1});
        co_await NextFrame;
    }
}

Routine PravelGradeUpBaseObj::gradeUp(bool isGradeUp, std::uint32_t clubId) {
    constexpr double SECONDS = 3.5;
    // Texts and emblem are in before the object is switched on.
    co_await _gradeUpAnimObj->SetUp(isGradeUp, clubId);
    _gradeUpAnimObj->Owner()->SetActive(true);
    co_await Seconds(SECONDS);
    _gradeUpAnimObj->Owner()->SetActive(false);
    // Leaves the object off for a frame, so that the next call switches it on anew.
    co_await NextFrame;
}
