// The stages of the first road, the last one first: each with its price, its reward, and a mark for each opponent.
#pragma once

#include "client/framework/scene/SceneNames.h"
#include "client/modes/road/RoadList.h"

namespace Qm::WorkData::Mode::Cm { struct StageWork; }
namespace engine { class Image; class Text; }
class ImageSelecter;
class RoadReward;

// How far the player is on a stage.
class CMProglessArea : public Component {
    COMPONENT(CMProglessArea, Component)

    Ref<ImageSelecter> _mark;
    Ref<Object> _complete;                             // in place of all marks

public:
    enum class Mark { TO_COME, WON, COMPLETE };
    void Show(const std::vector<Mark>& marks, bool isAllComplete);
};

class CRSelectLeagueStageInfo : public RoadRow {
    COMPONENT(CRSelectLeagueStageInfo, RoadRow)

    Ref<Text> _txtStageName, _txtNeedGp, _txtCompNum;
    Ref<Image> _imgStageIcon;
    Ref<Object> _imgNew;
    Ref<CMProglessArea> _cmProgressArea;
    Ref<RoadReward> _reward;

public:
    void Setup(const Qm::WorkData::Mode::Cm::StageWork& stage);
};

class CRSelectLeagueBaseObj : public RoadList {
    COMPONENT(CRSelectLeagueBaseObj, RoadList)

    Ref<CRSelectLeagueStageInfo> _row;

    Road& road() const override;
    std::optional<std::uint32_t> eventId() const override;
    const char* backScene() const override { return Qm::SceneNames::kMatchMenu; }
    void onClickSelectLeague(std::uint32_t stageId);

public:
    Answer<bool> Setup() override;
};
