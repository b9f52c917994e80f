// The season of which cards are shown, between the arrows to the one before and the one after.
#pragma once

#include "client/Client.h"

namespace engine { class Button; class Text; }

class SeasonChooser : public Component {
    COMPONENT(SeasonChooser, Component)

    Ref<Text> _textSeason;
    Ref<Button> _btnSeasonDown, _btnSeasonUp;

    std::vector<std::uint32_t> _seasons;                   // on offer, the first one first
    std::uint32_t _season = 0;

    std::size_t place() const;
    void selectSeason(std::uint32_t season);
    void OnClickChangeSeason(int step);

public:
    Event<int> Changed;                                    // by the player: one back or one ahead

    // One that isn't on offer becomes the latest that is.
    void Show(std::vector<std::uint32_t> seasons, std::uint32_t season);
    std::uint32_t Season() const { return _season; }
    const std::vector<std::uint32_t>& Seasons() const { return _seasons; }
};
