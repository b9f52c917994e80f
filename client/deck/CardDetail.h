// All that there is to know of the card that was tapped last: three pages, and where it can play.
#pragma once

#include "client/common/cards/CardFilter.h"
#include "client/deck/SkillRow.h"

namespace engine { class Slider; }
class CardView;
class PosAptitudeGraph;
class RadarChartScript;
class RarityStar;

// The thirteen positions on a small pitch, with a frame around the one where the card stands now.
class FormationPositionMap : public Component {
    COMPONENT(FormationPositionMap, Component)

    Ref<PosAptitudeGraph> _aptitudes;
    std::vector<Ref<Object>> _objNowPositionFrames;    // from the goalkeeper on

public:
    void setPositionMap(std::uint32_t cardId, CSDEF::CARD::ROLE targetRole);
};

class FormationMainPlayerInfo : public Component {
    COMPONENT(FormationMainPlayerInfo, Component)

    Ref<CardView> _objMainCardView;
    Ref<Image> _imgPosition, _imgEmblemEp;
    Ref<Text> _txtPosition, _txtType, _txtPlayerName, _txtGrade, _txtLevel, _txtTotalParam, _txtNextExp, _txtEpLevel, _txtNextEpLevel;
    Ref<Slider> _sldExp;
    Ref<RarityStar> _rarityStar;
    Ref<RadarChartScript> _objRadarChart;
    Ref<FormationPositionMap> _objFormationMap;
    std::vector<Ref<SkillRow>> _spSkills, _senses;     // the last one is the team skill, and the card's own sense
    std::vector<Ref<Object>> _pages;                   // basics, skills, senses
    std::uint64_t _targetUserCardId = 0;
    int _page = 0;

    void showBasics(const LocalCardData::LocalCard& card, std::uint32_t deckId);
    void showParams(const LocalCardData::LocalCard& card, std::uint32_t deckId);

public:
    void setCardDetailData(std::uint64_t userCardId, std::uint32_t deckId);    // as it plays in the edited deck; 0: nobody
    std::uint64_t TargetUserCardId() const { return _targetUserCardId; }
    void ShowPage(int page);
    void ChangePage() { ShowPage((_page + 1) % int(_pages.size())); }
};

namespace FormationDataManager {

// What stands below a card in a list that is sorted: the value that counts there. It has changed if the deck changed it.
struct SortEtc {
    std::string text;
    std::uint32_t now = 0, prev = 0;
};
SortEtc getSortEtcText(Constants::Card::SORT sort, const LocalCardData::LocalCard& card, std::uint32_t deckId);

}    // namespace FormationDataManager
