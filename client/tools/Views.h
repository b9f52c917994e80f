// The frame that developers' tools share: one page is seen at a time, with its heading, and its tab is lit.
//
//     <Views viewList="Dumps; Plan" linkLabels="Tabs/Data; Tabs/Teams" header="Title"/>
//     GetViews()->ChangeView<PlanView>();            // and BackView() leads back
#pragma once

#include "client/Client.h"

namespace engine { class Text; }

namespace tools {

class Views;

class ViewBase : public Component {
    COMPONENT(ViewBase, Component)

    int _tab = -1;                                     // the number of the label that is lit with it

public:
    int Tab() const { return _tab; }
    Ref<Views> GetViews() const { return Owner()->GetAbove<Views>(); }
    virtual void OnChange() {}                         // it is seen now, or what it shows has changed
    virtual std::string GetHeaderText() { return {}; }
    virtual bool OnBack() { return false; }            // false: the way back leads out of the tool
};

class Views : public Component {
    COMPONENT(Views, Component)

    static constexpr std::size_t HISTORY_MAX = 10;

    std::vector<Ref<ViewBase>> _viewList;
    std::vector<Ref<Text>> _linkLabels;
    Ref<Text> _header;

    std::vector<Ref<ViewBase>> _history;               // the last one is seen

public:
    void ChangeView(Ref<ViewBase> view);
    template <class T> void ChangeView() { ChangeView(Owner()->GetFirstBelow<T>(Among::ALL)); }
    void OnClickPage(int page) { ChangeView(_viewList.at(std::size_t(page))); }        // for tabs: clicked="OnClickPage 1"
    bool BackView();                                   // false if there was none before
    void ReloadView();
    Ref<ViewBase> PeekHistory() const { return _history.empty() ? Ref<ViewBase>() : _history.back(); }
    const std::vector<Ref<ViewBase>>& History() const { return _history; }
};

}    // namespace tools
