/*
 * Fills the festival animation with the cards of the target players. OnStart starts initBg, which
 * loads the pictures side by side, builds the animation from them and then sets each place to the
 * frame that suits its card. IsLoadEnd reads _begun beside _setup, because _setup is free before
 * the work begins as well as after it.
 */
#include "client/home/MainHomeFestBgObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/moving/VanimComponent.h"
#include "client/framework/task/TaskSet.h"
#include "client/home/HomeCard.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/vanim/Vanim.h"

using namespace Qm;

STORED(MainHomeFestBgObj, _objMainBg, _objSubBg)

constexpr char PLACE[] = "fest_card_";                 // what the pictures of the places are called, before their numbers

void MainHomeFestBgObj::OnStart() {
    _begun = true;
    Start(initBg());
}

Routine MainHomeFestBgObj::initBg() {
    const auto setup = _setup.Take();
    const auto vanim = _objSubBg->GetFirstBelow<Vanim>();
    const auto loader = vanim ? vanim->Owner()->Get<VanimComponent>() : nullptr;
    if (!loader) co_return;
    const auto players = HomeCard::get3dTargetIds();
    const auto cards = WorkData::Work::User().Cards();
    TaskSet loading(this);
    for (std::size_t i = 0; i < players.size(); ++i) loading.StartTask(showCard(loader, PLACE + std::to_string(i + 1), cards[players[i]].CardId()));
    // Load must wait until every picture has come or failed; a card without a picture is left out
    // and doesn't stop the others.
    co_await loading.Wait();
    loader->Load();
    for (std::size_t i = 0; i < players.size(); ++i)
        vanim->GoToAndStop("_root.mc_card0" + std::to_string(i + 1), cards[players[i]].IsKira() ? "kira1" : "kira0");
}

Routine MainHomeFestBgObj::showCard(Ref<VanimComponent> loader, std::string place, std::uint32_t cardId) {
    if (const auto picture = co_await TextureLoader::CardAgent::Load(cardId, CSDEF::CARD::SIZE::LARGE)) loader->AddTexture(place, picture->Picture);
}
