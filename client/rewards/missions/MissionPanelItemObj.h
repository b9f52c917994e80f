// A mission in the list: what to do, how far the player has come, and what it brings.
#pragma once

#include "client/rewards/missions/AcademyCommon.h"

namespace engine {
class Button;
class Image;
class Slider;
class Sprite;
class Text;
}    // namespace engine

class MissionPanelItemObj : public Component {
    COMPONENT(MissionPanelItemObj, Component)

public:
    struct PlateSpriteElm {
        std::string name;                              // as the mission tells it, in capitals or not
        std::shared_ptr<Sprite> baseSpr;
        bool isOsusume = false;                        // with the mark "recommended"
        RECORD(name, baseSpr, isOsusume)
    };

    struct IEventNotify {
        virtual ~IEventNotify() = default;
        virtual void OnClickMissionPanel(Ref<MissionPanelItemObj> panel) = 0;
        virtual void OnClickGetReward(Ref<MissionPanelItemObj> panel) = 0;
        virtual void OnClickHintIcon(Ref<MissionPanelItemObj> panel) = 0;
    };

    void Setup(AcademyCommon::LocalMissionData mission, Ref<Object> notifyTarget);
    bool SetItemActive(AcademyCommon::MissionCategory category, std::uint32_t eventId);    // whether it is shown
    const AcademyCommon::LocalMissionData& Mission() const { return _mission; }

private:
    Ref<Image> _baseImage, _hintIcon, _rewardIcon;
    Ref<Text> _explainText, _progressText, _rewardNameText, _rewardNumText;
    Ref<Slider> _gauge;
    Ref<Button> _btnReceive, _btnChallenge;
    Ref<Object> _recommendedPlate;
    std::vector<PlateSpriteElm> _plateList;

    AcademyCommon::LocalMissionData _mission;
    Ref<Object> _notifyTarget;

    void showReward();
    void showProgress(bool isRecommended);
    void OnClickPanel();
    void OnClickReceive();
    void OnClickHint();
};
