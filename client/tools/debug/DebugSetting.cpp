/*
 * Makes the developers' panel from the table of rows and keeps it in step with the settings. The
 * rows are made once, in OnCreated; enabling the panel loads the settings and locks the input,
 * disabling it saves and unlocks. Controls write to `data` and set isDirty, and those whose look
 * can change leave a function in _live that OnUpdate calls to show the present value. Actions pass
 * through Run, which holds _webapiBusy while one is at work.
 */
#include "client/tools/debug/DebugSetting.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/net/Net.h"
#include "client/tools/debug/DebugRows.h"
#include "engine/text/Number.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;

STORED(DebugSetting, _list, _busyView, _heading, _note, _line, _label, _button, _switch, _field)
HANDLERS(DebugSetting, Close, loadData, saveData)

void DebugSetting::OnCreated() {
    // By reference, because handlers and _live keep pointing at the row; a copy would be gone
    // after its turn of the loop.
    for (auto& row : DebugRow::All()) addRow(row);
}

void DebugSetting::OnEnabled() {
    // Drops whatever was changed but not saved. The controls follow at the next OnUpdate.
    loadData();
    if (const auto input = InputManager::Instance()) _lock = input->TakeLock();
}

void DebugSetting::OnDisabled() {
    saveData();
    // An empty hold replaces the one taken in OnEnabled, which ends this panel's lock.
    _lock = {};
}

void DebugSetting::OnUpdate() {
    for (auto& show : _live) show();
    _busyView->SetActive(!_webapiBusy.IsFree());
    // What went wrong is told below the panel.
    if (!_webapiBusy.IsFree() && !_hadDialog && DialogManager::Instance()->IsActiveMsgDialog()) Close();
}

void DebugSetting::Close() { Owner()->SetActive(false); }

void DebugSetting::loadData() {
    isDirty = false;
    data = ConfigManager::Load();
}

void DebugSetting::saveData() {
    // Asks for the flag and clears it in one step; without a change nothing is written.
    if (!std::exchange(isDirty, false)) return;
    ConfigManager::Save(data);
    // Read back, so that the panel goes on with what the manager now holds.
    data = ConfigManager::Load();
}

// ---- Actions -------------------------------------------------------------------------------------------------------

void DebugSetting::Run(Routine action) {
    // A press while another action is at work is dropped, not queued.
    if (!_webapiBusy.IsFree()) return;
    // Noted before the action starts, so that OnUpdate closes the panel only for a dialog that
    // came up during the action, not for one that was already open.
    _hadDialog = DialogManager::Instance()->IsActiveMsgDialog();
    Start(runAlone(std::move(action)));
}

Routine DebugSetting::runAlone(Routine action) {
    // Needs its name: as a local of the coroutine it lasts until the action has ended, also when
    // that throws. A temporary would be given up at the end of this line.
    const auto busy = _webapiBusy.Take();
    co_await std::move(action);
}

Routine DebugSetting::Request(Net::RequestData request) {
    [[maybe_unused]] const auto reply = co_await Net::Request(std::move(request));    // a failure has been told
    co_await NextFrame;
}

// ---- Rows ----------------------------------------------------------------------------------------------------------

Ref<Object> DebugSetting::add(Ref<Object> original, Ref<Object> parent) {
    // The copy is named and switched on here, so the originals may themselves be inactive.
    const auto copy = Spawn(*original, parent);
    copy->SetName(original->Name());
    copy->SetActive(true);
    return copy;
}

// Up to two buttons stand beside the label, more of them below it in even lines.
void DebugSetting::addRow(const DebugRow& row) {
    if (row.isHeading) return add(_heading, _list)->GetFirstBelow<Text>(Among::ALL)->SetText(row.label);
    constexpr std::size_t MOST = 3;
    std::span<const DebugButton> buttons = row.buttons;
    // The label gets a line of its own beside three or more buttons, or when the row has nothing
    // else.
    const bool isAlone = *row.label && (buttons.size() >= MOST || (buttons.empty() && row.setting.index() == 0));
    if (isAlone) addLabel(row, add(_note, _list));
    if (buttons.empty() && isAlone) return;
    // Both divisions round up, and each line takes its even part of what is left. Seven buttons
    // need (7 + 2) / 3 = 3 lines: first (7 + 2) / 3 = 3, then (4 + 1) / 2 = 2, then 2. Four become
    // 2 and 2, not 3 and 1. The least of one line is for a setting without buttons.
    for (std::size_t lines = std::max<std::size_t>(1, (buttons.size() + MOST - 1) / MOST); lines; --lines) {
        const std::size_t count = (buttons.size() + lines - 1) / lines;
        // A label that isn't alone has at most two buttons and so a single line, which is why it
        // can't appear twice.
        addLine(row, *row.label && !isAlone, buttons.first(count));
        buttons = buttons.subspan(count);
    }
}

