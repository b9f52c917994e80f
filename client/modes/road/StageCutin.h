// Presents the teams of a stage that was just entered. Its film tells when a tap goes on.
#pragma once

#include "client/Client.h"

namespace Qm::WorkData::Mode::RoadToGlory { struct CurrentStageWork; struct TeamWork; }
namespace engine { class Image; class Text; }

// A band in the colours of its team.
class StageCutinTeam : public Component {
    COMPONENT(StageCutinTeam, Component)

    Ref<Image> _band, _bandEnd, _emblem, _emblemBehind;
    Ref<Text> _name;

public:
    Routine Setup(std::uint32_t npcId);
};

class CR2SelectLeagueCutinObj : public Component {
    COMPONENT(CR2SelectLeagueCutinObj, Component)

    Ref<Image> _imgStageBg;
    Ref<Text> _txtStageName;
    std::vector<Ref<StageCutinTeam>> _teams;
    Ref<Object> _tapScreen;

    bool _isShown = false, _isLeft = false;

    void OnShown();
    void OnClickNext();

public:
    Routine Show(Qm::WorkData::Mode::RoadToGlory::CurrentStageWork season);    // until the player has gone on; it stays there
};
