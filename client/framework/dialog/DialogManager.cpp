/*
 * Runs two sorts of dialogs and the state they share. There is one message dialog, loaded once and
 * used again; ShowDialog and Ask reach it through show, which takes the BasicMessage kind and
 * starts showBasicMessageDialogProc. Keyed dialogs are made per TYPE_DEPLICATE and deleted when
 * they close. Kinds and the mask are given out as holds that undo themselves when dropped. Reset
 * raises _resets, by which older holds and waiting message routines see that they no longer count.
 */
#include "client/framework/dialog/DialogManager.h"

#include "client/framework/StartingOver.h"
#include "client/framework/dialog/BasicMessageDialog.h"
#include "client/framework/dialog/SharedWindow.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/ScreenBlock.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/CanvasManager.h"
#include "client/framework/ui/MaskColor.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/home/banner/ZudaveviBanner.h"
#include "client/sound/Sound.h"
#include "client/store/Store.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/ui/Image.h"

namespace Qm {

STORED(DialogManager)

[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::HELD, [] { DialogManager::Instance()->Reset(); });

namespace {

constexpr char MESSAGE_DIALOG[] = "UI/BasicMessageDialog/BasicMessageDialog", DUSK[] = "Dusk";

// The mask catches touches at once, but it grows dark and light by and by: else the screen flashes between two dialogs.
void showMask(Ref<Object> mask, bool on) {
    constexpr double SECONDS = 0.15;
    // Leaves a running fade alone when the state doesn't change, for instance when a second hold
    // is taken.
    if (!mask || mask->IsOn() == on) return;
    mask->SetActive(on);
    mask->Parent()->Find(DUSK)->Get<Image>()->FadeTo(on, SECONDS);
}

struct Button {
    const char *label, *se;
};
constexpr Button OK{"PRE_TXT_SYS__OK", SoundManager::SE_OK}, CANCEL{"PRE_TXT_SYS__CANCEL", SoundManager::SE_CANCEL},
    NO{"PRE_TXT_SYS__NO", SoundManager::SE_CANCEL}, YES{"PRE_TXT_SYS__YES", SoundManager::SE_OK};

// The place in the list is the button's id, so 0 is the refusing button in every template that has
// one: CancelNoYes gives Cancel 0, No 1, Yes 2.
std::vector<Button> buttonsOf(DialogManager::TemplateType type) {
    switch (type) {
        case DialogManager::TemplateType::CancelOnly: return {CANCEL};
        case DialogManager::TemplateType::NoYes: return {NO, YES};
        case DialogManager::TemplateType::CancelOk: return {CANCEL, OK};
        case DialogManager::TemplateType::CancelNoYes: return {CANCEL, NO, YES};
        default: return {OK};
    }
}

// Labels, sounds and the back key, where the caller left them to the template.
void fillFromTemplate(DialogManager::Message& message) {
    // A caller with labels of its own gets nothing from the template, neither sounds nor back key.
    // Otherwise only gaps are filled: with CancelOk and one sound given, just the sound of button
    // 1 is added.
    const bool isTemplate = message.labels.empty();
    if (!isTemplate) return;
    const auto buttons = buttonsOf(message.templ);
    if (message.backKey == DialogManager::BACK_KEY_TEMPLATE) message.backKey = 0;
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        message.labels.push_back(TextResources::GetBundleText(buttons[i].label));
        if (i >= message.buttonSeLabels.size()) message.buttonSeLabels.push_back(buttons[i].se);
    }
}

}    // namespace

void DialogManager::OnCreated() {
    if (!SetupUniqueComponent()) return;
    const auto canvas = CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::Overlap);
    if (!canvas) return;
    _mask = NewObject("MaskPanel", canvas);
    const auto dusk = NewObject(DUSK, canvas);
    // Both go to the bottom in turn, so the dusk, placed second, ends up below the mask.
    for (auto object : {_mask, dusk}) {
        object->SetSiblingIndex(0);
        object->Place().Fill();
    }
    _mask->Add<TouchArea>();
    _mask->SetActive(false);
    const auto dark = dusk->Add<Image>();
    dark->SetColor(DEFAULT_MASK_COLOR);
    // Touches are the mask's business alone; a dusk that is still fading out must not hold them
    // up.
    dark->SetCatchesTouches(false);
    dark->FadeTo(0, 0);
    SceneManager::Instance()->OnSceneRequested.Add(
        {this, [this](SceneManager::Action, ScenePath, ScenePath) { onSceneRequested(); }});
}

// ---- What all dialogs share ----------------------------------------------------------------------------------------

bool DialogManager::IsActiveDialog(DialogType kind) const {
    return kind == DialogType::AnyDialog ? !_active.empty() : _active.contains(kind);
}

