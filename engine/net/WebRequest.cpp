/*
 * Runs HTTP requests on one curl multi handle, without threads of its own. The constructor
 * prepares a transfer and adds it to that handle and to underWay(). Whenever curl_multi_perform()
 * runs, Answer's callbacks fill the requests; StepAll() then passes each ended one to finish(),
 * which keeps the outcome and calls leave(). The handle and the list have no lock, so all of this
 * has to stay on one thread.
 */
#include "engine/net/WebRequest.h"

#include "engine/device/Clock.h"

#include <curl/curl.h>

#include <algorithm>

namespace engine {

using std::chrono::steady_clock;

namespace {

constexpr int POLL_MS = 100;
constexpr long REDIRECTS = 5, READ_SIZE = 64 * 1024;
constexpr curl_off_t MOST_ROOM = 64 << 20;            // that is made at once: a server may announce anything
constexpr long CONNECTIONS = 8;                       // to one server; others wait for their turn

CURLM* multi() {
    static CURLM* const all = [] {                    // never freed: requests may end as late as they like
        CURLM* const made = curl_multi_init();
        curl_multi_setopt(made, CURLMOPT_MAX_HOST_CONNECTIONS, CONNECTIONS);
        return made;
    }();
    return all;
}

// Doesn't own them: a request puts itself in when it is made and takes itself out in leave().
std::vector<WebRequest*>& underWay() { static std::vector<WebRequest*> all; return all; }

// The stand-ins on this machine are reached directly, whatever proxy the environment names.
bool isLocal(std::string_view url) {
    return url.starts_with("http://127.0.0.1") || url.starts_with("http://localhost");
}

curl_off_t announcedSize(CURL* transfer) {            // -1 if the server doesn't say
    curl_off_t size = 0;
    curl_easy_getinfo(transfer, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &size);
    return size;
}

// What a frame asks for is sent together: each call gets all requests on, so one for each new request would take long.
void send() {
    int count = 0;
    if (!underWay().empty()) curl_multi_perform(multi(), &count);
}

// Initializing this constant registers both steps before the program needs them; its value is of
// no use.
[[maybe_unused]] const bool stepped =
    World::At(Stage::INPUT, [] { WebRequest::StepAll(Clock::IsDriven()); }) && World::At(Stage::LAYOUT, send);

}    // namespace

// What libcurl calls while an answer comes in.
struct WebRequest::Answer {
    static std::size_t ReadBody(const char* data, std::size_t, std::size_t size, WebRequest* request) {
        request->_lastSign = steady_clock::now();
        // With a limit of 1000 and 900 bytes there, 200 more are refused, while 100 still fit.
        if (request->_body.size() + size > request->_order.mostBytes) return 0;    // ends it with an error
        // Only for the first piece. An unknown size of -1 becomes 0, and anything above 64 MiB
        // becomes 64 MiB; a longer body grows as it comes.
        if (request->_body.empty()) request->_body.reserve(std::size_t(std::clamp<curl_off_t>(announcedSize(request->_transfer), 0, MOST_ROOM)));
        request->_body.append(data, size);
        return size;
    }

