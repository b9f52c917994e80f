#include "standin/server/NewPlayer.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"

#include <algorithm>

namespace standin {

namespace {

void getMyInfo(Call& call) {
    call.Result["User.GetMyInfo"] = Data::Table{
        {"IsSuspend", false}, {"IsDailyLogin", call.Notes["LoginDay"].Number() != DayOf(call.Now)},
        {"IsReceiveMails", call.Notes["HasNewMails"].Flag()}};
}

void doDailyLogin(Call& call) {
    if (call.Notes["LoginDay"].Number() == DayOf(call.Now)) return;
    call.Notes["LoginDay"] = DayOf(call.Now);
    call.User["LoginBonus.LoginBonusId"] = 1;
    call.User["LoginBonus.LoginCnt"] += 1;
    Give(call, ReadReward(FindRow("MasterReward", "id", 1)));
}

void createUser(Call& call) {
    for (auto name : {"TeamName", "ShortTeamName", "EmblemId"}) call.User["Team"][name] = call.Params[name];
    for (std::string side : {"Home", "Away"}) {
        const Value kit = call.User["Team"][side + "Uniform"];
        for (auto part : {"UniformId", "SocksUniformId", "MainColorId", "SubColorId"})
            kit[part] = call.Params[side + part];
    }
    for (auto name : {"UserName", "Division"}) call.User[name] = call.Params[name];
    for (auto name : {"GraphicMatch", "GraphicCard", "LanguageVoiceId", "LanguageText"})
        call.User["Option"][name] = call.Params[name];
}

void setOption(Call& call) {
    for (auto& [name, value] : call.Params.Table())
        if (name != "bundle_build_no" && name != "version") call.User["Option"][name] = value;
}

void checkNgWord(Call& call) { call.Result["User.CheckNgWord.IsOk"] = !call.Params["CheckWord"].Text().empty(); }

void resetExpiredEventDeck(Call& call) {
    for (auto id : call.Params["DeckIds"].Numbers()) call.User["Decks"][id].Remove();
}

// Eleven cards and up to seven for the bench, all of them the player's own and none of them twice.
void setDeck(Call& call) {
    constexpr std::size_t PLACES = 18;
    const Value deck = call.User["Decks"][std::uint64_t(call.Params["DeckId"].Number())];
    auto cards = call.Params["PosUserCardIds"].Numbers();
    if (!deck.Exists() || cards.size() > PLACES) throw Refusal();
    for (auto id : cards)
        if (id && (!call.User["Cards"][id].Exists() || std::ranges::count(cards, id) > 1)) throw Refusal();
    cards.resize(PLACES);
    for (std::size_t place = 0; place < PLACES; ++place) deck["Pos" + std::to_string(place + 1) + "UserCardId"] = cards[place];
    for (auto name : {"FormationId", "ChPlanBtl", "ChPlanAgg", "CpPosIndex", "FkPosIndex", "CkPosIndex", "PkPosIndex"})
        deck[name] = call.Params[name];
    if (call.Params["ClubId"].Number()) deck["ClubId"] = call.Params["ClubId"];
}

void setDownloadMethod(Call& call) { call.Notes["DownloadMethod"] = call.Params["selectMethod"]; }
void setTutorialProgress(Call& call) { call.User["TutorialState"] = call.Params["checkPoint"]; }

// The rich are past all that comes before the home screen.
void begin(const Owner& player, bool isRich) {
    constexpr int LAST_STEP = 4;
    if (!isRich) return;
    player.User["TutorialState"] = LAST_STEP;
    player.Notes["LoginDay"] = DayOf(player.Now);
}

}    // namespace

const Beginning FIRST_STEPS(begin);

const Commands USER{
    {"user.GetMyInfo", getMyInfo},
    {"user.DoDailyLogin", doDailyLogin},
    {"user.CreateUser", createUser},
    {"user.SetOption", setOption},
    {"user.CheckNgWord", checkNgWord},
    {"user.ResetExpiredEventDeck", resetExpiredEventDeck},
    {"user.SetDeck", setDeck},
    {"user.SetDownloadMethod", setDownloadMethod},
    {"user.SetTutorialProgress", setTutorialProgress},
};

}    // namespace standin
