/*
 * Chooses the card a player brings into a team room: the remembered one if it still exists, else
 * one from the first deck.
 */
#include "client/modes/rooms/TeamRooms.h"

#include "client/common/cards/OwnCard.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"

using Qm::WorkData::Work;

bool TeamRooms::IsValidUserCardId(std::uint64_t userCardId) {
    if (!userCardId) return false;
    const auto card = Qm::CardUtil::GetUserCard(userCardId);
    return card.CardId() && !card.IsDeleted();
}

std::uint64_t TeamRooms::LoadCurrenUserCardId(const Mode& mode) {
    if (const auto last = mode.brought().currentCardId; IsValidUserCardId(last)) return last;
    // Each path through the body returns, so just the first deck is looked at; without decks the
    // result is 0.
    for (const auto deck : Work::User().Decks()) {
        const auto cards = deck.GetPosUserCardIds();
        const std::size_t captain = deck.CpPosIndex();
        // Captain places count from 1, hence the -1.
        if (captain && captain <= cards.size() && IsValidUserCardId(cards[captain - 1])) return cards[captain - 1];
        const auto found = std::ranges::find_if(cards, IsValidUserCardId);
        return found == cards.end() ? 0 : *found;
    }
    return 0;
}