    static std::size_t ReadHeader(const char* data, std::size_t, std::size_t size, WebRequest* request) {
        request->_lastSign = steady_clock::now();
        std::string_view line(data, size);
        // "A: b\r\n" has 6 characters and its last other one at 3, so 6 - 3 - 1 = 2 go. For a bare
        // "\r\n" npos + 1 wraps to 0, and both go.
        line.remove_suffix(size - line.find_last_not_of("\r\n") - 1);
        const auto colon = line.find(':');
        if (line.starts_with("HTTP/")) {
            request->_headers.clear();    // those before belong to a redirect
        } else if (colon != line.npos) {
            // A header without a value finds npos, which the minimum turns into an empty text at
            // the line's end.
            const auto start = std::min(line.find_first_not_of(" \t", colon + 1), line.size());
            request->_headers.push_back({std::string(line.substr(0, colon)), std::string(line.substr(start))});
        }
        return size;
    }
};

WebRequest::WebRequest(Order order)
    : _order(std::move(order)), _transfer(curl_easy_init()), _lastSign(steady_clock::now()) {
    // curl_easy_setopt() is variadic and converts nothing, so numbers must already have the type
    // that the option expects, mostly long.
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(_transfer, option, value); };
    curl_slist* headers = curl_slist_append(nullptr, "Expect:");    // saves a round trip before a large body
    for (auto& [name, value] : _order.headers) headers = curl_slist_append(headers, (name + ": " + value).c_str());
    // libcurl doesn't copy the list, so it has to live until leave() frees it.
    _sentHeaders = headers;

    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_URL, _order.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1));    // later ones change the case of header names
    set(CURLOPT_HTTPHEADER, headers);
    set(CURLOPT_TIMEOUT_MS, long(_order.timeOut * 1000));
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, long(_order.mostSilence));
    set(CURLOPT_CONNECTTIMEOUT, long(_order.mostSilence));
    set(CURLOPT_ERRORBUFFER, _message);
    set(CURLOPT_BUFFERSIZE, READ_SIZE);
    set(CURLOPT_WRITEFUNCTION, &Answer::ReadBody);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_HEADERFUNCTION, &Answer::ReadHeader);
    set(CURLOPT_HEADERDATA, this);
    if (isLocal(_order.url)) set(CURLOPT_PROXY, "");
    // The body isn't copied either and must stay as it is until the transfer has ended. Redirects
    // are followed only without a body; to a request with one, a 302 is the final answer and no
    // error.
    if (_order.body) {
        set(CURLOPT_POST, 1L);
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(_order.body->size()));
        set(CURLOPT_POSTFIELDS, _order.body->data());
    } else {
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        set(CURLOPT_MAXREDIRS, REDIRECTS);
    }
    // Nothing is sent yet; that happens at the next send() or StepAll(). From here on libcurl and
    // the list hold `this`, so the object must not move.
    curl_multi_add_handle(multi(), _transfer);
    underWay().push_back(this);
}

void WebRequest::leave() {
    // Makes a second call harmless. Below, the transfer leaves the multi handle before it is
    // freed, and its headers go last, as it still refers to them.
    if (!_transfer) return;
    std::erase(underWay(), this);
    curl_multi_remove_handle(multi(), _transfer);
    curl_easy_cleanup(_transfer);
    curl_slist_free_all(static_cast<curl_slist*>(_sentHeaders));
    _transfer = nullptr;
}

void WebRequest::finish(int result) {
    long status = 0;
    const char* address = nullptr;
    curl_easy_getinfo(_transfer, CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(_transfer, CURLINFO_EFFECTIVE_URL, &address);
    // The address after redirects. It belongs to the transfer, so it is copied before leave()
    // frees that.
    if (address && *address) _order.url = address;
    _status = int(status);
    // The limits for the whole request, for silence and for connecting all end with this code.
    _wasSilent = result == CURLE_OPERATION_TIMEDOUT;
    // A failed transfer counts before a bad status. libcurl's detailed message is preferred, and
    // its general text stands in if there is none.
    if (result != CURLE_OK) _error = *_message ? _message : curl_easy_strerror(CURLcode(result));
    else if (status >= 400) _error = "HTTP status " + std::to_string(status);
    leave();
}

double WebRequest::Progress() const {
    if (IsDone()) return 1;
    const curl_off_t size = announcedSize(_transfer);
    // 250 of 1000 announced bytes give 0.25. Without an announced size it stays 0 until the
    // request is done.
    return size > 0 ? std::min(1.0, double(_body.size()) / double(size)) : 0;
}

void WebRequest::Wait() {
    // Steps all other requests as well, so they may finish in here too. The poll returns early
    // when something comes.
    for (StepAll(false); !IsDone(); StepAll(false)) curl_multi_poll(multi(), nullptr, 0, POLL_MS, nullptr);
}

int WebRequest::CountUnderWay() { return int(underWay().size()); }

void WebRequest::StepAll(bool wait) {
    // _lastSign starts at construction, so a new request is awaited for the whole of Patience even
    // if its server says nothing.
    const auto isAwaited = [](auto* request) { return steady_clock::now() - request->_lastSign < Patience; };
    // The poll stands in the loop's last part, so a call without `wait` returns before it ever
    // gets there.
    for (int count = 0;; curl_multi_poll(multi(), nullptr, 0, POLL_MS, nullptr)) {
        curl_multi_perform(multi(), &count);
        while (const CURLMsg* message = curl_multi_info_read(multi(), &count)) {
            WebRequest* request = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &request);
            // finish() takes the handle off, which makes the message invalid, so nothing may be
            // read from it afterwards.
            request->finish(message->data.result);
        }
        // With `wait` it stays until every request has ended or been silent for Patience; one that
        // is merely silent remains under way.
        if (!wait || std::ranges::none_of(underWay(), isAwaited)) return;
    }
}

}    // namespace engine
