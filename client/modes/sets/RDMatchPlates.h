// A set at a glance: both teams, and for each of its matches the two captains with what came of it. All slide in from the sides.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Match.h"

namespace Qm::WorkData::Common::Rd { struct EventRivalUserWork; }
namespace engine { class Image; class ParticleSystem; class Text; }
class CardView;
class ImageSelecter;
class TweenManager;

using RDRival = Qm::WorkData::Common::Rd::EventRivalUserWork;

// What belongs to the player comes from the left, what belongs to his rival from the right.
Routine SlideIn(std::vector<Ref<Object>> sides);

// In pairs the player comes first, then his rival.
class RDMatchTeamPlateObj : public Component {
    COMPONENT(RDMatchTeamPlateObj, Component)

    std::vector<Ref<Object>> _teams;
    std::vector<Ref<Image>> _emblemIcons;
    std::vector<Ref<Text>> _textNames;
    Ref<TweenManager> _vsIcon;                         // appears between them

    std::array<std::uint32_t, 2> _emblemIds{};

public:
    void Setup(const RDRival& rival);
    Routine FrameIn();
};

class RDMatchOrderPlateObj : public Component {
    COMPONENT(RDMatchOrderPlateObj, Component)

    int _order = 0;                                    // which match
    std::vector<Ref<Object>> _sides;
    std::vector<Ref<CardView>> _cardIcons;
    std::vector<Ref<ImageSelecter>> _matchResultIcons; // won, lost
    Ref<ImageSelecter> _deckIcon;
    Ref<Object> _tokkoIcon;                            // a card of the deck has a special bonus
    Ref<Object> _formationIcon;                        // the rival's deck can be looked at
    Ref<TweenManager> _orderIcon;
    Ref<ParticleSystem> _ps;

    int _loading = 0;                                  // pictures of cards

    void show(CSDEF::MATCH::RESULT result);
    Routine beat();

public:
    void Setup(const RDRival& rival, CSDEF::MATCH::RESULT result, bool isSelect);
    Routine FrameIn();
    Routine SetMatchResult(CSDEF::MATCH::RESULT result);    // as it is told
    void StartHeartbeat();                             // it's the next one
};

// Marks the match that is shown as a whole.
class RDAttentionIconObj : public Component {
    COMPONENT(RDAttentionIconObj, Component)

    Ref<TweenManager> _attentionTween, _heartBeatTween;

public:
    void Hide() { Owner()->SetActive(false); }
    void StartHeartBeat();
    Routine StartAttention();                          // it comes in
};
