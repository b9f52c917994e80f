/*
 * Turns the chosen ids and the two switches into one UniformParam and has the stage show it. The
 * handlers end in OnClickApply(), which starts ApplyView() or, while that runs, just notes that it
 * was asked again. _shown remembers what stands on the stage and spares a second load of the same.
 */
#include "client/tools/viewer/UniformViewerController.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/tools/viewer/ModelStage.h"
#include "client/tools/viewer/Widgets.h"

namespace model_viewer {

STORED(UniformViewerController, _uniformView, _uniformContent, _socksContent, _mainColorContent, _subColorContent, _keeperText, _highText, _nightText)
HANDLERS(UniformViewerController, OnClickApply, OnClickHomeAwayGK, OnClickHighLow, OnClickSkyChange)

using Qm::MasterData;

void UniformViewerController::OnChange() {
    // exchange() returns the old value, so the lists are filled on the first call only, and later
    // calls keep the ids that were chosen.
    if (!std::exchange(_isInitialized, true)) {
        for (const auto content : {_uniformContent, _socksContent}) content->Init(MasterData::Uniform.GetKeys());
        for (const auto content : {_mainColorContent, _subColorContent}) content->Init(MasterData::UniformColor.GetKeys());
    }
    OnClickApply();
}

void UniformViewerController::OnClickApply() {
    _isAskedAgain = IsBusy();
    if (!_isAskedAgain) Start(ApplyView());
}

Routine UniformViewerController::ApplyView() {
    const auto busy = _isBusy.Take();
    do {
        // Cleared before the inputs are read, so a click during Show() sets it again. Two clicks
        // during one load bring one more round, with the latest state.
        _isAskedAgain = false;
        const UniformParam param{{.CardId = CARD, .UniformId = _uniformContent->Value(), .SocksUniformId = _socksContent->Value(),
                                  .MainColorId = _mainColorContent->Value(), .SubColorId = _subColorContent->Value(), .IsKeeper = _isKeeper}, _isHigh};
        // This jumps to the condition at the end, so an unchanged choice loads nothing and leaves
        // the loop.
        if (_shown == param) continue;
        _shown = param;
        co_await _uniformView->Show(param.look, param.isHigh);
    } while (_isAskedAgain);
}

void UniformViewerController::OnClickHomeAwayGK() {
    Light(_keeperText, _isKeeper = !_isKeeper);
    OnClickApply();
}

void UniformViewerController::OnClickHighLow() {
    Light(_highText, _isHigh = !_isHigh);
    OnClickApply();
}

void UniformViewerController::OnClickSkyChange() {
    // Goes around: with 2 skies, 0 leads to 1 and 1 back to 0.
    _uniformView->SetSky((_uniformView->SkyIndex() + 1) % _uniformView->SkyCount());
    Light(_nightText, _uniformView->SkyIndex() == 1);
    OnClickApply();
}

void UniformViewerController::end() {
    _uniformView->Clear();
    // Otherwise the same choice would still count as shown, and ApplyView() would leave the stage
    // empty.
    _shown.reset();
}

}    // namespace model_viewer
