#pragma once

#include <string>

namespace Orvane::Hx::WebApi {

// How commands travel, for the whole process. The keys are 16 letters and digits each and the server has the same.
struct HxClientConfig {
    static inline std::string Url;                // commands are posted there
    static inline int Timeout = 15000;            // milliseconds
    static inline bool UseEncription = false;     // as the server last said
    static inline std::string SessionID;          // from the last reply that had one, for all that name the player
    static inline std::string RequestKey, RequestIV, ResponseKey, ResponseIV;
};

}    // namespace Orvane::Hx::WebApi
