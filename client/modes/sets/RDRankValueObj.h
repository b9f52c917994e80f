// A number on drums: each is a board with a character, which turns half way round about its upright axis to show its back.
//
//     _rank->SetText("1284", RDCommon::NumSurface::Face);
//     _rank->ExecTurn(RDCommon::NumSurface::Back, {this, &Top::OnDrum});      // one after the other
#pragma once

#include "client/Client.h"

namespace engine { class Text; }

namespace RDCommon { enum class NumSurface { None, Face, Back }; }

class RDRankNumObj : public Component {
    COMPONENT(RDRankNumObj, Component)

public:
    using Surface = RDCommon::NumSurface;
    enum class TurnEvent { None, Start, Change, End };             // Change: it passes edge-on
    using Turned = Callback<int, TurnEvent>;

    int ObjId = 0;                                                 // its place in the row

    void SetValue(const std::string& text, Surface surface);       // None keeps the side that is shown
    void SetValue(int value, Surface surface);                     // -1: no digit
    void SetSurface(Surface surface);
    void ExecTurn(float sec, Surface surface, Turned callback);    // None: to its other side

    bool IsBusy() const { return _isBusy; }

private:
    Ref<Text> _valueText;
    Ref<Object> _board;                                            // which only a character has
    Ref<Object> _backObj;                                          // covers it at the back

    Surface _surface = Surface::None, _turnSurface = Surface::None;
    bool _isBusy = false;
    float _speed = 0;                                              // degrees a second
    TurnEvent _turnEvent = TurnEvent::None;
    Turned _callback;

    void OnStart() override;
    void OnUpdate() override;
    void order(Surface surface);
    void tell(TurnEvent event);
};

class RDRankValueObj : public Component {
    COMPONENT(RDRankValueObj, Component)

    using Surface = RDRankNumObj::Surface;

    std::vector<Ref<RDRankNumObj>> _numObjs;                       // from the units on
    bool _isTurning = false;                                       // it still starts them

    void OnStart() override;
    Routine turn(Surface surface, RDRankNumObj::Turned callback);

public:
    int MaxDigit() const { return int(_numObjs.size()); }
    void SetValue(int num, Surface surface);                       // below 0: nothing
    void SetText(const std::string& text, Surface surface);        // its last character stands at the units
    void SetSurface(Surface surface);
    void ExecTurn(Surface surface, RDRankNumObj::Turned callback = {});
    bool IsBusy() const;
};
