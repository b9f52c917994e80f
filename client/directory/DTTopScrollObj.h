// The page of a club: its players, each position under a heading of its own.
#pragma once

#include "client/directory/DirectoryCards.h"

namespace engine { class Image; class ScrollView; class Text; }
class DTTopElementObj;

// The players of one position.
class DTTopElementTabObj : public Component {
    COMPONENT(DTTopElementTabObj, Component)

    Ref<Image> _imgRole;
    Ref<Text> _txtRole;
    Ref<DTTopElementObj> element;                  // that all are copies of

public:
    void SetTag(CSDEF::CARD::ROLE4 role);
    Ref<DTTopElementObj> Add();
};

class DTTopScrollObj : public Component {
    COMPONENT(DTTopScrollObj, Component)

    Ref<ScrollView> _scrollRectEx;
    Ref<DTTopElementTabObj> elementTab;            // that all are copies of
    Ref<Object> _none;                             // shown if there is nobody

    std::vector<Ref<Object>> _tabs;
    std::vector<Ref<DTTopElementObj>> _elements;

public:
    void InitForTop(const DirectoryCards::CardIds& cards, Callback<std::uint32_t, bool> callbackOnClick);    // by position
    void UpdateMask(const std::set<std::uint32_t>* openPlayers);    // without any list all are open
};
