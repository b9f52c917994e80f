// The rivals of the jewel duel: whoever is chosen is played, and a new list costs money.
#pragma once

#include "client/framework/scene/PlainScreen.h"

namespace Qm::WorkData::Common::Jd { struct EventRivalUserWork; }
namespace engine { class Button; class Image; class ParticleSystem; class ScrollView; class Text; }
class CardView;
class ImageSelecter;
class JDGemCaseObj;
class JDStandingObj;

class JDRivalTeamPlateObj : public Component {
    COMPONENT(JDRivalTeamPlateObj, Component)

    Ref<Text> _nameText, _pointText, _consumeGpText;
    Ref<Image> _emblemIcon, _leaguePlate, _leagueIcon;
    Ref<Object> _leagueHiddenIcon;                     // in place of the division
    Ref<ImageSelecter> _gemIcon;                       // the last one is for a jewel that nobody knows
    Ref<Object> _rainbowEffect;                        // its light
    Ref<CardView> _cardView;
    Ref<Object> _treasureBoxIconRoot;

    Callback<std::uint64_t> _onSelected;
    std::uint64_t _userId = 0;
    bool _hasTreasure = false;

    void OnPlateClicked() { _onSelected(_userId); }

public:
    void Setup(const Qm::WorkData::Common::Jd::EventRivalUserWork& rival, Callback<std::uint64_t> onSelected);
    void PlayTreasureIcon();
};

class JDRivalSelectBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(JDRivalSelectBaseObj, Component)

    Ref<JDStandingObj> _standing;
    Ref<JDGemCaseObj> _gemGauge;
    Ref<ScrollView> _scrollView;
    Ref<JDRivalTeamPlateObj> _plate;
    Ref<Button> _refleshButton;
    Ref<Text> _costText;
    Ref<Object> _treasureBoxAnimRoot;
    Ref<ParticleSystem> _treasureEffect;               // as long as it throws, the box is seen

    std::vector<Ref<JDRivalTeamPlateObj>> _plates;
    Running _treasure;

    void show();
    Routine showTreasure();
    Routine playTreasureSounds();
    Routine tellIfOver();
    Answer<bool> agreesToPay();
    Routine OnRefleshButtonClicked();
    Routine select(std::uint64_t userId);

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override;
    void OnClickBackButton() override;
};
