// Both entries to the battles between friends: the first one with all ways, and the one to the rooms. Each has the player's coins and what
// the first matches against others bring.
#pragma once

#include "client/framework/scene/PlainScreen.h"

namespace engine { class Image; class Text; }
class EventRewardPopup;

class FriendEntry : public Component, public Qm::PlainBody {
    COMPONENT(FriendEntry, Component)

    Ref<Object> _ObjMask, _ObjItemNext;            // the first one if nothing more is to come
    Ref<Text> _TextCoinNum, _TextItemNum, _TextBonusNum;
    Ref<Image> _imgCoin, _imgItem;
    Ref<EventRewardPopup> _DialogReward;

    void OnClickButtonCoinStore();
    Routine OnClickButtonReward();

protected:
    void goAhead(const char* scene);

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override;
    void OnClickBackButton() override;
};

class FBTopBaseObj : public FriendEntry {
    COMPONENT(FBTopBaseObj, FriendEntry)

    void OnClickMatching();
    void OnClickFollowMatch();
};

class FBHomeBaseObj : public FriendEntry {
    COMPONENT(FBHomeBaseObj, FriendEntry)

    Routine OnClickButtonInvite();
    void OnClickButtonEntry();
    void OnClickButtonSearch();
};
