/*
 * Gives a scene's length in seconds as the sum of its takes, 0 without any.
 */
#include "client/match/presentation/CutScene.h"

namespace match::cutscene {

namespace {

const bool KNOWN = AddStoreRecords<CutScene>();

}    // namespace

float CutScene::TotalLength() const {
    float length = 0;
    for (auto& take : Takes) length += take.EndTime;
    return length;
}

}    // namespace match::cutscene
