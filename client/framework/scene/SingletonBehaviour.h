// A manager: one component that lives for the whole run and is reached from everywhere.
#pragma once

#include "client/Client.h"

// `Instance` only finds the one that exists and never makes one; before it exists it reads none.
template <class T>
class SingletonBehaviour : public Component {
public:
    static Ref<T> Instance() {
        if (!_self) _self = FindFirst<T>();
        return _self;
    }

protected:
    // First thing in a manager's creation hook. False if there was another already: then this component goes.
    bool SetupUniqueComponent() {
        if (Instance().Get() != this) {
            Destroy(Ref<Component>(this));
            return false;
        }
        KeepOverScenes(Owner());
        return true;
    }

private:
    static inline Ref<T> _self;
};
