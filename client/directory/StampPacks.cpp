/*
 * Lists the stamps the player can use and derives their packs from the master tables.
 */
#include "client/directory/StampPacks.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"

using Qm::MasterData;

std::uint32_t StampPacks::PackOf(std::uint32_t stampId) { return std::uint32_t(MasterData::StampPack[stampId].PackId()); }

std::vector<std::uint32_t> StampPacks::OwnStamps() {
    std::vector<std::uint32_t> stamps;
    for (const auto stamp : MasterData::Stamp) if (stamp.HasInitially()) stamps.push_back(std::uint32_t(stamp.Id()));
    // A stamp from both sources is listed once: 1 and 2 for everybody plus 2 and 5 of the player's
    // own give 1, 2, 5.
    for (const auto stamp : Qm::WorkData::Work::User().StampIds())
        if (std::ranges::find(stamps, stamp.Id()) == stamps.end()) stamps.push_back(stamp.Id());
    return stamps;
}

StampPacks::States StampPacks::AllShown() {
    States states;
    // Stamps of one pack fall on the same key; a pack without any of these stamps gets no entry.
    for (const auto stamp : OwnStamps()) states[PackOf(stamp)] = true;
    return states;
}
