#include "client/profile/UniformColorChecker.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/model3d/uniform/UniXml.h"

#include <cmath>

namespace UniformColorChecker {

using Qm::MasterData;

namespace {

constexpr float THRESHOLD = 30;

struct Lab { float l, a, b; };

Lab labOf(Color color) {
    const auto linear = [](float channel) { return std::pow(channel, 2.2f); };
    const float r = linear(color.r), g = linear(color.g), b = linear(color.b);
    const float x = std::cbrt(100 * (0.3933f * r + 0.3651f * g + 0.1903f * b) / 95.045f), y = std::cbrt(0.2123f * r + 0.7010f * g + 0.0858f * b),
                z = std::cbrt(100 * (0.0182f * r + 0.1117f * g + 0.9570f * b) / 108.892f);
    return {116 * y - 16, 500 * (x - y), 200 * (y - z)};
}

// Families of colours, in the order in which keepers choose among them.
enum Family { YELLOW, BLACK, GREEN, PINK, WHITE, FAMILIES };
constexpr std::uint32_t KEEPER_COLORS[]{14, 4, 18, 34, 1};

Family familyOf(std::uint32_t colorId) {
    const auto isIn = [&](std::uint32_t first, std::uint32_t last) { return first <= colorId && colorId <= last; };
    return isIn(9, 16) ? YELLOW : isIn(2, 4) ? BLACK : isIn(17, 20) ? GREEN : isIn(5, 8) || isIn(29, 36) ? PINK : WHITE;
}

bool isCustom(std::uint32_t uniformId) { return MasterData::Uniform[uniformId].IsCustomUniform(); }

std::uint32_t closestTo(Color color) {
    std::uint32_t closest = 1;
    float least = std::numeric_limits<float>::max();
    for (const auto row : MasterData::UniformColor)
        if (const float diff = GetDiff(color, GetColor(std::uint32_t(row.Id()))); diff < least) least = diff, closest = std::uint32_t(row.Id());
    return closest;
}

// What a keeper may still wear.
class Choice {
public:
    Family Take() {                                // the first that is left
        const Family first = _left.front();
        _left.erase(_left.begin());
        return first;
    }
    void Remove(Family family) { std::erase(_left, family); }
    Family TakeAfter(Family family) {
        const Family next = Family((family + 1) % FAMILIES);
        const Family taken = std::ranges::find(_left, next) != _left.end() ? next : _left.front();
        Remove(taken);
        return taken;
    }

private:
    std::vector<Family> _left{YELLOW, BLACK, GREEN, PINK, WHITE};
};

}    // namespace

Color GetColor(std::uint32_t colorId) {
    const auto row = MasterData::UniformColor[colorId];
    return Color::Bytes(int(row.ColorR()), int(row.ColorG()), int(row.ColorB()), int(row.ColorA()));
}

float GetDiff(Color first, Color second) {
    constexpr float DARK = 14, ALIKE = 10, OF_DARK = 5, GREYISH = 100, SHADES = 45;
    Lab one = labOf(first), two = labOf(second);
    one.l = std::max(one.l, 0.f), two.l = std::max(two.l, 0.f);
    const float dl = one.l - two.l, da = one.a - two.a, db = one.b - two.b, diff = std::sqrt(dl * dl + da * da + db * db);
    if (std::abs(dl) <= ALIKE && std::min(one.l, two.l) <= DARK) return OF_DARK;
    const bool isFirstGrey = one.a * one.a + one.b * one.b <= GREYISH, isSecondGrey = two.a * two.a + two.b * two.b <= GREYISH;
    if (!isFirstGrey && !isSecondGrey && std::abs(dl) < SHADES)
        return diff * std::min(1.f, 1 - std::cos(std::atan2(one.a, one.b) - std::atan2(two.a, two.b)));
    if (isFirstGrey && isSecondGrey) return diff * std::min(1.f, std::sqrt(da * da + db * db) / 40 + 0.5f);
    return diff;
}

// Main colour against main colour or against the other one, whichever is more alike.
Distance Compare(const ColorInfo& first, const ColorInfo& second) {
    std::pair<float, float> straight(GetDiff(first.main, second.main), GetDiff(first.sub, second.sub)),
        cross(GetDiff(first.main, second.sub), GetDiff(first.sub, second.main));
    const auto sum = [](auto& pair) { return pair.first + pair.second; };
    const auto& [one, two] = sum(straight) < sum(cross) ? straight : cross;
    if (one > THRESHOLD && two > THRESHOLD) return {true, one + two};
    return {false, (one + two) / (one <= THRESHOLD ? 2 : 1) / (two <= THRESHOLD ? 2 : 1)};
}

bool IsChangeUniform(const UniformInfo& user, const UniformInfo& rival) {
    const ColorInfo& own = user.colors[user.worn];
    // From afar one sees the shirts: if only one of the rival's can be told apart, he wears that.
    const auto isClear = [&](int kit) { return GetDiff(own.main, rival.colors[kit].main) > THRESHOLD; };
    if (isClear(0) != isClear(1)) return isClear(1 - rival.worn);
    const Distance worn = Compare(own, rival.colors[rival.worn]);
    if (worn.isDistinct) return false;
    const Distance other = Compare(own, rival.colors[1 - rival.worn]);
    if (other.isDistinct || worn.diff != other.diff) return other.isDistinct || worn.diff < other.diff;
    return user.uniformIds[user.worn] == rival.uniformIds[rival.worn];
}

Answer<ColorInfo> GetColorInfo(std::uint32_t uniformId, std::uint32_t mainColorId, std::uint32_t subColorId, bool isKeeper) {
    if (isCustom(uniformId)) co_return ColorInfo{GetColor(mainColorId), GetColor(subColorId)};
    const auto uniform = co_await model3d::ReadUniXml(model3d::UniformKind::Of(uniformId, isKeeper));
    co_return ColorInfo{uniform.TeamMainColor, uniform.TeamSubColor};
}

std::uint32_t GetColorIdCustomGK(std::uint32_t uniformId, std::uint32_t mainColorId) {
    if (!isCustom(uniformId)) return 1;
    return KEEPER_COLORS[familyOf(mainColorId) == YELLOW ? BLACK : YELLOW];
}

Answer<std::uint32_t> GetColorIdCustomGK(WornKit own, WornKit rival, bool isUser) {
    if (!isCustom(own.uniformId)) co_return 1;
    const bool isRivalCustom = isCustom(rival.uniformId);
    if (!isRivalCustom) rival.mainColorId = closestTo((co_await GetColorInfo(rival.uniformId, 0, 0)).main);
    const Family ownKit = familyOf(own.mainColorId), rivalKit = familyOf(rival.mainColorId);
    Choice ownChoice, rivalChoice;
    Family ownKeeper = ownChoice.Take(), rivalKeeper = rivalChoice.Take();
    for (auto* choice : {&ownChoice, &rivalChoice}) choice->Remove(ownKit), choice->Remove(rivalKit);
    if (ownKeeper == ownKit) ownKeeper = ownChoice.TakeAfter(ownKeeper);
    if (rivalKeeper == rivalKit) rivalKeeper = rivalChoice.TakeAfter(rivalKeeper);
    if (rivalKit == ownKeeper) ownKeeper = ownChoice.Take();
    if (ownKit == rivalKeeper) rivalKeeper = rivalChoice.Take();
    if (!isRivalCustom) rivalKeeper = familyOf(closestTo((co_await GetColorInfo(rival.uniformId, 0, 0, true)).main));
    if ((!isRivalCustom || !isUser) && ownKeeper == rivalKeeper) ownKeeper = ownChoice.Take();
    co_return KEEPER_COLORS[ownKeeper];
}

}    // namespace UniformColorChecker
