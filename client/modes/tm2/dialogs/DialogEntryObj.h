// What new players of the cup are told: pages of explanation, and which draw waits at its end.
#pragma once

#include "client/modes/tm2/dialogs/Dialogs.h"

namespace engine { class Text; }

namespace tm2 {

class DialogEntryObj : public DialogBaseObj {
    COMPONENT(DialogEntryObj, DialogBaseObj)

    std::vector<std::string> _entryBodyText1List;  // ids, a page each
    std::string _nextLabel, _okLabel;
    Ref<Text> _txtEntryBodyText1, _txtEntryFooterButtonText;
    std::vector<Ref<Object>> _pictures;            // one for each page
    std::size_t _q1stRyPage = 0;

    Routine Setup() override;
    void OnClick() override;
    void show();
};

class DialogGachaObj : public DialogBaseObj {
    COMPONENT(DialogGachaObj, DialogBaseObj)

    Ref<Text> _TxtHeader, _TxtBody;

    Routine Setup() override;
};

}    // namespace tm2
