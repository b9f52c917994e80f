// Texts of the title that are there before anything was downloaded. Beside a text it takes that as the key, and shows what
// the table has for it.
#pragma once

#include "client/Client.h"

class TitleTextManager : public Component {
    COMPONENT(TitleTextManager, Component)

    void OnStart() override;

public:
    static std::string GetText(std::string key);   // empty if the table has none
};
