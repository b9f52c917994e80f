/*
 * Shows one card as it counts in a given deck, and makes the short text for the value that a list
 * is sorted by. setCardDetailData looks up the card and passes it to showBasics for identity and
 * levels, to showParams for strength and position, and to the rows for skills and senses. In many
 * places a value is read twice, once as the deck has it and once as the card has it by itself, so
 * that the display can show a difference.
 */
#include "client/deck/CardDetail.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/DrxCommon.h"
#include "client/common/LevelExpManager.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/parts/PosAptitudeGraph.h"
#include "client/common/cards/parts/RadarChartScript.h"
#include "client/common/cards/parts/RarityStar.h"
#include "client/deck/DeckCards.h"
#include "client/deck/DeckRules.h"
#include "client/deck/FormationDataManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/tables/Card.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using namespace FormationDataManager;
using CSDEF::CARD::ROLE;
using LocalCardData::LocalCard;
using LocalCardData::ParamData;
using Qm::TextResources::GetText;

STORED(FormationPositionMap, _aptitudes, _objNowPositionFrames)
STORED(FormationMainPlayerInfo, _objMainCardView, _imgPosition, _imgEmblemEp, _txtPosition, _txtType, _txtPlayerName, _txtGrade, _txtLevel,
       _txtTotalParam, _txtNextExp, _txtEpLevel, _txtNextEpLevel, _sldExp, _rarityStar, _objRadarChart, _objFormationMap, _spSkills, _senses,
       _pages)

void FormationPositionMap::setPositionMap(std::uint32_t cardId, ROLE targetRole) {
    _aptitudes->SetAppropriateness(cardId);
    // Frame 0 belongs to the role numbered 1, frame 1 to number 2 and so on. A role outside that
    // range leaves all frames hidden.
    for (std::size_t i = 0; i < _objNowPositionFrames.size(); ++i) _objNowPositionFrames[i]->SetActive(targetRole == ROLE(i + 1));
}

void FormationMainPlayerInfo::ShowPage(int page) {
    // Remembered because ChangePage goes on from here and returns to page 0 after the last one.
    _page = page;
    for (int i = 0; i < int(_pages.size()); ++i) _pages[std::size_t(i)]->SetActive(i == page);
}

void FormationMainPlayerInfo::setCardDetailData(std::uint64_t userCardId, std::uint32_t deckId) {
    _targetUserCardId = userCardId;
    // With 0 only the target changes; the views keep what they showed before.
    if (!userCardId) return;
    const auto& card = LocalCardData::CardOf(userCardId);
    showBasics(card, deckId);
    showParams(card, deckId);
    const auto spSkills = SpSkillsOf(card, deckId);
    const auto senses = SensesOf(card, deckId);
    // One index serves both lists, so there must be as many senses as skills. at throws if the
    // layout has too few rows.
    for (std::size_t i = 0; i < spSkills.size(); ++i) _spSkills.at(i)->Show(spSkills[i]), _senses.at(i)->Show(senses[i]);
    // The last row of each list is reserved. The lists need one row more than there are skills, or
    // this would write over the last of them.
    _spSkills.back()->Show(TeamSkillOf(card));
    _senses.back()->Show(OwnSenseOf(card, deckId));
}

void FormationMainPlayerInfo::showBasics(const LocalCard& card, std::uint32_t deckId) {
    const auto& work = card.UserCardData();
    const auto row = card.MasterCardData();
    // Reads one value through InForce, so all that go through here follow the same choice of deck.
    // Values read straight from work are the card's own.
    const auto inForce = [&](auto read) { return InForce(work, deckId, read); };
    _objMainCardView->SetMasterCard(card.CardId(), inForce([](auto values) { return values.IsKira(); }));
    _imgPosition->SetColor(GetRoleColor(row.PosCatId()));
    _txtPosition->SetText(std::string(NameOf(row.PosCatId())));
    _txtType->SetText(DrxCommon::getCardTypeText(row.CardType()));
    _txtPlayerName->SetText(std::string(row.CardFullName()));
    _txtGrade->SetText(GetText("TXT_FM__00022") + " " + ToText(FormatValue(row.CardGrade())));
    _rarityStar->SetDirectRarity(row.CardRarityId(), inForce([](auto values) { return values.IsKira(); }));

    const auto level = inForce([](auto values) { return values.Level(); });
    _txtLevel->SetText(Format("Lv.{0}", level));
    // Gets both levels, the one in the deck and the card's own, so the colour can depend on
    // whether they differ.
    changeParamTextColor(_txtLevel, level, work.Level());
    LevelExpManager exp;
    // The list of needed experience depends on the card and on its LbCnt in the deck. Level,
    // experience and list have to come from the same deck, or the gauge wouldn't match the level
    // shown. Calculate must run before the results are read.
    exp.SetLevelExpInfo(inForce([](auto values) { return values.Exp(); }), 0,
                        Qm::CardUtil::GetLevelExpList(card.CardId(), inForce([](auto values) { return values.LbCnt(); })));
    exp.Calculate();
    _txtNextExp->SetText(Format(GetText("TXT_FM__00062"), exp.expNowToNext));
    _sldExp->SetShare(exp.GetExpGaugeRate());

    const auto epOf = [&](std::uint32_t points) { return Qm::CardUtil::GetEpLevel(points, row.CardRarityId(), row.CardSeriesId()); };
    const auto ep = epOf(inForce([](auto values) { return values.Epp(); }));
    _txtEpLevel->SetText(GetText("TXT_FM__00063") + ToText(FormatValue(ep.level)));
    // Both levels are worked out from points by the same function, once with the points in the
    // deck and once with the card's own.
    changeParamTextColor(_txtEpLevel, ep.level, epOf(work.Epp()).level);
    _txtNextEpLevel->SetText(Format("{0}/{1}", ep.gathered, ep.needed));
    Qm::ShowPicture(_imgEmblemEp, Qm::TextureLoader::EpMedalAgent::Load(inForce([](auto values) { return values.EpLevel(); })));
}

