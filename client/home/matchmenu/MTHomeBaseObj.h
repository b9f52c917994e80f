// The body of the match menu. It fills the list anew from what the server has told, in a fixed order: what is open now, what
// always is, and at the end what has closed. Who taps an entry whose time has passed is told so, and gets a new list.
//
// The entries are made in MTModeEntries.cpp, MTEventEntries.cpp and MTSpecialEntries.cpp.
#pragma once

#include "client/home/matchmenu/MTDataManager.h"

#include <map>

namespace CSDEF::SP_MATCH { enum class CAT : std::int32_t; }
namespace engine { class Text; }

class MTListScrollViewObj;
class TransitionLeader;

class MTHomeBaseObj : public Component {
    COMPONENT(MTHomeBaseObj, Component)

    using CAT = CSDEF::SP_MATCH::CAT;

    enum class Group { OPEN, CLOSED };                 // the upper and the lower part of the list

    Ref<Text> _txtHeading;
    Ref<MTListScrollViewObj> _scrollView;

    Ref<TransitionLeader> _leader;
    Counted _busy;
    Counted::Hold _tap;                                // of the tap that has acted; it stays while the screen is left
    std::map<CAT, std::vector<std::uint32_t>> _openGroups;    // of special matches, when the list was made

    void OnClickBack();
    Routine UpdateObj(bool isDispLoad);
    Routine ChangeSchedule();

    void CreateAll();
    void CreateGeneral();
    void CreateSpecial();

    bool IsEnableClick() const;
    bool begin();                                      // a tap may act, and does
    void go(const char* scene);
    void goIf(bool isStillSo, const char* scene);      // else the list is too old
    void add(MTDataManager::Entry entry);
    Callback<std::uint32_t> tap(void (MTHomeBaseObj::*action)()) { return {this, [this, action](std::uint32_t) { if (begin()) (this->*action)(); }}; }

    void CreateCM();
    void CreateRtG(bool isOpenTime);
    void CreateEM();
    void CreateTM(Group group);
    void CreateFM();
    void CreateVSMode();
    void OnClickCRRegular();
    void OnClickCR2Event();
    void OnClickEM();
    void OnClickTM2Open(std::uint32_t tmId);
    void OnClickTMClose();
    void OnClickFM();
    void OnClickVSMode();
    Routine DispTMDialogHistory();

    void CreateEvents(Group group);

    void CreateSPAll();
    void CreateSPPresent(bool isEnable);
    void CreateSPGroup(CAT cat);                       // the skill or the guerrilla matches
    void OnClickSPAll();
    void OnClickSPGroup(CAT cat);
    void OnClickSPPresent(std::uint32_t matchId);

public:
    Routine Init();
};
