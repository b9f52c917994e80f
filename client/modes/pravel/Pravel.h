// What the home screen needs of the season that mirrors the real league.
#pragma once

namespace PravelDataManager {

bool OnHomeEffect();    // leads to the season's opening or to its champions, each once a season

}    // namespace PravelDataManager
