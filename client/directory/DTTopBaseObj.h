// The directory: the players of a club with their best cards, and from there all cards of one player.
#pragma once

#include "client/directory/DirectoryCards.h"
#include "client/framework/scene/PlainScreen.h"

namespace engine { class Button; class CanvasGroup; class Image; class InputField; class Text; }
class CellGrid;
class ClubColors;
class DTTopScrollObj;
class SeasonChooser;

class DTTopBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(DTTopBaseObj, Component)

    using MODE = DTDataManager::MODE;

    // The club
    Ref<Image> _imageClubEmblem, _imgTeamName;
    Ref<ClubColors> _clubColors;
    Ref<Text> _textClubName;
    Ref<SeasonChooser> _season;

    // What is listed, and how
    std::vector<Ref<Object>> _modeButtons;         // the marks on those of EJECT and POSSESS
    Ref<Object> _noPossessCheckBox, _noPossessCollider, _imageTopReverse, _imageOrder;
    Ref<Text> _textFirstRole, _textSort;
    Ref<InputField> _search;
    std::vector<Ref<Text>> _textFilters;

    // The two lists
    Ref<CanvasGroup> _canvasTopList, _canvasSamePlayerList;
    Ref<DTTopScrollObj> scroll;
    Ref<CellGrid> scrollSamePlayerList;
    Ref<Text> _textSamePlayer;
    Ref<Object> _noCard;

    DirectoryCards _cards;
    DirectoryCards::CardIds _ofPlayer;
    std::uint32_t _cardId = 0;                     // of the player whose cards are shown; 0: the club's page is
    std::map<MODE, bool> _isNoPossess;             // whether what the player never had is blacked out

    void OnDestroyed() override;
    void changeMode(MODE mode);
    void updateObj();                              // what is listed has changed
    void showTop();                                // and the club's page is seen again
    void showView();
    void showClub();
    void showSettings();
    void updateMaskCard();
    void showSamePlayer();
    void fillCell(Ref<Object> cell, int index);
    void onSeason(int step);
    bool choose(std::uint32_t division, std::uint32_t seasonId, std::uint32_t clubId);
    Routine selectMenu();
    Routine sortFilter();
    Routine showCard(std::uint32_t cardId, bool isOpen);

    void OnClickMode(int mode);
    void OnClickBlackOutNoPossess();
    void OnClickButtonClubName();
    void OnClickButtonChange();
    void OnClickOrder();
    void OnClickSortFilter();
    void OnClickSerach();
    void OnClickClear();
    void OnClickDetail(std::uint32_t cardId, bool isOpen);
    void OnClickButtonBackSamePlayer();

public:
    Answer<bool> Setup() override;
    void OnClickBackButton() override;
};
