// Who ends high has something for those who support him.
#include "client/framework/text/TextResources.h"
#include "client/modes/tm2/Cup.h"
#include "client/modes/tm2/Dialogs.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

namespace tm2 {

class DialogGiftObj : public DialogBaseObj {
    COMPONENT(DialogGiftObj, DialogBaseObj)

    Ref<Text> _TxtBody;

    Routine Setup() override {
        const auto result = DataManager::GetDaysResultData();
        _TxtBody->SetText(Format(Qm::TextResources::GetText("TXT_TM__00085"), result ? result->Rank : 0, DataManager::GetGiftNum()));
        co_return;
    }
};

STORED(DialogGiftObj, _TxtBody)

}    // namespace tm2
