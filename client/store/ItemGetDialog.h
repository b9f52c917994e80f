// Shows what the player has received.
#pragma once

#include "client/framework/dialog/WindowPopup.h"
#include "client/workdata/enums/Reward.h"

namespace Qm::WorkData::Common { struct RewardWork; }

class ItemGetDialog : public WindowPopup {
    COMPONENT(ItemGetDialog, WindowPopup)

public:
    struct RewardItem {
        CSDEF::REWARD::CATE RewardCat1{};
        std::uint32_t RewardCat2 = 0, RewardCat3 = 0, RewardValue = 0;
        bool RewardIsMail = false;                 // it waits in the present box

        RewardItem() = default;
        explicit RewardItem(const Qm::WorkData::Common::RewardWork& reward);
    };

    void Open(const std::string& title, const std::string& message, const std::vector<RewardItem>& rewards, bool isTournament,
              const std::string& addMessage);
    bool IsBusy() const { return IsOpened(); }
};
