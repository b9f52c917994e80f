// What a match's scene consists of: a row of sub-scenes, such as the opening, both halves and what lies between them. Both are
// records in content/bundles/qm/match/scene/match_scene/SceneDB.store.xml.
#pragma once

#include "client/Client.h"
#include "engine/asset/Store.h"

namespace MatchScene {

ENUM(SCENE, NONE, SYNC, START, PLAYBACK_1ST, HALF, PLAYBACK_2ND, RESULT, TOTAL, STATS, END, ENTER, START_BALLOON, START_FIRE, TOTAL_MISSION)
std::string_view StageOf(SCENE scene);                 // that the match shows behind it, by its id in StageDB.store.xml

// What covers what, from behind to the front: the runner's layout has an object of each name.
ENUM(LAYER, NONE, BASE, STAMP, STAMP_LIST, TUTORIAL, DIALOG, OVERLAP, TEAM_CORRECT)

constexpr char BUNDLE_BASE[] = "qm/match/scene/match_scene", BUNDLE_COMMON_BASE[] = "qm/menu/match/common/menu_match_common",
               BUNDLE_COMMON_SUB[] = "qm/menu/match/common/menu_match_common_sub";

struct DataAsset {
    std::string Bundle = BUNDLE_BASE, Asset;           // a layout whose component is a MatchSceneObj
    LAYER Layer = LAYER::BASE;
    bool IsDontDestory = false;                        // it stays until the match's scene goes
    RECORD(Bundle, Asset, Layer, IsDontDestory)
};

struct MatchSceneConfig : engine::Asset {
    SCENE Scene{};
    std::vector<DataAsset> DataAssets;                 // the first one ends it; later ones cover it
    bool IsPrefetch = false, IsPrefetchInit = false;   // loaded, or also made ready, before the first one is seen
    float TimeDisp = 0;                                // seconds for which it's seen, if it doesn't end by itself
    bool IsEnableStamp = false;
    bool IsSyncLoadEnd = false;                        // in matches that two watch together: they begin it together
    bool IsPlay3D = true;                              // it changes the stage of the match
    bool IsSceneChangeFrom3D = false;                  // whose end is its own
    SCENE ForceEndNextScene{};                         // what follows if the match has reached what it was played for
    RECORD(Scene, DataAssets, IsPrefetch, IsPrefetchInit, TimeDisp, IsEnableStamp, IsSyncLoadEnd, IsPlay3D, IsSceneChangeFrom3D, ForceEndNextScene)
};

// Its id is the `scene_seq_id` of the match's setting.
struct MatchSceneSequenceConfig : engine::Asset {
    std::vector<std::string> Scenes;                   // ids of MatchSceneConfig
    RECORD(Scenes)
};

}    // namespace MatchScene
