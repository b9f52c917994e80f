// Shows what the player has received: up to three icons with their numbers, and a line for each that waits in the present box.
#pragma once

#include "client/framework/dialog/WindowPopup.h"
#include "client/workdata/enums/Reward.h"

namespace Qm::WorkData::Common { struct RewardWork; }
namespace Qm::WorkData::Result::Common { struct EpRewardDetailWork; }

class ItemGetDialog : public WindowPopup {
    COMPONENT(ItemGetDialog, WindowPopup)

public:
    struct RewardItem {
        CSDEF::REWARD::CATE RewardCat1{};
        std::uint32_t RewardCat2 = 0, RewardCat3 = 0, RewardValue = 0;
        bool RewardIsMail = false;                 // it waits in the present box

        RewardItem() = default;
        explicit RewardItem(const Qm::WorkData::Common::RewardWork& reward);
        explicit RewardItem(const Qm::WorkData::Result::Common::EpRewardDetailWork& box);    // the card that was drawn, if one was
    };

    void Open(const std::string& title, const std::string& message, const std::vector<RewardItem>& rewards, bool isTournament,
              const std::string& addMessage);
    bool IsBusy() const { return IsOpened(); }
    void OnOkButtonClicked() { OnClickButton(OK); }
    void OnBackKeyRecieved() override { OnClickButton(OK); }

private:
    struct RewardElm {
        Ref<Object> root;
        Ref<Image> iconImg;
        Ref<Text> numText;
        RECORD(root, iconImg, numText)
    };

    std::vector<RewardElm> _rewardElmList;
    Ref<Object> _rewards, _effectRoot;             // all icons; what moves behind them
    Ref<Text> _msgAddText;
    std::vector<Ref<Image>> _buttonImages;
    std::shared_ptr<Sprite> _buttonDefault, _buttonTournament;

    void OnStart() override;
    Routine run(std::vector<RewardItem> shown);
    Routine showIcon(RewardElm place, RewardItem reward);
};
