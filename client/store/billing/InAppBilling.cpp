#include "client/store/billing/InAppBilling.h"

#include "client/net/BuildSettings.h"
#include "client/store/billing/AndroidIAB.h"

#include <deque>
#include <mutex>

STORED(InAppBilling)

namespace {

std::mutex lock;
std::deque<std::function<void()>> answers;

}    // namespace

void InAppBilling::OnCreated() {
    if (SetupUniqueComponent()) Restart();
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
    answer();
}
