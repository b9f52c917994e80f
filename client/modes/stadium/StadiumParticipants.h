// Who strikes a boss to which others were invited, the best first. Once it's beaten the player can support them.
#pragma once

#include "client/common/events/EventPopup.h"

namespace Qm::WorkData::Common::Rs2 { struct EventBattleParticipantWork; }
namespace engine { class Image; class ScrollView; class Text; }
class FollowMark;
class ImageSelecter;
class OtherUserView;

class RisingStadium2JoiniUserInfo : public Component {
    COMPONENT(RisingStadium2JoiniUserInfo, Component)

    Ref<OtherUserView> _user;
    Ref<ImageSelecter> _imgCrownIcon;                  // of the first three
    Ref<Image> _imgTreasureBoxIcon, _imgFollowIcon;
    Ref<Text> _txtRisingPoint;
    Ref<FollowMark> _objFollowButton;

public:
    struct Place { int ranking = 0; bool isFriendStadium = false, isClear = false; };
    void SetUserInfo(const Qm::WorkData::Common::Rs2::EventBattleParticipantWork& userData, Place place);
};

class RisingStadium2JoinUsersPopup : public EventPopup {
    COMPONENT(RisingStadium2JoinUsersPopup, EventPopup)

    Ref<RisingStadium2JoiniUserInfo> _objJoinUserInfoLoopItem;
    Ref<ScrollView> _list;
    Ref<Object> _objNobody;                            // says that there is none yet
    Ref<Object> _objUserRisingPoint;                   // the player's own points, once it's beaten
    Ref<Text> _txtUserRisingPoint, _txtUserRisingPointDetails, _txtJoinUsersNum;

    std::vector<Ref<Object>> _made;

    void fill();

public:
    Routine Show(std::uint64_t inviteId);              // asks the server, and lasts until the player has closed it
};
