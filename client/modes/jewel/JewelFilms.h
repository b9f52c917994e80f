// The films of what a duel has brought: the jewel that comes to the others in the picture, and the treasure box. Each tells its reward, and is
// there until the player has tapped.
#pragma once

#include "client/modes/jewel/JDCommon.h"

namespace engine { class Image; class Text; class Texture; }
class StageAnimation;
class TapToSkip;
class WindowAction;

// The pictures of a set of panels.
class JDPanelVanimImageComponent : public Component {
    COMPONENT(JDPanelVanimImageComponent, Component)

public:
    std::shared_ptr<Texture> CompTextures;             // over all of them, once they are complete
    std::vector<std::shared_ptr<Texture>> TexturesVanim;
};

class JewelFilms : public Component {
    COMPONENT(JewelFilms, Component)

    Ref<StageAnimation> _vanimContent;
    Ref<Object> _tapScreenObj;                         // asks for a tap
    Ref<WindowAction> _rewardWindow;
    Ref<Image> _rewardIcon;
    Ref<Text> _rewardText, _pointText, _sendText;

    bool _hasReward = false;                           // the film brings one

    void OnCreated() override;
    void onStage(const std::string& stage);
    void openReward();
    void setReward(const EventCommon::RewardData& reward, const std::string& points);
    Routine play(std::string end, Ref<TapToSkip> touch);

public:
    Routine PlayPanels(JDCommon::JewelGain gain, EventCommon::RewardData complete, int completePoints, Ref<TapToSkip> touch);    // the reward if that was the last one
    Routine PlayTreasure(EventCommon::RewardData reward, Ref<TapToSkip> touch, bool hasThingGrounds = true);
};
