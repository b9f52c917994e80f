/*
 * Puts the ball with a given number below its object; a new call stops the load before it and
 * starts afresh.
 */
#include "client/model3d/stage/BallModel.h"

#include "client/common/widgets/Extensions.h"
#include "client/model3d/mount/MountMan.h"
#include "engine/asset/Blueprint.h"
#include "engine/object/Log.h"
#include "engine/text/Format.h"

namespace model3d {

STORED(BallModel)

using namespace mount_man;

Running BallModel::CreateAsync(int ballId) {
    _building.Stop();
    return _building = MountMan::Runner()->Start(create(ballId));
}

Routine BallModel::create(int ballId) {
    // The old ball goes before the new one is loaded, so an id without a blueprint leaves the
    // object empty.
    for (const auto child : Owner()->Children()) DestroyNow(child);
    // Ids have at least three digits in paths: 7 is "007".
    const std::string id = Format("{0:000}", ballId);
    const auto blueprint = co_await MountMan::Load<Blueprint>("qm/3d/3dba_" + id, "BundleData/3d/ball/model/" + id + "/Blueprints/" + id + ".blueprint", Priority::Normal);
    if (!blueprint) {
        LogAs(Severity::WARNING, "there is no ball " + id);
        co_return;
    }
    const auto ball = Spawn(*blueprint, Owner());
    ball->SetName(Owner()->Name());
    SceneObjectEx::SetLayerRecurcively(ball, Owner()->Layer);
}

}    // namespace model3d
