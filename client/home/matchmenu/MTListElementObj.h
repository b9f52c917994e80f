// An entry of the match menu: a picture of its mode, a name, and a line that says what is on.
#pragma once

#include "client/home/matchmenu/MTDataManager.h"

class ButtonScroll;
class MTCampaignTicker;
class MTNextNotice;

namespace engine { class Image; class Text; }

class MTListElementObj : public Component {
    COMPONENT(MTListElementObj, Component)

    Ref<Image> imageObj, buttonObj;                    // the picture, and the colour over its left half
    Ref<Text> titleObj, timeObj;
    Ref<Object> timeImageObj, maskObj, raycastObj, rivalMatchObj;
    Ref<MTCampaignTicker> campaignObj;
    Ref<MTNextNotice> noticeObj, spInfoObj;
    Ref<ButtonScroll> _button;

    MTDataManager::Entry _entry;

    void showNotice();
    void showSchedule();

public:
    void SetData(MTDataManager::Entry entry) { _entry = std::move(entry); }
    Routine Init();
    void PlayAnimation(double delay);
};
