#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

// A whole texture, or a part of it that may reach over its edges: there it begins again.
class RawImage : public Graphic {
    COMPONENT(RawImage, Graphic)

    std::shared_ptr<Texture> _texture;
    Vec2 _offset, _extent{1, 1};

public:
    const std::shared_ptr<Texture>& GetTexture() const { return _texture; }
    void SetTexture(std::shared_ptr<Texture> texture);
    Box Part() const { return {_offset, _offset + _extent}; }      // 0 to 1 over the texture
    void SetPart(Box part);
    void SetNativeSize();

protected:
    void BuildShape(Shape& shape) override;
};

}    // namespace engine
