// Developers look at cards with these, in scenes of their own. The game leads nowhere near them.
#pragma once

#include "client/common/widgets/buttons/TouchEx.h"

#include <map>

namespace engine { class Blueprint; class Image; class InputField; class TextAsset; }
class CardIcon;

// Shows a card's icon, and logs its touches.
class CardIconTest : public Component, public TouchEx::IClickMessage, public TouchEx::ILongTouchMessage, public TouchEx::IRepeatMessage {
    COMPONENT(CardIconTest, Component)

    std::shared_ptr<Blueprint> mBlueprint;
    std::uint32_t mCardId = 0;
    bool ExecTest = false;                         // shows the card, and is off again
    Ref<CardIcon> mIcon;

    void OnStart() override;
    void OnUpdate() override;

public:
    void OnClicked(Ref<Object> sender) override;
    void OnLongTouched(Ref<Object> sender) override;
    void OnRepeated(Ref<Object> sender, std::uint64_t count) override;
};

// Shows cards whose pictures come in packs with many others. Lists tell which pack has which cards.
class CardPackTest : public Component {
    COMPONENT(CardPackTest, Component)

    Ref<InputField> numField;
    Ref<Image> imageField;
    int imageId = 0;
    bool busy = false;
    std::map<int, int> packDic;                    // by card

    void OnStart() override;
    Routine change(int cardId);

public:
    void OnChangeButtonClicked();
};
