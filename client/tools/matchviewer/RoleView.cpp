/*
 * Keeps each task as one bit in the players' mTeamRole and finds its holder by searching for that
 * bit. Choosing a task or a player changes the selection or the bits, then OnChange draws pitch,
 * icons and labels anew from the data.
 */
#include "client/tools/matchviewer/RoleView.h"

#include "client/tools/matchviewer/FormationPitch.h"
#include "client/tools/matchviewer/MatchParam.h"
#include "engine/ui/Text.h"

namespace match_viewer {

STORED(RoleView, _pitch, _roleIcons, _roleNameLabels)
HANDLERS(RoleView, OnClickRole, OnClickIcon)

namespace {

// Task 0 is the captain's bit itself, task 2 the same bit two places higher.
std::uint32_t bitOf(int role) { return DravoInterface::CardPlayer::CAPTAIN << role; }

}    // namespace

int RoleView::GetHolder(int role) const {
    const auto& players = Param().CurrentTeam().mPlayers;
    // The reserves are searched as well; if several have the bit, the first one counts.
    const auto found = std::ranges::find_if(players, [=](auto& player) { return player.mTeamRole & bitOf(role); });
    return found == players.end() ? -1 : int(found - players.begin());
}

void RoleView::OnChange() {
    const auto& team = Param().CurrentTeam();
    _pitch->Show(team);
    _pitch->Select(GetHolder(_selectRoleIndex));
    for (int role = 0; role < int(_roleIcons.size()); ++role) {
        const int holder = GetHolder(role);
        const bool isSelected = role == _selectRoleIndex;
        // A task without a holder shows an empty player.
        _roleIcons[std::size_t(role)]->Show(holder < 0 ? MatchViewerData::Player() : team.mPlayers[std::size_t(holder)]);
        _roleIcons[std::size_t(role)]->Select(isSelected);
        _roleNameLabels[std::size_t(role)]->SetColor(ToColor(isSelected ? "#ff5a5f" : "#f4f7ff"));
    }
}

void RoleView::OnClickRole(int role) {
    _selectRoleIndex = role;
    OnChange();
}

void RoleView::OnClickIcon(int no) {
    if (!FormationPitch::IsMain(no)) return;
    auto& players = Param().CurrentTeam().mPlayers;
    // Taken from the holder before it's given: in the other order, a click on the present holder
    // could leave the task with nobody. Bits of other tasks stay, so one player may have several.
    if (const int holder = GetHolder(_selectRoleIndex); holder >= 0) players[std::size_t(holder)].mTeamRole &= ~bitOf(_selectRoleIndex);
    players[std::size_t(no)].mTeamRole |= bitOf(_selectRoleIndex);
    OnChange();
}

}    // namespace match_viewer
