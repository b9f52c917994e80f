// A team before a match: which deck plays, what it's worth, its formation and its kit.
#pragma once

#include "client/profile/UniformIconObj.h"

namespace engine { class Text; }

// The icon of a formation, which may lead to the deck.
class FormationIconObj : public Component {
    COMPONENT(FormationIconObj, Component)

    Ref<Image> _iconImage;
    Ref<Button> _button;
    Callback<> _callback;
    std::uint32_t _formationId = 0;

    void OnClick();

public:
    void SetData(std::uint32_t formationId, Callback<> callback, IconState state);
};

class FormationUniformObj : public Component {
    COMPONENT(FormationUniformObj, Component)

    Ref<FormationIconObj> _formationIcon;
    Ref<UniformIconObj> _uniformIcon;
    Ref<Object> _deckNo;
    Ref<Text> _txtDeckNo, _txtTotal;

public:
    void SetDataCommon(std::uint32_t total, bool isShowDeckNo);
    void SetDeckName(const std::string& name) const;               // in place of its number
    void SetDataIconFormation(std::uint32_t deckId, std::uint32_t formationId, Callback<> callback, IconState state);
    void SetDataIconUniform(UniformIconObj::SIDE side, IconState state, UniformIconObj::Kit home, UniformIconObj::Kit away);
    UniformIconObj::SIDE GetUniformSide() const { return _uniformIcon->GetSide(); }
};
