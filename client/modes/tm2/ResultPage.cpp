#include "client/modes/tm2/ResultPage.h"

#include "client/sound/Sound.h"

namespace tm2 {

using Qm::SoundManager;

STORED(ResultPage, _ObjButton)
HANDLERS(ResultPage, OnClick)

Routine ResultPage::waitForOk() {
    _IsClick = false;
    _ObjButton->SetActive(true);
    co_await Until([this] { return _IsClick; });
    _ObjButton->SetActive(false);
}

void ResultPage::OnClick() {
    if (!_ObjButton->IsOn() || std::exchange(_IsClick, true)) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
}

}    // namespace tm2
