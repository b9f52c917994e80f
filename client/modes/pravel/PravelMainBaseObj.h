// The main screen of the mirrored season: a matchday with the own match on top and a piece of the table beside it, the whole table, or the
// play-offs. Who comes back from a replay or a deck finds the same place.
#pragma once

#include "client/common/widgets/buttons/TapGuard.h"
#include "client/framework/dialog/WindowPopup.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/modes/pravel/DisplaySecMatchBinder.h"

namespace engine { class Image; class Text; }
class EventRewardPopup;
class PravelMatchList;
class PravelPlayoffDetail;
class PravelPlayoffTree;
class PravelQuickRanking;
class PravelRanking;
class PravelSecSelector;

// Which division, or the play-offs.
class PravelDivisionListDialog : public WindowPopup {
    COMPONENT(PravelDivisionListDialog, WindowPopup)

    std::vector<Ref<Object>> _cursors;
    CSDEF::PRAVEL::DIV _chosen{};

    void OnClickDivision(int division);

public:
    Answer<CSDEF::PRAVEL::DIV> Choose(CSDEF::PRAVEL::DIV current);         // NONE: it stays
};

class PravelMainBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(PravelMainBaseObj, Component)

    using DIV = CSDEF::PRAVEL::DIV;

    Ref<Text> _txtOpenDate, _txtDivision, _txtUserName, _txtRank;
    Ref<Image> _imgEmblem;
    Ref<PravelSecSelector> _secSelector;
    Ref<PravelMatchList> _matchList;
    Ref<PravelQuickRanking> _quickRanking;
    Ref<PravelPlayoffTree> _playoffTree;
    Ref<PravelRanking> _ranking;
    Ref<PravelPlayoffDetail> _playoffDetail;
    Ref<Object> _matches, _side, _sideTab;         // of the matches: the list, the table beside it, and what brings that back
    Ref<PravelDivisionListDialog> _divisionList;
    Ref<EventRewardPopup> _rewards;

    TapGuard _buttons{0.5};
    bool _isOpenRank = true, _withRank = false;
    DIV _rewardDiv = DIV::P1;
    int _turned = 0;                               // to a later matchday, or to an earlier one: -1
    bool _isYellSent = false;

    bool take(const char* sound);                  // false: the button before was tapped just now
    void select(DIV div, std::uint32_t displaySec);
    void onSec(std::uint32_t displaySec);
    Routine buildLayout();
    void fill();
    void showSide(bool isMoving);
    void showRewards(int page);

    Routine chooseDivision();
    Routine playReplay(PravelDataManager::Match match);
    Routine showDeck(std::uint64_t userId);
    Routine sendYell(PravelDataManager::Match match);
    Routine getReward();

    void OnButtonRank();
    void OnButtonDivision();
    void OnButtonReward();
    void OnButtonRewardDivision();
    void OnButtonHelp();
    void OnButtonReload();
    void OnButtonSide();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override;
    void OnClickBackButton() override;

    void OnButtonReplay(const PravelDataManager::Match& match);
    void OnButtonShowDeck(std::uint64_t userId);
    void OnButtonSendYell(const PravelDataManager::Match& match);
};
