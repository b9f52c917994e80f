// After a duel: the jewel that was won comes to the others in the picture, a treasure box opens, the points are counted, and the rank rolls
// out. A tap ends each part.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/jewel/JDCommon.h"

class JDRankDrumPlateObj;
class JewelFilms;
class PointCount;
class TapToSkip;

class JDMatchResultBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(JDMatchResultBaseObj, Component)

    Ref<Object> _resultRoot;
    Ref<JewelFilms> _films;
    Ref<TapToSkip> _skip;
    Ref<PointCount> _points;
    Ref<JDRankDrumPlateObj> _rankPlateObj;
    Ref<Object> _okButton;

    JDCommon::JewelGain _gain;

    Routine directionProc();
    Routine pointSettlementProc();
    void OnCloseButtonClicked();

public:
    Answer<bool> Setup() override;
    bool HasFooter() const override { return false; }
    void OnAppearSceneEnd() override { Start(directionProc()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;                 // goes on
};
