#include "client/home/mailbox/MailScrollRect.h"

STORED(MailScrollRect)

constexpr float NEAR_END = 6 * MailScrollRect::MAIL_HEIGHT_SIZE;
constexpr int STEP = 9, OVERLAP = 12;

void MailScrollRect::OnEndDrag(const PointerEvent& event) {
    ScrollView::OnEndDrag(event);
    if (IsDragged()) return;               // by another finger
    const auto rows = Content()->Children();
    const auto shown = std::ranges::find_if(rows, [](auto& row) { return row->IsOn(); });
    if (shown == rows.end()) return;
    const int first = int(shown - rows.begin()), count = int(rows.size());
    const float way = event.pressPosition.y - event.position.y, y = Content()->Place().AnchoredPosition().y;
    if (way < 0 && y > Content()->Place().Size().y - NEAR_END) {
        const int start = std::max(0, std::min(first + STEP, count - MAX_ROWS));
        showRows(start, start + MAX_ROWS, -1);
    } else if (way > 0 && y < NEAR_END) {
        const int start = std::max(0, first + OVERLAP - MAX_ROWS);
        showRows(start, start + MAX_ROWS, 1);
    }
}

void MailScrollRect::showRows(int first, int end, int way) {
    int appeared = 0, index = 0;
    for (auto row : Content()->Children()) {
        const bool on = first <= index && index < end;
        appeared += on && !row->IsOn();
        row->SetActive(on);
        ++index;
    }
    const Vec2 at = Content()->Place().AnchoredPosition();
    Content()->Place().SetAnchoredPosition({at.x, at.y + float(way * appeared) * MAIL_HEIGHT_SIZE});
}
