// Fills the tokens of the gallery with players' pictures, as they are packed.
#pragma once

#include "client/Client.h"

class TokenPage : public Component {
    COMPONENT(TokenPage, Component)

    void OnStart() override;
};
