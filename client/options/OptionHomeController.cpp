/*
 * Runs the settings screen around its body: sets the background, loads the body and starts loading
 * the sound samples. The samples are registered under one load id, by which they are removed again
 * when the scene begins to disappear. The back key does the same as the body's button to the menu.
 */
#include "client/options/OptionHomeController.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/options/OptionHomeBaseObj.h"
#include "client/sound/AudioManager.h"
#include "client/sound/SoundManager.h"
#include "engine/asset/TextAsset.h"
#include "engine/audio/AudioClip.h"

using namespace Qm;
namespace Audio = Tonvi::AudioManager;

STORED(OptionHomeController)
MESSAGES(OptionHomeController, OnAppearSceneStart, OnDisappearSceneStart)

Answer<bool> OptionHomeController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic, true);
    _base = co_await ScreenBody<OptionHomeBaseObj>(_root, "qm/menu/option/option_main", "OptionHomeBaseObj");
    // Not waited for, so the screen can be used before the samples are there.
    if (_base) Start(loadSamples());
    co_return bool(_base);
}

// Stadium and commentators can be heard while their volume is chosen. Without samples they're silent.
Routine OptionHomeController::loadSamples() {
    constexpr char BUNDLE[] = "qm/menu/option/option_sound_sample";
    const auto table = co_await Assets::Load<TextAsset>(BUNDLE, "OPTION.xml");
    if (!table) co_return;
    // The labels come first, as the clip names below are looked up by their load id. The clips are
    // tied to the labels only after the loop has added them.
    co_await SoundManager::LoadLabels(SoundManager::LOADID_OPTION, table->Bytes);
    for (auto& name : Audio::GetAudioClipNameLoadId(SoundManager::LOADID_OPTION))
        if (const auto clip = co_await Assets::Load<AudioClip>(BUNDLE, name)) Audio::AddAudioClip(clip);
    Audio::SetAudioClipToLabelLoadId(SoundManager::LOADID_OPTION);
}

void OptionHomeController::OnAppearSceneStart() { MenuManager::Instance()->SetBarsActive(true); }

void OptionHomeController::OnDisappearSceneStart() {
    // Both are removed by the id that loadSamples() used, the clips before their labels.
    Audio::UnloadAudioDataLoadId(SoundManager::LOADID_OPTION);
    SoundManager::RemoveLabels(SoundManager::LOADID_OPTION);
}

void OptionHomeController::OnBackKeyRecieved() {
    // Until the body is loaded, the back key does nothing.
    if (_base) _base->OnClickBackToMenu();
}
