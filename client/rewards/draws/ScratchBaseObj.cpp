/*
 * Runs the scratch cards in turn and then moves on to the scene that was asked for. For each card,
 * SetUp fills the sheet while it's invisible, the sheet slides in, and WaitOpenAll holds the
 * routine until all is uncovered. The player may open the panels singly or through OnClickOpenAll;
 * a tap then leads to the message with the rewards.
 */
#include "client/rewards/draws/ScratchBaseObj.h"

#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/task/TaskSet.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/sound/Sound.h"
#include "engine/device/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

using namespace Qm;

namespace Scratch {

STORED(ScratchBaseObj, _Configs, _PanelItems, _PanelTimes, _ImageSheet, _GroupSheet, _TweenTapScreen, _TweenSlide)
HANDLERS(ScratchBaseObj, OnClickOpenAll)

Routine ScratchBaseObj::SetUp(ScratchResult card) {
    // An unknown card counts as type 0. If no look has the type, the sheet keeps the picture it
    // had.
    const int type = MasterData::ScratchCard.Exists(card.Id) ? MasterData::ScratchCard[card.Id].Type() : 0;
    const auto look = std::ranges::find(_Configs, std::uint32_t(type), &ScratchConfig::Type);
    if (look != _Configs.end()) _ImageSheet->SetSprite(look->Sheet);
    _GroupSheet->SetAlpha(0);
    // The icons load side by side, and SetUp ends when all are there, so the sheet doesn't slide
    // in half filled.
    TaskSet icons(this);
    for (std::size_t i = 0; i < _PanelItems.size(); ++i) {
        // Panels beyond the rewards are switched off: with six panels and four rewards, the last
        // two.
        _PanelItems[i]->Owner()->SetActive(i < card.Rewards.size());
        if (i < card.Rewards.size()) icons.StartTask(_PanelItems[i]->SetUp(card.Id, card.Rewards[i]));
    }
    _PanelTimes->SetUp(card.Times);
    co_await icons.Wait();
}

Routine ScratchBaseObj::Play() {
    _TweenTapScreen->Owner()->SetActive(false);
    // A copy, because the routine awaits between the cards and the stored results might change
    // meanwhile.
    for (auto& card : std::vector(DataManager::GetResults())) co_await scratch(card);
    const std::string& next = DataManager::GetCallbackScene();
    SceneManager::Instance()->RequestScene(SceneManager::Action::Follow, next.empty() ? SceneNames::kHome : next);
}

Routine ScratchBaseObj::scratch(ScratchResult card) {
    co_await SetUp(card);
    _TweenSlide->Run(false, true);
    _GroupSheet->SetAlpha(1);
    co_await Until([this] { return !_TweenSlide->CheckMoving(); });
    // The button works from the end of the slide until all is open; outside that time it just
    // answers with a sound.
    _IsEnableOpenAll = true;
    co_await WaitOpenAll();
    _IsEnableOpenAll = false;

    _TweenTapScreen->Owner()->SetActive(true);
    _TweenTapScreen->Run(true, true);
    co_await Until([] { return Input::WentUp(); });
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    _TweenTapScreen->Stop();
    _TweenTapScreen->Owner()->SetActive(false);
    Tonvi::AudioManager::Play(SoundManager::SE_ITEM_GET, 0.5f);
    co_await DialogManager::Instance()->Ask({.message = DataManager::GetRewardMessage(card), .title = TextResources::GetText("TXT_MB__00030"), .backKey = 0});
}

Routine ScratchBaseObj::WaitOpenAll() {
    co_await Until([this] {
        // Panels that are switched off count as done, or a card with fewer rewards than panels
        // would never end.
        const auto isDone = [](auto& panel) { return !panel->Owner()->IsActive() || panel->IsOpen(); };
        return _PanelTimes->IsOpen() && std::ranges::all_of(_PanelItems, isDone);
    });
}

void ScratchBaseObj::OnClickOpenAll() {
    if (!_IsEnableOpenAll) {
        Tonvi::AudioManager::Play(SoundManager::SE_NG);
        return;
    }
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    for (auto panel : _PanelItems) if (panel->Owner()->IsActive()) panel->Open();
    // The times have to be opened too, since WaitOpenAll also waits for them.
    _PanelTimes->Open();
}

}    // namespace Scratch
