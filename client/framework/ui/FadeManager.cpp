/*
 * Fades one picture on the Fade canvas from the colour it shows to a goal colour. The static calls
 * reach the single instance, where startFade stores start, goal and length. From then on OnUpdate
 * adds the frame time, until step arrives at the goal and clears mIsFade. OnCreated has to find
 * the canvas first, as startFade returns at once without a picture.
 */
#include "client/framework/ui/FadeManager.h"

#include "client/framework/ui/CanvasManager.h"
#include "engine/anim/Tween.h"
#include "engine/ui/Image.h"

namespace Qm {

STORED(FadeManager)

void FadeManager::OnCreated() {
    if (!SetupUniqueComponent()) return;
    const auto canvas = CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::Fade);
    if (!canvas) return;
    const auto picture = NewObject("FadeImage", canvas);
    picture->Place().Fill();
    mImage = picture->Add<Image>();
    mImage->SetColor({0, 0, 0, 0});
    mImage->SetEnabled(false);
}

void FadeManager::OnUpdate() {
    if (mIsFade) step(World::Delta());
}

void FadeManager::startFade(Color goal, double seconds) {
    if (!mImage) return;
    mIsFade = true;
    mColorStart = mImage->GetColor();
    mColorGoal = goal;
    mSecTimer = 0;
    mSecLimit = seconds;
    // With no length the goal is set within this call, so IsFade reads false right after it.
    if (seconds <= 0) step(0);
}

void FadeManager::step(double delta) {
    mSecTimer += delta;
    // The timer may run past the limit, so the share is cut at 1: of 0.5 s, 0.25 s gives a half
    // and 0.6 s gives 1.
    const float part = mSecLimit > 0 ? float(std::min(mSecTimer / mSecLimit, 1.0)) : 1;
    mIsFade = part < 1;
    const Color color = mIsFade ? Mix(mColorStart, mColorGoal, part) : mColorGoal;
    mImage->SetColor(color);
    mImage->SetEnabled(color.a > 0);
}

void FadeManager::StartFade(Color goal, double seconds) {
    if (auto fade = Instance()) fade->startFade(goal, seconds);
}

void FadeManager::FadeOut(double seconds) { StartFade(GetFadeColor(), seconds); }
// Only the alpha goes to 0, so the picture thins out without turning towards another colour.
void FadeManager::FadeIn(double seconds) { StartFade(GetFadeColor().WithAlpha(0), seconds); }

bool FadeManager::IsFade() { return Instance() && Instance()->mIsFade; }
Color FadeManager::GetImageColor() { return Instance() && Instance()->mImage ? Instance()->mImage->GetColor() : Color(); }
Color FadeManager::GetFadeColor() { return Instance() ? Instance()->mColorBase : Color(); }

void FadeManager::SetFadeColor(Color color) {
    if (auto fade = Instance()) fade->mColorBase = color.WithAlpha(1);
}

void FadeManager::SetFadeRaycastTarget(bool on) {
    if (auto fade = Instance(); fade && fade->mImage) fade->mImage->SetCatchesTouches(on);
}

bool FadeManager::IsFadeRaycastTarget() { return Instance() && Instance()->mImage && Instance()->mImage->CatchesTouches(); }

}    // namespace Qm
