// Who ends high has something for those who support him.
#include "client/modes/tm2/Cup.h"
#include "client/modes/tm2/dialogs/Dialogs.h"
#include "engine/ui/Text.h"

namespace tm2 {

class DialogGiftObj : public DialogBaseObj {
    COMPONENT(DialogGiftObj, DialogBaseObj)

    Ref<Text> _TxtBody;

    Routine Setup() override {
        _TxtBody->SetText(DataManager::GetGiftText());
        co_return;
    }
};

STORED(DialogGiftObj, _TxtBody)

}    // namespace tm2
