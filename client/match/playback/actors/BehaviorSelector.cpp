/*
 * Finds a motion id for a record by running the word program registered for its kind. SetSelector
 * fills one table shared by all records; Parameters::SelectAnimation looks up its own kind there
 * and hands itself to the program, which reads it back through GetParameter. A kind must have its
 * program before the first choice, or that choice throws.
 */
#include "client/match/playback/actors/BehaviorSelector.h"

#include "engine/asset/AssetKind.h"

namespace match::playback::behavior {

namespace {

const bool KNOWN = AddRecordKind<MatchPlaybackPlayerBehaviorSelector>();

std::array<std::shared_ptr<const MatchPlaybackPlayerBehaviorSelector>, std::size_t(Kind::WinMove) + 1> selectors;

}    // namespace

void SetSelector(Kind kind, std::shared_ptr<const MatchPlaybackPlayerBehaviorSelector> selector) {
    if (selector) selectors[std::size_t(kind)] = std::move(selector);
}

int MatchPlaybackPlayerBehaviorSelector::SelectAnimation(const Parameters& parameters, Util::RndType chance) const {
    const auto word = [this](std::size_t at) -> std::size_t { return m_data.at(at); };
    // Keys and bounds are signed, so the word 0xFFFF is -1 and can match a BodyDir of "none".
    const auto number = [this](std::size_t at) { return int(std::int16_t(m_data.at(at))); };
    for (std::size_t at = 0;;) {
        const std::size_t argument = word(at) & 0x0FFF;
        const auto value = [&] { return parameters.GetParameter(int(argument)); };
        std::size_t next = 0;
        switch (Op(word(at) >> 12)) {
            case Op::Select: return int(word(at + 1));
            case Op::SelectShort: return int(argument);
            case Op::RndSelect: return int(word(at + 1 + std::size_t(Util::Rnd(chance, int(argument)))));
            case Op::Jump: next = word(at + 1); break;
            case Op::ShortJump: next = argument; break;
            case Op::LongJump: next = word(at + 1) << 16 | word(at + 2); break;
            case Op::If: next = value() ? at + 2 : word(at + 1); break;
            case Op::IfNot: next = value() ? word(at + 1) : at + 2; break;
            case Op::LinearSwitch: {
                const int wanted = value();
                // With the switch at word 10 and a count of 2, the pairs lie at 12 and 14, and
                // word 16 holds the target for no match.
                const std::size_t end = at + 2 + 2 * word(at + 1);
                std::size_t key = at + 2;
                while (key < end && number(key) != wanted) key += 2;
                next = word(key < end ? key + 1 : end);
                break;
            }
            case Op::TableSwitch: {
                const int wanted = value(), lowest = number(at + 1), highest = number(at + 2);
                const bool isWithin = wanted >= lowest && wanted <= highest;
                // For bounds -1 to 2, a value of 1 takes the third target, at + 5; one outside
                // takes at + 7, right behind the table.
                next = word(at + 3 + std::size_t(isWithin ? wanted - lowest : std::max(highest - lowest + 1, 0)));
                break;
            }
            default: return 0;
        }
        if (next <= at) return 0;
        at = next;
    }
}

int Parameters::SelectAnimation(Util::RndType chance) const {
    const auto& selector = selectors[std::size_t(_kind)];
    if (!selector) throw std::logic_error("there are no motions for " + std::string(NameOf(_kind)));
    const int id = selector->SelectAnimation(*this, chance);
    if (id != MatchPlaybackPlayerBehaviorSelector::NONE || _kind != Kind::KeeperMove) return id;
    // Keepers move like everybody else where they have no motion of their own.
    FreeMoveParameters plain;
    // Ball and Posture aren't copied, because their places 8 and 9 mean Jockey and Feint in a
    // FreeMove record.
    plain.SetSpecial(Special());
    plain.SetCurrentSpeed(CurrentSpeed());
    plain.SetNextSpeed(NextSpeed());
    plain.SetBodyDir(BodyDir());
    plain.SetMoveDir(static_cast<const MovingAnimationParametersBase&>(*this).MoveDir());
    plain.SetTurnLocked(true);
    return plain.SelectAnimation(chance);
}

}    // namespace match::playback::behavior
