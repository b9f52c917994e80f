/*
 * Shows the picture for a stamp id and, when tapped, plays a sound and passes that id to the
 * callback given to Set.
 */
#include "client/match/scene/MatchStampObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/sound/Sound.h"
#include "engine/ui/Image.h"

STORED(MatchStampObj, bigIcon)
HANDLERS(MatchStampObj, OnClickStamp)

void MatchStampObj::Set(std::uint32_t stampId, Callback<std::uint32_t> callbackOnClickStamp) {
    constexpr std::uint32_t LARGE = 2;
    _stampId = stampId;
    _callbackOnClickStamp = std::move(callbackOnClickStamp);
    Qm::ShowPicture(Owner()->Get<Image>(), Qm::TextureLoader::StampAgent::Load(stampId));
    // A layout may leave the sign out. Where there is one, it is also switched off for other
    // sizes, so the object can be set again.
    if (bigIcon) bigIcon->SetActive(Qm::MasterData::Stamp[stampId].StampSizeCat() == LARGE);
}

void MatchStampObj::OnClickStamp() {
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
    _callbackOnClickStamp(_stampId);
}
