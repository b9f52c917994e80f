// The title: loads its body, and before that asks for the player's country if nobody knows it.
#pragma once

#include "client/boot/title/TitleBaseObj.h"
#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/SceneManager.h"

class TransitionLeader;

namespace engine { class Text; }

class TitleController : public Component, public Qm::ISceneInfo::BackKey, public Qm::IBackKeyMessage,
                        public TitleBaseObj::IEventNotify {
    COMPONENT(TitleController, Component)

    Ref<Object> _root;
    Ref<Text> _textPlayerId, _textVersion, _textInfo;
    Ref<TransitionLeader> _leader;
    Ref<TitleBaseObj> _base;
    Counted::Hold _oneFinger;

    void OnCreated() override;
    void OnStart() override { Start(start()); }
    void OnDestroyed() override { _oneFinger = nullptr; }

    Routine start();
    void showPlayerId();
    void showVersion();
    void showInformation();

public:
    void OnAppearSceneStart();
    bool Enable() override { return true; }
    void OnBackKeyRecieved() override;
    void OnUpdatePlayerId() override { showPlayerId(); }

    // For developers: which server and which build this is. Empty without a content/developer/build_info.json.
    static std::string Information();
};
