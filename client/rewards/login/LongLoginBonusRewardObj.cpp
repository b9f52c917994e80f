/*
 * Fills one day of the card with its reward and marks, and later plays its stamp. Setup sets the
 * marks and number at once and ends when the icon has loaded. ExecStamp then needs nothing from it
 * but the objects.
 */
#include "client/rewards/login/LongLoginBonusRewardObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/ui/ShowSprite.h"
#include "engine/ui/Text.h"

STORED(LongLoginBonusRewardObj, _iconImage, _numText, _maskImage, _stampObj, _nextImage)

Routine LongLoginBonusRewardObj::Setup(EventCommon::RewardData reward, State state) {
    Reward = reward;
    _maskImage->SetActive(state.masked);
    _stampObj->SetActive(state.stamped);
    _nextImage->SetActive(state.nexted);
    _numText->SetText(std::to_string(reward.Num));
    // Emptied first, so that no earlier picture stands there during the load.
    Qm::ShowSprite(_iconImage, {});
    Qm::ShowSprite(_iconImage, co_await Qm::TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3));
}

Routine LongLoginBonusRewardObj::ExecStamp() {
    _stampObj->SetActive(true);
    if (const auto tweens = _stampObj->Get<TweenManager>()) {
        tweens->Run(true, true);
        // The first test ends the wait if the animation goes away meanwhile.
        co_await Until([tweens] { return !tweens || !tweens->CheckMoving(); });
    }
    co_await NextFrame;
    _maskImage->SetActive(true);
}
