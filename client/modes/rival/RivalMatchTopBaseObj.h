// The rival who waits: what he asks for, both teams, and the way into the match. Who has none finds the way back to the road.
#pragma once

#include "client/common/DrxCommon.h"
#include "client/framework/dialog/WindowPopup.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/workdata/enums/Team.h"

namespace Qm::WorkData::Mode::RivalMatch { struct EnemyWork; }
namespace engine { class Image; class ParticleSystem; class Sprite; class Text; }
class EventRewardPopup;
class FormationUniformObj;
class ImageSelecter;
class RivalMatchMissionInfo;
class RivalMatchTeamInfoObj;

// The event's deck has gaps.
class RivalMatchWarningDeckPopup : public WindowPopup {
    COMPONENT(RivalMatchWarningDeckPopup, WindowPopup)

public:
    Answer<bool> Ask();                                // true: the player goes to fill them
};

class RivalMatchTopBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RivalMatchTopBaseObj, Component)

    using SIDE = CSDEF::TEAM::SIDE;

    Ref<ImageSelecter> _imgSelRivalBg;                 // nobody; a rival
    Ref<Object> _objNormalRivalEffect, _objBonusRivalEffect, _objBonusEffect;
    std::vector<Ref<ParticleSystem>> _psBonusEffects;
    Ref<Object> _objButtonNoRival, _objButtonExistRival, _objNoRivalImage, _objTotalMissionPoint;
    Ref<RivalMatchTeamInfoObj> _objMyTeamInfo, _objRivalTeamInfo;
    Ref<FormationUniformObj> _objMyFormationInfo, _objRivalFormationInfo;
    std::vector<Ref<RivalMatchMissionInfo>> _missions;
    std::vector<Ref<Image>> _missionTypes;             // by the type of cards
    Ref<Text> _txtTotalMissionPoint, _txtSpecialNum, _txtLimitTime, _txtTotalRivalPoint, _txtNextRivalPoint;
    Ref<Image> _imgRewardIcon;
    std::shared_ptr<Sprite> _sprLoopRewardIcon;        // of a box
    Ref<Text> _txtNormalGp, _txtErrorGp;               // the price, if it can be paid and if not
    Ref<EventRewardPopup> _objRewardPopup;
    Ref<RivalMatchWarningDeckPopup> _objWarningDeckPopup;

    DrxCommon _drxCom;

    void OnUpdate() override;

    Answer<bool> init();                               // again when a rival has gone
    void show();
    void prepareMatch(std::uint32_t enemyId);
    void showRival(const Qm::WorkData::Mode::RivalMatch::EnemyWork& enemy);
    void showTeams(std::uint32_t level, bool isBonus);
    void showMissions(const Qm::WorkData::Mode::RivalMatch::EnemyWork& enemy);
    void showCardTypes();
    void showPoints();
    void setupRewards();

    void warnOfGaps();                                 // in the event's deck, if the server says so
    Routine showWarningDeck();
    Answer<bool> start();
    void openFormation(SIDE side);

    Routine OnClickKickOff();
    Routine OnClickRetire();
    Routine OnClickReward();
    void OnClickHelp();
    void OnClickMission();
    void OnClickBack();
    void OnClickRtG();
    void OnClickIconFormationHome();
    void OnClickIconFormationAway();

public:
    Answer<bool> Setup() override { return init(); }
    void OnAppearSceneEnd() override;
    bool IsBusy() const override;
    void OnClickBackButton() override;                 // by the back key: who has a rival gives him up
};
