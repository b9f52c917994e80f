// Pieces of the game's own screens, each on a page of its own with made-up values, and small checks of the device and of rules.
#pragma once

#include "client/tools/TestScreen.h"
#include "client/tools/Views.h"
#include "client/workdata/enums/Match.h"

namespace selbrin {

class SelbrinController : public tools::TestScreen {
    COMPONENT(SelbrinController, TestScreen)

    Ref<tools::Views> _views;                          // the menu, and a page for each test

    void OnStart() override { OnClickPreview("Menu"); }
    void OnClickPreview(std::string name);             // by the name of its object
    void OnClickMatchResult(CSDEF::MATCH::RESULT result);
    void OnClickMatchStart(int gap);                   // of a tournament's match; 0: one of the VS mode
    void OnClickTutorialMatch();
    Routine OnClickJwMatchBefore();
    void OnClickJwResult();                            // of the first stage, one of whose challenges is met
    void OnClickScratch();                             // a card of each kind
    void OnClickBack() override;
};

}    // namespace selbrin
