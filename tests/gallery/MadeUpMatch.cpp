/*
 * Builds the data of a match from fixed values: two users, a card for each place in both teams,
 * and the teams, which refer to the cards by CardID and to the users by UserID. Optimize() is
 * called last, when all lists are filled.
 */
#include "tests/gallery/MadeUpMatch.h"

#include "engine/asset/Resources.h"
#include "engine/render/Sprite.h"

using namespace match;
using namespace match::data;

std::shared_ptr<MatchData> MadeUpMatch() {
    const auto data = std::make_shared<MatchData>();
    data->UserID = UserID(1);
    data->AccountData = {{UserID(1), "あおい", {}}, {UserID(2), "ミナト", {}}};
    const char* const teams[]{"青葉港", "紅ヶ丘"};
    const char* const names[]{"錨谷", "砂走", "鷹城", "ヴァイス", "泉", "月野", "灯台", "緋村崎", "青井 陸"};
    using enum CSDEF::CARD::ROLE;
    const CSDEF::CARD::ROLE roles[]{GK, CB, CB, LSB, RSB, DMF, CMF, CMF, LWG, ST, RWG};
    for (int i = 0; i < defines::SIDE_NUM * defines::MEMBER_NUM; ++i) {
        const auto id = PlayerID::OfIndex(i);
        // 4 and 9 have no common factor, so nine players in a row get nine different names: i = 0
        // takes names[8], i = 1 takes names[3].
        const std::string name = names[(i * 4 + 8) % 9];
        const auto card = std::make_shared<MatchCardData>(MatchCardData{.ID = CardID(i + 1), .PlayerName = name, .PlayerShortName = name, .UniformNumber = id.No + 1, .Grade = 5});
        data->CardData.push_back(card);
        auto& team = data->TeamsData[std::size_t(id.Side)];
        team.TeamName = teams[int(id.Side)];
        team.Emblem1 = Resources::Load<Sprite>("ui/ball");
        team.PlayersData.push_back({.UserID = UserID(1 + int(id.Side)), .CardID = card->ID, .Position = roles[id.No % 11]});
    }
    data->Optimize();
    return data;
}
