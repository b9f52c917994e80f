// Opens the dialogs that every screen may need. Each kind is open at most once; a request for one that is open is dropped.
//
//     if (co_await DialogManager::Instance()->Ask({.message = text, .templ = TemplateType::NoYes}) == 1) ...
#pragma once

#include "client/framework/dialog/MessageDialog.h"
#include "client/framework/scene/SingletonBehaviour.h"

#include <map>
#include <optional>
#include <set>

class BasicMessageDialog;
class DialogBase;

namespace Qm {

class DialogManager : public SingletonBehaviour<DialogManager> {
    COMPONENT(DialogManager, Component)

public:
    static constexpr int MAX_BUTTONS = 3;
    static constexpr int BACK_KEY_NONE = -1, BACK_KEY_TEMPLATE = 999;
    static constexpr int REFUSED = -2;                  // in place of a button: the dialog was never shown
    static constexpr double SE_DELAY = 0.2;             // from the start of an opening to its sound

    // Buttons are numbered in the order in which the name tells them.
    enum class TemplateType { OkOnly = 0, CancelOnly = 1, NoYes = 2, CancelOk = 3, CancelNoYes = 4 };
    enum class SizeType { Default = 0, Small = 1, Large = 2, Full = 3 };
    enum class DialogType {
        AnyDialog = -1, BasicMessage = 0, UserCardDetail = 1, SortFilter = 2, SupportConfirm = 3, MasterCardDetail = 4,
        ItemGet = 5, NBHealSelect = 6, NBHealConfirm = 7, NBHealResult = 8, NBHealDisable = 9, TFormationDetail = 10,
        DTSelectMenu = 11, ClubSupportersInitDialog = 12, ClubSupportersResultYellDialog = 13, ClubSupportersSendYell = 14,
    };
    // Dialogs that exist once for each key and close with the screen.
    enum class TYPE_DEPLICATE {
        NONE = 0, TMDialogMatching = 1, TMDialogHistory = 2, TMDialogRewardList = 3, TMDialogRankFinal = 4, TMDialogWatch = 5,
        TMDialogGachaNotice = 6, TMDialogHistoryNormal = 7, TMDialogSchedule = 8, TMDialogDailyBonus = 9,
    };

    struct IconInfo {
        std::vector<std::shared_ptr<Sprite>> spriteList;
        int width = 100, height = 100;                  // of one icon
    };

    struct Message {
        std::string message;
        TemplateType templ = TemplateType::OkOnly;
        std::vector<std::string> labels = {};           // in place of the template's buttons
        std::string title = {};
        Callback<int> action = {};                      // with the button, once the dialog has closed; -1: closed unanswered
        int backKey = BACK_KEY_TEMPLATE;                // the button that the back key presses
        int height = 0;                                 // 0: as the size says
        SizeType size = SizeType::Default;
        std::vector<std::optional<std::string>> buttonSeLabels = {};
        IconInfo iconInfo = {};
        MessageDialog::Option option = {};
        bool zudavevi = false;                          // with the recommendation banner
        std::vector<Ref<Object>> addContents = {};      // rows below the message
        Callback<int> actionOnClick = {};               // at the press, in place of its sound
    };

    bool ShowDialog(Message message);                   // false if one is open: nobody is called then
    Answer<int> Ask(Message message);                   // the same, and waits for the button

    bool IsActiveMsgDialog() const { return IsActiveDialog(DialogType::BasicMessage); }
    bool IsActiveGPLack() const { return IsActiveMsgDialog(); }
    bool IsActiveAnyDialog() const { return IsActiveDialog(DialogType::AnyDialog); }
    bool IsActiveDialog(DialogType kind) const;
    bool IsLoading() const { return !_loading.IsFree(); }
    void ForceCloseDialog();                            // answers the open message dialog as the back key would

    // Raised and lowered in pairs. The hold lowers it by itself.
    void SetActiveMask(bool on);
    [[nodiscard]] std::shared_ptr<void> TakeMask();

    // Marks a kind as open; none if it is already.
    [[nodiscard]] std::shared_ptr<void> TakeKind(DialogType kind);
    Counted::Hold TakeLoading() { return _loading.Take(); }

    static int GetDialogHeight(SizeType size);
    void Reset();                                       // throws away every dialog, at each start of the client

    // Keyed dialogs. An opener marks the key, sets the dialog up, opens it (which lasts until it has closed), and unmarks it.
    void SetActiveDeplicate(TYPE_DEPLICATE type, bool isActive);
    bool IsActiveDeplicate(TYPE_DEPLICATE type) const { return _activeKeys.contains(type); }
    Routine SetUpDialogDeplicate(TYPE_DEPLICATE type, std::string bundle, std::string asset);
    Routine OpenDialogDeplicate(TYPE_DEPLICATE type, bool isTournament);
    Routine CloseDialogDeplicate(TYPE_DEPLICATE type, bool isImmidiate);
    void DeleteDialogDeplicate(TYPE_DEPLICATE type);

    // The one instance of a dialog that is made at its first use and thrown away by Reset.
    template <class T> Ref<T> Kept(DialogType kind) const {
        const auto found = _dialogs.find(kind);
        return found == _dialogs.end() || !found->second ? nullptr : found->second->Get<T>();
    }
    void Keep(DialogType kind, Ref<Object> dialog) { _dialogs[kind] = dialog; }

private:
    Ref<Object> _mask;
    int _maskCount = 0;
    int _resets = 0;                                    // a show sequence that is older than the last one ends in silence
    std::set<DialogType> _active;
    Counted _loading;
    std::map<DialogType, Ref<Object>> _dialogs;
    std::map<TYPE_DEPLICATE, std::shared_ptr<void>> _activeKeys;    // each keeps the screens from being touched
    std::map<TYPE_DEPLICATE, Ref<DialogBase>> _keyedDialogs;

    void OnCreated() override;

    std::weak_ptr<void> show(Message message);
    Routine showBasicMessageDialogProc(Message message, std::shared_ptr<void> kind);
    Ref<BasicMessageDialog> messageDialog();
    void onSceneRequested();
};

}    // namespace Qm
