// A list of presents that may be very long: only a window of its rows is there at a time. When a drag or the wheel comes near one of its
// ends, the window moves on, and what is on the screen stays where it is.
#pragma once

#include "client/Client.h"
#include "engine/ui/ScrollView.h"

class MailScrollRect : public ScrollView {
    COMPONENT(MailScrollRect, ScrollView)

    void follow(bool isDown);
    void showRows(int first, int end, int way);
    void moveBy(int rows);

public:
    static constexpr int MAIL_DISP_MAX = 3, MAIL_DISP_PAGE_MAX = 33, MAX_ROWS = MAIL_DISP_MAX * MAIL_DISP_PAGE_MAX;
    static constexpr float MAIL_HEIGHT_SIZE = 155;     // of a row, with the gap below it

    int FirstRow() const;                  // that is there
    void ShowFrom(int first);              // after its rows were made anew: the player sees on where he was
    void OnEndDrag(const PointerEvent& event) override;
    void OnScroll(const PointerEvent& event) override;
};
