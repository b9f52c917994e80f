// Loads a vector animation that a layout names, with its pictures, into the Vanim beside it. Code may put other pictures in
// their places first: the icon of a boss, for example.
#pragma once

#include "client/Client.h"
#include "engine/asset/TextAsset.h"
#include "engine/render/Texture.h"

#include <map>

namespace Qm {

class VanimComponent : public Component {
    COMPONENT(VanimComponent, Component)

    std::shared_ptr<TextAsset> Vanim;
    std::vector<std::shared_ptr<Texture>> Textures;
    bool UseAdditionalColor = false;
    int StageHeight = 1280;                // what it's fitted to; 0: not at all
    bool DelayLoading = false;             // until code calls Load
    bool AutoUpdate = true;                // else somebody moves the Vanim on

    void OnStart() override { if (!DelayLoading) Load(); }

    bool m_loaded = false;
    std::map<std::string, std::shared_ptr<Texture>, std::less<>> m_overrideTextures;

public:
    void Load();                           // and start it; once only
    void AddTexture(const std::string& key, std::shared_ptr<Texture> tex);     // in place of that picture; before Load
};

}    // namespace Qm
