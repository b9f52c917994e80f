// Copies of a template that a list takes back and hands out again each time it is built anew.
#pragma once

#include "client/Client.h"

class SimpleSceneObjectPool {
public:
    explicit SimpleSceneObjectPool(Ref<Object> templateObject) : _template(templateObject) {}

    Ref<Object> Pop();                     // active; a new one has no parent yet
    bool Push(Ref<Object> obj);            // false if it isn't one of its own
    void PushAll();
    void ClearPool();                      // destroys the free ones
    void Dispose();                        // destroys what it has made

private:
    Ref<Object> _template;
    std::vector<Ref<Object>> _pool, _generateObj;          // the free ones, and all
};
