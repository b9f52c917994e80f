/*
 * Shows a team as card icons, which are spawned from two patterns at the first Show and reused
 * from then on. The first eleven are moved to their formation's places each time, while the
 * reserves keep the row they got in make. A player's number is the index into both _icons and
 * mPlayers, and Clicked passes it on.
 */
#include "client/tools/matchviewer/FormationPitch.h"

#include "client/cards/views/CardView.h"
#include "client/common/cards/CardParams.h"
#include "client/deck/DeckCards.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace match_viewer {

STORED(FormationIcon, _cardView, _selectFrame, _lvLabel, _totalLabel, _etcLabel, _button)
STORED(FormationPitch, _icon, _subIcon, Clicked)

using namespace Qm::CardUtil;

void FormationIcon::Show(const MatchViewerData::Player& player) {
    _lvLabel->SetText(std::to_string(player.mCardLv));
    _totalLabel->SetText(std::to_string(GetParamsTotal(GetParamsDicAtLevel(player.mCardId, player.mCardLv, player.mKira != 0))));
    _etcLabel->SetText(Format("ID:{0}", player.mCardId));
    _cardView->SetMasterCard(player.mCardId, player.mKira != 0);
}

void FormationPitch::make() {
    for (int no = 0; no < DravoInterface::MEMBER_MAX; ++no) {
        const auto original = IsMain(no) ? _icon : _subIcon;
        const auto icon = Spawn(*original->Owner(), original->Owner()->Parent())->Get<FormationIcon>();
        icon->Owner()->SetName(original->Owner()->Name() + std::to_string(no));
        icon->Owner()->SetActive(true);
        // Each new icon goes in at index 1 and pushes the earlier ones back, so lower numbers come
        // later among the siblings. Reserves are centered: number 11 stands at (0 - 3) * 112 =
        // -336, number 14 at 0.
        if (IsMain(no)) icon->Owner()->SetSiblingIndex(1);                     // who stands nearer covers the others
        else icon->Place().SetAnchoredPosition({float(no - int(MAIN_PLAYER_MAX) - SUB_PLAYER_MAX / 2) * SUB_ICON_LENGTH, 0});
        icon->TheButton()->Clicked.Add({this, [this, no] { Clicked.Call(this, no); }});
        _icons.push_back(icon);
    }
}

void FormationPitch::Show(const MatchViewerData::Team& team) {
    if (_icons.empty()) make();
    for (std::size_t no = 0; no < _icons.size(); ++no) {
        if (no < MAIN_PLAYER_MAX) _icons[no]->Place().SetAnchoredPosition(FormationDataManager::PlaceOnPitch(std::uint32_t(team.mFormationId), no));
        _icons[no]->Show(team.mPlayers[no]);
    }
}

// Each icon is told on or off, so the former choice needn't be remembered.
void FormationPitch::Select(int no) { for (int i = 0; const auto icon : _icons) icon->Select(i++ == no); }

}    // namespace match_viewer
