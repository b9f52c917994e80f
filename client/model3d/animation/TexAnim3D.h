// Pictures on models that change and slide, such as the boards of a stadium: a list of pictures, and when each of them is
// shown from where.
#pragma once

#include "client/Client.h"
#include "engine/asset/Asset.h"
#include "engine/render/Material.h"

namespace texanim3d {

struct TexAnim3D : Asset {
    struct KeyFrame {
        int Frame = 0;                                 // 30 a second
        int TextureIndex = 0;
        Vec2 TextureOffset;                            // it slides to that of the next one
        RECORD(Frame, TextureIndex, TextureOffset)
    };
    std::vector<KeyFrame> KeyFrames;                   // in order
    RECORD(KeyFrames)

    static constexpr double FrameRate = 30;
    double Length() const { return KeyFrames.empty() ? 0 : KeyFrames.back().Frame / FrameRate; }
    KeyFrame At(double seconds) const;                 // index -1 without any
};

// Changes the materials below its object that show the first of its pictures, by itself or as somebody's clock says. They get
// that one back when it goes.
class TexAnim3DComponent : public Component {
    COMPONENT(TexAnim3DComponent, Component)

    std::shared_ptr<TexAnim3D> Anim;
    std::vector<std::shared_ptr<Texture>> Textures;
    bool Loop = false;

public:
    void Set(std::shared_ptr<TexAnim3D> anim, std::vector<std::shared_ptr<Texture>> textures, bool loop);
    void SetTime(double seconds);                      // from then on it waits for the next one

private:
    void OnStart() override;
    void OnDestroyed() override;
    void OnUpdate() override { if (!_isLed) show(_time += World::Delta()); }
    void show(double seconds);

    double _time = 0;
    bool _isLed = false;
    std::vector<std::shared_ptr<Material>> _materials;
};

}    // namespace texanim3d
