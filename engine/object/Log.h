// How serious a line of the log is, and who wrote it. Log alone tells plain messages.
#pragma once

#include "engine/object/Ref.h"

namespace engine {

class Component;

enum class Severity { ERROR, ASSERT, WARNING, MESSAGE, EXCEPTION };

void LogAs(Severity severity, std::string_view line);

// For who listens to the log, while it is told a line.
Severity LoggedSeverity();

// Held while a component is at something.
class AtWork {
public:
    AtWork(const Component* component, std::string_view what);
    ~AtWork() { current = _before; }
    AtWork(const AtWork&) = delete;

    static std::string Place();                    // of this thread; empty if none is

private:
    static thread_local constinit const AtWork* current;

    const Component* _component;
    std::string_view _what;
    const AtWork* _before = current;
};

}    // namespace engine
