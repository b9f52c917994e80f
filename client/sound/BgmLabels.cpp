// The music that each type stands for.
#include "client/sound/SoundManager.h"

#include "client/common/Festival.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/match/setup/StartInfo.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/StartMatch.h"
#include "client/workdata/nodes/User.h"

namespace Qm {

namespace {

// chantLabel compares these as numbers with TimingId, so they have to keep their values: Half is 2
// and End is 3.
enum class CLUBCHANT_STATE { Loading = 1, Half, End };    // as the table of chants has them

std::string mainMenuLabel() {
    using Constants::Menu::Match::FesState;
    switch (Constants::Menu::Match::GetFesState()) {
        case FesState::Finals: return "bgm_fes_menu_02_final";
        case FesState::Qualifiers: return "bgm_fes_menu_01_yosen";
        default: return "bgm_main_menu_01";
    }
}

// Either id ends up in the same ClubId lookup in chantLabel, so for an NPC team the emblem's
// number serves as the club's.
int clubOf(const WorkData::Result::StartMatch::MatchTeamWork& team) {
    return int(team.IsNpc() ? team.EmblemId() : team.ClubId());
}

// What the device remembers may still be another account's.
int ownClub() {
    // An emblem of 0 counts as none, and only then is the saved one loaded.
    const int club = int(WorkData::Work::User().Team().EmblemId());
    return club ? club : LocalSaveData::LoadTeamEmblemId();
}

// Whose supporters sing: the home team's, or else the away team's, or the player's own.
int singingClub() {
    const auto match = MatchDataManager::StartedMatch();
    // Before a match has started there are no teams to ask, so the player's own club decides.
    if (!match.Exists()) return ownClub();
    const int home = clubOf(match.HomeTeam()), away = clubOf(match.AwayTeam());
    // An id below 1 counts as no club: home 0 and away 12 give 12, while 0 and 0 lead to ownClub,
    // which isn't called otherwise. The texts for the log say which of the three it was: home's
    // chant, away's because home's id isn't valid, or the favourite club's because neither will
    // do.
    const auto [club, reason] = home >= 1 ? std::pair(home, "Home側のチャントを鳴らす：")
                              : away >= 1 ? std::pair(away, "Home側が正しいClubIdではないため、Away側のClubIdにする：")
                                          : std::pair(ownClub(), "HomeもAwayもダメなのでお気に入りClubIdにする");
    Log(reason + std::to_string(club));
    return club;
}

std::string chantLabel(CLUBCHANT_STATE timing) {
    const int club = singingClub();
    // The first record that fits both club and timing wins. A club without one gets an empty
    // label, not another club's chant.
    for (auto chant : MasterData::SoundClubChant)
        if (chant.ClubId() == club && chant.TimingId() == int(timing)) return std::string(chant.Label());
    return "";
}

}    // namespace

// Most types stand for a fixed label, but the main menu and the chants are worked out anew at each
// call. The same type can therefore give another label later, for instance once a match has
// started and its teams replace the player's own club. Callers must be ready for an empty label.
std::string SoundManager::getBgmLabel(BGM_TYPE type) {
    switch (type) {
        case BGM_TYPE::MainMenu: return mainMenuLabel();
        case BGM_TYPE::EditMode: return "bgm_edit_01";
        case BGM_TYPE::MatchResult: return "bgm_result_01";
        case BGM_TYPE::ElevenMatch: return "bgm_11match_01";
        case BGM_TYPE::LimitBreak1: return "bgm_limitbreak_01";
        case BGM_TYPE::LimitBreak2: return "bgm_limitbreak_02";
        case BGM_TYPE::LimitBreak3: return "bgm_limitbreak_03";
        case BGM_TYPE::LimitBreak4: return "bgm_limitbreak_04";
        case BGM_TYPE::Gacha: return "bgm_gacha_01";
        case BGM_TYPE::MatchCommon: return "bgm_match_04";
        case BGM_TYPE::MatchSpecial: return "bgm_match_02";
        case BGM_TYPE::MatchVictory: return "bgm_match_03";
        case BGM_TYPE::MatchLeague: return "bgm_league_replay_01";
        case BGM_TYPE::ReplayDemo: return "bgm_replay_01";
        case BGM_TYPE::ChantLoading: return chantLabel(CLUBCHANT_STATE::Loading);
        case BGM_TYPE::ChantHalf: return chantLabel(CLUBCHANT_STATE::Half);
        case BGM_TYPE::ChantWin:
        // Winning and losing share one timing, so the result makes no difference to the chant.
        case BGM_TYPE::ChantLose: return chantLabel(CLUBCHANT_STATE::End);
        case BGM_TYPE::RtgVictory: return "bgm_victory_01";
        case BGM_TYPE::TMFinalist: return "bgm_advance_01";
        case BGM_TYPE::New_ElevenMatch01quil: return "bgm_11match_01_quil";
        case BGM_TYPE::New_Match02quil: return "bgm_match_02_quil";
        case BGM_TYPE::New_Match04quil: return "bgm_match_04_quil";
        case BGM_TYPE::New_Event01: return "bgm_event_01";
        case BGM_TYPE::New_Event02: return "bgm_event_02";
        case BGM_TYPE::New_Event03: return "bgm_event_03";
        // None leaves the switch for the empty label below, and so does a value that has no case.
        case BGM_TYPE::None: break;
    }
    return "";
}

}    // namespace Qm
