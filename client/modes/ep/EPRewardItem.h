// A reward in the lists of what points bring. It appears with its picture.
#pragma once

#include "client/modes/ep/StrongBoxes.h"

namespace engine { class CanvasGroup; class Image; class Sprite; class Text; }
class CardView;

class EPRewardItem : public Component {
    COMPONENT(EPRewardItem, Component)

    Ref<Image> _icon, _panel;
    Ref<CardView> _cardView;
    Ref<Text> _name, _num;
    Ref<CanvasGroup> _canvasGroup;
    std::vector<std::shared_ptr<Sprite>> _panelList;           // for usual ones and the best
    Qm::WorkData::Common::CardWork _card;

    Routine showIcon(EventCommon::RewardData reward);
    void appear();

public:
    void Setup(const EventCommon::RewardData& reward, const Qm::WorkData::Common::CardWork& card = {});
    const Qm::WorkData::Common::CardWork& Card() const { return _card; }
};
