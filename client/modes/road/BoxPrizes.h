// What was drawn from a box. The prizes lie behind their panels, which open one after the other.
#pragma once

#include "client/common/events/EventPopup.h"

namespace Qm::WorkData { template <class T> struct WorkNodeDic; }
namespace Qm::WorkData::Common { struct RewardWork; }
namespace engine { class Button; class CanvasGroup; class Image; class Text; }
class ImageSelecter;
class StageAnimation;

class DrawnPrize : public Component {
    COMPONENT(DrawnPrize, Component)

    Ref<CanvasGroup> _cgItem;
    Ref<Image> _itemIcon;
    Ref<Text> _itemNum;
    Ref<Object> _objBest, _objPresent;                 // it waits in the present box
    Ref<ImageSelecter> _kujiIcon;                      // its panel: ordinary, highlighted
    Ref<StageAnimation> _openEffect;

public:
    void Setup(const Qm::WorkData::Common::RewardWork& prize);
    Routine Load();
    Routine Open();
};

class BoxPrizes : public EventPopup {
    COMPONENT(BoxPrizes, EventPopup)

    Ref<DrawnPrize> _prize;
    Ref<Object> _getItemTopFirst, _getItemTopSecond;   // rows of five
    Ref<Button> _btnOk;
    Ref<ImageSelecter> _iselTextBg;                    // while they open, afterwards
    Ref<Object> _normalText, _specialText;

    std::vector<Ref<DrawnPrize>> _prizes;

public:
    void Setup(const Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::RewardWork>& prizes, bool canChangeBox);    // after the draw
    Routine Show();                                    // until the player has closed it
    void OnBackKeyRecieved() override;
};
