#pragma once

#include "client/Client.h"

#include <map>

namespace Qm::Net {

// Posts a text to any address, with headers of the caller's own.
class ClientHttpWebRequest {
public:
    std::string uri = "http://127.0.0.1/index.php";
    std::map<std::string, std::string> customHeaders;

    Answer<std::optional<std::string>> SendRequest(std::string postData) const;    // none, and a log line, if it failed
};

}    // namespace Qm::Net
