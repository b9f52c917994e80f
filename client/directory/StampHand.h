// Stamps that can be carried: from the player's list to a place of the deck, or from one place to another.
//
// One finger carries one stamp. In the list a finger that moves along it scrolls; one that rests, or moves across it, lifts the stamp.
#pragma once

#include "client/common/widgets/buttons/TouchEx.h"
#include "client/common/widgets/lists/DragScroll.h"

namespace engine { class Image; class Sprite; }
class StampHand;

class SCTopStampElementObj : public Component, public TouchEx::ILongTouchMessage, public DragScroll::IDragMessage, public PointerUpHandler,
                             public BeginDragHandler, public DragHandler, public EndDragHandler {
    COMPONENT(SCTopStampElementObj, Component)

    Ref<Image> icon;
    Ref<Object> frame, _lifted, _target;           // around stamps that are in the deck; where one was lifted; where it would go
    float _size = 200;                             // of the stamp in the hand

    Ref<StampHand> _hand;
    std::uint32_t _stampId = 0;
    int _place = NONE;

    void OnCreated() override;
    void lift();

public:
    static constexpr int NONE = -1;                // it stands in the list

    void Init(Ref<StampHand> hand, std::uint32_t stampId, int place = NONE);
    void SetFrame(bool isInDeck) { frame->SetActive(isInDeck); }
    std::uint32_t StampId() const { return _stampId; }
    int DeckPlace() const { return _place; }
    std::shared_ptr<Sprite> Picture() const;
    float Size() const { return _size; }

    // As its stamp is carried, or another one over it.
    void SetLifted(bool isLifted);
    void SetTarget(bool isTarget);
    void Land();                                   // a stamp was put here
    void FlyFrom(Ref<SCTopStampElementObj> other); // to which it made way

    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnLongTouched(Ref<Object> sender) override;
    void OnDrag(Ref<Object> sender) override;
};

// Stands above all that a stamp is carried over.
class StampHand : public Component {
    COMPONENT(StampHand, Component)

    Ref<Object> _carried;                          // follows the finger
    Ref<Image> icon;

    int _pointer = 0;
    std::uint32_t _stampId = 0;                    // of its own: where it was lifted, the list may show another one meanwhile
    Ref<SCTopStampElementObj> _from, _over;

    void OnUpdate() override;
    void OnPause(bool) override { letGo(); }
    void OnDisabled() override { letGo(); }
    void follow(Vec2 position);
    void setOver(Ref<SCTopStampElementObj> place);
    void letGo();

public:
    Event<std::uint32_t, int> Dropped;             // the stamp, and the place of the deck

    bool IsFree() const { return !_from; }
    void Lift(Ref<SCTopStampElementObj> from, const PointerEvent& finger);
    void Carry(const PointerEvent& event);
    void Release(const PointerEvent& event);
};
