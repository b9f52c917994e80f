// Legion's first screen. Before the event one enters; then it shows the day's teams, and leads to the rooms; at last it tells how it went.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/legion/Legion.h"

namespace Qm::WorkData::Result::Mode::Legion::GetEventData { struct GetEventDataWork; struct LastDailyResultWork; }
namespace engine { class Image; class Text; }
class EventRewardPopup;
class LegionBonusBaloonObj;
class LegionDayTimeObj;
class LegionLogPopupObj;
class LegionRankingPopupObj;
class LegionTeamAssignPopupObj;
class LegionTopGroupViewObj;
class StageAnimation;

class LegionTopBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(LegionTopBaseObj, Component)

    Ref<Object> _eventPage;                        // during the event and after it
    Ref<Object> _matchButton;
    Ref<Object> _entryPageView, _collectPageView, _eventEndPageView;       // in its place: no team yet; points are counted; it's over
    Ref<Object> _preEntryRoot, _entryButton, _entriedDummyButton;          // before the event: to enter, or entered already
    Ref<LegionDayTimeObj> _eventDayTimeObj;
    Ref<LegionTopGroupViewObj> _groupRankView;
    Ref<Text> _lastPlaceText;                      // once it's over
    Ref<Text> _coinText, _chanceItemText, _totalPtText, _nextRewardRestPt, _bonusTimeText;
    Ref<Image> _coinIcon, _nextRewardIcon;
    Ref<Image> _bonusLine;                         // behind the text
    Ref<StageAnimation> _dayResult;
    Ref<EventRewardPopup> _rewardPopup;
    Ref<LegionRankingPopupObj> _rankingPopup;
    Ref<LegionLogPopupObj> _logPopup;
    Ref<LegionTeamAssignPopupObj> _teamAssignPopup;
    Ref<LegionBonusBaloonObj> _bonusBaloonObj;

    using Hold = std::pair<Counted::Hold, Counted::Hold>;
    Hold _arriving;                                // what changes before it stands there is seen to then
    LegionCommon::EventState _state;
    LegionCommon::TotalEventState _ground{};       // whose background it has
    DateTime _cachedDateTime;
    bool _requestUpdate = false;

    Hold hold();                                   // busy, and nothing leads away
    void OnUpdate() override;
    void updateInfo();
    void updateBonusTelop(DateTime now);
    void updateViewMode();
    void setupRewards();
    Routine updateState(bool isAppear);
    Routine showResults(Qm::WorkData::Result::Mode::Legion::GetEventData::GetEventDataWork results);
    Routine showDay(Qm::WorkData::Result::Mode::Legion::GetEventData::LastDailyResultWork day);
    Routine showFirstHelp();
    Routine showTeam();

    Routine OnMatchButtonClicked();
    Routine OnEntryButtonClicked();
    Routine OnRewardButtonClicked();
    Routine OnRankingButtonClicked();
    Routine OnLogButtonClicked();
    Routine OnBonusBaloonPopupOpen();
    void OnStoreButtonClicked();
    void OnHelpButtonClicked();
    void OnTeamInfoButtonClicked();                // no more than a sound yet, so no button leads here

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override;
    bool IsBusy() const override;
    void OnClickBackButton() override;
};