bool DialogManager::IsOpeningAnyDialog() const {
    // A kind is taken before its dialog exists, so an active kind whose dialog is missing or
    // inactive counts as opening.
    return std::ranges::any_of(_active, [this](DialogType kind) {
        const auto dialog = _dialogs.find(kind);
        return dialog == _dialogs.end() || !dialog->second || !dialog->second->IsActive();
    });
}

std::shared_ptr<void> DialogManager::TakeKind(DialogType kind) {
    // An empty result means that the kind is in use, and the caller has to give up. Otherwise the
    // kind is free again when the last copy of the hold goes. The reset count keeps a hold from
    // before a Reset from freeing a kind that was taken anew since.
    if (!_active.insert(kind).second) return {};
    return {this, [self = Ref(this), kind, resets = _resets](void*) {
        if (self && self->_resets == resets) self->_active.erase(kind);
    }};
}

void DialogManager::SetActiveMask(bool on) {
    // Counts the holds: with two dialogs the mask stays when the first lets go. The count never
    // falls below 0.
    _maskCount = std::max(0, _maskCount + (on ? 1 : -1));
    showMask(_mask, _maskCount > 0);
}

std::shared_ptr<void> DialogManager::TakeMask() {
    SetActiveMask(true);
    return {this, [self = Ref(this), resets = _resets](void*) {
        if (self && self->_resets == resets) self->SetActiveMask(false);
    }};
}

int DialogManager::GetDialogHeight(SizeType size) {
    switch (size) {
        case SizeType::Small: return 300;
        case SizeType::Large: return 800;
        case SizeType::Full: return 1100;
        default: return 500;
    }
}

void DialogManager::Reset() {
    ++_resets;    // holds of before let go of nothing any more
    // The maps are emptied before the dialogs go, so nothing that runs meanwhile finds a dying
    // dialog in them.
    for (auto& [kind, dialog] : std::exchange(_dialogs, {})) Destroy(dialog);
    for (auto& [type, dialog] : std::exchange(_keyedDialogs, {}))
        if (dialog) dialog->Delete();
    _activeKeys.clear();
    _maskCount = 0;
    showMask(_mask, false);
    _active.clear();
}

// ---- The message dialog --------------------------------------------------------------------------------------------

bool DialogManager::ShowDialog(Message message) { return !show(std::move(message)).expired(); }

// What it returns expires with the dialog.
std::weak_ptr<void> DialogManager::show(Message message) {
    // Refuses while another message is active, where Ask waits for its turn. The weak pointer must
    // be taken before the kind is moved into the routine.
    auto kind = TakeKind(DialogType::BasicMessage);
    if (!kind) return {};
    const std::weak_ptr<void> open = kind;
    fillFromTemplate(message);
    Start(showBasicMessageDialogProc(std::move(message), std::move(kind)));
    return open;
}

bool DialogManager::IsOpeningMsgDialog() const {
    const auto dialog = Kept<BasicMessageDialog>(DialogType::BasicMessage);
    return IsActiveMsgDialog() && (!dialog || !dialog->IsOpened());
}

Answer<int> DialogManager::Ask(Message message) {
    const int resets = _resets;
    // Waits until no message is active. A Reset during this wait gives REFUSED, and the message is
    // never shown.
    co_await Until([=, this] { return _resets != resets || !IsActiveMsgDialog(); });
    if (_resets != resets) co_return REFUSED;

    // Shared, because the action belongs to the other routine and both need the value. If a Reset
    // ends the open message the action isn't called, and the answer is -1.
    const auto button = std::make_shared<std::optional<int>>();
    message.action = {this, [button, then = message.action](int id) {
        *button = id;
        then(id);
    }};
    const auto open = show(std::move(message));
    co_await Until([open] { return open.expired(); });
    co_return button->value_or(-1);
}

Routine DialogManager::Tell(std::string titleId, std::string messageId, MessageDialog::Option option) {
    using TextResources::GetText;
    co_await Ask({.message = GetText(messageId), .title = GetText(titleId), .option = option});
}

Ref<BasicMessageDialog> DialogManager::messageDialog() {
    if (auto dialog = Kept<BasicMessageDialog>(DialogType::BasicMessage)) return dialog;
    const auto blueprint = Resources::Load<Blueprint>(MESSAGE_DIALOG);
    if (!blueprint) return {};
    Keep(DialogType::BasicMessage, Spawn(*blueprint, CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::Overlap2)));
    return Kept<BasicMessageDialog>(DialogType::BasicMessage);
}

