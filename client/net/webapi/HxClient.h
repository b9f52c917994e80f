#pragma once

#include "client/Client.h"
#include "client/net/webapi/HxClientConfig.h"

#include <exception>
#include <optional>

namespace Orvane::Hx::WebApi {

// What came of a command that was posted. A text comes with the status 200 only.
struct HxReply {
    std::optional<int> Status;    // of HTTP; 408 if there was no answer
    std::optional<std::string> Text;
    std::exception_ptr Error;
};

// Carries commands to the server and knows nothing of what they mean.
class HxClient {
public:
    static std::string Encrypt(std::string_view text);    // bodies as they are sent, encrypted if the server asked for it
    static std::string Decrypt(std::string_view body);

    // Posts a command, which is a JSON object with its "command_name", and waits for the reply. Every failure ends up in
    // the reply. Who stops to wait closes the connection.
    static Answer<HxReply> RequestAsyncWWW(std::string json);
};

}    // namespace Orvane::Hx::WebApi
