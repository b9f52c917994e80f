/*
 * Looks up the records of a match by id, links them to each other and takes in pictures as they
 * arrive. Most lookups hand out copies, but cards are shared: a picture put into a card's record
 * is seen by every player linked to it. Optimize() makes these links and counts the players of
 * each card, and ClearResources() relies on that count to know when the pictures can go.
 */
#include "client/match/playback/MatchData.h"

#include "engine/render/Sprite.h"

#include <cmath>

namespace match::data {

namespace {

// Of several records with one id the last one counts.
auto* find(auto& records, auto id) {
    // The search runs from the back. The pointer leads into the vector itself and holds only until
    // that changes.
    const auto found = std::find_if(records.rbegin(), records.rend(), [&](auto& each) { return each.ID == id; });
    return found == records.rend() ? nullptr : &*found;
}

template <class Record>
Record get(const std::vector<Record>& records, auto id) {
    // The caller gets a copy, so changing it doesn't change the match's data.
    const auto* found = find(records, id);
    return found ? *found : Record{.ID = id};
}

void replace(auto& records, auto id, auto field, auto image) {
    if (auto* found = find(records, id)) found->*field = std::move(image);
}

}    // namespace

// Dividing by 100. keeps the fraction, which whole numbers would lose. Halves go to the even
// number in the usual rounding mode: base 3 with rate 50 is 4.5 and gives 4, base 5 is 7.5 and
// gives 8.
int MatchChallengeTeamData::GetAp() const { return int(std::nearbyint(ApBase * (1 + ApRate / 100.))); }

void MatchData::Optimize() {
    // Without this a second call would count every player twice, and the pictures would never be
    // let go of.
    _cardUsers.clear();
    for (auto& account : AccountData)
        for (int index = defines::SIDE_NUM * defines::MEMBER_NUM; index-- > 0;) {
            const auto id = PlayerID::OfIndex(index);
            if (IsContainData(id) && GetPlayerData(id).UserID == account.ID) account.PlayerID = id;
        }
    // Has to come after the loop above: each player gets a copy of his account, which must already
    // have its PlayerID.
    for (auto& team : TeamsData)
        for (auto& player : team.PlayersData) {
            ++_cardUsers[player.CardID];
            player.AccountData = GetAccountData(player.UserID);
            player.CardData = GetCardData(player.CardID);
        }
}

MatchAccountData MatchData::GetAccountData(match::UserID id) const {
    const auto* found = find(AccountData, id);
    return found ? *found : MatchAccountData();
}

std::shared_ptr<MatchCardData> MatchData::GetCardData(CardID id) const {
    // Cards are held by pointer, so find() above doesn't fit. An unknown id gets a new record at
    // each call, which isn't added to CardData.
    const auto found = std::find_if(CardData.rbegin(), CardData.rend(), [&](auto& each) { return each->ID == id; });
    return found == CardData.rend() ? std::make_shared<MatchCardData>(MatchCardData{.ID = id}) : *found;
}

MatchSkillData MatchData::GetSkillData(SkillID id) const { return get(SkillData, id); }
MatchSenseData MatchData::GetSenseData(SenseID id) const { return get(SenseData, id); }
MatchStampData MatchData::GetStampData(StampID id) const { return get(StampData, id); }
MatchChallengeData MatchData::GetChallengeData(ChallengeID id) const { return get(ChallengeData, id); }
MatchGoalDemoData MatchData::GetGoalDemoData(GoalDemoID id) const { return get(GoalDemoData, id); }
MatchGlitterData MatchData::GetGlitterData(GlitterID id) const { return id.ID ? get(GlitterData, id) : MatchGlitterData(); }

// For an unknown id the picture goes into a record that nobody keeps, and is gone with it.
void MatchData::ReplaceCardPlayerImage(CardID id, std::shared_ptr<Texture> image) { GetCardData(id)->PlayerImage = std::move(image); }
void MatchData::ReplaceCardBGImage(CardID id, std::shared_ptr<Texture> image) { GetCardData(id)->BGImage = std::move(image); }
void MatchData::ReplaceCardCutinImage(CardID id, std::shared_ptr<Sprite> image) { GetCardData(id)->CutinImage = std::move(image); }
void MatchData::ReplaceSenseImage(SenseID id, std::shared_ptr<Sprite> image) { replace(SenseData, id, &MatchSenseData::Image1, image); }
void MatchData::ReplaceChallengeImage(ChallengeID id, std::shared_ptr<Sprite> image) { replace(ChallengeData, id, &MatchChallengeData::Image1, image); }
void MatchData::ReplaceGlitterImage(GlitterID id, std::shared_ptr<Sprite> image) { replace(GlitterData, id, &MatchGlitterData::Image1, image); }
void MatchData::ReplaceStampImage(StampID id, std::shared_ptr<Sprite> image) { replace(StampData, id, &MatchStampData::Image1, image); }
void MatchData::ReplaceGoalDemoScene(GoalDemoID id, std::shared_ptr<Asset> cutScene) { replace(GoalDemoData, id, &MatchGoalDemoData::CutScene, cutScene); }
void MatchData::ReplaceTeamEmblemImage(defines::Side side, std::shared_ptr<Sprite> image) { TeamsData.at(std::size_t(side)).Emblem1 = std::move(image); }

void MatchData::ClearResources(PlayerID leaving) {
    const auto card = GetCardData(GetPlayerData(leaving).CardID);
    const auto users = _cardUsers.find(card->ID);
    // Two players with one card count 2: the first to leave makes it 1 and the pictures stay, the
    // second makes it 0 and they go. A card without a count, as before Optimize() or after its
    // last player has left, is passed over.
    if (users == _cardUsers.end() || --users->second > 0) return;
    _cardUsers.erase(users);
    // Only the pictures go. The record with its names stays, and whoever holds a picture himself
    // keeps it.
    card->PlayerImage = card->BGImage = nullptr;
    card->CutinImage = nullptr;
}

}    // namespace match::data
