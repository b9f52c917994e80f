/*
 * Gathers which cards, senses, emblems, seals, stamps and glitters a match needs and loads their
 * pictures side by side. LoadMatchPictures starts one task for each and returns when the whole set
 * is done. Cards of those who begin are filled in by LoadCardPicture, which also serves a single
 * player; the other pictures go through load, which hands them to a Replace method of the match's
 * data. A picture that can't be had doesn't stop the rest.
 */
#include "client/match/presentation/MatchPictures.h"

#include "client/assets/Assets.h"
#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/framework/task/TaskSet.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"

#include <set>

namespace match {

using namespace Qm::TextureLoader;
using data::MatchCardData;
using defines::Side;

namespace {

// Into the data as it is then: the match may have gone meanwhile, and there may be no such picture.
template <class Id>
Routine load(Answer<std::shared_ptr<Sprite>> picture, Id id, void (data::MatchData::*replace)(Id, std::shared_ptr<Sprite>)) {
    // Weak, so that a slow picture doesn't keep the data of a finished match alive. It is taken
    // before the wait, so the result can't land in the data of a later match.
    const std::weak_ptr<data::MatchData> data = MatchCommon::Common().Data;
    const auto sprite = co_await std::move(picture);
    if (const auto still = data.lock(); still && sprite) (*still.*replace)(id, sprite);
}

// The formation shows it: later it's there at once.
Routine prefetch(std::uint32_t cardId) { co_await CardAgent::Load(cardId, CSDEF::CARD::SIZE::SMALL); }

}    // namespace

// Of his card what is missing.
Routine LoadCardPicture(PlayerID player) {
    // This copy keeps the data alive over the waits below.
    const auto data = MatchCommon::Common().Data;
    const auto card = data ? data->FindCardOf(player) : nullptr;
    if (!card) co_return;
    using enum CSDEF::CARD::SIZE;
    // Only empty pictures are loaded, one after the other. One that fails stays empty, so another
    // call tries it again.
    for (const auto& [size, picture] : {std::pair(MATCH_FRONT, &MatchCardData::PlayerImage), {MATCH_BACK, &MatchCardData::BGImage}})
        if (!((*card).*picture))
            if (const auto loaded = co_await CardAgent::Load(card->CardID, size)) (*card).*picture = loaded->Picture;
    if (!card->CutinImage) card->CutinImage = co_await CardAgent::Load(card->CardID, MATCH_BUSTUP);
}

Routine LoadMatchPictures(Ref<Component> owner) {
    const auto data = MatchCommon::Common().Data;
    using data::MatchData;
    constexpr int REGULARS = 11;
    Qm::TaskSet loading(owner);
    std::set<CardID> cards;
    std::set<SenseID> senses;
    // Those who begin come first for both sides. If a reserve has the same card as one of them,
    // the card has then already been given to LoadCardPicture, which fills it in instead of only
    // loading it ahead.
    for (const bool areReserves : {false, true})
        for (const auto side : {Side::Home, Side::Away}) {
            const auto& players = data->TeamsData[std::size_t(side)].PlayersData;
            for (int i = 0; i < int(players.size()); ++i) {
                // Places 0 to 10 begin, and from 11 on they are reserves.
                if ((i >= REGULARS) != areReserves) continue;
                const auto& player = players[std::size_t(i)];
                // Stands before the test for known cards, so the senses of a player whose card
                // came up earlier are counted too.
                senses.insert(player.Senses.begin(), player.Senses.end());
                // Each card is handled once, for the first player who has it, even if both teams
                // use it.
                if (!cards.insert(player.CardID).second || !player.CardData) continue;
                const MatchCardData& card = *player.CardData;
                if (!areReserves) loading.StartTask(LoadCardPicture({side, i}));
                else if (!card.PlayerImage || !card.BGImage || card.CutinImage) loading.StartTask(prefetch(card.CardID));
            }
        }
    for (const auto side : {Side::Home, Side::Away}) {
        const auto& team = data->TeamsData[std::size_t(side)];
        // An ID of 0 stands for no emblem.
        if (team.EmblemID) loading.StartTask(load(EmblemAgent::Load(team.EmblemID, EmblemAgent::Form::LARGE), side, &MatchData::ReplaceTeamEmblemImage));
    }
    // The set holds each sense once, however many players have it.
    for (const auto sense : senses)
        loading.StartTask(load(SenseIconAgent::Load(std::uint32_t(sense.ID), CSDEF::KNACK::SIZE::SMALL, true), sense, &MatchData::ReplaceSenseImage));
    for (auto& challenge : data->ChallengeData)
        loading.StartTask(load(SealingStampIconAgent::Load(std::uint32_t(challenge.SealID)), challenge.ID, &MatchData::ReplaceChallengeImage));
    for (auto& stamp : data->StampData) loading.StartTask(load(StampAgent::Load(std::uint32_t(stamp.ID.ID)), stamp.ID, &MatchData::ReplaceStampImage));
    for (auto& glitter : data->GlitterData) loading.StartTask(load(Qm::Assets::Load<Sprite>("qm/menu/menu_common", "Obj_eff_card_kira_small"), glitter.ID, &MatchData::ReplaceGlitterImage));
    co_await loading.Wait();
}

}    // namespace match
