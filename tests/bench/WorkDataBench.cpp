/*
 * Measures how fast a server's reply gets into the work data and how fast values are read out of
 * it. Reply makes one large JSON text that all measures share; simdjson's parsing alone serves as
 * the comparison for parsing and merging. The reading measures import the reply once before their
 * loop, after Init, and then only read.
 */
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "tests/bench/Measure.h"

#include <simdjson.h>

using Qm::WorkData::Work;

namespace {

// A reply of 1 MB: 3,000 cards and what goes with them.
const std::string& Reply() {
    // Made at the first call and kept, so later calls cost only a reference.
    static const std::string reply = [] {
        std::string cards;
        // Adds cards until the text has a million bytes; the count of about 3,000 follows from the
        // length of one entry, so a longer entry means fewer cards.
        for (int id = 90'000'000; cards.size() < 1'000'000; ++id)
            cards += '"' + std::to_string(id) + R"(":{"UserCardId":)" + std::to_string(id) + R"(,"CardId":10023,)"
                     R"("Exp":123456,"Level":80,"Epp":1200,"EpLevel":3,"LbCnt":4,"LbExp":0,"KnackAddCnt":5,)"
                     R"("SpSkill1Lv":2,"SpSkill2Lv":1,"SpSkill3Lv":0,"Knack1Id":14,"Knack2Id":0,"Knack3Id":302,)"
                     R"("Locked":false,"BirthDt":"2018-09-03 15:00:00","IsKira":true,)"
                     R"("Corrects":{"8":{"Index":8,"IsSatisfied":true}}},)";
        // Takes off the comma after the last card, which JSON does not allow.
        cards.pop_back();
        return R"({"User":{"UserId":1,"UserName":"Taro","Money":5,"Cards":{)" + cards + R"(}},"Mode":{"Em":{},"Fm":{},)"
               R"("Vs":{},"Legion":{"System":{"Day":1},"Room":{"RoomCode":"a","MatchState":2}}}})";
    }();
    return reply;
}

// What simdjson alone takes.
MEASURE(OnlyParseReplyOf1MB, 0.6ms) {
    // Lives outside the loop, so its buffers are used again and their allocation does not count in
    // each round.
    simdjson::dom::parser parser;
    for (auto _ : state) benchmark::DoNotOptimize(parser.parse(Reply()).error());
}

MEASURE(ParseAndMergeReplyOf1MB, 3ms) {
    Work::Init();
    // The same reply comes each time, so from the second round on it is merged into cards that are
    // already there.
    for (auto _ : state) Work::Import(ParseJson(Reply()));
}

MEASURE(CopyBeforeMerge, 15ns) {
    Work::Init();
    Work::Import(ParseJson(Reply()));
    for (auto _ : state) benchmark::DoNotOptimize(Work::Instance().Copy());
}

MEASURE(MergeOneCardOf3000, 30us) {
    Work::Init();
    Work::Import(ParseJson(Reply()));
    // 90000000 is the first id that Reply gives out, so this meets an existing card and brings a
    // single field for it.
    const Data card = ParseJson(R"({"User":{"Cards":{"90000000":{"Exp":2}}}})");
    for (auto _ : state) Work::Import(card);
}

MEASURE(Read1000ValuesThreeLevelsDeep, 66us) {
    Work::Init();
    Work::Import(ParseJson(Reply()));
    for (auto _ : state)
        for (int i = 0; i < 1000; ++i) benchmark::DoNotOptimize(Work::Mode().Legion().Room().MatchState());
}

MEASURE(Read1000ValuesOfAKeptNode, 11us) {
    Work::Init();
    Work::Import(ParseJson(Reply()));
    // The way down is taken once, before the loop. Set beside the measure above, this shows what
    // the repeated steps from the root cost.
    const auto room = Work::Mode().Legion().Room();
    for (auto _ : state) for (int i = 0; i < 1000; ++i) benchmark::DoNotOptimize(room.MatchState());
}

MEASURE(WalkThrough3000Cards, 0.18ms) {
    Work::Init();
    Work::Import(ParseJson(Reply()));
    for (auto _ : state) for (auto card : Work::User().Cards()) benchmark::DoNotOptimize(card.Level());
}

}    // namespace
