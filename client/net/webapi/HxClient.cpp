/*
 * Posts commands to the server and turns what happens into a status and a text. Both asynchronous
 * calls run through one coroutine, which builds the order, looks once a frame whether it is done
 * and decrypts the body; they differ in content type, headers and the function that reads the
 * status. The blocking call shares the order and the encryption but throws on failure. All of them
 * read the process-wide HxClientConfig, so the address must be set before the first call, and the
 * keys too once encryption is on.
 */
#include "client/net/webapi/HxClient.h"

#include "client/net/webapi/HxResult.h"
#include "engine/data/Aes.h"
#include "engine/data/Json.h"
#include "engine/device/Device.h"
#include "engine/net/Network.h"
#include "engine/net/WebRequest.h"
#include "engine/text/Format.h"

#include <cctype>

namespace Orvane::Hx::WebApi {

namespace {

// Plain ints, because statuses from HTTP are compared with them and need not be enumerators.
constexpr int OK = int(HxResultCodes::OK), TIMEOUT = int(HxResultCodes::TIMEOUT);

// ---- What is sent --------------------------------------------------------------------------------------------------

std::string addressFor(const std::string& json) {
    // The finished JSON is parsed again just to learn the name, which the address repeats beside
    // the body.
    const Data command = ParseJson(json);
    const Data* name = command.As<Data::Table>().Find("command_name");
    // Thrown inside the try block of post, so the caller gets an empty HxReply and not this
    // exception.
    if (!name) throw std::invalid_argument("a command without a name");
    return HxClientConfig::Url + "?_cmd_chk=" + name->As<std::string>();
}

WebRequest::Order order(std::string url, std::string_view json, const char* type) {
    std::string body = HxClient::Encrypt(json);
    // Measured after encryption, which can change the length, and before the body is moved away in
    // the next statement.
    const std::string size = std::to_string(body.size());
    return {.url = std::move(url), .body = std::move(body),
            .headers = {{"Content-Length", size},
                        {"Content-Type", HxClientConfig::UseEncription ? "application/octet-stream" : type}}};
}

// Who the client says it is, where that is asked for.
WebRequest::Header userAgent() {
    return {"User-Agent", Device::System() + "/" + Device::Model() + "/" + Device::ENGINE_VERSION};
}

// ---- What comes back -----------------------------------------------------------------------------------------------

bool isHttpStatus(int number) {
    // Both ends of a range count: 206 is accepted and 207 is not.
    constexpr std::pair<int, int> KNOWN[]{{100, 101}, {200, 206}, {300, 307}, {400, 417}, {500, 505}};
    return std::ranges::any_of(KNOWN, [=](auto range) { return range.first <= number && number <= range.second; });
}

// A server behind others tells its own status in a header: the first three digits in a row count.
std::optional<int> statusFrom(const std::vector<WebRequest::Header>& headers) {
    // The name must match exactly, capitals included. Without such a header the caller falls back
    // on its own reading.
    const auto header = std::ranges::find(headers, "STATUS", &WebRequest::Header::name);
    if (header == headers.end()) return {};
    int digits = 0, number = 0;
    // Unsigned, because std::isdigit is undefined for negative values, which a plain char can
    // have.
    for (const unsigned char character : header->value) {
        const bool isDigit = std::isdigit(character);
        // Anything but a digit starts the count again. In "HTTP/1.1 200 OK" both ones are dropped
        // at the next character, and 200 is the first to reach three digits.
        digits = isDigit ? digits + 1 : 0;
        number = isDigit ? number * 10 + character - '0' : 0;
        // The first three digits decide: if they are no known status, later ones aren't tried.
        if (digits == 3) return isHttpStatus(number) ? std::optional(number) : std::nullopt;
    }
    return {};
}

int ownStatus(const WebRequest& request) {
    // The header wins even if the request reported an error. Without it the error text alone
    // decides between 200 and 408, and the number of HTTP isn't consulted.
    return statusFrom(request.Headers()).value_or(request.Error().empty() ? OK : TIMEOUT);
}

// Without an answer, or with half of one, there is none.
int httpStatus(const WebRequest& request) {
    // With an error, a status of 500 is kept, but 200 with a broken body becomes 408, as does 0.
    return request.Error().empty() || request.Status() >= 400 ? request.Status() : TIMEOUT;
}

// The text and headers are taken by value because the coroutine may go on after the caller's own
// have gone.
Answer<HxReply> post(std::string json, const char* type, std::vector<WebRequest::Header> headers,
                     int (*statusOf)(const WebRequest&)) {
    try {
        auto sent = order(addressFor(json), json, type);
        sent.headers.insert(sent.headers.end(), headers.begin(), headers.end());
        Log("<<<EndPoint>>> " + sent.url);
        const WebRequest request(std::move(sent));
        // RealTime counts seconds and Timeout milliseconds, so 15000 gives 15; dividing by 1000.0
        // keeps fractions.
        const double end = World::RealTime() + HxClientConfig::Timeout / 1000.0;
        while (World::RealTime() < end && Network::IsReachable() && !request.IsDone()) co_await NextFrame;
        // The wait also ends when the network is lost, and that gives 408 just like a passed
        // deadline.
        HxReply reply{.Status = request.IsDone() ? statusOf(request) : TIMEOUT};
        if (reply.Status == OK) reply.Text = HxClient::Decrypt(request.Body());
        co_return reply;
    } catch (...) {
        LogError({}, "HxClient");
        // Both members stay empty, which tells a failure on this side from a 408.
        co_return HxReply();
    }
}

}    // namespace

std::string HxClient::Encrypt(std::string_view text) {
    if (!HxClientConfig::UseEncription) return std::string(text);
    return EncryptAes(text, HxClientConfig::RequestKey, HxClientConfig::RequestIV);
}

std::string HxClient::Decrypt(std::string_view body) {
    if (!HxClientConfig::UseEncription) return std::string(body);
    // The reply has its own key pair. The switch is read again at this moment, so it counts as it
    // stands when the reply is decrypted, not when the command was sent.
    return DecryptAes(body, HxClientConfig::ResponseKey, HxClientConfig::ResponseIV);
}

Answer<HxReply> HxClient::RequestAsyncWWW(std::string json) {
    return post(std::move(json), "application/json; charset=utf-8", {}, ownStatus);
}

Answer<HxReply> HxClient::RequestAsync(std::string json) {
    return post(std::move(json), "application/json", {userAgent()}, httpStatus);
}

std::string HxClient::Request(std::string_view json) {
    // Goes to the plain address without the command's name, so the JSON isn't parsed here.
    auto sent = order(HxClientConfig::Url, json, "application/json");
    sent.headers.push_back(userAgent());
    // No frame loop watches the time in this call, so the limit is handed to the request itself.
    sent.timeOut = HxClientConfig::Timeout / 1000.0;
    WebRequest request(std::move(sent));
    request.Wait();
    if (request.Error().empty()) return Decrypt(request.Body());
    const int status = httpStatus(request);
    // A status that is an enumerator becomes the exception's code; 408 and unknown numbers become
    // REQUEST_ERROR.
    const auto code = status != TIMEOUT && IsDefined(HxResultCodes(status)) ? HxResultCodes(status) : HxResultCodes::REQUEST_ERROR;
    // 101 means that some HTTP status had arrived, 102 that none had. A body that breaks off after
    // a 200 thus gives REQUEST_ERROR with 101.
    throw HxException(code, Format("リクエスト処理中に例外が発生しました。(CODE:{0})", request.Status() ? 101 : 102));
}

}    // namespace Orvane::Hx::WebApi
