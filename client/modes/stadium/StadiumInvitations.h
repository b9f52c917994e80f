// The bosses to which others have invited the player: those that he strikes already, and those that wait for him.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/workdata/nodes/Rs2.h"

namespace engine { class Button; class Image; class Text; }
class RisingStadium2BossInfo;

class RisingStadium2JoinStagiumInfo : public Component {
    COMPONENT(RisingStadium2JoinStagiumInfo, Component)

    Ref<RisingStadium2BossInfo> _bossInfo;
    Ref<Text> _txtTeamName, _txtJoiningNum;
    Ref<Image> _imgEmblemIcon, _imgFollowIcon;

public:
    void SetStadiumParam(const Qm::WorkData::Common::Rs2::EventBattleWork& battle, const Qm::WorkData::Common::OtherUserWork& user, std::uint32_t joinUserNum);
};

class RisingStadium2InviteMenuBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RisingStadium2InviteMenuBaseObj, Component)

    static constexpr double UPDATE_BUTTON_ENABLED_TIME = 30;       // seconds after an update

    std::vector<Ref<Object>> _objJoinStadiumParents;   // as many as one may join
    Ref<Object> _objFollowerStadiumLoopTop, _objNotFollowerInvite;
    Ref<RisingStadium2JoinStagiumInfo> _row;
    Ref<Button> _btnUpdateInvite, _btnSearch;

    std::vector<Ref<Object>> _made;

    Answer<bool> load();                               // false: the matches are over
    void show();
    Ref<Button> add(Ref<Object> place, const auto& invitation, const Qm::WorkData::Common::Rs2::EventBattleWork& battle);
    Routine unlockUpdate();

    Routine onClickStadium(std::uint64_t inviteId, bool isBeaten);
    Routine OnClickUpdateInviteList();
    Routine OnClickSearchInviteStadium();

public:
    Answer<bool> Setup() override { return load(); }
    bool HasFooter() const override { return false; }
    void OnClickBackButton() override;
};
