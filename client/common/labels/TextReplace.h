// Shows the text of an id.
#pragma once

#include "client/Client.h"

namespace engine { class Text; }
class Kinsoku;

class TextReplace : public Component {
    COMPONENT(TextReplace, Component)

    Ref<Text> _targetText;                // without a target it is what stands on this object
    Ref<Kinsoku> _targetKinsoku;          // goes first
    std::string _textKey;
    bool _useBundle = false;              // a text that comes with the game

    void OnCreated() override;
    void OnStart() override { show(); }
    void show();

public:
    const std::string& TextKey() const { return _textKey; }
    void SetTextKey(std::string key);
};
