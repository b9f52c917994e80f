#pragma once

#include "client/Client.h"
#include "engine/data/Data.h"

#include <optional>

namespace Qm::Net {

// Every address on the server's side. All but the first come from the server.
class ServerUrl {
public:
    using Address = std::optional<std::string>;

    static std::string Api();                   // where commands go: built in, until the server names another
    static std::string GetDefaultWebApiUrl();
    static void Choose(std::string api);        // another server from the next start of the client on, as long as the game runs
    static void Set(const Data::Table& addresses);    // replaces all; what is missing there is gone

    static inline Address Socket;               // the chat server
    static inline Address Asset, AssetCdn;      // of the bundles
    static inline Address Site, Official;       // pages of the game, and of its makers
    static inline Address Country;
    static inline Address Ggl, Apl;             // the game's page in the stores
    static inline Address ApiHost;              // for invitations
    static inline Address OrvaneId;             // the maker's account service
    static inline Address GdprTerm, GdprPrivacyPolicy, GdprTermNoBtn, GdprPrivacyPolicyNoBtn;

    static bool IsJPN();                        // where the player registered, else where the server sees the client

private:
    static inline Address _api, _chosen;
};

}    // namespace Qm::Net
