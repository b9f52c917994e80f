/*
 * Slides a strip with a message in from the top, lets it stay and slides it out again. Show spawns
 * it and keeps it in shown, which also tells that one is there. The routine show moves it and ends
 * with OnClose, which clears shown for the next notice.
 */
#include "client/platform/CommonPush.h"

#include "client/common/widgets/moving/Marquee.h"
#include "client/framework/ui/CanvasSetupManager.h"
#include "client/sound/Sound.h"
#include "engine/anim/Tween.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"

STORED(CommonPush, _imageBg, _marquee)

namespace {

constexpr double SLIDES = 0.3;

Ref<CommonPush> shown;

}    // namespace

bool CommonPush::CheckEnable() { return bool(shown); }

void CommonPush::Show(const std::string& message, float seconds) {
    if (CheckEnable()) return;
    const auto area = Qm::CanvasSetupManager::VisibleArea(Qm::CanvasManager::CANVAS_ID::Overlap);
    const auto layout = Resources::Load<Blueprint>("UI/CommonPush");
    // Left before shown is set, so a later notice can still come.
    if (!area || !layout) return;
    shown = Spawn(layout->Top(), area)->Get<CommonPush>();
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_NOTIFICATION);
    // The text has to be set before the routine starts, which asks the marquee for its time.
    shown->_marquee->SetText(message);
    shown->Start(shown->show(seconds));
}

void CommonPush::OnClose() {
    if (shown) Destroy(shown->Owner());
    shown = {};
}

Routine CommonPush::show(float seconds) {
    const float above = _imageBg->Place().Size().y;
    const auto slide = [&](float from, float to) { TweenValue(_imageBg, {.from = from, .to = to, .seconds = SLIDES, .ease = "easeOutQuad"}, {this, &CommonPush::moveTo}); };
    moveTo(above);
    slide(above, 0);
    // The slide in runs during this wait, and the slide out is taken off it: for 3 seconds and a
    // text of 5, it waits 4.7 and slides for 0.3, 5 in all.
    co_await Seconds(std::max(seconds, _marquee->GetMarqueeTime()) - SLIDES);
    slide(0, above);
    // The strip has to be out of sight before it's destroyed.
    co_await Seconds(SLIDES);
    OnClose();
}

void CommonPush::moveTo(float y) { _imageBg->Place().SetAnchoredPosition({0, y}); }
