// The stages of the second road, the last one first. Entering one begins a season there.
#pragma once

#include "client/common/DrxCommon.h"
#include "client/framework/scene/SceneNames.h"
#include "client/modes/road/RoadList.h"

namespace Qm::WorkData::Mode::RoadToGlory { struct StageWork; }
namespace engine { class Button; class Image; class Text; }
class EventRewardPopup;
class StageAnimation;
class CR2SelectLeagueCutinObj;

class CR2SelectLeagueStageInfo : public RoadRow {
    COMPONENT(CR2SelectLeagueStageInfo, RoadRow)

    Ref<Object> _arrow;                            // it can be entered
    Ref<Text> _txtStageName, _txtMatchNum, _txtTeamNum, _txtVictoryCnt, _txtNeedGp, _txtEnemyPower;
    Ref<Object> _imgNew, _imgRewardComplete, _imgChampionComplete, _championMark, _objVictory;
    Ref<Image> _imgStageIcon;
    std::vector<Ref<Image>> _imgStageIconCover;    // in the colour of its level
    Ref<Button> _objSelectButton, _objRewardButton;
    Ref<StageAnimation> _unlocking;

public:
    Routine Setup(Qm::WorkData::Mode::RoadToGlory::StageWork stage, Callback<> select, Callback<> showRewards);
    Routine Unlock();                              // makes room for itself first
};

class CR2SelectLeagueBaseObj : public RoadList {
    COMPONENT(CR2SelectLeagueBaseObj, RoadList)

    Ref<CR2SelectLeagueStageInfo> _stage;
    Ref<Object> _objLimitTime, _tickets;
    Ref<Text> _txtLimitTime, _txtTicketNum;
    Ref<EventRewardPopup> _rewards;
    Ref<CR2SelectLeagueCutinObj> _cutin;

    struct News {
        Ref<CR2SelectLeagueStageInfo> stage;       // if it's hidden until then
        std::string message;
    };
    std::vector<News> _news;                       // from the top of the list
    DrxCommon _drxCom;

    Road& road() const override;
    const char* backScene() const override { return Qm::SceneNames::kMatchMenu; }
    std::optional<std::uint32_t> eventId() const override;
    Routine showNew() override;

    Routine enter(std::uint32_t stageId);
    void onClickSelectLeague(std::uint32_t stageId);
    void OnClickReward(std::uint32_t stageId);
    void OnClickBoxGacha();

public:
    Answer<bool> Setup() override;
};
