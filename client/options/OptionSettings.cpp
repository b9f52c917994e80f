/*
 * Fills a complete SetOption from the stored options before the caller changes it, so that
 * whatever he leaves alone is sent back unchanged.
 */
#include "client/options/OptionSettings.h"

#include "client/net/Net.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"

namespace Options {

using namespace Qm;

Answer<bool> Send(std::function<void(Net::User::SetOption&)> change) {
    Net::User::SetOption all;
    Read(all, Data(WorkData::Work::User().Option().Dic()));
    change(all);
    const Net::CommandResult reply = co_await Net::Request(all);
    co_return !reply.HasError;
}

}    // namespace Options
