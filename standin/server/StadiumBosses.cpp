/*
 * Keeps the bosses that players meet, strike and share. Meet writes a boss into its owner's notes;
 * that record holds the progress and the points of all who strike, while "Battles" holds a copy
 * for the client, which tellOwner renews. A boss starts as ENABLE and ends as FINISHED through
 * strikes or as RETIRED through GiveUp. Made-up users have no clock of their own: their strikes
 * are caught up with when Find is called, by the time passed since the invitation.
 */
#include "standin/server/StadiumBosses.h"

#include "engine/data/Random.h"
#include "standin/server/Drawn.h"
#include "standin/server/GameServer.h"
#include "standin/server/OtherUsers.h"

namespace standin::Stadium {

namespace {

using engine::DateTime;
using CSDEF::RS2::BATTLE_EVENT, CSDEF::RS2::BATTLE_STATUS;

// Player 12 gives his third boss the id 12003, and dividing by 1000 leads back to 12, which is how
// Find knows whose notes to look in.
constexpr std::uint64_t PER_OWNER = 1000;                  // the id of a boss begins with that of who has met it
constexpr std::int64_t HOUR = 3600 * DateTime::SECOND;
constexpr char SUPPORTED[] = "Supporter.SupportUserIds";

DateTime dateOf(const Value& value) { return DateTime::Parse(value.Text()); }
Value bosses(const Owner& player, const Edition& edition) { return NotesOf(player, edition)["Bosses"]; }
// A NORMAL boss of level 10 takes 40000, a MEGA one six times as much, 240000.
std::int64_t toughness(Kind kind, std::int64_t level) { return KINDS[kind].Strength * (15000 + 2500 * level); }

Data::Table make(std::uint64_t owner, std::uint64_t id, Kind kind, std::int64_t level, DateTime end) {
    return {{"index", std::int64_t(id)}, {"BattleId", std::int64_t(id)}, {"UserId", std::int64_t(owner)}, {"Status", int(BATTLE_STATUS::ENABLE)}, {"Cat", int(kind)},
            {"Event", 0}, {"Level", level}, {"ProgressNow", 0}, {"ProgressMax", toughness(kind, level)}, {"IsGaugeMax", false}, {"EndDt", end.ToText()},
            {"IsInvite", false}, {"InviteId", 0}, {"InviteCat", 0}};
}

// Points are whole numbers: a damage of 59 gives 2. Progress may pass its maximum; the status
// changes with the strike that reaches it.
void strike(const Value& boss, std::uint64_t user, std::int64_t damage) {
    constexpr std::int64_t FOR_A_POINT = 20;
    boss["Members"][user]["Rp"] += damage / FOR_A_POINT;
    boss["ProgressNow"] += damage;
    if (boss["ProgressNow"].Number() >= boss["ProgressMax"].Number()) boss["Status"] = int(BATTLE_STATUS::FINISHED);
}

// The owner sees how it goes, as long as it's in his list.
void tellOwner(const Call& call, const Edition& edition, const Value& boss) {
    const std::uint64_t owner = OwnerOf(boss);
    Player* const other = owner == IdOf(call) || IsOtherUser(owner) ? nullptr : FindPlayer(call, owner);
    if (!other && owner != IdOf(call)) return;
    const Value mode = other ? standin::OwnerOf(*other, call.Now).Mode : call.Mode, seen = mode[edition.Node]["Battles"][std::uint64_t(boss["BattleId"].Number())];
    // Without an entry the boss is no longer in the owner's list, and writing here would put it
    // back.
    if (seen.Exists()) seen = Seen(boss);
}

// Somebody who has struck it hasn't come for his share yet.
bool isAwaited(const Value& boss) {
    const Value members = boss["Members"];
    for (auto& [id, ignored] : members.Table()) if (!IsOtherUser(std::stoull(id)) && !members[id]["IsSettled"].Flag()) return IsBeaten(boss);
    return false;
}

// One after the other, as the time since the invitation passes, and more slowly while other players may help. To everybody's boss come
// more of them.
void letOthersStrike(const Call& call, const Edition& edition, const Value& boss) {
    constexpr std::uint64_t SUPPORTERS = 4, EVERYBODY = 12;
    const bool isMadeUp = IsOtherUser(OwnerOf(boss));
    if (!boss["InviteId"].Number() || !IsOn(boss, call.Now)) return;
    const std::uint64_t each = isMadeUp || !call.Server.HasOthersBeside(call) ? 20 : 120;      // seconds
    const double passed = call.Now.SecondsSince(dateOf(boss["Since"]));
    const auto id = std::uint64_t(boss["BattleId"].Number());
    for (std::uint64_t i = 0; i < (boss["InviteCat"].Number() ? EVERYBODY : SUPPORTERS) && IsOn(boss, call.Now); ++i) {
        // The user is drawn from the boss and i alone, so that later calls go through the same
        // users, and Members holds back those who have struck. At 20 seconds each, the first comes
        // after 20 and the second after 40. IsOn is asked at each turn, as the strike before may
        // have beaten the boss.
        const std::uint64_t user = OtherUser::FIRST_ID + Drawn(id, i, OtherUser::COUNT);
        if (passed < double((i + 1) * each) || boss["Members"][user].Exists()) continue;
        // Between 4 and 13 percent of the whole. Adding EVERYBODY keeps these draws apart from
        // those that chose the users.
        strike(boss, user, boss["ProgressMax"].Number() * std::int64_t(4 + Drawn(id, i + EVERYBODY, 10)) / 100);
    }
    tellOwner(call, edition, boss);
}

// Each made-up user has another boss every four hours.
std::uint64_t bossOfOther(const Call& call, const Edition& edition, std::uint64_t user) {
    constexpr std::int64_t EACH = 4 * HOUR;
    // The count of four-hour blocks ends the id, so within a block the same boss is found again in
    // the caller's notes. The endings repeat after 1000 blocks.
    const auto time = std::uint64_t(call.Now.Ticks / EACH), id = user * PER_OWNER + time % PER_OWNER;
    const Value boss = bosses(call, edition)[id];
    if (boss.Exists()) return id;
    const DateTime begin(std::int64_t(time) * EACH);
    const auto kind = Kind(NORMAL + Drawn(id, 1, 4));
    Data::Table made = make(user, id, kind, 5 + std::int64_t(Drawn(id, 2, 30)), DateTime(begin.Ticks + EACH));
    // Since is when the caller first came upon the boss, not when its four hours began, so the
    // helpers' waiting counts from then.
    boss = Merged(made, {{"IsInvite", true}, {"InviteId", std::int64_t(id)}, {"InviteCat", int(Drawn(id, 3, 2))}, {"Since", call.Now.ToText()}});
    strike(boss, user, boss["ProgressMax"].Number() * std::int64_t(15 + Drawn(id, 4, 30)) / 100);
    return id;
}

}    // namespace

Value NotesOf(const Owner& player, const Edition& edition) { return player.Notes["Stadium"][edition.Node]; }
std::uint64_t OwnerOf(const Value& boss) { return std::uint64_t(boss["UserId"].Number()); }
bool IsBeaten(const Value& boss) { return BATTLE_STATUS(boss["Status"].Number()) == BATTLE_STATUS::FINISHED; }
bool IsOn(const Value& boss, DateTime now) { return BATTLE_STATUS(boss["Status"].Number()) == BATTLE_STATUS::ENABLE && now < dateOf(boss["EndDt"]); }

Data::Table Seen(const Value& boss) {
    Data::Table seen;
    for (auto& [name, value] : boss.Table()) if (name != "Members" && name != "Since") seen[name] = value;
    return seen;
}

std::int64_t PlaceAmong(const Value& boss, std::uint64_t user) {
    const Value members = boss["Members"];
    std::int64_t place = 1;
    // Only higher points count, so equals share a place: 300, 200, 200 and 50 give 1, 2, 2 and 4.
    for (auto& [id, ignored] : members.Table()) place += members[id]["Rp"].Number() > members[user]["Rp"].Number();
    return place;
}

Value Find(const Call& call, const Edition& edition, std::uint64_t id) {
    Value boss = bosses(call, edition)[id];
    const std::uint64_t owner = id / PER_OWNER;
    // The boss of another player is taken from that player's notes, so that all strike the same
    // record. This returns before letOthersStrike: made-up users catch up on such a boss when its
    // owner looks for it.
    if (!boss.Exists() && owner != IdOf(call) && !IsOtherUser(owner))
        if (Player* other = FindPlayer(call, owner)) return bosses(standin::OwnerOf(*other, call.Now), edition)[id];
    if (boss.Exists()) letOthersStrike(call, edition, boss);
    return boss;
}

bool HasRoomFor(const Call& call, const Edition& edition, Kind kind) {
    // Counted by what the player still sees: a boss that he has left frees its place, though its
    // record stays.
    const Value seen = call.Mode[edition.Node]["Battles"];
    int friends = 0, others = 0;
    for (auto& [id, ignored] : seen.Table()) ++(Kind(seen[id]["Cat"].Number()) == FRIEND ? friends : others);
    return kind == FRIEND ? friends == 0 : others < MOST_BOSSES;
}

bool Meet(const Call& call, const Edition& edition, Kind kind, bool isFromGauge, engine::Random& random, const Value& met) {
    if (!HasRoomFor(call, edition, kind)) return false;
    const Value notes = NotesOf(call, edition), seen = call.Mode[edition.Node]["Battles"];
    // The count gives both the id and the level: the fifth boss has a level from 5 to 7, and 99 is
    // the highest.
    notes["Met"] += 1;
    const std::uint64_t own = IdOf(call), id = own * PER_OWNER + std::uint64_t(notes["Met"].Number()) % PER_OWNER;
    // A NORMAL boss has three hours, or less if the matches of the event end sooner.
    const DateTime end = std::min(call.Now.AddSeconds(KINDS[kind].Hours * 3600), call.Server.Events.Of(edition.Event, call.Now).MatchEnd);
    Data::Table boss = make(own, id, kind, std::min<std::int64_t>(99, notes["Met"].Number() + random.Next(0, 3)), end);
    boss["IsGaugeMax"] = isFromGauge;
    if (kind == NORMAL && random.Next(0, 3) == 0) boss["Event"] = random.Next(1, 4);
    bosses(call, edition)[id] = boss;
    // A new boss has neither Members nor Since yet, so it can be copied without Seen.
    seen[id] = boss;
    met[std::uint64_t(met.Table().size())] = boss;
    return true;
}

// Whoever has met it; others once they are invited, and with no more than two at a time.
bool MayStrike(const Call& call, const Edition& edition, const Value& boss) {
    const std::uint64_t own = IdOf(call), owner = OwnerOf(boss);
    // Whoever has struck it may go on, even if he has reached the limit of joined bosses since.
    if (owner == own || boss["Members"][own].Exists()) return true;
    const bool isInvited = boss["InviteId"].Number() && (boss["InviteCat"].Number() || call.Mode[SUPPORTED][owner].Exists());
    return isInvited && Joined(call, edition).size() < MOST_JOINED;
}

void Hit(const Call& call, const Edition& edition, const Value& boss, std::uint64_t user, std::int64_t damage) {
    strike(boss, user, damage);
    // This goes into the caller's notes, so a user who isn't the owner has to be the caller.
    // Joined reads it for the limit in MayStrike.
    if (OwnerOf(boss) != user) NotesOf(call, edition)["Joined"][std::uint64_t(boss["BattleId"].Number())] = true;
    tellOwner(call, edition, boss);
}

void GiveUp(const Call& call, const Edition& edition, const Value& boss) {
    if (IsBeaten(boss)) return;                            // by others in the meantime: everybody keeps his share
    // Only the owner ends it for all. Anybody else just drops it from his own lists, and the
    // points he has made stay in the record.
    if (OwnerOf(boss) == IdOf(call)) boss["Status"] = int(BATTLE_STATUS::RETIRED);
    Leave(call, edition, boss);
}

void Leave(const Call& call, const Edition& edition, const Value& boss) {
    const auto id = std::uint64_t(boss["BattleId"].Number());
    call.Mode[edition.Node]["Battles"][id].Remove();
    NotesOf(call, edition)["Joined"][id].Remove();
}

void Forget(const Call& call, const Edition& edition) {
    const Value seen = call.Mode[edition.Node]["Battles"], kept = bosses(call, edition);
    for (auto& [id, ignored] : seen.Table()) {
        // Find lets made-up users catch up first, so a boss may turn out to be beaten just now,
        // and then it stays listed.
        const Value boss = Find(call, edition, std::stoull(id));
        if (!IsBeaten(boss) && !IsOn(boss, call.Now)) seen[id].Remove();
    }
    // This pass comes second because a boss that is still listed is kept. The others go a day
    // after their end, unless the boss is beaten and a player who struck it hasn't settled yet.
    for (auto& [id, ignored] : kept.Table())
        if (dateOf(kept[id]["EndDt"]).Ticks + 24 * HOUR < call.Now.Ticks && !seen[id].Exists() && !isAwaited(kept[id])) kept[id].Remove();
}

void Invite(const Call& call, const Edition& edition, const Value& boss, bool isForAll) {
    // A repeated invitation starts the waiting anew, though those who have struck don't strike
    // again. Once a boss is open to everybody, a later invitation with isForAll false leaves it
    // so.
    boss["Since"] = call.Now.ToText();
    boss["IsInvite"] = true;
    boss["InviteId"] = boss["BattleId"].Number();
    boss["InviteCat"] = isForAll || boss["InviteCat"].Number() ? 1 : 0;
    tellOwner(call, edition, boss);
}

std::vector<std::uint64_t> Joined(const Call& call, const Edition& edition) {
    std::vector<std::uint64_t> joined;
    for (auto& [key, ignored] : NotesOf(call, edition)["Joined"].Table()) {
        const auto id = std::stoull(key);
        const Value boss = Find(call, edition, id);
        // A beaten boss still takes up one of the places until the player leaves it; one whose
        // time ran out doesn't.
        if (boss.Exists() && (IsBeaten(boss) || IsOn(boss, call.Now))) joined.push_back(id);
    }
    return joined;
}

std::vector<std::uint64_t> Invitations(const Call& call, const Edition& edition, bool isFromAll) {
    constexpr std::uint64_t SOME = 3, RARE = 8;            // how many of all; which part of those whom the player supports
    constexpr std::uint64_t MOST = 30;                     // of all, while none of them invites everybody
    std::vector<std::uint64_t> found;
    // At the limit MayStrike would refuse a new boss anyway. Invitations from those whom the
    // player supports are listed all the same.
    if (isFromAll && Joined(call, edition).size() >= MOST_JOINED) return found;
    const auto look = [&](const Value& boss) {
        const std::uint64_t owner = OwnerOf(boss);
        const bool isFor = isFromAll ? boss["InviteCat"].Number() != 0 : call.Mode[SUPPORTED][owner].Exists();
        if (isFor && boss["InviteId"].Number() && IsOn(boss, call.Now) && owner != IdOf(call) && !boss["Members"][IdOf(call)].Exists())
            found.push_back(std::uint64_t(boss["BattleId"].Number()));
    };
    for (auto& [name, player] : call.Server.Players.All()) {
        Data notes = player.Notes;
        const Value all = Value(notes)["Stadium"][edition.Node]["Bosses"];
        // Bosses of made-up users lie in the notes of each player who came upon them. They are
        // passed over here, and lookAt adds those of the caller.
        for (auto& [id, ignored] : all.Table()) if (!IsOtherUser(OwnerOf(all[id]))) look(all[id]);
    }
    if (isFromAll && !found.empty()) return found;         // players come before those who are made up
    const auto hour = std::uint64_t(call.Now.Ticks / HOUR);
    const auto lookAt = [&](std::uint64_t madeUp) { look(bosses(call, edition)[bossOfOther(call, edition, madeUp)]); };
    // Three are looked at in any case, and up to 30 while none has a boss to offer. Hour 10 starts
    // its draws at 30 and hour 11 at 33, so the choice holds within an hour and then moves on.
    if (isFromAll) for (std::uint64_t i = 0; i < SOME || (found.empty() && i < MOST); ++i)
        lookAt(OtherUser::FIRST_ID + Drawn(IdOf(call), hour * SOME + i, OtherUser::COUNT));
    else for (auto& [id, ignored] : call.Mode[SUPPORTED].Table())
        if (const auto user = std::stoull(id); IsOtherUser(user) && !Drawn(user, hour, RARE)) lookAt(user);
    return found;
}

}    // namespace standin::Stadium
