/*
 * Has the GP and BP notices planned again when those values change, and shows the notices that
 * arrive as JSON text. OnCreated subscribes to the work data, but onUpdatePushInfo ignores updates
 * until Restart sets _enableOnUpdateWork; Reset, joined to StartingOver, clears it again.
 * LocalPush hands a notice to PushNotification, which returns it through CallBack when it is due.
 */
#include "client/platform/PushManager.h"

#include "client/framework/StartingOver.h"
#include "client/options/OptionPushDataManager.h"
#include "client/platform/CommonPush.h"
#include "client/platform/Platform.h"
#include "client/platform/PushNotification.h"
#include "client/storage/UserSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "engine/object/Log.h"

namespace Qm {

STORED(PushManager)

namespace {

[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::HELD, [] { PushManager::Reset(); });

}    // namespace

void PushManager::OnCreated() {
    // Where this fails nothing is registered, so such a component neither takes over the receiver
    // nor hears of updates.
    if (!SetupUniqueComponent()) return;
    PushNotification::Instance()->SetReceiver({this, &PushManager::CallBack});
    WorkData::Work::OnUpdated.Add({this, &PushManager::onUpdatePushInfo});
    if (Device::IsDevelopmentBuild) LocalPush(0, 5, "Title", "[DEBUG] Welcome to Pravel Mirza Cup.");
}

void PushManager::onUpdatePushInfo() {
    if (!_enableOnUpdateWork) return;
    const auto user = WorkData::Work::User();
    const Stamina gp{user.GpLastUpdated(), user.GpLastUpdatedDt()}, bp{user.BpLastUpdated(), user.BpLastUpdatedDt()};
    // The exchange stores the new pair and gives back the old one, so a notice is planned again if
    // either the value or its time differs. At the first update _gp is still empty, which counts
    // as different.
    if (std::exchange(_gp, gp) != gp) OptionPushDataManager::runPushGp();
    if (std::exchange(_bp, bp) != bp) OptionPushDataManager::runPushBp();
}

void PushManager::Restart() {
    if (!Instance()) return;
    const std::string player = UserSaveData::LoadPlayerId(), before = std::exchange(Instance()->_player, player);
    // This must come before setLocalPush, or it would remove the new player's notices as well. At
    // the first call before is empty and nothing is removed.
    if (!before.empty() && before != player) PushNotification::Instance()->LocalPushRemoveAll();
    Instance()->_enableOnUpdateWork = true;
    OptionPushDataManager::setLocalPush();
}

void PushManager::Reset() {
    // Only the following of updates ends here; notices that are already pending stay.
    if (Instance()) Instance()->_enableOnUpdateWork = false;
}

void PushManager::LocalPush(int id, int seconds, std::string title, std::string message) {
    PushNotification::Instance()->LocalPushRegister(id, seconds, std::move(title), std::move(message));
}

void PushManager::CallBack(const std::string& text) {
    constexpr float LEAST = 5;                         // seconds for which a notice is seen
    try {
        const Data data = ParseJson(text);
        const auto member = [&](std::string_view name) -> const Data& {
            if (const auto found = data.As<Data::Table>().Find(name)) return *found;
            throw std::invalid_argument("it lacks \"" + std::string(name) + "\"");
        };
        // A missing member throws, so the whole notice is logged and dropped. "return" is read
        // only for this check, its value isn't used.
        const std::string function = member("function").As<std::string>(), message = member("result").As<std::string>();
        (void)member("return").As<std::int64_t>();
        if (function == "Push") CommonPush::Show(message, LEAST);
    } catch (const std::exception& error) {
        LogAs(Severity::WARNING, "a notice could not be read: " + std::string(error.what()));
    }
}

}    // namespace Qm
