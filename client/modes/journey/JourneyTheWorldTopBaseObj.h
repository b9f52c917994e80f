// The journey around the world: maps to swipe through, with the player on them, the stages that open there, and the passport. What the last
// match has opened is shown first.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/journey/JourneyTheWorldDataManager.h"

namespace engine { class Button; class Image; class Text; }
class EventRewardPopup;
class JourneyTheWorldPageScrollRect;
class JourneyTheWorldStageSelectInfo;
class JourneyTheWorldWorldSelectPopup;
class SlideInOutMenuAnimation;
class StageAnimation;

class JourneyTheWorldTopBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(JourneyTheWorldTopBaseObj, Component)

    Ref<JourneyTheWorldPageScrollRect> _objWorldScrollRect;
    Ref<Text> _txtLimitTime, _txtStarNum, _txtWinNum, _txtWorldNo, _txtWorldName;
    Ref<Button> _btnWorldLeft, _btnWorldRight;
    Ref<Image> _objEpRewardItem;                       // one of the best rewards that the matches of this world can bring

    // Over the map. As long as something is there the map is dark, and can't be touched.
    Ref<Object> _objPopupTop;
    Ref<SlideInOutMenuAnimation> _objSlide, _objWorldSelectSlide, _objBookSlide;
    Ref<JourneyTheWorldStageSelectInfo> _objStageSelectPopup;
    Ref<JourneyTheWorldWorldSelectPopup> _objWorldSelectPopup;
    Ref<Object> _objWorldSelectCloseButton;
    Ref<StageAnimation> _objWorldClearAnimeTop;
    Ref<EventRewardPopup> _objRewardPopup;

    JourneyTheWorldDataManager::Entry _entry;
    JourneyTheWorldDataManager::Spot _selected;        // whose stage is looked at
    std::vector<Ref<Image>> _epRewards;

    void setupRewards();
    void showWorld();
    bool takesTap();                                   // false: another one is still worked on
    Routine restAfterTap();

    Routine showEntry();
    Routine readHelp();
    Routine showInit();
    Routine showNewWorld(std::uint32_t worldId, bool isCleared);
    Routine showNewStage(JourneyTheWorldDataManager::Spot spot);

    void selectStage(JourneyTheWorldDataManager::Spot spot);
    Routine showStageInfo();
    Routine closeStage();
    Routine goStageMatch();
    Routine showWorldSelect();
    Routine closeWorldSelect();
    Routine changeWorld(std::uint32_t worldId);
    Routine showRewardList();

    void OnClickWorldLeft();
    void OnClickWorldRight();
    void OnClickWorldSelect();
    void OnClickCloseWorldSelect();
    void OnClickCloseStage();
    void OnClickStageMatch();
    void OnClickReward();
    void OnClickHelp();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(showEntry()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;
};
