#include "client/modes/vs/VsModeResultBaseObj.h"

#include "client/framework/scene/SceneNames.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/vs/VsModeResultApResult.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Vs.h"

STORED(VsModeResultBaseObj, _objVsModeResultApResult)

using namespace Qm;

namespace {

auto end() { return MatchDataManager::reported.after.Result().Mode().Vs().EndMatch(); }

}    // namespace

Answer<bool> VsModeResultBaseObj::Setup() {
    if (!end().Exists()) co_return false;
    co_await _objVsModeResultApResult->Setup();
    co_return true;
}

Routine VsModeResultBaseObj::playAnimation() {
    co_await AfterMatch::CountCoins(Owner(), end().StoreCoinReward(), {.storeId = CSDEF::COIN_STORE::STORE_ID::VS});
    co_await _objVsModeResultApResult->Play();
    _objVsModeResultApResult->Owner()->SetActive(false);
    co_await AfterMatch::OfferSupport(Owner(), AfterMatch::NotSupported(end().SupportSuggests()));
    go(SceneManager::Action::Follow, SceneNames::kVsModeTop);
}

void VsModeResultBaseObj::OnClickBackButton() { _objVsModeResultApResult->OnClickButtonOK(); }
