/*
 * Holds at most one pending notice for each id and passes its message on when the time has come.
 * LocalPushRegister stores the notice and starts ring, which watches the clock, takes the notice
 * out of Pending and calls tell. Messages of the push service take the same way through tell,
 * which wraps them as JSON for the receiver.
 */
#include "client/platform/PushNotification.h"

#include "client/platform/Platform.h"
#include "engine/data/Json.h"
#include "engine/device/Clock.h"
#include "engine/text/Format.h"

STORED(PushNotification)

Ref<PushNotification> PushNotification::Instance() {
    static Ref<PushNotification> instance;
    if (!instance) {
        instance = NewObject("PushPlugin")->Add<PushNotification>();
        KeepOverScenes(instance->Owner());
    }
    return instance;
}

std::string PushNotification::GetRegistrationId() { return SystemPlugin::GetDeviceHash(); }

void PushNotification::LocalPushRegister(int id, int seconds, std::string title, std::string message) {
    // If the earlier routine went on, it would find the new notice under the same id and ring it
    // at the old time.
    LocalPushRemove(id);
    Log(Format("the phone will say in {0} s: {1}", seconds, message));
    auto& notice = Pending[id] = {seconds, std::move(title), std::move(message), {}};
    notice.ringing = Start(ring(id, seconds));
}

void PushNotification::LocalPushRemove(int id) {
    // An unknown id gives an empty node, and nothing happens.
    if (const auto notice = Pending.extract(id)) (void)notice.mapped().ringing.Stop();
}

void PushNotification::LocalPushRemoveAll() {
    while (!Pending.empty()) LocalPushRemove(Pending.begin()->first);
}

// What was due while the machine slept may be over by now.
Routine PushNotification::ring(int id, int seconds) {
    constexpr double LATEST = 60;
    const DateTime due = Clock::UtcNow().AddSeconds(seconds);
    // It waits before it looks at the clock, so even a notice for 0 seconds comes about a second
    // later.
    do co_await RealSeconds(1);
    while (Clock::UtcNow() < due);
    // The notice is taken out whether or not it still rings. One due at 12:00:00 is told at
    // 12:00:59 but silently dropped at 12:01:00.
    const auto notice = Pending.extract(id);
    if (notice && Clock::UtcNow() < due.AddSeconds(LATEST)) tell(notice.mapped().message);
}

void PushNotification::OnMessageReceived(const std::map<std::string, std::string>& data) {
    if (const auto message = data.find("message"); message != data.end()) tell(message->second);
}

void PushNotification::tell(const std::string& message) {
    _receiver(ToJson(Data::Table{{"function", "Push"}, {"return", 0}, {"result", message}}));
}
