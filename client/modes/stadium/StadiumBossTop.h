// A boss, and how to attack it: for one BP, for five or with an item. Whoever has met it can invite others.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/stadium/Stadium.h"
#include "client/workdata/nodes/Rs2.h"

namespace engine { class Button; class Image; class Text; }
class RisingStadium2BossInfo;
class RisingStadium2EventCardPopup;
class RisingStadium2JoinUsersPopup;

// One of the three ways to attack.
class StadiumAttack : public Component {
    COMPONENT(StadiumAttack, Component)

    Ref<Text> _txtRate, _txtPower, _txtUse;
    Ref<Button> _btnUse;

public:
    void Show(std::uint64_t power, float rate, std::uint32_t cost);
    void ShowPayable(bool isPayable);
    void SetInteractable(bool on);
};

class RisingStadium2BossTopBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RisingStadium2BossTopBaseObj, Component)

    Ref<RisingStadium2BossInfo> _boss;
    Ref<Text> _txtBossRate;                            // what the boss's kind makes of each attack
    Ref<Text> _txtOwner;                               // whose boss it is, unless it's the player's own
    std::vector<Ref<StadiumAttack>> _attacks;          // as in ATTACKS
    Ref<Text> _txtNextDmg, _txtItemNum, _txtBpTime;
    std::vector<Ref<Object>> _objBpIcons;

    Ref<Object> _objInvitation;
    Ref<Button> _btnInviteUsers, _btnJoinUsers;
    Ref<Text> _txtInviteUsers, _txtInviteItemNum;
    Ref<RisingStadium2EventCardPopup> _eventCardPopup;
    Ref<RisingStadium2JoinUsersPopup> _joinUsersPopup;

    Stadium::Boss _info;                               // kept, as one of somebody else is in a single reply only
    std::optional<std::uint32_t> _prevBp;

    enum class INVITE_STATE { NOT_INVITE, FOLLOWER, ALL_USER };
    INVITE_STATE inviteState() const;

    void OnUpdate() override;
    void showAttacks();
    void UpdateInviteButton();
    Answer<bool> canPay(int attack);
    Answer<std::optional<bool>> chooseWhom();          // everybody, or those who support the player; none: nobody
    Answer<bool> ask(std::string titleId, std::string messageId);

    Routine OnClickGoBattle(int attack);
    Routine OnClickRetire();
    Routine OnClickInviteUsers();
    Routine OnClickJoinUsers();
    Routine OnClickSpecialCard();

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnClickBackButton() override;
};
