// What a match has brought, in a window: reason by reason a line comes in and counts up, then their sum, then all that the player has now.
//
//     _points->Setup(end.PtRewards(), jd.User().Pt());
//     co_await _points->Play(_skip);                     // a tap takes all of it to its end
#pragma once

#include "client/modes/common/TapToSkip.h"

namespace Qm::WorkData { template <class T> struct WorkNodeDic; }
namespace Qm::WorkData::Common { struct StrKeyAndValueWork; }
namespace engine { class CanvasGroup; class Text; }
class NumberPlate;
class WindowAction;

class PointRow : public Component {
    COMPONENT(PointRow, Component)

    Ref<Text> _nameText;
    Ref<NumberPlate> _pointNumber;
    Ref<CanvasGroup> _line;                            // all that is seen of it

    int _pointValue = 0;

    void comeIn(float part);

public:
    void Setup(const std::string& name, int value, int from = 0);    // unseen; without a name it keeps its own
    Routine Play(Ref<TapToSkip> skip, float soundDelay = -1);
};

class PointCount : public Component {
    COMPONENT(PointCount, Component)

    Ref<WindowAction> _window;
    std::vector<Ref<PointRow>> _rows;
    Ref<PointRow> _sum, _total;

    float _soundDelay = -1;                            // seconds that its sounds come after what is seen

    std::size_t _used = 0;

public:
    // Reasons that have no row of their own are in the sum all the same.
    void Setup(const Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::StrKeyAndValueWork>& reasons, int total);
    Routine Play(Ref<TapToSkip> skip);
};
