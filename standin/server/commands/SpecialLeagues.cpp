// The special leagues, for cards of a kind: one is over within a day. The other one goes on for five, and after each of them the best meet
// in a higher division and the last ones in a lower one. They take turns, so that players never hear of both at once.
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Deck.h"
#include "client/workdata/enums/SpLeague.h"
#include "client/workdata/enums/SpLeague2.h"
#include "standin/server/Decks.h"
#include "standin/server/LeagueReplies.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Plans.h"
#include "standin/server/Purse.h"
#include "standin/server/Ranking.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"
#include "standin/server/Untold.h"

#include <set>

namespace standin {

namespace {

using engine::DateTime;
using CSDEF::SP_LEAGUE::DIV;
using CSDEF::MATCH::RESULT;

// Counted from a league's own first day, so round n of a league begins (n - 1) * 14 days after it.
// Before, Days and After of a plan together have to fit into it: they come to 4 days for the one
// league and 8 for the other, and in the rest find() reports no league.
constexpr std::int64_t TURN = 14;                  // days until the same league comes again
// With one match per user and kick-off, ten users need nine rounds until each has met each. That's
// what the league of one day has; five kick-offs a day in the other one aren't enough for all
// pairs.
constexpr std::size_t USERS = 10;
constexpr int DECK = int(CSDEF::DECK::ID::LEAGUE_2);

constexpr std::int64_t ADMITTED = 21;              // a group of MasterCardFilter
// The league of one day gives only FOR_PLACES. The other groups belong to the league of five days:
// clients get FOR_POINTS as a group id, the rest written out by tellRewards().
constexpr std::int64_t FOR_PLACES = 2111, FOR_GOING_UP = 2112, FOR_STAYING = 2113, FOR_GOING_DOWN = 2114, FOR_DIVISION = 2115, FOR_RESULTS = 2116,
                       FOR_POINTS = 2117;          // groups of MasterReward

// The kick-offs have to ascend and lie at least LASTS apart, as the clock counts finished matches
// one after the other and takes the next one for the one in play.
struct Plan {
    const char *Name, *Node;
    std::int64_t Before, Days, After;              // entries, matches, rewards
    std::vector<int> KickOffs;                     // of each day, in hours after its begin
};
const Plan ONE_DAY{"spleague", "SpLeague", 2, 1, 1, {9, 10, 11, 12, 13, 14, 15, 16, 17}}, FIVE_DAYS{"spleague2", "SpLeague2", 1, 5, 2, {9, 12, 15, 18, 20}};

// ---- A league ------------------------------------------------------------------------------------------------------

DIV nextOf(DIV division, int place) {
    // The winner goes up two divisions, places 2 and 3 one, places 4 to 7 stay, and from 8 on it's
    // one down. The clamp holds users at both ends: who wins in GALAXY stays there, and so does
    // the last one in BEGINNER.
    const int way = place == 1 ? 2 : place <= 3 ? 1 : place >= 8 ? -1 : 0;
    return DIV(std::clamp(int(division) + way, int(DIV::BEGINNER), int(DIV::GALAXY)));
}

// Stronger users play in higher divisions. The league of one day has none: all may meet.
std::vector<std::uint64_t> usersOf(const Call& call, std::int64_t no, DIV division) {
    // Folds the nine normal divisions into six, by whole numbers: offsets 0 and 1 from TRIAL give
    // 0, 2 gives 1, 3 and 4 give 2, 5 gives 3, 6 and 7 give 4, and 8 gives 5. That is compared
    // with the offset from BEGINNER.
    constexpr int DIVISIONS = 6, NORMAL_DIVISIONS = 9;
    return DrawGroup(call, no, USERS, [&](const OtherUser& user) {
        return division == DIV::NONE || (user.Division - int(CSDEF::LEAGUE::DIV::TRIAL)) * DIVISIONS / NORMAL_DIVISIONS == int(division) - int(DIV::BEGINNER);
    });
}

// One round of a league as the player sees it, built anew by find() for each request. Only Notes
// last: they hold the groups once drawn, and standings are worked out from them again. Over and
// IsInPlay come from play() for who has entered, from followClock() for others.
struct SpecialLeague {
    Call& Player;
    const Plan& Its;
    std::int64_t No = 0, FirstDay = 0;             // of its matches
    int Join = 0;                                  // the day from which on the player takes part, counted from 1 on; 0: he hasn't entered
    Value Notes;                                   // Days[day]: Div, Users, IsReceived
    std::optional<Competition> League = {};        // sections of all days, one after the other; once the player has entered
    int Over = 0;                                  // of them
    bool IsInPlay = false;

