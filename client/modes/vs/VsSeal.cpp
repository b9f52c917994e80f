/*
 * Loads a seal's picture and sizes it by the seal's number; its sparkle stays off until Sparkle is
 * called after Show.
 */
#include "client/modes/vs/VsSeal.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/framework/ui/ShowSprite.h"

STORED(VsSeal, _picture, _sparkles)

// Its ribbon hangs below it.
Routine VsSeal::Show(int seal, Widths widths) {
    _seal = seal;
    for (const auto& sparkle : _sparkles) sparkle->SetActive(false);
    const bool isKnown = 1 <= seal && seal <= int(widths.size());
    // On the larger scale seal 2 takes widths[1], 135, while 0 or 5 falls back to the last, 105.
    const auto width = float(isKnown ? widths[std::size_t(seal - 1)] : widths.back());
    const auto picture = co_await Qm::TextureLoader::SealingStampIconAgent::Load(std::uint32_t(seal));
    if (picture) _picture->Owner()->Place().SetSize({width, width * picture->Size().y / picture->Size().x});
    Qm::ShowSprite(_picture, picture);
}

void VsSeal::Sparkle() {
    for (int seal = 1; const auto& sparkle : _sparkles) sparkle->SetActive(seal++ == _seal);
}
