// The functions that the client finds by their names. Each version of the match AI is this source with another PREFIX.
#include "standin/matchai/MatchAI.h"

#include <memory>

namespace {

using namespace DravoInterface;
using DravoDef::ErrorType;

// Gathers a match's settings piece by piece in one record shared by the whole process, then builds
// the match from it and hands the frame calls on to that match. The Preset calls come before Init,
// because the match keeps its own copy of the record and later changes reach only the next one.
// Run and the getters that read the match need it to exist, so they belong between Init and Term.
// After each Run the client fetches the words of that frame with GetAIQueue.
drvInitData setup;
std::unique_ptr<matchai::MatchAI> match;
ErrorType lastError = ErrorType::NONE;

// Takes over a record whose check sum is right.
template <class Record> std::int32_t keep(Record& place, const Record* record, ErrorType error) {
    // The sum is compared before anything is copied, so a null or damaged record leaves the
    // earlier value in place. Success doesn't clear lastError; it stands until another failure or
    // Term.
    if (record && record->CalcSum() == record->_sum) {
        place = *record;
        return 1;
    }
    lastError = error;
    return 0;
}

bool isPlayer(std::int32_t side, std::int32_t no) { return side >= 0 && side < SIDE_NUM && no >= 0 && no < MEMBER_MAX; }

// The tutorial's match is the first one from its seed on that has all lessons in time.
drvInitData withLessons(drvInitData data) {
    constexpr int MOST = 500;
    // Each try plays a half on a temporary match, so only the seed changes here. From seed 7 the
    // seeds 7 to 506 are tried; if none fits, the match starts with 507, untried.
    for (int i = 0; i < MOST && !matchai::MatchAI(data).HasLessons(); i++) data.match.uRandSeed++;
    return data;
}

std::int32_t refuse(ErrorType error) {
    lastError = error;
    return 0;
}

}    // namespace

// Two steps are needed: an operand of ## isn't expanded, so JOIN first lets PREFIX become its
// value. With PREFIX set to Foo, Init is exported as Foo_Init.
#define JOIN_(a, b) a##_##b
#define JOIN(a, b) JOIN_(a, b)
#define ENTRY(TYPE, NAME) extern "C" __attribute__((visibility("default"))) TYPE JOIN(PREFIX, NAME)

ENTRY(std::int32_t, Init)() {
    match = std::make_unique<matchai::MatchAI>(setup.match.bTutorial ? withLessons(setup) : setup);
    return 1;
}
ENTRY(void, Term)() {
    match.reset();
    setup = {};
    lastError = ErrorType::NONE;
}

#ifndef OLDEST
ENTRY(std::int32_t, PresetAIVersion)(const AIVersion* version) {
    return version && version->nIndependentVerNum >= 0 && version->nIndependentVerNum <= 32
               ? keep(setup.aiVersion, version, ErrorType::INVALID_AIDATA)
               : refuse(ErrorType::INVALID_AIDATA);
}
ENTRY(std::int32_t, PresetAdditionalKnackData)(const AdditionalKnack* knacks, std::int32_t side, std::int32_t no) {
    if (!isPlayer(side, no)) return refuse(ErrorType::INVALID_CARDPLAYERDATA);
    return keep(setup.aAdditionalKnack[std::size_t(PlayerIndex(side, no))], knacks, ErrorType::INVALID_CARDPLAYERDATA);
}
ENTRY(std::int32_t, PresetJsonData)(const char*) { return 1; }
#endif

ENTRY(std::int32_t, PresetDebugData)(const Debug* debug) {
    setup.debug = *debug;
    return 1;
}
ENTRY(std::int32_t, PresetMatchData)(const Match* data) { return keep(setup.match, data, ErrorType::INVALID_MATCHDATA); }
ENTRY(std::int32_t, PresetActionData)(const Action* action, std::int32_t index) {
    if (index < 0 || index >= DravoDef::PLAYERACTION_NUM) return refuse(ErrorType::INVALID_AIDATA);
    setup.aAction[std::size_t(index)] = *action;
    return 1;
}
ENTRY(std::int32_t, PresetBallData)(const Ball* ball) {
    setup.ball = *ball;
    return 1;
}
ENTRY(std::int32_t, PresetCardPlayerData)(const CardPlayer* player, std::int32_t side, std::int32_t no) {
    if (!isPlayer(side, no)) return refuse(ErrorType::INVALID_CARDPLAYERDATA);
    return keep(setup.aCardPlayer[std::size_t(PlayerIndex(side, no))], player, ErrorType::INVALID_CARDPLAYERDATA);
}
ENTRY(std::int32_t, PresetFormationData)(const Formation* formation, std::int32_t side) {
    // Only the side matters here; number 0 is in range and merely completes the test.
    if (!isPlayer(side, 0)) return refuse(ErrorType::INVALID_FORAMTIONDATA);
    return keep(setup.aFormation[std::size_t(side)], formation, ErrorType::INVALID_FORAMTIONDATA);
}

// 0 marks the last frame, whose words must still be fetched.
ENTRY(std::int32_t, Run)(drvData* control) { return match->Run(*control); }
ENTRY(void, Render)() {}
ENTRY(std::int32_t, GetVersion)() { return 1; }
ENTRY(ErrorType, GetLastError)() { return lastError; }
ENTRY(void, GetMatch)(drvMatchInfo* info) { *info = match->Info(); }
ENTRY(void, GetBall)(drvBallInfo* info) { *info = match->Info().ballInfo; }
ENTRY(void, GetPlayer)(drvPlayerInfo* info, std::int32_t side, std::int32_t no) {
    // A wrong side or number leaves the caller's record as it was.
    if (isPlayer(side, no)) *info = match->Info().aPlayerInfo[std::size_t(PlayerIndex(side, no))];
}
ENTRY(void, GetTeamHeatmap)(drvHeatmapInfo* info, std::int32_t side) {
    if (isPlayer(side, 0)) *info = match->Heatmap(matchai::MatchAI::HEAT_TEAM + side);
}
ENTRY(void, GetPlayerHeatmap)(drvHeatmapInfo* info, std::int32_t side, std::int32_t no) {
    if (isPlayer(side, no)) *info = match->Heatmap(PlayerIndex(side, no));
}
ENTRY(void, GetBallHeatmap)(drvHeatmapInfo* info) { *info = match->Heatmap(matchai::MatchAI::HEAT_BALL); }
ENTRY(void, GetResult)(drvResultData* result) { *result = match->Result(); }

// A frame that says too much loses its last words, but never the end.
ENTRY(std::uint32_t, GetAIQueue)(DravoAIQueue::drvAIQueueArray* queue) {
    const auto& words = match->Words();
    std::size_t num = 0;
    while (num < words.size()) {
        const std::size_t size = 1 + std::size_t(DravoAIQueue::drvAIQueue(words[num]).GetOprandNum());
        // Instructions are copied whole or not at all, and >= keeps one slot free. With 10 slots
        // and 7 filled, an instruction of 3 words is dropped and the end goes into slot 7.
        if (num + size >= queue->aique.size()) break;
        for (std::size_t i = num; i < num + size; i++) queue->aique[i].value = words[i];
        num += size;
    }
    if (num < words.size()) queue->aique[num++].value = std::uint16_t(DravoAIQueue::Opcode::OPCODE_END);
    return queue->num = std::uint32_t(num);
}
