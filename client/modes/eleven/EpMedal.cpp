/*
 * Shows a level's medal and exchanges it for another behind a flash. Set starts the coroutine
 * change only if the level differs and none is running, and change holds _busy from its start to
 * its end, so Set and Clear return without effect meanwhile. The new picture is loaded before
 * anything moves, and until then the old medal stays.
 */
#include "client/modes/eleven/EpMedal.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/sound/Sound.h"
#include "engine/anim/Tween.h"

using namespace Qm;

STORED(TBnxEpMedalController, _medalIcon, _medalEffect)

void TBnxEpMedalController::Clear() {
    if (IsBusy()) return;
    _level = -1;
    ShowSprite(_medalIcon, nullptr);
    _medalEffect->SetEnabled(false);
}

void TBnxEpMedalController::Set(std::uint32_t level) {
    if (!IsBusy() && int(level) != _level) Start(change(int(level)));
}

Routine TBnxEpMedalController::fade(Ref<Image> image, bool isComing, double seconds, bool grows) {
    const float from = isComing ? 0.f : 1.f;
    const auto show = [=](float part) {
        image->SetColor({1, 1, 1, part});
        if (grows) image->Owner()->Place().SetScale({part, part, 1});
    };
    show(from);
    // The target mirrors the start: 0 goes to 1 for what comes, 1 goes to 0 for what leaves.
    const int tween = TweenValue(image->Owner(), {.from = from, .to = 1 - from, .seconds = seconds}, {this, show});
    co_await Until([=] { return !HasTween(tween); });
}

Routine TBnxEpMedalController::change(int level) {
    constexpr double CHANGE_SEC = 0.1, CHANGE_SCALE_SEC = 0.2;
    const auto busy = _busy.Take();
    // The level is stored before the picture loads, so EpLevel already gives the new one. After -1
    // there is no medal to replace, and the first one appears without the flash.
    const bool isFirst = std::exchange(_level, level) < 0;
    auto medal = co_await TextureLoader::EpMedalAgent::Load(std::uint32_t(level));
    if (isFirst) co_return ShowSprite(_medalIcon, std::move(medal));
    Tonvi::AudioManager::Play(SoundManager::SE_GC_FLASH1);
    _medalEffect->SetEnabled(true);
    co_await fade(_medalEffect, true, CHANGE_SCALE_SEC, true);
    co_await fade(_medalIcon, false, CHANGE_SEC, false);
    // The sprite changes while the icon is at alpha 0. The four fades take 0.2 + 0.1 + 0.1 + 0.2 =
    // 0.6 seconds.
    ShowSprite(_medalIcon, std::move(medal));
    co_await fade(_medalIcon, true, CHANGE_SEC, false);
    co_await fade(_medalEffect, false, CHANGE_SCALE_SEC, true);
    _medalEffect->SetEnabled(false);
}
