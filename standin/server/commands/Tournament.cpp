// The cup: how it stands, who enters, whom one meets there, and which of its matches can be seen again.
#include "client/workdata/enums/Deck.h"
#include "client/workdata/enums/Tm2.h"
#include "standin/server/Competition.h"
#include "standin/server/Cup.h"
#include "standin/server/Decks.h"
#include "standin/server/Drawn.h"
#include "standin/server/LeagueReplies.h"
#include "standin/server/Meeting.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Plans.h"
#include "standin/server/Ranking.h"
#include "standin/server/Supporters.h"
#include "standin/server/Tables.h"
#include "standin/server/Untold.h"

#include <ranges>

namespace standin {

namespace {

using engine::DateTime;
using CSDEF::TM2::GACHA_LEVEL;

constexpr std::uint64_t ID = CSDEF::TM2::ID;
constexpr int FINAL = int(CSDEF::TM2::STAGE::FINAL);
constexpr std::int64_t FOR_SCORES = 2201, MENU_PANEL = 2;     // a group of MasterReward; the large panel of the match menu
constexpr std::int64_t SETTING = 20;                          // as RANKED_SETTING, with the points of both teams: who has more of them gets a bonus

// ---- Decks ---------------------------------------------------------------------------------------------------------

// The cup has a deck of its own. Who enters finds there the team that he plays with.
constexpr auto DECK = std::uint64_t(CSDEF::DECK::ID::EVENT_PRAVEL);

// One nationality from here is enough.
bool isFromOverseas(const content::Rows& card) {
    // A country of 0 means that none is given, and doesn't count as being from here.
    const auto isFromHere = [&](const char* column) {
        const std::int64_t country = Whole(card, column);
        return country && !Whole(FindRow("MasterCountry", "id", country), "foreigners_class");
    };
    // The card's own as_japanese mark goes before both nationalities.
    return !card.Number("as_japanese") && !isFromHere("nationality_1_id") && !isFromHere("nationality_2_id");
}

// Clubs of the first division may field more players from overseas.
void keepToLimit(const Owner& player, std::int64_t division) {
    const Value deck = player.User["Decks"][DECK];
    // Counts down what is left of the limit, 5 in the first division and 4 elsewhere. Only cards
    // from overseas reach the decrement; with 4, the fifth of them brings it to -1 and is
    // replaced. Earlier places therefore keep their players.
    for (int place = 1, left = division == 1 ? 5 : 4; place <= DECK_PLACES; ++place) {
        // The substitute must not be from overseas himself. If none is found, the card stays where
        // it is.
        if (isFromOverseas(CardRowAt(player, DECK, place)) && --left < 0)
            if (const auto substitute = FindSubstitute(player, DECK, place, std::not_fn(isFromOverseas))) deck[CardAt(place)] = substitute;
    }
}

// It plays for the club that the player enters with, and can't be set up before.
void lockDeck(const Owner& player) { LockDeck(player, DECK, player.Mode["Tm2.Taikais"][ID]["User.Entered"].Flag() ? "" : "TXT_TM__DECK_LOCKED"); }

// ---- How it stands -------------------------------------------------------------------------------------------------

// The better the place, the better the draw at the end.
struct Level { GACHA_LEVEL level; const char *name, *text; int upper, bottom; };
// The ranges join without a gap from 1 to 9999, so a place fits one level at most.
constexpr Level LEVELS[] = {{GACHA_LEVEL::LV1_PEARL, "パールスカウト | Pearl draw", "選手が1人来ます。 | One player comes.", 101, 9999},
                            {GACHA_LEVEL::LV2_EMERALD, "エメラルドスカウト | Emerald draw", "★2や★3の選手が来やすくなります。 | One player, more often of two or three stars.", 51, 100},
                            {GACHA_LEVEL::LV3_RUBY, "ルビースカウト | Ruby draw", "★3の選手が来やすくなります。 | One player, more often of three stars.", 21, 50},
                            {GACHA_LEVEL::LV4_SAPPHIRE, "サファイアスカウト | Sapphire draw", "★2以上の選手が来ます。 | One player of two stars or more.", 4, 20},
                            {GACHA_LEVEL::LV5_DIAMOND, "ダイヤモンドスカウト | Diamond draw", "★3以上の選手が来ます。 | One player of three stars or more.", 1, 3}};

GACHA_LEVEL levelOf(std::int64_t place) {
    // Both ends belong to the range: place 20 is still sapphire, 21 is ruby.
    const auto found = std::ranges::find_if(LEVELS, [=](auto& level) { return place >= level.upper && place <= level.bottom; });
    // Place 0, for who has no points, and places beyond the last range get the lowest level, so
    // whoever entered has a draw.
    return place && found != std::end(LEVELS) ? found->level : GACHA_LEVEL::LV1_PEARL;
}

Data::Table value(std::int64_t index, std::int64_t number) { return {{"Index", index}, {"Value", number}}; }

// Tells the same ranges that levelOf goes by, so what the client shows agrees with the draw that
// is given.
Data::Table tellLevels(const Owner& player) {
    Data::Table told;
    for (const Level& level : LEVELS)
        told[std::to_string(int(level.level))] = Data::Table{{"Level", int(level.level)}, {"Name", TextFor(player, level.name)}, {"Desc", TextFor(player, level.text)}, {"IsFinal", true},
                                                             {"FinalRankRangeUpper", level.upper}, {"FinalRankRangeBottom", level.bottom}};
    return told;
}

// Three of the player's own cards and two others, anew for each day. They stay so, whatever cards come and go.
Data::Table tellSpecialCards(const Owner& player, const Cup& cup) {
    constexpr std::uint64_t OWN = 3, OTHERS = 2;
    const Value drawn = cup.NotesOf(player)["SpecialCards"];
    // The first call decides for the whole cup; later calls return what was noted then.
    if (drawn.Exists()) return drawn.Table();
    std::vector<std::int64_t> own, all;
    for (auto& [id, ignored] : player.User["Cards"].Table()) own.push_back(player.User["Cards"][id]["CardId"].Number());
    for (auto row = Table("MasterCard"); row.Next();) if (row.Number("is_visible_book")) all.push_back(std::int64_t(row.Number("id")));
    Data::Table days;
    for (int day = 1; day <= cup.Days(); ++day) {
        Data::Table cards;
        for (std::uint64_t i = 0; i < OWN + OTHERS; ++i) {
            // A player without cards gets all five from the visible book.
            const auto& from = i < OWN && !own.empty() ? own : all;
            // The step is a fifth of the list, so the five positions spread over it and differ if
            // it has at least five entries. With 1000 cards and a first of 900, the step is 200,
            // and the cards at i = 3 and 4 come from 1500 % 1000 = 500 and 1700 % 1000 = 700.
            const std::int64_t step = std::int64_t(from.size() / (OWN + OTHERS)), first = std::int64_t(Drawn(std::uint64_t(cup.Number), std::uint64_t(day), from.size()));
            // Lists of fewer than five would have a step of 0 and give the same card again and
            // again; with at least 1 they are walked through in turn, and start over at their end.
            cards[std::to_string(i)] = value(std::int64_t(i), from[std::size_t(first + std::int64_t(i) * std::max<std::int64_t>(step, 1)) % from.size()]);
        }
        days[std::to_string(day)] = Data::Table{{"Day", day}, {"CardIds", cards}};
    }
    // Kept in the notes, as tell builds everything else anew on each call.
    drawn = days;
    return days;
}

Data::Table tellDays(const Owner& player, const Cup& cup, int until) {
    Data::Table told;
    for (auto& [day, score] : cup.BestDays(player, until))
        told[std::to_string(told.size())] = Data::Table{{"Index", std::int64_t(told.size())}, {"Day", day}, {"Value", score}};
    return told;
}

Data::Table tellMatches(const Owner& player, const Cup& cup, int day) {
    Data::Table told;
    // The right side of the assignment is evaluated before the entry is added, so index and key
    // agree: both begin with 1.
    for (const auto score : cup.NotesOf(player)["Days"][std::uint64_t(day)].Numbers()) told[std::to_string(told.size() + 1)] = value(std::int64_t(told.size() + 1), std::int64_t(score));
    return told;
}

// 0 stands for no club, as before the entry, and asks no table.
std::int64_t divisionOf(std::int64_t club) { return club ? Whole(FindRow("MasterLeagueDivision", "id", club), "division") : 0; }

Data::Table tellUser(Call& call, const Cup& cup) {
    const Value notes = cup.NotesOf(call);
    const std::int64_t place = cup.PlaceOf(call, call.Now), club = notes["ClubId"].Number();
    // IsGachaExecuted stays false while drawn cards are still untold, so the client can ask for
    // them again and doGacha shows the same ones. CurrentGachaLevel is what doGacha reads back to
    // choose the chances, and is NONE for who hasn't entered.
    return {{"Entered", notes["Entered"].Flag()}, {"ClubId", club}, {"ClubDivision", divisionOf(club)}, {"CurrentStage", FINAL}, {"ConsumeBp", 1}, {"Rank", place}, {"AdvancedFinalDay", 1},
            {"WinningStreak", notes["Streak"].Number()}, {"EpHiScores", tellDays(call, cup, cup.Days())}, {"BestEpHiScores", tellDays(call, cup, cup.Days())}, {"IsGachaExecuted", notes["IsDrawn"].Flag() && !IsUntold(call, "CupDraw")},
            {"PushNotifictionOn", call.Notes["CupNotifications"].Flag()},
            {"CurrentGachaLevel", int(notes["Entered"].Flag() ? levelOf(place) : GACHA_LEVEL::NONE)}};
}

// The player's place at the end of a day stays as it was then.
Data::Table tellResult(Call& call, const Cup& cup, int day) {
    const Value place = cup.NotesOf(call)["Places"][std::uint64_t(day)];
    // The last second of the day, counted from the cup's begin: for day 1 that is 86,399 seconds
    // after it. The assignment goes into the notes, so later points don't move the place.
    if (!place.Exists()) place = cup.PlaceOf(call, cup.Begin.AddSeconds(day * 86'400. - 1));
    Data::Table told{{"Day", day}, {"Stage", FINAL}, {"Rank", place.Number()}, {"EpHiScores", tellMatches(call, cup, day)}};
    // RewardsOf doesn't only tell the rewards but gives them on its first call, so it may be asked
    // only once the last day is over. tell sees to that by the range of days it passes.
    if (day == cup.Days()) told["Rewards"] = RewardsOf(call, cup, place.Number());
    return told;
}

void tell(Call& call) {
    const Cup cup = Cup::Now(call);
    const DateTime now = call.Now;
    const CupPeriod& period = cup.Next(now);
    using enum CSDEF::TM2::STATE;
    // After the last period of the last day no more matches begin, but the cup isn't over yet: the
    // client is told that points are being collected.
    const bool isCounted = cup.Day(now) == cup.Days() && now > cup.Periods.back().End;
    const auto range = [](DateTime start, DateTime end) { return Data::Table{{"StartDt", start.ToText()}, {"EndDt", end.ToText()}}; };
    Data::Table taikai{
        {"TmId", std::int64_t(ID)}, {"TmNo", cup.Edition}, {"Day", period.Day}, {"Period", period.No}, {"PeriodStartDt", period.Start.ToText()}, {"PeriodEndDt", period.End.ToText()},
        {"PeriodMinutes", Cup::PERIOD_MINUTES}, {"TmState", int(cup.IsOver(now) ? FINALS_RESULT_CONFIRMATION : isCounted ? FINALS_COLLECTING : FINALS)},
        {"QualifiersSchedule", range(cup.Begin, cup.Periods.back().End)}, {"FinalsSchedule", range(cup.Begin, cup.Periods.back().End)}, {"AllSchedule", range(cup.Begin, cup.End)},
        {"BestEpHiScoreRewardGroupId", FOR_SCORES}, {"DispIdMatchMenu", MENU_PANEL}, {"User", tellUser(call, cup)}, {"GachaInfos", tellLevels(call)}, {"SpecialEffectiveInfos", tellSpecialCards(call, cup)}};
    // Days whose result stands. While the cup runs these are the days before that of the current
    // or next period: with period.Day 3, days 1 and 2. On the first day there are none, and
    // LastDailyResult is left out.
    const int over = cup.IsOver(now) ? cup.Days() : period.Day - 1;
    Data::Table results;
    // The last day's result sets off the rewards, so merely telling how the cup stands can pay the
    // player.
    for (int day = 1; day <= over; ++day) results[std::to_string(day)] = tellResult(call, cup, day);
    if (over) taikai["LastDailyResult"] = results[std::to_string(over)];
    taikai["FixedDailyResults"] = results;

    // With a gap in the deck the client gets a reason instead of a match, and the scene and deck
    // to which it can lead the player.
    if (HasGap(call, DECK)) taikai["MatchDisableReason"] = Data::Table{
        {"Title", TextFor(call, "大会のデッキ | The tournament's deck")}, {"Message", TextFor(call, "大会のデッキに空きがあります。\n編成しますか？ | There is a gap in the tournament's deck.\nFill it now?")},
        {"SceneName", "FormationMain"}, {"SceneParam", std::to_string(DECK)}};

    Data::Table gaps, weights;
    for (auto& [name, percent] : engine::MembersOf<CSDEF::TM2::MATCH_POWER_GAP_THRESHOLD>()) {
        // Thresholds and gaps are two enums joined by the names of their members, so each
        // threshold needs a gap of the same name.
        const int gap = int(*engine::ToEnum<CSDEF::TM2::MATCH_POWER_GAP>(name));
        gaps[std::to_string(gap)] = Data::Table{{"MatchPowerGap", gap}, {"Value", percent}};
    }
    for (int line = 0; line < 4; ++line) weights[std::to_string(line)] = value(line, 50);    // together 200 for an equal opponent: NORMAL
    taikai["MatchGapBonusThresholdList"] = gaps, taikai["MatchGapBonusCList"] = weights;
    // Replaces all that was told before. What has to last beyond the next call belongs in the
    // cup's notes, not here.
    call.Mode["Tm2.Taikais"] = Data::Table{{std::to_string(ID), taikai}};
    // Must follow the line above, as the lock depends on the User.Entered that has just been
    // written.
    lockDeck(call);
}

// What the end of a cup has brought is told once, if need be in the next one.
void getNewInfo(Call& call) {
    // Goes first: if the cup has ended, this gives the rewards and keeps their popups, which the
    // next line then takes out.
    tell(call);
    call.Result["Mode.Tm2.GetNewInfo.RewardPopups"] = TellUntold(call, "Cup");
}

// ---- Entry and matches ---------------------------------------------------------------------------------------------

void enterTaikai(Call& call) {
    const Cup cup = Cup::Now(call);
    const Value notes = cup.NotesOf(call);
    const std::int64_t club = call.Params["ClubId"].Number();
    // One entry per cup, with a club, and not after the last period has ended. All is checked
    // before the first note is written.
    if (notes["Entered"].Flag() || !club || call.Now > cup.Periods.back().End) throw Refusal();
    notes["Entered"] = true, notes["ClubId"] = club;
    call.Notes["Records.Cups"] += 1;
    // Only a deck with gaps is filled, so a complete team from the last cup stays.
    if (HasGap(call, DECK)) FillDeck(call, DECK);
    // Asked again, as filling may leave gaps if cards are lacking; the limit is applied only to a
    // full deck.
    if (!HasGap(call, DECK)) keepToLimit(call, divisionOf(club));      // also that of the last cup: it may have been for another club
    call.User["Decks"][DECK]["ClubId"] = club;
    call.User["Decks"][DECK]["IsEventDeckExpired"].Remove();
    // Last, so that the client gets the entry, the club's division and the unlocked deck in one
    // reply.
    tell(call);
}

void setPushNotificationSetting(Call& call) {
    call.Notes["CupNotifications"] = call.Params["Enabled"].Flag();
    tell(call);
}

// Who is asked for a match outside its time, or hasn't entered, is refused. Without a cup of its own the server takes what it was given.
void enterMatch(Call& call) {
    if (Cup::IsOn(call)) {
        const Cup cup = Cup::Now(call);
        // Next gives the running period or else the coming one, so between two periods now lies
        // before its start and the match is refused.
        const CupPeriod& period = cup.Next(call.Now);
        if (!cup.NotesOf(call)["Entered"].Flag() || call.Now < period.Start || call.Now > period.End) throw Refusal();
    }
    // The price is read from what tellUser has told the client, so both count the same.
    EnterSearch(call, call.Mode["Tm2.Taikais"][ID]["User.ConsumeBp"].Number());
}

std::int64_t placeIn(const std::vector<CupRow>& ranking, std::uint64_t user) {      // 0: he has no points
    // The ranking is ordered from the best down, so the position is the place: the first entry
    // gives 1.
    const auto found = std::ranges::find(ranking, user, &CupRow::User);
    return found == ranking.end() ? 0 : found - ranking.begin() + 1;
}

// What stands below the names as the match begins.
void tellPlaces(Call& call, const Value& match, std::uint64_t home, std::uint64_t away) {
    if (!Cup::IsOn(call)) return;
    const Cup cup = Cup::Now(call);
    const auto ranking = cup.Ranking(call, call.Now);
    // Only the player's own streak is noted; for everybody else 0 is told, which also holds for
    // both teams of most replays.
    for (auto& [team, user] : {std::pair{"HomeTeam", home}, {"AwayTeam", away}})
        match[team]["Mode.Tm2"] = Data::Table{{"Rank", placeIn(ranking, user)}, {"WinningStreak", user == IdOf(call) ? cup.NotesOf(call)["Streak"].Number() : 0}};
}

void poll(Call& call) {
    const std::uint64_t rival = PollSearch(call, {.Type = CSDEF::MATCH::TYPE::TOURNAMENT2, .Id = call.Params["TmId"].Number(), .Name = TextFor(call, "トーナメント | Tournament"), .Setting = SETTING, .Result = "Tm2"});
    // 0 means that no rival is found yet; the client goes on polling.
    if (!rival) return;
    const Value match = call.Notes["Match"];
    // The end of the match reads the rival from here, to tell the player whom he has met.
    match["Rival"] = rival;
    // Resuming tells this time as the expiry. Without a cup there is none.
    if (Cup::IsOn(call)) match["Until"] = Cup::Now(call).ResultDt().ToText();
    // Written into the noted reply before it is copied to the answer, so both hold the places.
    tellPlaces(call, match["Reply"], IdOf(call), rival);   // told again to who comes back to the match
    call.Result["StartMatch"] = match["Reply"];
}

// ---- Rankings and replays ------------------------------------------------------------------------------------------

// Of all, or of the player's club.
void getRanking(Call& call) {
    constexpr std::size_t TOLD = 100;
    const Cup cup = Cup::Now(call);
    Data::Table told;
    // A club of 0 asks for all clubs.
    for (const CupRow& row : cup.Ranking(call, call.Now, call.Params["IsGetAll"].Flag() ? 0 : int(cup.NotesOf(call)["ClubId"].Number()))) {
        // Counted within the list, so the best of a club is told as number 1 there, whatever his
        // place among all.
        const auto place = std::int64_t(told.size()) + 1;
        told[std::to_string(place)] = Data::Table{{"Index", place}, {"TmRank", place}, {"TotalEpHiScore", row.Score}, {"User", SeenUser(call, row.User)}, {"UserClubId", row.Club}};
        if (told.size() == TOLD) break;
    }
    call.Result["Mode.Tm2.GetRanking"] = Data::Table{{"RankingUsers", told}, {"CurrentPageNo", 1}, {"MaxPageNo", 1}};
}

// In each period the four meet who lead in the end, of those who have points once the first matches are over.
Competition replays(Call& call, const Cup& cup) {
    constexpr std::size_t SHOWN = 4;
    constexpr double LASTS = 3600;
    // Taken one hour after the first period starts. Who has points only later would be seen
    // playing in matches before he had begun.
    const auto early = cup.Ranking(call, cup.Periods.front().Start.AddSeconds(LASTS));
    std::vector<std::uint64_t> users;
    // Runs down the final ranking and keeps the first four that qualify; players are left out. It
    // uses the end of the cup and not the present moment, because replayMatch builds the matches
    // again and has to find the same ones under the ids told earlier.
    for (const CupRow& row : cup.Ranking(call, cup.End))
        if (IsOtherUser(row.User) && placeIn(early, row.User) && users.size() < SHOWN) users.push_back(row.User);
    std::vector<DateTime> kickOffs;
    // One round of matches for each period, kicking off as it starts.
    for (const CupPeriod& period : cup.Periods) kickOffs.push_back(period.Start);
    return {call, {.Match = {.Type = CSDEF::MATCH::TYPE::TOURNAMENT2, .Id = cup.Number, .Name = TextFor(call, "トーナメント | Tournament"), .Setting = WATCHED_SETTING},
                   .Sections = EachMeetsEach(users, kickOffs), .Lasts = LASTS}};
}

// An id is the section times ten plus the match's position: 32 is the third match of section 3. A
// section can thus have ten matches at most.
constexpr int IDS_OF_SECTION = 10;

void getReplaySummaryList(Call& call) {
    constexpr std::size_t TOLD = 10;
    const Cup cup = Cup::Now(call);
    const Competition matches = replays(call, cup);
    const auto ranking = cup.Ranking(call, call.Now);
    const auto tellSide = [&](std::uint64_t user, int strength, int ep) {
        return Data::Table{{"TeamTotalParam", strength}, {"TmRank", placeIn(ranking, user)}, {"TotalEp", ep}, {"User", SeenUser(call, user)}};
    };
    struct Seen { int ep; std::uint64_t best; Data::Table told; };
    std::vector<Seen> all;                                 // the newest first
    // Sections count from 1 but are stored from 0. Only those already over are told, so no result
    // is given away early.
    for (int section = matches.SectionsOver(); section >= 1; --section) {
        const Section& played = matches.Sections()[std::size_t(section - 1)];
        for (std::size_t i = 0; i < played.Matches.size(); ++i) {
            const CompetitionMatch& match = played.Matches[i];
            const auto [home, away] = matches.StrengthsOf(section, i);
            // With equal points the home side counts as the better one.
            const bool isHomeBetter = match.Ep[0] >= match.Ep[1];
            all.push_back({std::max(match.Ep[0], match.Ep[1]), isHomeBetter ? match.Home : match.Away,
                           {{"MatchReplayId", section * IDS_OF_SECTION + int(i)}, {"MatchDt", played.KickOff.ToText()}, {"HomeUser", tellSide(match.Home, home, match.Ep[0])},
                            {"AwayUser", tellSide(match.Away, away, match.Ep[1])}}});
        }
    }
    // Takes the first ten in the order in which they stand; keys begin with 1.
    const auto list = [](const std::vector<Seen>& matches) {
        Data::Table told;
        for (const Seen& match : matches)
            if (told.size() < TOLD) told[std::to_string(told.size() + 1)] = match.told;
        return told;
    };
    const Value answer = call.Result["Mode.Tm2.GetReplaySummaryList"];
    // Must be filled before the sort below, which destroys the order by time.
    answer["NewReplaySummaryList"] = list(all);
    // By the points of the better side, highest first. Equal points are ordered by the user's id,
    // as the sort itself promises no order for equals.
    std::ranges::sort(all, std::greater(), [](auto& match) { return std::pair(match.ep, match.best); });
    answer["BestEpReplaySummaryList"] = list(all);
    // After the sort the first is the best of all. Before the first match is over there is none.
    if (!all.empty()) answer["TopUserReplay"] = all.front().told;
}

void replayMatch(Call& call) {
    Competition matches = replays(call, Cup::Now(call));
    const std::int64_t id = call.Params["MatchReplayId"].Number(), section = id / IDS_OF_SECTION;
    // Ids below 10, negative ones too, give a section below 1. Matches not yet over are refused as
    // well.
    if (section < 1 || section > matches.SectionsOver()) throw Refusal();
    const auto& played = matches.Sections()[std::size_t(section - 1)].Matches;
    if (std::size_t(id % IDS_OF_SECTION) >= played.size()) throw Refusal();
    const CompetitionMatch& match = played[std::size_t(id % IDS_OF_SECTION)];
    WatchMatch(call, matches.Replay(int(section), match.Home));
    // After WatchMatch, as the places are added to the StartMatch that is in the answer by then.
    tellPlaces(call, call.Result["StartMatch"], match.Home, match.Away);
}

// From the last one back, as there is one a week.
void getUserHistory(Call& call) {
    const Value answer = call.Result["Mode.Tm2.GetUserHistory"], cups = answer["UserHistories"];
    const Data::Table history = Cup::History(call);
    std::int64_t index = 0, best = 0;
    // The history runs from old to new; reversed, index 1 is the latest cup.
    for (auto& [ignored, played] : std::ranges::reverse_view(history)) {
        const Value cup = cups[std::uint64_t(++index)];
        cup = Merged(played.As<Data::Table>(), {{"Index", index}});
        // Read back from the merged entry; a player without a history is told a best of 0.
        best = std::max(best, cup["BestTotalEpHiScore"].Number());
    }
    answer["BestEpHiScoreOfAll"] = best;
}

void begin(const Owner& player, bool) {
    player.Mode["Tm2.PollingIntervalSec"] = 2;
    player.Mode["Tm2.PollingIntervalSecForNewInfo"] = 10;
    player.Mode["Tm2.PollingTimeoutSec"] = 60;
    player.Mode["Tm2.RankAndReplayListCacheSec"] = 30;
}

}    // namespace

// Who hasn't the level for it yet hears nothing of it, but has its deck.
void TellTournament(Call& call) {
    if (Cup::IsOn(call) && call.User["Level"].Number() >= CSDEF::TM2::ENTRY_CONDITION_USER_LV) tell(call);
    // Also locks the deck of those for whom tell doesn't run: below the level, or without a cup.
    lockDeck(call);
}

const Beginning TOURNAMENT_BEGINNING(begin);

const Commands TOURNAMENT{
    {"mode.tm2.GetNewInfo", getNewInfo},
    {"mode.tm2.EnterTaikai", enterTaikai},
    {"mode.tm2.SetPushNotificationSetting", setPushNotificationSetting},
    {"mode.tm2.EnterMatch", enterMatch},
    {"mode.tm2.Polling", poll},
    {"mode.tm2.CancelMatch", LeaveSearch},
    {"mode.tm2.GetRanking", getRanking},
    {"mode.tm2.GetReplaySummaryList", getReplaySummaryList},
    {"mode.tm2.ReplayMatch", replayMatch},
    {"mode.tm2.GetUserHistory", getUserHistory},
};

}    // namespace standin
