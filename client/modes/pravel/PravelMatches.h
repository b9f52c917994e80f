// A matchday of the mirrored season: the own match in a large card on top, all others below.
#pragma once

#include "client/modes/pravel/DisplaySecMatchBinder.h"

namespace engine { class Button; class Image; class ScrollView; class Text; }
class ImageSelecter;
class ObjectSelecter;

// One side of a match. Before it's known who plays, it tells which place leads there.
class PravelClubStatus : public Component {
    COMPONENT(PravelClubStatus, Component)

    std::vector<Ref<Image>> _emblems;              // the large card has its reflection, too
    Ref<ImageSelecter> _mark;                      // of the division
    Ref<Text> _txtName, _txtRank, _txtYellLv;

public:
    void Set(const PravelDataManager::Match::MatchUser& user, std::uint32_t rank, CSDEF::PRAVEL::DIV mark, const std::string& memo);
    void Jump(double delay);                       // for joy
};

class PravelMatchItem : public Component {
    COMPONENT(PravelMatchItem, Component)

    Ref<Text> _txtLabel, _txtScore;
    Ref<PravelClubStatus> _home, _away;
    Ref<Object> _yellGauge, _knob, _heart;
    std::vector<Ref<ObjectSelecter>> _states;      // what is seen before, during and after the match
    Ref<Button> _btnSendYell;
    PravelDataManager::Match _match;

    void setHomePart(float part);
    void OnClickReplay();
    void OnClickSendYell();

public:
    struct Ranks { std::uint32_t home, away; };    // before the match, as long as it isn't over
    void Show(const PravelDataManager::Match& match, int index, const std::string& label, Ranks before);

    static constexpr double CHEERING = 1.1;        // seconds
    void Cheer(std::uint32_t clubId);              // the player's cheers fly to the gauge, which leans as is known now
};

class PravelMatchList : public Component {
    COMPONENT(PravelMatchList, Component)

    Ref<Text> _txtTitle;
    Ref<ScrollView> _list;
    Ref<PravelMatchItem> _favorite, _item;         // that the cards are copies of
    Ref<PravelMatchItem> _own;                     // the card, if the player's club plays

public:
    void Show(CSDEF::PRAVEL::DIV div, std::uint32_t displaySec, std::uint32_t entryClubId);
    void SlideIn(int from);                        // -1: from the left
    void Cheer(std::uint32_t clubId) { if (_own) _own->Cheer(clubId); }
};
