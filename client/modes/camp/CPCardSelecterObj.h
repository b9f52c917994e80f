// Cards to choose one from, twelve a page. The pages are a ring, of which three are there at any time: the one that is seen, and those
// beside it.
#pragma once

#include "client/common/widgets/buttons/TouchEx.h"

namespace engine { class Image; class Text; }
class CardView;
class SnapScrollRect;

class CPCardSelectIcon : public Component {
    COMPONENT(CPCardSelectIcon, Component)

    Ref<Image> _baseImage;
    Ref<Object> _selectFrame;
    Ref<CardView> _cardView;
    Ref<Text> _infoText;

    std::uint64_t _userCardId = 0;

public:
    void Setup(std::uint64_t userCardId, bool tellsLevel);         // or else the grade; 0: none
    std::uint64_t UserCardId() const { return _userCardId; }
    void SetSelected(bool on) { _selectFrame->SetActive(on); }
};

class CPCardSelecterObj : public Component, public TouchEx::IClickMessage, public TouchEx::ILongTouchMessage {
    COMPONENT(CPCardSelecterObj, Component)

    Ref<SnapScrollRect> _scrollRect;
    std::vector<Ref<Object>> _pages;               // left, middle, right
    Ref<CPCardSelectIcon> _iconBlueprint;
    Ref<Object> _sideBar;                          // with which pages are turned
    Ref<Text> _titleText, _pageText;

    std::vector<Ref<CPCardSelectIcon>> _icons;     // of all three pages
    std::vector<std::uint64_t> _userCardIds;
    std::uint64_t _selectUserCardId = 0;
    int _nowPageNo = 0;
    bool _tellsLevel = false, _isOpen = false;

    void OnCreated() override;
    void fillPages();
    void select();
    void onPageChanged(int page);
    void OnPageButtonClicked(int page);            // 0 before, 2 after this one
    void OnClicked(Ref<Object> sender) override;
    void OnLongTouched(Ref<Object> sender) override;

public:
    class IEventNotify {
    public:
        virtual void OnSelectCardChanged(std::uint64_t userCardId) = 0;
        virtual void OnDetailCardRequest(std::uint64_t userCardId) = 0;
    };
    Ref<Object> NotifyTarget;

    void Open(std::vector<std::uint64_t> userCardIds, bool tellsLevel);    // the first one is chosen
    void SetTouchable(bool on) { _isOpen = on; }
    std::uint64_t UserCardId() const { return _selectUserCardId; }         // 0: there is none
};
