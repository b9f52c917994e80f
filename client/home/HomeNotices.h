// What the server wants the player to hear on the home screen. Each thing is told once, once a day, or after each start.
#pragma once

#include "client/Client.h"

class MainHomePopupObj;

namespace HomeNotices {

Routine checkPopup(Ref<MainHomePopupObj> popup);       // announcements, then news
Answer<bool> popupAlert();                             // presents with a notice. True: the player wants to see them

}    // namespace HomeNotices
