// A box of the second road's event: what it held, and what of it the player hasn't drawn yet.
#pragma once

#include "client/Client.h"
#include "client/master/tables/Gacha.h"

struct RoadBox {
    struct Prize {
        Qm::MasterBoxGachaReward Row;
        std::uint32_t Left, All;
    };

    std::uint32_t Price = 0;                           // tickets for a draw
    std::uint32_t Lap = 0;                             // as players count them
    bool IsNow = false, IsLast = false;                // the one that is drawn from; no other one follows
    std::vector<Prize> Prizes;

    std::uint32_t CountLeft() const;
    std::uint32_t CountAll() const;

    static std::vector<RoadBox> FromNowOn();
    static RoadBox Now();                              // an empty one if there is none
};
