/*
 * Shows a tree of items as lines of one text, and moves a cursor through it by touch, mouse, keys
 * or script. Lines count from 0 over everything that is unfolded, and each node passes a line on
 * to its child as a number relative to that child. The controls change the cursor, the scroll
 * position and the items, and mark the menu dirty; Draw then rebuilds the text only if something
 * changed. Touches become lines through the row height that Draw measured last.
 */
#include "client/tools/matchdebug/TextMenu.h"

#include "engine/device/Input.h"
#include "engine/device/Window.h"
#include "engine/ui/Text.h"

namespace match::debugmenu {

namespace {

constexpr float FONT_SIZE = 80;
constexpr int SCROLL_MARGIN = 2;                       // lines between the cursor and the edges, where there are more

// Pointers count upwards from the bottom, the menu downwards from the top: on a height of 1000,
// 900 becomes 100.
Vec2 fromTop(Vec2 pointer) { return {pointer.x, Window::Size().y - pointer.y}; }
std::string mark(bool expanded) { return expanded ? " -" : " +"; }

}    // namespace

// ---- Items ---------------------------------------------------------------------------------------------------------

void IMenuItem::markDirty() const { if (Owner) Owner->SetDirty(); }

void ListMenuItem::AddItem(std::string item) {
    _items.push_back(std::move(item));
    markDirty();
}

std::string ListMenuItem::GetText(int no) const {
    if (no < 0 || no >= int(_items.size())) return "";
    const auto& item = _items[std::size_t(no)];
    return no == _selectedNo ? "[" + item + "]" : item;
}

void ListMenuItem::OnSelect(int no) {
    // OnAdded is called again only when the choice really changes; selecting the chosen entry once
    // more does nothing.
    if (no != std::exchange(_selectedNo, no)) OnAdded();
}

std::string ExpandableListMenuItem::GetText(int no) const { return no == 0 ? Text + mark(_expanded) : "  " + ListMenuItem::GetText(no - 1); }

void ExpandableListMenuItem::OnSelect(int no) {
    if (no == 0) _expanded = !_expanded;
    else ListMenuItem::OnSelect(no - 1);
}

void ExpandableNodeMenuItem::AddItem(std::shared_ptr<IMenuItem> item) {
    // A node that isn't in a menu yet passes on null, and markDirty then does nothing. SetOwner
    // hands the menu down to all children later.
    item->SetOwner(Owner);
    _items.push_back(std::move(item));
    markDirty();
}

void ExpandableNodeMenuItem::SetOwner(Menu* owner) {
    Owner = owner;
    for (auto& item : _items) item->SetOwner(owner);
}

int ExpandableNodeMenuItem::Count() const {
    int count = 1;
    if (_expanded) for (auto& item : _items) count += item->Count();
    return count;
}

std::pair<IMenuItem*, int> ExpandableNodeMenuItem::find(int no) const {
    if (--no; _expanded && no >= 0)
        for (auto& item : _items) {
            if (no < item->Count()) return {item.get(), no};
            no -= item->Count();
        }
    return {};
}

std::string ExpandableNodeMenuItem::GetText(int no) const {
    if (no == 0) return Text + mark(_expanded);
    const auto [item, line] = find(no);
    return item ? "  " + item->GetText(line) : "";
}

void ExpandableNodeMenuItem::OnSelect(int no) {
    if (no == 0) _expanded = !_expanded;
    else if (const auto [item, line] = find(no); item) item->OnSelect(line);
}

void ExpandableNodeMenuItem::OnCancel(int no) {
    if (no == 0) _expanded = false;
    else if (const auto [item, line] = find(no); item) item->OnCancel(line);
}

// ---- The menu ------------------------------------------------------------------------------------------------------

float WindowPos::PosX() const { return Pos.x < 0 ? Pos.x + Window::Size().x : Pos.x; }
// A negative position counts from the far edge: -200 on a height of 1080 is 880.
float WindowPos::PosY() const { return Pos.y < 0 ? Pos.y + Window::Size().y : Pos.y; }

// Items keep this plain pointer, so the menu has to stay at its address while they may still mark
// it dirty.
Menu::Menu(std::string text) : _root(std::move(text)) { _root.SetOwner(this); }

void Menu::AddItem(std::shared_ptr<IMenuItem> item) {
    _root.AddItem(item);
    // Called once the item has its owner. Children added to a node directly don't get this call
    // from the node.
    item->OnAdded();
}

void Menu::moveTo(int line) {
    // The line isn't checked here. Selecting one outside the tree finds no item, and correctScroll
    // brings the cursor back into range.
    _isDirty |= line != _cursor;
    _cursor = line;
}

void Menu::SelectItem() {
    _root.OnSelect(_cursor);
    _isDirty = true;
}

void Menu::CancelItem() {
    _root.OnCancel(_cursor);
    _isDirty = true;
}

void Menu::AutoControl() {
    static constexpr std::pair<std::string_view, void (Menu::*)()> OPERATIONS[] = {
        {"MoveUp", &Menu::MoveUp}, {"MoveDown", &Menu::MoveDown}, {"SelectItem", &Menu::SelectItem}, {"CancelItem", &Menu::CancelItem}};
    // The place in the script is kept in members, so each step runs once, and steps appended later
    // run at the next call. An unknown name uses up its count without effect.
    for (; _autoPC < AutoScripts.size(); ++_autoPC, _autoCounter = 0)
        for (const auto& step = AutoScripts[_autoPC]; _autoCounter < step.count; ++_autoCounter) {
            for (auto& [name, operation] : OPERATIONS) if (name == step.op) (this->*operation)();
            // Needed after each operation, as the next one acts on the cursor, which may have left
            // the list.
            correctScroll();
        }
}

// ---- How it's shown ------------------------------------------------------------------------------------------------

void Menu::Draw(Ref<engine::Text> text) {
    const Vec2 screen = Window::Size();
    if (screen != Vec2(_width, _height)) _width = screen.x, _height = screen.y, _isDirty = true;
    if (!_isDirty || !text) return;
    text->SetFontSize(FONT_SIZE);
    text->SetWraps(false);
    text->SetRich(false);
    // One blank, measured after the font size is set, gives the height of a row. It is kept at 1
    // or more because lineAt and drag divide by it.
    text->SetText(" ");
    _charHeight = std::max(1.0F, text->PreferredHeight());
    correctScroll();
    text->SetText(build());
    text->Place().SetAnchors({0, 1}, {0, 1});
    // Offsets go down from the upper left corner as negative numbers: a top of 100 on a height of
    // 1080 reaches from -1180 to -100.
    text->Place().SetOffsets({Base.PosX(), -Base.PosY() - _height}, {Base.PosX() + _width, -Base.PosY()});
    _isDirty = false;
}

void Menu::correctScroll() {
    const int count = _root.Count(), lines = DispLineCount();
    _cursor = std::clamp(_cursor, 0, count - 1);
    // With 20 lines, 10 rows and the cursor on 12, a top of 0 becomes 12 + 2 - 10 = 4. The margin
    // of 2 matters, as the outermost row may be taken by a mark.
    _scrollTop = std::min(_scrollTop, _cursor - SCROLL_MARGIN);
    _scrollTop = std::max({0, _scrollTop, _cursor + SCROLL_MARGIN - lines});
    _scrollTop = std::max(0, std::min(_scrollTop, count - lines));
}

// The first and the last row tell of more lines, in place of one.
std::string Menu::build() const {
    const int count = _root.Count(), lines = DispLineCount(), end = std::min(count, _scrollTop + lines);
    const bool hasMore = end < count;
    std::string text = _scrollTop ? "  ^\n" : "";
    for (int line = _scrollTop + (_scrollTop ? 1 : 0); line < end - (hasMore ? 1 : 0); ++line) text += (line == _cursor ? "> " : "  ") + _root.GetText(line) + "\n";
    return hasMore ? text + "  v" : text;
}

// ---- How it's touched ----------------------------------------------------------------------------------------------

bool Menu::isInside(Vec2 at) const {
    const float x = at.x - Base.PosX(), y = at.y - Base.PosY();
    return x >= 0 && x <= _width && y >= 0 && y <= _charHeight * float(DispLineCount());
}

int Menu::lineAt(Vec2 at) const { return _scrollTop + int((at.y - Base.PosY()) / _charHeight); }

void Menu::press(Vec2 at) {
    _isPressed = isInside(at);
    _hasMoved = false;
    _pressedAt = at;
}

// By whole lines. The cursor stays where it is on the screen.
void Menu::drag(Vec2 at) {
    // Less than a row gives 0 and leaves _pressedAt alone, so that slow movements add up.
    const int shift = int((at.y - _pressedAt.y) / _charHeight);
    if (!_isPressed || !shift) return;
    _hasMoved = true;
    _pressedAt = at;
    scroll(shift);
}

void Menu::release(Vec2 at) {
    // Clearing the press here makes it count once; after a drag, or without a press inside the
    // menu, nothing is selected.
    if (!std::exchange(_isPressed, false) || _hasMoved) return;
    moveTo(lineAt(at));
    SelectItem();
}

void Menu::scroll(int shift) {
    // Dragging down by 2 rows takes the top from 5 to 3. The upper limit never lies below the
    // present top, so a list that has shrunk doesn't jump.
    const int last = std::max(0, _root.Count() - DispLineCount()), top = std::clamp(_scrollTop - shift, 0, std::max(last, _scrollTop));
    _cursor += top - _scrollTop;
    _isDirty |= top != _scrollTop;
    _scrollTop = top;
}

void Menu::TouchControl() {
    for (auto& event : Input::Events()) {
        if (event.pointer != 0) continue;
        const Vec2 at = fromTop(event.position);
        if (event.kind == InputEvent::Kind::POINTER_DOWN) {
            press(at);
            if (_isPressed) moveTo(lineAt(at));
        } else if (event.kind == InputEvent::Kind::POINTER_MOVE && Input::IsDown()) {
            // A finger that came down outside the menu doesn't scroll it, but moves the cursor
            // along.
            if (_isPressed) drag(at);
            else moveTo(lineAt(at));
        } else if (event.kind == InputEvent::Kind::POINTER_UP) release(at);
    }
}

void Menu::PadControl() {
    if (Input::WentDown(Key::UP)) MoveUp();
    if (Input::WentDown(Key::DOWN)) MoveDown();
    if (Input::WentDown(Key::RIGHT)) SelectItem();
    else if (Input::WentDown(Key::LEFT)) CancelItem();
}

void Menu::MouseControl() {
    const Vec2 at = fromTop(Input::Position());
    if (Input::WentDown()) press(at);
    if (Input::IsDown()) return drag(at);
    if (isInside(at)) moveTo(lineAt(at));
    // Reached in each call while the button is up; release itself ignores all but the first after
    // a press.
    release(at);
}

}    // namespace match::debugmenu
