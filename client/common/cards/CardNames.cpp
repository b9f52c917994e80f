/*
 * Makes the texts for a card's club, season and series, and replaces the id and names of cards
 * that may not be shown. The Disguise functions share one test: with isDone set, a card has to
 * pass mayBeShown, else its id becomes 0 and its name comes from makeDisguiseCardName. That name
 * is computed from the id alone, so nothing has to be stored.
 */
#include "client/common/cards/CardNames.h"

#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "engine/text/Format.h"

namespace Qm::CardUtil {

namespace {

bool mayBeShown(std::uint32_t cardId) {
    return cardId && MasterData::Card.Exists(cardId) &&
           MasterData::Card[cardId].DispNgState() != CSDEF::CARD::DISP_NG_STATE::NG;
}

// Id 0 means that there is no text. Otherwise the id is padded with zeros: club 12 looks up
// CLUBNAME__00012.
std::string numberedText(std::string_view pattern, std::uint32_t id) {
    return id ? TextResources::GetText(Format(pattern, id)) : "";
}

}    // namespace

std::string GetClubNameText(std::uint32_t cardId) {
    return cardId ? numberedText("CLUBNAME__{0:D5}", MasterData::Card[cardId].ClubId()) : "";
}

std::string GetSeasonAndSeriesText(std::uint32_t cardId) {
    if (!cardId) return "";
    const auto card = MasterData::Card[cardId];
    const std::string series = numberedText("SERIESTEXT__{0:D5}", card.CardSeriesId());
    const std::string season = numberedText("SEASONTEXT__{0:D6}", card.CardSeasonId());
    // The space goes in just between two texts, so one alone has no gap beside it.
    return series + (series.empty() || season.empty() ? "" : " ") + season;
}

std::uint32_t DisguiseCardId(std::uint32_t cardId, bool isDone) { return !isDone || mayBeShown(cardId) ? cardId : 0; }

std::string DisguiseCardNickName(std::uint32_t cardId, bool isDone) {
    return !isDone || mayBeShown(cardId) ? MasterData::Card[cardId].CardNickName() : makeDisguiseCardName(cardId);
}

std::string DisguiseCardFullName(std::uint32_t cardId, bool isDone) {
    return !isDone || mayBeShown(cardId) ? MasterData::Card[cardId].CardFullName() : makeDisguiseCardName(cardId);
}

std::string DisguiseCardUniformName(std::uint32_t cardId, bool isDone) {
    return !isDone || mayBeShown(cardId) ? std::string(MasterData::Card[cardId].CardUniformName())
                                         : makeDisguiseCardName(cardId);
}

std::string makeDisguiseCardName(std::uint32_t cardId) {
    std::uint32_t hash = 0x0CE9418D;
    const auto mix = [&](std::uint32_t byte) { hash = (hash ^ byte) * 16777619; };
    // Takes the id byte by byte, the lowest first, and wraps at 32 bits. Another order or start
    // value would change the names that players see.
    for (int shift = 0; shift < 32; shift += 8) mix(cardId >> shift & 0xFF);
    mix(25);
    // Five digits at most and no padding, so two cards can share a name.
    return "vmard" + std::to_string(hash % 100000);
}

}    // namespace Qm::CardUtil
