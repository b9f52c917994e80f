/*
 * Draws a texture, or the part given by offset and extent, as one quad over the object's area.
 */
#include "engine/ui/RawImage.h"

#include "engine/object/Stored.h"

namespace engine {

STORED(RawImage, _texture, _offset, _extent)

void RawImage::SetTexture(std::shared_ptr<Texture> texture) {
    _texture = std::move(texture);
    MarkShape();
}

void RawImage::SetPart(Box part) {
    _offset = part.min;
    _extent = part.Size();
    MarkShape();
}

void RawImage::SetNativeSize() {
    // An extent of 0.5 makes a 200 wide texture 100 wide.
    if (_texture) Place().SetSize(_texture->Size() * _extent);
}

void RawImage::BuildShape(Shape& shape) {
    shape.texture = _texture;
    shape.AddQuad(Place().Area(), Part());
}

}    // namespace engine
