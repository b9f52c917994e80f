// Shows what the player has received: up to three icons with their numbers, and a line for each that waits in the present box.
#pragma once

#include "client/common/events/RewardData.h"
#include "client/framework/dialog/WindowPopup.h"

class ItemGetDialog : public WindowPopup {
    COMPONENT(ItemGetDialog, WindowPopup)

public:
    using RewardItem = EventCommon::RewardData;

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
