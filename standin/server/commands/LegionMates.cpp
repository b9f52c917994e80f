// What players of Legion say to each other, and who is allied with whom. All players of this server are mates.
#include "client/workdata/enums/Legion.h"
#include "engine/text/Characters.h"
#include "standin/server/GameServer.h"
#include "standin/server/OtherUsers.h"

namespace standin {

namespace {

using CSDEF::LEGION::ALLIANCE_ACTION, CSDEF::LEGION::ALLIANCE_STATE;
using engine::DateTime;

// ---- The chat ------------------------------------------------------------------------------------------------------

constexpr char CHAT[] = "LegionChat";              // each player keeps his own lines
// The first limit holds for what a player keeps and for what one answer tells. The second counts
// characters and not bytes.
constexpr std::size_t MOST_LINES = 100, MOST_LETTERS = 200;

// What has changed since the client asked last: the newest lines of all.
void tellChat(Call& call, std::size_t most) {
    // A missing or unreadable time is no error, a default DateTime takes its place.
    const DateTime since = DateTime::TryParse(call.Params["LastUpdate"].Text()).value_or(DateTime());
    std::vector<Data::Table> lines;
    // Picks lines by UpdateDt, not PostDt, so a line deleted since then is told once more. Null
    // stands for a player who has no lines.
    const auto add = [&](const Data* chat) {
        if (!chat) return;
        for (auto& [id, line] : chat->As<Data::Table>())
            if (DateTime::Parse(line.As<Data::Table>().Find("UpdateDt")->As<std::string>()) > since) lines.push_back(line.As<Data::Table>());
    };
    // The caller's lines come from the call, and the loop skips him, or they would appear twice.
    add(call.Notes[CHAT].Find());
    for (auto& [id, player] : call.Server.Players.All())
        if (const auto* notes = std::get_if<Data::Table>(&player.Notes.value); notes && &player != call.Caller) add(notes->Find(CHAT));
    // Newest first, and the id decides between lines of the same time. The cut below thus drops
    // the oldest.
    std::ranges::sort(lines, std::greater(), [](auto& line) { return std::pair(line.Find("PostDt")->template As<std::string>(), line.Find("Id")->Whole()); });
    lines.resize(std::min({lines.size(), most, MOST_LINES}));
    // Counts down, as the list begins with the newest: of three lines that one gets 3 and the
    // oldest 1.
    for (auto index = std::int64_t(lines.size()); auto& line : lines) {
        call.Result["Mode.Legion.Chat.UpdateChats"][std::uint64_t(index)] = Merged(line, {{"Index", index}});
        --index;
    }
}

// A negative number would become a huge one as std::size_t.
void getChat(Call& call) { tellChat(call, std::size_t(std::max<std::int64_t>(call.Params["Num"].Number(), 0))); }

void postChat(Call& call) {
    // Room for the lines of one player within an id: the third line of user 12 is 12000003. Ids
    // stay unique while nobody writes a million.
    constexpr std::int64_t LINES_OF_ONE = 1'000'000;
    const std::string message = call.Params["Message"].Text();
    if (message.empty() || engine::CountCharacters(message) > MOST_LETTERS) throw Refusal();
    const Value own = call.Notes[CHAT];
    const auto lines = own.Table();
    // The first entry makes way, so the table stays within MOST_LINES.
    if (lines.size() >= MOST_LINES) own[lines.begin()->name].Remove();
    // Goes on counting when lines are removed. An id made from the table's size would come up
    // again.
    call.Notes["LegionChatLines"] += 1;
    const std::int64_t id = std::int64_t(IdOf(call)) * LINES_OF_ONE + call.Notes["LegionChatLines"].Number();
    const OtherUser user = FindUser(call, IdOf(call));
    own[std::uint64_t(id)] = Data::Table{{"Id", id}, {"UserId", std::int64_t(user.Id)}, {"TeamName", user.Name}, {"CardId", user.MainCard}, {"IsKira", user.IsKira},
                                         {"Cat", call.Params["Cat"].Number()}, {"Message", message}, {"PostDt", call.Now.ToText()}, {"UpdateDt", call.Now.ToText()}};
    tellChat(call, MOST_LINES);
}

// One's own line. That there was one can still be seen.
void deleteChat(Call& call) {
    // Looked up in the caller's own lines only, so the id of somebody else's line is refused.
    const Value line = call.Notes[CHAT][std::uint64_t(call.Params["Id"].Number())];
    if (!line.Exists()) throw Refusal();
    line["Message"] = "";
    line["IsDeleted"] = true;
    // Without the new time, clients that already have the line wouldn't hear of the change. PostDt
    // stays, and with it the line's position.
    line["UpdateDt"] = call.Now.ToText();
    tellChat(call, MOST_LINES);
}

// ---- Alliances -----------------------------------------------------------------------------------------------------

void set(const Value& mode, std::uint64_t user, ALLIANCE_STATE state) {
    // NONE is kept as no entry at all.
    const Value entry = mode["Legion.Alliance.Users"][user];
    if (state == ALLIANCE_STATE::NONE) entry.Remove();
    else entry = Data::Table{{"Index", std::int64_t(user)}, {"UserId", std::int64_t(user)}, {"State", int(state)}};
}

// Each sees whose turn it is. Who is no player here says yes at once.
void ally(Call& call) {
    using enum ALLIANCE_STATE;
    // Each action starts from just one state of the caller and sets both sides. After a REQUEST he
    // has REQUEST and the other PENDING; when the other one APPROVEs, both have APPROVE.
    constexpr struct { ALLIANCE_ACTION action; ALLIANCE_STATE from, own, other; } WAYS[]{
        {ALLIANCE_ACTION::REQUEST, NONE, REQUEST, PENDING}, {ALLIANCE_ACTION::APPROVE, PENDING, APPROVE, APPROVE}, {ALLIANCE_ACTION::REFUSE, PENDING, NONE, NONE},
        {ALLIANCE_ACTION::RELEASE, APPROVE, NONE, NONE}, {ALLIANCE_ACTION::DROP, REQUEST, NONE, NONE}};
    const auto target = std::uint64_t(call.Params["TargetUserId"].Number());
    const auto way = std::ranges::find(WAYS, ALLIANCE_ACTION(call.Params["Action"].Number()), [](auto& each) { return each.action; });
    const auto now = ALLIANCE_STATE(call.Mode["Legion.Alliance.Users"][target]["State"].Number());
    // The end must be tested first, as way points to nothing there. Nobody can be his own ally.
    if (way == std::end(WAYS) || way->from != now || target == IdOf(call)) throw Refusal();
    FindUser(call, target);
    // Null for somebody who is no player here. Then only the caller's side is written, and a
    // request becomes APPROVE at once, as nobody could answer it.
    Player* const other = FindPlayer(call, target);
    set(call.Mode, target, !other && way->own == REQUEST ? APPROVE : way->own);
    if (other) set(Value(other->Work)["Mode"], IdOf(call), way->other);
}

}    // namespace

const Commands LEGION_MATES{
    {"mode.legion.chat.Get", getChat},
    {"mode.legion.chat.Post", postChat},
    {"mode.legion.chat.Delete", deleteChat},
    {"mode.legion.alliance.DoAction", ally},
};

}    // namespace standin
