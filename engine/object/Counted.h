#pragma once

#include <memory>

namespace engine {

// Something that is on while anybody holds it: an input lock, a busy flag, a loading spinner.
// A hold lets go when it goes out of scope, or with the routine it lives in. It may outlive what it holds.
class Counted {
public:
    using Hold = std::shared_ptr<const void>;

    Counted() = default;
    Counted(const Counted&) = delete;
    [[nodiscard]] Hold Take() { return _token; }
    bool IsFree() const { return _token.use_count() == 1; }

private:
    const Hold _token = std::make_shared<char>();
};

}    // namespace engine
