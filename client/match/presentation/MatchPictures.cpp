#include "client/match/presentation/MatchPictures.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/framework/task/TaskSet.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"

#include <set>

namespace match {

using namespace Qm::TextureLoader;
using defines::Side;

namespace {

// Into the data as it is then: the match may have gone meanwhile, and there may be no such picture.
template <class Id>
Routine load(Answer<std::shared_ptr<Sprite>> picture, Id id, void (data::MatchData::*replace)(Id, std::shared_ptr<Sprite>)) {
    const std::weak_ptr<data::MatchData> data = MatchCommon::Common().Data;
    const auto sprite = co_await std::move(picture);
    if (const auto still = data.lock(); still && sprite) (*still.*replace)(id, sprite);
}

}    // namespace

Routine LoadCardPicture(PlayerID player) {
    const auto data = MatchCommon::Common().Data;
    const auto card = data && data->IsContainData(player) ? data->GetPlayerData(player).CardData : nullptr;
    if (!card || card->PlayerImage) co_return;
    const auto front = co_await CardAgent::Load(card->CardID, CSDEF::CARD::SIZE::MATCH_FRONT);
    if (front) card->PlayerImage = front->Picture;
    card->CutinImage = co_await CardAgent::Load(card->CardID, CSDEF::CARD::SIZE::MATCH_BUSTUP);
}

Routine LoadMatchPictures(Ref<Component> owner) {
    const auto data = MatchCommon::Common().Data;
    using data::MatchData;
    Qm::TaskSet loading(owner);
    std::set<SenseID> senses;
    for (const auto side : {Side::Home, Side::Away}) {
        const auto& team = data->TeamsData[std::size_t(side)];
        if (team.EmblemID) loading.StartTask(load(EmblemAgent::Load(team.EmblemID, EmblemAgent::Form::SMALL), side, &MatchData::ReplaceTeamEmblemImage));
        for (int i = 0; i < 11; ++i) loading.StartTask(LoadCardPicture({side, i}));
        for (auto& player : team.PlayersData) senses.insert(player.Senses.begin(), player.Senses.end());
    }
    for (const auto sense : senses)
        loading.StartTask(load(SenseIconAgent::Load(std::uint32_t(sense.ID), CSDEF::KNACK::SIZE::SMALL, true), sense, &MatchData::ReplaceSenseImage));
    for (auto& challenge : data->ChallengeData)
        loading.StartTask(load(SealingStampIconAgent::Load(std::uint32_t(challenge.SealID)), challenge.ID, &MatchData::ReplaceChallengeImage));
    for (auto& stamp : data->StampData) loading.StartTask(load(StampAgent::Load(std::uint32_t(stamp.ID.ID)), stamp.ID, &MatchData::ReplaceStampImage));
    co_await loading.Wait();
}

}    // namespace match
