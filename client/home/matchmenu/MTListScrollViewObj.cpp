/*
 * Builds the visible list out of hidden templates, one for each kind of entry. CreateElement only
 * copies a template and hands over the data; SetUpElement must follow, as it loads all entries at
 * once, waits for the slowest and then lets them slide in one by one. Clear destroys the copies
 * and scrolls back to the top.
 */
#include "client/home/matchmenu/MTListScrollViewObj.h"

#include "client/framework/task/TaskSet.h"
#include "client/home/matchmenu/MTListElementObj.h"
#include "engine/anim/Motion.h"
#include "engine/ui/ScrollView.h"

STORED(MTListScrollViewObj, _scroll, _objType3, _objType4, _objType5, _objType6, _objType7, _objType8, _objType9)

constexpr double STEP = 0.04, LONGEST = 0.4;           // seconds from entry to entry, and of all of them

Ref<Object> MTListScrollViewObj::templateOf(TYPE_OBJECT type) const {
    const Ref<Object> all[] = {_objType3, _objType4, _objType5, _objType6, _objType7, _objType8, _objType9};
    // Relies on the kinds having consecutive values in the order of the array: TYPE_6 lies 3 after
    // TYPE_3 and so gives _objType6.
    return all[int(type) - int(TYPE_OBJECT::TYPE_3)];
}

void MTListScrollViewObj::OnCreated() {
    for (int type = int(TYPE_OBJECT::TYPE_3); type <= int(TYPE_OBJECT::TYPE_9); ++type) templateOf(TYPE_OBJECT(type))->SetActive(false);
}

void MTListScrollViewObj::Clear() {
    for (auto element : std::exchange(_elements, {})) Destroy(element);
    _scroll->SetNormalizedPosition({0, 1});
}

void MTListScrollViewObj::CreateElement(MTDataManager::Entry entry) {
    const auto element = Spawn(*templateOf(entry.type), _scroll->Content());
    element->SetActive(true);
    element->Get<MTListElementObj>()->SetData(std::move(entry));
    _elements.push_back(element);
}

// The last entry can be scrolled up to above the way back.
Routine MTListScrollViewObj::SetUpElement() {
    Qm::TaskSet loading(this);
    for (auto element : _elements) loading.StartTask(element->Get<MTListElementObj>()->Init());
    co_await loading.Wait();
    // The layout has to settle before the hidden height is read.
    co_await EndOfFrame;
    // The gap comes only if the list would overflow with it. With Hidden().y at -50 and a gap of
    // 80 the sum is 30 and it is added; at -100 it is -20 and it isn't.
    if (_scroll->Hidden().y + _objType7->Place().Size().y > 0) {
        _elements.push_back(Spawn(*_objType7, _scroll->Content()));
        _elements.back()->SetActive(true);
    }
    double delay = 0;
    for (auto element : _elements) {
        if (const auto entry = element->Get<MTListElementObj>()) entry->PlayAnimation(delay);
        // The delays go 0, 0.04, 0.08 and so on; from the eleventh element on they stay at 0.4, so
        // a long list doesn't keep anybody waiting.
        delay = std::min(delay + STEP, LONGEST);
    }
}
