// The match AI, which computes matches: a library of its own for each version, found by its name.
#pragma once

#include "client/match/engine/DravoAIQueue.h"
#include "client/match/engine/DravoResults.h"

namespace DravoAIVersion {

inline std::uint32_t AIVersion = 0;                // which library is asked; fixed between drvInit and drvTerm

}    // namespace DravoAIVersion

namespace DravoInterface {

// What the library offers. Booleans come back as 32 bits. The oldest version has no preset for version, additional senses
// and JSON text.
struct Engine {
    std::int32_t (*Init)();
    void (*Term)();
    std::int32_t (*PresetAIVersion)(const AIVersion*);
    std::int32_t (*PresetDebugData)(const Debug*);
    std::int32_t (*PresetMatchData)(const Match*);
    std::int32_t (*PresetActionData)(const Action*, std::int32_t index);
    std::int32_t (*PresetBallData)(const Ball*);
    std::int32_t (*PresetCardPlayerData)(const CardPlayer*, std::int32_t side, std::int32_t no);
    std::int32_t (*PresetFormationData)(const Formation*, std::int32_t side);
    std::int32_t (*PresetAdditionalKnackData)(const AdditionalKnack*, std::int32_t side, std::int32_t no);
    std::int32_t (*PresetJsonData)(const char*);
    std::int32_t (*Run)(drvData*);                 // one frame; false in the last one, whose words still count
    void (*Render)();
    std::int32_t (*GetVersion)();
    DravoDef::ErrorType (*GetLastError)();
    void (*GetMatch)(drvMatchInfo*);
    void (*GetBall)(drvBallInfo*);
    void (*GetPlayer)(drvPlayerInfo*, std::int32_t side, std::int32_t no);
    void (*GetTeamHeatmap)(drvHeatmapInfo*, std::int32_t side);
    void (*GetPlayerHeatmap)(drvHeatmapInfo*, std::int32_t side, std::int32_t no);
    void (*GetBallHeatmap)(drvHeatmapInfo*);
    void (*GetResult)(drvResultData*);
    std::uint32_t (*GetAIQueue)(DravoAIQueue::drvAIQueueArray*);               // how many words there are
};

// Opens the library of the version and hands it the match. False, with the reason in the log, if it refuses.
bool drvInit(drvInitData& data);
void drvTerm();

const Engine& drvEngine();                         // between the two

}    // namespace DravoInterface
