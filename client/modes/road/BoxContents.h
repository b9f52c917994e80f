// What is left in the box that is drawn from, and what the next ones hold: a page for each.
#pragma once

#include "client/common/events/EventPopup.h"
#include "client/modes/road/RoadBox.h"

namespace engine { class Button; class ScrollView; class Text; }
class EventRewardLine;
class ImageSelecter;

class CR2RewardBoxItemObj : public Component {
    COMPONENT(CR2RewardBoxItemObj, Component)

    Ref<EventRewardLine> _line;
    Ref<Text> _restNumText;
    Ref<ImageSelecter> _iselBg;                        // ordinary, highlighted, the best one
    Ref<Object> _bestIcon, _grayImg;                   // none of them is left

public:
    void Show(const RoadBox::Prize& prize);
};

class CR2RewardBoxPage : public Component {
    COMPONENT(CR2RewardBoxPage, Component)

    Ref<CR2RewardBoxItemObj> _prize;
    Ref<ScrollView> _list;
    Ref<Object> _objLastBox, _objNowBox;
    Ref<Text> _txtBoxCnt, _txtBoxItemNum;

    std::vector<Ref<CR2RewardBoxItemObj>> _prizes;

public:
    void Show(const RoadBox& box);
};

class CR2BoxGachaPopupObj : public EventPopup {
    COMPONENT(CR2BoxGachaPopupObj, EventPopup)

    Ref<CR2RewardBoxPage> _page;
    Ref<Button> _btnLeft, _btnRight;

    std::vector<Ref<CR2RewardBoxPage>> _pages;
    std::size_t _activeTab = 0;

    void changeTabPage(std::size_t page);
    void OnTabValueChangedLeft();
    void OnTabValueChangedRight();

public:
    void Setup(bool isNewBox);                         // else only what is left has changed
    Routine Show();                                    // until the player has closed it
};
