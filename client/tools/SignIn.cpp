/*
 * Sends three requests one after the other, for the sign-in, the user's data and the time, and
 * stops at the first that fails, with isIn still false. IsSyncTimeFinished is cleared at the start
 * and set at the very end, so IsSignedIn doesn't take a run that was cut off for a sign-in.
 */
#include "client/tools/SignIn.h"

#include "client/boot/TitleCommon.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Account.h"
#include "client/net/commands/Systems.h"
#include "client/net/commands/User.h"
#include "client/storage/UserSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"

namespace tools {

using namespace Qm;
using WorkData::Work;

// The clock is set last, so who has a user without it was cut off on the way.
bool IsSignedIn() { return Work::User().UserId() && TitleCommon::IsSyncTimeFinished; }

Answer<SignedIn> SignIn() {
    SignedIn account;
    TitleCommon::IsSyncTimeFinished = false;
    Net::CommandResult reply = co_await Net::Request(Net::Account::SignIn{.token = UserSaveData::LoadAuthToken()});
    if (reply.HasError) co_return account;
    reply = co_await Net::Request(Net::User::GetMyInfo{});
    if (reply.HasError) co_return account;
    account.isSuspended = Work::Result().User().GetMyInfo().IsSuspend();       // the next reply drops it
    reply = co_await Net::Request(Net::Systems::SyncTime{});
    if (reply.HasError) co_return account;
    HxTime::SyncServerTime();
    // Read after SyncServerTime, so that the login time comes from the clock just set.
    TitleCommon::LoginTime = HxTime::GetNowJST();
    account.isIn = TitleCommon::IsSyncTimeFinished = true;
    co_return account;
}

// If the left side is true, SignIn isn't called; otherwise its isIn decides, and its isSuspended
// is dropped.
Answer<bool> EnsureSignedIn() { co_return IsSignedIn() || (co_await SignIn()).isIn; }

}    // namespace tools
