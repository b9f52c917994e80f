/*
 * Runs one sync at a time on an object that is kept over scene changes: the routine takes a token
 * that counts as busy until the routine ends, and the free functions pass their calls on to that
 * component, or do nothing while there is none.
 */
#include "client/match/playback/stage/MatchSyncMan.h"

#include "client/match/scene/MatchSyncManager.h"

namespace match::sync {

class SyncComponent : public Component {
    COMPONENT(SyncComponent, Component)

    Counted _busy;

    Routine sync() {
        const auto busy = _busy.Take();
        const auto manager = Qm::MatchSyncManager::Instance();
        if (manager) manager->StartSync();
        co_await NextFrame;
        co_await Until([manager] { return !manager || !manager->IsSync(); });
    }

public:
    bool Busy() const { return !_busy.IsFree(); }
    void StartSync() { if (!Busy()) Start(sync()); }
};

STORED(SyncComponent)

namespace MatchSyncMan {

namespace {

Ref<SyncComponent> component;

}    // namespace

void Init() {
    Quit();
    const auto object = NewObject("match sync");
    KeepOverScenes(object);
    component = object->Add<SyncComponent>();
}

void Quit() { if (component) Destroy(component->Owner()); }
bool Busy() { return component && component->Busy(); }
void StartSync() { if (component) component->StartSync(); }
// Without a manager nothing counts as failed, but before Init this is false.
bool MatchSynced() { return component && !(Qm::MatchSyncManager::Instance() && Qm::MatchSyncManager::Instance()->IsSycFailed()); }

}    // namespace MatchSyncMan

}    // namespace match::sync
