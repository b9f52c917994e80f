#include "client/net/webapi/HxClient.h"

#include "engine/data/Aes.h"
#include "engine/data/Json.h"
#include "engine/net/Network.h"
#include "engine/net/WebRequest.h"

#include <cctype>

namespace Orvane::Hx::WebApi {

namespace {

constexpr int OK = 200, REQUEST_TIMEOUT = 408;

bool isHttpStatus(int number) {
    constexpr std::pair<int, int> KNOWN[]{{100, 101}, {200, 206}, {300, 307}, {400, 417}, {500, 505}};
    return std::ranges::any_of(KNOWN, [=](auto range) { return range.first <= number && number <= range.second; });
}

// A server behind others tells its own status in a header: the first three digits in a row count.
std::optional<int> statusFrom(const std::vector<WebRequest::Header>& headers) {
    const auto header = std::ranges::find(headers, "STATUS", &WebRequest::Header::name);
    if (header == headers.end()) return {};
    int digits = 0, number = 0;
    for (const unsigned char character : header->value) {
        const bool isDigit = std::isdigit(character);
        digits = isDigit ? digits + 1 : 0;
        number = isDigit ? number * 10 + character - '0' : 0;
        if (digits == 3) return isHttpStatus(number) ? std::optional(number) : std::nullopt;
    }
    return {};
}

HxReply read(const WebRequest& request) {
    HxReply reply{.Status = REQUEST_TIMEOUT};
    if (!request.IsDone()) return reply;
    if (request.Error().empty()) reply.Status = OK;
    if (const auto status = statusFrom(request.Headers())) reply.Status = status;
    if (reply.Status == OK) reply.Text = HxClient::Decrypt(request.Body());
    return reply;
}

}    // namespace

std::string HxClient::Encrypt(std::string_view text) {
    if (!HxClientConfig::UseEncription) return std::string(text);
    return EncryptAes(text, HxClientConfig::RequestKey, HxClientConfig::RequestIV);
}

std::string HxClient::Decrypt(std::string_view body) {
    if (!HxClientConfig::UseEncription) return std::string(body);
    return DecryptAes(body, HxClientConfig::ResponseKey, HxClientConfig::ResponseIV);
}

Answer<HxReply> HxClient::RequestAsyncWWW(std::string json) {
    try {
        const Data command = ParseJson(json);
        const Data* name = command.As<Data::Table>().Find("command_name");
        if (!name) throw std::invalid_argument("a command without a name");
        const std::string url = HxClientConfig::Url + "?_cmd_chk=" + name->As<std::string>(), body = Encrypt(json);
        Log("<<<EndPoint>>> " + url);
        const char* type = HxClientConfig::UseEncription ? "application/octet-stream" : "application/json; charset=utf-8";
        const WebRequest request(
            {.url = url, .body = body, .headers = {{"Content-Length", std::to_string(body.size())}, {"Content-Type", type}}});

        const double end = World::RealTime() + HxClientConfig::Timeout / 1000.0;
        while (World::RealTime() < end && Network::IsReachable() && !request.IsDone()) co_await NextFrame;
        co_return read(request);
    } catch (...) {
        co_return HxReply{.Error = std::current_exception()};
    }
}

}    // namespace Orvane::Hx::WebApi
