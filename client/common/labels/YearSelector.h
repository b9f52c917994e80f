// Offers the years from this one back to 1900.
#pragma once

#include "client/Client.h"

namespace engine { class Dropdown; }

class YearSelector : public Component {
    COMPONENT(YearSelector, Component)

    Ref<Dropdown> dropdown;

    void OnStart() override;
};
