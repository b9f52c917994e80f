/*
 * Presents both teams' strength in the tournament with one panel for the size of the gap. Init
 * writes the numbers while the whole group is transparent, and PlayVanim makes it visible and
 * starts the tweens and effects.
 */
#include "client/common/widgets/moving/TweenManager.h"
#include "client/match/scene/start/VanimMatchScreen.h"
#include "client/match/setup/MatchQueries.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

STORED(VanimMatchScreenTmGap, canvasGroup, textParamL, tweenManagerL, tweenManagerR, tweenManagerWhite, particleBomb, listPanelGap)

void VanimMatchScreenTmGap::Init(std::uint32_t paramLeft, std::uint32_t paramRight, GAP gap) {
    const bool isReplay = MatchDataManager::Current.replayId;
    canvasGroup->SetAlpha(0);
    textParamL->SetText(std::to_string(paramLeft));
    for (auto& panel : listPanelGap) {
        // Leaves the panels active whose gap fits; PlayVanim relies on this. A replay uses those
        // marked NONE, whatever gap was passed.
        panel.obj->SetActive(panel.gap == (isReplay ? GAP::NONE : gap));
        // The opponent's number appears in a replay; before that it is masked.
        panel.textParam->SetText(isReplay ? std::to_string(paramRight) : MatchDataManager::SECRET);
    }
}

void VanimMatchScreenTmGap::PlayVanim() {
    canvasGroup->SetAlpha(1);
    for (const auto tweens : {tweenManagerL, tweenManagerR}) tweens->Run(true, true);
    // A replay has no suspense to build, so it ends with the two numbers, without flash, burst or
    // panel effects.
    if (MatchDataManager::Current.replayId) return;
    tweenManagerWhite->Run(true, true);
    particleBomb->Play();
    for (auto& panel : listPanelGap) {
        if (!panel.obj->IsActive()) continue;
        for (const auto& effects : {panel.particlesBg, panel.particlesFr}) for (const auto effect : effects) effect->Play();
        if (panel.tweenManager) panel.tweenManager->Run(true, true);
    }
}
