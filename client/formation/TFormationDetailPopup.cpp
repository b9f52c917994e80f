#include "client/formation/TFormationDetailPopup.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Formation.h"
#include "client/workdata/nodes/Card.h"

STORED(TFormationDetailPopup)

void TFormationDetailPopup::ShowTFormation(const Qm::WorkData::Common::FormationWork& base,
                                           const Qm::WorkData::Common::FormationWork*) {
    const auto formation = Qm::MasterData::Formation[base.FormationId()];
    open({.title = std::string(formation.FormationName()), .message = std::string(formation.Desc())});
}
