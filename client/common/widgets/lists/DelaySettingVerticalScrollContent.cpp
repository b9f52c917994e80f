#include "client/common/widgets/lists/DelaySettingVerticalScrollContent.h"

#include "engine/ui/Layout.h"

STORED(DelaySettingVerticalScrollContent)

void DelaySettingVerticalScrollContent::SetDelayLocalPositionY(float posY) {
    Layout::Rebuild(Owner());                          // until its rows have their places, that one may not exist
    Place().SetAnchoredPosition({Place().AnchoredPosition().x, posY});
}
