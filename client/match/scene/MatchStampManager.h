// The stamps that those who watch a match together send one another, in a chat room of the match's own. Our own are seen at once, those
// of others when play comes to the moment at which they were sent.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "client/platform/XmppPlugin.h"

#include <deque>

namespace Qm {

class MatchStampManager : public SingletonBehaviour<MatchStampManager> {
    COMPONENT(MatchStampManager, Component)

    struct StampInfo {
        double time;                                   // of the match, in seconds, when it was sent
        std::uint64_t userId;
        std::uint32_t stampId;
        double date;                                   // when it came here, in seconds since the start
    };

    bool _IsEnable = true, _IsUpdate = false;
    std::string _ChatRoomId;
    std::vector<std::uint64_t> _ListDisappear;         // users whose stamps aren't shown; one is the player, whose stamps the room sends back
    double _DateLastStampSend = 0, _DateLastStampRecieve = 0;
    std::uint64_t _UserIdLastStampRecieved = 0;
    std::deque<StampInfo> _QueueSend, _QueueRecieve;
    Running _connecting;

    void OnCreated() override { SetupUniqueComponent(); }
    void OnUpdate() override;
    void OnStampTapped(std::uint32_t stampId);
    void OnSyncFailed();
    void disable();
    Routine ConnectServer();
    void SendStamp(const StampInfo& stamp);
    void ReceiveStamp(const XmppPlugin::Message& message);
    void ExecSendStamp();
    void ExecRecieveStamp();

public:
    void SetUp(std::string chatRoomId);                // for a new match
    void AddDisappear(std::uint64_t userId);
    Routine Connect();                                 // until the room is joined, or it has taken too long: then there are no stamps
    void Release();                                    // the match is left
    bool IsEnable() const { return _IsEnable; }
};

}    // namespace Qm
