// Opens the dialogs that every screen may need. Each kind is open at most once; a request for one that is open is dropped.
//
//     if (co_await DialogManager::Instance()->Ask({.message = text, .templ = TemplateType::NoYes}) == 1) ...
#pragma once

#include "client/cards/views/SortFilterPopup.h"
#include "client/cards/views/UserCardDetailInfoPopup.h"
#include "client/framework/dialog/MessageDialog.h"
#include "client/framework/scene/SingletonBehaviour.h"
#include "client/framework/util/ExtDic.h"
#include "client/store/ItemGetDialog.h"

#include <map>
#include <optional>
#include <set>

class BasicMessageDialog;
class DialogBase;

namespace Constants::Menu::Match { enum class CostType : std::int32_t; }
namespace NBDialogHealManager { enum class TYPE_HEAL_SELECT : std::int32_t; }

namespace Qm {

namespace WorkData {
namespace Common { struct CardWork; struct FormationWork; struct OtherUserWork; struct RewardWork; }
namespace Result::Mode::ClubSupporters { struct YellWork; }
}    // namespace WorkData

class DialogManager : public SingletonBehaviour<DialogManager> {
    COMPONENT(DialogManager, Component)

public:
    static constexpr int MAX_BUTTONS = 3;
    static constexpr int BACK_KEY_NONE = -1, BACK_KEY_TEMPLATE = 999;
    static constexpr int REFUSED = -2;                  // in place of a button: the client started over before it was shown
    static constexpr double SE_DELAY = 0.2;             // from the start of an opening to its sound

    // Buttons are numbered in the order in which the name tells them.
    enum class TemplateType { OkOnly = 0, CancelOnly = 1, NoYes = 2, CancelOk = 3, CancelNoYes = 4 };
    using SizeType = MessageDialog::SizeType;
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
        MessageDialog::Option option = MessageDialog::Option::Default();
        bool zudavevi = false;                          // with the recommendation banner
        std::vector<Ref<Object>> addContents = {};      // rows below the message
        Callback<int> actionOnClick = {};               // at the press, in place of its sound
    };

    bool ShowDialog(Message message);                   // false if one is open: nobody is called then
    Answer<int> Ask(Message message);                   // after the one that is open, and waits for the button

    // The texts of these ids, with a button to go on.
    Routine Tell(std::string titleId, std::string messageId, MessageDialog::Option option = MessageDialog::Option::Default());

    bool IsActiveMsgDialog() const { return IsActiveDialog(DialogType::BasicMessage); }
    bool IsOpeningMsgDialog() const;                    // it was asked for, and can't be seen yet
    bool IsOpeningAnyDialog() const;                    // the same of any kind
    bool IsActiveGPLack() const { return IsActiveMsgDialog(); }
    bool IsActiveAnyDialog() const { return IsActiveDialog(DialogType::AnyDialog); }
    bool IsActiveDialog(DialogType kind) const;
    bool IsLoading() const { return !_loading.IsFree(); }
    void ForceCloseDialog();                            // answers the open message dialog as the back key would

    // ---- Dialogs that many screens share ----
    // What a call returns can be awaited to the end of the dialog, or dropped. Callbacks get the answer; if a dialog of the
    // kind is open already, none is called.

    using CardWork = WorkData::Common::CardWork;
    using FormationWork = WorkData::Common::FormationWork;
    using RewardItem = ItemGetDialog::RewardItem;
    using EditMode = UserCardDetailInfoPopup::EditMode;

    Running ShowUserCard(CardWork card, Callback<Ref<UserCardDetailInfoPopup>> callback, EditMode edit);
    Running ShowUserCard(CardWork startCard, CardWork lastCard, Callback<Ref<UserCardDetailInfoPopup>> callback,
                         Callback<> directionCallback, ExtDic directionOption = {});    // shows its growth, and tells when that has been seen
    bool IsActiveUserCard() const { return IsActiveDialog(DialogType::UserCardDetail); }
    bool IsEnableSkipUserCard() const;
    void SkipUserCard();

    Running ShowSortFilter(SortFilterPopup::SORT sort, std::vector<SortFilterPopup::SORT> sorts, SortFilterPopup::Filters filters,
                           Callback<Ref<SortFilterPopup>> callback);
    bool IsActiveSortFilter() const { return IsActiveDialog(DialogType::SortFilter); }
    void addDisableFilter(Constants::Card::FILTER filter);    // for the next times, until they are cleared
    void clearDisableFilter() { _filterDisableList.clear(); }

    // The functions are asked once a frame after an answer; the dialog closes when they say false.
    Running ShowMasterCard(std::uint32_t cardId, bool isGet, bool isDirectory, std::function<bool(int)> staysOpen);
    bool IsActiveMasterCard() const { return IsActiveDialog(DialogType::MasterCardDetail); }
    Running ShowDTSelectMenu(std::uint32_t seasonId, std::uint32_t clubId,
                             std::function<bool(std::uint32_t division, std::uint32_t seasonId, std::uint32_t clubId)> staysOpen,
                             std::vector<std::uint32_t> seasons);
    bool IsActiveDtSelectMenu() const { return IsActiveDialog(DialogType::DTSelectMenu); }

