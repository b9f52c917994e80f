// Options by name, each of any type, with defaults for those that are missing.
#pragma once

#include <any>
#include <map>
#include <stdexcept>
#include <string>

namespace Qm {

class ExtDic : public std::map<std::string, std::any, std::less<>> {
public:
    using std::map<std::string, std::any, std::less<>>::map;

    // One that is there always wins over the default; if it has another type, that is an error.
    template <class T>
    T GetValue(std::string_view key, T defaultValue) const {
        const auto found = find(key);
        if (found == end()) return defaultValue;
        if (const T* value = std::any_cast<T>(&found->second)) return *value;
        throw std::invalid_argument("the option " + std::string(key) + " has another type");
    }
};

}    // namespace Qm
