/*
 * Keeps settings as texts in one map and turns them into switches and numbers at each read. A path
 * that isn't there gives the caller's default, while GetBool, GetInt and GetFloat throw
 * std::invalid_argument on a text they can't read.
 */
#include "client/match/playback/MatchPlaybackConfig.h"

#include "engine/asset/AssetKind.h"
#include "engine/text/Number.h"

namespace match {

namespace {

const bool KNOWN = AddRecordKind<MatchPlaybackConfig>();

template <class T>
T read(const std::map<std::string, std::string>& db, const std::string& path, T notDefinedValue) {
    const auto found = db.find(path);
    if (found == db.end()) return notDefinedValue;
    if (const auto number = ReadNumber<T>(found->second)) return *number;
    throw std::invalid_argument("no number is set at " + path);
}

}    // namespace

MatchPlaybackConfig::Path::Path(std::initializer_list<std::string_view> parts) {
    // The slash is added only once there is text before it: "match", "demo", "RedCard" become
    // "match/demo/RedCard", with none in front.
    for (auto part : parts) (text += text.empty() ? "" : "/") += part;
}

void MatchPlaybackConfig::Set(bool value, Path path) { Set(value ? "True" : "False", std::move(path)); }
void MatchPlaybackConfig::Set(int value, Path path) { Set(std::to_string(value), std::move(path)); }
void MatchPlaybackConfig::Set(float value, Path path) { Set(ShortestText(value), std::move(path)); }

bool MatchPlaybackConfig::GetBool(bool notDefinedValue, const Path& path) const {
    std::string text = GetString(notDefinedValue ? "true" : "false", path);
    // Setting this bit makes ASCII capitals small, so the "True" that Set writes and a "true" from
    // elsewhere read alike.
    for (char& letter : text) letter |= 0x20;
    if (text != "true" && text != "false") throw std::invalid_argument("no switch is set at " + path.text);
    return text == "true";
}

int MatchPlaybackConfig::GetInt(int notDefinedValue, const Path& path) const { return read(_db, path.text, notDefinedValue); }
float MatchPlaybackConfig::GetFloat(float notDefinedValue, const Path& path) const { return read(_db, path.text, notDefinedValue); }

std::string MatchPlaybackConfig::GetString(std::string notDefinedValue, const Path& path) const {
    const auto found = _db.find(path.text);
    return found == _db.end() ? std::move(notDefinedValue) : found->second;
}

}    // namespace match
