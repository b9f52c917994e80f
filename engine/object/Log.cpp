/*
 * Gives log lines a severity and tells which component is at work. Both are kept per thread:
 * LogAs() sets the severity just while Log() passes the line on, and AtWork objects form a stack
 * through _before, so they must end in the reverse order of their making, as locals do.
 */
#include "engine/object/Log.h"

#include "engine/object/Object.h"
#include "engine/object/Stored.h"

#include <cctype>

namespace engine {

thread_local constinit const AtWork* AtWork::current = nullptr;

static thread_local Severity logged = Severity::MESSAGE;

void LogAs(Severity severity, std::string_view line) {
    const auto before = std::exchange(logged, severity);
    Log(line);
    logged = before;
}

Severity LoggedSeverity() { return logged; }

AtWork::AtWork(const Component* component, std::string_view what) : _component(component), _what(what) { current = this; }

namespace {

// A routine tells its whole signature: what is wanted is the name before its arguments.
std::string_view plainName(std::string_view function) {
    constexpr auto isInName = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; };
    // Brackets with no name right before them are skipped: "void (anonymous
    // namespace)::Shop::OnBuy(int)" gives "OnBuy" at the second one. A hook's name has no bracket
    // and comes back whole.
    for (auto end = function.find('('); end != function.npos; end = function.find('(', end + 1)) {
        auto begin = end;
        while (begin > 0 && isInName(function[begin - 1])) --begin;
        if (begin < end) return function.substr(begin, end - begin);
    }
    return function;
}

}    // namespace

// "Shop.OnClickBuy, MainHome/Canvas/Shop"
std::string AtWork::Place() {
    if (!current || !current->_component) return {};
    std::string path;
    for (auto object = current->_component->Owner(); object; object = object->Parent())
        path = object->Name() + (path.empty() ? "" : "/") + path;
    return std::string(current->_component->GetClass().Name()) + "." + std::string(plainName(current->_what)) + ", " + path;
}

}    // namespace engine