    int PerDay() const { return int(Its.KickOffs.size()); }
    int Sections() const { return PerDay() * int(Its.Days); }
    bool IsOver() const { return Over == Sections(); }
    int DaysOver() const { return Over / PerDay(); }
    // With 5 matches a day and 12 over, day 2 has 5, day 3 has 2 and day 4 has 0.
    int OverOf(int day) const { return std::clamp(Over - (day - 1) * PerDay(), 0, PerDay()); }
    // The competition holds sections only up to the last day whose group is drawn, so a later day
    // isn't played yet even if the player has long entered. League is empty for who hasn't
    // entered.
    bool Plays(int day) const { return League && day >= Join && std::size_t(day * PerDay()) <= League->Sections().size(); }
    // Section 7 of the league of five days is the third one of its second day: 7 / 5 = 1 day after
    // FirstDay, and 7 % 5 = 2 picks 15 o'clock.
    DateTime KickOff(int section) const { return BeginOfDay(FirstDay + section / PerDay()).AddSeconds(3600 * Its.KickOffs[std::size_t(section % PerDay())]); }   // from 0 on

    // Each day has a table of its own, starting from nothing: day 3 after section 2 counts
    // sections 11 and 12 of the whole league, among that day's users only.
    std::vector<Standing> Table(int day, int section) const {
        const int before = (day - 1) * PerDay();
        return League->TableAfter(before + section, Notes["Days"][std::uint64_t(day)]["Users"].Numbers(), before + 1);
    }
    // Before the first match there's no table, hence rank 0. That also serves callers who ask for
    // the rank one section earlier and so pass 0 or -1. For a real section the player has to be
    // among the day's users, so ask only for days he plays.
    Standing Own(int day, int section) const {
        if (section < 1) return {.User = IdOf(Player), .Rank = 0};
        const auto table = Table(day, section);
        return *std::ranges::find(table, IdOf(Player), &Standing::User);
    }
    DIV Division(int day) const { return DIV(Notes["Days"][std::uint64_t(day)]["Div"].Number()); }
    // While the day goes on this is the division he plays in. Only its last match moves him.
    DIV Next(int day) const { return OverOf(day) < PerDay() ? Division(day) : nextOf(Division(day), Own(day, PerDay()).Rank); }

