/*
 * Brings new rows into a list one by one and keeps its buttons quiet while it is busy. Hiding a
 * row folds it to no height and remembers the height it had; ComeIn grows it back to that and
 * slides the body in. Once the scene has appeared, begin waits for the explanation and then for
 * showNew, which takes rows from the back of _new.
 */
#include "client/modes/road/RoadList.h"

#include "client/common/events/CommonCampaignInfo.h"
#include "client/modes/road/Road.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "engine/anim/Motion.h"
#include "engine/ui/LayoutElement.h"

STORED(RoadRow, _body, _follower)
STORED(RoadList, _campaign)
HANDLERS(RoadList, OnClickBackButton, OnClickHelp)

using namespace Qm;

// ---- A row ---------------------------------------------------------------------------------------------------------

void RoadRow::Hide() {
    const auto wanted = Owner()->Get<LayoutElement>();
    // Read before the height is zeroed, since Grow has it as its goal.
    _height = wanted->PreferredHeight();
    wanted->SetPreferredHeight(0);
    _body->SetActive(false);
    if (_follower) _follower->SetActive(false);
}

Routine RoadRow::Grow(float speed) {
    const auto wanted = Owner()->Get<LayoutElement>();
    while (wanted->PreferredHeight() < _height) {
        // The last step is cut to fit: with 16 units a frame, a row of 100 goes from 96 to 100,
        // not to 112.
        wanted->SetPreferredHeight(std::min(wanted->PreferredHeight() + speed * float(World::Delta()), _height));
        co_await NextFrame;
    }
}

Routine RoadRow::ComeIn() {
    constexpr float GROWTH = 960, WAY = 720, SPEED = 5760;    // units a second
    Tonvi::AudioManager::Play(SoundManager::SE_TM_SLIDE_IN01);
    co_await Grow(GROWTH);
    Tonvi::AudioManager::Play(SoundManager::SE_SCROLL_IN);
    const Vec2 place = _body->Place().AnchoredPosition();
    _body->SetActive(true);
    for (float left = WAY; left > 0; left -= SPEED * float(World::Delta())) {
        _body->Place().SetAnchoredPosition(place + Vec2{left, 0});
        co_await NextFrame;
    }
    // The last frame drawn may still have some way left, so the exact place is set here.
    _body->Place().SetAnchoredPosition(place);
    if (!_follower) co_return;
    _follower->SetActive(true);
    Move(_follower, Way::FROM, {.y = _follower->Place().Position().y - _height}, {.seconds = 0.5, .ease = "easeOutCubic"});
}

// ---- The list ------------------------------------------------------------------------------------------------------

void RoadList::showCampaigns() { road().ShowCampaigns(_campaign); }

Routine RoadList::begin() {
    {
        // The guard ends with this block, so showNew runs without it; an override that must not be
        // disturbed takes its own.
        const auto busy = _busy.Take();
        co_await road().Explain();
    }
    co_await showNew();
}

Routine RoadList::showNew() {
    for (; !_new.empty(); _new.pop_back()) co_await _new.back()->ComeIn();
}

void RoadList::OnClickBackButton() {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    go(SceneManager::Action::Follow, backScene());
}

void RoadList::OnClickHelp() {
    if (!IsBusy() && !WebViewManager::IsWebViewOpen()) Road::OpenHelp(eventId());
}
