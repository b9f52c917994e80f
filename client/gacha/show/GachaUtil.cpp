/*
 * Chance draws and the captain lookup for the staging of a draw.
 */
#include "client/gacha/show/GachaUtil.h"

#include "client/common/cards/OwnCard.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Random.h"

namespace gacha::GachaUtil {

namespace {

Qm::WorkData::Common::DeckWork currentDeck() {
    const auto user = Qm::WorkData::Work::User();
    return user.Decks()[user.CurrentDeckId()];
}

}    // namespace

bool Lottery(float probability, float max) {
    if (probability == 0) return false;
    // With max 100, a probability of 25 comes true when the number drawn is at most 25.
    return probability == max || Random::Shared().Next(0.f, max) <= probability;
}

// Positions are numbered from 1.
Qm::WorkData::Common::CardWork GetCaptainCard() {
    const auto deck = currentDeck();
    const auto positions = deck.GetPosUserCardIds();
    const std::uint32_t captain = deck.CpPosIndex();
    // Captain 3 reads positions[2]; 0 or a number past the list asks for card id 0 instead.
    return Qm::CardUtil::GetUserCard(captain >= 1 && captain <= positions.size() ? positions[captain - 1] : 0);
}

bool IsCaptainGk() { return currentDeck().CpPosIndex() == 1; }

}    // namespace gacha::GachaUtil