    Running ShowItemGet(std::vector<RewardItem> rewards, std::string message, std::string title, Callback<> callback = {},
                        bool isTournament = false, std::string addMessage = {});
    Running ShowFormationGet(const std::vector<std::uint32_t>& formationIds, std::string message, std::string title,
                             Callback<> callback = {}, bool isTournament = false);
    Routine TellFormations(std::vector<std::uint32_t> formationIds);       // that were received: each once, a few at a time
    bool IsActiveItemGet() const { return IsActiveDialog(DialogType::ItemGet); }
    bool IsActiveFormationGet() const { return IsActiveItemGet(); }

    Running ShowTacticalFormation(std::uint32_t formationId);    // one of the player's
    Running ShowTacticalFormation(FormationWork base, std::optional<FormationWork> last);    // with a last state it can only be looked at
    bool IsActiveTacticalFormationDetail() const { return IsActiveDialog(DialogType::TFormationDetail); }

    // Tells who has more cards than their box holds, and offers ways out. Always answers, and at once if all is well. With
    // autoRequest it also asks for the screen that was chosen.
    enum class CARDOVER_RESULT { None = 0, NoProblem = 1, Cancel = 2, ToScene = 3, ToCardList = 4, ToPbStore = 5 };
    Running ShowCardOverDialog(Callback<CARDOVER_RESULT> callback, bool autoRequest);
    bool IsActiveCardOverDialog() const { return IsActiveMsgDialog(); }

    Running ShowDialogTMMatching(bool isTournament);    // until somebody closes it by its key

    // The answer is 1 to go ahead and 0 not to, also when a limit is in the way.
    Running ShowSupportConfirm(WorkData::Common::OtherUserWork user, bool isSupport, Callback<int> action, bool isTournament,
                               bool isShowCheck);
    bool IsActiveSupportConfirm() const { return IsActiveDialog(DialogType::SupportConfirm); }
    Running ShowAutoYellInit(Callback<> callback);
    bool IsActiveAutoYell() const { return IsActiveDialog(DialogType::ClubSupportersInitDialog); }
    Running ShowResultYellDialog(std::uint32_t clubId, WorkData::Result::Mode::ClubSupporters::YellWork yell, Callback<> callback);
    bool IsActiveResultYell() const { return IsActiveDialog(DialogType::ClubSupportersResultYellDialog); }
    Running ShowSendYellPopup(std::uint32_t clubId, std::uint32_t matchId, std::uint32_t yellPt, std::uint32_t yellLevel,
                              std::uint32_t yellEffect, Callback<bool> callback);
    bool IsActiveSendYell() const { return IsActiveDialog(DialogType::ClubSupportersSendYell); }

    // Recovery of stamina. The value is what a match needs, the other one what the player has.
    using CostType = Constants::Menu::Match::CostType;
    using TYPE_HEAL_SELECT = NBDialogHealManager::TYPE_HEAL_SELECT;
    Running ShowNBHealSelect(CostType costType, std::vector<TYPE_HEAL_SELECT> choices, std::uint32_t costValue,
                             std::uint32_t paramValue, Callback<TYPE_HEAL_SELECT> callback, bool isTournament, bool isEnough,
                             bool hasStore);
    Running ShowNBHealConfirm(CostType costType, std::uint32_t costValue, std::uint32_t paramValue, TYPE_HEAL_SELECT choice,
                              Callback<bool, std::uint32_t> callback, bool isTournament);    // whether to, and how many
    Running ShowNBHealResult(TYPE_HEAL_SELECT choice, std::uint32_t healed, std::uint32_t consumed, bool isTournament);
    Running ShowNBHealDisable(CostType costType, Callback<bool> callback, bool isTournament);    // whether to the store
    bool IsActiveNBHealSelect() const { return IsActiveDialog(DialogType::NBHealSelect); }
    bool IsActiveNBHealConfirm() const { return IsActiveDialog(DialogType::NBHealConfirm); }
    bool IsActiveNBHealResult() const { return IsActiveDialog(DialogType::NBHealResult); }
    bool IsActiveNBHealDisable() const { return IsActiveDialog(DialogType::NBHealDisable); }
    bool ShowDialogGPLack();    // a match costs more than the player can ever have

    // ---- For those who show them ----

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
    std::vector<Constants::Card::FILTER> _filterDisableList;
    Counted _loading;
    std::map<DialogType, Ref<Object>> _dialogs;
    std::map<TYPE_DEPLICATE, std::shared_ptr<void>> _activeKeys;    // each keeps the screens from being touched
    std::map<TYPE_DEPLICATE, Ref<DialogBase>> _keyedDialogs;

    void OnCreated() override;
    void OnDestroyed() override { _activeKeys.clear(); }

    Ref<DialogBase> keyedDialog(TYPE_DEPLICATE type) const;
    std::weak_ptr<void> show(Message message);
    Running showUserCard(CardWork card, std::optional<CardWork> lastCard, Callback<Ref<UserCardDetailInfoPopup>> callback,
                         Callback<> directionCallback, ExtDic directionOption, EditMode edit);
    Routine cardOverProc(Callback<CARDOVER_RESULT> callback, bool autoRequest);
    Routine matchingProc(bool isTournament);
    Routine agreeToSupport(std::shared_ptr<void> kind, Callback<int> action);
    Routine refuseSupport(std::shared_ptr<void> kind, std::string title, std::string message, Callback<int> action, bool isTournament);
    Routine showBasicMessageDialogProc(Message message, std::shared_ptr<void> kind);
    Ref<BasicMessageDialog> messageDialog();
    void onSceneRequested();
};

}    // namespace Qm
