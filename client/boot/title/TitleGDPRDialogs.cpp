/*
 * Runs modal dialogs as coroutines: Show() opens the window, waits until m_closing is set, and
 * closes it again. A button, Close() or the back key sets the flag and leaves its result, and the
 * first of them wins, because the result is no longer touched once the flag is set. The select
 * dialog adds a list in which m_currentItemValue is the one choice that toggles and listeners
 * follow.
 */
#include "client/boot/title/TitleGDPRDialogs.h"

#include "client/common/widgets/lists/ScrollRectExtension.h"
#include "client/framework/dialog/WindowAction.h"
#include "client/sound/Sound.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using Qm::SoundManager;

namespace title {

STORED(TitleGDPRDialogBase, Titles, Contents, ButtonSounds, AllowBackKey)
HANDLERS(TitleGDPRDialogBase, OnClickButton)
STORED(TitleGDPRDialog)
STORED(TitleGDPRMenu)
STORED(TitleGDPRSelectDialogItem, Toggle, Text)
STORED(TitleGDPRSelectDialog, ItemBlueprint, ScrollRect)

Routine TitleGDPRDialogBase::Show() {
    const auto window = Owner()->Get<WindowAction>();
    _status = Status::Opening;
    // A dialog can be shown more than once; with the flag left over from the last time, the wait
    // below would end at once.
    m_closing = false;
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    window->Open();
    for (; window->IsBusy(); co_await NextFrame) onOpening();
    _status = Status::Open;
    co_await Until([this] { return m_closing; });
    _status = Status::Closing;
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_CLOSE);
    window->Close();
    co_await Until([window] { return !window->IsBusy(); });
    _status = Status::Close;
}

void TitleGDPRDialogBase::OnClickButton(int index) {
    if (m_closing) return;
    static constexpr const char* SOUNDS[] = {SoundManager::SE_OK, SoundManager::SE_CANCEL, SoundManager::SE_SWITCH};
    // A button without an entry gets 0, which is SE_OK; a negative index becomes a huge
    // std::size_t and ends up there too. SE::NONE is 3, past the end of the three SOUNDS, and so
    // stays silent.
    const auto sound = std::size_t(index) < ButtonSounds.size() ? std::size_t(ButtonSounds[std::size_t(index)]) : 0;
    if (sound < std::size(SOUNDS)) Tonvi::AudioManager::Play(SOUNDS[sound]);
    _result = index;
    m_closing = true;
}

void TitleGDPRDialogBase::Close() {
    if (!m_closing) _result = CloseMethod;
    m_closing = true;
}

void TitleGDPRDialogBase::OnBackKeyRecieved() {
    if (!AllowBackKey) {
        Tonvi::AudioManager::Play(SoundManager::SE_NG);
        return;
    }
    if (!m_closing) _result = BackKey;
    m_closing = true;
}

void TitleGDPRDialogBase::setText(const std::vector<Ref<Text>>& slots, const std::string& text, std::size_t slot) {
    if (slot < slots.size() && slots[slot]) slots[slot]->SetText(text);
}

void TitleGDPRSelectDialog::ClearItems() {
    for (auto& [value, item] : m_items) if (item) Destroy(item->Owner());
    m_items.clear();
}

void TitleGDPRSelectDialog::AddItem(const std::string& text, int value) {
    const auto item = Spawn(*ItemBlueprint->Owner(), ItemBlueprint->Owner()->Parent())->Get<TitleGDPRSelectDialogItem>();
    item->Owner()->SetActive(true);
    item->Text->SetText(text);
    item->Toggle->Changed.Add(Callback<bool>(this, [this, value](bool on) {
        // SetCurrentValue() changes m_currentItemValue before it turns the toggles, so a change
        // that it causes itself is stopped here and brings neither a sound nor a second round.
        if (!on || value == m_currentItemValue) return;
        SetCurrentValue(value);
        Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    }));
    m_items[value] = item;
    // The first line is the choice until another is set, and it remains so if the value wanted
    // later isn't in the list.
    if (m_items.size() == 1) SetCurrentValue(value);
}

void TitleGDPRSelectDialog::SetCurrentValue(int value) {
    const auto found = m_items.find(value);
    if (value == m_currentItemValue || found == m_items.end()) return;
    // The line chosen before may be gone, since ClearItems() empties the list but keeps the value.
    const auto before = m_items.find(std::exchange(m_currentItemValue, value));
    if (before != m_items.end()) before->second->Toggle->SetOn(false);
    found->second->Toggle->SetOn(true);
    OnValueChanged(value);
}

// Repeated while the window opens, so that the chosen line is in view by the time the player can
// read the list.
void TitleGDPRSelectDialog::onOpening() {
    const auto item = m_items.find(m_currentItemValue);
    if (item != m_items.end()) Qm::UI::ScrollRectExtension::EnsureVisible(ScrollRect, item->second->Owner());
}

}    // namespace title
