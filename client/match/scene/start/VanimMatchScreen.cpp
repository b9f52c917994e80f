/*
 * Loads the ordinary opening animation out of sight and shows it when PlayVanim is called.
 * Handicap matches have files of their own, one for the tournament and one for other modes, and
 * these need a jump within the animation too.
 */
#include "client/match/scene/start/VanimMatchScreen.h"

#include "client/assets/VanimLoader.h"
#include "client/match/scene/MatchSceneConfig.h"
#include "client/match/setup/MatchMode.h"

STORED(VanimMatchScreen, matchScreenVanimObj)

using MatchDataManager::IsMatchCorrect;

Routine VanimMatchScreen::Init() {
    constexpr int HEIGHT = 1280;
    std::string name = "Match_ani_parm_preview";
    if (IsMatchCorrect()) name += MatchDataManager::CurrentMode().isTournament ? "5" : "3";
    _vanim = co_await VanimLoader::Create(matchScreenVanimObj, MatchScene::BUNDLE_COMMON_BASE, name + "_vanim", name + "_info");
    matchScreenVanimObj->SetActive(false);
    // Without an animation there is nothing to fit, and PlayVanim tests for it again.
    if (!_vanim) co_return;
    _vanim->FitForHeight(HEIGHT);
    if (IsMatchCorrect()) _vanim->GoToAndPlay("_root.mc_preview", "preview02");
}

void VanimMatchScreen::PlayVanim() {
    matchScreenVanimObj->SetActive(true);
    if (_vanim && IsMatchCorrect()) _vanim->GoToAndPlay(Vanim::ROOT, 2);
}
