// The players of a match with the experience that each has gained.
#pragma once

#include "client/Client.h"

namespace engine { class Text; }

class SimpleMatchGetExpGaugePlayerElementObj : public Component {
    COMPONENT(SimpleMatchGetExpGaugePlayerElementObj, Component)

    Ref<Text> _playerName, _playerExp;

public:
    void SetData(std::uint32_t cardId, std::uint64_t expAdd);
};

class SimpleMatchGetExpGaugePlayerObj : public Component {
    COMPONENT(SimpleMatchGetExpGaugePlayerObj, Component)

    Ref<Object> _element, _content;        // the template of a row, and where rows stand

public:
    void CreateElemet(std::uint32_t cardId, std::uint64_t expAdd);
};
