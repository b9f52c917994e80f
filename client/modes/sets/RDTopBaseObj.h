// Zirizuz: where the player stands, and the ways to his next match, his three decks, ranking and rewards. Once the event is over it tells
// how it went.
#pragma once

#include "client/modes/common/EventTop.h"
#include "client/modes/sets/RDCommon.h"

namespace engine { class Image; class ParticleSystem; class Text; }
class ImageSelecter;
class RDDeckSettingPopupObj;
class RDRankValueObj;

class RDTopBaseObj : public EventTop {
    COMPONENT(RDTopBaseObj, EventTop)

    Ref<RDRankValueObj> _rankValueObj;
    Ref<Text> _pointValue, _setsValue, _determinationHasValue;
    Ref<Text> _pointRest, _setsRest;                   // what is missing to the next reward and the next box
    Ref<Image> _pointRewardIcon, _setsBoxIcon;
    Ref<Object> _setsBoxShine;                         // of a golden one
    Ref<Object> _newSet, _runningSet;                  // on the way there
    std::vector<Ref<ImageSelecter>> _results;          // of the running one

    Ref<Image> _lastRankBackImage;                     // darkens all but the last rank
    Ref<ParticleSystem> _lastRankPS;

    Ref<RDDeckSettingPopupObj> _deckPopup;

    void updateStart();
    void setupRestReward();
    void setupRewards();

    void darken(float part);

    enum class DeckCheckResult { Canceled, RequestedScene, Success };
    Answer<DeckCheckResult> invalidDeckCheckProc();    // of empty decks

    Routine OnNextButtonClicked();
    Routine OnDeckSettingButtonClicked();

    const char* helpPage() const override { return RDCommon::HELP_URL; }
    EventCommon::Days days() const override { return RDCommon::GetEventDays(); }
    Standing standing() const override;
    Qm::Net::RequestData askForData() const override;
    Qm::Net::RequestData askForRanking() const override;
    LastResult lastResult() const override;
    EventCommon::Ranking ranking() const override;
    void showInfo() override;
    void onEventData() override;
    Routine showLastRank(std::uint32_t rank) override;

public:
    Answer<bool> Setup() override;
};
