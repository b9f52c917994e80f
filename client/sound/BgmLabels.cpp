// The music that each type stands for.
#include "client/sound/SoundManager.h"

namespace Qm {

std::string SoundManager::getBgmLabel(BGM_TYPE type) {
    static constexpr const char* LABELS[] = {
        "", "bgm_main_menu_01", "bgm_edit_01", "bgm_result_01", "bgm_11match_01", "bgm_limitbreak_01", "bgm_limitbreak_02",
        "bgm_limitbreak_03", "bgm_limitbreak_04", "bgm_gacha_01", "bgm_match_04", "bgm_match_02", "bgm_match_03",
        "bgm_league_replay_01", "bgm_replay_01", "", "", "bgm_victory_01", "bgm_advance_01", "bgm_11match_01_quil",
        "bgm_match_02_quil", "bgm_match_04_quil", "bgm_event_01", "bgm_event_02", "bgm_event_03", "", "",
    };
    const auto index = std::size_t(type);
    return index < std::size(LABELS) ? LABELS[index] : "";
}

}    // namespace Qm
