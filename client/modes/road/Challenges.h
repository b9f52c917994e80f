// What the opponents on the first road ask for besides a win: up to three challenges with a reward each, and another reward for who has
// met them all.
#pragma once

#include "client/common/events/EventPopup.h"

#include <map>

namespace Qm::WorkData::Mode::Cm { struct SecWork; }
namespace engine { class Image; class Text; }

// A challenge, or the reward for all of them.
class CMHomeChallengeItemData : public Component {
    COMPONENT(CMHomeChallengeItemData, Component)

    Ref<Text> _txtChallengeName, _txtItemName;
    Ref<Image> _imgItemIcon;
    Ref<Object> _imgGetStar, _imgGetBg;                // it's met, its reward is taken

public:
    void Setup(const std::string& name, std::uint32_t rewardId, bool isMet);
    void SetStar(bool on);
    void SetTaken(bool on);
    Ref<Object> Star() const { return _imgGetStar; }
    Ref<Object> Plate() const { return _imgGetBg; }
};

class ChallengeList : public Component {
    COMPONENT(ChallengeList, Component)

    Ref<CMHomeChallengeItemData> _line, _complete;
    std::map<std::uint32_t, Ref<CMHomeChallengeItemData>> _lines;    // by their numbers

public:
    void Setup(const Qm::WorkData::Mode::Cm::SecWork& section);
    Ref<CMHomeChallengeItemData> Line(std::uint32_t number) const;    // none if there isn't such a challenge
    Ref<CMHomeChallengeItemData> Complete() const { return _complete; }
};

// Over the list of opponents.
class ChallengePopup : public EventPopup {
    COMPONENT(ChallengePopup, EventPopup)

    Ref<ChallengeList> _list;

public:
    void Show(const Qm::WorkData::Mode::Cm::SecWork& section);
    void OnBackKeyRecieved() override;                 // leaves the screen, as without the window
};
