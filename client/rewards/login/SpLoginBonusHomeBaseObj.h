#pragma once

#include "client/framework/dialog/PopupBase.h"

namespace engine { class Image; class ParticleSystem; class Text; }
namespace Qm { struct MasterSpLoginBonus; }

class LoginBonusDialog;
class StageAnimation;

class SpLoginBonusHomeBaseObj : public Component, public Qm::IBackKeyMessage {
    COMPONENT(SpLoginBonusHomeBaseObj, Component)

    Ref<Object> _objSpLoginBonusBase;
    Ref<StageAnimation> _vanim;                        // of the present box
    Ref<LoginBonusDialog> _objPopUp;
    Ref<Image> _imgPopUpSpItemIcon;
    Ref<Text> _txtPopUpItemName, _txtPopUpHeader;
    Ref<ParticleSystem> _particleEffect;               // when the box opens

    bool _isActive = false;                            // a popup waits for its OK

    Routine present(Qm::MasterSpLoginBonus bonus);
    void OnAnimCommand(const std::string& command);
    void onClickOk();

public:
    bool init();                                       // false if there are no rewards
    void OnBackKeyRecieved() override { onClickOk(); }

    static std::string NextScene();
};
