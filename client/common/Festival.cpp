/*
 * Tells how far the festival has come from whether it's shown at all and from when the finals of
 * its cups begin.
 */
#include "client/common/Festival.h"

#include "client/common/DrxCommon.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tm2.h"

namespace Constants::Menu::Match {

FesState GetFesState() { return GetFesState(Qm::HxTime::GetNowJST()); }

FesState GetFesState(DateTime now) {
    // Asks about the present, whatever now is; only the finals are compared with now.
    if (!DrxCommon::IsDispFest()) return FesState::None;
    // One cup whose finals have begun is enough, even if they are over.
    for (auto cup : Qm::WorkData::Work::Mode().Tm2().Taikais())
        if (cup.FinalsSchedule().StartDt() <= now) return FesState::Finals;
    return FesState::Qualifiers;
}

}    // namespace Constants::Menu::Match
