/*
 * Runs an XMPP client on a detached thread that shares a State with its ChatConnection. Calls from
 * outside are queued as orders under a mutex, and the thread runs them between two reads. What the
 * client reports goes the other way, through World::Post to the listener. To end, the owner sets
 * isOver; the thread then leaves the room, disconnects and releases `ended`, for which the owner
 * or a successor waits a short while.
 */
#include "engine/net/ChatConnection.h"

#include "engine/net/ChatEncryption.h"
#include "engine/object/World.h"

#include <gloox/client.h>
#include <gloox/connectionlistener.h>
#include <gloox/connectiontcpclient.h>
#include <gloox/message.h>
#include <gloox/messagehandler.h>
#include <gloox/mucroom.h>
#include <gloox/mucroomhandler.h>

#include <atomic>
#include <csignal>
#include <mutex>
#include <semaphore>
#include <thread>

namespace engine {

namespace { constexpr std::chrono::milliseconds LONGEST_GOODBYE(200); }

// Belongs to the thread, but for what stands first.
struct ChatConnection::State : gloox::ConnectionListener, gloox::MessageHandler, gloox::MUCRoomHandler,
                               std::enable_shared_from_this<ChatConnection::State> {
    std::atomic<bool> isReady = false, isOver = false;
    std::mutex mutex;
    std::vector<std::function<void(State&)>> orders;
    std::binary_semaphore ended{0};

    // Stands before `client`, whose construction reads it: members are built in the order of their
    // declaration.
    const Login login;
    const Listener listener;
    gloox::Client client;
    std::unique_ptr<gloox::MUCRoom> room;

    State(Login given, Listener told)
        : login(std::move(given)), listener(std::move(told)),
          client(gloox::JID(login.user + "@" + login.domain + "/" + login.resource), login.password, login.port) {
        // The client takes over this connection and the encryption below and deletes them. The
        // socket goes to login.host, while the user's address and the certificate check use
        // login.domain, so the two may differ.
        client.setConnectionImpl(new gloox::ConnectionTCPClient(&client, client.logInstance(), login.host, login.port));
        // Without encryption there is no sign-in, so the password doesn't go out in the clear.
        client.setTls(gloox::TLSRequired);
        client.setEncryptionImpl(new ChatEncryption(&client, login.domain, login.certificates));
        client.registerConnectionListener(this);
        client.registerMessageHandler(this);
    }

    void run() {
        constexpr int LONGEST_WAIT = 20'000;           // microseconds in which nothing comes, until orders are looked at
        sigset_t broken;                               // who writes to a server that has gone gets an error, no signal
        sigemptyset(&broken);
        sigaddset(&broken, SIGPIPE);
        pthread_sigmask(SIG_BLOCK, &broken, nullptr);
        // With `false` this returns once the connection is begun, and the loop below does the
        // reading, so that orders get their turn.
        if (!client.connect(false)) return;
        // In silence recv() returns after 20 ms, still without an error, so isOver is noticed well
        // within the 200 ms of LONGEST_GOODBYE.
        while (!isOver && client.recv(LONGEST_WAIT) == gloox::ConnNoError) {
            std::vector<std::function<void(State&)>> now;
            {
                const std::lock_guard lock(mutex);
                // Taken out under the lock but run without it, so that a caller of order() never
                // waits for the network.
                now.swap(orders);
            }
            for (auto& order : now) order(*this);
        }
        isReady = false;
        // Leaving needs the connection, and the room refers to the client, so both steps come
        // before the disconnect.
        if (room) room->leave();
        room.reset();
        client.disconnect();
        ended.release();
    }

    // Args are deduced from the member pointer alone, which lets callers pass a braced list for a
    // Message.
    template <class... Args>
    void tell(const std::function<void(Args...)> Listener::* what, std::type_identity_t<std::decay_t<Args>>... args) {
        // The arguments are copied since gloox's objects last only as long as its call, and `self`
        // keeps the State alive until the post runs. isOver is tested then, not now, so what was
        // posted before the end is dropped too.
        World::Post([self = shared_from_this(), what, ... args = std::move(args)] {
            if (!self->isOver && self->listener.*what) (self->listener.*what)(args...);
        });
    }

    void onConnect() override { isReady = true; }
    void onDisconnect(gloox::ConnectionError) override { isReady = false; }
    // The status is the one that ChatEncryption::step() has set. Returning false ends the
    // connection.
    bool onTLSConnect(const gloox::CertInfo& certificate) override { return certificate.status == gloox::CertOk; }

    void handleMessage(const gloox::Message& message, gloox::MessageSession*) override {
        if (!message.body().empty()) tell(&Listener::onMessage, {message.from().bare(), message.body()});
    }
    void handleMUCMessage(gloox::MUCRoom*, const gloox::Message& message, bool) override {
        // In a room the resource of the sender's address is the nickname.
        if (!message.body().empty()) tell(&Listener::onMessage, {message.from().resource(), message.body()});
    }
    void handleMUCParticipantPresence(gloox::MUCRoom*, gloox::MUCRoomParticipant member, const gloox::Presence& presence) override {
        const auto kind = presence.subtype();
        // Other kinds of presence, such as Away, are not told: they mean neither coming nor
        // leaving.
        if (member.nick && (kind == gloox::Presence::Available || kind == gloox::Presence::Unavailable))
            tell(&Listener::onMember, member.nick->resource(), kind == gloox::Presence::Available);
    }
    // Accepts a room that didn't exist yet with its default settings; otherwise it would stay
    // locked.
    bool handleMUCRoomCreation(gloox::MUCRoom*) override { return true; }
    void handleMUCSubject(gloox::MUCRoom*, const std::string&, const std::string&) override {}
    void handleMUCInviteDecline(gloox::MUCRoom*, const gloox::JID&, const std::string&) override {}
    void handleMUCError(gloox::MUCRoom*, gloox::StanzaError) override {}
    void handleMUCInfo(gloox::MUCRoom*, int, const std::string&, const gloox::DataForm*) override {}
    void handleMUCItems(gloox::MUCRoom*, const gloox::Disco::ItemList&) override {}
};

// The thread goes by itself: it may still wait for a service that doesn't answer. One that is signed in says goodbye first, so
// that the user can sign in anew at once, and nothing speaks any more when the program ends.
ChatConnection::ChatConnection(Login login, Listener listener, std::unique_ptr<ChatConnection> last)
    : _state(std::make_shared<State>(std::move(login), std::move(listener))) {
    std::shared_ptr<State> before;
    // With its state moved out, the destructor of `last` returns at once, and the waiting is left
    // to the new thread. isOver silences the old listener from here on.
    if (last) before = std::move(last->_state), before->isOver = true;
    std::thread([before, state = _state] {
        // A predecessor that never got a connection doesn't release this, so the wait has to have
        // a limit.
        if (before) (void)before->ended.try_acquire_for(LONGEST_GOODBYE);
        state->run();
    }).detach();
}

ChatConnection::~ChatConnection() {
    if (!_state) return;                               // another one has taken its place
    // Read before isOver is set: the thread clears isReady as it ends, and the wait below could
    // then be skipped by mistake.
    const bool isReady = IsReady();
    _state->isOver = true;
    if (isReady) (void)_state->ended.try_acquire_for(LONGEST_GOODBYE);
}

bool ChatConnection::IsReady() const { return _state->isReady; }

void ChatConnection::order(std::function<void(State&)> what) {
    const std::lock_guard lock(_state->mutex);
    _state->orders.push_back(std::move(what));
}

void ChatConnection::Join(const std::string& room, const std::string& nickname) {
    // The lambdas own copies of their texts, since they run later and on the other thread.
    order([address = room + "/" + nickname](State& state) {
        if (state.room) state.room->leave();
        state.room = std::make_unique<gloox::MUCRoom>(&state.client, gloox::JID(address), &state);
        state.room->setRequestHistory(0, gloox::MUCRoom::HistoryMaxStanzas);    // what was said before is over
        state.room->join();
    });
}

void ChatConnection::SayInRoom(const std::string& text) {
    // Tested when the order runs, so a Join() queued just before already counts. Without a room
    // the text is dropped.
    order([text](State& state) { if (state.room) state.room->send(text); });
}

void ChatConnection::Say(const std::string& address, const std::string& text) {
    order([address, text](State& state) { state.client.send(gloox::Message(gloox::Message::Chat, gloox::JID(address), text)); });
}

}    // namespace engine
