/*
 * Chooses, from the season's state and what is noted locally, whether the home screen gives way to
 * a film of the season.
 */
#include "client/modes/pravel/Pravel.h"

#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Pravel.h"
#include "client/workdata/nodes/Roots.h"

using namespace Qm;

bool PravelDataManager::OnHomeEffect() {
    const auto pravel = WorkData::Work::Mode().Pravel();
    if (!pravel.Schedule().IsOpen()) return false;
    using enum CSDEF::PRAVEL::STATE;
    const auto state = pravel.State().State();
    const auto season = pravel.State().No();
    // The state is tested before the note is tried, so that a season isn't noted before its film
    // is due. A finished season whose champions were shown can still lead to the opening.
    const char* scene = state == FINISHED && LocalSaveData::TrySetPravelLastResultNo(season)                    ? SceneNames::kPravelChampion
                        : state != INIT && state != ENTRY && LocalSaveData::TrySetPravelLastEntryNo(season) ? SceneNames::kPravelOpening
                                                                                                            : nullptr;
    if (scene) SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, scene);
    return scene;
}
