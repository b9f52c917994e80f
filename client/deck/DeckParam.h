// A deck in short, as the formation screen shows it: parameters, grades, team skills, special skills and senses. All but the
// grades are there twice: as they count in the deck or match, and as they were before that changed them.
#pragma once

#include "client/deck/DeckInfo.h"
#include "client/workdata/enums/Spskill.h"

namespace MatchDataManager { struct TeamInfo; }

namespace menu::formation {

template <class T> struct NowAndPrev {
    T Now{}, Prev{};
};

// How many skills a deck has, and their points. What no table knows doesn't count.
struct RankTally {
    static constexpr std::size_t RANKS = 5, LEVELS = 11;    // from NONE to A; up to ten limit breaks

    std::array<std::array<int, LEVELS>, RANKS> RankTotal{};
    std::array<std::uint32_t, RANKS> PointTotal{};
    std::uint32_t Point = 0;

    void Add(std::size_t rank, std::size_t level, std::uint32_t point);
};

struct DeckParam {
    std::uint32_t TotalGrade = 0;
    std::array<int, 6> RarityTotal{};              // cards by rarity
    NowAndPrev<RankTally> TeamSkill, SpSkill, Sense;
    NowAndPrev<ParamData> Param;
    std::uint32_t emblemId = 0;                    // of the club that the deck plays for

    bool IsEmpty() const { return LocalCardData::TotalOf(Param.Now) == 0; }
};

// What counts of one card; teams of matches have them ready.
struct CardSkills {
    std::uint32_t lbCnt = 0;
    std::array<CSDEF::SPSKILL::LV, 3> spSkillLvs{};
    std::array<std::uint32_t, 4> knackIds{};
};
struct DeckCard {
    std::uint32_t cardId = 0, rarity = 0, grade = 0;
    NowAndPrev<CardSkills> skills;
};

}    // namespace menu::formation

namespace FormationDataManager {

using menu::formation::DeckParam;

// The cards are looked up among LocalCardData::Cards. Cheers don't count here.
DeckParam GetDeckParam(const DeckInfoQuery& query);
DeckParam GetDeckParam(std::uint32_t deckId, bool bUserWork, std::uint32_t formationId = 0, std::uint32_t emblemId = 0);
DeckParam GetDeckParam(const MatchDataManager::TeamInfo& team);    // as it was before the match changed it, and since

MasteryLevels GetTFormationMasteryLevels(std::uint32_t deckId, bool bUserWork, std::uint32_t formationId = 0);
LocalCardData::ParamData getDeckParamByUserWork(std::uint32_t deckId);    // brings its cards itself

}    // namespace FormationDataManager
