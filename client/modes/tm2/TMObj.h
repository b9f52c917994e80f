// Pieces for layouts of tournaments, whichever screen or dialog carries them: what a match of the final brings, a club that isn't in the
// final, and a day of a schedule.
#pragma once

#include "client/Client.h"
#include "client/common/events/RewardData.h"
#include "engine/data/Enum.h"

class TweenManager;
namespace engine { class CanvasGroup; class Image; class Text; }

// Who shows one that changes with time starts UpdateObjLoop(): it is refreshed every second, but not below a dialog.
class TMObj : public Component {
    COMPONENT(TMObj, Component)

    bool _isClick = false;

public:
    Routine UpdateObjLoop();
    virtual Routine UpdateObj() { co_await NextFrame; }
    bool IsClick() const { return _isClick; }
    void SetClickState(bool isClick) { _isClick = isClick; }
};

ENUM(TMRewardLook, NONE, LARGE, SMALL, MIDDLE_COIN, MIDDLE_EP)     // the middle ones have a title, and coins only their number

class TMRewardElementItemObj : public TMObj {
    COMPONENT(TMRewardElementItemObj, TMObj)

    TMRewardLook _type{};
    Ref<Image> _imageIcon;
    Ref<Text> _textName, _textTitle;

public:
    void Init(const EventCommon::RewardData& reward, const std::string& title, bool isGet);     // dim if the player has it
};

// The coins for each match of the final, and for each victory there. Without any it's empty.
class TMRewardMatchObj : public TMObj {
    COMPONENT(TMRewardMatchObj, TMObj)

    Ref<Text> _elementTitle;                           // templates, for a headline and for what stands below it
    Ref<TMRewardElementItemObj> _elementMain;
    Ref<Object> _contentMain;

public:
    void Init();
};

class TMTopBodyNonFinalistRankElementObj : public Component {
    COMPONENT(TMTopBodyNonFinalistRankElementObj, Component)

    Ref<Text> _textName, _textRank, _textEP;
    Ref<Image> _imageEmblem;

public:
    void Init(const std::string& name, std::uint32_t emblemId, std::uint32_t rank, std::uint32_t ep);
};

class TMTopBodyScheduleElementObj : public Component {
    COMPONENT(TMTopBodyScheduleElementObj, Component)

    Ref<TweenManager> _tweenManager;                   // moves while it's the current one
    Ref<Object> _currentObj;
    Ref<CanvasGroup> _canvasGroup;

public:
    void Set(bool isExist, bool isCurrent);
};
