/*
 * Looks up the player's cards by their own id, and treats deleted ones as if the player didn't
 * have them.
 */
#include "client/common/cards/OwnCard.h"

#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"

namespace Qm::CardUtil {

WorkData::Common::CardWork GetUserCard(std::uint64_t userCardId) {
    const WorkData::Common::CardWork card = WorkData::Work::User().Cards()[userCardId];
    // Callers thus need no check of their own for deletion.
    return card.IsDeleted() ? WorkData::Common::CardWork{} : card;
}

std::uint32_t GetCardId(std::uint64_t userCardId) { return GetUserCard(userCardId).CardId(); }

}    // namespace Qm::CardUtil
