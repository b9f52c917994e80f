// The picture of a card, wherever one is shown. Shiny cards shine.
//
//     _cardView->SetCard(userCardId);
//
// It stays at the last card that was set, however late pictures arrive; until then the one before is seen.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Card.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"

namespace engine { class ScrollView; }

ENUM(CardViewType, CARD, UNIVERSAL_GLORY_CARD)     // or an item that stands among cards

class CardView : public Component, public PointerClickHandler {
    COMPONENT(CardView, Component)

public:
    using CARD_VIEW_TYPE = CardViewType;
    using SIZE = CSDEF::CARD::SIZE;
    class IEventNotify { public: virtual void OnClickCard(const PointerEvent& event, Ref<CardView> view) = 0; };

    Ref<Object> NotifyTarget;

    // The player's own: a user card id, or the local id of an item. What they don't have shows as card 0.
    void SetCard(std::uint64_t userCardId, Callback<> callback = {});
    void SetMasterCard(std::uint32_t cardId, bool isKira, Callback<> callback = {}, std::uint64_t userCardId = 0);
    void Clear() { SetMasterCard(0, false); }

    std::uint32_t CardId() const { return _cardId; }
    std::uint64_t UserCardId() const { return _userCardId; }
    bool IsKira() const { return _isKira; }
    void SetKira(bool on);
    void SetDisp(bool on);                         // hidden until it's switched on, or until the next picture comes
    bool IsCardEnable() const { return _cardImage->IsEnabled() && _cardImage->GetSprite(); }
    Ref<Image> getImageObject() const { return _cardImage; }

    SIZE Size() const { return _cardSize; }
    void SetCardSize(SIZE size);                   // before a card is set
    CARD_VIEW_TYPE Type() const { return _type; }
    void SetType(CARD_VIEW_TYPE type) { _type = type; }

    void OnPointerClick(const PointerEvent& event) override;

private:
    static constexpr std::uint32_t NONE_YET = ~0u;

    Ref<Image> _cardImage;
    SIZE _cardSize = SIZE::NONE;
    CARD_VIEW_TYPE _type = CARD_VIEW_TYPE::CARD;

    std::uint32_t _cardId = NONE_YET;
    std::uint64_t _userCardId = 0;
    bool _isKira = false, _hasArrived = false;
    Callback<> _callback;
    Ref<Object> _effectObj;
    Running _effect;

    void OnDisabled() override;
    void OnEnabled() override { showShine(); }
    void onPicture(std::uint32_t cardId, std::shared_ptr<Sprite> sprite);
    void show(std::shared_ptr<Sprite> sprite);
    void showShine();
    Routine setupEffect();
};

// A place for a card among other icons.
class CardIcon : public Component {
    COMPONENT(CardIcon, Component)

    Ref<CardView> _CardView;

public:
    std::uint32_t CardId() const { return _CardView->CardId(); }
    bool IsKira() const { return _CardView->IsKira(); }
    void SetCard(std::uint32_t cardId, bool isKira, Ref<Object> notifyTarget = {});    // card 0 leaves the picture
    Routine Replace(std::uint32_t cardId, bool isKira, CardView::SIZE size);           // with a view of its own
};

// Brings a list of cards back into its view after it has become shorter.
class CardViewAreaAdjuster : public Component {
    COMPONENT(CardViewAreaAdjuster, Component)

    static constexpr float ADJUST_HEIGHT_MAERGIN = 200;    // room below the last cards

    Running _request;
    Routine adjust();

public:
    static void Request(Ref<ScrollView> list);
};

// All shining cards pulse together.
class CardViewEffectImage : public Component {
    COMPONENT(CardViewEffectImage, Component)

    void OnEnabled() override { shine(); }
    void OnUpdate() override { shine(); }
    void shine();
};
