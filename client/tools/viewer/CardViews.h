// A card as a player, as pictures and as a figure.
#pragma once

#include "client/tools/viewer/CardViewerController.h"
#include "client/workdata/enums/Card.h"

namespace engine { class Animator; }

class CardView;

namespace model3d { class Card3DComponent; }

namespace model_viewer {

class ErrorNote;
class ModelStage;

// The player in a plain kit, with the keys of his looks.
class CardModelView : public CardViewBase {
    COMPONENT(CardModelView, CardViewBase)

    Ref<ModelStage> _stage;
    Ref<CardView> _card;
    Ref<Text> _spikeID, _ZORID, _facePkg, _montage;
    Ref<ErrorNote> _errors;

    Routine show(CardParam param) override;

public:
    void OnViewerEnd() override;
};

class CardMView : public CardViewBase {
    COMPONENT(CardMView, CardViewBase)

    Ref<CardView> _smallCard, _middleCard, _largeCard, _bustUpCard;
    Ref<ErrorNote> _errors;

    Routine show(CardParam param) override;
};

class Card3DView : public CardViewBase {
    COMPONENT(Card3DView, CardViewBase)

    Ref<model3d::Card3DComponent> _card3DComponent;
    Ref<engine::Animator> _animator;
    Ref<ErrorNote> _errors;

    void OnEnabled() override;
    Routine show(CardParam param) override;
    Answer<std::shared_ptr<Texture>> load(std::uint32_t cardId, CSDEF::CARD::SIZE size, std::string missing);
};

}    // namespace model_viewer
