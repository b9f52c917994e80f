/*
 * Answers the commands by which a player is created, named and set up, along with a few that only
 * report or note something. A handler takes what was sent from call.Params, keeps it in call.User
 * or call.Notes, and answers through call.Result. Creating a player, renaming one and checking a
 * word share one test for names, so they agree on what is refused. The table at the end ties
 * command names to handlers, and begin puts a new rich player past the first steps by writing the
 * same tutorial state and login day that the commands use.
 */
#include "engine/text/Characters.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

void getMyInfo(Call& call) {
    // One of these notes is enough for IsSuspend, whatever its value. The login day is only
    // compared here and not written, so asking twice on a day gives the same answer.
    constexpr const char* LEFT_OPEN[] = {"Match", "KnackChoice", "GachaChoice", "RoadDraw"};
    call.Result["User.GetMyInfo"] = Data::Table{
        {"IsSuspend", std::ranges::any_of(LEFT_OPEN, [&](auto name) { return call.Notes[name].Exists(); })},
        {"IsDailyLogin", call.Notes["LoginDay"].Number() != DayOf(call.Now)},
        {"IsReceiveMails", call.Notes["NewMails"].Exists()}};
}

// Others read it in a row of their lists: something of it must be seen, and marks that pile up on a letter would run across the screen.
bool isAllowedName(std::string_view name) {
    // The length counts whole characters as engine::Characters splits them, not bytes: 15 kanji
    // take 45 bytes in UTF-8 and still fit.
    constexpr std::size_t MAX_LENGTH = 15, MOST_MARKS = 3;
    // These are searched for anywhere in the name and with their case, which is why one word
    // stands here in both small and capital letters.
    constexpr std::string_view REFUSED[] = {"vmard", "VMARD", "運営", "公式", "ばか", "バカ", "死ね", "idiot", "<", ">"};
    constexpr std::u32string_view UNSEEN = U" \t\n\r\u00A0\u00AD\u115F\u1160\u200B\u200C\u200D\u200E\u200F\u202A\u202B\u202C\u202D\u202E"
                                            U"\u2060\u2800\u3000\u3164\uFE0E\uFE0F\uFEFF\uFFA0";
    const auto characters = engine::Characters(name);
    bool isSeen = false;
    for (std::string_view character : characters) {
        std::size_t seen = 0;
        while (!character.empty()) {
            const auto [letter, length] = engine::FirstCodePoint(character);
            seen += UNSEEN.find(letter) == UNSEEN.npos;
            // The loop ends only because each round takes the code point just read off the front.
            character.remove_prefix(std::size_t(length));
        }
        // A letter with three marks counts 4 and passes, a fourth mark makes 5 and the name is
        // refused. Code points from UNSEEN don't count, so joiners inside a character use up
        // nothing.
        if (seen > 1 + MOST_MARKS) return false;
        // One visible character is enough for the whole name. An empty name never enters the loop,
        // so it's refused as unseen.
        isSeen |= seen > 0;
    }
    return isSeen && characters.size() <= MAX_LENGTH && std::ranges::none_of(REFUSED, [name](auto word) { return name.find(word) != name.npos; });
}

// A value of another kind is an error here. Once it's kept, every command that reads it would fail, and those of others who meet the player.
void nameTeam(Call& call) {
    for (auto name : {"TeamName", "ShortTeamName"}) call.User["Team"][name] = call.Params[name].Text();
    call.User["Team.EmblemId"] = call.Params["EmblemId"].Number();
    for (std::string side : {"Home", "Away"}) {
        // For "Home" and "SocksUniformId", the parameter HomeSocksUniformId goes to SocksUniformId
        // in the team's HomeUniform.
        const Value kit = call.User["Team"][side + "Uniform"];
        for (auto part : {"UniformId", "SocksUniformId", "MainColorId", "SubColorId"})
            kit[part] = call.Params[side + part].Number();
    }
    OpenRoad(call);
}

void createUser(Call& call) {
    // This comes before the first write, so a refused name leaves the user's data untouched.
    if (!isAllowedName(call.Params["UserName"].Text())) throw Refusal();
    nameTeam(call);
    call.User["UserName"] = call.Params["UserName"].Text();
    call.User["Division"] = call.Params["Division"].Number();
    // Decks that the player already has take the chosen emblem as their club. Only existing ids
    // are gone through, so no deck is added.
    for (auto& [id, deck] : call.User["Decks"].Table()) call.User["Decks"][id]["ClubId"] = call.Params["EmblemId"].Number();
    for (auto name : {"GraphicMatch", "GraphicCard", "LanguageVoiceId", "LanguageText"})
        call.User["Option"][name] = call.Params[name].Number();
}

void setUserName(Call& call) {
    const std::string name = call.Params["name"].Text();
    if (!isAllowedName(name)) throw Refusal();
    call.User["UserName"] = name;
}

void setUserTeamName(Call& call) {
    for (auto name : {"TeamName", "ShortTeamName"}) {
        if (!isAllowedName(call.Params[name].Text())) throw Refusal();
        // Text() above has already been asked of this parameter, so it can be stored as it came.
        call.User["Team"][name] = call.Params[name];
    }
}

void setUserCountryId(Call& call) {
    // The row itself isn't used. Number() also makes sure of the kind before the value is stored
    // as it came.
    FindRow("MasterCountry", "id", call.Params["CountryId"].Number());
    call.User["Team.CountryId"] = call.Params["CountryId"];
}

void setOption(Call& call) {
    (void)call.Params["CardLock"].Flag(), (void)call.Params["LanguageText"].Number();      // which are read here, too
    // Whatever else is sent becomes an option under its own name, so a new option needs no change
    // here. The two names left out would otherwise be kept as options.
    for (auto& [name, value] : call.Params.Table())
        if (name != "bundle_build_no" && name != "version") call.User["Option"][name] = value;
}

// A refused word is an ordinary answer here, false, where the commands that store a name throw.
void checkNgWord(Call& call) { call.Result["User.CheckNgWord.IsOk"] = isAllowedName(call.Params["CheckWord"].Text()); }

void setDownloadMethod(Call& call) { call.Notes["DownloadMethod"] = call.Params["selectMethod"]; }
void setTutorialProgress(Call& call) { call.User["TutorialState"] = call.Params["checkPoint"].Number(); }

// Both ways past the tutorial write this, so they must go on sharing it.
constexpr int LAST_STEP = 4;

// Who looks at the game before it's published is past the tutorial.
void createUserForReview(Call& call) {
    nameTeam(call);
    // nameTeam has read TeamName as text before, so it can serve as the user's name unchanged.
    call.User["UserName"] = call.Params["TeamName"];
    call.User["TutorialState"] = LAST_STEP;
}

// The rich are past all that comes before the home screen.
void begin(const Owner& player, bool isRich) {
    if (!isRich) return;
    player.User["TutorialState"] = LAST_STEP;
    // With today noted, getMyInfo reports no daily login until the day changes.
    player.Notes["LoginDay"] = DayOf(player.Now);
}

}    // namespace

const Beginning FIRST_STEPS(begin);

const Commands USER{
    {"user.GetMyInfo", getMyInfo},
    {"user.CreateUser", createUser},
    {"user.SetUserName", setUserName},
    {"user.SetUserTeamName", setUserTeamName},
    {"user.SetUserCountryId", setUserCountryId},
    {"user.SetOption", setOption},
    {"user.CheckNgWord", checkNgWord},
    {"user.SetDownloadMethod", setDownloadMethod},
    {"user.SetTutorialProgress", setTutorialProgress},
    {"debug.user.CreateUserForReview", createUserForReview},
};

}    // namespace standin
