// Where the player stands on the ladder: the stadium, its level, and the meter of points around it.
#pragma once

#include "client/modes/vs/Stadiums.h"

namespace engine { class Image; class Sprite; class Text; }

class VsStadiumView : public Component {
    COMPONENT(VsStadiumView, Component)

    Ref<Image> _imgStadiumRank;
    Ref<Text> _txtStadiumRank, _txtStadiumLv, _txtNowAp, _txtNextAp;
    std::vector<Ref<Image>> _imgMaterLeft, _imgMaterRight;         // ten each, from below

    std::uint32_t _nextAp = 0, _ap = 0;

    void light(std::uint32_t ap);

public:
    void Show(Stadiums::Standing standing);                        // and loads the stadium's picture
    void ShowRank(std::uint32_t rank, std::shared_ptr<Sprite> picture);
    void ShowLevel(std::uint32_t level);
    void ShowAp(std::uint32_t nextAp, std::uint32_t ap);
    void Darken() { light(0); }
    Routine LightUp();                                             // again, from below
};
