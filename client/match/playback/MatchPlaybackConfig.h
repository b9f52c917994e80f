// The settings of one match: which panels it has, how fast it plays, what can be skipped. Kept by path, as texts:
//
//     config.Set(false, "match/panel/Radar/enable");
//     config.GetBool(true, {"match", "panel", id, "enable"})    // true if that is not set
#pragma once

#include "client/Client.h"
#include "engine/asset/Asset.h"

#include <map>

namespace match {

class MatchPlaybackConfig : public Asset {
public:
    // Parts joined by slashes, or a whole path.
    struct Path {
        std::string text;
        Path(const char* path) : text(path) {}
        Path(std::string path) : text(std::move(path)) {}
        Path(std::initializer_list<std::string_view> parts);
    };

    void Set(bool value, Path path);
    void Set(int value, Path path);
    void Set(float value, Path path);
    void Set(std::string value, Path path) { _db[std::move(path.text)] = std::move(value); }
    void Set(const char* value, Path path) { Set(std::string(value), std::move(path)); }

    bool IsDefined(const Path& path) const { return _db.contains(path.text); }
    // The value to take if there is none comes first. A text that is no such value is an error.
    bool GetBool(bool notDefinedValue, const Path& path) const;
    int GetInt(int notDefinedValue, const Path& path) const;
    float GetFloat(float notDefinedValue, const Path& path) const;
    std::string GetString(std::string notDefinedValue, const Path& path) const;

    std::map<std::string, std::string> _db;
    RECORD(_db)
};

}    // namespace match
