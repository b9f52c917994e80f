#pragma once

#include "engine/data/Enum.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Graphic.h"

namespace engine {

// SLICED keeps the sprite's borders as wide as they are, TILED repeats it at its own size, FILLED shows a part of it.
ENUM(ImageType, SIMPLE, SLICED, TILED, FILLED)

// HORIZONTAL and VERTICAL begin at an edge, origin 0 being the left or lower one. The others turn about a corner (0 is the
// lower left, then clockwise), about the middle of an edge, or about the centre beginning towards an edge (0 is the lower
// edge, then clockwise).
ENUM(FillMethod, HORIZONTAL, VERTICAL, RADIAL_90, RADIAL_180, RADIAL_360)

// A sprite, or a plain area without one.
class Image : public Graphic {
    COMPONENT(Image, Graphic)

    std::shared_ptr<Sprite> _sprite;
    ImageType _type = ImageType::SIMPLE;
    bool _keepAspect = false, _fillCenter = true;
    FillMethod _fill = FillMethod::HORIZONTAL;
    int _fillOrigin = 0;
    float _amount = 1;
    bool _clockwise = true;

public:
    const std::shared_ptr<Sprite>& GetSprite() const { return _sprite; }
    void SetSprite(std::shared_ptr<Sprite> sprite);
    ImageType Type() const { return _type; }
    void SetType(ImageType type);
    bool KeepsAspect() const { return _keepAspect; }
    void SetKeepAspect(bool on);                   // of the sprite, in the middle of the rectangle
    bool FillsCenter() const { return _fillCenter; }
    void SetFillCenter(bool on);                   // off: a sliced or tiled image shows only its borders

    // Of a filled image.
    float FillAmount() const { return _amount; }
    void SetFillAmount(float amount);              // 0 to 1
    FillMethod Fill() const { return _fill; }
    int FillOrigin() const { return _fillOrigin; }
    void SetFill(FillMethod method, int origin = 0, bool clockwise = true);

    void SetNativeSize();                          // the sprite's own
    void ShowInstead(std::shared_ptr<Sprite> sprite);    // until it's given none; GetSprite stays as it is
    Wanted Wants(Axis axis) const override;

protected:
    void BuildShape(Shape& shape) override;

private:
    const Sprite* shown() const { return _instead ? _instead.get() : _sprite.get(); }
    template <class T> void set(T& field, T value);

    std::shared_ptr<Sprite> _instead;
};

}    // namespace engine
