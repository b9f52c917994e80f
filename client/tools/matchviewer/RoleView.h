// Who is captain and who takes free kicks, corners and penalties: choose the task, then one of the eleven.
#pragma once

#include "client/tools/Views.h"

namespace match_viewer {

class FormationIcon;
class FormationPitch;

class RoleView : public tools::ViewBase {
    COMPONENT(RoleView, ViewBase)

    Ref<FormationPitch> _pitch;
    std::vector<Ref<FormationIcon>> _roleIcons;        // in the order of CSDEF::CARD::TEAM_ROLE
    std::vector<Ref<Text>> _roleNameLabels;

    int _selectRoleIndex = 0;

    int GetHolder(int role) const;                     // his number; -1: nobody
    void OnClickRole(int role);
    void OnClickIcon(int no);

public:
    void OnChange() override;
    std::string GetHeaderText() override { return "チーム内役割設定"; }
    bool OnBack() override { return GetViews()->BackView(); }
};

}    // namespace match_viewer
