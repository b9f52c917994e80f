// One team of the match that is edited: who stands where, with the ways to change it.
#pragma once

#include "client/tools/Views.h"

class ChoiceEntry;
class ChoiceList;

namespace match_viewer {

class FormationPitch;

class FormationView : public tools::ViewBase {
    COMPONENT(FormationView, ViewBase)

    Ref<FormationPitch> _pitch;
    Ref<Text> _formationNameLabel, _teamLabel;
    Ref<Object> _formationDialog;
    Ref<ChoiceList> _formationToggles;

    void OnClickFormation();
    void OnSelectFormation(Ref<ChoiceEntry> entry);
    void OnClickTeam(int step);
    void OnClickPlan();
    void OnClickRole();
    void OnClickIcon(int no);

public:
    void OnChange() override;
    std::string GetHeaderText() override { return "フォーメーション・選手設定"; }
};

}    // namespace match_viewer
