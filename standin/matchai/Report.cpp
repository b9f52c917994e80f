// What the match AI tells besides words.
#include "standin/matchai/MatchAI.h"

#include <algorithm>

namespace matchai {

// Builds a fresh snapshot for one frame and changes nothing in the match. Places and speeds all go
// through vec2, which narrows them to 16 bits.
DravoInterface::drvMatchInfo MatchAI::Info() const {
    const auto vec2 = [](Vec a) { return DravoDef::Vec2{std::int16_t(Cm(a.x)), std::int16_t(Cm(a.z))}; };
    DravoInterface::drvMatchInfo info;
    info.uFrameCount = std::uint32_t(_frame - _halfBegan);
    // The way of one frame times 30 frames a second: 0.5 in a frame gives 15.
    const Vec speed = (_ball - _lastBall) * 30;
    auto& ball = info.ballInfo;
    // Share of the flight still to come, 1 at its start and 0 at its end. With start 100, end 130
    // and frame 115 it is 0.5.
    const double left = _flight.flying ? double(_flight.end - _frame) / (_flight.end - _flight.start) : 0;
    // The sideways offset shrinks to nothing as the flight ends. It shifts the reported ball
    // alone, while _ball keeps its course.
    const Vec seen = _ball + Vec{0, _flight.behind * left};
    ball.vPos = {vec2(seen).x, std::int16_t(Cm(_ballHeight)), vec2(seen).z};
    ball.vVelocity = {vec2(speed).x, 0, vec2(speed).z};
    // A resting ball has no direction, and dividing by its length would fail.
    if (const double length = Length(speed); length > 0.01)
        ball.vDirection = {vec2(speed * (1 / length)).x, 0, vec2(speed * (1 / length)).z};
    // The order counts: an owner outranks a flight, and only a flight without a receiver is a
    // shot.
    ball.ballMode = _owner              ? DravoDef::BallMode::KEEP
                    : !_flight.flying   ? DravoDef::BallMode::FREE
                    : _kick.receiver < 0 ? DravoDef::BallMode::SHOOT
                                         : DravoDef::BallMode::PASS;
    // The first field tells whether there is an owner; a negative number becomes 0 to remain a
    // usable index.
    ball.ballPlayer = {bool(_owner), DravoDef::Side(_owner.side), std::max(0, _owner.no)};
    for (int side = 0; side < 2; side++) {
        info.auScore[std::size_t(side)] = team(side).uInMatchScore;
        for (int no = 0; no < DravoDef::MEMBER_MAX; no++) {
            const Player& player = at({side, no});
            info.aPlayerInfo[std::size_t(DravoInterface::PlayerIndex(side, no))] = {
                vec2(player.pos), vec2(player.goal), float(player.direction), float(player.speed * 100),
                float(player.speed > 0 ? Length(player.goal - player.pos) / player.speed : 0)};
        }
    }
    return info;
}

// Totals are rebuilt from the players' figures at each call, so calling again doesn't add them
// twice. The reference leads to the member itself, which a later call rewrites.
const DravoInterface::drvResultData& MatchAI::Result() {
    const int all = std::max(1, _possession[0] + _possession[1]);
    for (int side = 0; side < 2; side++) {
        auto& mine = team(side);
        // The second side gets the rest to 100, so rounding loses nothing: 300 and 150 frames give
        // 66 and 34.
        mine.uPossession = std::uint16_t(side ? 100 - _possession[0] * 100 / all : _possession[0] * 100 / all);
        mine.uRunningDist = mine.uShootDist = mine.uPassDist = mine.uDribbleDist = 0;
        for (int no = 0; no < DravoDef::MEMBER_MAX; no++) {
            auto& player = stats({side, no});
            player.uDribbleDist = std::uint16_t(at({side, no}).dribbled);
            mine.uRunningDist += player.uRunningDist;
            mine.uShootDist += player.uShootDist;
            mine.uPassDist += player.uPassDist;
            mine.uDribbleDist += player.uDribbleDist;
            // Goals of a shootout don't count here. One goal and one assist make 5, and 5 / 2 + 2
            // is the top rank value 4; a worth of 0 gives the middle, 2.
            const int worth = (player.uScore - player.uPKMatchScore) * 3 + player.uAssist * 2 + player.uSave + player.uMatchupWin / 2 -
                              player.uMatchupLose / 3 - player.uFoul - player.uRedCard * 3;
            player.eRank = CSDEF::PLAYER::RANK(std::clamp(worth / 2 + 2, 0, 4));
        }
        // Has to follow each change of the plain values; the same XOR again gives them back.
        mine.uCipherExcitement = mine.uExcitement ^ 0x5A5AA5A5;
        mine.uCipherScore = std::uint16_t(mine.uScore ^ 0x5AA5);
    }
    return _result;
}

DravoInterface::drvHeatmapInfo MatchAI::Heatmap(int of) const {
    const auto& heat = _heat[std::size_t(of)];
    // At least 1, so an empty map doesn't divide by zero.
    const auto most = std::max(1U, *std::max_element(heat.begin(), heat.end()));
    DravoInterface::drvHeatmapInfo info;
    // Scaled so that the fullest cell gets 63: with 200 as the most, a cell of 50 gets 15.
    for (std::size_t i = 0; i < heat.size(); i++) info.auValue[i] = std::uint8_t(heat[i] * 63 / most);
    info.uMaxValue = *std::max_element(info.auValue.begin(), info.auValue.end());
    return info;
}

}    // namespace matchai
