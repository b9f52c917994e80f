/*
 * Shows a card as a player on a stage, as pictures of four sizes, or as a figure made of two
 * pictures. Each show() clears the error notes, then asks missingPlace() before it loads a
 * picture, so that a bundle the manifest lacks becomes a note and not a failed load. Repeats are
 * held off by OnChangeCard() in the base class.
 */
#include "client/tools/viewer/CardViews.h"

#include "client/assets/AssetBundleManager.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/model3d/cards/Card3D.h"
#include "client/tools/viewer/ModelStage.h"
#include "client/tools/viewer/Widgets.h"
#include "engine/anim/Animator.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

namespace model_viewer {

STORED(CardModelView, _stage, _card, _spikeID, _ZORID, _facePkg, _montage, _errors)
STORED(CardMView, _smallCard, _middleCard, _largeCard, _bustUpCard, _errors)
STORED(Card3DView, _card3DComponent, _animator, _errors)

using CSDEF::CARD::SIZE;
using Qm::TextureLoader::CardAgent;

namespace {

using Place = Qm::TextureLoader::Picture::Place;

// Where the server should have it, but has nothing.
std::optional<Place> missingPlace(std::uint32_t cardId, SIZE size) {
    // Only the first place of a picture counts here, and at() throws if there is none.
    const Place place = CardAgent::Find(cardId, size).places.at(0);
    // This asks for the bundle, not for the asset in it, so a picture that passes can still fail
    // to load.
    if (AssetBundles::AssetBundleManager::Instance()->ContainsAssetBundle(place.bundle)) return {};
    return place;
}

void showCard(Ref<CardView> view, std::uint32_t cardId, SIZE size) {
    view->SetCardSize(size);
    view->SetMasterCard(cardId, false);
}

}    // namespace

// ---- As a player ---------------------------------------------------------------------------------------------------

Routine CardModelView::show(CardParam param) {
    const auto look = Qm::MasterData::CardAppearance[param.cardId];
    _spikeID->SetText(std::string(look.SpikeId()));
    _ZORID->SetText(std::to_string(look.ZorPlayerId()));
    _facePkg->SetText(std::string(look.FacePkg()));
    _montage->SetText(std::string(look.Montage()));
    _errors->Clear();
    if (const auto missing = missingPlace(param.cardId, SIZE::SMALL)) _errors->Add("Manifestに登録されていないアセットバンドル", missing->bundle + "\n");
    else showCard(_card, param.cardId, SIZE::LARGE);
    // The kit is the same for each card, so only the card and the fineness of the model change
    // what stands on the stage.
    constexpr std::uint32_t UNIFORM = 10004, SOCKS = 10012, COLOR = 1;
    // Comes last because it waits: the texts and notes are up while the model still loads.
    co_await _stage->Show({.CardId = param.cardId, .UniformId = UNIFORM, .SocksUniformId = SOCKS, .MainColorId = COLOR, .SubColorId = COLOR}, param.isHigh);
}

void CardModelView::OnViewerEnd() {
    // The base forgets the card shown. Without that, coming back to the same card would return
    // early and leave the cleared stage empty.
    CardViewBase::OnViewerEnd();
    _stage->Clear();
}

// ---- As pictures ---------------------------------------------------------------------------------------------------

constexpr char NOT_IN_MANIFEST[] = "Manifestに登録されていないアセット";

Routine CardMView::show(CardParam param) {
    _errors->Clear();
    for (auto& [view, size] : {std::pair(_smallCard, SIZE::SMALL), {_middleCard, SIZE::MIDDLE}, {_largeCard, SIZE::LARGE}, {_bustUpCard, SIZE::MATCH_BUSTUP}}) {
        if (const auto missing = missingPlace(param.cardId, size)) _errors->Add(NOT_IN_MANIFEST, Format("{0}\n{1}\n", missing->bundle, missing->asset));
        else showCard(view, param.cardId, size);
    }
    // Nothing here waits, but a Routine has to be a coroutine, and this makes it one.
    co_return;
}

// ---- As a figure ---------------------------------------------------------------------------------------------------

void Card3DView::OnEnabled() { _animator->SetTrigger("EnterLeft"); }

Routine Card3DView::show(CardParam param) {
    _errors->Clear();
    // The two pictures load one after the other and are set together, so a new player doesn't
    // appear before an old background. Either may be null.
    const auto background = co_await load(param.cardId, SIZE::MATCH_BACK, "ID:{0}の背景画像がありません\n");
    const auto player = co_await load(param.cardId, SIZE::MATCH_FRONT, "ID:{0}の選手画像がありません\n");
    _card3DComponent->SetCardImage(player, background);
}

// Null means that a note has been added: with bundle and asset if the manifest lacks the bundle,
// or with the text of the caller if loading gave nothing. In that text {0} becomes the card's id.
// It is passed by value, so the coroutine has its own copy after the wait.
Answer<std::shared_ptr<Texture>> Card3DView::load(std::uint32_t cardId, SIZE size, std::string missing) {
    if (const auto place = missingPlace(cardId, size)) {
        _errors->Add(NOT_IN_MANIFEST, Format("{0}\n{1}\n", place->bundle, place->asset));
        co_return nullptr;
    }
    const auto texture = co_await Qm::TextureLoader::LoadPicture<Texture>(CardAgent::Find(cardId, size));
    if (!texture) _errors->Add("テクスチャ読み込みエラー", Format(missing, cardId));
    co_return texture;
}

}    // namespace model_viewer
