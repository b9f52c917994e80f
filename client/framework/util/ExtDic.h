// Options by name, each of any type, with defaults for those that are missing.
#pragma once

#include <any>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <utility>

namespace Qm {

class ExtDic : public std::map<std::string, std::any, std::less<>> {
public:
    using std::map<std::string, std::any, std::less<>>::map;

    // One that is there always wins over the default. It may be a number of another size or a literal; any other type is
    // an error.
    template <class T>
    T GetValue(std::string_view key, T defaultValue) const {
        const auto found = find(key);
        if (found == end()) return defaultValue;
        if (const T* value = std::any_cast<T>(&found->second)) return *value;
        if (const auto value = converted<T>(found->second)) return *value;
        throw std::invalid_argument("the option " + std::string(key) + " has another type");
    }

private:
    template <class T>
    static std::optional<T> converted(const std::any& value) {
        std::optional<T> result;
        const auto take = [&]<class Given>(const Given* given) {
            if (given && std::in_range<T>(*given)) result = T(*given);
        };
        if constexpr (std::same_as<T, std::string>) {
            if (const auto* text = std::any_cast<const char*>(&value)) result = *text;
        } else if constexpr (std::integral<T> && !std::same_as<T, bool>) {
            take(std::any_cast<std::int32_t>(&value));
            take(std::any_cast<std::uint32_t>(&value));
            take(std::any_cast<std::int64_t>(&value));
            take(std::any_cast<std::uint64_t>(&value));
        }
        return result;
    }
};

}    // namespace Qm
