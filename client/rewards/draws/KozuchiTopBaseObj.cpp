/*
 * Plays the mallets one after the other and then goes back to the scene before. For each one, show
 * alternates between waitForTap and shake until the money is out, then opens the result popup and
 * waits for a last tap. A touch reaches this sequence through _interactable alone: waitForTap sets
 * it, OnTouchedScreen clears it, and the routine goes on.
 */
#include "client/rewards/draws/KozuchiTopBaseObj.h"

#include "client/common/widgets/moving/StageAnimation.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/util/Draws.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/rewards/draws/KozuchiMoneyGauge.h"
#include "client/rewards/draws/KozuchiResultPopup.h"
#include "client/sound/Sound.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/render/Texture.h"

using namespace Qm;
using KozuchiCommon::MoneyElm, KozuchiCommon::MoneyIcon;

STORED(KozuchiTopBaseObj, _vanimRoot, _moneyTextures, _bgEffectRoot, _tapRoot, _tapAnime, _resultPopup, _moneyGauge)
HANDLERS(KozuchiTopBaseObj, OnTouchedScreen)

// Both can't be seen until their tweens run.
void KozuchiTopBaseObj::OnCreated() {
    _tapRoot->Owner()->Place().SetScale({1, 0, 1});
    _tapAnime->Owner()->Place().SetScale({0, 1, 1});
}

Routine KozuchiTopBaseObj::Setup() {
    if (co_await _vanimRoot->Load(BUNDLE_PATH, "Item_ani_Kozuchi_vanim", "Item_ani_Kozuchi_info")) _vanimRoot->Rest();
}

void KozuchiTopBaseObj::OnAppearSceneStart() {
    for (auto effect : _bgEffectRoot->GetBelow<ParticleSystem>())
        if (!effect->IsPlaying()) effect->Play();
}

Routine KozuchiTopBaseObj::dispProc() {
    _tapRoot->Run(true, true);
    // Goes through a copy, since the shared results could be replaced while a mallet is being
    // shown.
    for (auto mallet : std::vector(KozuchiCommon::GetResults())) co_await show(std::move(mallet));
    co_await Seconds(0.1);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}

Routine KozuchiTopBaseObj::show(KozuchiCommon::ResultElm mallet) {
    const bool isKnown = MasterData::Kozuchi.Exists(mallet.KozuchiId);
    // At least 1, also for an unknown mallet, so that each tap takes something. With 3 per tap, 8
    // drops come as 3, 3 and 2.
    const auto perTap = std::max(1u, isKnown ? MasterData::Kozuchi[mallet.KozuchiId].NumPerTap() : 0);
    _moneyGauge->Setup(mallet.Moneys);
    _resultPopup->Setup(mallet.Moneys);
    _vanimRoot->Rest();
    _tapSeLabel = SoundManager::SE_SWITCH;
    Tonvi::AudioManager::Play(SoundManager::SE_RTG_RANK_FLASH01);

    for (auto& drops : Util::TakePer(mallet.Moneys, int(perTap))) {
        co_await waitForTap();
        co_await shake(drops);
    }
    co_await waitForTap();
    co_await shake({});                                // it is empty
    co_await Seconds(0.5);

    // The tap that closes the popup makes no sound of its own. The next mallet sets the label
    // again.
    _tapSeLabel.clear();
    _resultPopup->onOpenPopUp(Owner());
    // The popup must have finished opening before a tap is accepted, or it could be closed
    // halfway.
    co_await Until([this] { return !_resultPopup->IsBusy(); });
    Tonvi::AudioManager::Play(SoundManager::SE_ITEM_GET);
    co_await waitForTap();
    _resultPopup->onClosePopUp();
    co_await Until([this] { return !_resultPopup->IsBusy(); });
}

Routine KozuchiTopBaseObj::shake(std::vector<MoneyElm> drops) {
    // Money without an icon has no texture to look up. Taking it out first also keeps the slots
    // numbered from 1 without gaps, and the gauge in step with its icons.
    std::erase_if(drops, [](auto& money) { return money.Icon == MoneyIcon::None; });
    for (std::size_t i = 0; i < drops.size(); ++i)
        _vanimRoot->SetPicture(StageAnimation::DROP_SLOT + std::to_string(i + 1), _moneyTextures.at(std::size_t(drops[i].Icon)));
    co_await _vanimRoot->Play(int(drops.size()), "kozuEnd");
    for (std::size_t i = 0; i < drops.size(); ++i) {
        // The gauge fills after the animation, an icon every two frames: three drops take six.
        for (int frame = 0; frame < 2; ++frame) co_await NextFrame;
        _moneyGauge->SetDispNum(_moneyGauge->DispNum() + 1);
    }
}

// ---- Taps ------------------------------------------------------------------------------------------------------------

Routine KozuchiTopBaseObj::waitForTap() {
    // Set at the call itself, as this is a plain function that hands back the waiting routine.
    _interactable = true;
    return Until([this] { return !_interactable; });
}

void KozuchiTopBaseObj::OnTouchedScreen() {
    // The first touch uses up the wait; further ones do nothing until the next waitForTap.
    if (!std::exchange(_interactable, false)) return;
    _tapAnime->Run(false, true);
    if (!_tapSeLabel.empty()) Tonvi::AudioManager::Play(_tapSeLabel);
}

void KozuchiTopBaseObj::OnBackKeyRecieved() {
    // The back key stands in for a tap on the open popup, but doesn't shake the mallet.
    if (_resultPopup->Owner()->IsActive() && !_resultPopup->IsBusy()) OnTouchedScreen();
}
