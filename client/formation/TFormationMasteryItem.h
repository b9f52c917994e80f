// One mastery of a tactical formation: whom it makes stronger and in what, its levels as five lamps, and what it brings now.
#pragma once

#include "client/Client.h"

namespace engine { class Image; class Text; }
class ImageSelecter;

class TFormationMasteryItem : public Component {
    COMPONENT(TFormationMasteryItem, Component)

    Ref<ImageSelecter> _baseImage, _paramImage, _paramBaseImage;
    Ref<Text> _nameText, _roleText, _descText;
    std::vector<Ref<Image>> _levelGaugeImages;
    Ref<Image> _roleImage, _effectImage;
    std::string _descEmptyString;                      // at no level
    float _effectFadeSec = 0.5f, _effectMinScale = 0.8f;

    std::uint32_t _masteryId = 0, _fixLv = 0, _addLv = 0;

    void showEffect(float part);

public:
    void Setup(std::uint32_t masteryId, std::uint32_t fixLv);    // 0 stays empty
    void SetLevel(std::uint32_t fixLv, std::uint32_t addLv);
    std::uint32_t FixLvValue() const { return _fixLv; }
    Routine FlashEffect(std::uint32_t fixLv);          // a light under which the new level appears
};
