#pragma once

#include "client/Client.h"
#include "engine/data/Data.h"

namespace Qm::Net {

// What a build fixes: where the game's server is, the keys that it has too, and the password of the files on the device,
// which later versions need to read them; then the services beside it. It comes with the game: see
// content/builtin/server.json.
struct BuildSettings {
    std::string Url, RequestKey, RequestIV, ResponseKey, ResponseIV, LocalFilePassword, LegionFilePassword;
    std::string DevMainUrl, ChkMainUrl, ChkIds1Url, ChkIds2Url, ChkIds3Url, ChkIds4Url;    // other servers, for developers
    std::string OfficialUrl, AccountUrl, UrlScheme, ChatDomain, PushSenderId;
    std::string BillingPublicKey;                  // by which the phone's shop knows the game
    std::string AdTokenLaunch, AdTokenCreate, AdTokenTutorial;    // by which the advertisers' service knows what has happened
    int AnswerTime = 60000;                        // milliseconds that the server has for a reply
    int ChatPort = 5222;
    std::string ChatCertificates;                  // the file of those that the chat server is trusted with; empty: the system's
    RECORD(Url, RequestKey, RequestIV, ResponseKey, ResponseIV, LocalFilePassword, LegionFilePassword, DevMainUrl, ChkMainUrl, ChkIds1Url, ChkIds2Url,
           ChkIds3Url, ChkIds4Url, OfficialUrl, AccountUrl, UrlScheme, ChatDomain, PushSenderId,
           BillingPublicKey, AdTokenLaunch, AdTokenCreate, AdTokenTutorial, AnswerTime, ChatPort, ChatCertificates)

    static BuildSettings& Instance();
};

}    // namespace Qm::Net
