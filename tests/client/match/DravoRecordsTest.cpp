/*
 * Pins down which fields of the match AI's records enter their checksums, and how a 16-bit word
 * splits into opcode, player and side.
 */
#include "client/match/engine/DravoAIQueue.h"
#include "client/match/engine/DravoResults.h"

using namespace DravoInterface;

TEST(DravoRecords, CheckSumsCountWhatTheMatchAICounts) {
    EXPECT_EQ(CardPlayer().CalcSum(), 90U);
    EXPECT_EQ(Formation().CalcSum(), 39U);

    Match match;
    const auto sum = match.CalcSum();
    // These three fields are left out of the sum.
    match.bHalfMatch = true;
    match.matchEndEvent.nNorma = 3;
    match.auMatchupHPCorrectRate[0] = 7;
    EXPECT_EQ(match.CalcSum(), sum);
    match.fFoulRate = -4;                          // no negative number is added
    match.vsChallenge[1].nNorma = 5;
    EXPECT_EQ(match.CalcSum(), sum + 5);

    AIVersion version;
    version.anIndependentVer = {4, 5, 6};
    EXPECT_EQ(version.CalcSum(), 0U);
    // The number itself counts, and only as many entries as it says: 2 + 4 + 5 = 11.
    version.nIndependentVerNum = 2;
    EXPECT_EQ(version.CalcSum(), 11U);
}

TEST(DravoAIQueue, WordsAreTakenApart) {
    using namespace DravoAIQueue;
    // 0x8000 for the side, 3 * 0x400 for the player, and 0x1C for the opcode.
    const drvAIQueue move(0x8C1C);
    EXPECT_EQ(move.GetOpcode(), Opcode::MOVE_START);
    EXPECT_EQ(move.GetPlayer(), 3);
    EXPECT_EQ(move.GetSide(), DravoDef::Side::AWAY);
    EXPECT_EQ(move.GetOprandNum(), 3);
    EXPECT_EQ(drvAIQueue(Opcode::MOVE_START, DravoDef::Side::AWAY, 3).value, move.value);
    for (const int word : {0x03FF, 0xFFFF, 74, 1022}) EXPECT_EQ(drvAIQueue(std::uint16_t(word)).GetOprandNum(), 0);
}
