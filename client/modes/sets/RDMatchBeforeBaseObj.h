// Before each match of a set: the teams, what came of the matches so far, and which one is shown as a whole. From here the player kicks
// off, looks at the rival's deck, or gives the set up.
#pragma once

#include "client/framework/scene/PlainScreen.h"

namespace engine { class Text; }
class ImageSelecter;
class RDAttentionIconObj;
class RDMatchOrderPlateObj;
class RDMatchTeamPlateObj;
class RDOssanNavigatorObj;
class StageAnimation;

class RDMatchBeforeBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RDMatchBeforeBaseObj, Component)

    Ref<RDMatchTeamPlateObj> _teamPlateObj;
    std::vector<Ref<RDMatchOrderPlateObj>> _orderPlateObjs;
    std::vector<Ref<RDAttentionIconObj>> _attentionIconObjs;
    Ref<Text> _streakNum, _levelText, _determinationBaloonText;
    Ref<Object> _determinationObj;
    Ref<ImageSelecter> _kickOffIcon;                   // only told of, shown as a whole
    Ref<RDOssanNavigatorObj> _ossan;
    Ref<Object> _animeRoot;
    Ref<StageAnimation> _vanimContent;

    int _activeOrderNo = -1;                           // the match that is next
    std::uint32_t _drawnBefore = 0;                    // which one was to be shown until the last match ended

    Routine enter();
    Routine attentionAnimation();
    Routine activateHeadband();

    Routine OnKickoffButtonClicked();
    Routine OnRetireButtonClicked();
    void OnClickFormation();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(enter()); }
    bool HasFooter() const override { return false; }
    void OnClickBackButton() override;
};
