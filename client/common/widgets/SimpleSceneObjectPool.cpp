/*
 * Hands out copies of a template and takes them back, so that a list built anew can reuse them.
 * The free ones stand in _pool, and _generateObj decides what Push accepts.
 */
#include "client/common/widgets/SimpleSceneObjectPool.h"

Ref<Object> SimpleSceneObjectPool::Pop() {
    std::erase_if(_pool, [](auto& object) { return !object; });    // gone with the list that they stood in
    if (_pool.empty()) {
        _pool.push_back(Spawn(*_template));
        _generateObj.push_back(_pool.back());
    }
    const auto object = _pool.back();
    _pool.pop_back();
    object->SetActive(true);
    return object;
}

bool SimpleSceneObjectPool::Push(Ref<Object> obj) {
    const auto in = [&](auto& objects) { return std::ranges::find(objects, obj) != objects.end(); };
    if (!obj || !in(_generateObj)) return false;
    // Two entries for one object would let Pop give it to two users.
    if (!in(_pool)) _pool.push_back(obj);
    obj->SetActive(false);
    return true;
}

void SimpleSceneObjectPool::PushAll() {
    for (const auto object : _generateObj) Push(object);
}

void SimpleSceneObjectPool::ClearPool() {
    for (const auto object : std::exchange(_pool, {})) {
        // Objects that are handed out stay in _generateObj and can still be pushed back.
        std::erase(_generateObj, object);
        Destroy(object);
    }
}

void SimpleSceneObjectPool::Dispose() {
    for (const auto object : std::exchange(_generateObj, {})) Destroy(object);
    _pool.clear();
    _template = {};
}
