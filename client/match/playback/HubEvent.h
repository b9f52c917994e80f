// An event of a hub: who tells and who hears it don't know each other.
#pragma once

#include "client/Client.h"

namespace match {

// Handlers are called in the order in which they were added. If one fails, those after it are left out this time.
template <class... Args>
class HubEvent {
public:
    using Hold = std::shared_ptr<const void>;

    void Add(Callback<Args...> callback) { add({std::move(callback), {}}); }
    void Remove(const Callback<Args...>& callback) {                           // the last one, if there are several
        const auto last = std::find_if(_handlers.rbegin(), _handlers.rend(), [&](auto& each) { return each.callback == callback; });
        if (last != _handlers.rend()) _handlers.erase(std::next(last).base());
    }
    // Until the hold is let go of.
    [[nodiscard]] Hold Listen(std::function<void(Args...)> handler) {
        auto kept = std::make_shared<const std::function<void(Args...)>>(std::move(handler));
        add({{}, kept});
        return kept;
    }

    // The error of a handler is logged, or reaches who tells.
    void operator()(Args... args) const {
        AnyRef owner;
        try { tell(owner, args...); } catch (...) { LogError(owner, "match event"); }
    }
    void TellOrThrow(Args... args) const {
        AnyRef owner;
        tell(owner, args...);
    }

private:
    struct Handler {
        Callback<Args...> callback;
        std::weak_ptr<const std::function<void(Args...)>> plain;
    };
    std::vector<Handler> _handlers;

    void add(Handler handler) {
        std::erase_if(_handlers, [](auto& each) { return !each.callback && each.plain.expired(); });
        _handlers.push_back(std::move(handler));
    }

    void tell(AnyRef& owner, Args... args) const {
        if (_handlers.empty()) return;
        for (auto& each : std::vector(_handlers)) {
            owner = each.callback.Owner();
            if (const auto plain = each.plain.lock()) (*plain)(args...);
            else each.callback(args...);
        }
    }
};

}    // namespace match
