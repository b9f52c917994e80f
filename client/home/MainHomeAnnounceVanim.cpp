/*
 * Plays one animation in an object of its own that fills the parent, and removes that object at
 * the end. LoadAndPlayAll loads, plays, then waits for IsPlaying to fall. The animation's events
 * arrive in onEvent, which allows the closing tap and follows the current take; OnUpdate sees the
 * tap and clears IsPlaying, which ends the wait. Play and Skip need a LoadAsync that returned
 * true, since they use _vanimObj without asking.
 */
#include "client/home/MainHomeAnnounceVanim.h"

#include "client/assets/VanimLoader.h"
#include "client/common/widgets/ExtVanimDebug.h"
#include "engine/device/Input.h"
#include "engine/text/Format.h"
#include "engine/text/Number.h"

STORED(MainHomeAnnounceVanim)

namespace {

constexpr char BUNDLE[] = "packdata/announce/vanim/{0}", TAKE[] = "label{0}Take", END[] = "infoEnd";

}    // namespace

// One that doesn't load is over at once.
Routine MainHomeAnnounceVanim::LoadAndPlayAll(Ref<Object> parentObj, std::string name) {
    const auto place = NewObject("AnnounceVanim", parentObj);
    place->Place().Fill();
    const auto player = place->Add<MainHomeAnnounceVanim>();
    if (co_await player->LoadAsync(std::move(name))) {
        player->Play();
        // The wait also ends if the player itself is gone, as nothing would clear IsPlaying then.
        co_await Until([player] { return !player || !player->IsPlaying; });
    }
    Destroy(place);
}

Answer<bool> MainHomeAnnounceVanim::LoadAsync(std::string name) {
    _vanimObj = co_await VanimLoader::Create(Owner(), Format(BUNDLE, name), name + "_vanim", name + "_info");
    if (!_vanimObj) co_return false;
    ExtVanimDebug::AppendEventCallback(_vanimObj, {this, &MainHomeAnnounceVanim::onEvent});
    _vanimObj->GoToAndStop(Vanim::ROOT, 1);
    co_return true;
}

void MainHomeAnnounceVanim::Play() {
    IsPlaying = true;
    _vanimObj->GoToAndPlay(Vanim::ROOT, 2);
}

// Counts up first: from 0 it jumps to "label1Take", and after the event "label3Take" to
// "label4Take".
void MainHomeAnnounceVanim::Skip() { _vanimObj->GoToAndPlay(Vanim::ROOT, Format(TAKE, ++_currentTake)); }

void MainHomeAnnounceVanim::onEvent(Ref<Vanim>, const std::string& event) {
    if (event == END) _waitingForTapEnd = true;
    // Cuts off the 5 letters of "label" and the 4 of "Take": "label12Take" has 11, so 2 are read
    // from place 5, giving 12. What isn't a number leaves the take as it was.
    if (event.starts_with("label") && event.ends_with("Take"))
        if (const auto take = ReadNumber<int>(event.substr(5, event.size() - 9))) _currentTake = *take;
}

void MainHomeAnnounceVanim::OnUpdate() {
    if (IsPlaying && _waitingForTapEnd && Input::WentDown()) IsPlaying = _waitingForTapEnd = false;
}
