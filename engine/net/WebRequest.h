#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <vector>

namespace engine {

// One HTTP request. It is sent in the frame in which it is made and ends between two frames. To destroy it earlier closes its connection.
//
//     _request = std::make_unique<WebRequest>(WebRequest::Order{.url = url});
//     co_await Until([this] { return _request->IsDone(); });
//     if (_request->Error().empty()) show(_request->Body());
class WebRequest {
public:
    struct Header { std::string name, value; };

    struct Order {
        std::string url;                            // http or https; certificates are checked
        std::optional<std::string> body = {};       // POST if there is one, else GET
        std::vector<Header> headers = {};
        double timeOut = 0;                         // in seconds of real time; 0 has no limit
        std::size_t mostBytes = 32 << 20;           // that may come back
        int mostSilence = 0;                        // in seconds without a byte from the server; 0 waits for ever
    };

    explicit WebRequest(Order order);
    WebRequest(const WebRequest&) = delete;
    ~WebRequest() { leave(); }

    bool IsDone() const { return !_transfer; }
    const std::string& Error() const { return _error; }    // empty if all went well; a status from 400 on is an error too
    bool WasSilent() const { return _wasSilent; }          // it has been waited for long enough
    int Status() const { return _status; }                 // 0 if the server has not answered
    const std::string& Address() const { return _order.url; }    // once it is done, of the page that its server has sent it on to
    const std::vector<Header>& Headers() const { return _headers; }    // of the answer, spelled as they were sent
    const std::string& Body() const { return _body; }
    std::string TakeBody() { return std::move(_body); }
    double Progress() const;                               // of the body that comes back, from 0 to 1
    void Wait();                                           // stands still until it is done; others get on too

    // Gets all requests on; for the frame. Off screen it waits for them too, so that no run depends on how quick the
    // machine is. Only those whose server is silent are left to themselves.
    static void StepAll(bool wait);
    static inline std::chrono::milliseconds Patience{20'000};    // with a silent server; the machine may only be busy
    static int CountUnderWay();

private:
    struct Answer;

    void finish(int result);
    void leave();

    Order _order;
    void* _transfer;                 // libcurl's; none once it is done
    void* _sentHeaders = nullptr;
    char _message[256] = {};
    std::chrono::steady_clock::time_point _lastSign;    // when the server was last heard of
    bool _wasSilent = false;
    int _status = 0;
    std::vector<Header> _headers;
    std::string _body, _error;
};

}    // namespace engine
