/*
 * Registers the record types of SceneDB and maps each sub-scene to the id of its stage.
 */
#include "client/match/scene/MatchSceneConfig.h"

namespace MatchScene {

namespace {

// Initialised at namespace scope, so the types are registered without a call from elsewhere.
const bool KNOWN = AddStoreRecords<MatchSceneConfig, MatchSceneSequenceConfig>();

}    // namespace

std::string_view StageOf(SCENE scene) {
    switch (scene) {
        using enum SCENE;
        case NONE: return "";
        case SYNC: return "Blank";
        case START: return "NB-05";
        case START_BALLOON: return "NB-05_1";
        case START_FIRE: return "NB-05_2";
        case ENTER: return "NB-06";
        // Both halves share an id, so it can't tell which one is on.
        case PLAYBACK_1ST: case PLAYBACK_2ND: return "MatchPlayback";
        case HALF: return "NB-09";
        case RESULT: return "NB-16";
        case TOTAL: case TOTAL_MISSION: return "NB-10";
        case STATS: return "NB-11";
        case END: return "MatchQuit";
    }
    return "";
}

}    // namespace MatchScene
