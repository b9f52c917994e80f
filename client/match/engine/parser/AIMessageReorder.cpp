/*
 * Walks once through a frame's packed commands, sorts their starting places into eight buckets by
 * kind, and strings the buckets together in rising order, so that places of the same kind keep
 * their sequence.
 */
#include "client/match/engine/parser/AIMessageReorder.h"

namespace match::playback::aiparser {

namespace {

using DravoAIQueue::Opcode;

std::size_t kindOf(Opcode opcode) {
    switch (opcode) {
        using enum Opcode;
        case MATCHUP_BP_WIN: case MATCHUP_BP_LOSE: case MATCHUP_POINT: return 0;
        // What isn't named falls between duels and kicks. BP_SHOOT is among it, and Of relies on
        // that when it erases from bucket 1.
        default: return 1;
        case BALLKICK_GROUNDER: case BALLKICK_FLY: case BALLKICK_DRIVE: case BALLKICK_NOROTATE: case BALLKICK_HOOK:
        case BALLKICK_SLICE: case BALLKICK_TRICK: return 2;
        case BP_DRIBBLE_END: case BP_DRIBBLE_STOP: case MOVE_END: case MOVE_STOP: case ACTION_END: return 3;
        case BP_DRIBBLE_START: case BP_DRIBBLE_UPDATE: case MOVE_START: case MOVE_UPDATE: case ACTION_BEGIN: return 4;
        case MOVE_SLIDING: case GK_HAND: case GK_FOOT: return 5;
        case LOOKAT_UNLOCK: return 6;
        case MATCH_END: case SCENE_END: return 7;
    }
}

}    // namespace

const std::vector<int>& AIMessageReorder::Of(const DravoAIQueue::drvAIQueueArray& words) {
    for (auto& kind : _kinds) kind.clear();
    int shot = -1;                                 // one that a direct shot takes the place of
    const int size = int(words.aique.size());
    for (int at = 0; at < size;) {
        const auto word = words.aique[std::size_t(at)];
        const auto opcode = word.GetOpcode();
        // A command is one word and its operands: at place 4 with 2 operands, the next starts at
        // 7.
        const int next = at + 1 + word.GetOprandNum();
        // A command whose operands would run past the end is dropped with all that follows, as the
        // next start can't be found.
        if (opcode == Opcode::OPCODE_END || next > size) break;
        if (opcode == Opcode::BP_SHOOT) shot = at;
        if (opcode == Opcode::BP_DIRECT_SHOOT && shot >= 0) std::erase(_kinds[1], shot);
        if (opcode != Opcode::NONE) _kinds[kindOf(opcode)].push_back(at);
        at = next;
    }
    _order.clear();
    for (auto& kind : _kinds) _order.insert(_order.end(), kind.begin(), kind.end());
    return _order;
}

}    // namespace match::playback::aiparser
