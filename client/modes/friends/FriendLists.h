// Other users whom the player can play, as lists: those whose rooms are open to him, and those whom he follows, with what their teams are
// worth. Each search asks the server anew.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/profile/supporters/SupportWindowUserPlate.h"

namespace Qm::WorkData::Result::StartMatch { struct MatchTeamWork; }
namespace engine { class ScrollView; }

class FriendList : public Component, public Qm::PlainBody, public SupportWindowUserPlate::ISupportWindowPlateNotify {
    COMPONENT(FriendList, Component)

    Ref<ScrollView> _list;
    Ref<Object> _row, _nobody;                     // for each user; in place of them all
    std::vector<Ref<Object>> _rows;

protected:
    struct Entry {
        Qm::WorkData::Common::OtherUserWork user;
        std::string power = {};                    // of his team, if the row shows it
    };
    virtual Answer<bool> ask() = 0;                // the server. False: it couldn't be
    virtual std::vector<Entry> found() = 0;        // what it has said
    virtual Routine play(std::uint64_t userId) = 0;

    Answer<bool> search();

private:
    std::vector<Entry> _entries;                   // of the last answer

public:
    Answer<bool> Setup() override { return search(); }
    void OnPlateButtonClickedNotify(std::uint64_t userId) override;
};

class FBRoomListBaseObj : public FriendList {
    COMPONENT(FBRoomListBaseObj, FriendList)

    Answer<bool> ask() override;
    std::vector<Entry> found() override;
    Routine play(std::uint64_t userId) override;
    Routine OnClickButtonSearch();

public:
    bool HasFooter() const override { return false; }
    void OnClickBackButton() override;
};

class FBFollowMatchBaseObj : public FriendList {
    COMPONENT(FBFollowMatchBaseObj, FriendList)

    bool _isAscendingOrder = false;

    Answer<bool> ask() override;
    std::vector<Entry> found() override;
    Routine play(std::uint64_t userId) override;

public:
    enum class SortFilter { TeamTotalPower, UserLevel, LoginTime, FavoriteClub, UserName, FollowOrder };

    void OnAppearSceneEnd() override;
    void OnClickBackButton() override;

    // The cards of a team as if no position mattered, with its team skills. Without cards it is worth nothing.
    static std::uint32_t GetDeckParam(const Qm::WorkData::Result::StartMatch::MatchTeamWork& team);
};
