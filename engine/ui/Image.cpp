/*
 * Keeps what an image shows and builds its shape from that when BuildShape is called. Setters pass
 * through set, which marks the shape only after a real change. Wants measures _sprite, while the
 * shape is built from shown(), so a sprite lent by ShowInstead changes the picture but not the
 * size asked for.
 */
#include "engine/ui/Image.h"

#include "engine/object/Stored.h"
#include "engine/ui/ImageShape.h"
#include "engine/ui/Layout.h"

namespace engine {

STORED(Image, _sprite, _type, _keepAspect, _fillCenter, _fill, _fillOrigin, _amount, _clockwise)

template <class T>
void Image::set(T& field, T value) {
    if (field == value) return;
    field = std::move(value);
    MarkShape();
}

void Image::SetSprite(std::shared_ptr<Sprite> sprite) {
    if (sprite == _sprite) return;
    set(_sprite, std::move(sprite));
    // Wants reads the sprite's size and borders, so the groups around have to measure again.
    if (IsRunning()) Layout::Mark(Owner());
}

void Image::SetType(ImageType type) { set(_type, type); }
void Image::SetKeepAspect(bool on) { set(_keepAspect, on); }
void Image::SetFillCenter(bool on) { set(_fillCenter, on); }
// A NaN fails the comparison and becomes 0, so set can still compare the value; 1.5 becomes 1.
void Image::SetFillAmount(float amount) { set(_amount, amount > 0 ? std::min(amount, 1.f) : 0.f); }
void Image::ShowInstead(std::shared_ptr<Sprite> sprite) { set(_instead, std::move(sprite)); }

void Image::SetFill(FillMethod method, int origin, bool clockwise) {
    set(_fill, method);
    set(_fillOrigin, origin);
    set(_clockwise, clockwise);
}

void Image::SetNativeSize() {
    if (_sprite) Place().SetSize(NativeSize(*_sprite));
}

Wanted Image::Wants(Axis axis) const {
    if (!_sprite) return {};
    const bool stretches = _type == ImageType::SLICED || _type == ImageType::TILED;
    // Borders of 10 and 20 units ask for 30, as the middle can shrink to nothing.
    const Vec2 size = stretches ? NativeBorder(*_sprite).min + NativeBorder(*_sprite).max : NativeSize(*_sprite);
    return {.preferred = axis == Axis::X ? size.x : size.y};
}

void Image::BuildShape(Shape& shape) {
    const Sprite* sprite = shown();
    Box area = Place().Area();
    if (sprite && _keepAspect && _type != ImageType::SLICED && _type != ImageType::TILED) area = KeepAspect(area, sprite->Size());
    if (sprite) shape.texture = sprite->Picture;
    // Without a sprite the whole 0 to 1 square stands in, so a plain area can be filled by part
    // too.
    const Box part = sprite ? sprite->TextureArea() : Box{{}, {1, 1}};

    if (_type == ImageType::FILLED) AddFilled(shape, area, part, {_fill, _fillOrigin, _clockwise, _amount});
    else if (sprite && _type == ImageType::SLICED) AddSliced(shape, area, *sprite, _fillCenter, false);
    else if (sprite && _type == ImageType::TILED) AddSliced(shape, area, *sprite, _fillCenter, true);
    else shape.AddQuad(area, part);
}

}    // namespace engine
