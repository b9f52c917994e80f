// A command of the match AI with its operands. Who it names is checked here.
#pragma once

#include "client/match/engine/AIMatchInfo.h"
#include "client/match/playback/PlayerID.h"
#include "engine/data/Geometry.h"

namespace match::playback::aiparser {

// Only a reference and an index: the queue must outlive the word, and at must point to an opcode,
// not to an operand.
struct Word {
    const DravoAIQueue::drvAIQueueArray& words;
    int at;

    DravoAIQueue::Opcode Opcode() const { return word().GetOpcode(); }
    defines::Side Side() const { return defines::Side(int(word().GetSide())); }
    PlayerID Anybody() const { return {Side(), word().GetPlayer()}; }    // number 18 and above: the goal, the ground
    PlayerID Player() const { return Member(word().GetPlayer(), Side()); }

    // Operands count from 1.
    int U(int operand) const { return words.aique.at(std::size_t(at + operand)).value; }
    // The low 16 bits are read as signed, so 65535 is -1 and 65436 is -100.
    int S(int operand) const { return std::int16_t(U(operand)); }
    // Operands are hundredths, and z is turned round: 250 and 300 become 2.5 and -3.
    Vec3 Place(int x, int z) const { return {float(S(x)) * 0.01F, 0, float(S(z)) * -0.01F}; }
    Vec3 Point(int x) const { return {float(S(x)) * 0.01F, float(S(x + 1)) * 0.01F, float(S(x + 2)) * -0.01F}; }
    double Seconds(int operand) const { return U(operand) * 0.001; }
    // Throws for a value that E doesn't name, so callers never get an unknown one.
    template <IsNamed E> E As(int operand) const {
        if (!IsDefined(E(U(operand)))) throw std::out_of_range("no such " + std::string(engine::NameOf<E>()));
        return E(U(operand));
    }
    PlayerID Mate(int operand) const { return Member(S(operand), Side()); }

    // Numbers run from 0 to MEMBER_NUM - 1; any other throws.
    static PlayerID Member(int no, defines::Side side) {
        if (no < 0 || no >= defines::MEMBER_NUM) throw std::out_of_range("no such player in a match");
        return {side, no};
    }

private:
    DravoAIQueue::drvAIQueue word() const { return words.aique.at(std::size_t(at)); }
};

inline Vec3 ToPos(DravoDef::Vec2 v) { return {float(v.x) * 0.01F, 0, float(v.z) * -0.01F}; }
inline Vec3 ToPos(DravoDef::Vec3 v) { return {float(v.x) * 0.01F, float(v.y) * 0.01F, float(v.z) * -0.01F}; }
// From radians to degrees, with the sense of turning reversed: 0 becomes 90, and a quarter turn,
// about 1.5708, becomes 0.
inline float ToDeg(float direction) { return direction * -57.29578F + 90; }

}    // namespace match::playback::aiparser
