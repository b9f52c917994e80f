#include "engine/ui/Pointer.h"

#include "engine/device/Input.h"
#include "engine/object/Message.h"
#include "engine/object/World.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/ShownList.h"

namespace engine {

namespace {

// What the event of one kind is called, and who takes it.
template <class Handler>
struct Kind {
    PointerKind kind;
    void (Handler::*operation)(const PointerEvent&);

    bool IsTakenBy(const Object& object) const {
        return std::ranges::any_of(object.Components(), [this](auto& component) {
            if (!component->IsRunning()) return false;
            if (component->GetClass().Is(EventTrigger::CLASS)) return static_cast<const EventTrigger&>(*component).Takes(kind);
            return dynamic_cast<Handler*>(component.get()) != nullptr;
        });
    }

    Ref<Object> Nearest(Ref<Object> object) const {
        while (object && !IsTakenBy(*object)) object = object->Parent();
        return object;
    }

    void Tell(Ref<Object> object, const PointerEvent& event) const {
        if (!object || !object->IsActive()) return;
        Send(object, operation, event);
        for (const auto& trigger : object->GetAll<EventTrigger>())
            if (trigger && trigger->IsRunning()) trigger->Call(kind, event);
    }

    // To the nearest one that takes it.
    Ref<Object> Deliver(Ref<Object> object, const PointerEvent& event) const {
        const auto taker = Nearest(object);
        Tell(taker, event);
        return taker;
    }
};

constexpr Kind DOWN{PointerKind::DOWN, &PointerDownHandler::OnPointerDown};
constexpr Kind UP{PointerKind::UP, &PointerUpHandler::OnPointerUp};
constexpr Kind CLICK{PointerKind::CLICK, &PointerClickHandler::OnPointerClick};
constexpr Kind ENTER{PointerKind::ENTER, &PointerEnterHandler::OnPointerEnter};
constexpr Kind EXIT{PointerKind::EXIT, &PointerExitHandler::OnPointerExit};
constexpr Kind PREPARE_DRAG{PointerKind::PREPARE_DRAG, &PrepareDragHandler::OnPrepareDrag};
constexpr Kind BEGIN_DRAG{PointerKind::BEGIN_DRAG, &BeginDragHandler::OnBeginDrag};
constexpr Kind DRAG{PointerKind::DRAG, &DragHandler::OnDrag};
constexpr Kind END_DRAG{PointerKind::END_DRAG, &EndDragHandler::OnEndDrag};
constexpr Kind DROP{PointerKind::DROP, &DropHandler::OnDrop};
constexpr Kind SCROLL{PointerKind::SCROLL, &ScrollHandler::OnScroll};

int lifts = 0;                                     // how many fingers have been lifted so far

// One finger, from its press to its release.
class Touch {
public:
    explicit Touch(int pointer) { _event.pointer = pointer; }
    const PointerEvent& Event() const { return _event; }

    void Press(Vec2 position) {
        _event.position = _event.pressPosition = position;
        look();
        _touched = _event.over;
        InputField::EndOthers(_touched);
        if (stopsList()) return;
        _clicked = CLICK.Nearest(_touched);
        _drags = DRAG.Nearest(_touched);
        _event.pressed = DOWN.Nearest(_touched);
        if (!_event.pressed) _event.pressed = _clicked;
        DOWN.Deliver(_touched, _event);
        PREPARE_DRAG.Deliver(_touched, _event);
    }

    // A finger that rests has no last movement, but one that is lifted right after moving has.
    void BeginFrame() {
        _before = std::exchange(_now, {});
        if (!_before.moves) _event.movement = {};
    }

    void Move(Vec2 position) {
        if (position == _event.position) return;
        _event.movement = position - _event.position;
        _event.position = position;
        _now.way += _event.movement;
        ++_now.moves;
        look();
        if (!_event.dragged && _drags && (position - _event.pressPosition).Length() >= Pointers::DRAG_DISTANCE) beginDrag();
        if (_event.dragged) DRAG.Tell(_event.dragged, _event);
    }

    // A mouse tells many small movements a frame: together they are the last one.
    void Release(Vec2 position) {
        Move(position);
        if (std::max(_now.moves, _before.moves) > 1) _event.movement = _now.way.Length() > _before.way.Length() ? _now.way : _before.way;
        look();    // something may have opened above a finger that rested
        if (_isLate && !_event.dragged) leave();
        ++lifts;
        end();
    }

    // For whoever is told it has left the screen at its edge.
    void Lose() {
        leave();
        if (_event.dragged) DRAG.Tell(_event.dragged, _event);    // what it carries is over nothing now
        end();
    }

