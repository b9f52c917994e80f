// Who supports whom.
#include "standin/server/Supporters.h"

#include "client/workdata/enums/User.h"
#include "engine/text/Format.h"
#include "standin/server/Accounts.h"
#include "standin/server/Mails.h"
#include "standin/server/Matches.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

// Told to the client as MaxSupporterNum; doSupport refuses whoever has this many already.
constexpr int MOST_SUPPORTERS = 300;
// The most ids that one call may ask for: 40 are answered, 41 are refused before the first user is
// looked up.
constexpr std::size_t MOST_DETAILS = 40;

const char SUPPORTED[] = "Supporter.SupportUserIds", SUPPORTERS[] = "Supporter.SupporterUserIds";

void tell(Call& call, std::uint64_t id) { call.Work["Mode.Supporter.Users"][id] = SeenUser(call, id); }

std::vector<std::uint64_t> idsOf(const Value& list) {
    std::vector<std::uint64_t> ids;
    for (auto& [id, entry] : list.Table()) ids.push_back(std::stoull(id));
    return ids;
}

// How many of the player's supporters were there on the day of that time.
std::int64_t supportersOn(const Call& call, engine::DateTime time) {
    // Other users count if they were seen on that day, or if the last meeting noted by MetUser was
    // then; players count by their login days. A player who isn't found counts as absent.
    return std::ranges::count_if(idsOf(call.Mode[SUPPORTERS]), [&](std::uint64_t id) {
        if (IsOtherUser(id)) {
            const Value met = call.Notes["LastMet"][id];
            return DayOf(OtherUserSeen(id, time)) == DayOf(time) || (met.Exists() && DayOf(engine::DateTime::Parse(met.Text())) == DayOf(time));
        }
        Player* player = FindPlayer(call, id);
        if (!player) return false;
        const Value notes(player->Notes);
        // Two login days are compared because PaySupporterBonus asks about yesterday, when a
        // supporter may have logged in again today.
        return notes["LoginDay"].Number() == DayOf(time) || notes["LoginDayBefore"].Number() == DayOf(time);
    });
}

// What other players have done meanwhile is told, too.
void getSupportListCache(Call& call) {
    const Value bonus = call.Mode["Supporter"];
    // Capped at the goal: if the goal is 5 and 7 came, 5 is told.
    bonus["CurrentSupporterLoginBonus"] = std::min(supportersOn(call, call.Now), bonus["SupporterLoginBonusNorma"].Number());
    for (auto list : {SUPPORTED, SUPPORTERS})
        for (const auto id : idsOf(call.Mode[list])) if (FindPlayer(call, id)) tell(call, id);
}

void getSupportListDetail(Call& call) {
    const auto ids = call.Params["UserIds"].Numbers();
    if (ids.size() > MOST_DETAILS) throw Refusal();
    for (const auto id : ids) tell(call, id);
}

void getOtherUserData(Call& call) {
    const auto ids = call.Params["UserIds"].Numbers();
    if (ids.size() > MOST_DETAILS) throw Refusal();
    for (const auto id : ids) call.Result["User.GetOtherUserData.Users"][id] = SeenUser(call, id);
}

// By "200-000-001". Who isn't found is no error: the answer is empty then.
void searchUser(Call& call) {
    std::string digits = call.Params["PlayerId"].Text();
    std::erase(digits, '-');
    if (digits.size() != 9 || digits.find_first_not_of("0123456789") != std::string::npos) throw Refusal();
    // Exactly nine digits are left here, so the conversion can neither fail nor overflow:
    // "200-000-001" becomes 200000001.
    const std::uint64_t id = std::stoull(digits);
    if (IsOtherUser(id) || FindPlayer(call, id)) call.Result["User.SearchUser.User"] = SeenUser(call, id);
}

void doSupport(Call& call) {
    const auto id = std::uint64_t(call.Params["UserId"].Number()), own = IdOf(call);
    const Value supported = call.Mode[SUPPORTED];
    const auto most = FindRow("MasterUserLevel", "user_level", call.User["Level"].Number()).Number("max_support_num");
    // Refused are a user supported already, one more than the player's level allows, a user whose
    // supporters are at the limit, and the player himself. Nothing has been changed up to here, so
    // a refusal leaves both sides as they were.
    if (supported[id].Exists() || double(supported.Table().size()) >= most || FindUser(call, id).Supporters >= MOST_SUPPORTERS || id == own) throw Refusal();
    supported[id]["Value"] = id;
    // A support between two players stands in both their lists, under the other's id;
    // cancelSupport must remove both entries again.
    if (Player* other = FindPlayer(call, id)) Value(other->Work)["Mode"][SUPPORTERS][own]["Value"] = own;
    // Comes last, as SeenUser works out SupporterState from the list that has just been changed.
    tell(call, id);
}

