// The opponents on a stage of the first road, the last one first. Each can be played again and again.
#pragma once

#include "client/framework/scene/SceneNames.h"
#include "client/modes/road/RoadList.h"

namespace Qm::WorkData::Mode::Cm { struct SecWork; }
namespace engine { class Button; class Image; class Text; }
class ChallengePopup;
class RoadReward;

class CRHomeMatchInfo : public RoadRow {
    COMPONENT(CRHomeMatchInfo, RoadRow)

    Ref<Text> _txtStage, _txtRivalTeamName, _txtTeamParam;
    Ref<Image> _imgRivalTeamEmblem;
    std::vector<Ref<Object>> _objChallengeStars;       // that shine, by the numbers of the challenges
    Ref<Object> _imgClear, _imgComplete;
    Ref<RoadReward> _completeReward;

public:
    Ref<Button> _objButton, _objChallengeInfoButton;

    void Setup(std::uint32_t stageId, const Qm::WorkData::Mode::Cm::SecWork& section);
};

class CRHomeBaseObj : public RoadList {
    COMPONENT(CRHomeBaseObj, RoadList)

    Ref<CRHomeMatchInfo> _row;
    Ref<Text> _objTextStage, _objTextMatchNum, _objTextConsumeGp;
    Ref<Image> _imgStageEmblem;
    Ref<ChallengePopup> _challenges;
    Ref<Button> _btnNextOpen;

    Road& road() const override;
    const char* backScene() const override { return Qm::SceneNames::kCRSelectLeague; }
    void onClickSelectNpc(std::uint32_t npcId, std::uint32_t section);
    void onClickChallenge(std::uint32_t section);
    void OnClickNextOpen();

public:
    Answer<bool> Setup() override;
};
