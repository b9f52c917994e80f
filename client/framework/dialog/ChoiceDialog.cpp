/*
 * Builds a dialog with one button per choice and closes it after a press: setContent makes the
 * buttons, OnClickChoice records the id, and closeWhenAllowed waits for staysOpen() to say no.
 */
#include "client/framework/dialog/ChoiceDialog.h"

#include "client/framework/text/Kinsoku.h"
#include "client/sound/Sound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

STORED(ChoiceDialog, _messageText, _choiceButton)
HANDLERS(ChoiceDialog, OnClickChoice)

void ChoiceDialog::setContent(const std::string& title, const std::string& message, const std::vector<Choice>& choices) {
    SetTitle(title);
    GetOrAdd<Kinsoku>(_messageText->Owner())->SetText(message);
    // New content replaces the earlier copies. The button they are copied from stays, switched
    // off.
    for (auto button : std::exchange(_buttons, {})) Destroy(button);
    for (auto& [id, label] : choices) {
        const auto button = Spawn(*_choiceButton, _choiceButton->Parent());
        button->GetFirstBelow<Text>(Among::ALL)->SetText(label);
        button->Get<Button>()->Clicked.Add(Callback<>(this, [this, id] { OnClickChoice(id); }));
        button->SetActive(true);
        _buttons.push_back(button);
    }
    _choiceButton->SetActive(false);
}

void ChoiceDialog::OnClickChoice(int id) {
    // A press during the opening is dropped. Id 0, which the back key sends too, sounds as a
    // cancel.
    if (!IsOpen() || IsOpenProcess()) return;
    Tonvi::AudioManager::Play(id == 0 ? Qm::SoundManager::SE_CANCEL : Qm::SoundManager::SE_OK);
    _choice = id;
    SetInteractable(false);
    Start(closeWhenAllowed());
}

Routine ChoiceDialog::closeWhenAllowed() {
    while (staysOpen()) co_await NextFrame;
    co_await Close(true);
}
