/*
 * Runs rooms where each player brings one card for one of eleven places, and makes teams of them.
 * Opening a room fixes its formation in About, and each member's Brings holds his place, card,
 * user and item, from which the rest is read. While a room waits, PollRoom() changes cards, lets
 * made-up guests come and begins the match. TeamOfCards() then fills the places that are still
 * free. Made-up players get place and card by draws from their id and the room's seed.
 */
#include "standin/server/CardTeams.h"

#include "client/workdata/enums/Em.h"
#include "engine/text/Characters.h"
#include "standin/server/CardGrowth.h"
#include "standin/server/Drawn.h"
#include "standin/server/GameServer.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"

namespace standin {

namespace {

constexpr std::int64_t PLACES = 11;

// Read from the room and not from the day, so a room that is still open when the day changes keeps
// its formation. It has to be set before anything asks for a place.
std::int64_t formationOf(const Room& room) { return room.About.As<Data::Table>().Find("Formation")->Whole(); }
std::int64_t placeOf(const RoomMember& member) {
    const Data* const place = member.Brings.Find("PosNum");
    // 0 is no place at all. A member who has just entered and brought nothing yet therefore takes
    // none from himself in freePlaceFor().
    return place ? place->Whole() : 0;
}
bool isTaken(const Room& room, std::int64_t place) { return std::ranges::find(room.Members, place, placeOf) != room.Members.end(); }

bool usesItem(const RoomMember& member) {
    const Data* const item = member.Brings.Find("Item");
    return item && item->Truth();
}

// The column of MasterCard that says how well a card plays there: "GOOD", "NORMAL" or "NONE".
std::string aptitudeAt(const content::Rows& formation, std::int64_t place) {
    return "pos_apt_" + engine::ToLower(formation.Text("pos" + std::to_string(place) + "_role"));
}
int worthAt(const content::Rows& card, const content::Rows& formation, std::int64_t place) {
    const std::string aptitude = card.Text(aptitudeAt(formation, place));
    // 2 for a good place, 1 for a normal one, 0 for any other.
    return aptitude == "GOOD" ? 2 : aptitude == "NORMAL";
}

// Of several that suit the card as well, the first. Whom no free place suits stands in goal only if that is all there is.
std::int64_t freePlaceFor(const Room& room, const content::Rows& card) {
    const auto formation = FindRow("MasterFormation", "id", formationOf(room));
    // Starting from -1 lets even a place of worth 0 be taken, and the strict comparison keeps the
    // first of equals. If every place is taken, the result is 0.
    std::pair<int, std::int64_t> best{-1, 0};
    for (std::int64_t no = 1; no <= PLACES; ++no) {
        // 1 to 10 become 2 to 11, and 11 becomes 1.
        const std::int64_t place = no % PLACES + 1;        // the goal comes last
        if (const int worth = worthAt(card, formation, place); worth > best.first && !isTaken(room, place)) best = {worth, place};
    }
    return best.second;
}

// The card must play well somewhere in today's formation, whether or not that place is still free.
// It may therefore end up in a place that doesn't suit it.
Value playingCard(const Call& call, std::uint64_t userCardId) {
    const Value card = CardOf(call, userCardId);
    const auto master = MasterOf(card), formation = FindRow("MasterFormation", "id", TodaysFormation(call.Now));
    for (std::int64_t place = 1; place <= PLACES; ++place) if (worthAt(master, formation, place) == 2) return card;
    throw Refusal();
}

// Several of them may be of one club.
Data::Table ownerOf(const Value& user) {
    return {{"UserId", user["UserId"].Number()}, {"TeamName", user["UserName"].Text()}, {"ShortTeamName", user["UserName"].Text()}};
}

// There is no "Item" in it, so whoever replaces a member's Brings with this has to put that back,
// as ChangeCard() does.
Data::Table bring(const Call& call, std::int64_t place, const Value& card) { return {{"PosNum", place}, {"Card", card.Table()}, {"User", ownerOf(call.User)}}; }

// Somebody who plays well there. Higher levels have better players, and a harder match has those who are trained for it.
Data::Table drawnCard(const Room& room, std::int64_t place, std::uint64_t subject, int level) {
    constexpr int LEVELS_FOR_ONE = 6;
    const std::string aptitude = aptitudeAt(FindRow("MasterFormation", "id", formationOf(room)), place);
    const Data* const asked = room.About.As<Data::Table>().Find("CardLevel");
    const std::int64_t least = asked ? asked->Whole() : 1;
    struct Suited { std::int64_t highest, id; };
    std::vector<Suited> suited;
    for (auto row = Table("MasterCard"); row.Next();)
        if (row.Text(aptitude) == "GOOD" && !row.Number("is_glory")) suited.push_back({std::int64_t(RarityOf(row).Number("max_card_level")), std::int64_t(row.Number("id"))});
    // One above the level asked for, unless no card reaches that: for 50 it takes cards that can
    // get to 51 or more, but if the best one ends at 50, those with 50.
    const std::int64_t wanted = std::min(least + 1, std::ranges::max(suited, {}, &Suited::highest).highest);
    std::erase_if(suited, [wanted](auto& card) { return card.highest < wanted; });
    const Suited card = suited.at(Drawn(subject, 31, suited.size()));
    // A level of 30 gives 1 + 30 / 6 = 6, and a room that asks for 40 raises that to 40. The lower
    // bound is itself limited by the card's highest level, because std::clamp needs bounds in
    // order.
    return {{"CardId", card.id}, {"Level", std::clamp<std::int64_t>(1 + level / LEVELS_FOR_ONE, std::min(least, card.highest), card.highest)}, {"SpSkill1Lv", 1},
            {"EpLevel", std::int64_t(Drawn(subject, 32, 3))}};
}

// Every third of them has an item to use.
Data::Table bringOther(const Call& call, const Room& room, std::uint64_t id) {
    std::vector<std::int64_t> free;
    for (std::int64_t place = 1; place <= PLACES; ++place) if (!isTaken(room, place)) free.push_back(place);
    const OtherUser user = FindOtherUser(id, call.Now);
    // The other way round than for players: first one of the free places is drawn, then a card
    // that is good there.
    const std::int64_t place = free.at(Drawn(id, room.Seed, free.size()));
    return {{"PosNum", place}, {"Card", drawnCard(room, place, id, user.Level)}, {"Item", Drawn(id, room.Seed + 1, 3) == 0},
            {"User", Data::Table{{"UserId", std::int64_t(id)}, {"TeamName", user.Name}, {"ShortTeamName", user.Name}}}};
}

}    // namespace

std::int64_t TodaysFormation(engine::DateTime now) {
    constexpr std::uint64_t ORDINARY = 4;                  // from the first on
    // Depends on the day alone, so everybody has the same formation from 1 to 4 all day.
    return std::int64_t(1 + Drawn(11, std::uint64_t(DayOf(now)), ORDINARY));
}

Room& OpenForCards(const Call& call, const std::string& mode, std::uint64_t userCardId) {
    // Before the room is opened, so that a refused card leaves no empty room behind.
    const Value card = playingCard(call, userCardId);
    Room& room = call.Server.Rooms.Open(call, mode, PLACES, IdOf(call), {});
    // freePlaceFor() reads the formation from the room, so it must be there first.
    Value(room.About)["Formation"] = TodaysFormation(call.Now);
    room.Members[0].Brings = bring(call, freePlaceFor(room, MasterOf(card)), card);
    return room;
}

Room& OpenForCards(const Call& call, const std::string& mode, OtherUser host) {
    Room& room = call.Server.Rooms.Open(call, mode, PLACES, host.Id, {});
    Value(room.About)["Formation"] = TodaysFormation(call.Now);
    // This needs the formation as well, since it decides which cards suit the drawn place.
    room.Members[0].Brings = bringOther(call, room, host.Id);
    return room;
}

bool EnterWithCard(const Call& call, Room& room, std::uint64_t userCardId) {
    // A card that doesn't suit is refused before its owner has entered. The result is false if the
    // room doesn't let him in.
    const Value card = playingCard(call, userCardId);
    RoomMember* const member = call.Server.Rooms.Enter(call, room, {});
    if (member) member->Brings = bring(call, freePlaceFor(room, MasterOf(card)), card);
    return member;
}

void UseItem(const Call& call, Room& room, bool isUsed) {
    if (RoomMember* const member = room.Find(IdOf(call))) member->Brings["Item"] = isUsed;
}

std::int64_t ItemsIn(const Room& room) { return std::ranges::count_if(room.Members, usesItem); }

// He keeps his place, so a new card has to be at least normal there. The card he already has is
// accepted anyway, as it may have been put where it doesn't suit, and bringing it again takes over
// what has changed in it.
bool ChangeCard(const Call& call, Room& room, std::uint64_t userCardId) {
    RoomMember* const member = room.Find(IdOf(call));
    const Value card = call.User["Cards"][userCardId];
    if (!member || !card.Exists()) return false;
    const std::int64_t place = placeOf(*member);
    Data brought = *member->Brings.Find("Card");
    const bool isSame = Value(brought)["UserCardId"].Number() == std::int64_t(userCardId);
    if (!isSame && !worthAt(MasterOf(card), FindRow("MasterFormation", "id", formationOf(room)), place)) return false;
    // Asked before Brings is replaced, which would lose the answer.
    const bool isUsed = usesItem(*member);
    member->Brings = bring(call, place, card);
    UseItem(call, room, isUsed);
    return true;
}

void LetOthersBringCards(const Call& call, Room& room, double seconds) {
    call.Server.Rooms.LetOthersCome(call, room, seconds, [&](std::uint64_t user) { return bringOther(call, room, user); });
}

void TellRoomInfo(const Call& call, const std::string& mode, const Value& answer) {
    const Room* const room = call.Server.Rooms.Find(call, mode, call.Params["RoomCode"].Text());
    answer["IsRoomLost"] = !room;
    if (room) answer["PosAssignedUsers"] = PlacesOf(*room);
}

// Hosts who are made-up begin once everybody is there.
Room* PollRoom(const Call& call, const std::string& mode, std::size_t fewest, const Value& answer) {
    constexpr double ALONE = 4, BESIDE_OTHERS = 30;        // seconds from one made-up guest to the next; players may want to come first
    Lobby& rooms = call.Server.Rooms;
    Room* const room = rooms.Find(call, mode, call.Params["RoomCode"].Text());
    // Somebody who isn't in the room, or whose room is gone, gets only the failure and no places.
    const bool isIn = room && room->Find(IdOf(call));
    answer["IsMatchingFailed"] = !isIn;
    if (!isIn) return nullptr;
    if (!room->HasBegun) {
        const std::uint64_t host = room->Members[0].User;
        const bool isMadeUp = IsOtherUser(host), isFull = room->Members.size() == room->Places;
        // Before the match may begin, so a card that is sent with the same poll still counts.
        // Without a card in the call there is no IsRequestFailed in the answer.
        if (const auto card = std::uint64_t(call.Params["UserCardId"].Number())) answer["IsRequestFailed"] = !ChangeCard(call, *room, card);
        // A made-up host waits for a full room. A player begins only by his own poll, when he is
        // ready and at least the fewest are there.
        if (isMadeUp ? isFull : host == IdOf(call) && call.Params["IsReady"].Flag() && room->Members.size() >= fewest) rooms.Begin(call, *room);
        else LetOthersBringCards(call, *room, isMadeUp || !call.Server.HasOthersBeside(call) ? ALONE : BESIDE_OTHERS);
    }
    // Built last, so that the answer has the changed card and those who have just come.
    answer["PosAssignedUsers"] = PlacesOf(*room);
    return room;
}

Data::Table PlacesOf(const Room& room) {
    Data::Table places;
    for (const RoomMember& member : room.Members) {
        // A copy, because Value works on data that isn't const and the room is only read here.
        Data brings = member.Brings;
        const Value all(brings), card = all["Card"];
        places[std::to_string(placeOf(member))] = Data::Table{{"PosNum", placeOf(member)}, {"UserId", std::int64_t(member.User)}, {"TeamName", all["User.TeamName"].Text()},
            {"CardId", card["CardId"].Number()}, {"IsKira", card["IsKira"].Flag()}, {"EpLevel", card["EpLevel"].Number()}, {"IsEnabledChanceItem", usesItem(member)}};
    }
    return places;
}

// The first member is the host: both ways of opening a room put him there, and what the list shows
// of him comes from what he brought.
Data::Table RowOf(const Call& call, const Room& room) {
    const OtherUser host = FindUser(call, room.Members[0].User);
    Data brings = room.Members[0].Brings;
    const Value card = Value(brings)["Card"];
    return {{"RoomCode", room.Code}, {"HostUserId", std::int64_t(host.Id)}, {"HostTeamName", Value(brings)["User.TeamName"].Text()}, {"HostCardId", card["CardId"].Number()},
            {"IsHostCardKira", card["IsKira"].Flag()}, {"HostEmblemId", host.Club}, {"HostCountryId", 1}, {"AssignedUserNum", std::int64_t(room.Members.size())}};
}

Data::Table TeamOfCards(const Call& call, const Room& room) {
    constexpr int HELPER_LEVEL = 30;
    Data::Table cards;
    // Helpers take the places that nobody has. The seed with the place added gives each of them a
    // draw of his own, and the same one whenever the team is built again. They have no "User",
    // which is how MatesIn() tells them from people.
    for (std::int64_t place = 1; place <= PLACES; ++place)
        if (!isTaken(room, place)) cards[std::to_string(place)] = Data::Table{{"Card", drawnCard(room, place, room.Seed + std::uint64_t(place), HELPER_LEVEL)}};
    for (const RoomMember& member : room.Members) cards[std::to_string(placeOf(member))] = member.Brings;
    return SharedTeam(call, room.Members[0].User, formationOf(room), placeOf(room.Members[0]), cards);
}

std::vector<std::uint64_t> MatesIn(const Call& call, const Value& team) {
    std::vector<std::uint64_t> mates;
    // Entries without a user give 0 and are left out, as is the caller himself. Made-up mates are
    // in the list.
    for (auto& [place, ignored] : team["Cards"].Table())
        if (const auto mate = std::uint64_t(team["Cards"][place]["User.UserId"].Number()); mate && mate != IdOf(call)) mates.push_back(mate);
    return mates;
}

Data::Table RivalOfCards(const Call& call, std::int64_t npc) {
    Data team = ComputerTeam(call, npc);
    const Value cards = Value(team)["Cards"];
    // Keeps the places 1 to 11, as many as a room has.
    for (auto& [place, ignored] : cards.Table()) if (std::stoll(place) > PLACES) cards[place].Remove();
    return team.As<Data::Table>();
}

CardTeamFigures FiguresOf(const Value& team) {
    CardTeamFigures figures;
    std::int64_t cards = 0;
    for (auto& [place, ignored] : team["Cards"].Table()) {
        const Value entry = team["Cards"][place];
        figures.Users += entry["User.UserId"].Exists();
        figures.Levels += entry["Card.Level"].Number();
        // Counted in hundredths, so that the whole-number average keeps two digits: rarities 3 and
        // 4 give 700 / 2 = 350. Levels are a sum, not an average.
        figures.Rarity += std::int64_t(MasterOf(entry["Card"]).Number("card_rarity_id")) * 100;
        ++cards;
    }
    // A team without cards keeps what it started with and isn't divided by 0.
    if (cards) figures.Rarity /= cards;
    return figures;
}

std::int64_t GradeOf(std::int64_t value, std::int64_t lowest, std::int64_t highest) {
    constexpr auto BEST = std::int64_t(CSDEF::EM::EPP_CALC_GRADE::S_PLUS);
    // A straight line from grade 1 at the lowest value to BEST at the highest, with everything
    // outside held at the ends. The division cuts off, so BEST takes the full highest value. The
    // two bounds must differ, or it divides by 0.
    return std::clamp<std::int64_t>(1 + (value - lowest) * (BEST - 1) / (highest - lowest), 1, BEST);
}

}    // namespace standin
