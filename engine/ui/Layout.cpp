/*
 * Collects the objects whose layout is out of date and arranges them in the LAYOUT stage. Settle
 * climbs from each to the outermost object of its chain, Rebuild arranges that from the top down,
 * and OnRectChanged then runs where a size differs from the one last told. Those calls may mark
 * more objects, so rounds repeat until nothing is left or MOST_ROUNDS is reached. Groups and
 * fitters learn through WantedSize how much room an object asks for.
 */
#include "engine/ui/Layout.h"

#include "engine/object/Log.h"
#include "engine/object/World.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Part.h"
#include "engine/ui/ShownList.h"

#include <unordered_set>

namespace engine {

STORED(LayoutController)

namespace {

constexpr int MOST_ROUNDS = 10;

std::vector<Ref<Object>> marked;

bool isLaidOut(const Object& object) {
    return RunningPart<LayoutController>(object) != nullptr;
}

// The outermost object of an unbroken chain of groups and fitters: laying it out gives all of them what they need.
Ref<Object> outermost(Object* object) {
    // An object without a controller can still have a group as its parent, so the climb goes on
    // from null.
    Ref<Object> found = isLaidOut(*object) ? object : nullptr;
    for (object = object->Parent().Get(); object && isLaidOut(*object); object = object->Parent().Get()) found = object;
    return found;
}

// The last one counts: a grid that is put into a shared column takes its place.
LayoutGroup* groupOf(const Object& object) {
    LayoutGroup* found = nullptr;
    for (auto& component : object.Components())
        if (component->IsRunning() && component->GetClass().Is(LayoutGroup::CLASS)) found = static_cast<LayoutGroup*>(component.get());
    return found;
}

}    // namespace

// A fitter gives its object a size before the group on the same object fills that.
void Layout::arrange(Object& object, Axis axis) {
    // Other groups on the object are skipped below, but still note its size, so they don't ask for
    // a layout either.
    const LayoutGroup* group = groupOf(object);
    for (const bool fitters : {true, false})
        for (auto& component : object.Components())
            if (component->IsRunning() && component->GetClass().Is(LayoutController::CLASS)) {
                auto& controller = static_cast<LayoutController&>(*component);
                if (controller.fitsItself() != fitters) continue;
                if (!controller.GetClass().Is(LayoutGroup::CLASS) || &controller == group) controller.Arrange(axis);
                // Noted in the second pass, when both lengths are known; OnRectChanged then sees
                // that this size is already dealt with.
                if (axis == Axis::Y) controller._arrangedFor = object.Place().Size();
            }
    // Comes after the object's own controllers, because they may set the child's size, which the
    // child has to fill.
    object.EachChild([&](Object& child) { if (child.IsActive() && isLaidOut(child)) arrange(child, axis); });
}

void Layout::Mark(Ref<Object> object) { marked.push_back(object); }

void Layout::Rebuild(Ref<Object> object) {
    const auto top = object ? outermost(object.Get()) : nullptr;
    if (!top || !top->IsActive()) return;
    // The whole chain gets its widths first, as a height may depend on them, like that of wrapped
    // text.
    for (const Axis axis : {Axis::X, Axis::Y}) arrange(*top, axis);
}

// Sizes below can only have changed where the one above did, or where somebody changed them; those are looked at themselves.
void Layout::findResized(Object& object, std::vector<Ref<Object>>& resized) {
    Placement& place = object.Place();
    if (const Vec2 size = place.Size(); size != place._toldSize) {
        // Remembered at once, so an object listed twice in changed is told once.
        place._toldSize = size;
        resized.push_back(&object);
    }
    object.EachChild([&](Object& child) {
        if (child.IsActive() && child.Place().Size() != child.Place()._toldSize) findResized(child, resized);
    });
}

void Layout::Settle() {
    for (int round = 0; round < MOST_ROUNDS; ++round) {
        auto changed = World::TakeRearranged();
        changed.insert(changed.end(), marked.begin(), marked.end());
        // Emptied before any work, so what is marked during this round waits for the next.
        marked.clear();
        if (changed.empty()) return;

        std::unordered_set<std::uint32_t> done;
        for (const auto& object : changed) {
            if (!object || !object->IsActive() || !done.insert(object->Id()).second) continue;
            const auto top = outermost(object.Get());
            // If top is the object itself, its id is already in done and a second insert would
            // fail, hence the comparison. Five marked children of one column lead to a single
            // Rebuild.
            if (top && (top == object || done.insert(top->Id()).second)) Rebuild(top);
        }

        // Takes the changes that arranging itself made. Left there, they would start another round
        // each time, though they still have to be searched for new sizes.
        const auto arranged = World::TakeRearranged();
        changed.insert(changed.end(), arranged.begin(), arranged.end());
        std::vector<Ref<Object>> resized;
        for (const auto& object : changed)
            if (object && object->IsActive()) findResized(*object, resized);
        // Calls begin after the search is complete, since they may alter the tree; each reference
        // is checked again for that reason.
        for (const auto& object : resized)
            if (object) for (auto* component : Receivers(object, false)) component->run(&Component::OnRectChanged, "OnRectChanged");
    }
    LogAs(Severity::WARNING, "the layout does not settle");
}

// ---- What groups and fitters ask -----------------------------------------------------------------------------------

void LayoutController::MarkLayout() { Layout::Mark(Owner()); }

void LayoutController::OnRectChanged() {
    // Arranging sets sizes too, and without this comparison each round would ask for the next. The
    // initial -1 matches no ordinary size.
    if (Place().Size() != _arrangedFor) MarkLayout();
}

Wanted WantedSize(const Object& object, Axis axis) {
    Wanted all;
    const auto join = [&](Wanted one) {
        // The larger wish wins in each value: a graphic that prefers 80 and a group that prefers
        // 100 give 100.
        all = {std::max(all.least, one.least), std::max(all.preferred, one.preferred), std::max(all.share, one.share)};
    };
    if (const auto* graphic = RunningPart<Graphic>(object)) join(graphic->Wants(axis));
    if (const auto* group = groupOf(object)) join(group->Wants(axis));
    // Comes after both, so an element can also make the object smaller than its content asks.
    if (const auto* element = RunningPart<LayoutElement>(object)) all = element->Over(all, axis);
    all.preferred = std::max(all.preferred, all.least);
    return all;
}

namespace {

// Setting this constant registers the step when the program starts. Canvases are fitted first, so
// that the layout works with their final sizes.
[[maybe_unused]] const bool settled = World::At(Stage::LAYOUT, [] {
    ShownList::FitCanvases();
    Layout::Settle();
});

}    // namespace

}    // namespace engine
