// A boss is beaten: its end, the box that it leaves, the gauge that it fills, who has taken part, and the bosses that it hid.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/stadium/Stadium.h"
#include "client/workdata/nodes/Rs2.h"

namespace engine { class Image; class Slider; class Text; }
class ImageSelecter;
class RisingStadium2JoinUsersPopup;
class StadiumMeeting;
class StageAnimation;

class RisingStadium2BossResultBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RisingStadium2BossResultBaseObj, Component)

    Ref<Object> _objClearTop, _objClearUiTop, _objGauge, _objClearButtonTop;
    Ref<StageAnimation> _film;
    std::vector<Ref<Image>> _imgItems;                 // one for each reward
    Ref<Text> _txtGetItemTitle, _txtGetItem;
    Ref<Text> _txtGauge;
    Ref<Slider> _gauge;
    Ref<ImageSelecter> _nextBoss;                      // that the full gauge brings
    Ref<StadiumMeeting> _meeting;
    Ref<RisingStadium2JoinUsersPopup> _joinUsersPopup;

    Stadium::Result _result;                           // kept, as other commands follow
    bool _isConfirmed = false;

    void onStage(const std::string& stage);
    void fillRewards();
    Routine playClear();
    Routine growGauge();
    Routine play();

    void OnClickClearOk();

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override { Start(play()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;
};
