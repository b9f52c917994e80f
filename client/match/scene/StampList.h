// The list in which a player chooses a stamp to send: the stamps of his stamp deck. It comes up from the lower edge.
#pragma once

#include "client/Client.h"

namespace engine { class Blueprint; }

namespace MatchScene {

class MatchSceneStampElementObj : public Component {
    COMPONENT(MatchSceneStampElementObj, Component)

    void OnClickStamp();

    std::uint32_t _stampId = 0;

public:
    void SetUp(std::uint32_t stampId);
};

class MatchSceneStampListObj : public Component {
    COMPONENT(MatchSceneStampListObj, Component)

    Ref<Object> Slots;
    std::shared_ptr<Blueprint> Stamp;

    void OnCreated() override;
    void OnCloseClicked();
    void open();

    std::shared_ptr<const void> _back;
    bool _isOpen = false;
};

}    // namespace MatchScene
