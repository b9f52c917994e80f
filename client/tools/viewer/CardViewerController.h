// Goes through all cards. Each is a player, pictures, a figure or its row in the tables: a page for each.
#pragma once

#include "client/tools/viewer/ModelViewerController.h"

namespace engine { class Text; }

namespace model_viewer {

class CardSelectDialog;

struct CardParam {
    std::uint32_t cardId = 0;
    bool isHigh = false;                               // the finer model
    bool operator==(const CardParam&) const = default;
};

class CardViewBase : public Component {
    COMPONENT(CardViewBase, Component)

    std::optional<CardParam> _shown;

    virtual Routine show(CardParam param) { co_return; }

public:
    Routine OnChangeCard(CardParam param);             // nothing happens if it's there already
    virtual void OnViewerEnd() { _shown.reset(); }
};

class CardViewerController : public ViewControllerBase {
    COMPONENT(CardViewerController, ViewControllerBase)

    std::vector<Ref<CardViewBase>> _views;             // player, pictures, figure, tables
    std::vector<Ref<Text>> _linkButtons;               // their labels
    Ref<Text> _headerText, _cardListText, _filterText, _highText;
    Ref<Object> _filterOff;
    Ref<CardSelectDialog> _dialog;

    std::vector<std::int32_t> _cardList;               // all, or those of a filter
    std::size_t _index = 0, _view = 0;
    bool _isHigh = false;
    float _filterRadian = 0;

    std::uint32_t currentCard() const { return std::uint32_t(_cardList.at(_index)); }
    void show();
    Routine ApplyView();
    void OnUpdate() override;
    void OnClickLink(int view);
    void OnStep(int step);
    void OnClickSelectionCard();
    void OnFilterOff();
    void OnHighLowModel();
    void takeAll();
    void onSearch();
    bool searchCard();
    bool searchFilter();
    void end() override;

public:
    void OnChange() override;
    std::string GetHeaderText() override { return "カードビューワ"; }
};

}    // namespace model_viewer
