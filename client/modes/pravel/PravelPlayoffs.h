// Who still comes up from the second division: the tree of the play-offs, and a round with its matches and what they mean.
#pragma once

#include "client/modes/pravel/DisplaySecMatchBinder.h"

namespace engine { class CanvasGroup; class Image; class Text; }
class ImageSelecter;
class ObjectSelecter;

class PravelPlayoffTree : public Component {
    COMPONENT(PravelPlayoffTree, Component)

public:
    enum class Line { EMPTY, ENTRY, HOME_WIN, AWAY_WIN };      // entry: it's known who meets there

    // Both matches of the first round, that of the second one, and the last one. A line is drawn the other way round where the club on the
    // right plays at home.
    using Lines = std::array<Line, 4>;
    static Lines LinesOf(std::uint32_t displaySec);

    void Show(std::uint32_t displaySec);

private:
    std::vector<Ref<ObjectSelecter>> _lines;
    std::vector<Ref<Image>> _emblems;              // third, sixth, fourth, fifth, and the sixteenth of the first division
    std::vector<Ref<ImageSelecter>> _marks;        // in their place until it's known who they are
    std::vector<Ref<CanvasGroup>> _slots;
};

class PravelPlayoffDetailItem : public Component {
    COMPONENT(PravelPlayoffDetailItem, Component)

    Ref<Image> _imgEmblem;
    Ref<ImageSelecter> _mark;
    Ref<Text> _txtUserName, _txtScore, _txtMemo;
    Ref<Object> _objHighLight;
    std::uint64_t _userId = 0;

    void OnClickShowDeck();

public:
    struct Texts { const char *name, *win; CSDEF::PRAVEL::DIV mark; };     // who will play there, and where a win leads
    void Show(const PravelDataManager::Match& match, bool isHome, const Texts& texts, std::uint32_t entryClubId);
};

class PravelPlayoffDetail : public Component {
    COMPONENT(PravelPlayoffDetail, Component)

    std::vector<Ref<PravelPlayoffDetailItem>> _items;          // two for each match

public:
    void Show(std::uint32_t displaySec, std::uint32_t entryClubId);
};
