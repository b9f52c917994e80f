/*
 * Shows the two plan numbers of the current team and writes each edit straight into the shared
 * data. Both handlers go through edit(), which takes the number by reference.
 */
#include "client/tools/matchviewer/PlanView.h"

#include "client/tools/matchviewer/MatchParam.h"
#include "engine/text/Number.h"
#include "engine/ui/InputField.h"

namespace match_viewer {

STORED(PlanView, _offensiveInput, _aggressiveInput)
HANDLERS(PlanView, OnEditOffensive, OnEditAggressive)

namespace {

// A number that is too high stays to be seen until the page comes again.
void edit(std::uint16_t& plan, Ref<InputField> input, const std::string& text) {
    constexpr std::uint16_t MAX = 10;
    // "7" is stored as 7 and "12" as 10, while the field goes on showing 12. Text that can't be
    // read as a number leaves the plan alone and puts the old value back into the field.
    if (const auto number = ReadNumber<std::uint16_t>(text)) plan = std::min(*number, MAX);
    else input->SetText(std::to_string(plan));
}

}    // namespace

void PlanView::OnChange() {
    _offensiveInput->SetText(std::to_string(Param().CurrentTeam().mPlanOffensive));
    _aggressiveInput->SetText(std::to_string(Param().CurrentTeam().mPlanAggressive));
}

void PlanView::OnEditOffensive(std::string text) { edit(Param().CurrentTeam().mPlanOffensive, _offensiveInput, text); }
void PlanView::OnEditAggressive(std::string text) { edit(Param().CurrentTeam().mPlanAggressive, _aggressiveInput, text); }

}    // namespace match_viewer
