/*
 * Says which fields are stored with these components and which message one of them hears.
 */
#include "client/common/events/EventTriggers.h"

STORED(EventClickTrigger, _onClickedEvent)
STORED(EventTweenCallback, _onTweenCompleteEvent)
MESSAGES(EventTweenCallback, OnCompleteCallback)
