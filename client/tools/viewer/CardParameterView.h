// All that the tables know of a card, in four pages.
#pragma once

#include "client/tools/viewer/CardViewerController.h"

class PosAptitudeGraph;

namespace model_viewer {

class CardParameterView : public CardViewBase {
    COMPONENT(CardParameterView, CardViewBase)

    std::vector<Ref<Object>> _pageRoots;
    std::vector<Ref<Object>> _contentRoots;            // what holds the rows of each page
    Ref<Object> _labelBlueprint;                       // one row
    Ref<Text> _pageText;
    Ref<PosAptitudeGraph> _roles;

    struct Row { std::string tag, name; };
    using Rows = std::vector<Row>;

    std::size_t _currentPage = 0;

    Routine show(CardParam param) override;
    void fill(std::size_t page, const Rows& rows);
    void OnClickPage(int step);
    static Rows profileOf(std::uint32_t cardId);
    static Rows parametersOf(std::uint32_t cardId);
    static Rows skillsOf(std::uint32_t cardId);
};

}    // namespace model_viewer
