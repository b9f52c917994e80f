#include "client/common/widgets/lists/DelaySettingVerticalScrollContent.h"

STORED(DelaySettingVerticalScrollContent)

void DelaySettingVerticalScrollContent::OnRectChanged() {
    if (!_request) return;
    Place().SetPosition({Place().Position().x, *_request, 0});
    _request.reset();
}
