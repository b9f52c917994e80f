// Shows one of several objects.
#pragma once

#include "client/Client.h"

class ObjectSelecter : public Component {
    COMPONENT(ObjectSelecter, Component)

    std::vector<Ref<Object>> _objectList;
    int _value = -1;                       // none of them

    void OnStart() override { SetValue(_value); }

public:
    int Value() const { return _value; }
    void SetValue(int value);
};
