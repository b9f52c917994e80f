// The stadium of a match, by day or by night, with its boards and its pitch, and how the scene is lit.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Match3d.h"

namespace model3d {

struct StadiumModelConfig {
    std::string StadiumID = "st029";
    CSDEF::MATCH3D::PERIOD_OF_TIME PeriodOfTime = CSDEF::MATCH3D::PERIOD_OF_TIME::DAY;    // NONE: chance decides
    std::string BillboardTexture, PitchMaterial;       // without them it keeps its own
};

class StadiumModel : public Component {
    COMPONENT(StadiumModel, Component)

    CSDEF::MATCH3D::PERIOD_OF_TIME _selectedTime{};

public:
    Running CreateAsync(StadiumModelConfig config);    // puts an end to the one before
    bool IsBusy() const { return bool(_building); }

    // Chosen once, if nobody has said it.
    CSDEF::MATCH3D::PERIOD_OF_TIME SelectedTime();
    void SetSelectedTime(CSDEF::MATCH3D::PERIOD_OF_TIME time) { _selectedTime = time; }

    void SetPitchLOD(int level);                       // of the stadium that stands there; from 1 its grass is plainer

private:
    Routine create(StadiumModelConfig config);

    Running _building;
};

}    // namespace model3d