void DebugSetting::addLine(const DebugRow& row, bool hasLabel, std::span<const DebugButton> buttons) {
    const auto line = add(_line, _list);
    line->SetName(row.label);
    std::vector<Part> parts;
    if (hasLabel) parts.push_back(addLabel(row, add(_label, line)));
    if (row.setting.index() != 0) parts.push_back(addSetting(row, line));
    for (auto& button : buttons) parts.push_back(addButton(button, line));
    // Shares become parts of the width. A label of 1.4 with one button of 1 makes 2.4, so the
    // label ends and the button begins at 1.4 / 2.4, about 0.58. Without parts the second loop
    // doesn't run, and nothing is divided by zero.
    float all = 0, at = 0;
    for (auto& [object, share] : parts) all += share;
    for (auto& [object, share] : parts) {
        constexpr float GAP = 4;
        object->Place().SetAnchors({at / all, 0}, {(at + share) / all, 1});
        object->Place().SetOffsets({GAP, 0}, {-GAP, 0});
        at += share;
    }
}

DebugSetting::Part DebugSetting::addLabel(const DebugRow& row, Ref<Object> object) {
    const auto text = object->GetFirstBelow<Text>(Among::ALL);
    text->SetText(row.label);
    constexpr float BESIDE_ONE = 1.4f, BESIDE_MORE = 2;
    if (row.shown) _live.push_back([this, text, &row] { text->SetText(row.label + row.shown(*this)); });
    return {object, row.buttons.size() == 1 ? BESIDE_ONE : BESIDE_MORE};
}

DebugSetting::Part DebugSetting::addButton(const DebugButton& button, Ref<Object> line) {
    const auto object = add(_button, line);
    object->SetName(button.label);
    const auto text = object->GetFirstBelow<Text>(Among::ALL);
    text->SetText(button.label);
    object->Get<Button>()->Clicked.Add({this, [this, &button] { button.press(*this); }});
    // The colour is read once, while the button still has its own, so that it can return after
    // red.
    if (button.isOther) _live.push_back([&button, text, image = object->Get<Image>(), color = object->Get<Image>()->GetColor()] {
        constexpr Color RED{0.8f, 0.2f, 0.2f};
        text->SetText(button.isOther() ? button.otherLabel : button.label);
        image->SetColor(button.isOther() ? RED : color);
    });
    return {object, 1};
}

// What is typed counts as soon as it is a number of the right kind.
DebugSetting::Part DebugSetting::addSetting(const DebugRow& row, Ref<Object> line) {
    // Two pointers to members lead to the number, first to the part of the data, then to the field
    // in it. T follows from the field and decides what ReadNumber accepts.
    const auto addNumber = [&]<class Settings, class T>(Settings ConfigManager::ConfigData::* part, T Settings::* member) -> Part {
        const auto object = add(_field, line);
        const auto field = object->GetFirstBelow<InputField>(Among::ALL);
        const auto change = [=, this](std::string typed) {
            const auto number = ReadNumber<T>(typed);
            // Text that can't be read as a T, such as an empty field, leaves the last good number
            // in place.
            if (!number || *number == (data.*part).*member) return;
            (data.*part).*member = *number;
            isDirty = true;
        };
        field->Changed.Add({this, change});
        // Not while someone types, or the text would be replaced at each update. Once the focus is
        // gone, unreadable text gives way to the stored number.
        _live.push_back([=, this] { if (!field->IsFocused()) field->SetText(std::to_string((data.*part).*member)); });
        return {object, 1};
    };
    using Data = ConfigManager::ConfigData;
    if (const auto* member = std::get_if<bool DevSettings::*>(&row.setting)) {
        const auto object = add(_switch, line);
        const auto toggle = object->GetFirstBelow<Toggle>(Among::ALL);
        // exchange stores the new state and returns the old one. With |= an earlier change stays
        // marked, even if this switch is turned back.
        const auto change = [this, member = *member](bool on) { isDirty |= std::exchange(data.dev.*member, on) != on; };
        toggle->Changed.Add({this, change});
        _live.push_back([this, toggle, member = *member] { toggle->SetOn(data.dev.*member); });
        return {object, 0.4f};
    }
    if (const auto* member = std::get_if<std::uint32_t DevSettings::*>(&row.setting)) return addNumber(&Data::dev, *member);
    if (const auto* member = std::get_if<std::int32_t DevSettings::*>(&row.setting)) return addNumber(&Data::dev, *member);
    // The one kind left. A row without a setting would make std::get throw, so addLine calls this
    // only when the index isn't 0.
    return addNumber(&Data::app, std::get<std::int32_t AppSettings::*>(row.setting));
}
