// A row with as many stars as the card is rare.
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"

namespace engine { class Image; class Sprite; }

ENUM(StarAlign, LEFT, CENTER, RIGHT)

class RarityStar : public Component {
    COMPONENT(RarityStar, Component)

    static constexpr std::uint32_t INIT_STAR_NUM = 5;    // the most that are shown

    StarAlign _starAlign = StarAlign::CENTER;
    Ref<Object> _content;                          // lays the stars out
    Ref<Image> _template;
    std::shared_ptr<Sprite> _basicSpr, _specialSpr;

    std::uint32_t _activeNum = 0;
    bool _isSpecial = false;
    std::vector<Ref<Image>> _starList;

    void OnCreated() override;
    void show();

public:
    void SetCardRarity(std::uint32_t cardId, bool isSpecial);
    void SetDirectRarity(std::uint32_t rarity, bool isSpecial);
    bool IsSpecial() const { return _isSpecial; }
    void SetSpecial(bool on) { SetDirectRarity(_activeNum, on); }    // as shining cards have them
};
