// The drawer of the lobby, in which a member looks for another card of his for the place that he has. It tells the lobby when it begins to
// open or close, and which card was decided on.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Card.h"
#include "engine/data/Geometry.h"

#include <map>

namespace engine { class Image; class Text; }
class CardView;
class SnapScrollRect;

class TBnxLobbyReserveIcon : public Component {
    COMPONENT(TBnxLobbyReserveIcon, Component)

    Ref<Image> _cardBase;
    Ref<CardView> _cardView;
    Ref<Text> _levelText, _totalText;
    Ref<Object> _selectFrame;

public:
    void Setup(std::uint64_t userCardId, Color color, std::uint32_t level, std::uint32_t total);
    void SetSelected(bool on) { _selectFrame->SetActive(on); }
};

class TBnxLobbyCardSelect : public Component {
    COMPONENT(TBnxLobbyCardSelect, Component)

public:
    class ICardChange {
    public:
        virtual void OnCardChange(std::uint64_t userCardId) = 0;
        virtual void OnCardExchangeState(bool isExchange) = 0;
        virtual std::uint64_t RequestUserCardId() const = 0;       // that he has, or wants to have
    };

    // The cards that can play there, best suited first, and the one that he has.
    static std::vector<std::uint64_t> CardsFor(CSDEF::CARD::ROLE role, std::uint64_t userCardId);

    void Setup(Ref<ICardChange> lobby, CSDEF::CARD::ROLE role);
    void Open();
    void Close();
    void Lock();                                   // no other card can be chosen any more
    bool IsOpen() const { return _isOpen; }

private:
    static constexpr std::size_t PAGE_ICON_NUM = 12;

    Ref<Object> _maskPanel, _arrow;
    Ref<Object> _page;                             // a dozen cards
    Ref<TBnxLobbyReserveIcon> _icon;
    Ref<Image> _header;                            // in the colour of the position
    Ref<Text> _headerText;
    Ref<Object> _sidebar;                          // ways from page to page, if there are several
    Ref<Text> _nowPageText, _maxPageText;
    Ref<SnapScrollRect> _scrollView;

    Ref<ICardChange> _lobby;
    std::map<std::uint64_t, Ref<TBnxLobbyReserveIcon>> _icons;
    std::uint64_t _selectUserCardId = 0;
    bool _isOpen = false, _isBusy = false, _isLocked = false;

    void OnCreated() override;
    void place(float rate);                        // 0 is open
    void slide(bool isOpening);
    void onSlid();
    void mark(std::uint64_t userCardId);
    void showPage(int page) const;

    void OnTabClicked();
    void OnCloseButtonClicked();
    void OnDecideButtonClicked();
    void OnPageButtonClicked(int step);
};
