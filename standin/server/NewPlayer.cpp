#include "standin/server/NewPlayer.h"

#include "client/workdata/enums/Deck.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

constexpr int CARDS = 30, FIRST_CARD_ID = 1001, DECK_CARDS = 18, FORMATION_ID = 1, CLUB_ID = 1;

Data::Table kit(int main, int sub) {
    return {{"UniformId", 1}, {"SocksUniformId", 101}, {"MainColorId", main}, {"SubColorId", sub}};
}

constexpr char START[] = "2018-01-01 03:00:00", END[] = "2038-01-01 03:00:00";

Data::Table event(int id, bool isForSupporters = false) {
    return {{"EventId", id}, {"BannerNo", id}, {"EventStartDt", START}, {"EventResultStartDt", END}, {"EventEndDt", END},
            {"MissionBannerNo", id}, {"IsClubSupporters", isForSupporters}};
}

// All that the tables have. Every other one is done already, so that there is something to collect.
void addMissions(const Value& missions, engine::DateTime now) {
    constexpr std::int64_t WEEK = 7;                       // the earliest date is a Monday
    for (auto step = Table("MasterMissionNorma"); step.Next();) {
        const auto id = std::int64_t(step.Number("mission_id")), goal = std::int64_t(step.Number("norma_value"));
        if (step.Number("norma_no") == 1)
            missions["Missions"][std::uint64_t(id)] = Data::Table{{"MissionId", id}, {"NormaNo", 1}, {"Progress", id % 2 ? goal : goal / 2}};
    }
    const std::int64_t monday = (DayOf(now) / WEEK + 1) * WEEK;
    missions["WeeklyEndDt"] = engine::DateTime(monday * engine::DateTime::DAY + 3 * 3600 * engine::DateTime::SECOND).ToText();
    missions["EventSchedule"] = Data::Table{{"1", event(1)}, {"2", event(2, true)}};
    missions["EventSchedule.1.PickupMissions"] = Data::Table{{"1", Data::Table{{"Index", 1}, {"MissionId", 8}, {"RewardCat1", int(CATE::MONEY)}}}};
}

}    // namespace

Data NewPlayer(int number, engine::DateTime now) {
    Data work = Data::Table();
    const Value user = Value(work)["User"];
    const std::string date = now.ToText();
    user = Data::Table{
        {"UserId", number}, {"UserName", "監督"}, {"Level", 10}, {"Exp", 4500}, {"Division", 1}, {"Money", 50000},
        {"RarePt", 100}, {"Pb", 300}, {"PaidPb", 0}, {"GachaTicket", 3}, {"CardMax", 200}, {"CardExtensionMax", 400},
        {"CurrentDeckId", 1}, {"GpLastUpdated", 30}, {"GpMax", 60}, {"GpLastUpdatedDt", date}, {"BpLastUpdated", 5},
        {"BpMax", 5}, {"BpLastUpdatedDt", date}, {"RegistCountry", "JP"}, {"CreatedAt", date}};
    user["Team"] = Data::Table{{"TeamName", "FCブレンロ"}, {"ShortTeamName", "BRN"}, {"EmblemId", CLUB_ID},
                               {"CountryId", 1}, {"HomeUniform", kit(1, 2)}, {"AwayUniform", kit(2, 1)}};
    user["Option"] = Data::Table{
        {"PushGp", true}, {"PushBp", true}, {"PushMatch", true}, {"PushTm", true}, {"PushEvent", true},
        {"PushLeague", true}, {"PushOther", true}, {"SoundBgmVolume", 50}, {"SoundSystemVolume", 50},
        {"SoundStadiumVolume", 50}, {"SoundVoiceVolume", 50}, {"LanguageText", 1}, {"LanguageVoiceId", 1}};
    for (auto list : {"FormationIds", "UniformIds", "EmblemIds", "StampIds"})
        for (std::uint64_t id = 1; id <= 3; ++id) user[list][id]["Id"] = id;
    user["Formations"][FORMATION_ID] = Data::Table{{"FormationId", FORMATION_ID}, {"CreatedDt", date}};

    const auto userCardId = [number](int index) { return std::uint64_t(number) * 1000 + std::uint64_t(index); };
    for (int index = 1; index <= CARDS; ++index)
        user["Cards"][userCardId(index)] = NewCard(userCardId(index), FIRST_CARD_ID + index - 1, now);

    using CSDEF::DECK::ID, CSDEF::DECK::CAT;
    for (int id = int(ID::NORMAL_1); id <= int(ID::LEAGUE_2); ++id) {
        const CAT category = id < int(ID::LEAGUE_1) ? CAT::NORMAL : id == int(ID::LEAGUE_1) ? CAT::LEAGUE_1 : CAT::LEAGUE_2;
        user["Decks"][std::uint64_t(id)] = Data::Table{
            {"DeckId", id}, {"DeckCat", int(category)}, {"DeckName", "デッキ" + std::to_string(id)}, {"ClubId", CLUB_ID},
            {"FormationId", FORMATION_ID}, {"CpPosIndex", 1}, {"FkPosIndex", 1}, {"CkPosIndex", 1}, {"PkPosIndex", 1}};
    }
    for (int position = 1; position <= DECK_CARDS; ++position)
        user["Decks.1"]["Pos" + std::to_string(position) + "UserCardId"] = userCardId(position);

    // Category 1 recovers, category 3 trains cards.
    constexpr std::uint64_t ITEMS[][3]{{1, 1, 5}, {1, 2, 5}, {3, 1, 20}, {3, 2, 10}};
    for (auto [category, item, amount] : ITEMS)
        user["Items"][category][item] =
            Data::Table{{"ItemCatId", int(category)}, {"ItemId", int(item)}, {"ItemNum", int(amount)}};
    addMissions(user["Mission"], now);
    return work;
}

}    // namespace standin
