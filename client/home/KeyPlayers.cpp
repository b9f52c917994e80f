// Who stands for the player's team on the home screen.
#include "client/common/cards/CardParams.h"
#include "client/common/cards/CardRole.h"
#include "client/home/HomeCard.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Formation.h"
#include "client/workdata/ExDeckWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"

using namespace Qm;
using CSDEF::CARD::ROLE4;

namespace {

constexpr ROLE4 GROUPS[] = {ROLE4::GK, ROLE4::DF, ROLE4::MF, ROLE4::FW};    // in the order in which gaps are filled
constexpr std::size_t STARTERS = 11;

// A starter other than the captain. A total of 0 also marks a group in best that has nobody yet,
// so a card whose total is 0 can't win its group or help out.
struct Player {
    std::uint64_t id = 0;
    ROLE4 group{};
    std::uint32_t total = 0;
};

}    // namespace

std::vector<std::uint64_t> HomeCard::get3dTargetIds() {
    const auto user = WorkData::Work::User();
    const auto deck = user.Decks()[user.CurrentDeckId()];
    const auto cards = deck.GetPosUserCardIds();
    // Counts from 1, and 0 is no place. Without a card at the captain's place the result is empty,
    // else it has five ids.
    const auto place = deck.CpPosIndex();
    if (!place || place > cards.size() || !cards[place - 1]) return {};
    const std::uint64_t captain = cards[place - 1];

    std::vector<Player> starters;
    const auto roles = MasterData::Formation[ExDeckWork::GetFormationId(deck)].GetPosRoles();
    for (std::size_t i = 0; i < STARTERS && i < roles.size(); ++i)
        if (cards[i] && cards[i] != captain)
            starters.push_back({cards[i], CardUtil::TransRoleToRole4(roles[i]), CardUtil::GetParamsTotal(cards[i], roles[i])});

    // Only a higher total replaces, so of equals the one first in the deck stays.
    std::map<ROLE4, Player> best;
    for (auto& player : starters)
        if (player.total > best[player.group].total) best[player.group] = player;

    // The group with most players left helps out.
    const auto isTaken = [&](const Player& player) { return std::ranges::any_of(best, [&](auto& each) { return each.second.id == player.id; }); };
    std::map<ROLE4, int> left;
    for (auto& player : starters) left[player.group] += !isTaken(player);
    // Ties go to the group that comes first in GROUPS. Say the captain keeps goal behind 4 DF, 4
    // MF and 2 FW: 3, 3 and 1 are left, so DF gives.
    const ROLE4 donor = *std::ranges::max_element(GROUPS, {}, [&](ROLE4 group) { return left[group]; });
    std::uint64_t helper = 0;
    for (auto group : GROUPS) {
        if (best[group].total) continue;
        // Takes the donor's first free player in deck order, not the strongest. isTaken reads best
        // as it now is, so a helper placed in one gap isn't found again for the next.
        const auto found = std::ranges::find_if(starters, [&](auto& player) { return player.group == donor && player.total && !isTaken(player); });
        // Once the donor has run out, the last helper stands in again. If nobody helped, the id
        // stays 0.
        if (found != starters.end()) best[group] = *found, helper = found->id;
        else best[group].id = helper;
    }
    return {captain, best[ROLE4::FW].id, best[ROLE4::MF].id, best[ROLE4::DF].id, best[ROLE4::GK].id};
}
