#include "client/formation/FormationMainController.h"

#include "client/deck/FormationDataManager.h"
#include "client/formation/FormationMainBaseObj.h"
#include "client/framework/scene/ScreenBody.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/User.h"

using namespace Qm;

STORED(FormationMainController, _root)
MESSAGES(FormationMainController, OnAppearSceneStart)

Routine FormationMainController::start() {
    const auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::EditMode);
    _FormationMainBase = co_await ScreenBody<FormationMainBaseObj>(_root, "qm/menu/match/formation/formation_main", "FormationMainBaseObj3");
    if (_FormationMainBase) _FormationMainBase->Setup();
}

void FormationMainController::OnAppearSceneStart() {
    MenuManager::Instance()->SetHeaderActive(true);
    MenuManager::Instance()->SetFooterActive(true);
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
}

void FormationMainController::OnBackKeyRecieved() {
    if (_FormationMainBase) _FormationMainBase->GoBack();
    else SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}

bool FormationMainController::Exec() {
    const auto shown = FormationDataManager::GetStore().NowSelectDeckId;
    const auto deck = WorkData::Work::User().Decks()[shown];
    if (!_FormationMainBase || shown == WorkData::Work::User().CurrentDeckId() || deck.DeckCat() != CSDEF::DECK::CAT::NORMAL ||
        WorkData::WorkUtil::IsEmptyDeck(deck))
        return false;
    _saving = Start(requestSaveCurrentDeck(shown));
    return true;
}

Routine FormationMainController::requestSaveCurrentDeck(std::uint32_t deckId) {
    [[maybe_unused]] const auto reply = co_await Net::Request(Net::User::SetCurrentDeckId{.CurrentDeckId = deckId});
}

void FormationMainController::OnDestroyed() { FormationDataManager::clearAllStaticData(); }
