/*
 * Carries stamps between the player and the chat room, through one queue for each direction. SetUp
 * prepares a match and must come before Connect, which joins the room that SetUp was given. Taps
 * and messages only fill the queues; OnUpdate takes at most one stamp from each per frame, drops
 * those that follow too fast, and hands the rest to the match's events. _IsEnable governs what may
 * enter the queues, _IsUpdate whether they are emptied. A failed connection lowers both and also
 * makes the common start of the match fail.
 */
#include "client/match/scene/MatchStampManager.h"

#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/MatchSyncManager.h"
#include "client/net/BuildSettings.h"
#include "client/net/Net.h"
#include "client/net/ServerUrl.h"
#include "client/net/commands/Match.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "engine/object/Log.h"
#include "engine/text/Number.h"

namespace Qm {

STORED(MatchStampManager)

using match::MatchEventMan, MatchScene::EventManager;

namespace {

constexpr double TIME_DEPLICATED = 0.15;               // seconds; faster ones count once
constexpr double TIME_SET_UP_STAMP_CHAT_MAX = 30;
constexpr double LONGEST_MATCH = 3 * 3600;
constexpr std::size_t MOST = 256;                      // that wait

std::uint64_t ownId() { return WorkData::Work::User().UserId(); }

// Numbers may also come as such.
std::string textOf(const Data::Table& message, const char* name) {
    // A missing member and one of another kind, such as a list, both give "", so a message without
    // a type simply fails the comparison with "stamp". A number 42 gives the same "42" as the text
    // would.
    const auto member = message.Find(name);
    if (!member) return "";
    if (const auto text = std::get_if<std::string>(&member->value)) return *text;
    const bool isNumber = std::holds_alternative<std::int64_t>(member->value) || std::holds_alternative<double>(member->value);
    return isNumber ? ToJson(*member) : "";
}

void show(double time, std::uint64_t userId, std::uint32_t stampId) {
    MatchEventMan::GetInstance()->InvokeStampReceived(time, match::UserID(std::int64_t(userId)), match::StampID(stampId));
}

}    // namespace

void MatchStampManager::SetUp(std::string chatRoomId) {
    // Has to come before the flags are raised, since Release lowers _IsUpdate. It also ends a
    // connection left from the match before.
    Release();
    _IsEnable = _IsUpdate = true;
    _ChatRoomId = std::move(chatRoomId);
    // Set back by the whole gap so that an early first stamp isn't taken for a repeat: at 0.01 s
    // the difference is 0.16, above 0.15.
    _DateLastStampSend = _DateLastStampRecieve = -TIME_DEPLICATED;
    _UserIdLastStampRecieved = 0;
    _QueueSend.clear(), _QueueRecieve.clear();
    // Our own stamps are shown when they are sent, so the copy that the room returns would show
    // them a second time.
    _ListDisappear = {ownId()};
    const auto hub = EventManager::GetInstance();
    hub->OnSyncFailed.Add({this, &MatchStampManager::OnSyncFailed});
    hub->OnStampTapped.Add({this, &MatchStampManager::OnStampTapped});
    hub->OnStampConnectFailed.Add({this, &MatchStampManager::disable});
}

void MatchStampManager::AddDisappear(std::uint64_t userId) {
    if (std::ranges::find(_ListDisappear, userId) == _ListDisappear.end()) _ListDisappear.push_back(userId);
}

// Stops the connecting routine before disconnecting, so that it can't go on to join a room
// afterwards. _IsEnable is left as it is; SetUp raises it again.
void MatchStampManager::Release() {
    _IsUpdate = false;
    _connecting.Stop();
    XmppPlugin::disconnect();
}

void MatchStampManager::disable() { _IsEnable = _IsUpdate = false; }

void MatchStampManager::OnSyncFailed() {
    disable();
    MatchEventMan::GetInstance()->InvokeStampSendDisabled();
}

// ---- The chat room -------------------------------------------------------------------------------------------------

Routine MatchStampManager::Connect() {
    if (!_IsEnable) co_return disable();
    _connecting = Start(ConnectServer());
    const double end = World::RealTime() + TIME_SET_UP_STAMP_CHAT_MAX;
    // Ends at success, at the time limit, or when ConnectServer gives up at once for lack of a
    // server or password. The check for a joined room below tells success from the rest.
    co_await Until([this, end] { return !_connecting || World::RealTime() > end; });
    if (XmppPlugin::isJoined()) co_return;
    _connecting.Stop();
    LogAs(Severity::WARNING, "[STAMP CHAT] there is no room to join");
    OnSyncFailed();
    EventManager::GetInstance()->InvokeStampConnectFailed();
    (void)co_await Net::Request(Net::Match::SyncMatchStartPolling{.IsForcedFailing = true});    // whatever it says, the match goes on
    // Marks the common start as failed, which ends the waiting in MatchSyncManager::sync. That
    // then reports the failure to both event hubs.
    MatchSyncManager::Instance()->OnSyncFailed();
}

Routine MatchStampManager::ConnectServer() {
    const std::string domain = Net::BuildSettings::Instance().ChatDomain, password(WorkData::Work::User().XmppPassword());
    if (!Net::ServerUrl::Socket || password.empty()) co_return;                // the server has no chat
    // Set before connecting, so that no message can arrive without a receiver.
    XmppPlugin::setCallbackMethod({this, &MatchStampManager::ReceiveStamp});
    // The account name is the plain user id in decimal, the same form that ReceiveStamp compares a
    // sender with.
    XmppPlugin::connect(*Net::ServerUrl::Socket, std::to_string(ownId()) + "@" + domain, password);
    co_await Until([] { return XmppPlugin::isConnected(); });
    XmppPlugin::joinRoom(_ChatRoomId + "@conference." + domain);
    co_await Until([] { return XmppPlugin::isJoined(); });
}

// ---- Stamps --------------------------------------------------------------------------------------------------------

void MatchStampManager::OnUpdate() {
    if (!_IsUpdate) return;
    ExecSendStamp();
    ExecRecieveStamp();
}

void MatchStampManager::OnStampTapped(std::uint32_t stampId) {
    const auto stages = match::stage::MatchStageMan::Instance();
    // Keeps two times: PlayingTime places the stamp in the match, RealTime serves only to measure
    // the gap between stamps. A tap before there is a stage, or with a full queue, is dropped.
    if (stages && _IsEnable && _QueueSend.size() < MOST) _QueueSend.push_back({stages->PlayingTime, ownId(), stampId, World::RealTime()});
}

void MatchStampManager::ExecSendStamp() {
    if (_QueueSend.empty()) return;
    const StampInfo stamp = _QueueSend.front();
    _QueueSend.pop_front();
    // Measured from the last stamp that was let through, not from the last tap. Taps at 10.00,
    // 10.10 and 10.20 s send the first and the third: 0.10 is too short, 0.20 is enough.
    if (stamp.date - _DateLastStampSend <= TIME_DEPLICATED) return;
    _DateLastStampSend = stamp.date;
    show(stamp.time, stamp.userId, stamp.stampId);
    SendStamp(stamp);
}

void MatchStampManager::SendStamp(const StampInfo& stamp) {
    // Ids travel as text because many JSON readers keep numbers as doubles, which round whole
    // numbers above 2^53. The time is narrowed to float, as the receiver reads it, which keeps its
    // text short.
    XmppPlugin::sendRoomMessage(ToJson(Data::Table{{"type", "stamp"}, {"userId", std::to_string(stamp.userId)}, {"stampId", std::to_string(stamp.stampId)},
                                                   {"time", ShortestText(float(stamp.time))}}));
}

// Whoever is in the room can write anything: a stamp counts only from the member whose id it carries.
void MatchStampManager::ReceiveStamp(const XmppPlugin::Message& message) {
    if (!_IsEnable || message.sender.empty() || _QueueRecieve.size() >= MOST) return;
    Data data;
    try { data = ParseJson(message.text); } catch (const std::exception&) { return; }
    const auto stamp = std::get_if<Data::Table>(&data.value);
    if (!stamp || textOf(*stamp, "type") != "stamp") return;
    const auto userId = ReadNumber<std::uint64_t>(textOf(*stamp, "userId"));
    const auto stampId = ReadNumber<std::uint32_t>(textOf(*stamp, "stampId"));
    const auto time = ReadNumber<float>(textOf(*stamp, "time"));
    // The range is tested in the positive and then negated so that NaN is refused too, as its
    // comparisons are all false. Exactly 10800 s is already too long.
    if (!userId || !stampId || !time || !(*time >= 0 && *time < LONGEST_MATCH) || message.sender != std::to_string(*userId)) return;
    if (std::ranges::find(_ListDisappear, *userId) == _ListDisappear.end()) _QueueRecieve.push_back({*time, *userId, *stampId, World::RealTime()});
}

void MatchStampManager::ExecRecieveStamp() {
    if (_QueueRecieve.empty()) return;
    const StampInfo stamp = _QueueRecieve.front();
    _QueueRecieve.pop_front();
    // Unlike when sending, a short gap counts as a repeat only for the same user, so two people
    // may send at the same moment. Only the last sender is remembered: A, B, A within 0.1 s are
    // all shown.
    if (stamp.date - _DateLastStampRecieve <= TIME_DEPLICATED && stamp.userId == _UserIdLastStampRecieved) return;
    _DateLastStampRecieve = stamp.date;
    _UserIdLastStampRecieved = stamp.userId;
    show(stamp.time, stamp.userId, stamp.stampId);
}

}    // namespace Qm
