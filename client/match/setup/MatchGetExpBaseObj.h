// What a match has taught: first the player, then the cards, and then each tactical formation.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/workdata/nodes/User.h"

namespace engine { class Image; class Text; }
class ButtonSpriteChanger;
class CommonCampaignInfo;
class MatchGetExpGaugePlayerObj;
class MatchGetExpGaugeUserObj;
class MatchGetExpLevelUpPopObj;

class MatchGetExpBaseObj : public Component, public Qm::IBackKeyMessage {
    COMPONENT(MatchGetExpBaseObj, Component)

    using User = Qm::WorkData::User::UserWork;

    Ref<Text> _txtResult, _txtScore, _txtShootout;
    std::vector<Ref<Image>> _emblems;              // left and right
    Ref<MatchGetExpGaugeUserObj> _gaugeUser;
    Ref<MatchGetExpGaugePlayerObj> _gaugePlayer;
    Ref<MatchGetExpLevelUpPopObj> _levelUpPop;
    Ref<Text> _simpleText;                         // in place of the cards after a set of matches
    Ref<Object> _nextButton;
    Ref<ButtonSpriteChanger> _nextButtonLook;
    Ref<CommonCampaignInfo> _campaign;

    User _before, _after;
    std::vector<std::uint32_t> _formationIds;
    std::size_t _formationIndex = 0;               // that is shown next
    Counted _busy;
    bool _isLeaving = false;

    void showResult();
    void showCampaigns();
    Routine OnClickButtonNext();

public:
    void Setup();
    Routine Play();
    void OnBackKeyRecieved() override { if (_nextButton->IsActive()) Start(OnClickButtonNext()); }
};
