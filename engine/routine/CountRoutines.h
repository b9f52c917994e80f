// For who looks for what stays behind.
#pragma once

namespace engine {

int CountRoutines();    // that go on, or are kept to go on

}    // namespace engine
