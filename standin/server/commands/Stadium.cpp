// The stadium events. Matches meet bosses, which players strike with the event's deck; one that is beaten fills the gauge, which brings
// a bigger one. In the second edition players invite each other to their bosses: StadiumBosses.h.
#include "engine/data/Random.h"
#include "standin/server/CardGrowth.h"
#include "standin/server/Drawn.h"
#include "standin/server/EventPoints.h"
#include "standin/server/GameServer.h"
#include "standin/server/Mails.h"
#include "standin/server/Matches.h"
#include "standin/server/Ranking.h"
#include "standin/server/StadiumBosses.h"
#include "standin/server/Supporters.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"
#include "standin/server/Untold.h"

namespace standin {

namespace {

using namespace Stadium;
using CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE;

constexpr std::int64_t FOR_POINTS = 50001, FOR_PLACES = 50002;     // groups of MasterReward
constexpr std::int64_t BOXES = 50003;                              // a group of MasterRewardProb, a column for each box
constexpr std::int64_t FROM_MATCHES = 1;                           // a group of MasterEpReward
constexpr std::int64_t GAUGE = 10, BIGGER = 5;                     // cells; each fifth full gauge brings the biggest boss
constexpr std::int64_t BY_ITEM = 10;                               // how much harder a strike is than one for a BP
struct Strike { std::int64_t Bp, Rate; };
// Five BP at once count as much as six single strikes. payStrike() accepts no other amounts, and
// open() tells clients the same rates.
constexpr Strike STRIKES[] = {{1, 1}, {5, 6}};

struct Match { std::int64_t Gp, Chance; std::array<std::int64_t, 3> Rivals; };    // the chance of a boss in percent; rows of MasterNpc
// The place in this list plus one is the Cat that clients send: start() and end() take it as an
// index, and open() numbers the matches likewise. A new order would change what a running match
// stands for.
constexpr Match MATCHES[] = {{5, 40, {2, 3, 4}}, {10, 70, {7, 9, 11}}, {15, 100, {15, 18, 20}}};

Data::Table popup(const Call& call, const char* title, const char* message, const std::vector<Reward>& rewards) {
    Data::Table told;
    // The index goes up only after the comma, so the key and the index within the reward agree,
    // from 1 on.
    for (int index = 1; auto& reward : rewards) told[std::to_string(index)] = WriteReward(reward, index), ++index;
    return Merged(RewardPopup(TextFor(call, title), told), {{"Message", Data::Table{{"Str", TextFor(call, message)}}}});
}

// The bosses of others that the player strikes: clients mark them once they are beaten.
void tellInvitations(const Call& call, const Edition& edition, const char* list, const char* name, const std::vector<std::uint64_t>& bosses) {
    // The caller names both the list and the field that holds the boss, because the same entries
    // go to clients under different names. These lists count from 0.
    const Value told = call.Result["Mode"][edition.Node]["GetInviteBattle"][list];
    for (int index = 0; const auto id : bosses) {
        const Value boss = Find(call, edition, id);
        // InviteId carries the number of the battle here. Clients send it back, and doBattle() and
        // the invitation commands look the boss up by it.
        told[std::uint64_t(index)] = Data::Table{{"Index", index}, {name, Seen(boss)}, {"User", SeenUser(call, OwnerOf(boss))},
                                                 {"EntryCnt", int(boss["Members"].Table().size())}, {"InviteId", boss["BattleId"].Number()}};
        ++index;
    }
}
void tellJoined(const Call& call, const Edition& edition) { tellInvitations(call, edition, "EntryInviteBattles", "EntryInviteBattle", Joined(call, edition)); }

// ---- The event -----------------------------------------------------------------------------------------------------

// The best eleven cards strike, the next seven wait. Those of a few clubs, others each time, count half as much again.
void putDeckTogether(const Call& call, const Edition& edition, std::int64_t number) {
    constexpr std::size_t STRIKERS = 11, ALL = 18;
    constexpr std::int64_t CLUBS = 4;
    struct One { std::int64_t power; std::uint64_t id; bool isSpecial; };
    const Value cards = call.User["Cards"];
    // A player can have the same card several times, so one CardId may lead to several cards of
    // his.
    std::multimap<std::int64_t, std::uint64_t> owned;
    for (auto& [id, card] : cards.Table()) owned.emplace(cards[id]["CardId"].Number(), std::stoull(id));
    std::vector<One> all;
    // One walk through the master table serves for all cards, instead of a search for each. A card
    // whose CardId has no row there doesn't get into the deck.
    for (auto row = Table("MasterCard"); row.Next();) {
        const auto [first, last] = owned.equal_range(std::int64_t(row.Number("id")));
        for (auto card = first; card != last; ++card) {
            // The number of the event chooses the clubs: with event 6 the remainder is 2, so clubs
            // 2, 6 and 10 are special.
            const bool isSpecial = std::int64_t(row.Number("club_id")) % CLUBS == number % CLUBS;
            // A strength of 400 gives a power of 100, or 150 for a special card. Fractions are cut
            // off.
            all.push_back({std::int64_t(StrengthOf(row, cards[card->second]) / 4 * (isSpecial ? 1.5 : 1)), card->second, isSpecial});
        }
    }
    // Strongest first. Between equals the higher id goes first, so the same cards always make the
    // same deck.
    std::ranges::sort(all, std::greater(), [](const One& one) { return std::pair(one.power, one.id); });
    Data::Table main, sub;
    // Fewer than eighteen cards are fine: the waiting ones, then the strikers, are just fewer.
    // Each part is numbered from 1, so the twelfth card is number 1 of the second.
    for (std::size_t i = 0; i < std::min(all.size(), ALL); ++i) {
        Data::Table& deck = i < STRIKERS ? main : sub;
        const int index = int(deck.size()) + 1;
        deck[std::to_string(index)] = Data::Table{{"Index", index}, {"UserCardId", std::int64_t(all[i].id)}, {"Param", all[i].power}, {"IsSpecial", all[i].isSpecial}};
    }
    // doBattle() takes the power from this deck and doesn't work it out again, so a card that has
    // grown strikes harder only once the deck has been put together anew.
    call.Mode[edition.Node]["Deck"] = Data::Table{{"MainCards", main}, {"SubCards", sub}};
}

// What the player finds there at his first visit.
Value open(const Call& call, const Edition& edition) {
    const Value event = call.Mode[edition.Node];
    // Phases after the matches pass as well, since getEventData() still has shares and results to
    // hand out then.
    if (PhaseOf(call, edition.Event) < Phase::MATCH) throw Refusal();
    // RsId marks the node as set up. While it is there nothing below runs again, so changed
    // constants don't reach players who have been here in this event.
    if (event["RsId"].Exists()) return event;
    // Strikes and the day of the last gifts are among these notes: a new event begins without
    // them.
    NotesOf(call, edition).Remove();
    event["RsId"] = call.Server.Events.Of(edition.Event, call.Now).Number;
    event["TotalPtRewardGroupId"] = FOR_POINTS;
    event["RankingRewardGroupId"] = FOR_PLACES;
    event["EnableBattleNumMax"] = MOST_BOSSES;
    event["BattleTeraInterval"] = BIGGER;
    event["BattleParamRateByItem"] = BY_ITEM;
    Data::Table boxes, matches, strikes;
    // The number of the box is also its column in BOXES, from which openBox() draws.
    for (int box = 1; box <= edition.Kinds; ++box) boxes[std::to_string(box)] = Data::Table{{"Index", box}, {"RewardProbGroupId", BOXES}, {"RewardProbCol", box}};
    for (auto& strike : STRIKES) strikes[std::to_string(strike.Bp)] = Data::Table{{"Index", strike.Bp}, {"Value", strike.Rate}};
    for (int cat = 1; auto& match : MATCHES) {
        matches[std::to_string(cat)] = Data::Table{{"Index", cat}, {"Cat", cat}, {"ConsumeGp", match.Gp}, {"EpRewardGroupId", FROM_MATCHES}, {"BattleEncountProb", match.Chance}};
        ++cat;
    }
    event["DefeatRewards"] = boxes;
    event["Matches"] = matches;
    event["BattleParamRateByBps"] = strikes;
    // These rates are for the client's display; doBattle() and settle() multiply by KINDS itself.
    for (int kind = 1; kind <= edition.Kinds; ++kind) event["BattleParamRateByCats"][std::uint64_t(kind)] = Data::Table{{"Index", kind}, {"Value", KINDS[kind].Rate}};
    event["User.GaugeMax"] = GAUGE;
    if (!call.Server.Given().AreRich) return event;
    engine::Random random(IdOf(call));                     // the rich have bosses to begin with
    Data met;
    // Kinds that the edition doesn't have are left out. What Meet reports goes to a table that is
    // dropped, as the bosses themselves are kept elsewhere.
    for (const Kind kind : {NORMAL, MEGA, FRIEND}) if (kind <= edition.Kinds) Meet(call, edition, kind, false, random, Value(met));
    return event;
}

// The gifts are handed over right here. What is returned merely tells of them, so it may be shown
// later or again without giving anything twice.
Data::Table giftsOf(Call& call, const Edition& edition) {
    std::vector<Reward> rewards{{edition.Items, 1, 0, 3}};
    if (edition.Invites) rewards.push_back({edition.Items, 2, 0, 2});
    for (auto& reward : rewards) Give(call, reward);
    const char* what = edition.Invites ? "今日のメガホンと応援チケットです。 | Today's megaphones and invitation tickets." : "今日のメガホンです。 | Today's megaphones.";
    return popup(call, "デイリー報酬 | Daily reward", what, rewards);
}

// On each day on which somebody comes there are boss items for him, and now and then a ticket for invitations.
void giveForTheDay(Call& call, const Edition& edition, const Value& answer) {
    const Value user = call.Mode[edition.Node]["User"], day = NotesOf(call, edition)["Day"];
    const std::string name = std::string(edition.Node) + "Day";
    const bool isNew = day.Number() != DayOf(call.Now);
    // Besides a new day, a popup that hasn't been told yet counts too. Outside of the matches
    // there is nothing, and the day isn't marked.
    user["DoDailyAccess"] = PhaseOf(call, edition.Event) == Phase::MATCH && (isNew || IsUntold(call, name));
    if (!user["DoDailyAccess"].Flag()) return;
    // Only a new day brings gifts. If just the popup is left from before, this is skipped and the
    // kept one is told below.
    if (isNew) Keep(call, name, giftsOf(call, edition));
    day = DayOf(call.Now);
    answer["EntryRewardPopup"] = TellUntold(call, name);
}

void settleAll(Call& call, const Edition& edition);

// None can come while there is no room for it.
void tellChances(const Call& call, const Edition& edition) {
    const bool hasRoom = HasRoomFor(call, edition, NORMAL);
    // Both values have to be written: the node is kept between calls, so a zero from the time
    // without room must give way to the chance again. end() doesn't read these but takes the
    // chance from MATCHES.
    for (std::uint64_t cat = 1; auto& match : MATCHES) call.Mode[edition.Node]["Matches"][cat++]["BattleEncountProb"] = hasRoom ? match.Chance : 0;
}

// The order matters. open() comes first because the others read what it sets up. Shares are
// settled before the rank is asked for, since they add points. Forget stands before tellChances(),
// which asks for room, just as end() calls it before Meet.
void getEventData(Call& call, const Edition& edition) {
    const Value event = open(call, edition), user = event["User"], answer = call.Result["Mode"][edition.Node]["GetEventData"];
    if (PhaseOf(call, edition.Event) != Phase::MATCH) settleAll(call, edition);
    const std::string help = std::string(edition.Node) + "Help";
    if (!user["Entered"].Exists()) Keep(call, help, {});   // from the second visit on
    // On the first visit the note has just been kept, so this is false. Later visits keep none and
    // get true, once the first has been told.
    user["Entered"] = !IsUntold(call, help);
    // Only that it counts as told from now on matters; there is no text to show.
    std::ignore = TellUntold(call, help);
    user["Rank"] = Ranking(call, edition.Event).PlaceOf(IdOf(call));
    Forget(call, edition);
    tellChances(call, edition);
    putDeckTogether(call, edition, event["RsId"].Number());
    giveForTheDay(call, edition, answer);
    GiveLastResult(call, edition.Event, FOR_PLACES, answer);
    if (edition.Invites) tellJoined(call, edition);
}

void getRanking(Call& call, const Edition& edition) { TellRanking(call, edition.Event, call.Result["Mode"][edition.Node]["GetRanking"]); }

// ---- Matches -------------------------------------------------------------------------------------------------------

void start(Call& call, const Edition& edition) {
    const std::int64_t cat = call.Params["Cat"].Number();
    // Cat comes from the client and becomes an index into MATCHES below, so it has to be checked
    // here. The numbers 1 to 3 are allowed.
    if (PhaseOf(call, edition.Event) != Phase::MATCH || cat < 1 || cat > std::ssize(MATCHES)) throw Refusal();
    // Sets the event up if the client starts a match without having asked for the event's data;
    // RsId is needed below.
    const Value event = open(call, edition);
    const auto& match = MATCHES[cat - 1];
    // The rival is one of the three rows of this match, drawn from the player's id and his number
    // of matches. The second match costs 10 GP and brings 500 for the user and 600 for the cards.
    StartMatch(call, {.Type = edition.Type, .Id = cat, .Name = TextFor(call, "TXT_RS__00072"),
                      .Rival = ComputerTeam(call, match.Rivals[Drawn(IdOf(call), std::uint64_t(call.Notes["Matches"].Number()), match.Rivals.size())]),
                      .IsHome = false, .EpReward = FROM_MATCHES, .Gp = match.Gp, .UserExp = 50 * match.Gp, .CardExp = 300 * cat, .Result = edition.Node});
    // end() compares it, so a match from one event brings no boss into the next.
    call.Notes["Match.RsId"] = event["RsId"].Number();
}

// Bosses are met whoever wins, as long as there is room for them.
void end(Call& call, const MatchEnd& match, const Edition& edition) {
    const Value event = call.Mode[edition.Node];
    // There are no bosses for a match without a result, for one from another event, or once the
    // time for matches is over.
    if (match.Result == RESULT::NONE || match.Match["RsId"].Number() != event["RsId"].Number() || PhaseOf(call, edition.Event) != Phase::MATCH) return;
    const std::int64_t cat = match.Match["Reply.MatchId"].Number();
    engine::Random random(NextSeed(call));             // of its own: the match's seed draws what is in its boxes
    // With a chance of 40 a draw of 39 brings bosses and one of 40 doesn't.
    if (random.Next(0, 100) >= MATCHES[cat - 1].Chance) return;
    // Done before Meet, which needs room for new bosses.
    Forget(call, edition);
    std::vector<Kind> kinds{NORMAL};
    if (edition.Invites && random.Next(0, 3) == 0) kinds.push_back(FRIEND);
    // The biggest match brings a second normal boss, so with an invitation boss there can be three
    // at once, as far as Meet finds room.
    if (cat == std::ssize(MATCHES)) kinds.push_back(NORMAL);
    for (const Kind kind : kinds) Meet(call, edition, kind, false, random, match.Answer["EncountBattles"]);
}

constexpr char LETTER[] = "ライジングスタジアムの報酬です。 | A reward from Rising Stadium.";

// ---- What a boss leaves --------------------------------------------------------------------------------------------

Kind boxOf(const Value& boss, std::int64_t place, engine::Random& random) {
    constexpr std::int64_t BEST = 3;
    const auto kind = Kind(boss["Cat"].Number());
    // For these bosses the place among those who struck decides: the first three get the special
    // box, the others a normal one. Nothing is drawn.
    if (kind == FRIEND) return place <= BEST ? FRIEND : NORMAL;
    const auto event = CSDEF::RS2::BATTLE_EVENT(boss["Event"].Number());
    if (event == CSDEF::RS2::BATTLE_EVENT::REWARD_DROP_FIX) return GIGA;
    // The comparison adds 0 or 1, so luck gives the box of the next higher kind, but none above
    // GIGA. The event that raises the chance draws from a smaller range. FRIEND has returned above
    // and doesn't enter this sum.
    return Kind(std::min<int>(kind + (random.Next(0, event == CSDEF::RS2::BATTLE_EVENT::REWARD_DROP_PROB_UP ? 2 : 4) == 0), GIGA));
}

// settle() passes a random with a fixed seed, and its draws are used in turn: first for the box,
// then for the prizes. A further draw in between would change what comes out.
void openBox(Call& call, const Value& boss, std::int64_t place, engine::Random& random, const Value& answer) {
    const Kind box = boxOf(boss, place, random);
    std::vector<Reward> prizes;
    // The comparison counts as 0 or 1, so there are two rounds if the boss's event doubles the
    // prizes, otherwise one.
    for (int i = 0; i <= (CSDEF::RS2::BATTLE_EVENT(boss["Event"].Number()) == CSDEF::RS2::BATTLE_EVENT::REWARD_DROP_DOUBLE); ++i) {
        prizes.push_back(ReadReward(DrawPrize(BOXES, box, random)));
        // The prize goes out by mail here; the popup below only tells what is in the box.
        Post(call, prizes.back(), TextFor(call, LETTER));
    }
    answer["DefeatRewardPopups.0"] = Data::Table{{"Index", 0}, {"Cat", int(box)},
                                                 {"RewardPopup", popup(call, "撃破報酬 | Reward", "プレゼントボックスに届きました。 | It's in your present box.", prizes)}};
}

// Only bosses of one's own fill the gauge. A full one waits until there is room for the boss that it brings; that one shows up first.
void fillGauge(Call& call, const Edition& edition, const Value& boss, engine::Random& random, const Value& answer) {
    const Value user = call.Mode[edition.Node]["User"], gauge = user["GaugeNow"];
    const std::int64_t gain = KINDS[boss["Cat"].Number()].Gauge;
    answer["AddGauge"] = gain;
    // What goes beyond the maximum is lost: 8 and a gain of 5 make 10.
    gauge = std::min(GAUGE, gauge.Number() + gain);
    // Drawn before Meet uses the same random, so the hidden boss doesn't depend on whether the
    // gauge is full.
    const bool hasHiddenOne = random.Next(0, 3) == 0;
    // GaugeMaxCnt counts the full gauges so far. At 4, 9 or 14 the one now filling is the fifth,
    // tenth or fifteenth, which brings GIGA.
    const Kind next = user["GaugeMaxCnt"].Number() % BIGGER == BIGGER - 1 ? GIGA : MEGA;
    // Meet is asked only when the gauge is full. If it finds no room, gauge and count stay as they
    // are, and the next boss of one's own that is beaten tries again.
    if (gauge.Number() >= GAUGE && Meet(call, edition, next, true, random, answer["EncountBattles"])) {
        gauge = 0;
        user["GaugeMaxCnt"] += 1;
    }
    if (hasHiddenOne) Meet(call, edition, NORMAL, false, random, answer["EncountBattles"]);
}

// Everybody who has struck gets his share once: with the last strike, or when he comes back. What no screen tells of is all sent to him.
void settle(Call& call, const Edition& edition, const Value& boss, const Value& answer, bool isTold = true) {
    const std::uint64_t own = IdOf(call);
    const Value member = boss["Members"][own], points = call.Mode[edition.Node]["User.Pt"];
    const auto day = std::uint64_t(DayOf(engine::DateTime::Parse(boss["EndDt"].Text())));        // each event numbers its bosses anew
    // The seed depends on the boss, the player and the day, so it doesn't matter when the share is
    // fetched, and those who struck the same boss draw differently.
    engine::Random random(std::uint64_t(boss["BattleId"].Number()) + own + day * 997);
    // A boss of level 3 whose kind has a rate of 2 brings 3 * 50 * 2 = 300, however much damage
    // the player did. The points before are kept because the rewards for points go by what lies
    // between the old and the new sum.
    const std::int64_t before = points.Number(), bonus = boss["Level"].Number() * 50 * KINDS[boss["Cat"].Number()].Rate;
    member["Bonus"] = bonus;
    // settleAll() and clearInviteBattle() look at this mark, so a share isn't given out twice.
    member["IsSettled"] = true;
    points += member["Rp"].Number() + bonus;
    answer["IsEnable"] = true;
    answer["ExecBattle"] = Seen(boss);
    if (isTold) answer["TotalPtRewardPopups"] = PopupForPoints(call, FOR_POINTS, before, points.Number());
    else GiveForPoints(call, FOR_POINTS, before, points.Number(), LETTER);
    // The place has to be asked for before Leave takes the player away from the boss.
    openBox(call, boss, PlaceAmong(boss, own), random, answer);
    Leave(call, edition, boss);
    // Once the matches are over, the gauge stays as it is: doBattle() wouldn't allow strikes
    // against a new boss anyway.
    if (OwnerOf(boss) == own && PhaseOf(call, edition.Event) == Phase::MATCH) fillGauge(call, edition, boss, random, answer);
}

// After the matches no screen leads to a boss that others have beaten: all that it brings waits with the presents.
void settleAll(Call& call, const Edition& edition) {
    // The numbers are gathered first, because settle() calls Leave and the lists shouldn't change
    // while they are walked through.
    std::vector<std::uint64_t> bosses = Joined(call, edition);
    for (auto& [id, ignored] : call.Mode[edition.Node]["Battles"].Table()) bosses.push_back(std::stoull(id));
    for (const auto id : bosses) {
        const Value boss = Find(call, edition, id);
        Data untold;
        // An id that is in both lists is settled once, as the mark is set by then. The answer goes
        // to a table that is dropped, and false has the rewards for points sent instead of shown.
        if (IsBeaten(boss) && !boss["Members"][IdOf(call)]["IsSettled"].Flag()) settle(call, edition, boss, Value(untold), false);
    }
}

// ---- Strikes -------------------------------------------------------------------------------------------------------

std::int64_t payStrike(Call& call, const Edition& edition) {
    const std::int64_t bp = call.Params["ConsumeBp"].Number(), items = call.Params["ItemNum"].Number();
    const auto strike = std::ranges::find(STRIKES, bp, &Strike::Bp);
    // Either one item and no BP, or no item and an amount from STRIKES. One item with 0 BP passes,
    // as do 5 BP without items; one item with 1 BP is refused, and so are 3 BP.
    if (items ? items != 1 || bp : strike == std::end(STRIKES)) throw Refusal();
    // The comma pays first and then returns the rate.
    if (!items) return PayBp(call, bp), strike->Rate;
    Pay(call, {edition.Items, 1, 0, 1});
    return BY_ITEM;
}

void doBattle(Call& call, const Edition& edition) {
    const auto battle = std::uint64_t(call.Params["BattleId"].Number());
    // For bosses of others clients send an InviteId instead, and BattleId is 0.
    const Value boss = Find(call, edition, battle ? battle : std::uint64_t(call.Params["InviteId"].Number()));
    const Value answer = call.Result["Mode"][edition.Node]["DoBattle"];
    if (!boss.Exists() || !MayStrike(call, edition, boss)) throw Refusal();
    // Stands before the check of time and payment, so giving up costs nothing and is possible even
    // when striking no longer is.
    if (call.Params["Retired"].Flag()) {
        answer["IsEnable"] = true;
        GiveUp(call, edition, boss);
        return;
    }
    // A boss may have gone while the player was looking at it. That is told with IsEnable and not
    // refused, and it returns before payStrike(), so nothing is paid.
    answer["IsEnable"] = PhaseOf(call, edition.Event) == Phase::MATCH && IsOn(boss, call.Now);
    if (!answer["IsEnable"].Flag()) return;

    const std::int64_t rate = payStrike(call, edition) * KINDS[boss["Cat"].Number()].Rate;
    const Value strikes = NotesOf(call, edition)["Strikes"], deck = call.Mode[edition.Node]["Deck.MainCards"];
    // Counted before the draws below, so that each strike has other critical cards than the one
    // before may have had.
    strikes += 1;
    std::int64_t damage = 0;
    Data::Table details;
    for (auto& [key, ignored] : deck.Table()) {
        const Value card = deck[key];
        const int index = int(details.size());
        const bool isCritical = Drawn(IdOf(call) + std::uint64_t(strikes.Number()), std::uint64_t(index), 8) == 0;
        // A power of 100 with 5 BP against a kind with a rate of 1 makes 600, and 1200 if the card
        // is critical.
        const std::int64_t param = card["Param"].Number() * rate * (isCritical ? 2 : 1);
        details[std::to_string(index)] = Data::Table{{"Index", index}, {"UserCardId", card["UserCardId"].Number()}, {"Param", param},
                                                     {"IsSpecial", card["IsSpecial"].Flag()}, {"IsCritical", isCritical}};
        damage += param;
    }
    answer["BattleDetails"] = details;
    Hit(call, edition, boss, IdOf(call), damage);
    // Whoever strikes last gets his share at once; the others fetch theirs with
    // clearInviteBattle(), or settleAll() sends it. settle() writes ExecBattle itself.
    if (IsBeaten(boss)) settle(call, edition, boss, answer);
    else answer["ExecBattle"] = Seen(boss);
}

// ---- Invitations ---------------------------------------------------------------------------------------------------

void getInviteBattle(Call& call, const Edition& edition) {
    tellJoined(call, edition);
    // A list of its own beside the joined ones. Any InviteCat other than 0 counts as set, as in
    // doInviteBattle().
    tellInvitations(call, edition, "InviteBattles", "InviteBattle", Invitations(call, edition, call.Params["InviteCat"].Number() != 0));
}

void doInviteBattle(Call& call, const Edition& edition) {
    const Value boss = Find(call, edition, std::uint64_t(call.Params["BattleId"].Number())), tickets = call.Mode[edition.Node]["User.EventTicketCnt"];
    // A boss without an InviteId hasn't been offered to anybody yet. The first invitation costs a
    // ticket, further ones for the same boss are free.
    const bool isFirst = boss.Exists() && !boss["InviteId"].Number();
    // Only the owner may invite, and only while the boss can still be struck. A missing ticket
    // matters just for the first invitation.
    if (!boss.Exists() || OwnerOf(boss) != IdOf(call) || !IsOn(boss, call.Now) || PhaseOf(call, edition.Event) != Phase::MATCH || (isFirst && !tickets.Number())) throw Refusal();
    if (isFirst) tickets += -1;
    Invite(call, edition, boss, call.Params["InviteCat"].Number() != 0);
    // Read after Invite, so that the answer carries the boss as the invitation has left it.
    call.Result["Mode"][edition.Node]["DoInviteBattle"] = Data::Table{{"DoResultStatus", boss["Status"].Number()}, {"InviteId", boss["InviteId"].Number()}};
}

// Asked for each boss, also for those to which nobody is invited, and again after a look at the cards: some may be gone.
void getInviteBattleDetail(Call& call, const Edition& edition) {
    putDeckTogether(call, edition, open(call, edition)["RsId"].Number());
    const Value boss = Find(call, edition, std::uint64_t(call.Params["InviteId"].Number()));
    // There is no refusal here, unlike in getBattleParticipant(): if the boss is gone, the answer
    // just lacks InviteBattle.
    if (boss.Exists() && MayStrike(call, edition, boss)) call.Result["Mode"][edition.Node]["GetInviteBattleDetail.InviteBattle"] = Seen(boss);
}

void getBattleParticipant(Call& call, const Edition& edition) {
    const Value boss = Find(call, edition, std::uint64_t(call.Params["InviteId"].Number()));
    if (!boss.Exists() || !MayStrike(call, edition, boss)) throw Refusal();
    Data::Table members;
    for (auto& [id, ignored] : boss["Members"].Table()) {
        const int index = int(members.size());
        const Value member = boss["Members"][id];
        members[std::to_string(index)] = Data::Table{{"Index", index}, {"InviteBattleId", boss["BattleId"].Number()}, {"RpEarned", member["Rp"].Number()},
                                                     {"BonusRpEarned", member["Bonus"].Number()}, {"User", SeenUser(call, std::stoull(id))}};
    }
    // The player's own points stand once more outside of the list, so that clients needn't search
    // for him.
    const Value own = boss["Members"][IdOf(call)];
    call.Result["Mode"][edition.Node]["GetBattleParticipant"] =
        Data::Table{{"BattleParticipants", members}, {"EntryCnt", int(members.size())}, {"InviteBattle", Seen(boss)}, {"RpEarned", own["Rp"].Number()},
                    {"BonusRpEarned", own["Bonus"].Number()}};
}

// Others have beaten it: who struck, too, gets his share now.
void clearInviteBattle(Call& call, const Edition& edition) {
    const Value boss = Find(call, edition, std::uint64_t(call.Params["InviteId"].Number()));
    // The owner takes part even if he hasn't struck himself.
    const bool isPart = boss.Exists() && (OwnerOf(boss) == IdOf(call) || boss["Members"][IdOf(call)].Exists());
    // After the first time IsSettled is set, so asking again is refused.
    if (!isPart || !IsBeaten(boss) || boss["Members"][IdOf(call)]["IsSettled"].Flag()) throw Refusal();
    const Value result = call.Result["Mode"][edition.Node], points = call.Mode[edition.Node]["User.Pt"];
    const std::int64_t before = points.Number();
    // settle() writes in the form of DoBattle. The popups are copied from there into the answer
    // that belongs to this command.
    settle(call, edition, boss, result["DoBattle"]);
    // GetPt is what settle() added: the points from strikes and the bonus together.
    result["ClearInviteBattle"] = Data::Table{{"DefeatRewardPopups", result["DoBattle.DefeatRewardPopups"].Table()}, {"GetPt", points.Number() - before}};
}

// Handler and edition are both template arguments, so each pair becomes a function of its own that
// takes nothing but the call, as Commands needs it.
template <auto RUN, const Edition& EDITION>
void in(Call& call) { RUN(call, EDITION); }
template <const Edition& EDITION>
void endIn(Call& call, const MatchEnd& match) { end(call, match, EDITION); }

}    // namespace

void PostMissedBosses(const Owner& player, GameServer& server) {
    for (const Edition& edition : {FIRST, SECOND}) {
        const std::int64_t last = player.Notes["Events"][edition.Event].Number();
        // 0 means that the player wasn't in any event of this edition. For the event that is still
        // the current one getEventData() does the settling.
        if (!last || last == server.Events.Of(edition.Event, player.Now).Number) continue;
        Data untold;
        // No request stands behind this call. Parameters and answers all lie in one table that is
        // dropped, so what remains is what settleAll() changes for the player and sends him.
        Call call{player, Value(untold), Value(untold), Value(untold), Value(untold), "", nullptr, server};
        settleAll(call, edition);
    }
}

const Ending STADIUM_ENDING(TYPE::RISING_STADIUM, endIn<FIRST>), STADIUM2_ENDING(TYPE::RISING_STADIUM2, endIn<SECOND>);

// The edition comes from the template argument and not from the name, so each name must be paired
// with its own. The invitation commands exist for the second edition only.
const Commands STADIUM{
    {"mode.rs.GetEventData", in<getEventData, FIRST>},
    {"mode.rs.GetRanking", in<getRanking, FIRST>},
    {"mode.rs.StartMatch", in<start, FIRST>},
    {"mode.rs.DoBattle", in<doBattle, FIRST>},
    {"mode.rs2.GetEventData", in<getEventData, SECOND>},
    {"mode.rs2.GetRanking", in<getRanking, SECOND>},
    {"mode.rs2.StartMatch", in<start, SECOND>},
    {"mode.rs2.DoBattle", in<doBattle, SECOND>},
    {"mode.rs2.GetInviteBattle", in<getInviteBattle, SECOND>},
    {"mode.rs2.DoInviteBattle", in<doInviteBattle, SECOND>},
    {"mode.rs2.GetInviteBattleDetail", in<getInviteBattleDetail, SECOND>},
    {"mode.rs2.GetBattleParticipant", in<getBattleParticipant, SECOND>},
    {"mode.rs2.ClearInviteBattle", in<clearInviteBattle, SECOND>},
};

}    // namespace standin
