// Zirizuz: where the player stands, and the ways to his next match, his three decks, ranking and rewards. Once the event is over it tells
// how it went.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/sets/RDCommon.h"

namespace engine { class Image; class ParticleSystem; class Text; }
class EventRankingPopup;
class EventResultPopup;
class EventRewardPopup;
class ImageSelecter;
class RDDeckSettingPopupObj;
class RDRankValueObj;

class RDTopBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RDTopBaseObj, Component)

    Ref<RDRankValueObj> _rankValueObj;
    Ref<Text> _pointValue, _setsValue, _determinationHasValue;
    Ref<Text> _pointRest, _setsRest;                   // what is missing to the next reward and the next box
    Ref<Image> _pointRewardIcon, _setsBoxIcon;
    Ref<Object> _setsBoxShine;                         // of a golden one
    Ref<Text> _limitText;
    Ref<Object> _limit;                                // all that tells of the time left
    Ref<Object> _disableObjRoot;                       // over the way to the matches, while there are none
    Ref<Text> _disableText;
    Ref<Object> _newSet, _runningSet;                  // on the way there
    std::vector<Ref<ImageSelecter>> _results;          // of the running one

    Ref<Image> _lastRankBackImage;                     // darkens all but the last rank
    Ref<ParticleSystem> _lastRankPS;

    Ref<RDDeckSettingPopupObj> _deckPopup;
    Ref<EventResultPopup> _lastResultPopup;
    Ref<EventRankingPopup> _rankingPopup;
    Ref<EventRewardPopup> _rewardPopup;

    EventCommon::State _state{};

    void updateInfo();
    void updateStart();
    void setupRestReward();
    void setupRewards();

    Routine enter();
    Answer<bool> getEventData();                       // false: the player is led away
    Routine showLastResult();
    Routine showLastRank();
    void darken(float part);

    enum class DeckCheckResult { Canceled, RequestedScene, Success };
    Answer<DeckCheckResult> invalidDeckCheckProc();    // of empty decks

    Routine OnNextButtonClicked();
    Routine OnDeckSettingButtonClicked();
    Routine OnRankingButtonClicked();
    Routine OnRewardButtonClicked();
    void OnHelpButtonClicked();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(enter()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;
};
