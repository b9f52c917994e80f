/*
 * Builds the row of matchday buttons and glides it to the chosen one. Show spawns buttons as
 * needed, reuses them for other divisions and gives the scroll controller a target. A tap only
 * raises Chosen; the marks change with the next Show. The controller steers through the list's
 * velocity in its late updates until it arrives or the player intervenes, and the arrows move its
 * target without choosing anything.
 */
#include "client/modes/pravel/PravelSecSelector.h"

#include "client/modes/pravel/PravelRequests.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(PravelAutoScrollController)
STORED(PravelSecButton, _name, _mark, _button)
STORED(PravelSecSelector, _item, _list, _arrows)
HANDLERS(PravelSecSelector, MoveToPrev, MoveToNext)

using CSDEF::PRAVEL::DIV, CSDEF::PRAVEL::MAX_SEC;
using Qm::SoundManager, Qm::WorkData::Work;

// ---- The list ------------------------------------------------------------------------------------------------------

void PravelAutoScrollController::SetAutoTarget(Vec2 position) {
    const auto list = Owner()->Get<ScrollView>();
    const Vec2 hidden = list->Hidden();
    // With 300 hidden, -500 becomes -300 and 40 becomes 0. The inner max keeps the bounds in order
    // should hidden be negative.
    _autoTarget = Vec2{std::clamp(position.x, -std::max(hidden.x, 0.f), 0.f), std::clamp(position.y, 0.f, std::max(hidden.y, 0.f))};
    // Leftover speed against the new way would make OnLateUpdate drop the target at once.
    list->StopMovement();
}

void PravelAutoScrollController::OnLateUpdate() {
    constexpr float SPEED = 5;
    if (!_autoTarget) return;
    const auto list = Owner()->Get<ScrollView>();
    const Vec2 way = *_autoTarget - list->Content()->Place().AnchoredPosition(), velocity = list->Velocity();
    if (list->IsDragged() || way.x * velocity.x < 0 || way.y * velocity.y < 0) {
        _autoTarget.reset();
    } else if (way.x * way.x + way.y * way.y < 1) {
        // The speed shrinks with the distance, so the last unit is jumped instead of crept.
        list->StopMovement();
        list->Content()->Place().SetAnchoredPosition(*_autoTarget);
        _autoTarget.reset();
    } else {
        list->SetVelocity(way * SPEED);
    }
}

// ---- Its buttons ---------------------------------------------------------------------------------------------------

void PravelSecButton::Show(std::string name, Callback<> tapped) {
    _name->SetText(std::move(name));
    // Buttons are reused, and an old callback left in would report its number as well.
    _button->Clicked.RemoveAll();
    _button->Clicked.Add(std::move(tapped));
}

void PravelSecButton::Mark(bool isSelected, bool isToCome) {
    constexpr Color DARK = Color::Bytes(18, 38, 62), LIGHT = Color::Bytes(244, 247, 255), DIM = Color::Bytes(134, 163, 187);
    _mark->SetActive(isSelected);
    _name->SetColor(isSelected ? DARK : isToCome ? DIM : LIGHT);
}

// Few ones share the whole width.
void PravelSecSelector::Show(DIV div, std::uint32_t displaySec) {
    const auto count = std::size_t(div == DIV::P1 ? MAX_SEC::P1 : div == DIV::P2 ? MAX_SEC::P2 : MAX_SEC::PLAYOFF);
    const auto view = _list->Owner()->Get<ScrollView>();
    // Three in a view of 900 get 300 each. If the share is below the template's width, that width
    // counts and the row scrolls.
    const float width = std::max(_item->Owner()->Place().Size().x, view->Viewport()->Place().Size().x / float(count));
    while (_items.size() < count) _items.push_back(Spawn(*_item->Owner(), view->Content())->Get<PravelSecButton>());
    for (std::size_t i = 0; i < _items.size(); ++i) {
        const auto item = _items[i];
        const auto number = std::uint32_t(i + 1);
        item->Owner()->SetActive(i < count);
        item->Owner()->Place().SetWidth(width);
        // Names and callbacks change only with the division, and so does the need for more
        // buttons. Hence _div is set after the loop.
        if (div != _div) item->Show(div == DIV::PLAYOFF ? PravelDataManager::RoundName(number) : std::to_string(number) + "節", {this, [this, number] { Chosen(number); }});
        item->Mark(number == displaySec, PravelDataManager::Utils::GetSecByDisplaySec(div, number) > Work::Mode().Pravel().State().Sec());
    }
    _div = div;
    view->Content()->Place().SetWidth(width * float(count));
    _arrows->SetActive(width * float(count) > view->Viewport()->Place().Size().x + 1);
    const float middle = (view->Viewport()->Place().Size().x - width) / 2;
    // In a view of 900 with buttons of 100, number 7 gives 400 - 600 = -200, which centres it.
    // Number 1 gives 400, which SetAutoTarget clamps to 0.
    _list->SetAutoTarget({middle - width * float(displaySec - 1), 0});
}

void PravelSecSelector::move(float steps) {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    const float width = _items.at(0)->Owner()->Place().Size().x;
    // Starts from a target still under way, so that quick taps add up. From -270 with a width of
    // 100, one step of +1 rounds -1.7 to -2 and ends at -200, flush with a button.
    const Vec2 place = _list->AutoTarget().value_or(_list->Owner()->Get<ScrollView>()->Content()->Place().AnchoredPosition());
    _list->SetAutoTarget({std::round(place.x / width + steps) * width, place.y});
}