void cancelSupport(Call& call) {
    const auto id = std::uint64_t(call.Params["UserId"].Number());
    if (!call.Mode[SUPPORTED][id].Exists()) throw Refusal();
    call.Mode[SUPPORTED][id].Remove();
    if (Player* other = FindPlayer(call, id)) Value(other->Work)["Mode"][SUPPORTERS][IdOf(call)].Remove();
    tell(call, id);
}

// The rich are supported by most of those whom one can meet.
void begin(const Owner& player, bool isRich) {
    // The first supported lie within the range of the supporters, so some support each other: for
    // the rich, supporters have offsets 0 to 159 and supported 140 to 187, which share 20; for the
    // others, 0 to 11 and 10 to 11 share 2.
    const std::uint64_t supporters = isRich ? 160 : 12, supported = isRich ? 48 : 2, firstSupported = isRich ? 140 : 10;
    player.Mode["Supporter"] = Data::Table{{"MaxSupporterNum", MOST_SUPPORTERS}, {"SupporterLoginBonusNorma", isRich ? 20 : 5}, {"CurrentSupporterLoginBonus", 0}};
    const auto add = [&](const char* list, std::uint64_t first, std::uint64_t count) {
        for (std::uint64_t id = OtherUser::FIRST_ID + first; count; ++id, --count) player.Mode[list][id]["Value"] = id;
    };
    add(SUPPORTERS, 0, supporters);
    add(SUPPORTED, firstSupported, supported);
}

}    // namespace

Data::Table SeenUser(const Call& call, std::uint64_t id) {
    const bool isSupported = call.Mode[SUPPORTED][id].Exists(), isSupporter = call.Mode[SUPPORTERS][id].Exists();
    auto user = FindUser(call, id);
    if (IsOtherUser(id)) {
        // The player's own support isn't in the number of an other user, so it is added here. For
        // a player doSupport has made an entry in that player's own list instead.
        user.Supporters += isSupported;
        // LastCup maps user ids to places and is written by RewardsOf; until then the rank stays
        // as FindUser gave it.
        if (const Value cup = call.Notes["LastCup"]; cup.Exists()) user.LastTournamentRank = int(cup[id].Number());
    }
    if (const Value met = call.Notes["LastMet"][id]; met.Exists()) user.LastSeen = std::max(user.LastSeen, engine::DateTime::Parse(met.Text()));
    // The two states are added up, so who supports and is supported gets the sum of both values.
    return Merged(user.Work(), {{"SupporterState", int(isSupported) * int(CSDEF::USER::SUPPORTER_STATE::SUPPORT) + int(isSupporter) * int(CSDEF::USER::SUPPORTER_STATE::SUPPORTER)}});
}

Data::Table MetUser(const Call& call, std::uint64_t id) {
    // Noted before SeenUser runs, so that LastSeen is no earlier than now. The note also makes an
    // other user count in supportersOn for this day.
    call.Notes["LastMet"][id] = call.Now.ToText();
    const Data::Table seen = SeenUser(call, id);
    call.Work["Mode.Supporter.Users"][id] = seen;          // clients don't ask again for who they know
    return seen;
}

void PaySupporterBonus(const Call& call) {
    constexpr std::int64_t BALLS = 5;
    // One second before today begins, thus 23:59:59 of the day before; supportersOn looks only at
    // its day.
    const auto endOfYesterday = BeginOfDay(DayOf(call.Now)).AddSeconds(-1);
    const std::int64_t goal = call.Mode["Supporter.SupporterLoginBonusNorma"].Number(), came = supportersOn(call, endOfYesterday);
    // A goal of 0 pays nothing. Each call posts anew once the goal is reached, so it has to be
    // called once a day.
    if (goal && came >= goal) Post(call, {CATE::EB, 0, 0, BALLS}, TextFor(call, engine::Format("昨日来てくれたサポーター{0}人 | {0} supporters came yesterday", came)));
}

const Beginning SUPPORTERS_BEGINNING(begin);

const Commands SUPPORTER_COMMANDS{
    {"user.GetSupportListCache", getSupportListCache},
    {"user.GetSupportListDetail", getSupportListDetail},
    {"user.GetOtherUserData", getOtherUserData},
    {"user.SearchUser", searchUser},
    {"user.DoSupport", doSupport},
    {"user.CancelSupport", cancelSupport},
};

}    // namespace standin
