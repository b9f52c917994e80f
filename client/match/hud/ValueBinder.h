// Fills texts and pictures of the display by the names of their objects: a text named "_AwayTeamName" shows the name of the
// away team, "_Time" the clock, which goes on. README.md lists the names.
//
//     ValueBinder& binder = MatchPanelMan::Binder();
//     binder.ResetAllTarget();
//     binder.SetTargetPlayer(scorer);                 // targets are shared: set them right before binding
//     binder.BindValue(caption);
#pragma once

#include "client/match/playback/MatchEventMan.h"

namespace engine {
class Image;
class Sprite;
class Text;
}

namespace match::panel {

struct TimeStrings {
    std::string Time, AdditionalTime, ClampedTimeMin, ClampedTimeSec;
    static TimeStrings Of(defines::MatchHalf half, int seconds);    // since the half began
};

class ValueBinder {
public:
    ValueBinder();                                     // without the match's data names stay as they are drawn

    bool RoledName = false;                            // accounts are named with their player's role

    void ResetAllTarget();
    void SetTargetTeam(defines::Side side) { _team = side; }
    void SetTargetTeam(defines::TeamTarget team);
    void SetTargetPlayer(PlayerID player) { _player = player; }
    void SetTargetStamp(UserID user, StampID stamp);   // and the player of that user, if he has only one
    void SetTargetExcitementPoint(int point) { _excitementPoint = point; }
    void SetTargetNumber(int number) { _number = number; }
    void SetTargetImage(std::shared_ptr<Sprite> image) { _image = std::move(image); }
    void SetTargetIndex(std::size_t index) { _index = index; }    // which of the words in a name counts

    void BindValue(Ref<Object> root);
    void UnbindValue(Ref<Object> root);                // its texts no longer follow

private:
    enum Live { TIME, ADDITIONAL_TIME, MINUTES, SECONDS, HOME_SCORE, AWAY_SCORE, LIVE_COUNT };
    struct Slot {
        std::string text;
        std::vector<Ref<Text>> labels;
    };

    bool bindText(Ref<Text> text, const std::string& name);
    void bindImage(Ref<Image> image, const std::string& name);
    void set(Live slot, std::string text);
    void setTime(defines::MatchHalf half, int seconds);

    std::array<Slot, LIVE_COUNT> _live;
    defines::Side _team = defines::Side::Home;
    PlayerID _player;
    StampID _stamp;
    std::string _teamOwner;                            // who has sent it, if all of a team are his
    int _excitementPoint = 0, _number = 0;
    std::size_t _index = 0;
    std::shared_ptr<Sprite> _image;
    std::vector<HubEvent<>::Hold> _heard;
};

}    // namespace match::panel
