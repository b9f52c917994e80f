#include "standin/server/Yells.h"

#include "standin/server/Drawn.h"

#include <algorithm>
#include <cmath>

namespace standin {

std::int64_t YellsOfOthers(std::uint64_t match, std::size_t side, engine::DateTime kickOff, engine::DateTime now) {
    constexpr double TWO_DAYS = 2 * 86'400;
    const double rest = std::clamp(kickOff.SecondsSince(now) / TWO_DAYS, 0.0, 1.0);
    return std::int64_t((1 - rest) * double(60 + Drawn(match, 100 + side, 200)));
}

// 10 yells make the second level, 40 the third, 90 the fourth.
std::int64_t YellLevel(std::int64_t yells) { return 1 + std::int64_t(std::sqrt(double(yells) / 10)); }
std::int64_t YellBonus(std::int64_t level) { return level * 5; }

std::int64_t CollectYells(const Owner& player, const Value& collected, std::int64_t has) {
    constexpr std::int64_t FIRST = 20, EACH_LOGIN = 5, EACH_MATCH = 2, MOST = 999;
    const Value records = player.Notes["Records"];
    const std::int64_t all = FIRST + records["LOGIN"].Number() * EACH_LOGIN + records["MATCH"].Number() * EACH_MATCH, before = collected.Number();
    collected = all;
    return std::max(std::min(all - before, MOST - has), std::int64_t(0));
}

}    // namespace standin
