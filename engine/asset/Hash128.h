#pragma once

#include "engine/data/Data.h"

#include <array>

namespace engine {

// Tells one state of a file from another. All zero stands for "not known".
struct Hash128 {
    std::array<std::uint8_t, 16> bytes{};

    static Hash128 Of(std::string_view content);
    static Hash128 Number(std::uint32_t version);    // for who counts versions
    explicit operator bool() const { return *this != Hash128(); }
    bool operator==(const Hash128&) const = default;
    std::string Text() const;                        // 32 hexadecimal digits
};

void ReadHash(Hash128& hash, const std::string& text);
template <class... C> void Read(Hash128& hash, const Data& data, C&...) { ReadHash(hash, data.As<std::string>()); }

}    // namespace engine
