// A card of the line-up, with what it brings: senses that light up rank by rank, and what limit breaks have made of it.
#pragma once

#include "client/match/setup/StartInfo.h"

#include <span>

namespace engine { class Animator; class CanvasGroup; class Image; class Text; }
class CardView;

namespace MatchScene {

struct Sense { std::uint32_t rank = 0, id = 0; };
std::vector<Sense> SensesByRank(std::span<const std::uint32_t> ids);       // the lowest first, without those that there aren't

class MatchSceneSyncFormationPlayerElementObj : public Component {
    COMPONENT(MatchSceneSyncFormationPlayerElementObj, Component)

    // How a card glows with so many levels above those of its rarity: the value that its animator is told.
    struct LbEffectInfo {
        std::uint32_t Min = 0, Max = 0;
        std::string Flag;
        bool IsAdequate(std::uint32_t cntLevelOver) const { return Min <= cntLevelOver && cntLevelOver <= Max; }
        RECORD(Min, Max, Flag)
    };

    Ref<CanvasGroup> _CanvasGroup;
    Ref<Text> _TextName;
    Ref<CardView> _CardView;
    Ref<Animator> _Animator;
    Ref<Object> _ObjCard;
    std::vector<Ref<Image>> _ImageSenses;
    Ref<Object> _ObjParamDownArrow;                // the match has made it weaker
    Ref<Image> _ObjEffectCLB;                      // it likes its club
    std::vector<LbEffectInfo> _LbEffectInfos;

    std::vector<Sense> _Senses;
    std::uint32_t _LevelOver = 0;
    bool _hasPicture = false;

    void setSenses(const MatchDataManager::MatchCard& card);
    void setClubEffect(const MatchDataManager::MatchCard& card, std::uint32_t clubId);

public:
    void SetUp(const MatchDataManager::MatchCard& card, std::uint32_t clubId, bool isUserCard);    // not to be seen yet
    void SlideCardIcon();                          // makes room for its senses
    bool HasPicture() const { return _hasPicture; }            // it has come, or there is none

    // Each of them takes its time, or so much of it.
    Routine PlayCard(float timescale);
    Routine PlaySenseRank(std::uint32_t rank, float timescale);
    bool IsTargetSenseRank(std::uint32_t rank) const { return std::ranges::find(_Senses, rank, &Sense::rank) != _Senses.end(); }
    void PlayLb();
};

// Where the player stands who has that place in the formation, on a pitch of that size.
Vec2 PlaceOfLineup(std::uint32_t formationId, std::size_t place, Vec2 pitch);

}    // namespace MatchScene
