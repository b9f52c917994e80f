// The special matches of one kind: which groups are open, and the difficulties of one of them.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/sp_match/SPMatchRows.h"

class SPMatchDifficultPage;

namespace engine { class CanvasGroup; class ScrollView; }

class SPMatchBaseObj : public Component, public Qm::PlainBody, public SPMatchPage {
    COMPONENT(SPMatchBaseObj, Component)

    Ref<CanvasGroup> _cvgTop;                      // unseen while a page is made
    Ref<Object> _objFirstView, _objItemNum;
    Ref<SPMatchDifficultPage> _objSecondView;
    Ref<Text> _txtTitle, _txtItemNum;
    Ref<ScrollView> _scrFirst;
    Ref<SPMatchInfo> _objLoopItemFirst;
    Ref<StageAnimation> _objOpenItemAnime;

    std::vector<Ref<SPMatchInfo>> _groups;

    Routine init(std::uint32_t animeTargetId = 0); // the group that was unlocked just now, which still looks as before
    Routine initDifficult(std::uint32_t groupId);
    void showPage(bool isFirst);
    void flicker();
    Routine resetTapButtons();
    Routine firstExplainProc();
    void onClickSpMatch(Ref<SPMatchInfo> row);
    void onClickSelectMatch(std::uint32_t matchId);

    // A key opens a group: SPMatchUnlock.cpp.
    Routine doConfirm(std::uint32_t groupId);
    Routine startOpenAnime(std::uint32_t groupId);
    void onKeyStage(const std::string& stage);

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override;
    void OnClickBackButton() override;
    void OnClickItemList();
};
