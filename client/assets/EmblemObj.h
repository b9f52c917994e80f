// Shows the emblem of a club, still or moving, on its own object. To show another one, set RequestId and isExec.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Emblem.h"

namespace engine {
class Graphic;
class Vanim;
}    // namespace engine

class EmblemObj : public Component {
    COMPONENT(EmblemObj, Component)

public:
    using TYPE = CSDEF::EMBLEM::TYPE;

    int RequestId = 0;                                 // 0: none
    bool isExec = false;

    int EmblemId() const { return _emblemId; }         // that is shown now
    TYPE EmblemType() const { return _emblemType; }

    static TYPE GetEmblemType(int embId);
    static std::string GetEmblemPath(int embId);       // of its animation

    // Nothing, a picture that comes with the game, or a bundle and a picture in it that is newer.
    static std::vector<std::string> GetEmblemResources(int embId);

private:
    Ref<Graphic> draw;
    int _emblemId = 0;
    TYPE _emblemType = TYPE::NONE;
    bool isBusy = false;

    void OnUpdate() override;
    void OnDisabled() override;
    Routine setup(int embId);
    Routine showAnimation(int embId, std::vector<std::string> resources);
    Routine showPicture(std::vector<std::string> resources);
    template <class T> Ref<T> drawer();
};
