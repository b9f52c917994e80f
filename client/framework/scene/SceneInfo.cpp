/*
 * Joins and splits the texts that name screens and carry their options. Where a separator is
 * missing, the optional part is nullopt, and an empty path is treated like a missing one when it
 * is taken apart.
 */
#include "client/framework/scene/SceneInfo.h"

#include "client/framework/scene/SceneNames.h"

namespace Qm {

ScenePath SceneInfo::GetConnectPath() const { return SceneUtil::GetConnectPath(mainPath, subPath); }
bool SceneInfo::IsDefaultScene() const { return GetConnectPath() == SceneNames::kHome; }

namespace SceneUtil {

ScenePath GetConnectPath(const ScenePath& main, const ScenePath& sub) {
    if (!IsSet(sub)) return main ? main : sub;
    // A missing main still leaves the plus: sub "B" alone gives "+B".
    return main.value_or("") + "+" + *sub;
}

std::pair<ScenePath, ScenePath> SplitConnectPath(const ScenePath& connectPath) {
    if (!IsSet(connectPath)) return {};
    const auto plus = connectPath->find('+');
    if (plus == std::string::npos) return {connectPath, std::nullopt};
    return {connectPath->substr(0, plus), connectPath->substr(plus + 1)};
}

std::optional<Split> SplitScenePath(const ScenePath& path) {
    if (!IsSet(path)) return {};
    const auto colon = path->find(':');
    if (colon == std::string::npos) return Split{*path, std::nullopt};
    return Split{path->substr(colon + 1), path->substr(0, colon)};
}

std::vector<std::pair<std::string, std::optional<std::string>>> SplitOptions(std::string_view text) {
    std::vector<std::pair<std::string, std::optional<std::string>>> pieces;
    // The step drops the piece and its '&', until none was found. "a=1&b" gives {a, 1} and {b,
    // none}; an empty text or a trailing '&' gives a piece with an empty key.
    for (std::size_t end = 0; end != text.npos; text.remove_prefix(end == text.npos ? 0 : end + 1)) {
        end = text.find('&');
        const auto piece = text.substr(0, end);
        const auto equals = piece.find('=');
        pieces.emplace_back(piece.substr(0, equals), std::nullopt);
        if (equals != piece.npos) pieces.back().second = piece.substr(equals + 1);
    }
    return pieces;
}

}    // namespace SceneUtil

}    // namespace Qm