    // What has begun may be the doing of a finger that was lifted since this one went down. Else it began by itself, such as a question
    // to the server, and takes nobody's tap.
    void EndClick() { _isLate |= _liftsBefore != lifts; }

private:
    void look() {
        _event.over = ShownList::ObjectAt(_event.position);
        enter(_event.over);
    }

    void leave() {
        _event.over = {};
        enter({});
    }

    void end() {
        if (!_taken) UP.Deliver(_touched, _event);
        if (!_taken && _clicked && CLICK.Nearest(_event.over) == _clicked) CLICK.Tell(_clicked, _event);
        if (_event.dragged) {
            DROP.Deliver(_event.over, _event);
            END_DRAG.Tell(_event.dragged, _event);
        }
        enter({});
    }

    // Who stops a list that glides doesn't mean what happens to pass below the finger.
    bool stopsList() {
        const auto list = _touched ? _touched->GetAbove<ScrollView>() : nullptr;
        if (!list || !list->IsRunning() || !list->IsGliding() || _touched->GetAbove<Scrollbar>()) return false;
        _event.pressed = _drags = DRAG.Nearest(list->Content());    // the list, or who chooses between it and another one
        _taken = true;
        PREPARE_DRAG.Tell(list->Owner(), _event);
        return true;
    }

    // Whoever takes the drag from the one that was pressed also takes the press: it ends there, and is no click.
    void beginDrag() {
        _event.dragged = _drags;
        BEGIN_DRAG.Tell(_drags, _event);
        if (!_event.pressed || _event.pressed == _drags) return;
        UP.Deliver(_touched, _event);
        _taken = true;
    }

    void enter(Ref<Object> object) {
        std::vector<Ref<Object>> now;
        for (; object; object = object->Parent()) now.push_back(object);
        const auto before = std::exchange(_entered, now);
        const auto isIn = [](const auto& list, const Ref<Object>& one) { return std::ranges::find(list, one) != list.end(); };
        for (const auto& one : before)
            if (one && !isIn(now, one) && EXIT.IsTakenBy(*one)) EXIT.Tell(one, _event);
        for (const auto& one : now)
            if (one && !isIn(before, one) && ENTER.IsTakenBy(*one)) ENTER.Tell(one, _event);
    }

    PointerEvent _event;
    Ref<Object> _touched, _clicked, _drags;
    std::vector<Ref<Object>> _entered;
    struct { Vec2 way; int moves = 0; } _now, _before;     // in this frame and the one before
    int _liftsBefore = lifts;
    bool _taken = false, _isLate = false;
};

std::vector<Touch> touches;
bool multiTouch = true;

}    // namespace

bool Pointers::IsMultiTouch() { return multiTouch; }
void Pointers::SetMultiTouch(bool on) { multiTouch = on; }
int Pointers::TouchCount() { return int(touches.size()); }

std::vector<PointerEvent> Pointers::Touches() {
    std::vector<PointerEvent> all;
    for (const Touch& touch : touches) all.push_back(touch.Event());
    return all;
}

void Pointers::EndClicks() {
    for (Touch& touch : touches) touch.EndClick();
}

Ref<Object> Pointers::ObjectAt(Vec2 position) { return ShownList::ObjectAt(position); }

void Pointers::Click(Ref<Object> object) {
    const PointerEvent event{.over = object, .pressed = object};
    DOWN.Deliver(object, event);
    UP.Deliver(object, event);
    CLICK.Deliver(object, event);
}

void Pointers::Take(const std::vector<InputEvent>& events) {
    using enum InputEvent::Kind;
    for (Touch& touch : touches) touch.BeginFrame();
    for (const InputEvent& event : events) {
        const auto touch = std::ranges::find(touches, event.pointer, [](const Touch& each) { return each.Event().pointer; });
        if (event.kind == SCROLL) {
            const auto over = ObjectAt(event.position);
            engine::SCROLL.Deliver(over, {.position = event.position, .scroll = event.movement, .over = over});
        } else if (event.kind == POINTER_DOWN && touch == touches.end() && (multiTouch || touches.empty())) {
            touches.emplace_back(event.pointer).Press(event.position);
        } else if (event.kind == POINTER_MOVE && touch != touches.end()) {
            touch->Move(event.position);
        } else if (event.kind == POINTER_UP && touch != touches.end()) {
            touch->Release(event.position);        // still counts for those who are told
            touches.erase(touch);
        } else if (event.kind == POINTER_LOST && touch != touches.end()) {
            touch->Lose();
            touches.erase(touch);
        }
    }
}

namespace {

[[maybe_unused]] const bool delivered = World::At(Stage::POINTER, [] {
    Pointers::Take(Input::Events());
    if (const auto field = InputField::Focused()) field->TakeInput(Input::Events());
});

}    // namespace

}    // namespace engine
