// The small programs that choose motions, one for each kind of behaviour. They are made with the content, from tables.
#pragma once

#include "client/match/playback/actors/BehaviorParameters.h"
#include "engine/asset/Asset.h"

namespace match::playback::behavior {

// Words of 16 bits: an operation in the upper 4, its argument in the others, then what else it takes. Programs only go
// forward, so each ends. Any thread may run them.
struct MatchPlaybackPlayerBehaviorSelector : Asset {
    enum class Op { Unknown, Jump, ShortJump, LongJump, Select, SelectShort, If, IfNot, LinearSwitch, TableSwitch, RndSelect };

    static constexpr int NONE = 0xFFFF;            // there is no motion for this
    std::vector<std::uint16_t> m_data;
    RECORD(m_data)

    int SelectAnimation(const Parameters& parameters, Util::RndType chance) const;    // 0 if it stops without a choice
};

// Those of the match. A kind whose program is missing keeps the one it had.
void SetSelector(Kind kind, std::shared_ptr<const MatchPlaybackPlayerBehaviorSelector> selector);

}    // namespace match::playback::behavior
