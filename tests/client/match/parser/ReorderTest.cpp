/*
 * Checks in which order AIMessageReorder hands back the words of a frame, by writing opcodes into
 * a queue array and joining the names found at the places it returns.
 */
#include "client/match/engine/parser/AIMessageReorder.h"

using namespace DravoAIQueue;
using enum Opcode;

namespace {

std::string orderOf(std::initializer_list<Opcode> opcodes) {
    drvAIQueueArray words;
    std::size_t at = 0;
    for (auto opcode : opcodes) {
        words.aique.at(at) = drvAIQueue(opcode, DravoDef::Side::HOME, 1);
        // A word is followed by its operands, so the next opcode goes behind them.
        at += std::size_t(1 + words.aique.at(at).GetOprandNum());
    }
    std::string names;
    match::playback::aiparser::AIMessageReorder reorder;
    for (int place : reorder.Of(words)) names += std::string(engine::NameOf(words.aique.at(std::size_t(place)).GetOpcode())) + " ";
    return names;
}

}    // namespace

TEST(AIMessageReorder, KindsComeInTheirOrder) {
    EXPECT_EQ(orderOf({MOVE_START, BALLKICK_FLY, MOVE_END, MATCHUP_POINT, SCENE_END, HP, OPCODE_END}),
              "MATCHUP_POINT HP BALLKICK_FLY MOVE_END MOVE_START SCENE_END ");
    // HP stands behind the end word and isn't read.
    EXPECT_EQ(orderOf({BP_SHOOT, BP_TRAP, BP_DIRECT_SHOOT, NONE, OPCODE_END, HP}), "BP_TRAP BP_DIRECT_SHOOT ");
}
