// Who comes on and who goes off, who was booked, who is hurt: as cards during a scene, or as lines while play goes on.
#pragma once

#include "client/match/hud/cards/PlayerCard.h"
#include "client/match/playback/MatchStats.h"

namespace engine {
class Image;
class Text;
}

namespace match::panel {

ENUM(NoticeType, Unknown, Out, In, YellowCard, YellowCard2, RedCard, Injury)

struct Notice {
    match::PlayerID PlayerID;
    NoticeType Type{};
    match::PlayerID Leaving = {};                      // whose place he takes
};

std::vector<Notice> NoticesOf(const std::vector<stats::MatchMemberChange>& changes);
std::vector<Notice> NoticesOf(const std::vector<stats::MatchFoulCard>& cards);
std::vector<Notice> NoticesOf(const std::vector<stats::MatchInjury>& injuries);

// One after the other, each for an equal part of a scene.
class MatchPanelMemberChangeComponent : public Component {
    COMPONENT(MatchPanelMemberChangeComponent, Component)

    PlayerCard _card;
    Ref<Object> OurTeamCardAnchor, TheirTeamCardAnchor;
    Ref<Image> Emblem;
    Ref<Object> EmblemInfo, MemberChangeInfo, FoulInfo;    // groups: always, of a change, of all others
    Ref<Text> InPlayerNumber, InPlayerName, OutPlayerNumber, OutPlayerName, FoulPlayerNumber, FoulPlayerName;
    Ref<Text> FoulCaused;                              // a sign in its colour
    Color RedCardColor, YellowCard2Color, YellowCardColor, InjuryColor;

    void OnStart() override;
    void OnUpdate() override;
    void show(const Notice& notice);

    Ref<model3d::Card3DComponent> _shownCard;
    double _startTime = 0;
    int _shown = -1;
    bool _isPictured = false;

public:
    std::vector<Notice> Notices;
    double DemoLength = std::numeric_limits<double>::max();    // seconds of play; else it stays
    bool ShowCard = false;
};

// The same in a line each, in the list of those that wait for their turn.
class MatchPanelMemberChangePanelComponent : public Component {
    COMPONENT(MatchPanelMemberChangePanelComponent, Component)

public:
    struct Icon {
        std::string Char;
        engine::Color Color{0, 0, 0, 0};
        RECORD(Char, Color)
    };

private:
    Ref<Object> Plate;                                 // as it stands for our team; for the other one at the other side
    Ref<Text> TeamNameText, PlayerNumberText, PlayerNameText, IconText;
    Icon InIcon, OutIcon, YellowCardIcon, YellowCard2Icon, RedCardIcon, InjuryIcon;
    float ShowTime = 1.6f;                             // seconds of play, for each line

    void OnStart() override { Start(showAll()); }
    Routine showAll();
    Icon iconOf(NoticeType type) const;

    std::vector<Notice> _lines;

public:
    void PushInfo(const std::vector<Notice>& notices);
};

}    // namespace match::panel
