/*
 * Queues work from any thread and runs it on the main thread, one entry per update in the order of
 * arrival. It also initializes the shop with the key from the build settings, and reads the
 * server's verdict on a purchase from the work data.
 */
#include "client/store/billing/InAppBilling.h"

#include "client/net/BuildSettings.h"
#include "client/net/CommandResult.h"
#include "client/store/billing/AndroidIAB.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Store.h"

#include <deque>
#include <mutex>

STORED(InAppBilling)

namespace {

// Guards answers, which any thread may add to while OnUpdate takes from it.
std::mutex lock;
std::deque<std::function<void()>> answers;

}    // namespace

void InAppBilling::OnCreated() {
    if (SetupUniqueComponent()) Restart();
}

// Without work data in the reply, what an earlier one said is still there.
InAppBilling::Error InAppBilling::VerdictIn(const Qm::Net::CommandResult& reply) {
    const auto verdict = Qm::WorkData::Work::Result().Billing().Complete();
    return !reply.HasError && reply.Work() && verdict.Exists() ? Error(verdict.IabError()) : ERR_UNKNOWN;
}

void InAppBilling::Restart() {
    if (Instance()) OrvaneCommonIAB::AndroidIAB::initialize(Qm::Net::BuildSettings::Instance().BillingPublicKey);
}

void InAppBilling::RunOnMainThread(std::function<void()> func) {
    const std::scoped_lock hold(lock);
    answers.push_back(std::move(func));
}

void InAppBilling::OnUpdate() {
    std::function<void()> answer;
    {
        const std::scoped_lock hold(lock);
        if (answers.empty()) return;
        answer = std::move(answers.front());
        answers.pop_front();
    }
    // Runs after the block above has released the lock: an answer may itself call RunOnMainThread,
    // which would otherwise wait for a mutex that its own thread holds.
    answer();
}