Routine DialogManager::showBasicMessageDialogProc(Message message, std::shared_ptr<void> kind) {
    auto mask = TakeMask();
    const int resets = _resets;
    const auto dialog = messageDialog();
    // The dialog is used again, so icons of the last message must go first.
    dialog->ResetIconList();
    dialog->SetIconList(message.iconInfo.spriteList, message.iconInfo.width, message.iconInfo.height);
    auto recommendations = message.zudavevi ? ZudaveviBanner::Take() : nullptr;
    co_await Seconds(SE_DELAY);
    // A Reset during the delay has destroyed the dialog. Returning drops the mask and the kind as
    // well.
    if (_resets != resets) co_return;
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);

    int pressed = -1;
    // Captures this routine's locals by reference, which works because the routine waits below
    // until the dialog has closed.
    const Callback<int> onClick(this, [&](int id) {
        const auto& ses = message.buttonSeLabels;
        if (message.actionOnClick) message.actionOnClick(id);
        else Tonvi::AudioManager::Play(id >= 0 && id < int(ses.size()) && ses[id] ? *ses[id] : SoundManager::SE_OK);
        pressed = id;
        recommendations = {};
        dialog->Close();
    });
    // autoClose is off because onClick closes the dialog itself. A height from 1 up wins over the
    // size; height 0 with SizeType::Small gives 300.
    dialog->Open({.message = message.message,
                  .buttons = message.labels,
                  .title = message.title,
                  .action = onClick,
                  .height = message.height >= 1 ? message.height : GetDialogHeight(message.size),
                  .backKey = message.backKey,
                  .autoClose = false,
                  .option = message.option,
                  .addContents = message.addContents});
    co_await Until([=, this] { return _resets != resets || !dialog || !dialog->IsOpened(); });
    if (_resets != resets) co_return;

    dialog->ClearContents();
    // Mask and kind are let go before the action runs, so that the action can show the next
    // message; with the kind still held, show would refuse it.
    mask = {};
    kind = {};
    message.action(pressed);
}

void DialogManager::ForceCloseDialog() {
    const auto dialog = Kept<BasicMessageDialog>(DialogType::BasicMessage);
    // Acts as a press of the back key, so the message's action still runs. A message that refuses
    // the back key stays open.
    if (IsActiveMsgDialog() && dialog && dialog->IsOpened()) Send(dialog->Owner(), &IBackKeyMessage::OnBackKeyRecieved);
}

// ---- Keyed dialogs -------------------------------------------------------------------------------------------------

void DialogManager::SetActiveDeplicate(TYPE_DEPLICATE type, bool isActive) {
    if (!isActive) _activeKeys.erase(type);
    else if (!IsActiveDeplicate(type)) _activeKeys[type] = BlockScreens();
}

Routine DialogManager::SetUpDialogDeplicate(TYPE_DEPLICATE type, std::string bundle, std::string asset) {
    if (_keyedDialogs.contains(type)) co_return;
    const auto spinner = SpinnerManager::Take();
    // If the dialog can't be made no entry is stored, and OpenDialogDeplicate then returns at
    // once.
    if (const auto dialog = co_await MakeDialog(Owner(), bundle, asset)) _keyedDialogs[type] = dialog;
}

Ref<DialogBase> DialogManager::keyedDialog(TYPE_DEPLICATE type) const {
    const auto found = _keyedDialogs.find(type);
    return found == _keyedDialogs.end() ? nullptr : found->second;
}

Routine DialogManager::OpenDialogDeplicate(TYPE_DEPLICATE type, bool isTournament) {
    const auto dialog = keyedDialog(type);
    if (!dialog) co_return;
    co_await dialog->Open({.isTournament = isTournament, .showSpinner = true});
    // Also ends when the dialog was deleted from elsewhere, as CloseDialogDeplicate does.
    co_await Until([dialog] { return !dialog || !dialog->IsOpen(); });
    DeleteDialogDeplicate(type);
}

Routine DialogManager::CloseDialogDeplicate(TYPE_DEPLICATE type, bool isImmidiate) {
    const auto dialog = keyedDialog(type);
    if (!IsActiveDeplicate(type) || !dialog || !dialog->IsOpen()) co_return;
    Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    if (isImmidiate) dialog->CloseImmidiate();
    else co_await dialog->Close(true);
    DeleteDialogDeplicate(type);
}

void DialogManager::DeleteDialogDeplicate(TYPE_DEPLICATE type) {
    // Both the opening and the closing routine come here for the same dialog; with the key already
    // gone the second call does nothing.
    if (auto dialog = keyedDialog(type)) dialog->Delete();
    _keyedDialogs.erase(type);
    _activeKeys.erase(type);
}

// A keyed dialog never outlives a change of screen.
void DialogManager::onSceneRequested() {
    // Goes through a copy, since closing at once erases entries from _keyedDialogs and would upset
    // the loop.
    for (auto& [type, dialog] : std::map(_keyedDialogs)) Start(CloseDialogDeplicate(type, true));
}

}    // namespace Qm
