// The team's five key players, in 3D in the place of the captain's card. Who taps the card sees them one after the other; a tap
// goes on to the next one, and a finger turns him.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Card.h"
#include "engine/ui/Pointer.h"

namespace engine { class RawImage; class RenderTarget; class Text; }

class CardView;
class HomePlayer;

class HomePlayers : public Component, public PointerClickHandler, public BeginDragHandler, public DragHandler {
    COMPONENT(HomePlayers, Component)

    struct MyPage3dModel {
        Ref<HomePlayer> player;
        std::uint64_t UserCardId = 0;
        CSDEF::CARD::ROLE4 group{};
        bool IsCaptain = false, isLeftFooted = false, IsFinished = false;
    };

    Ref<Object> _template, _shown;                     // of a player; what is seen while they are here
    std::vector<Ref<Object>> _cards;                   // whose place they take
    Ref<RawImage> _picture;
    Ref<Text> _txtTitle;
    Ref<CardView> _next;

    std::vector<MyPage3dModel> _lst3dModeles;
    std::size_t _now = 0;
    float _angle = 0, _angleBefore = 0;                // how far the shown one is turned
    bool _bRunChange3dModel = false, _bChangeCardAnime = false;

    void OnDestroyed() override;
    void create3dModelDatas();
    Routine create3dModels();
    Routine create3dModel(std::size_t slot);
    Routine change3dModel();
    void show(std::shared_ptr<RenderTarget> target);

public:
    void OnPointerClick(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
};
