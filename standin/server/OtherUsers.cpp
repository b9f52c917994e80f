#include "standin/server/OtherUsers.h"

#include "client/workdata/enums/League.h"
#include "client/workdata/enums/Tm2.h"
#include "engine/data/Json.h"
#include "engine/text/Format.h"
#include "standin/server/Drawn.h"
#include "standin/server/GameServer.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

constexpr const char* NAMES[] = {"ハルカ", "みなと", "ソラ", "たいよう", "KAZE", "つばめ", "レン", "ひまわり", "アオイ", "まつり",
                                 "NORTH9", "こはく", "リク", "さざなみ", "ユズ", "ほしぞら", "GINGA", "かえで", "ナギ", "あさひ",
                                 "シオン", "ことり", "TOMO", "わかば", "カイト", "ゆきんこ", "ラムネ", "いなずま", "MIRAI", "すばる",
                                 "イブキ", "はやて", "ミモザ", "こだま", "SORA10", "あかつき", "トキワ", "しぶき", "コテツ", "ひなた"};
constexpr const char* FORMS[] = {"{0}", "{0}FC", "監督{0}", "{0}イレブン", "チーム{0}"};
constexpr int CLUBS = 20, FIRST_BADGE = 1000;

}    // namespace

// Most were here today, some for weeks no more.
engine::DateTime OtherUserSeen(std::uint64_t id, engine::DateTime now) {
    constexpr double MINUTE = 60, HOUR = 3600, DAY = 86'400;
    switch (Drawn(id, 1, 4)) {
    case 0: return now.AddSeconds(-MINUTE * double(1 + Drawn(id, 2, 59)));
    case 1: case 2: return now.AddSeconds(-HOUR * double(1 + Drawn(id, 2, 23)));
    default: return now.AddSeconds(-DAY * double(1 + Drawn(id, 2, 40)));
    }
}

std::string NameOfOtherUser(std::uint64_t id) {
    const std::uint64_t index = id - OtherUser::FIRST_ID;
    return engine::Format(FORMS[index / std::size(NAMES)], NAMES[index % std::size(NAMES)]);
}

bool IsOtherUser(std::uint64_t id) { return id >= OtherUser::FIRST_ID && id < OtherUser::FIRST_ID + OtherUser::COUNT; }

OtherUser FindOtherUser(std::uint64_t id, engine::DateTime now) {
    if (!IsOtherUser(id)) throw Refusal();
    const int club = int(1 + Drawn(id, 3, CLUBS)), level = int(3 + Drawn(id, 4, 120));
    const auto card = engine::ParseJson(FindRow("MasterNpc", "id", club).Text("pos" + std::to_string(1 + Drawn(id, 5, 11)) + "_npc_card_params_js"));
    return {.Id = id,
            .Name = NameOfOtherUser(id),
            .Level = level,
            .Club = club,
            .Badge = Drawn(id, 6, 3) ? int(FIRST_BADGE + Drawn(id, 7, 30)) : 0,
            .Division = int(CSDEF::LEAGUE::DIV::DIV8) + level / 18,
            .Supporters = int(Drawn(id, 8, 150)),
            .MainCard = card.As<Data::Table>().Find("CardId")->Whole(),
            .IsKira = Drawn(id, 9, 4) == 0,
            .LastTournamentRank = Drawn(id, 10, 5) ? 0 : int(1 + Drawn(id, 11, 900)),
            .LastSeen = OtherUserSeen(id, now)};
}

Player* FindPlayer(const Call& call, std::uint64_t id) { return id < OtherUser::FIRST_ID ? call.Server.Players.Find(PlayerId(int(id))) : nullptr; }

// His main card is that of the captain.
OtherUser FindUser(const Call& call, std::uint64_t id) {
    Player* const player = FindPlayer(call, id);
    if (!player) return FindOtherUser(id, call.Now);
    const Value user = Value(player->Work)["User"], deck = user["Decks"][std::uint64_t(user["CurrentDeckId"].Number())];
    const Value card = user["Cards"][std::uint64_t(deck["Pos" + std::to_string(deck["CpPosIndex"].Number()) + "UserCardId"].Number())];
    const Value seen = Value(player->Notes)["LastSeen"];
    return {.Id = id,
            .Name = user["UserName"].Text(),
            .Level = int(user["Level"].Number()),
            .Club = int(user["Team.EmblemId"].Number()),
            .Badge = int(user["Team.BadgeId"].Number()),
            .Division = int(CSDEF::LEAGUE::DIV::DIV8),
            .Supporters = int(Value(player->Work)["Mode.Supporter.SupporterUserIds"].Table().size()),
            .MainCard = card["CardId"].Number(),
            .IsKira = card["IsKira"].Flag(),
            .LastSeen = engine::DateTime::Parse((seen.Exists() ? seen : user["CreatedAt"]).Text())};
}

Data::Table OtherUser::Work() const {
    Data::Table work{{"UserId", std::int64_t(Id)}, {"UserName", Name}, {"TeamName", Name}, {"ShortTeamName", Name}, {"UserLevel", Level}, {"EmblemId", Club},
                     {"BadgeId", Badge}, {"CountryId", 1}, {"Division", 1}, {"LeagueDivision", Division}, {"SupporterNum", Supporters},
                     {"LastLoginDt", LastSeen.ToText()}, {"LastMatchDt", LastSeen.ToText()}, {"MainCard", Data::Table{{"CardId", MainCard}, {"IsKira", IsKira}}}};
    if (!LastTournamentRank) return work;
    return Merged(std::move(work), {{"LastTmId", 1}, {"LastTmNo", 1}, {"LastTmRank", LastTournamentRank}, {"LastTmStage", int(CSDEF::TM2::STAGE::FINAL)}});
}

}    // namespace standin
