/*
 * Loads the sprite of a box if it differs from the one last shown, and hides the image until it
 * has arrived.
 */
#include "client/store/rewards/StrongBoxImageLoader.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/framework/ui/ShowSprite.h"

STORED(StrongBoxImageLoader)

Ref<Image> StrongBoxImageLoader::GetImage() const { return Owner()->Get<Image>(); }

void StrongBoxImageLoader::OnCreated() { GetImage()->SetEnabled(false); }

void StrongBoxImageLoader::LoadAsync(CSDEF::REWARD::BOX box, bool isOpen) {
    if (!IsBusy() && (box != _box || isOpen != _isOpen)) Start(load(box, isOpen));
}

Routine StrongBoxImageLoader::load(CSDEF::REWARD::BOX box, bool isOpen) {
    // Held until the coroutine ends, which is what makes LoadAsync drop requests meanwhile.
    const auto busy = _busy.Take();
    GetImage()->SetEnabled(false);
    const auto sprite = box == CSDEF::REWARD::BOX::NONE ? nullptr : co_await Qm::TextureLoader::StrongBoxIconAgent::Load(box, isOpen);
    Qm::ShowSprite(GetImage(), sprite);
    // Noted last, so LoadAsync skips only what has been shown.
    _box = box;
    _isOpen = isOpen;
}
