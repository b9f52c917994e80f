// What was drawn from a box. The prizes lie behind their panels, which open one after the other.
#pragma once

#include "client/common/events/EventPopup.h"

namespace Qm::WorkData { template <class T> struct WorkNodeDic; }
namespace Qm::WorkData::Common { struct RewardWork; }
namespace engine { class Button; class CanvasGroup; class Image; class Text; }
class ImageSelecter;
class StageAnimation;

class CR2GetItemObj : public Component {
    COMPONENT(CR2GetItemObj, Component)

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

class CR2BoxResultObj : public EventPopup {
    COMPONENT(CR2BoxResultObj, EventPopup)

    Ref<CR2GetItemObj> _prize;
    Ref<Object> _getItemTopFirst, _getItemTopSecond;   // rows of five
    Ref<Button> _btnOk;
    Ref<ImageSelecter> _iselTextBg;                    // while they open, afterwards
    Ref<Object> _normalText, _specialText;

    std::vector<Ref<CR2GetItemObj>> _prizes;

public:
    void Setup(const Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::RewardWork>& prizes, bool canChangeBox);    // after the draw
    Routine Show();                                    // until the player has closed it
    void OnBackKeyRecieved() override;
};
