// Which cards the directory lists, in what order, and which of them the player has ever had. Everything is read when it's asked for.
#pragma once

#include "client/common/cards/CardFilter.h"
#include "client/directory/DTDataManager.h"

#include <set>

namespace Qm { struct MasterCard; }

class DirectoryCards {
public:
    using CardIds = std::vector<std::uint32_t>;
    using ROLE4 = CSDEF::CARD::ROLE4;

    DTDataManager::MODE Mode{};
    std::uint32_t ClubId = 0, SeasonId = 0;
    std::vector<ROLE4> Positions{ROLE4::GK, ROLE4::DF, ROLE4::MF, ROLE4::FW};    // in this order
    CardFilters Filters;
    std::string Search;                            // a part of a name
    Constants::Card::SORT Sort{};
    Constants::Card::ORDER Order{};

    void SetFlags(std::string_view cardBookFlags); // as the server sends them; nothing counts as owned without them
    bool IsOwned(std::uint32_t cardId) const;

    std::vector<std::uint32_t> Seasons() const;    // of which there are cards, from the first of 2019 on

    CardIds Best() const;                          // the best glory card of each of the club's players, by position and number
    CardIds OfPlayer(std::uint32_t cardPlayerId) const;
    std::set<std::uint32_t> OwnedPlayers() const;  // of the club: those of whom the player has some card of this season

private:
    std::string _flags;                            // a bit for each book id, the lowest first

    std::vector<Qm::MasterCard> cards() const;     // of the mode
    bool isWanted(const Qm::MasterCard& card) const;
    bool isOwned(const Qm::MasterCard& card) const;
    CardFilters ofClub(bool isOnlyGlory) const;
};
