/*
 * Switches rows on and off so that at most 99 are active, and shifts the content by the height of
 * the rows that changed above the view. The end of a drag and the wheel both go through follow,
 * which picks a new window; showRows applies it and moveBy makes up for it. ShowFrom sets the
 * window directly.
 */
#include "client/home/mailbox/MailScrollRect.h"

STORED(MailScrollRect)

constexpr float NEAR_END = 6 * MailScrollRect::MAIL_HEIGHT_SIZE;
constexpr int STEP = 9, OVERLAP = 12;

int MailScrollRect::FirstRow() const {
    const auto rows = Content()->Children();
    const auto shown = std::ranges::find_if(rows, [](auto& row) { return row->IsOn(); });
    return shown == rows.end() ? 0 : int(shown - rows.begin());
}

void MailScrollRect::ShowFrom(int first) {
    const int start = std::max(0, std::min(first, int(Content()->Children().size()) - MAX_ROWS));
    showRows(start, start + MAX_ROWS, 0);
    moveBy(first - start);                 // so many rows have come above
}

void MailScrollRect::OnEndDrag(const PointerEvent& event) {
    ScrollView::OnEndDrag(event);
    const float way = event.pressPosition.y - event.position.y;
    if (!IsDragged() && way != 0) follow(way < 0);    // else by another finger
}

void MailScrollRect::OnScroll(const PointerEvent& event) {
    ScrollView::OnScroll(event);
    if (event.scroll.y != 0) follow(event.scroll.y < 0);
}

void MailScrollRect::follow(bool isDown) {
    const int first = FirstRow(), count = int(Content()->Children().size());
    const float y = Content()->Place().AnchoredPosition().y;
    if (isDown && y > Content()->Place().Size().y - NEAR_END) {
        // From row 0 of 200 the window becomes 9 to 107, and the content moves back by 9 rows,
        // 1395 units. From row 100 it stops at 101, a shift of one.
        const int start = std::max(0, std::min(first + STEP, count - MAX_ROWS));
        showRows(start, start + MAX_ROWS, -1);
    } else if (!isDown && y < NEAR_END) {
        const int start = std::max(0, first + OVERLAP - MAX_ROWS);
        showRows(start, start + MAX_ROWS, 1);
    }
}

void MailScrollRect::showRows(int first, int end, int way) {
    int appeared = 0, index = 0;
    for (auto row : Content()->Children()) {
        const bool on = first <= index && index < end;
        // Counting the rows that really appear keeps the shift right where the window was cut
        // short at an end.
        appeared += on && !row->IsOn();
        row->SetActive(on);
        ++index;
    }
    moveBy(way * appeared);
}

void MailScrollRect::moveBy(int rows) {
    const Vec2 at = Content()->Place().AnchoredPosition();
    Content()->Place().SetAnchoredPosition({at.x, at.y + float(rows) * MAIL_HEIGHT_SIZE});
}
