// Fills the page of the gallery that shows what card screens are made of.
#pragma once

#include "client/Client.h"

class CardPage : public Component {
    COMPONENT(CardPage, Component)

    void OnStart() override;
};
