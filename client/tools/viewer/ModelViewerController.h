// The model viewer: all cards as players, pictures and figures, and all uniforms by day and night. What the server doesn't
// have is named.
#pragma once

#include "client/model3d/player/PlayerModelAgent.h"
#include "client/tools/TestScreen.h"
#include "client/tools/Views.h"
#include "engine/model/Lighting.h"

namespace engine { class Button; }

namespace model_viewer {

class ErrorNote;

class ModelViewerController : public tools::TestScreen {
    COMPONENT(ModelViewerController, TestScreen)

    Ref<tools::Views> _views;                          // the choice between both viewers, and these
    Ref<ErrorNote> _errors;
    Ref<Button> _backButton;

    Lighting _lightBefore;

    void OnCreated() override { _lightBefore = Lighting::OfScene(); }
    void OnDestroyed() override { Lighting::SetOfScene(_lightBefore); }
    void OnStart() override { OnClickViewerSelect(); }
    void OnUpdate() override;
    void select(Ref<tools::ViewBase> view);
    void OnClickCardViewer();
    void OnClickUniformViewer();

public:
    void OnClickViewerSelect();
    void OnClickBack() override;

    // A player below that object; none, and a note, if something that he needs can't be had.
    Answer<Ref<Object>> CreateModel(Ref<Object> root, model3d::PlayerLook look);
};

// One of both viewers. The way back leads to the choice, but not while something loads.
class ViewControllerBase : public tools::ViewBase {
    COMPONENT(ViewControllerBase, ViewBase)

protected:
    Counted _isBusy;

    virtual void end() {}                              // what it shows isn't needed any more

public:
    bool IsBusy() const { return !_isBusy.IsFree(); }
    bool OnBack() override;
};

}    // namespace model_viewer
