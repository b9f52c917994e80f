// The featured cards of the lotteries, one after the other. A long touch opens the one that is shown.
#pragma once

#include "client/common/widgets/buttons/TouchEx.h"

#include <vector>

namespace engine { class RawImage; class Texture; }

class GachaMenuPickupAreaObj : public Component, public TouchEx::ILongTouchMessage {
    COMPONENT(GachaMenuPickupAreaObj, Component)

    enum class Mode { None, Wait, Move };

    static constexpr double WAIT_SEC = 2, MOVE_SEC = 1.2;

    Ref<Object> _notifyTarget, _slideRect;             // the strip that holds both pictures
    std::vector<Ref<RawImage>> _itemImg;               // the one that is shown, and the one that comes in
    Ref<TouchEx> _touch;

    std::vector<std::uint32_t> _pickupIds;
    Counted _busy;
    double _secTimer = 0;
    int _spriteIndex = -1, _moveIndex = -1;            // in the list: shown, coming in
    Mode _moveMode = Mode::None;
    Vec2 _slideInit;                                   // where the strip is fixed to the area, from left to right

    void OnCreated() override;
    void OnUpdate() override;
    Routine pickupProc();
    struct Next { int index; std::shared_ptr<Texture> picture; };
    Next nextIndexAndSprite(int index) const;
    void setItemRate(float rate);
    void onCompleteSlide();

public:
    class IPickupMessage { public: virtual void OnPickupDetailInfo(std::uint32_t pickupId) = 0; };

    void Setup(const std::vector<std::uint32_t>& ids, std::uint32_t favoliteClubId);
    bool IsBusy() const { return !_busy.IsFree(); }    // nothing is shown yet
    void OnLongTouched(Ref<Object> sender) override;
};
