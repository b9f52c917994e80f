// What stands on Legion's first screen: the clock of the event day, campaigns, and the teams that the player's own is compared with.
#pragma once

#include "client/modes/rooms/Campaigns.h"
#include "engine/data/Geometry.h"
#include "engine/text/DateTime.h"

namespace Qm::WorkData::Mode::Legion { struct CommonLegionTeamWork; }
namespace engine { class CanvasGroup; class Image; class Text; }
class NumberPlate;

// A ring of 24 hours. Matches are played in some of them, and some bring more points.
class LegionDayTimeObj : public Component {
    COMPONENT(LegionDayTimeObj, Component)

    Ref<Object> _block, _gaugeRoot;                // one of the hours, and the hand
    Ref<Text> _dayText, _timeText;
    std::vector<Ref<Image>> _blocks;

public:
    void UpdateTime(DateTime now);
};

// Is seen while matches bring more.
class LegionBonusTimeObj : public Component {
    COMPONENT(LegionBonusTimeObj, Component)

    Ref<CanvasGroup> _group;
    std::int64_t _checkedSecond = -1;

    void OnUpdate() override;
};

// Campaigns take turns above the teams, by the rules of an Eleven Match. It's hidden until Setup() tells of some: Legion has none of its own.
class LegionCampaignObj : public CampaignPlace { COMPONENT(LegionCampaignObj, CampaignPlace) };
class LegionCampaignManager : public TBnxCampaignManager { COMPONENT(LegionCampaignManager, TBnxCampaignManager) };

class LegionTeamObj : public Component {
    COMPONENT(LegionTeamObj, Component)

    Ref<Image> _laurel, _teamEmblemIcon;
    Ref<Text> _rankText, _teamNameText;
    Ref<NumberPlate> _teamTodaysPtNum;
    Ref<Text> _selfTodaysPt, _selfNormaPt, _selfTeamRank;      // only of the player's own team, here and below
    Ref<Object> _selfNormaComplete;

    std::uint32_t _teamId = 0;

public:
    std::uint32_t TeamId() const { return _teamId; }
    void Set(const Qm::WorkData::Mode::Legion::CommonLegionTeamWork& team, bool isNew);
    void ShowPersonal();
};

// The best team stands at the top. They drop in, the last one first, and change places later.
class LegionTopGroupViewObj : public Component {
    COMPONENT(LegionTopGroupViewObj, Component)

    Ref<LegionTeamObj> _selfTeamObj, _rivalTeamBlueprint;

    std::vector<Ref<LegionTeamObj>> _teams;        // the player's own first
    std::uint32_t _currentDay = 0;
    int _moving = 0;
    bool _isRequested = false;

    void OnCreated() override;
    void OnUpdate() override;
    void move(LegionTeamObj& team, float y, bool isNew, double delay);

public:
    void Update() { _isRequested = true; }         // as soon as they stand still
};
