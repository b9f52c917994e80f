// Who supports whom. Other players are there without a client of their own, so only this player's side changes.
#include "client/workdata/enums/User.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

constexpr int MOST_SUPPORTERS = 300, BONUS_GOAL = 20;
constexpr std::size_t MOST_DETAILS = 40;

const char SUPPORTED[] = "Supporter.SupportUserIds", SUPPORTERS[] = "Supporter.SupporterUserIds";

// As this player sees somebody.
Data::Table seen(const Call& call, std::uint64_t id) {
    const bool isSupported = call.Mode[SUPPORTED][id].Exists(), isSupporter = call.Mode[SUPPORTERS][id].Exists();
    auto user = FindOtherUser(id, call.Now);
    user.Supporters += isSupported;
    return Merged(user.Work(), {{"SupporterState", int(isSupported) * int(CSDEF::USER::SUPPORTER_STATE::SUPPORT) + int(isSupporter) * int(CSDEF::USER::SUPPORTER_STATE::SUPPORTER)}});
}

void tell(Call& call, std::uint64_t id) { call.Work["Mode.Supporter.Users"][id] = seen(call, id); }

void getSupportListCache(Call& call) {
    int today = 0;
    for (auto& [id, entry] : call.Mode[SUPPORTERS].Table()) today += DayOf(FindOtherUser(std::stoull(id), call.Now).LastSeen) == DayOf(call.Now);
    call.Mode["Supporter.CurrentSupporterLoginBonus"] = std::min(today, BONUS_GOAL);
}

void getSupportListDetail(Call& call) {
    const auto ids = call.Params["UserIds"].Numbers();
    if (ids.size() > MOST_DETAILS) throw Refusal();
    for (const auto id : ids) tell(call, id);
}

// By "200-000-001". Who isn't found is no error: the answer is empty then.
void searchUser(Call& call) {
    std::string digits = call.Params["PlayerId"].Text();
    const bool isOwn = call.Caller->Id == digits;
    std::erase(digits, '-');
    if (digits.size() != 9 || digits.find_first_not_of("0123456789") != std::string::npos) throw Refusal();
    const std::uint64_t id = std::stoull(digits);
    const Value user = call.Result["User.SearchUser.User"];
    if (isOwn) user = Data::Table{{"UserId", call.User["UserId"].Number()}, {"UserName", call.User["UserName"].Text()}};
    else if (IsOtherUser(id)) user = seen(call, id);
}

void doSupport(Call& call) {
    const auto id = std::uint64_t(call.Params["UserId"].Number());
    const Value supported = call.Mode[SUPPORTED];
    const auto most = FindRow("MasterUserLevel", "user_level", call.User["Level"].Number()).Number("max_support_num");
    if (supported[id].Exists() || double(supported.Table().size()) >= most || FindOtherUser(id, call.Now).Supporters >= MOST_SUPPORTERS) throw Refusal();
    supported[id]["Value"] = id;
    tell(call, id);
}

void cancelSupport(Call& call) {
    const auto id = std::uint64_t(call.Params["UserId"].Number());
    if (!call.Mode[SUPPORTED][id].Exists()) throw Refusal();
    call.Mode[SUPPORTED][id].Remove();
    tell(call, id);
}

// The rich are supported by most of those whom one can meet.
void begin(const Owner& player, bool isRich) {
    const std::uint64_t supporters = isRich ? 160 : 12, supported = isRich ? 48 : 2, firstSupported = isRich ? 140 : 10;
    player.Mode["Supporter"] = Data::Table{{"MaxSupporterNum", MOST_SUPPORTERS}, {"SupporterLoginBonusNorma", BONUS_GOAL}, {"CurrentSupporterLoginBonus", 0}};
    const auto add = [&](const char* list, std::uint64_t first, std::uint64_t count) {
        for (std::uint64_t id = OtherUser::FIRST_ID + first; count; ++id, --count) player.Mode[list][id]["Value"] = id;
    };
    add(SUPPORTERS, 0, supporters);
    add(SUPPORTED, firstSupported, supported);
}

}    // namespace

const Beginning SUPPORTERS_BEGINNING(begin);

const Commands SUPPORTER_COMMANDS{
    {"user.GetSupportListCache", getSupportListCache},
    {"user.GetSupportListDetail", getSupportListDetail},
    {"user.SearchUser", searchUser},
    {"user.DoSupport", doSupport},
    {"user.CancelSupport", cancelSupport},
};

}    // namespace standin
