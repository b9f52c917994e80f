// The stamps for the chat in matches: ten places, and below them all stamps that the player has, to be carried there.
#pragma once

#include "client/directory/StampDeck.h"
#include "client/framework/scene/PlainScreen.h"

namespace engine { class Button; }
class CellGrid;
class SCDialogCategoryObj;
class SCTopStampElementObj;
class StampHand;

class SCTopBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(SCTopBaseObj, Component)

    std::vector<Ref<SCTopStampElementObj>> _deckPlaces;
    Ref<CellGrid> scrollView;
    Ref<StampHand> _hand;
    Ref<Button> buttonSave;
    Ref<Object> buttonFilterOff, buttonFilterOn, arrowLeft, arrowRight, _none;

    Ref<SCDialogCategoryObj> _category;
    StampDeck _deck;
    std::vector<std::uint32_t> _stamps;            // that are listed

    void OnUpdate() override;
    void showDeck();
    void showList();
    void fillCell(Ref<Object> cell, int index);
    void onDropped(std::uint32_t stampId, int place);
    bool takesTap() const;
    Answer<bool> mayLeave();                       // asks if changes would be lost
    Routine explain();
    Routine saveDeck();
    Routine sceneBack();
    Routine category();
    Routine beforeChangeScene(std::string sceneName, std::function<void(bool)> answer);

    void OnClickButtonSave();
    void OnClickCategory();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override;
    void OnClickBackButton() override;
};
