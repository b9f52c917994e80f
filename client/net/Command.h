// What the commands of the server are made of: a name and parameters, which start as 0, false or empty.
//
//     COMMAND(SetDeckName, "user.SetDeckName", (uint32) DeckId, (text) DeckName)
//
//     CommandResult reply = co_await Request(Net::User::SetDeckName{.DeckId = 3, .DeckName = name});
#pragma once

#include "client/Client.h"
#include "engine/data/Data.h"
#include "engine/text/DateTime.h"

#define COMMAND(NAME, SENT_AS, ...)                                                     \
    struct NAME : RequestBase {                                                         \
        static constexpr std::string_view command_name = SENT_AS;                       \
        __VA_OPT__(COMMAND_EXPAND(COMMAND_FIELDS(__VA_ARGS__)))                         \
        COMMAND_RECORD(__VA_OPT__(COMMAND_EXPAND(COMMAND_NAMES(__VA_ARGS__))))          \
    };

// Of "(text) DeckName" the first makes a field and the second leaves the name. Both go on with what follows it.
#define COMMAND_FIELDS(FIRST, ...) COMMAND_TYPE FIRST{}; __VA_OPT__(COMMAND_MORE_FIELDS COMMAND_DROP()()(__VA_ARGS__))
#define COMMAND_NAMES(FIRST, ...) COMMAND_DROP FIRST __VA_OPT__(, COMMAND_MORE_NAMES COMMAND_DROP()()(__VA_ARGS__))
#define COMMAND_MORE_FIELDS() COMMAND_FIELDS
#define COMMAND_MORE_NAMES() COMMAND_NAMES
#define COMMAND_TYPE(...) __VA_ARGS__
#define COMMAND_DROP(...)
#define COMMAND_RECORD(...) RECORD(__VA_ARGS__)
#define COMMAND_EXPAND(...) COMMAND_8(COMMAND_8(COMMAND_8(COMMAND_8(__VA_ARGS__))))    // enough for 32 parameters
#define COMMAND_8(...) COMMAND_2(COMMAND_2(COMMAND_2(COMMAND_2(__VA_ARGS__))))
#define COMMAND_2(...) COMMAND_1(COMMAND_1(__VA_ARGS__))
#define COMMAND_1(...) __VA_ARGS__

namespace Qm::Net {

struct RequestBase {
    using int32 = std::int32_t;
    using uint32 = std::uint32_t;
    using int64 = std::int64_t;
    using uint64 = std::uint64_t;
    using uint16 = std::uint16_t;
    using text = std::string;
    using date = DateTime;
    template <class T> using list = std::vector<T>;

    std::string ErrorTransitionSceneName = {};    // where an error dialog may lead; it is not sent
};

// A command on its way, made from any of them.
struct RequestData {
    std::string_view command_name;
    Data params;
    std::string ErrorTransitionSceneName;

    template <std::derived_from<RequestBase> T>
    RequestData(const T& request)
        : command_name(T::command_name), params(Write(request)),
          ErrorTransitionSceneName(request.ErrorTransitionSceneName) {}
};

}    // namespace Qm::Net
