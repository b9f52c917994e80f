/*
 * Shows one team from Param() on the pitch and lets the developer change its formation or turn to
 * the other side. Changes go straight into Param(), and OnChange then redraws from there. The
 * current side and the tapped player are left there for the pages that open from here.
 */
#include "client/tools/matchviewer/FormationView.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Formation.h"
#include "client/profile/ChoiceList.h"
#include "client/tools/matchviewer/FormationPitch.h"
#include "client/tools/matchviewer/MatchParam.h"
#include "client/tools/matchviewer/PlanView.h"
#include "client/tools/matchviewer/PlayerView.h"
#include "client/tools/matchviewer/RoleView.h"
#include "engine/ui/Text.h"

namespace match_viewer {

STORED(FormationView, _pitch, _formationNameLabel, _teamLabel, _formationDialog, _formationToggles)
HANDLERS(FormationView, OnClickFormation, OnClickTeam, OnClickPlan, OnClickRole, OnClickIcon)

using Qm::MasterData;

void FormationView::OnChange() {
    constexpr const char* TEAM_NAMES[]{"自チーム", "敵チーム"};
    const auto& team = Param().CurrentTeam();
    _pitch->Show(team);
    _formationNameLabel->SetText(MasterData::Formation[team.mFormationId].FormationName());
    _teamLabel->SetText(TEAM_NAMES[Param().mCurrentSide]);
}

void FormationView::OnClickFormation() {
    // The entries and their handler are added together at the first opening, so the handler is
    // added only once.
    if (_formationToggles->Entries().empty()) {
        _formationToggles->Tapped.Add({this, &FormationView::OnSelectFormation});
        for (const auto row : MasterData::Formation)
            _formationToggles->Add(row.Id(), row.FormationName())->SetPictures(Qm::TextureLoader::FormationIconAgent::Load(row.Id()));
    }
    // Marked anew at each opening, since the team or its formation may have changed since the
    // last.
    _formationToggles->Choose(std::uint32_t(Param().CurrentTeam().mFormationId));
    _formationDialog->SetActive(true);
}

void FormationView::OnSelectFormation(Ref<ChoiceEntry> entry) {
    Param().CurrentTeam().mFormationId = std::int32_t(entry->Id);
    _formationDialog->SetActive(false);
    OnChange();
}

void FormationView::OnClickTeam(int step) {
    auto& param = Param();
    // Adding the size keeps a step back from going below 0: with two teams, side 0 and step -1
    // give 1.
    param.mCurrentSide = (param.mCurrentSide + param.mData.mTeams.size() + std::size_t(step)) % param.mData.mTeams.size();
    OnChange();
}

void FormationView::OnClickPlan() { GetViews()->ChangeView<PlanView>(); }
void FormationView::OnClickRole() { GetViews()->ChangeView<RoleView>(); }

void FormationView::OnClickIcon(int no) {
    // Set before the view changes, so that the number is already there when PlayerView opens.
    Param().mSelectIconIndex = std::size_t(no);
    GetViews()->ChangeView<PlayerView>();
}

}    // namespace match_viewer
