// The coach who comments on what happens. What he says decides how he stands and looks.
//
//     _ossan->SetAction(RDOssanNavigatorObj::Action::Kickoff);
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"
#include "engine/data/Geometry.h"

namespace engine { class Text; }
class ImageSelecter;

// The names are those of his texts. He says the same as a chicken, but looks like one.
ENUM(OssanAction, None, NextRival, NextOrder1, NextOrder2, NextOrder3, NextDetermination, Kickoff, PreMatchResult, PreMatchResult_Hiyoko, MatchResultWin,
     MatchResultWin_Hiyoko, MatchResultLose, MatchResultLose_Hiyoko, MatchResultGreatWin, MatchResultGreatWin_Hiyoko, MatchResultStreakWin, SetsResultWin,
     SetsResultLose, SetsResultPerfect, SetsResultChicken, ActivateDetermination, LevelSelect, LevelConfirmChicken, LevelConfirmBeginner,
     LevelConfirmIntermediate, LevelConfirmAdvanced, PrePointPayment, PrePointPayment_Hiyoko, PointPaymentResult, PointPaymentResult_Hiyoko, RetireConfirm,
     LevelConfirmSpecial, BoxChance01, BoxChance02, BoxChance03, Attention01, Attention02)

class RDOssanNavigatorObj : public Component {
    COMPONENT(RDOssanNavigatorObj, Component)

public:
    using Action = OssanAction;

    void SetAction(Action action);                     // None: he isn't seen
    Action CurrentAction() const { return _action; }
    static std::string TextOf(Action action);          // the id of what he says

private:
    Ref<Object> _figure;
    Ref<ImageSelecter> _base, _face;                   // normal and strong; his face as a chicken, too
    Ref<ImageSelecter> _dischargeEffect;               // flames around the strong one
    std::vector<Ref<Object>> _waveEffects;             // wind around the other
    Ref<ImageSelecter> _baloon;
    Ref<Text> _voice;

    Action _action = Action::None;
    bool _isStrong = false;
    std::optional<Vec2> _voiceBase;                    // where the balloon rests
    Vec2 _trembled;
    double _shown = 0;                                 // for how long the flames are these

    void OnStart() override { show(); }
    void OnUpdate() override;
    void show();
    void tremble(Vec2 by);
};
