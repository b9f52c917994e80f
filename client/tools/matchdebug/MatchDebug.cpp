/*
 * Sets up a material for one of four ways of blending, and declares components that developers'
 * scenes carry. The components have no behaviour here; STORED names the fields that belong to
 * their stored data.
 */
#include "client/tools/matchdebug/MatchDebug.h"

#include "engine/render/Material.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace match {

void debugMaterialEx::SetBlendMode(Material& material, BlendMode mode) {
    enum Factor { ZERO = 0, ONE = 1, SOURCE_ALPHA = 5, REST_OF_SOURCE_ALPHA = 10 };
    // The rows stand in the order of BlendMode, which is the index. With an alpha of 0.25, Fade
    // adds a quarter of the source to three quarters of what is behind it; Transparent adds the
    // source whole, as its colour is already multiplied.
    static constexpr struct { const char *type, *keyword; Factor source, destination; bool writesDepth; int queue; } LOOKS[] = {
        {"", "", ONE, ZERO, true, -1},
        {"TransparentCutout", "_ALPHA_TEST", ONE, ZERO, true, 2450},
        {"Transparent", "_ALPHA_BLEND", SOURCE_ALPHA, REST_OF_SOURCE_ALPHA, false, 3000},
        {"Transparent", "_ALPHA_PREMULTIPLY", ONE, REST_OF_SOURCE_ALPHA, false, 3000},
    };
    // A negative mode becomes a huge number in this cast, so one comparison refuses both ends and
    // leaves the material as it was.
    if (std::size_t(mode) >= std::size(LOOKS)) return;
    const auto& look = LOOKS[std::size_t(mode)];
    material.Tags["RenderType"] = look.type;
    material.Numbers["_SrcBlend"] = look.source;
    material.Numbers["_DstBlend"] = look.destination;
    material.Numbers["_ZWrite"] = look.writesDepth;
    // All keywords go before one is set, or a change from Fade to Transparent would leave both on.
    // Opaque has an empty keyword, and none is inserted for it.
    for (auto& other : LOOKS) material.Keywords.erase(other.keyword);
    if (*look.keyword) material.Keywords.insert(look.keyword);
    material.Queue = look.queue;
}

// ---- What scenes of developers carry; they only hold values --------------------------------------------------------

namespace debugcomponent {

struct MatchDebugComponent : Component { COMPONENT(MatchDebugComponent, Component) };
struct PlayerAnimationMotionEditorComponent : Component { COMPONENT(PlayerAnimationMotionEditorComponent, Component) };

class MatchDebugLabel : public Component {
    COMPONENT(MatchDebugLabel, Component)

public:
    std::string Text;
    bool Enable = true;
    float Height = 0;
};

STORED(MatchDebugComponent)
STORED(PlayerAnimationMotionEditorComponent)
STORED(MatchDebugLabel, Text, Enable, Height)

}    // namespace debugcomponent

namespace aging {

struct MatchDebugAgingComponent : Component { COMPONENT(MatchDebugAgingComponent, Component) };

STORED(MatchDebugAgingComponent)

}    // namespace aging

namespace debugscene {

class MatchDebugSprite2DComponent : public Component {
    COMPONENT(MatchDebugSprite2DComponent, Component)

public:
    Ref<Text> ImageName, ImageNo;
    // The type is written with its namespace because the member itself is called Image.
    Ref<engine::Image> Image;
};

STORED(MatchDebugSprite2DComponent, ImageName, ImageNo, Image)

}    // namespace debugscene

namespace editor {

struct PlayerModelCheckerComponent : Component { COMPONENT(PlayerModelCheckerComponent, Component) };

STORED(PlayerModelCheckerComponent)

}    // namespace editor

}    // namespace match
