/*
 * Turns a competition into the tables that replies show, as seen by the caller: his matches
 * section by section, the standings and the best cards. OthersWho and DrawGroup choose who plays
 * in it; the order is worked out by Drawn instead of being kept, so the same question about the
 * same users gives the same group. Sections count from 1, and rows have their numbers as text for
 * keys.
 */
#include "standin/server/LeagueReplies.h"

#include "standin/server/Drawn.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Teams.h"

#include <algorithm>
#include <ranges>

namespace standin {

namespace {

Data::Table tellTeam(const OtherUser& user) {
    return {{"TeamName", user.Name}, {"ShortTeamName", user.Name}, {"EmblemId", user.Club}, {"BadgeId", user.Badge}};
}

}    // namespace

std::vector<std::uint64_t> OthersWho(const Call& call, const std::function<bool(const OtherUser&)>& belong) {
    std::vector<std::uint64_t> all;
    for (std::uint64_t id = OtherUser::FIRST_ID; id < OtherUser::FIRST_ID + OtherUser::COUNT; ++id)
        if (belong(FindOtherUser(id, call.Now))) all.push_back(id);
    return all;
}

std::vector<std::uint64_t> DrawGroup(const Call& call, std::int64_t no, std::size_t size, const std::function<bool(const OtherUser&)>& belongs) {
    // The caller comes first and counts towards `size`, which must therefore be at least 1. If too
    // few others belong, the group stays smaller.
    std::vector<std::uint64_t> pool = OthersWho(call, belongs), group{IdOf(call)};
    constexpr std::uint64_t ORDERS = 1'000'000;
    // Numbers 1 and 2 both give 1 here, 3 and 4 give 2, so each pair shares one order. The id
    // settles equal draws, so the order doesn't depend on the sort.
    std::ranges::sort(pool, {}, [&](std::uint64_t id) { return std::pair(Drawn(id, IdOf(call) + std::uint64_t((no + 1) / 2), ORDERS), id); });
    // With ten in the pool and a size of 4, number 1 takes the first three and number 2 the last
    // three. They overlap only if the pool has fewer than twice `size - 1`.
    if (no % 2 == 0) std::ranges::reverse(pool);           // who was left over by the number before
    std::ranges::copy(pool | std::views::take(size - 1), std::back_inserter(group));
    return group;
}

Standing OwnStanding(const Call& call, const Competition& league, int section, const std::vector<std::uint64_t>& users) {
    // Before the first section there is no table; rank 0 says so.
    if (section < 1) return {.User = IdOf(call), .Rank = 0};
    const auto table = league.TableAfter(section, users);
    // The caller has to be among `users`, since the result of the search is used without a check.
    return *std::ranges::find(table, IdOf(call), &Standing::User);
}

Data::Table TellSection(const Call& call, const Competition& league, int section) {
    Data::Table told{{"SecNo", section}, {"MatchDt", league.Sections()[std::size_t(section - 1)].KickOff.ToText()}};
    const CompetitionMatch* match = league.MatchOf(section, IdOf(call));
    // Without a match of the caller, only the section's number and time are told.
    if (!match) return told;
    // It is also the index into Goals, 0 for home and 1 for away. A caller who lost 2 to 1 away
    // has 1 here: SelfScore is Goals[1], so 1, and RivalScore is Goals[0], so 2.
    const std::size_t self = match->Away == IdOf(call);
    const std::uint64_t rival = self ? match->Home : match->Away;
    return Merged(told, {{"IsHome", !self}, {"RivalUserId", std::int64_t(rival)}, {"RivalTeam", tellTeam(FindUser(call, rival))},
                         {"SelfScore", match->Goals[self]}, {"RivalScore", match->Goals[1 - self]}});
}

Data::Table TellSections(const Call& call, const Competition& league) {
    Data::Table sections;
    for (int section = 1; section <= int(league.Sections().size()); ++section) sections[std::to_string(section)] = TellSection(call, league, section);
    return sections;
}

Data::Table TellTable(const Call& call, const Competition& league, int section, const std::vector<std::uint64_t>& users) {
    Data::Table ranking;
    for (const Standing& row : league.TableAfter(section, users)) {
        const OtherUser user = FindUser(call, row.User);
        // The rank is the key, so two rows of the same rank would leave only one.
        ranking[std::to_string(row.Rank)] = Data::Table{
            {"Rank", row.Rank}, {"UserId", std::int64_t(row.User)}, {"Team", tellTeam(user)}, {"OtherUser", user.Work()}, {"WinPt", row.Points()},
            {"WinCnt", row.Wins}, {"DrawCnt", row.Draws}, {"LoseCnt", row.Losses}, {"GoalFor", row.GoalsFor}, {"GoalAgainst", row.GoalsAgainst}};
    }
    const Standing own = OwnStanding(call, league, section, users);
    // In section 1 PrevRank is 0, by OwnStanding's answer for section 0.
    return {{"Rank", own.Rank}, {"PrevRank", OwnStanding(call, league, section - 1, users).Rank}, {"WinCnt", own.Wins}, {"DrawCnt", own.Draws},
            {"LoseCnt", own.Losses}, {"Ranking", ranking}};
}

// Who has done as much as the one before shares the place, also the last one that is told: it brings a reward.
Data::Table TellCards(const Call& call, const Competition& league, CSDEF::LEAGUE::CARD_RANKING_CAT by) {
    constexpr std::size_t TOLD = 20;
    const auto count = [by](const CardRecord& card) { return by == CSDEF::LEAGUE::CARD_RANKING_CAT::ASSIST ? card.Assists : card.Goals; };
    std::vector<CardRecord> cards = league.Cards();
    std::erase_if(cards, [&](auto& card) { return !count(card); });
    // Most first, then by Ep; the complement turns the order of the ids around, so that the lower
    // one comes first among equals.
    std::ranges::sort(cards, std::greater(), [&](auto& card) { return std::tuple(count(card), card.Ep, ~card.UserCardId); });
    // If places 19 to 22 have 3 goals each, `least` is 3 and all 22 stay. The list has to be
    // sorted already.
    if (cards.size() > TOLD) std::erase_if(cards, [&, least = count(cards[TOLD - 1])](auto& card) { return count(card) < least; });
    Data::Table ranking;
    std::map<std::uint64_t, Data> decks;
    int rank = 0;
    for (std::size_t place = 0; place < cards.size(); ++place) {
        const auto& [user, id, goals, assists, ep] = cards[place];
        // Counts of 5, 4, 4 and 2 give the ranks 1, 2, 2 and 4.
        if (!place || count(cards[place]) < count(cards[place - 1])) rank = int(place) + 1;
        // Each other user's deck is fetched once, however many of his cards are in the list.
        if (user != IdOf(call) && !decks.contains(user)) decks[user] = UserDeck(call, user);
        Data::Table card = (user == IdOf(call) ? call.User : Value(decks[user]))["Cards"][id].Table();
        if (card.empty() && user == IdOf(call)) card = league.OwnCard(id);     // it has been sold, or used up
        if (card.empty()) continue;
        // The key counts the cards told, not the places, so a card skipped above leaves no gap in
        // the keys, though its place still counts for the ranks.
        ranking[std::to_string(ranking.size() + 1)] = Data::Table{
            {"Rank", rank}, {"UserId", std::int64_t(user)}, {"TotalGoal", goals}, {"TotalAssist", assists}, {"TotalEp", ep}, {"Card", card},
            {"Team", tellTeam(FindUser(call, user))}};
    }
    return ranking;
}

Data::Table RewardPopup(const Owner& player, const std::string& title, const std::string& message, const Data::Table& rewards) {
    // Unlike in EventPopup, the message goes through TextFor as well, and the popup is also made
    // when there are no rewards.
    return {{"Title", Data::Table{{"Str", TextFor(player, title)}}}, {"Message", Data::Table{{"Str", TextFor(player, message)}}}, {"Rewards", rewards}};
}

}    // namespace standin
