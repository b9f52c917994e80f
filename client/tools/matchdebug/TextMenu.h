// A menu for developers that is one block of text: its lines are touched, and a drag scrolls them. Nodes and lists open into
// more lines. Whoever has a menu calls Update and Draw in each frame; the text stands on a canvas in pixels.
//
//     Menu menu("Match");
//     const auto slow = std::make_shared<CheckBoxMenuItem>("slow");
//     slow->OnCheckStateChanged = [](auto&, bool on) { ... };
//     menu.AddItem(slow);
#pragma once

#include "client/Client.h"

#include <functional>

namespace engine { class Text; }

namespace match::debugmenu {

class Menu;

// Lines are counted from 0.
class IMenuItem {
public:
    virtual ~IMenuItem() = default;
    virtual void SetOwner(Menu* owner) { Owner = owner; }
    virtual int Count() const { return 1; }            // lines that it has now
    virtual std::string GetText(int no) const = 0;
    virtual void OnAdded() {}                          // to the menu itself
    virtual void OnSelect(int no) {}
    virtual void OnCancel(int no) {}

protected:
    void markDirty() const;
    Menu* Owner = nullptr;
};

struct ActionMenuItem : IMenuItem {
    explicit ActionMenuItem(std::string text) : Text(std::move(text)) {}
    std::string Text;
    std::function<void(ActionMenuItem&)> OnAction;

    std::string GetText(int) const override { return Text; }
    void OnSelect(int) override { if (OnAction) OnAction(*this); }
};

// It tells its first state when it's added to the menu.
struct CheckBoxMenuItem : IMenuItem {
    explicit CheckBoxMenuItem(std::string text) : Text(std::move(text)) {}
    std::string Text;
    bool Checked = false;
    std::function<void(CheckBoxMenuItem&, bool checkState)> OnCheckStateChanged;

    std::string GetText(int) const override { return (Checked ? "+ " : "- ") + Text; }
    void OnAdded() override { if (OnCheckStateChanged) OnCheckStateChanged(*this, Checked); }
    void OnSelect(int) override { Checked = !Checked, OnAdded(); }
};

// One of several, which is told when it's added and when it changes.
class ListMenuItem : public IMenuItem {
public:
    std::function<void(ListMenuItem&, int no)> OnSelectedIndexChanged;

    void AddItem(std::string item);
    int Count() const override { return int(_items.size()); }
    std::string GetText(int no) const override;
    void OnAdded() override { if (OnSelectedIndexChanged) OnSelectedIndexChanged(*this, _selectedNo); }
    void OnSelect(int no) override;

private:
    std::vector<std::string> _items;
    int _selectedNo = 0;
};

class ExpandableListMenuItem : public ListMenuItem {
public:
    explicit ExpandableListMenuItem(std::string text) : Text(std::move(text)) {}
    std::string Text;

    int Count() const override { return _expanded ? ListMenuItem::Count() + 1 : 1; }
    std::string GetText(int no) const override;
    void OnSelect(int no) override;
    void OnCancel(int no) override { if (no == 0) _expanded = false; }

private:
    bool _expanded = false;
};

class ExpandableNodeMenuItem : public IMenuItem {
public:
    explicit ExpandableNodeMenuItem(std::string text) : Text(std::move(text)) {}
    std::string Text;

    void AddItem(std::shared_ptr<IMenuItem> item);
    void SetOwner(Menu* owner) override;
    int Count() const override;
    std::string GetText(int no) const override;
    void OnSelect(int no) override;
    void OnCancel(int no) override;

private:
    std::pair<IMenuItem*, int> find(int no) const;     // whose line it is, and which of his; none past the end

    std::vector<std::shared_ptr<IMenuItem>> _items;
    bool _expanded = false;
};

struct SeparatorMenuItem : IMenuItem {
    std::string GetText(int) const override { return "--------"; }
};

// From the upper left corner of the screen, in pixels; below 0 from the other edge.
struct WindowPos {
    Vec2 Pos;
    float PosX() const;
    float PosY() const;
};

class Menu {
public:
    struct AutoScript { std::string op; int count; };  // one of the operations below, by its name
    static inline std::vector<AutoScript> AutoScripts;

    explicit Menu(std::string text);
    Menu(const Menu&) = delete;

    void AddItem(std::shared_ptr<IMenuItem> item);
    WindowPos Base;
    void SetDirty() { _isDirty = true; }
    int DispLineCount() const { return int(_height / _charHeight); }

    void MoveUp() { moveTo(_cursor - 1); }
    void MoveDown() { moveTo(_cursor + 1); }
    void SelectItem();
    void CancelItem();

    void Update() { TouchControl(); }
    void Draw(Ref<engine::Text> text);
    void AutoControl();                                // all of the script at once

    // By fingers, by keys, by a mouse whose pointer takes the cursor along.
    void TouchControl();
    void PadControl();
    void MouseControl();

private:
    void moveTo(int line);
    bool isInside(Vec2 at) const;
    int lineAt(Vec2 at) const;
    void press(Vec2 at);
    void drag(Vec2 at);
    void release(Vec2 at);
    void scroll(int shift);
    void correctScroll();
    std::string build() const;

    ExpandableNodeMenuItem _root;
    int _scrollTop = 0, _cursor = 0;
    bool _isDirty = true;
    float _width = 400, _height = 500, _charHeight = 80;
    bool _isPressed = false, _hasMoved = false;
    Vec2 _pressedAt;
    std::size_t _autoPC = 0;
    int _autoCounter = 0;
};

}    // namespace match::debugmenu