// In the deck it counts as it stands there, otherwise as it is.
void FormationMainPlayerInfo::showParams(const LocalCard& card, std::uint32_t deckId) {
    const auto valueDeckId = getValueDeckId(card.UserCardData(), deckId);
    // Stays NONE if the deck isn't in the store or doesn't hold the card.
    ROLE role = ROLE::NONE;
    const auto& decks = GetStore().AllDeckData;
    if (const auto deck = decks.find(deckId); deck != decks.end()) {
        const auto& cards = deck->second.DeckUserCardIds;
        const auto place = std::ranges::find(cards, card.UserCardId());
        // The position in the deck's list is the place in the formation: the first card gets the
        // role that RoleAt gives for place 0.
        if (place != cards.end()) role = LocalCardData::RoleAt(deck->second.FormationId, std::size_t(place - cards.begin()));
    }
    const ParamData now = card.PosParamData(role, valueDeckId);
    _txtTotalParam->SetText(std::to_string(LocalCardData::TotalOf(now)));
    // The second total is for the same role but without a deck, so a difference comes from the
    // deck and not from the position.
    changeParamTextColor(_txtTotalParam, LocalCardData::TotalOf(now), card.PosTotalParamData(role));
    _objRadarChart->setChartData({now.begin(), now.end()}, RADAR_CHART_MAX_BASE);
    _objFormationMap->setPositionMap(card.CardId(), role);
}

// Where the sort has no number to compare, now and prev both stay 0 and so never differ. A sort
// that isn't listed gives an empty text.
SortEtc FormationDataManager::getSortEtcText(Constants::Card::SORT sort, const LocalCard& card, std::uint32_t deckId) {
    using enum Constants::Card::SORT;
    using CSDEF::CARD::PARAM;
    const auto& work = card.UserCardData();
    const auto row = card.MasterCardData();
    const auto valueDeckId = getValueDeckId(work, deckId);
    // The text shows only the value that counts now. If the deck raises 120 to 150, it reads 150,
    // with now 150 and prev 120.
    const auto labelled = [](const char* textId, std::uint32_t now, std::uint32_t prev) {
        return SortEtc{GetText(textId) + " " + ToText(FormatValue(now)), now, prev};
    };
    const auto param = [&](const char* textId, PARAM kind) {
        // Deck 0 stands for the card by itself.
        return labelled(textId, card.GetExclusiveParam(valueDeckId, kind), card.GetExclusiveParam(0, kind));
    };
    switch (sort) {
        // The grade is the same in any deck, so it goes in twice and shows no change.
        case GRADE: return labelled("TXT_FM__00022", row.CardGrade(), row.CardGrade());
        // Reserves get no text; main and sub both get the same one.
        case STASUB: return {card.StaSubKbn() == Constants::Card::CATEGORY::RESERVE ? "" : GetText("TXT_FM__00080")};
        case TOTAL: return labelled("TXT_FM__00078", card.GetExclusiveTotalParam(valueDeckId), card.NowTotalParam());
        case OFFENCE: return param("TXT_FM__00057", PARAM::OFFENSE);
        case DEFENCE: return param("TXT_FM__00058", PARAM::DEFENSE);
        case POWER: return param("TXT_FM__00060", PARAM::POWER);
        case TECHNIQUE: return param("TXT_FM__00056", PARAM::TECHNIQUE);
        case SPEED: return param("TXT_FM__00059", PARAM::SPEED);
        case STAMINA: return param("TXT_FM__00055", PARAM::STAMINA);
        case TYPE: return {DrxCommon::getCardTypeText(row.CardType())};
        case LBCNT: {
            // This sort shows KnackAddCnt, the same value that the sorter compares for LBCNT.
            const auto count = InForce(work, deckId, [](auto values) { return values.KnackAddCnt(); });
            return {Format(GetText("TXT_FM__00099"), count), count, work.KnackAddCnt()};
        }
        case BORN: return {FormatDate(row.BirthD(), "d")};
        default: return {};
    }
}
