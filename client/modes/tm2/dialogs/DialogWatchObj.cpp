// Replays of the cup: the best matches, and the latest ones.
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/WatchPanelObj.h"
#include "client/modes/tm2/dialogs/Dialogs.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"

using namespace Qm;

namespace tm2 {

// One answer holds both lists, so Fill asks once and a toggle only draws again from _replays.
// _isLatest remembers which list was drawn last.
class DialogWatchObj : public DialogBaseObj {
    COMPONENT(DialogWatchObj, DialogBaseObj)

    Ref<ScrollView> _list;
    Ref<WatchPanelObj> _ObjElement;
    Ref<Toggle> _latest;
    Ref<Object> _ObjNonData;
    ApiManager::ReplaysWork _replays;
    bool _isLatest = false;

    Routine Setup() override {
        _ObjNonData->SetActive(false);
        co_return;
    }
    Routine Fill() override {
        _replays = co_await ApiManager::GetReplaySummaryList();
        Display();
    }
    void Display();
    void OnClickToggle();
};

STORED(DialogWatchObj, _list, _ObjElement, _latest, _ObjNonData)
HANDLERS(DialogWatchObj, OnClickToggle)

void DialogWatchObj::Display() {
    for (auto old : _list->Content()->Children()) Destroy(old);
    std::size_t count = 0;
    _isLatest = _latest->IsOn();
    for (const auto match : _isLatest ? _replays.NewReplaySummaryList() : _replays.BestEpReplaySummaryList()) {
        const auto row = Spawn(*_ObjElement->Owner(), _list->Content());
        row->Get<WatchPanelObj>()->SetUp(match);
        row->SetActive(true);
        ++count;
    }
    // Without an answer the notice stays hidden: an empty list says nothing then.
    _ObjNonData->SetActive(!count && _replays.Exists());
    // Both lists share one view, so the position left by the other one is set back.
    _list->SetNormalizedPosition({0, 1});
}

// Each tap switches one tab off and another one on.
void DialogWatchObj::OnClickToggle() {
    // A switch made too early isn't lost, since Display reads _latest itself once the answer has
    // come. After a redraw _isLatest equals the toggle, so the second call of the same tap ends
    // here.
    if (!IsOpen() || IsOpenProcess() || _latest->IsOn() == _isLatest) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    Display();
}

}    // namespace tm2
