// The windows about the supporters of the clubs in the league.
#pragma once

#include "client/framework/dialog/WindowPopup.h"

namespace Qm::WorkData::Result::Mode::ClubSupporters { struct YellWork; }

namespace ClubSupportersDataManager {

inline constexpr char CLUB_SUPPORTERS_MAIN_BUNDLE[] = "qm/menu/clubsupporters/qm_menu_clubsupporters_main";

}    // namespace ClubSupportersDataManager

// Explains yells at the first visit.
class ClubSupportersInitDialogObj : public WindowPopup {
    COMPONENT(ClubSupportersInitDialogObj, WindowPopup)

public:
    void Open();
};

// What a yell to a club has brought.
class ClubSupportersResultYellDialog : public WindowPopup {
    COMPONENT(ClubSupportersResultYellDialog, WindowPopup)

public:
    void Open(std::uint32_t clubId, const Qm::WorkData::Result::Mode::ClubSupporters::YellWork& yell);
};

// Asks for a yell to a club before its match.
class ClubSupportersSendYellPopup : public WindowPopup {
    COMPONENT(ClubSupportersSendYellPopup, WindowPopup)

public:
    void Open(std::uint32_t clubId, std::uint32_t matchId, std::uint32_t yellPt, std::uint32_t yellLevel, std::uint32_t yellEffect);
    bool IsOk() const { return PushedButtonId() == OK; }
};
