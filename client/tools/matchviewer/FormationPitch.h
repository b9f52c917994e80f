// A team on its pitch with the reserves below it, as developers look at it: cards with their levels, totals and numbers.
#pragma once

#include "client/tools/matchviewer/MatchViewerData.h"
#include "engine/ui/WidgetEvent.h"

namespace engine {
class Button;
class Text;
}
class CardView;

namespace match_viewer {

class FormationIcon : public Component {
    COMPONENT(FormationIcon, Component)

    Ref<CardView> _cardView;
    Ref<Object> _selectFrame;
    Ref<Text> _lvLabel, _totalLabel, _etcLabel;
    Ref<Button> _button;

public:
    void Show(const MatchViewerData::Player& player);
    void Select(bool on) { _selectFrame->SetActive(on); }
    Ref<Button> TheButton() const { return _button; }
};

class FormationPitch : public Component {
    COMPONENT(FormationPitch, Component)

    static constexpr std::size_t MAIN_PLAYER_MAX = 11;
    static constexpr int SUB_PLAYER_MAX = 7;
    static constexpr float SUB_ICON_LENGTH = 112;

    Ref<FormationIcon> _icon, _subIcon;                // that all are copies of
    std::vector<Ref<FormationIcon>> _icons;            // by number

    void make();

public:
    WidgetEvent<int> Clicked;                          // with the player's number

    void Show(const MatchViewerData::Team& team);
    void Select(int no);                               // -1: nobody
    static bool IsMain(int no) { return no < int(MAIN_PLAYER_MAX); }
};

}    // namespace match_viewer
