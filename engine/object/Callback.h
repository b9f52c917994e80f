// Callbacks and events: how one component asks to be told by another that may outlive it.
#pragma once

#include "engine/object/Component.h"

namespace engine {

// What to call later, and on whose behalf. Once that owner is gone it does nothing, so it may be kept anywhere.
//
//     Callback<int> action(this, &Shop::OnAnswer);             // equals every other made of these two
//     Callback<int> action(this, [this](int button) { ... });  // equals only its copies
//
// If what it calls is a routine, that starts on the owner.
template <class... Args>
class Callback {
public:
    Callback() = default;
    template <class T, class F>
    Callback(std::type_identity_t<Ref<T>> owner, F T::*operation)
        : Callback(owner, Operation<T, F>{owner, operation}) {}
    template <class F> requires std::invocable<F&, Args...>
    Callback(AnyRef owner, F function)
        : _owner(owner), _code(std::make_shared<CodeOf<F>>(std::move(function))) {}

    AnyRef Owner() const { return _owner; }
    explicit operator bool() const { return _code && _owner; }    // false once its owner is gone
    bool operator==(const Callback& other) const {
        return _owner == other._owner && (_code && other._code ? _code->Is(*other._code) : _code == other._code);
    }

    void operator()(Args... args) const {
        if (!*this) return;
        const auto code = _code;    // what it calls may put another callback in this place
        code->Call(_owner, std::forward<Args>(args)...);
    }

private:
    template <class T, class F>
    struct Operation {
        Ref<T> owner;
        F T::*operation;
        auto operator()(Args... args) const { return ((*owner).*operation)(std::forward<Args>(args)...); }
    };

    // What is called, whatever its type.
    struct Code {
        virtual ~Code() = default;
        virtual void Call(AnyRef owner, Args... args) = 0;
        virtual bool Is(const Code& other) const = 0;
    };

    template <class F>
    struct CodeOf : Code {
        F function;

        explicit CodeOf(F f) : function(std::move(f)) {}
        void Call(AnyRef owner, Args... args) override {
            if constexpr (std::derived_from<std::invoke_result_t<F&, Args...>, Routine>)
                Ref(dynamic_cast<Component*>(owner.Target()))->Start(function(std::forward<Args>(args)...));
            else
                (void)function(std::forward<Args>(args)...);
        }
        bool Is(const Code& other) const override {
            const auto* same = dynamic_cast<const CodeOf*>(&other);
            if constexpr (!requires { function.operation; }) return same == this;
            else return same && same->function.operation == function.operation;
        }
    };

    AnyRef _owner;
    std::shared_ptr<Code> _code;
};

// Callbacks that are called together, in the order in which they were added. They may add and remove meanwhile, which
// counts from the next call on. An error in one is logged, and the next one goes on.
template <class... Args>
class Event {
public:
    void Add(Callback<Args...> callback) {
        std::erase_if(_callbacks, [](auto& each) { return !each; });    // owners go without a word
        _callbacks.push_back(std::move(callback));
    }
    void Remove(const Callback<Args...>& callback) { std::erase(_callbacks, callback); }

    void operator()(Args... args) const {
        for (auto& callback : std::vector(_callbacks)) {
            try { callback(args...); } catch (...) { LogError(callback.Owner(), "callback"); }
        }
    }

private:
    std::vector<Callback<Args...>> _callbacks;
};

}    // namespace engine
