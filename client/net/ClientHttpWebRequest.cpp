/*
 * Posts a text and waits frame by frame for the reply, where an empty body still counts as an
 * answer and only an error gives none.
 */
#include "client/net/ClientHttpWebRequest.h"

#include "engine/net/WebRequest.h"
#include "engine/object/Log.h"

namespace Qm::Net {

namespace {

constexpr double TIMEOUT = 10;

Answer<std::optional<std::string>> send(WebRequest::Order order) {
    WebRequest request(std::move(order));
    while (!request.IsDone()) co_await NextFrame;
    if (request.Error().empty()) co_return request.TakeBody();
    LogAs(Severity::WARNING, "WebException : " + request.Error());
    co_return std::nullopt;
}

}    // namespace

// The address and headers are copied into the order before the waiting starts, so later changes to
// this object don't touch a request on its way.
Answer<std::optional<std::string>> ClientHttpWebRequest::SendRequest(std::string postData) const {
    WebRequest::Order order{.url = uri, .body = std::move(postData), .timeOut = TIMEOUT};
    for (auto& [name, value] : customHeaders) order.headers.push_back({name, value});
    return send(std::move(order));
}

}    // namespace Qm::Net
