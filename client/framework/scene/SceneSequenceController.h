// A relay that leads the player through a list of screens from the server. Each screen of the list comes back to it.
#pragma once

#include "client/Client.h"

class TransitionLeader;

class SceneSequenceController : public Component {
    COMPONENT(SceneSequenceController, Component)

    Ref<Object> _root;
    Ref<TransitionLeader> _leader;
    static inline std::size_t index = 0;    // the next one of the list; it outlasts the visits

    void OnCreated() override;
    void OnStart() override;
    void requestNext();

public:
    static constexpr char PARAMS[] = "prms";    // the scene option with the list, a Data::List as the server sent it

    void OnAppearSceneEnd() { requestNext(); }
};
