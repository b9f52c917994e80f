/*
 * Turns a failed command's result into the title, message and buttons of a dialog. A row of master
 * data gives the usual texts, a maintenance or ban notice from the server takes their place, and
 * the codes go on at the end. The order matters, since each step replaces or extends what the one
 * before left in Title and Message. Nothing is shown here: whoever displays the dialog finds the
 * pressed button by its place in Buttons.
 */
#include "client/net/ErrorDialog.h"

#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/net/HxTime.h"
#include "engine/text/Format.h"

namespace Qm::Net {

using CSDEF::ERRORS::ERROR_DIALOG_BTN_MODE;
using TextResources::GetText;

namespace {

constexpr int SERVICE_UNAVAILABLE = 503, DEFAULT_ROW = 1, PLAYER_CHANGE_ROW = 6;

// The row for exactly this failure, or else one for all with its result code, or else the default one.
MasterErrorDialog findRow(int resultCode, const std::string& errorCode) {
    const auto find = [&](const auto& table, std::string_view error) -> std::optional<MasterErrorDialog> {
        // A table that isn't loaded counts as one without a match, so a failure before that still
        // finds its way to the rows of PreErrorDialog.
        if (!table.IsLoaded()) return {};
        for (auto row : table) if (row.ResultCode() == resultCode && row.ErrorCode() == error) return row;
        return {};
    };
    if (auto row = find(MasterData::ErrorDialog, errorCode)) return *row;
    if (auto row = find(MasterData::ErrorDialog, "")) return *row;
    if (auto row = find(MasterData::PreErrorDialog, errorCode)) return *row;
    return MasterData::PreErrorDialog[DEFAULT_ROW];
}

// When the server will be back: 2 names the time, 3 says that it isn't known yet.
std::string maintenanceLine(const CommandResult& result) {
    const int mode = result.MaintenanceTimeDispMode();
    if (mode == 3) return Format(GetText("TXT_CM__00093"), GetText("_TIPS_MSG__0000028"));
    if (mode != 2 || !result.MaintenanceEndTime()) return "";
    try {
        const DateTime end = HxTime::TransLocal(DateTime::Parse(*result.MaintenanceEndTime()));
        return Format(GetText("TXT_CM__00093"), FormatDate(end, GetText("TXT_CM__00108")));
    } catch (const std::invalid_argument&) {
        return "";
    }
}

std::string choose(const CommandResult::Text& notice, const std::string& usual) {
    return notice && !notice->empty() ? *notice : usual;
}

}    // namespace

ErrorDialog::ErrorDialog(const MasterErrorDialog& row) {
    if (row.Exists()) {
        Title = row.Title();
        Message = row.Message();
        Buttons = {{row.Btn1Mode(), row.Btn1Label(), std::string(row.Btn1Scene())},
                   {row.Btn2Mode(), row.Btn2Label(), std::string(row.Btn2Scene())}};
        // Looked up before the buttons without a label are dropped, so a row can mark its failure
        // as retryable without offering a button for it.
        IsRetryable = std::ranges::find(Buttons, ERROR_DIALOG_BTN_MODE::RETRY, &Button::Mode) != Buttons.end();
        std::erase_if(Buttons, [](auto& button) { return button.Label.empty(); });
    }
    if (Buttons.empty()) Buttons = {{.Label = "OK"}};    // whatever the tables say, there is a way out
}

ErrorDialog::ErrorDialog(const CommandResult& result) : ErrorDialog(findRow(result.ResultCode(), result.ErrorCode())) {
    const int resultCode = result.ResultCode();
    const std::string errorCode = result.ErrorCode();
    IsMaintenance = resultCode == SERVICE_UNAVAILABLE;
    if (IsMaintenance) {
        Title = choose(result.MaintenanceTitle(), Title);
        Message = choose(result.MaintenanceBody(), Message);
        if (const auto line = maintenanceLine(result); !line.empty()) Message += "\n" + line;
    }
    // Comes after the maintenance texts, so the ban notice wins if a reply carries both. An empty
    // title or body leaves what stood there.
    if (result.IsOverwriteBanInfo()) {
        Title = choose(result.BanTitle(), Title);
        Message = choose(result.BanBody(), Message);
    }
    // Added last, so that the codes survive a notice that replaced the message. Result code 503
    // without an error code gives "(CODE:503)", and 0 adds nothing.
    if (resultCode && errorCode.empty()) Message += Format("\n(CODE:{0})", resultCode);
    else if (resultCode) Message += Format("\n(CODE:{0}-{1})", resultCode, errorCode);
}

ErrorDialog ErrorDialog::PlayerChange() {
    ErrorDialog dialog(MasterData::PreErrorDialog[PLAYER_CHANGE_ROW]);
    dialog.Buttons = {{.Label = TextResources::GetBundleText("PRE_TXT_SYS__OK")}};
    // The place in Buttons of the one button set above.
    dialog.BackKey = 0;
    return dialog;
}

}    // namespace Qm::Net
