// The font that goes with the player's language.
#pragma once

#include "engine/ui/Text.h"

namespace FontManager {

bool ReplaceTargetObject(engine::Ref<engine::Object> textObject);    // false: it has no text, or there is no font
bool ReplaceFont();                                          // of every text there is, also in templates

}    // namespace FontManager

// A text that takes the font of the player's language when it starts.
class TextMultiLang : public engine::Text {
    COMPONENT(TextMultiLang, engine::Text)

    bool AutoReplaceFont = false;

    void OnStart() override;
};

// The same for the text beside it.
class TextMultiManager : public engine::Component {
    COMPONENT(TextMultiManager, engine::Component)

    void OnStart() override { FontManager::ReplaceTargetObject(Owner()); }
};
