// The two pages of a set's result: its matches, with what came of the last one, and the points that it has brought.
#pragma once

#include "client/modes/common/TapToSkip.h"
#include "client/modes/sets/RDCommon.h"

namespace engine { class Text; }
class ImageSelecter;
class NumberPlate;
class RDAttentionIconObj;
class RDMatchOrderPlateObj;
class RDMatchTeamPlateObj;
class WindowAction;

class RDMatchResultSetsPageObj : public Component {
    COMPONENT(RDMatchResultSetsPageObj, Component)

    Ref<RDMatchTeamPlateObj> _teamPlateObj;
    std::vector<Ref<RDMatchOrderPlateObj>> _orderPlateObjs;
    std::vector<Ref<RDAttentionIconObj>> _attentionIconObjs;
    Ref<Object> _setsLostText;
    Ref<Text> _levelText;

    RDCommon::SetsScore _score;
    int _lastMatchIndex = -1;
    CSDEF::MATCH::RESULT _lastMatchResult = CSDEF::MATCH::RESULT::NONE;

public:
    void Setup();
    Routine Play(Ref<TapToSkip> skip, Callback<> onLastResult);    // who is called before it's told
    void ShowSetsLost() { _setsLostText->SetActive(true); }

    const RDCommon::SetsScore& Score() const { return _score; }
    CSDEF::MATCH::RESULT LastMatchResult() const { return _lastMatchResult; }
};

class RDMatchResultItemObj : public Component {
    COMPONENT(RDMatchResultItemObj, Component)

    Ref<Text> _titleText;
    Ref<NumberPlate> _pointNum;
    Ref<ImageSelecter> _setsImage;                     // of points for the set, of the headband; some rows have none

public:
    enum Mark { NONE = -1, SETS, DETERMINATION };

    void Setup(const std::string& title, std::uint32_t point, Mark mark = NONE);   // unseen; without a title it keeps its own
    Routine CountTo(std::uint32_t point, Ref<TapToSkip> skip);
};

class RDMatchResultPointPageObj : public Component {
    COMPONENT(RDMatchResultPointPageObj, Component)

    Ref<WindowAction> _window;
    std::vector<Ref<RDMatchResultItemObj>> _detailItems;
    Ref<RDMatchResultItemObj> _totalItem, _haveItem;

    std::size_t _rewardNum = 0;
    std::uint32_t _havePointAfter = 0;

public:
    void Setup();
    Routine Play(Ref<TapToSkip> skip, Callback<> onTotal);         // who is called with their sum
};
