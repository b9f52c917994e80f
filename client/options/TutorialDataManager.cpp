#include "client/boot/LocalSaveData.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/options/TutorialDataManager.h"

#include <bit>

using namespace Qm;

Routine TutorialDataManager::setTutorialFlags(TUTORIAL_FLAGS target) {
    const auto flag = std::uint64_t(target);
    if (LocalSaveData::LoadTutorialFlags(flag)) co_return;
    constexpr std::uint32_t UNKNOWN = 5;
    const auto checkPoint = std::has_single_bit(flag) && target <= TUTORIAL_FLAGS::FLAG4 ? std::uint32_t(std::bit_width(flag)) : UNKNOWN;
    [[maybe_unused]] const auto reply = co_await Net::Request(Net::User::SetTutorialProgress{.checkPoint = checkPoint}, true, false);
    LocalSaveData::SaveTutorialFlags(flag, true);
}
