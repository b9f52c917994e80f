// The dialogs about cards, formations and rewards, as the dialog manager shows them.
#include "client/directory/DTDialogDetailObj.h"
#include "client/directory/DTSelectMenuObj.h"
#include "client/formation/TFormationDetailPopup.h"
#include "client/framework/dialog/SharedWindow.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/util/Draws.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"

namespace Qm {

namespace {

// MATCH has no WindowSource below, because the matching dialog is kept under a TYPE_DEPLICATE key
// and not a DialogType; matchingProc hands over its bundle and asset itself.
constexpr char MENU[] = "qm/menu/menu_common", DIRECTORY[] = "qm/menu/directory/menu_directory",
               MATCH[] = "qm/menu/match/common/menu_match_common";
constexpr WindowSource USER_CARD{DialogManager::DialogType::UserCardDetail, MENU, "UserCardDetailInfoPopup2"},
    SORT_FILTER{DialogManager::DialogType::SortFilter, MENU, "SortFilterPopup2"},
    ITEM_GET{DialogManager::DialogType::ItemGet, MENU, "ItemGetDialog"},
    FORMATION{DialogManager::DialogType::TFormationDetail, MENU, "TFormationDetailPopup"},
    MASTER_CARD{DialogManager::DialogType::MasterCardDetail, DIRECTORY, "DTDialogDetailObj"},
    SEASON{DialogManager::DialogType::DTSelectMenu, DIRECTORY, "DTSelectMenuObj"};

}    // namespace

// ---- Cards ---------------------------------------------------------------------------------------------------------

Running DialogManager::ShowUserCard(CardWork card, Callback<Ref<UserCardDetailInfoPopup>> callback, EditMode edit) {
    // The empty lastCard reaches the popup as a null pointer: there is no earlier state to compare
    // with.
    return showUserCard(card, {}, callback, {}, {}, edit);
}

Running DialogManager::ShowUserCard(CardWork startCard, CardWork lastCard, Callback<Ref<UserCardDetailInfoPopup>> callback,
                                    Callback<> directionCallback, ExtDic directionOption) {
    // This form takes no edit mode, so a card shown with its earlier state comes up with
    // EditMode::None.
    return showUserCard(startCard, lastCard, callback, directionCallback, std::move(directionOption), EditMode::None);
}

Running DialogManager::showUserCard(CardWork card, std::optional<CardWork> lastCard,
                                    Callback<Ref<UserCardDetailInfoPopup>> callback, Callback<> directionCallback,
                                    ExtDic directionOption, EditMode edit) {
    // The lambdas capture by value, since the parameters end with this call while the returned
    // Running can go on. The pointer to lastCard therefore aims into the lambda's own copy and
    // holds no longer than that lambda does.
    return ShowPopup(this, USER_CARD, {
        .open = With<UserCardDetailInfoPopup>([=](auto& popup) {
            popup.ShowUserCard(card, lastCard ? &*lastCard : nullptr, edit, directionCallback, directionOption);
        }),
        .answer = With<UserCardDetailInfoPopup>([=](auto& popup) { callback(&popup); })});
}

bool DialogManager::IsEnableSkipUserCard() const {
    // Being kept and being active are recorded apart, so a kept popup alone doesn't mean that a
    // card is on show. Without an active card the answer is false.
    const auto popup = IsActiveUserCard() ? Kept<UserCardDetailInfoPopup>(DialogType::UserCardDetail) : nullptr;
    return popup && popup->IsEnableSkipRequest();
}

void DialogManager::SkipUserCard() {
    // Same condition as in IsEnableSkipUserCard; with no card on show the request is dropped
    // without notice.
    const auto popup = IsActiveUserCard() ? Kept<UserCardDetailInfoPopup>(DialogType::UserCardDetail) : nullptr;
    if (popup) popup->SkipRequest();
}

Running DialogManager::ShowSortFilter(SortFilterPopup::SORT sort, std::vector<SortFilterPopup::SORT> sorts,
                                      SortFilterPopup::Filters filters, Callback<Ref<SortFilterPopup>> callback) {
    // The disabled filters are copied when the call is made. One that addDisableFilter adds later
    // shows up only in the next call.
    return ShowPopup(this, SORT_FILTER, {
        .open = With<SortFilterPopup>([=, disabled = _filterDisableList](auto& popup) {
            popup.Show(sort, sorts, disabled, filters);
        }),
        .answer = With<SortFilterPopup>([=](auto& popup) { callback(&popup); })});
}

void DialogManager::addDisableFilter(Constants::Card::FILTER filter) {
    // The search keeps the list free of duplicates, so the same filter may be added repeatedly.
    if (std::ranges::find(_filterDisableList, filter) == _filterDisableList.end()) _filterDisableList.push_back(filter);
}

Running DialogManager::ShowMasterCard(std::uint32_t cardId, bool isGet, bool isDirectory, std::function<bool(int)> staysOpen) {
    return ShowDialogBase(this, MASTER_CARD, {
        .open = With<DTDialogDetailObj>([=](auto& dialog) { dialog.SetUp(cardId, isGet, staysOpen, isDirectory); }),
        .isLoading = true});
}

Running DialogManager::ShowDTSelectMenu(std::uint32_t seasonId, std::uint32_t clubId,
                                        std::function<bool(std::uint32_t, std::uint32_t, std::uint32_t)> staysOpen,
                                        std::vector<std::uint32_t> seasons) {
    // The season list and the staysOpen function are copied into the lambda, so the caller needn't
    // keep them alive.
    return ShowDialogBase(this, SEASON, {
        .open = With<DTSelectMenuObj>([=](auto& dialog) { dialog.SetUp(seasonId, clubId, staysOpen, seasons); })});
}

Running DialogManager::ShowCardOverDialog(Callback<CARDOVER_RESULT> callback, bool autoRequest) {
    return Start(cardOverProc(callback, autoRequest));
}

// The callback is called once on each path, also when no question is asked. The parameters are
// taken by value because the routine outlasts the call that starts it.
Routine DialogManager::cardOverProc(Callback<CARDOVER_RESULT> callback, bool autoRequest) {
    const auto user = WorkData::Work::User();
    // A full box is still no problem: with a limit of 100, 100 cards pass and 101 bring up the
    // question.
    if (user.Cards().Count() <= user.CardMax()) {
        callback(CARDOVER_RESULT::NoProblem);
        co_return;
    }
    // Ask would wait for the open message to close and put this question afterwards; the check
    // turns that wait into an immediate Cancel.
    if (IsActiveMsgDialog()) co_return callback(CARDOVER_RESULT::Cancel);    // whoever is asked something else can't go on
    using TextResources::GetText;
    // The answer is the place of the label: 0 cancels, 1 goes to the card list, 2 to the store.
    // The sounds follow the same order. Since labels are given, the template fills in nothing, so
    // sounds and back key must be set here.
    const int button = co_await Ask({.message = GetText("TXT_CM__00065"),
                                     .labels = {GetText("TXT_CM__00021"), GetText("TXT_CM__00066"), GetText("TXT_CM__00067")},
                                     .title = GetText("TXT_CM__00064"),
                                     .backKey = 0,
                                     .buttonSeLabels = {SoundManager::SE_CANCEL, SoundManager::SE_OK, SoundManager::SE_OK},
                                     .option = MessageDialog::Option::Spaced()});
    // Ask can also return a value that is no button, such as -1 when the message ended without a
    // press. Testing for 1 and 2 makes everything else a Cancel.
    const bool isToList = button == 1, isToStore = button == 2;
    if (!isToList && !isToStore) {
        callback(CARDOVER_RESULT::Cancel);
    } else if (autoRequest) {
        // The scene is requested before the callback runs, so ToScene tells the caller that the
        // change is already under way. Without autoRequest the caller only learns the destination
        // and has to go there itself.
        SceneManager::Instance()->RequestScene(SceneManager::Action::Reset,
                                               isToList ? SceneNames::kCardListTop : SceneNames::kPBStoreTop);
        callback(CARDOVER_RESULT::ToScene);
    } else {
        callback(isToList ? CARDOVER_RESULT::ToCardList : CARDOVER_RESULT::ToPbStore);
    }
}

// ---- Rewards and formations ----------------------------------------------------------------------------------------

Running DialogManager::ShowItemGet(std::vector<RewardItem> rewards, std::string message, std::string title, Callback<> callback,
                                   bool isTournament, std::string addMessage) {
    return ShowPopup(this, ITEM_GET, {
        .open = With<ItemGetDialog>([=](auto& dialog) { dialog.Open(title, message, rewards, isTournament, addMessage); }),
        .then = [=](auto) { callback(); },
        .isQuiet = true});
}

Running DialogManager::ShowFormationGet(const std::vector<std::uint32_t>& formationIds, std::string message, std::string title,
                                        Callback<> callback, bool isTournament) {
    std::vector<RewardItem> rewards;
    // Each id becomes one reward of the formation category: 7 and 9 give two rewards with Cat2 7
    // and 9. Repeated ids stay repeated here; TellFormations removes them beforehand.
    for (const auto id : formationIds) rewards.push_back({.Cat1 = CSDEF::REWARD::CATE::FORMATION, .Cat2 = id});
    return ShowItemGet(rewards, message, title, callback, isTournament);
}

// Shows each formation once, in the order of first appearance, a few to a window. The ids 5, 5, 8,
// 2, 9 become 5, 8, 2, 9, shown as one window with 5, 8, 2 and another with 9.
Routine DialogManager::TellFormations(std::vector<std::uint32_t> formationIds) {
    using TextResources::GetText;
    constexpr int AT_ONCE = 3;
    std::vector<std::uint32_t> kinds;
    for (const std::uint32_t id : formationIds)
        if (std::ranges::find(kinds, id) == kinds.end()) kinds.push_back(id);
    // Awaiting inside the loop keeps the next window from starting before the last one is through.
    for (auto& some : Util::TakePer(kinds, AT_ONCE)) co_await ShowFormationGet(some, GetText("TXT_PD__00058"), GetText("TXT_PD__00057"));
}

Running DialogManager::ShowTacticalFormation(std::uint32_t formationId) {
    // The second argument, though empty, picks the overload that opens the popup. An id that the
    // user doesn't own opens nothing and returns an empty Running.
    for (auto formation : WorkData::Work::User().Formations())
        if (formation.FormationId() == formationId) return ShowTacticalFormation(formation, {});
    return {};
}

Running DialogManager::ShowTacticalFormation(FormationWork base, std::optional<FormationWork> last) {
    // As with the user card, the pointer to last aims into the lambda's copy and is null when
    // there is no earlier formation.
    return ShowPopup(this, FORMATION, {
        .open = With<TFormationDetailPopup>([=](auto& popup) { popup.ShowTFormation(base, last ? &*last : nullptr); })});
}

// ---- The search for an opponent ------------------------------------------------------------------------------------

Running DialogManager::ShowDialogTMMatching(bool isTournament) {
    // While the key is active a further call gets an empty Running, so there is one search at a
    // time.
    return IsActiveDeplicate(TYPE_DEPLICATE::TMDialogMatching) ? Running() : Start(matchingProc(isTournament));
}

Routine DialogManager::matchingProc(bool isTournament) {
    constexpr auto KEY_OF_DIALOG = TYPE_DEPLICATE::TMDialogMatching;
    // Set before the first wait, so that a call during loading is turned away too. It also blocks
    // the screens.
    SetActiveDeplicate(KEY_OF_DIALOG, true);
    auto loading = TakeLoading();
    co_await SetUpDialogDeplicate(KEY_OF_DIALOG, MATCH, "TMDialogMatchingObj");
    // The loading hold ends before the opening, which shows a spinner of its own.
    loading = {};
    co_await OpenDialogDeplicate(KEY_OF_DIALOG, isTournament);
    // OpenDialogDeplicate clears the key after a normal closing, but returns at once if no dialog
    // could be made. This line frees the key in that case; clearing it twice does nothing.
    SetActiveDeplicate(KEY_OF_DIALOG, false);
}

}    // namespace Qm
