// The dialogs about supporters, as the dialog manager shows them.
#include "client/framework/dialog/SharedWindow.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/profile/clubsupporters/ClubSupportersDataManager.h"
#include "client/profile/clubsupporters/YellDialogs.h"
#include "client/profile/supporters/SupportConfirmPopup.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/ClubSupporters.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Supporter.h"
#include "client/workdata/nodes/User.h"

namespace Qm {

namespace {

using namespace ClubSupportersDataManager;
constexpr WindowSource CONFIRM{DialogManager::DialogType::SupportConfirm, "qm/menu/menu_common", "SupportConfirmPopup"},
    YELL_INIT{DialogManager::DialogType::ClubSupportersInitDialog, CLUB_SUPPORTERS_MAIN_BUNDLE, CLUB_SUPPORTERS_INIT_DIALOG_ASSET},
    YELL_RESULT{DialogManager::DialogType::ClubSupportersResultYellDialog, CLUB_SUPPORTERS_MAIN_BUNDLE,
                CLUB_SUPPORTERS_RESULT_YELL_DIALOG_ASSET},
    YELL_SEND{DialogManager::DialogType::ClubSupportersSendYell, CLUB_SUPPORTERS_MAIN_BUNDLE, CLUB_SUPPORTERS_SEND_YELL_POPUP_ASSET};

struct Limit { const char *title, *message; };

// What keeps the player from supporting this user, if anything does.
std::optional<Limit> limitOf(const WorkData::Common::OtherUserWork& user) {
    const auto supporters = WorkData::Work::Mode().Supporter();
    // This cap depends on the player's level: it stands in that level's row of the UserLevel
    // table.
    const auto mostToSupport = MasterData::UserLevel[WorkData::Work::User().Level()].MaxSupportNum();
    // The player's own cap is tested first, so its texts win when both caps are reached. Equality
    // already refuses: with a cap of 10, a new support passes at a count of 9 and stops at 10.
    if (supporters.SupportUserIds().Count() >= mostToSupport) return Limit{"TXT_SL__00034", "TXT_SL__00035"};
    if (user.SupporterNum() >= supporters.MaxSupporterNum()) return Limit{"TXT_SL__00036", "TXT_SL__00037"};
    return {};
}

}    // namespace

// Answers through action in one of three ways: 0 after a refusal dialog, 1 without any dialog when
// no check is wanted, or the popup's PushedButtonId. The refusal and the silent consent run as
// routines here instead of through ShowPopup.
Running DialogManager::ShowSupportConfirm(WorkData::Common::OtherUserWork user, bool isSupport, Callback<int> action,
                                          bool isTournament, bool isShowCheck) {
    // Ending a support has no cap to meet, so limitOf is asked only for a new one.
    const auto limit = isSupport ? limitOf(user) : std::nullopt;
    // A limit outranks isShowCheck: a caller who wants no popup still gets the refusal shown.
    if (limit || !isShowCheck) {
        // Without a kind the call ends with an empty Running and action is not called. Otherwise
        // the routine keeps the kind as a parameter, so it is held until that routine is done.
        auto kind = TakeKind(DialogType::SupportConfirm);
        if (!kind) return {};
        return Start(limit ? refuseSupport(std::move(kind), limit->title, limit->message, action, isTournament)
                           : agreeToSupport(std::move(kind), action));
    }
    return ShowPopup(this, CONFIRM, {
        .open = With<SupportConfirmPopup>([=](auto& popup) { popup.Open(user, isSupport, isTournament); }),
        .answer = With<SupportConfirmPopup>([=](auto& popup) { action(popup.PushedButtonId()); })});
}

Routine DialogManager::agreeToSupport(std::shared_ptr<void> /*kind*/, Callback<int> action) {
    action(1);
    co_return;
}

// The texts are taken by value because they live on in the routine's frame while it waits;
// references to the caller's temporaries would dangle.
Routine DialogManager::refuseSupport(std::shared_ptr<void> /*kind*/, std::string title, std::string message, Callback<int> action,
                                     bool isTournament) {
    ShowDialog({.message = TextResources::GetText(message),
                .title = TextResources::GetText(title),
                .backKey = 0,
                .height = 300,
                .option = {.valign = true, .isTournament = isTournament}});
    co_await Until([this] { return !IsActiveMsgDialog(); });    // also another one that was open
    // Reported after the wait, so action does not run while a message dialog is still up.
    action(0);
}

Running DialogManager::ShowAutoYellInit(Callback<> callback) {
    return ShowPopup(this, YELL_INIT, {
        .open = With<ClubSupportersInitDialogObj>([](auto& dialog) { dialog.Open(); }),
        .then = [=](auto) { callback(); },
        .isQuiet = true});
}

Running DialogManager::ShowResultYellDialog(std::uint32_t clubId, WorkData::Result::Mode::ClubSupporters::YellWork yell,
                                            Callback<> callback) {
    return ShowPopup(this, YELL_RESULT, {
        .open = With<ClubSupportersResultYellDialog>([=](auto& dialog) { dialog.Open(clubId, yell); }),
        .then = [=](auto) { callback(); },
        .isQuiet = true});
}

// callback gets IsOk, read from the popup when then runs. The other two yell dialogs ignore what
// then is given.
Running DialogManager::ShowSendYellPopup(std::uint32_t clubId, std::uint32_t matchId, std::uint32_t yellPt,
                                         std::uint32_t yellLevel, std::uint32_t yellEffect, Callback<bool> callback) {
    return ShowPopup(this, YELL_SEND, {
        .open = With<ClubSupportersSendYellPopup>([=](auto& popup) { popup.Open(clubId, matchId, yellPt, yellLevel, yellEffect); }),
        .then = With<ClubSupportersSendYellPopup>([=](auto& popup) { callback(popup.IsOk()); }),
        .isQuiet = true});
}

}    // namespace Qm
