// When a team changes players: two numbers from 0 to 10.
#pragma once

#include "client/tools/Views.h"

namespace engine { class InputField; }

namespace match_viewer {

class PlanView : public tools::ViewBase {
    COMPONENT(PlanView, ViewBase)

    Ref<InputField> _offensiveInput, _aggressiveInput;

    void OnEditOffensive(std::string text);
    void OnEditAggressive(std::string text);

public:
    void OnChange() override;
    std::string GetHeaderText() override { return "交代プラン選択"; }
    bool OnBack() override { return GetViews()->BackView(); }
};

}    // namespace match_viewer