    // From Join on the group of that day must have been noted by Group(). Days before it get their
    // kick-offs without matches, so that the number of a section means the same day and hour
    // whenever the player has entered.
    std::vector<Section> SectionsOf(int day) const {
        std::vector<DateTime> kickOffs;
        for (int section = 0; section < PerDay(); ++section) kickOffs.push_back(KickOff((day - 1) * PerDay() + section));
        if (Join && day >= Join) return EachMeetsEach(Notes["Days"][std::uint64_t(day)]["Users"].Numbers(), kickOffs);
        std::vector<Section> sections;
        for (const auto time : kickOffs) sections.push_back({time, {}});
        return sections;
    }
    // A group is drawn once and then kept, since results and ranks are worked out from it on every
    // request. The number for the draw differs for each day: round 2, day 3 gives 23, which stays
    // unique as long as there are fewer than ten days.
    void Group(int day, DIV division) const {
        const Value notes = Notes["Days"][std::uint64_t(day)];
        if (!notes.Exists()) notes = Data::Table{{"Div", int(division)}, {"Users", engine::Write(usersOf(Player, No * 10 + day, division))}};
    }
};

// In seconds. The clock and the competition both use it, so that those who have entered and those
// who haven't see a match end at the same time.
constexpr double LASTS = 1800;

// Who hasn't entered sees how far the others are.
void followClock(SpecialLeague& league) {
    // Over is the index of the first match that isn't over, counted from 0, so it is also the one
    // that may be in play. IsOver() is asked first each time, because there's no kick-off behind
    // the last one.
    const DateTime now = league.Player.Now;
    while (!league.IsOver() && now >= league.KickOff(league.Over).AddSeconds(LASTS)) ++league.Over;
    league.IsInPlay = !league.IsOver() && now >= league.KickOff(league.Over);
}

// Whom the player meets on a day is known once the day before is over.
void play(SpecialLeague& league) {
    // Needs Join of at least 1 and the group of that day in the notes. All days up to it are laid
    // out at once, the earlier ones without matches.
    std::vector<Section> sections;
    for (int day = 1; day <= league.Join; ++day) std::ranges::move(league.SectionsOf(day), std::back_inserter(sections));
    league.League.emplace(league.Player, CompetitionPlan{
        .Match = {.Type = CSDEF::MATCH::TYPE::LEAGUE, .Id = league.No, .Name = TextFor(league.Player, "特別リーグ | Special League"), .Setting = CSDEF::SP_LEAGUE::MATCH_SETTING_ID},
        .Sections = std::move(sections), .Lasts = LASTS, .Deck = DECK, .Name = league.Its.Node});
    // Catches up on every day that went by since the last request. Who joined on day 2 and comes
    // back during day 4 has 10 sections over at first, so day 3 is drawn; then 15 are over and day
    // 4 is drawn; day 4 isn't over, so it ends there. The order matters: the next division depends
    // on the final table of the day before, and SectionsOver() has to be asked again after each
    // Add().
    for (int day = league.Join;; ++day) {
        league.Over = league.League->SectionsOver();
        league.IsInPlay = league.League->IsInPlay();
        if (league.DaysOver() < day || day == league.Its.Days) return;
        league.Group(day + 1, league.Next(day));
        league.League->Add(league.SectionsOf(day + 1));
    }
}

// The key under which given rewards wait until the player has seen them, as SpLeague1 for the
// league of one day and SpLeague21 to SpLeague25 for the other.
std::string untold(const SpecialLeague& league, int day) { return league.Its.Node + std::to_string(day); }
// Rewards given but not yet seen count as not received, so the client offers them again and
// receive() can tell them once more.
bool isReceived(const SpecialLeague& league, int day) { return league.Notes["Days"][std::uint64_t(day)]["IsReceived"].Flag() && !IsUntold(league.Player, untold(league, day)); }

// For its matches, and for what becomes of the division; after the last day also for all of them together. A league of one day gives it for the
// place. False: the player has had it. With a letter it's put into his present box.
bool giveForDay(const SpecialLeague& league, int day, const Value& answer, const std::string& letter = "") {
    const Owner& player = league.Player;
    const Value isReceived = league.Notes["Days"][std::uint64_t(day)]["IsReceived"];
    if (isReceived.Flag()) return false;
    // Noted before anything is given, so that another call for this day returns false and gives
    // nothing twice.
    isReceived = true;
    const Standing own = league.Own(day, league.PerDay());
    const auto tell = [&](const char* popup, const char* message, const Data::Table& rewards) {
        if (!rewards.empty()) answer[popup] = RewardPopup(player, "特別リーグ報酬 | Special League rewards", message, rewards);
    };
    const auto give = [&](std::int64_t group, int place, int division) { return GiveForPlace(player, group, place, division, letter); };
    if (league.Its.Days == 1) {
        tell("RewardPopups.1", "順位報酬を獲得しました。 | For your place in the league.", give(FOR_PLACES, own.Rank, 0));
        return true;
    }
    // Next() looks at the final table, so the day has to be over here; otherwise both would be the
    // same and it would count as staying.
    const int before = int(league.Division(day)), after = int(league.Next(day));
    // How often a row of the group is due: its opt_value_1 names a result, and the player gets it
    // once for each match of the day that ended so. With 3 wins, 1 draw and 1 loss the row for a
    // win counts three times.
    const auto timesOf = [&](const content::Rows& row) {
        const auto result = RESULT(row.Number("opt_value_1"));
        return result == RESULT::WIN ? own.Wins : result == RESULT::DRAW ? own.Draws : own.Losses;
    };
    answer["Day"] = day;
    tell("MatchResultRewardPopup", "試合結果の報酬を獲得しました。 | For the day's matches.", GiveGroup(player, FOR_RESULTS, timesOf, letter));
    // What counts is the change of division, not the place: the winner in the highest division
    // can't rise and gets the reward for staying. The row is chosen by the division he played in
    // that day.
    tell("UpDownRewardPopup", "ディビジョン報酬を獲得しました。 | For your division.", give(after > before ? FOR_GOING_UP : after < before ? FOR_GOING_DOWN : FOR_STAYING, 1, before));
    if (day < league.Its.Days) return true;
    // Points start anew with each day's table, so the total is summed over the days from Join on.
    // It's passed as the place, and the reward of FOR_POINTS is looked up by it.
    int points = 0;
    for (int each = league.Join; each <= day; ++each) points += league.Own(each, league.PerDay()).Points();
    tell("WinPointRewardPopup", "総勝ち点の報酬を獲得しました。 | For all your points.", give(FOR_POINTS, points, 0));
    tell("LastDivRewardPopup", "最終ディビジョンの報酬を獲得しました。 | For your last division.", give(FOR_DIVISION, 1, after));
    return true;
}

// Who hasn't come for the rewards of one that is gone finds them in his present box.
void putAway(SpecialLeague league) {
    // The later groups may not have been drawn yet if the player stayed away, so the league is
    // played to its end first. Days already received are skipped by giveForDay(), and what it
    // tells is dropped, as the letter takes its place. The notes go last, since all before reads
    // them; without them find() won't put this round away again.
    play(league);
    Data told;
    for (int day = league.Join; day <= league.DaysOver(); ++day) giveForDay(league, day, Value(told), "特別リーグの報酬です。 | From the special league.");
    for (int day = 1; day <= league.Its.Days; ++day) Forget(league.Player, untold(league, day));
    league.Notes.Remove();
}

// Works out which round of the league today belongs to, and brings it up to date. If it began on
// day 100, today is 117 and the plan is the one of five days, 17 days have gone: that's round 2,
// whose matches start on day 100 + 14 + 1 = 115. Between two rounds and before the first there's
// none. It also changes the notes: rewards of a round that is gone are given here, and groups are
// drawn.
std::optional<SpecialLeague> find(Call& call, const Plan& plan) {
    const auto begun = FirstDayOf(call, plan.Name);
    if (!begun) return std::nullopt;
    const Value notes = call.Notes["Begun"][plan.Name]["Entry"];       // it goes with the day on which all has begun
    const auto firstDayOf = [&](std::int64_t no) { return *begun + (no - 1) * TURN + plan.Before; };
    const std::int64_t today = DayOf(call.Now), since = today - *begun, no = since / TURN + 1, last = notes["No"].Number();
    const int join = int(notes["Join"].Number());
    // Comes before the checks below, so that old rewards arrive even when no league is on. If the
    // noted round is the current one and is put away here, its time is up and the next line
    // returns, so the removed notes aren't used.
    if (last && today >= firstDayOf(last) + plan.Days + plan.After) putAway({call, plan, last, firstDayOf(last), join, notes});
    if (since < 0 || since % TURN >= plan.Before + plan.Days + plan.After) return std::nullopt;
    // Notes of an older round don't count as an entry into this one, hence Join 0.
    SpecialLeague league{call, plan, no, firstDayOf(no), last == no ? join : 0, notes};
    league.Join ? play(league) : followClock(league);
    return league;
}

// For requests that make sense only for participants. After it League is set, as find() has called
// play() for everyone with Join.
SpecialLeague entered(Call& call, const Plan& plan) {
    auto league = find(call, plan);
    if (!league || !league->Join) throw Refusal();
    return std::move(*league);
}

// ---- Which cards may play ------------------------------------------------------------------------------------------

std::set<std::int64_t> strangers() {               // rows of MasterCard
    // The filter is a range of rarities, both ends included; a card outside it is a stranger.
    const auto filter = FindRow("MasterCardFilter", "card_filter_group_id", ADMITTED);
    std::set<std::int64_t> cards;
    for (auto card = Table("MasterCard"); card.Next();)
        if (const double rarity = card.Number("card_rarity_id"); rarity < filter.Number("card_rarity_min") || rarity > filter.Number("card_rarity_max"))
            cards.insert(std::int64_t(card.Number("id")));
    return cards;
}

Data::Table strangersInDeck(const Owner& player) {
    const auto out = strangers();
    const Value deck = player.User["Decks"][std::uint64_t(DECK)];
    Data::Table cards;
    for (int place = 1; place <= DECK_PLACES; ++place) {
        // An empty place reads as 0 and is skipped. The entries are numbered one after the other,
        // not by their place in the deck.
        const auto id = std::uint64_t(deck[CardAt(place)].Number());
        if (id && out.contains(player.User["Cards"][id]["CardId"].Number())) cards[std::to_string(cards.size() + 1)] = Data::Table{{"UserCardId", std::int64_t(id)}};
    }
    return cards;
}

// Who comes without a team for it has been told that everybody may play.
void fillDeck(const Owner& player) {
    FillDeck(player, DECK);
    // With gaps left there are too few cards to choose from, so the deck stays as it is. Otherwise
    // each stranger is replaced by a card that may play; where no substitute is found, the
    // stranger keeps its place.
    if (HasGap(player, DECK)) return;
    const auto out = strangers();
    const auto isStranger = [&](const content::Rows& card) { return out.contains(Whole(card, "id")); };
    for (int place = 1; place <= DECK_PLACES; ++place) {
        if (!isStranger(CardRowAt(player, DECK, place))) continue;
        if (const auto substitute = FindSubstitute(player, DECK, place, std::not_fn(isStranger))) player.User["Decks"][std::uint64_t(DECK)][CardAt(place)] = substitute;
    }
}

// Each card says whether it may play in that deck. One that may not plays as if it had never been trained.
// Both leagues are played with it, so the marks stay as long as there is one of them.
void markCards(const Owner& player, const Data::Table& cards) {
    // Goes by what clients are told, not by the calendar. So the nodes in Mode have to be set or
    // removed before this is called, as tellOneDay() and tellFiveDays() do.
    const bool isOn = player.Mode[ONE_DAY.Node].Exists() || player.Mode[FIVE_DAYS.Node].Exists();
    const auto out = isOn ? strangers() : std::set<std::int64_t>();
    for (auto& [id, ignored] : cards) {
        const Value card = player.User["Cards"][id], mark = card["Corrects"][std::uint64_t(DECK)];
        if (!isOn) {
            mark.Remove();
            continue;
        }
        const bool isOut = out.contains(card["CardId"].Number());
        // The mark already says the right thing, so it isn't written again.
        if (mark.Exists() && mark["IsSatisfied"].Flag() != isOut) continue;
        Data::Table values{{"Index", DECK}, {"Mode", int(CSDEF::CARD::CORRECT_MODE::NECESSARY_UNSATISFIED)}, {"IsSatisfied", !isOut}, {"Level", 1}};
        if (isOut) {
            const auto row = FindRow("MasterCard", "id", card["CardId"].Number());
            Data::Table params;
            // The lowest values from the card's row, numbered 1 to 6 in this order, stand in for
            // its trained ones.
            for (auto column : {"ofe_min", "tec_min", "stm_min", "def_min", "pow_min", "spd_min"}) {
                const int kind = int(params.size()) + 1;
                params[std::to_string(kind)] = Data::Table{{"Index", kind}, {"Value", std::int64_t(row.Number(column))}};
            }
            values["Params"] = params;
        }
        mark = values;
    }
}

void markCards(const Owner& player) { markCards(player, player.User["Cards"].Table()); }

// ---- What clients are told -----------------------------------------------------------------------------------------

Data::Table tellAny(const SpecialLeague& league) {
    return {{"SpLeagueId", league.No}, {"FilterGroupId", ADMITTED}, {"UnlockUserLevel", CSDEF::LEAGUE::UNLOCK_USER_LV}, {"IsEntry", league.Join > 0},
            {"LeagueStartDt", BeginOfDay(league.FirstDay).ToText()}, {"MaxSecNo", league.PerDay()}};
}

Data::Table tellSections(const SpecialLeague& league, int day) {
    Data::Table sections;
    for (int section = 1; section <= league.PerDay(); ++section) {
        // Counted from 1 over the whole league, as TellSection() takes it: section 2 of day 3 is
        // 12. KickOff() counts from 0, hence the - 1 below. Days without a group yet show only
        // their kick-offs.
        const int at = (day - 1) * league.PerDay() + section;
        Data::Table told{{"MatchDt", league.KickOff(at - 1).ToText()}};
        if (league.Plays(day)) told = TellSection(league.Player, *league.League, at);
        sections[std::to_string(section)] = Merged(told, {{"Index", section}, {"SecNo", section}});
    }
    return sections;
}

void tellOneDay(Call& call) {
    // Even if there's nothing to tell, find() has put away an earlier round by now.
    const auto league = find(call, ONE_DAY);
    const Value node = call.Mode[ONE_DAY.Node];
    if (!league && !node.Exists()) return;
    if (!league) {
        // Removed first, since markCards() takes the marks away only when neither league has a
        // node left.
        node.Remove();
        return markCards(call);
    }
    using enum CSDEF::LEAGUE::STATE;
    Data::Table told = Merged(tellAny(*league), {
        {"UserRankRewardGroupId", FOR_PLACES}, {"UnadaptedUserCardIds", strangersInDeck(call)}, {"NextSecNo", league->IsOver() ? 0 : league->Over + 1},
        {"SpLeagueState", int(league->IsOver() ? FINISHED : league->IsInPlay ? IN_PLAY : READY)}});
    if (league->Join) {
        // With no match over, both ranks are 0.
        const Standing own = league->Own(1, league->Over);
        told = Merged(told, {{"Rank", own.Rank}, {"PrevRank", league->Own(1, league->Over - 1).Rank}, {"WinCnt", own.Wins}, {"DrawCnt", own.Draws}, {"LoseCnt", own.Losses},
                             {"IsReceived", isReceived(*league, 1)}, {"Secs", tellSections(*league, 1)}});
    }
    node = told;
    markCards(call);
}

// By division, or by the result of a match.
void tellRewards(const Value& league) {
    const std::map<std::int64_t, std::pair<const char*, const char*>> LISTS{
        {FOR_GOING_UP, {"UpDownRewards", "PromotionRewards"}}, {FOR_STAYING, {"UpDownRewards", "StayingRewards"}}, {FOR_GOING_DOWN, {"UpDownRewards", "RelegationRewards"}},
        {FOR_DIVISION, {"LastDivRewards", "Rewards"}}, {FOR_RESULTS, {"MatchResultRewards", "Rewards"}}};
    for (auto row = Table("MasterReward"); row.Next();) {
        const auto list = LISTS.find(std::int64_t(row.Number("reward_group_id")));
        if (list == LISTS.end()) continue;
        const auto kind = std::int64_t(row.Number("opt_value_1"));
        // Kind is a division in some lists and a result in the other, and it's written under all
        // three names, so that each list has the one it is read by.
        const Value all = league[list->second.first][std::uint64_t(kind)], rewards = all[list->second.second];
        for (auto name : {"Index", "Div", "Result"}) all[name] = kind;
        // Rewards are appended, so the node has to be set anew before; called twice on the same
        // one, this would list every reward twice.
        const std::size_t index = rewards.Table().size() + 1;
        rewards[index] = WriteReward(ReadReward(row), int(index));
    }
}

void tellFiveDays(Call& call) {
    const auto league = find(call, FIVE_DAYS);
    const Value node = call.Mode[FIVE_DAYS.Node];
    if (!league && !node.Exists()) return;
    if (!league) {
        node.Remove();
        return markCards(call);
    }
    using enum CSDEF::SP_LEAGUE2::STATE;
    const std::int64_t first = league->FirstDay, end = first + FIVE_DAYS.Days;
    const int days = int(FIVE_DAYS.Days);
    Data::Table told = Merged(tellAny(*league), {
        {"WinPointRewardGroupId", FOR_POINTS}, {"LeagueEndDt", BeginOfDay(end).ToText()}, {"EntryStartDt", BeginOfDay(first - FIVE_DAYS.Before).ToText()},
        {"EntryEndDt", league->KickOff((days - 1) * league->PerDay()).ToText()}, {"ReceiveRewardStartDt", BeginOfDay(first + 1).ToText()},
        {"ReceiveRewardEndDt", BeginOfDay(end + FIVE_DAYS.After).ToText()}, {"JoinStartDay", league->Join},
        {"SpecialCardTitle", TextFor(call, "★4までの選手が対象です。 | Players of up to 4 stars are eligible.")}, {"MaxDay", days},
        {"State", int(league->IsOver() ? FINISHED : league->IsInPlay ? IN_PLAY : call.Now < BeginOfDay(first) ? INIT : READY)},
        {"NextDay", league->IsOver() ? 0 : league->DaysOver() + 1}, {"NextSecNo", league->IsOver() ? 0 : league->Over % league->PerDay() + 1}});
    Data::Table all;
    int points = 0;
    bool hasReward = false;
    for (int day = 1; day <= days; ++day) {
        const Data::Table one{{"Index", day}, {"Day", day}, {"Secs", tellSections(*league, day)}};
        all[std::to_string(day)] = one;
        if (!league->Plays(day)) continue;
        const int over = league->OverOf(day);
        const Standing own = league->Own(day, over);
        points += own.Points();
        // A reward waits only for a day whose matches are all over, and also if it was given but
        // not seen.
        hasReward |= over == league->PerDay() && !isReceived(*league, day);
        all[std::to_string(day)] = Merged(one, {
            {"PrevDiv", int(league->Division(day))}, {"Div", int(league->Next(day))}, {"Rank", own.Rank}, {"PrevRank", league->Own(day, over - 1).Rank}, {"WinPt", own.Points()},
            {"WinCnt", own.Wins}, {"DrawCnt", own.Draws}, {"LoseCnt", own.Losses}, {"IsReceived", isReceived(*league, day)}});
    }
    told = Merged(told, {{"Days", all}, {"TotalWinPt", points}, {"IsExistReward", hasReward}});
    node = told;
    markCards(call);
    tellRewards(node);
}

// ---- What players ask for ------------------------------------------------------------------------------------------

template <const Plan& plan>
void enter(Call& call) {
    // Who comes after a day's first kick-off starts on the next one: at 10 o'clock on day 2 he
    // joins for day 3. From the first kick-off of the last day on, entry is refused.
    const auto league = find(call, plan);
    if (!league || league->Join || call.User["Level"].Number() < CSDEF::LEAGUE::UNLOCK_USER_LV) throw Refusal();
    int day = 1;
    while (day <= plan.Days && call.Now >= league->KickOff((day - 1) * league->PerDay())) ++day;
    if (day > plan.Days) throw Refusal{.Error = "ENTRY_OVER"};
    if (HasGap(call, DECK)) fillDeck(call);
    // Replaces all notes of the entry, so it has to come before Group(), which adds the first
    // day's users to them. The league here still has Join 0; the telling below calls find() again,
    // which reads the new notes and sets up the matches.
    league->Notes = Data::Table{{"No", league->No}, {"Join", day}};
    // Everyone starts the league of five days in AMATEUR, whatever his normal division. NONE lets
    // all users into the draw.
    league->Group(day, plan.Days > 1 ? DIV::AMATEUR : DIV::NONE);
    if (plan.Days == 1) return tellOneDay(call);
    tellFiveDays(call);
    constexpr std::int64_t COINS = 50;
    const Reward coins = Give(call, {CATE::STORE_COIN, 1, 0, COINS});
    call.Result["Mode.SpLeague2.Entry.RewardPopup"] = RewardPopup(call, "参加報酬 | For taking part", "特別リーグの参加報酬です。 | Good luck in the special league!", {{"1", WriteReward(coins)}});
}

template <const Plan& plan>
void getLeagueDeck(Call& call) { call.Result[std::string("Mode.") + plan.Node + ".GetLeagueDeck"] = UserDeck(call, std::uint64_t(call.Params["UserId"].Number()), DECK); }

template <const Plan& plan>
void getReplayData(Call& call) {
    SpecialLeague league = entered(call, plan);
    // A day below 1 counts as the first, which is the only one of the league of one day. The
    // section is counted within the day and turned into one of the whole league below.
    const int day = std::max(int(call.Params["Day"].Number()), 1), section = int(call.Params["SecNo"].Number());
    if (section < 1 || section > league.PerDay()) throw Refusal();
    WatchMatch(call, league.League->Replay((day - 1) * league.PerDay() + section, IdOf(call)));
}

void getUserRanking(Call& call) {
    const SpecialLeague league = entered(call, ONE_DAY);
    call.Result["Mode.SpLeague.GetUserRanking.UserRanking"] = TellTable(call, *league.League, league.Over);
}

// Told again to who hasn't seen it.
void receive(Call& call, const SpecialLeague& league, int day, const Value& answer) {
    Data given = Data::Table();
    // New rewards are kept first and then told from there, the same way as ones given earlier. Who
    // has had them and seen them is refused, so asking again never gives more.
    if (giveForDay(league, day, Value(given))) Keep(call, untold(league, day), Value(given).Table());
    else if (!IsUntold(call, untold(league, day))) throw Refusal();
    answer = TellUntold(call, untold(league, day));
}

void receivePlaceReward(Call& call) {
    const SpecialLeague league = entered(call, ONE_DAY);
    if (!league.IsOver()) throw Refusal();
    receive(call, league, 1, call.Result["Mode.SpLeague.ReceiveReward"]);
    tellOneDay(call);
}

// Of a day that is over.
void receiveDayReward(Call& call) {
    const SpecialLeague league = entered(call, FIVE_DAYS);
    const int day = int(call.Params["Day"].Number());
    // The day has to be over and one the player took part in: who joined on day 3 gets nothing for
    // days 1 and 2.
    if (day < 1 || day > league.DaysOver() || !league.Plays(day)) throw Refusal();
    receive(call, league, day, call.Result["Mode.SpLeague2.ReceiveReward"]);
    tellFiveDays(call);
}

void getRanking(Call& call) {
    const SpecialLeague league = entered(call, FIVE_DAYS);
    const int day = int(call.Params["Day"].Number()), section = int(call.Params["SecNo"].Number());
    const Value answer = call.Result["Mode.SpLeague2.GetRanking"];
    // Only sections that are over may be asked for, so a table never shows a result before the
    // match has ended. Anything else isn't refused but answered with IsEnable false and no ranks.
    const bool isKnown = day >= 1 && day <= FIVE_DAYS.Days && league.Plays(day) && section >= 1 && section <= league.OverOf(day);
    answer["IsEnable"] = isKnown;
    if (!isKnown) return;
    for (const Standing& user : league.Table(day, section))
        answer["Ranks"][std::uint64_t(user.Rank)] = Data::Table{
            {"Index", user.Rank}, {"Rank", user.Rank}, {"WinPt", user.Points()}, {"WinCnt", user.Wins}, {"DrawCnt", user.Draws}, {"LoseCnt", user.Losses},
            {"GoalsFor", user.GoalsFor}, {"GoalsAgainst", user.GoalsAgainst}, {"User", FindUser(call, user.User).Work()}};
}

}    // namespace

void TellSpecialLeagues(Call& call) {
    tellOneDay(call);
    tellFiveDays(call);
}

// For a single card. Only the key is read from the table, so the value can stay empty.
void MarkForSpecialLeagues(const Owner& player, std::uint64_t userCardId) { markCards(player, {{std::to_string(userCardId), {}}}); }

// In the league of five days GetUserRanking tells the whole league again; the table of a section
// comes from GetRanking.
const Commands SPECIAL_LEAGUES{
    {"mode.spleague.Entry", enter<ONE_DAY>},
    {"mode.spleague.GetLeagueData", tellOneDay},
    {"mode.spleague.GetLeagueDeck", getLeagueDeck<ONE_DAY>},
    {"mode.spleague.GetReplayData", getReplayData<ONE_DAY>},
    {"mode.spleague.GetUserRanking", getUserRanking},
    {"mode.spleague.ReceiveReward", receivePlaceReward},
    {"mode.spleague2.Entry", enter<FIVE_DAYS>},
    {"mode.spleague2.GetLeagueData", tellFiveDays},
    {"mode.spleague2.GetLeagueDeck", getLeagueDeck<FIVE_DAYS>},
    {"mode.spleague2.GetReplayData", getReplayData<FIVE_DAYS>},
    {"mode.spleague2.GetUserRanking", tellFiveDays},
    {"mode.spleague2.GetRanking", getRanking},
    {"mode.spleague2.ReceiveReward", receiveDayReward},
};

}    // namespace standin
