/*
 * Takes a panel from covered to open. SetUp() fills it and covers it, OnUpdate() waits until
 * enough of the surface is gone, and openingEffect() clears the rest, plays the particles and only
 * then sets _IsOpen. Open() merely clears the surface, so it goes the same way as a finger.
 */
#include "client/rewards/draws/ScratchPanels.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/rewards/draws/ScratchSurface.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/text/Font.h"
#include "engine/ui/Text.h"

namespace Scratch {

STORED(ScratchPanelBaseObj, _Scratch, _PSNormal, _PSSpecial)
STORED(ScratchPanelItemObj, _ImageItem, _TextNum)
STORED(ScratchPanelTimesObj, _TextTimes, _TimesInfos)

void ScratchPanelBaseObj::cover() {
    _Scratch->OnMask();
    _IsEnableAnimOpen = true;
    _IsOpen = false;
}

void ScratchPanelBaseObj::Open() { _Scratch->OffMask(); }

void ScratchPanelBaseObj::OnUpdate() {
    // The flag falls before the routine starts, so one cover() leads to one opening, though the
    // surface stays open in later frames.
    if (_IsEnableAnimOpen && _Scratch->IsOpen()) {
        _IsEnableAnimOpen = false;
        Start(openingEffect());
    }
}

Routine ScratchPanelBaseObj::openingEffect() {
    _Scratch->OffMask();
    if (const auto effect = IsSpecialEffect() ? _PSSpecial : _PSNormal) {
        effect->Play();
        co_await Until([effect] { return !effect || !effect->IsAlive(); });
    }
    _IsOpen = true;
}

Routine ScratchPanelItemObj::SetUp(std::uint32_t cardId, EventCommon::RewardData reward) {
    _Id = cardId;
    _Reward = reward;
    cover();
    _TextNum->SetText(reward.Num > 1 ? std::to_string(reward.Num) : "");
    // Empties the picture before the wait, so an earlier one doesn't stay beside the new number.
    Qm::ShowSprite(_ImageItem, {});
    Qm::ShowSprite(_ImageItem, co_await Qm::TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3));
}

const ScratchPanelTimesObj::TimesInfo* ScratchPanelTimesObj::info() const {
    const auto found = std::ranges::find_if(_TimesInfos, [this](auto& each) { return each.IsAdequate(_Times); });
    return found == _TimesInfos.end() ? nullptr : &*found;
}

void ScratchPanelTimesObj::SetUp(std::uint32_t times) {
    _Times = times;
    cover();
    // A number outside the listed ranges borrows the first entry's font and ink, but not its
    // special effect, as IsSpecialEffect() asks info() alone.
    const auto* look = info() ? info() : _TimesInfos.empty() ? nullptr : &_TimesInfos.front();
    _TextTimes->SetText((look && look->Font ? "*" : "×") + std::to_string(times));    // fonts made for this draw the star as a times sign
    if (!look) return;
    _TextTimes->SetFont(look->Font);
    _TextTimes->SetColor(look->Ink);
}

}    // namespace Scratch
