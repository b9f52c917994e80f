// A panel that chooses the cut scene it's shown with.
#pragma once

#include "client/match/presentation/CutScenePlayer.h"

namespace match::stage {

class ICutSceneSelector {
public:
    virtual ~ICutSceneSelector() = default;
    virtual std::shared_ptr<const cutscene::CutScene> CutScene() const = 0;
    virtual bool IsMirrorLeftRight() const = 0;
    virtual bool IsMirrorHomeAway() const = 0;
};

}    // namespace match::stage
