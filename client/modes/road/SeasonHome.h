// A season on the second road: where the player stands, and its days, the last one first. Today's match is in sight.
#pragma once

#include "client/common/DrxCommon.h"
#include "client/framework/scene/SceneNames.h"
#include "client/modes/road/RoadList.h"

namespace Qm::WorkData::Mode::RoadToGlory { struct CurrentStageWork; struct SecWork; }
namespace engine { class Button; class Image; class ScrollView; class Text; }
class EventRewardPopup;
class SeasonTable;
class StageAnimation;

// A day that was played, today, or one to come. What its layout leaves out isn't shown.
class CR2HomeMatchInfo : public Component {
    COMPONENT(CR2HomeMatchInfo, Component)

    Ref<Object> _objLabelHome, _objLabelAway, _objLabelWin, _objLabelLose, _objLabelDraw, _lock;
    Ref<Text> _txtRivalTeamName, _txtMatchTitle, _txtRivalRank, _txtNeedGp, _txtMyGoalCnt, _txtRivalGoalCnt;
    Ref<Image> _imgRivalTeamEmblem;
    Ref<StageAnimation> _unlocking;

public:
    void Setup(const Qm::WorkData::Mode::RoadToGlory::CurrentStageWork& season, const Qm::WorkData::Mode::RoadToGlory::SecWork& day,
               std::shared_ptr<Sprite> emblem);
    void Lock() { _lock->SetActive(true); }
    Routine Unlock();
};

class CR2HomeBaseObj : public RoadList {
    COMPONENT(CR2HomeBaseObj, RoadList)

    Ref<ScrollView> _scrMatchInfo;
    Ref<CR2HomeMatchInfo> _played, _today, _coming;
    Ref<Object> _space;                            // so that today isn't at the very end
    Ref<Object> _objLimitTime, _tickets;
    Ref<Image> _imgStageEmblem, _imgMyTeamEmblem;
    Ref<Text> _objTextStage, _objTextLimitTime, _objTextMatchNum, _objTextRank, _objTextWinPoint, _objTextWin, _objTextDraw, _objTextLose, _objTextEpBonusNum,
        _txtBoxGachaTicketNum;
    Ref<Button> _btnNextOpen;
    Ref<SeasonTable> _table;
    Ref<EventRewardPopup> _rewards;

    Ref<CR2HomeMatchInfo> _now;
    bool _isUnlocking = false;
    DrxCommon _drxCom;
    DrxCommon::Emblems _emblems;

    Road& road() const override;
    const char* backScene() const override { return Qm::SceneNames::kMatchMenu; }
    std::optional<std::uint32_t> eventId() const override;
    Routine showNew() override;

    void showHead(const Qm::WorkData::Mode::RoadToGlory::CurrentStageWork& season);
    void showDays(const Qm::WorkData::Mode::RoadToGlory::CurrentStageWork& season);
    float placeOfToday() const;
    void scrollTo(float place);
    Routine kickOff();
    Routine reset();

    void onClickKickOff();
    void onClickRanking();
    void onClickRewardWp();
    void onClickReset();
    void OnClickBoxGacha();
    void OnClickNextOpen();

public:
    Answer<bool> Setup() override;
};
