/*
 * Answers who supports whom from the work data, and carries out a change of it. StateOf prefers
 * the user's own record and falls back on the two id lists. Change goes through confirmation,
 * request and notice in that order, and each step waits for the one before.
 */
#include "client/profile/supporters/Supporting.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Supporter.h"

namespace Qm::Supporting {

using TextResources::GetText;
using WorkData::Work;

namespace {

bool holds(const auto& ids, std::uint64_t userId) {
    for (auto id : ids) if (id.Value() == userId) return true;
    return false;
}

}    // namespace

bool IsSupported(std::uint64_t userId) { return holds(Work::Mode().Supporter().SupportUserIds(), userId); }
bool IsSupporter(std::uint64_t userId) { return holds(Work::Mode().Supporter().SupporterUserIds(), userId); }

CSDEF::USER::SUPPORTER_STATE StateOf(std::uint64_t userId) {
    using enum CSDEF::USER::SUPPORTER_STATE;
    // The record must carry the id that was asked for, and 0 never counts, so that an id without a
    // record of its own goes on to the lists.
    if (const auto user = Work::Mode().Supporter().Users()[userId]; user.UserId() == userId && userId) return user.SupporterState();
    // The two are added as flags: somebody in both lists gets SUPPORT plus SUPPORTER.
    return CSDEF::USER::SUPPORTER_STATE((IsSupported(userId) ? int(SUPPORT) : 0) + (IsSupporter(userId) ? int(SUPPORTER) : 0));
}

Answer<bool> Change(WorkData::Common::OtherUserWork user, bool isSupport, bool isShowCheck, bool isTournament) {
    const auto dialogs = DialogManager::Instance();
    const std::uint64_t userId = user.UserId();
    // Shared with the dialog's callback, so it lives as long as either needs it. It stays -1 if no
    // button is pressed, which counts as a refusal like all but button 1.
    const auto button = std::make_shared<int>(-1);
    co_await dialogs->ShowSupportConfirm(user, isSupport, {dialogs, [button](int pressed) { *button = pressed; }}, isTournament, isShowCheck);
    if (*button != 1) co_return false;
    const Net::CommandResult reply = isSupport ? co_await Net::Request(Net::User::DoSupport{.UserId = userId})
                                               : co_await Net::Request(Net::User::CancelSupport{.UserId = userId});
    if (reply.HasError) co_return false;
    auto look = MessageDialog::Option::Default();
    look.isTournament = isTournament;
    co_await dialogs->Ask({.message = GetText(isSupport ? "TXT_SL__00043" : "TXT_SL__00041"), .title = GetText(isSupport ? "TXT_SL__00042" : "TXT_SL__00040"),
                           .height = 300, .option = look});
    co_return true;
}

}    // namespace Qm::Supporting
