// What follows from the account: how much of the two kinds of stamina there is by now, and where cards stand.
#pragma once

#include "client/Client.h"
#include "client/workdata/ExDeckWork.h"
#include "engine/text/DateTime.h"

namespace Qm::WorkData::User { struct UserWork; }

namespace ExUserWork {

using Qm::WorkData::User::UserWork;

constexpr int GP_RECOVERY_INTERVAL_SEC = 300, BP_RECOVERY_INTERVAL_SEC = 1800;

std::uint32_t GetMaxGp(const UserWork& user);
std::uint32_t GetMaxBp(const UserWork& user);
std::uint32_t GetNowGp(const UserWork& user);
std::uint32_t GetNowBp(const UserWork& user);
std::uint32_t GetNowGp(const UserWork& user, DateTime checkDt);
std::uint32_t GetNowBp(const UserWork& user, DateTime checkDt);

// Who has more than this can't recover any.
std::uint32_t GetRecoveryMaxGp(const UserWork& user);
std::uint32_t GetRecoveryMaxBp(const UserWork& user);

// The time until the next point; none if there are enough.
struct Countdown {
    int min = 0, sec = 0;
    std::string ToText() const;    // "04:59"
};
Countdown GetNextGpTime(const UserWork& user);
Countdown GetNextBpTime(const UserWork& user);
Countdown GetNextGpTime(const UserWork& user, DateTime checkDt);
Countdown GetNextBpTime(const UserWork& user, DateTime checkDt);

std::uint32_t GetCardExtensionMax(const UserWork& user);
std::size_t GetTargetCardIdCardNum(const UserWork& user, std::uint32_t cardId);

// Cards that can be fused into one like this. The card itself is one of them.
std::size_t GetFusionTrainerNum(const UserWork& user, std::uint32_t cardId);
bool HasFusionTrainer(const UserWork& user, std::uint64_t userCardId, bool checkGlorySpike);    // or items that do as well

Constants::Card::CATEGORY GetCardCategoryInDeck(const UserWork& user, std::uint64_t userCardId);    // its best place

bool HasFormation(const UserWork& user, std::uint32_t formationId);    // everybody has some

// None if the user doesn't have the formation, or if it learns nothing.
std::optional<std::vector<std::uint32_t>> GetTFormationMasteryLevels(const UserWork& user, std::uint32_t formationId);

}    // namespace ExUserWork
