// What players are told before cards grow or go, and what a sale brings.
#pragma once

#include "client/common/cards/CardAlert.h"

#include <string>

namespace Qm::WorkData {
namespace Common { struct CampaignWork; }
namespace User { struct UserWork; }
template <class T> struct WorkNodeDic;
}    // namespace Qm::WorkData

namespace GrowthTexts {

std::string OfAlerts(const std::vector<Qm::CardUtil::ALERT>& alerts);                  // in red; empty if all is well
std::string OfCampaigns(const Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::CampaignWork>& campaigns);    // that run now
std::string Joined(const std::string& campaigns, const std::string& alerts);

std::uint32_t RarePtOf(const Qm::WorkData::User::UserWork& user);
std::pair<std::int32_t, std::int32_t> SaleOf(const std::vector<std::uint64_t>& cards);    // coins and rare points

}    // namespace GrowthTexts
