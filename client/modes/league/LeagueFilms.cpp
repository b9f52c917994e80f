/*
 * Builds the film scene for the end of a season or a day from the work data, and gathers the
 * reward popups. FilmOfResult chooses by kind of league, and all its films start from filmOf,
 * which sets the common frames and the result; each case then adds its divisions, pictures and
 * offsets. The offsets are relative to the usual places that LeagueFilm keeps.
 */
#include "client/modes/league/LeagueFilms.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/framework/text/TextResources.h"
#include "client/modes/league/LeagueRequests.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"

using namespace Qm;
using TextResources::GetText;
using WorkData::Work;
using CSDEF::LEAGUE::CAT;

namespace LeagueDataManager {

namespace {

constexpr char LEAGUE_MATCH_ANI_LEAGUE_RANK_VANIM[] = "qm/menu/league/match_ani/match_ani_league_rank_vanim";

// The value goes unchanged into the _root.txt frame, from UP as 1 to DAY_DOWN as 7, so the order
// mustn't change.
enum class Way { UP = 1, STAY, DOWN, OPEN, STAR, DAY, DAY_DOWN };      // as the film numbers them

// Who goes down, or stays, sees no confetti. Its rays begin where the new division stands.
LeagueFilm::Scene filmOf(Way way, bool isCheered, std::uint32_t rank, std::uint32_t wins, std::uint32_t draws, std::uint32_t losses) {
    // Frame 2 is the one without confetti. Of the cheered ways, OPEN and STAR take frame 3, and UP
    // and DAY take frame 1.
    const int confetti = !isCheered ? 2 : way == Way::OPEN || way == Way::STAR ? 3 : 1;
    return {.bundle = LEAGUE_MATCH_ANI_LEAGUE_RANK_VANIM, .animation = "Match_ani_league_rank_vanim", .settings = "Match_ani_league_rank_info",
            .frames = {{"_root.txt", int(way)}, {"_root.kami", confetti}}, .title = GetText("TXT_LB__SEASON_END"), .rank = std::to_string(rank),
            .result = Format(GetText("TXT_LB__00078"), wins, draws, losses)};
}

// One that is left for a lower one stands above it.
void showDown(LeagueFilm::Scene& film) { film.beforeAt = {440, 244}, film.afterAt = {-150, 0}; }

Answer<std::shared_ptr<Texture>> shieldOf(CSDEF::LEAGUE::DIV division) { return TextureLoader::LoadPicture<Texture>(TextureLoader::LeaguePanelAgent::Find(division)); }

// The open league only tells the new division.
Answer<LeagueFilm::Scene> filmOfSeason() {
    const LeagueDataWork league;
    const bool isOpen = league.LeagueCat == CAT::OPEN;
    // A greater value of the division is a higher one. The open league is tested first, so its
    // divisions aren't compared at all.
    const Way way = isOpen ? Way::OPEN : league.NextDiv > league.Div ? Way::UP : league.NextDiv < league.Div ? Way::DOWN : Way::STAY;
    auto film = filmOf(way, way == Way::UP || isOpen, league.Rank, league.WinCnt, league.DrawCnt, league.LoseCnt);
    // The film gets both shields whichever way it goes. They are loaded here, so the scene is
    // complete before it is played.
    film.pictures = {{"league_before", co_await shieldOf(league.Div)}, {"league_after", co_await shieldOf(league.NextDiv)}};
    film.after = getDivisionName(league.NextDiv);
    // The old division gets a text only on the way up or down. For OPEN and STAY it remains empty.
    if (isOpen) film.after = Format(GetText("TXT_LB__00038"), film.after);
    else if (way != Way::STAY) film.before = getDivisionName(league.Div);
    // Down moves both texts, STAY and OPEN only shift the new division by 80 to the left, and up
    // keeps the usual places.
    if (way == Way::DOWN) showDown(film);
    else if (way != Way::UP) film.afterAt = {-80, 0};
    co_return film;
}

// ---- A day of the second special league ----------------------------------------------------------------------------

LeagueFilm::Scene filmOfDay() {
    const auto league = Work::Mode().SpLeague2();
    const auto day = league.Days()[_receiveSpLeague2RewardWork.Day()];
    // A day without a rank gives an empty scene, at which LeagueFilm::Play returns at once.
    if (!day.Rank()) return {};
    auto film = FilmOfChange(day.PrevDiv(), day.Div(), {day.Rank(), day.WinCnt(), day.DrawCnt(), day.LoseCnt()});
    // The last day tells the total of win points, the others their own number.
    film.title = day.Day() == league.MaxDay() ? Format(GetText("TXT_LL__00057"), league.TotalWinPt()) : Format(GetText("TXT_LL__00033"), day.Day());
    return film;
}

}    // namespace

LeagueFilm::Scene FilmOfChange(CSDEF::SP_LEAGUE::DIV before, CSDEF::SP_LEAGUE::DIV after, DayResult result) {
    const bool isDown = after < before;
    auto film = filmOf(isDown ? Way::DAY_DOWN : Way::DAY, after > before, result.rank, result.wins, result.draws, result.losses);
    // Added to the frames that filmOf has already set for the way and the confetti, both of which
    // are still needed.
    std::ranges::move(FramesOf(before, after), std::back_inserter(film.frames));
    // Without an earlier division the text stays empty.
    if (before != CSDEF::SP_LEAGUE::DIV::NONE) film.before = getSpDivisionName(before);
    film.after = getSpDivisionName(after);
    if (isDown) showDown(film);
    return film;
}

LeagueFilm::Frames FramesOf(CSDEF::SP_LEAGUE::DIV before, CSDEF::SP_LEAGUE::DIV after) {
    // Frames run against the values: GALAXY is frame 1, the division below it frame 2, and so on.
    constexpr int BEHIND = int(CSDEF::SP_LEAGUE::DIV::GALAXY) + 1;
    enum Trail { FAR_UP = 1, STAY = 3, FAR_DOWN = 5 };
    // Who had no division yet is shown as staying in the new one, since NONE has no place in the
    // row of frames.
    if (before == CSDEF::SP_LEAGUE::DIV::NONE) before = after;
    // Next is the neighbour on the way. From two below GALAXY up to GALAXY, frames go from 3 to 1:
    // way is 2, next is 2, the arrow is 3 - 2 = 1 and the words are 1. One step down from there,
    // way is -1, next is 4, the arrow is 4 and the words are 3. Longer jumps are clamped to arrows
    // 1 and 5.
    const int way = int(after) - int(before), next = BEHIND - int(before) - (way > 0 ? 1 : -1);
    return {{"_root.txt.days.league1", BEHIND - int(before)}, {"_root.txt.days.league2", BEHIND - int(after)},
            {"_root.txt.days.yaji", std::clamp(STAY - way, int(FAR_UP), int(FAR_DOWN))}, {"_root.txt.days.words", way > 0 ? 1 : way < 0 ? 3 : 2},
            {"_root.txt.days.yaji.up", next}, {"_root.txt.days.yaji.down", next}};
}

Answer<LeagueFilm::Scene> FilmOfResult() {
    // Inside this namespace LeagueType is the current kind, so the enum needs the leading colons.
    if (LeagueType == ::LeagueType::League) co_return co_await filmOfSeason();
    if (LeagueType == ::LeagueType::SpLeague2) co_return filmOfDay();
    const auto league = SpLeagueWork();
    co_return filmOf(Way::STAR, true, league.Rank, league.WinCount, league.DrawCount, league.LoseCount);
}

LeagueCoins::Popups RewardPopups() {
    LeagueCoins::Popups popups;
    // The order here is the order in which LeagueCoins tells them: the common popups first, then
    // those of the day.
    for (const auto popup : _receiveRewardWork.RewardPopups()) popups.push_back(popup);
    const auto day = _receiveSpLeague2RewardWork;
    // A day needn't bring all four, so those that don't exist are left out.
    for (const auto& popup : {day.MatchResultRewardPopup(), day.UpDownRewardPopup(), day.WinPointRewardPopup(), day.LastDivRewardPopup()})
        if (popup.Exists()) popups.push_back(popup);
    return popups;
}

}    // namespace LeagueDataManager
