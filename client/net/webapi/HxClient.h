#pragma once

#include "client/Client.h"
#include "client/net/webapi/HxClientConfig.h"

#include <optional>

namespace Orvane::Hx::WebApi {

// What came of a command that was posted. Neither is there if it failed on this side.
struct HxReply {
    std::optional<int> Status;           // of HTTP; 408 if there was no answer
    std::optional<std::string> Text;     // with the status 200
};

// Carries commands to the server and knows nothing of what they mean.
class HxClient {
public:
    static std::string Encrypt(std::string_view text);    // bodies as they are sent, encrypted if the server asked for it
    static std::string Decrypt(std::string_view body);

    // Posts a command, which is a JSON object with its "command_name", and waits for the reply. Who stops to wait closes
    // the connection.
    static Answer<HxReply> RequestAsyncWWW(std::string json);

    // The same as other clients of this server do it: they take the status of HTTP as it is, and introduce themselves.
    static Answer<HxReply> RequestAsync(std::string json);
    static std::string Request(std::string_view json);    // the game stands still meanwhile; failures are an HxException
};

}    // namespace Orvane::Hx::WebApi
