// After a duel: the jewel that was won comes to the others in the picture, a treasure box opens, the points are counted, and the rank rolls
// out. A tap ends each part.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/jewel/JDCommon.h"

namespace engine { class Image; class Text; class Texture; }
class JDRankDrumPlateObj;
class PointCount;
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

class JDMatchResultBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(JDMatchResultBaseObj, Component)

    Ref<Object> _resultRoot, _animeRoot;
    Ref<StageAnimation> _vanimContent;
    Ref<Object> _tapScreenObj;                         // asks for a tap
    Ref<TapToSkip> _skip;

    Ref<WindowAction> _rewardWindow;
    Ref<Image> _rewardIcon;
    Ref<Text> _rewardText, _pointText, _sendText;

    Ref<PointCount> _points;
    Ref<JDRankDrumPlateObj> _rankPlateObj;
    Ref<Object> _okButton;

    JDCommon::JewelGain _gain;
    bool _hasReward = false;                           // the film brings one

    void onStage(const std::string& stage);
    void openReward();
    void setReward(const EventCommon::RewardData& reward, const std::string& points);
    Routine directionProc();
    Routine panelAnimeProc();
    Routine treasureAnimProc(EventCommon::RewardData reward);
    Routine play(std::string end);
    Routine pointSettlementProc();
    void OnCloseButtonClicked();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(directionProc()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;                 // goes on
};
