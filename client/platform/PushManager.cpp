#include "client/platform/PushManager.h"

#include "client/framework/StartingOver.h"
#include "client/options/OptionPushDataManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

namespace Qm {

STORED(PushManager)

namespace {

[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::HELD, [] { PushManager::Reset(); });

}    // namespace

void PushManager::OnCreated() {
    if (SetupUniqueComponent()) WorkData::Work::OnUpdated.Add({this, &PushManager::onUpdatePushInfo});
}

void PushManager::onUpdatePushInfo() {
    if (!_enableOnUpdateWork) return;
    const auto user = WorkData::Work::User();
    const Stamina gp{user.GpLastUpdated(), user.GpLastUpdatedDt()}, bp{user.BpLastUpdated(), user.BpLastUpdatedDt()};
    if (std::exchange(_gp, gp) != gp) OptionPushDataManager::runPushGp();
    if (std::exchange(_bp, bp) != bp) OptionPushDataManager::runPushBp();
}

void PushManager::Restart() {
    if (!Instance()) return;
    Instance()->_enableOnUpdateWork = true;
    OptionPushDataManager::setLocalPush();
}

void PushManager::Reset() {
    if (Instance()) Instance()->_enableOnUpdateWork = false;
}

void PushManager::LocalPush(int id, int seconds, std::string title, std::string message) {
    Log(Format("the phone will say in {0} s: {1}", seconds, message));
    Pending[id] = {seconds, std::move(title), std::move(message)};
}

}    // namespace Qm
