// Shows parts of the display during a match one by one, and sends their animators what is tapped.
#pragma once

#include "client/Client.h"

class MatchBoard : public Component {
    COMPONENT(MatchBoard, Component)

    Ref<Object> _stage;

    void OnShow(std::string layout);
    void OnTrigger(std::string name);
    void OnSpeed(float speed);

};
