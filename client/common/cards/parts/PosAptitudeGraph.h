// How well a card fits each of the thirteen positions, as colours on a pitch.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Card.h"

namespace engine { class Image; }

class PosAptitudeGraph : public Component {
    COMPONENT(PosAptitudeGraph, Component)

    using ROLE = CSDEF::CARD::ROLE;
    using APTITUDE = CSDEF::CARD::ROLE_APPROPRIATENESS;

    struct AptElm {
        Ref<Image> img;
        APTITUDE appropriateness{};
        RECORD(img, appropriateness)
    };
    std::vector<AptElm> aptitudeList;              // from the goalkeeper on

    void OnCreated() override;
    AptElm* find(ROLE role);
    void show(ROLE role);

public:
    void SetAppropriateness(ROLE role, APTITUDE appropriateness);
    void SetAppropriateness(std::uint32_t cardId);
    APTITUDE GetAppropriateness(ROLE role);
};
