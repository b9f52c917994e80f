// What other screens need of the season that mirrors the real league. Its own screens are not there yet.
#pragma once

namespace PravelDataManager {

bool OnHomeEffect();    // leads to the season's opening or to its champions, each once a season

}    // namespace PravelDataManager
