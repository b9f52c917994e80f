// The phone's notices: those that the game asks for ring after their time, those of the push service when they come. The phone
// is the game's own window here, so they ring while the game runs, and reach it as a text such as
//
//     {"function":"Push","return":0,"result":"GP are full"}
#pragma once

#include "client/Client.h"

#include <map>

class PushNotification : public Component {
    COMPONENT(PushNotification, Component)

    Callback<std::string> _receiver;

    Routine ring(int id, int seconds);
    void tell(const std::string& message);

public:
    struct Notice {
        int seconds = 0;                           // from when it was asked for
        std::string title, message;
        Running ringing;
    };
    std::map<int, Notice> Pending;

    static Ref<PushNotification> Instance();       // made by who first asks for it
    static std::string GetRegistrationId();        // by which the push service knows the phone

    void SetReceiver(Callback<std::string> receiver) { _receiver = std::move(receiver); }
    void LocalPushRegister(int id, int seconds, std::string title, std::string message);    // takes the place of one with that id
    void LocalPushRemove(int id);
    void LocalPushRemoveAll();
    void OnMessageReceived(const std::map<std::string, std::string>& data);    // from the push service; without a "message" nothing is told
};
