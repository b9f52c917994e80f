// After a match of the camp: its coins, counted reason by reason. A tap ends it.
#pragma once

#include "client/framework/scene/PlainScreen.h"

class PointCount;
class TapToSkip;

class CPMatchResultBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(CPMatchResultBaseObj, Component)

    Ref<PointCount> _points;
    Ref<TapToSkip> _skip;
    Ref<Object> _closeButton;

    Routine settlementProc();
    void OnCloseButtonClicked();

public:
    Answer<bool> Setup() override;
    bool HasFooter() const override { return false; }
    void OnAppearSceneEnd() override { Start(settlementProc()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;                 // ends the count, too
};
