/*
 * Switches packs of stamps on and off in two maps, the confirmed one and the one being edited.
 * Init spawns an element for each pack; a tap changes the element's look and reaches setPack,
 * which writes the edited map. OK copies that map over the confirmed one, while cancel just
 * closes, since OpenPreProcess resets elements and edited map before the next use.
 */
#include "client/directory/SCDialogCategoryObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/sound/Sound.h"

using Qm::SoundManager;
using Tonvi::AudioManager::Play;

STORED(SCDialogCategoryElementObj, icon, button, _mark)
HANDLERS(SCDialogCategoryElementObj, OnClick)
STORED(SCDialogCategoryObj, element)
HANDLERS(SCDialogCategoryObj, OnClickButtonFilterAll, OnClickButtonOK, OnClickButtonCancel)

void SCDialogCategoryElementObj::Init(std::uint32_t packId, Callback<std::uint32_t, bool> callback) {
    constexpr std::uint32_t STAMPS = 100;                  // ids of a pack; the first one is on its cover
    _packId = packId;
    _callback = std::move(callback);
    // Pack 3 gets the picture of stamp 3 * 100 = 300.
    Qm::ShowPicture(icon, Qm::TextureLoader::StampAgent::Load(packId * STAMPS));
}

void SCDialogCategoryElementObj::SetPackActive(bool isActive) {
    constexpr Color DARK{0.5f, 0.5f, 0.5f};
    _isActive = isActive;
    for (const auto& image : {icon, button}) image->TintTo(isActive ? Color() : DARK, 0);
    _mark->SetActive(isActive);
}

void SCDialogCategoryElementObj::OnClick() {
    Play(SoundManager::SE_OK);
    // The state flips before the callback runs, which therefore hears the new value. SetPackActive
    // itself tells nobody, so code that calls it directly must call setPack too.
    SetPackActive(!_isActive);
    _callback(_packId, _isActive);
}

Routine SCDialogCategoryObj::Init(bool isSetParent) {
    _statePackBefore = StampPacks::AllShown();
    for (auto& [packId, isActive] : _statePackBefore) {
        const auto pack = Spawn(*element->Owner(), element->Owner()->Parent())->Get<SCDialogCategoryElementObj>();
        pack->Init(packId, {this, &SCDialogCategoryObj::setPack});
        _elements[packId] = pack;
    }
    element->Owner()->SetActive(false);
    return DialogBase::Init(isSetParent);
}

// What was switched before it was cancelled is forgotten.
void SCDialogCategoryObj::OpenPreProcess() {
    for (auto& [packId, isActive] : _statePackBefore) {
        _elements.at(packId)->SetPackActive(isActive);
        setPack(packId, isActive);
    }
}

void SCDialogCategoryObj::setPack(std::uint32_t packId, bool isActive) { _statePackAfter[packId] = isActive; }

bool SCDialogCategoryObj::IsFilter() const {
    // Reads the confirmed map, so taps that await OK don't count.
    return std::ranges::any_of(_statePackBefore, [](auto& pack) { return !pack.second; });
}

void SCDialogCategoryObj::OnClickButtonFilterAll(bool isActive) {
    Play(SoundManager::SE_SWITCH);
    for (auto& [packId, pack] : _elements) {
        pack->SetPackActive(isActive);
        setPack(packId, isActive);
    }
}

void SCDialogCategoryObj::OnClickButtonOK() {
    if (!IsOpen()) return;
    // The edited map is complete here, because OpenPreProcess wrote each pack into it.
    _statePackBefore = _statePackAfter;
    close(SoundManager::SE_OK);
}

void SCDialogCategoryObj::OnClickButtonCancel() {
    if (IsOpen()) close(SoundManager::SE_CANCEL);
}

void SCDialogCategoryObj::close(const char* sound) {
    Play(sound);
    Start(Close(false));
}
