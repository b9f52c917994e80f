// What all parts of the club supporters' mode share: the player's points make one club of the league stronger in its matches.
#pragma once

#include "engine/text/Format.h"

namespace ClubSupportersDataManager {

inline constexpr char CLUB_SUPPORTERS_MAIN_BUNDLE[] = "qm/menu/clubsupporters/qm_menu_clubsupporters_main",
                      CLUB_SUPPORTERS_ASSET[] = "ClubSupportersTopBaseObj", CLUB_SUPPORTERS_INIT_DIALOG_ASSET[] = "ClubSupportersInitDialogObj",
                      CLUB_SUPPORTERS_SEND_YELL_POPUP_ASSET[] = "ClubSupportersSendYellPopupObj",
                      CLUB_SUPPORTERS_RESULT_YELL_DIALOG_ASSET[] = "ClubSupportersResultYellDialogObj",
                      HELP_URL[] = "mode/clubsupporters/clubsupporters_top.php";

inline std::string LevelText(std::uint32_t level) { return engine::Format("エール<color=#ffff00ff>LV{0}</color>", level); }
inline std::string EffectText(std::uint32_t effect, const char* percent = "％") {    // in tenths of a percent
    return engine::Format("総合力<color=#ffff00ff>{0}{1}UP</color>", effect / 10.0, percent);
}

}    // namespace ClubSupportersDataManager
