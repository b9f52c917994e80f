/*
 * Reports a new player's steps to the server, with a flag on the device against repeats, and lets
 * the server's verdict on the device set the first graphics quality.
 */
#include "client/options/TutorialDataManager.h"

#include "client/net/Net.h"
#include "client/net/commands/Systems.h"
#include "client/net/commands/User.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"
#include "engine/device/Device.h"
#include "engine/render/Screen.h"

#include <bit>

using namespace Qm;

Routine TutorialDataManager::setTutorialFlags(TUTORIAL_FLAGS target) {
    const auto flag = std::uint64_t(target);
    if (LocalSaveData::LoadTutorialFlags(flag)) co_return;
    constexpr std::uint32_t UNKNOWN = 5;
    // A single flag becomes its place: 1, 2, 4 and 8 give 1, 2, 3 and 4. NONE, several flags
    // together or a higher one give UNKNOWN.
    const auto checkPoint = std::has_single_bit(flag) && target <= TUTORIAL_FLAGS::FLAG4 ? std::uint32_t(std::bit_width(flag)) : UNKNOWN;
    [[maybe_unused]] const auto reply = co_await Net::Request(Net::User::SetTutorialProgress{.checkPoint = checkPoint}, true, false);
    // Saved whatever the reply was, so a failed report isn't sent again.
    LocalSaveData::SaveTutorialFlags(flag, true);
}

Answer<bool> TutorialDataManager::ChooseGraphics() {
    using GRAPHIC = CSDEF::OPTION::GRAPHIC;
    const Vec2 screen = engine::Screen::Size();
    const Net::CommandResult reply = co_await Net::Request(Net::Systems::DetectDrawPerformance{
        .DisplayHeight = std::uint32_t(screen.y), .DisplayWidth = std::uint32_t(screen.x), .MemorySize = Device::Memory().total});
    if (reply.HasError) co_return false;
    // The verdict is read from WorkData, so only after the reply has come without an error.
    const auto quality = WorkData::Work::Result().Systems().DrawPerformance().IsHighQuality() ? GRAPHIC::NORMAL : GRAPHIC::LOW;
    LocalSaveData::SaveMatchGraphic(quality);
    LocalSaveData::SaveCardGraphic(quality);
    co_return true;
}
