// A match as the server begins it: the teams of both players, one of whom nobody here knows. It's played to its end.
#include "client/master/MasterDataContainer.h"
#include "client/match/ComputeMatch.h"
#include "client/match/engine/DravoInterface.h"
#include "client/match/engine/MatchAIAnimationDB.h"
#include "client/match/engine/parser/AIParser.h"
#include "client/match/setup/StartInfo.h"
#include "client/workdata/WorkData.h"
#include "engine/data/Json.h"
#include "engine/net/WebRequest.h"
#include "standin/content/MasterTables.h"
#include "standin/content/TableFiles.h"
#include "standin/server/GameServer.h"
#include "tests/fuzz/WaysIn.h"

namespace {

using MatchDataManager::startInfo;

// Master tables and the layouts of their columns are read from here as tsv files, so the working
// directory has to be the project's root.
constexpr char TABLES[] = "content/master";
constexpr int SHORT_MATCH = 10;                        // its row of MasterMatchSetting

// The result is a constant true, there only to initialise the static in useMatch; that way the
// tables are read once per process, however many inputs follow. Tables whose names don't start
// with "Master" are passed over.
bool loadTables() {
    for (const auto& name : content::TableNames(TABLES))
        if (name.starts_with("Master")) Qm::MasterDataContainer::Add({{name, Qm::MasterDataDic::Read(content::MakeTable(content::ReadTable(std::string(TABLES) + "/" + name + ".tsv"), true))}});
    return true;
}

// Serves ComputeMatch as parser and keeps the queue that its own AIParser writes to. The queue is
// declared before the parser because the parser's constructor is given it.
struct Viewer : match::playback::MatchPlaybackManager, match::ai::IAIParser {
    match::playback::aiparser::AIMessageQueue queue;
    match::playback::aiparser::AIParser parser;

    explicit Viewer(float halfMatchTime) : parser(queue, {}, halfMatchTime) {}

    void Parse(match::ai::AIMatchInfo& info) override {
        parser.GetAIMatchResult = GetAIMatchResult;
        parser.Parse(info);
        // The argument is worked out first: Invoke goes through the queue with this viewer, and
        // the time it returns becomes the playback time.
        queue.SetPlaybackTime(queue.Invoke(*this), true);
    }
    void Abort(double) override {}
};

void useMatch(const std::string& reply, World&) {
    [[maybe_unused]] static const bool loaded = loadTables();
    Qm::WorkData::Work::Init();
    Qm::WorkData::Work::Import(Data::Table{{"Result", Data::Table{{"StartMatch", ParseJson(reply)}}}});
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::VS_MODE, .matchId = 1});
    if (!MatchDataManager::SetInfoForStartMatch()) return;
    // Set after SetInfoForStartMatch, so this row has the last word over whatever startInfo held
    // before, and Setup comes later still.
    startInfo.matchSetting = SHORT_MATCH;
    DravoInterface::drvInitData setup;
    setup.Init();
    setup.Setup();
    match::ai::SetActionTimes(setup, nullptr);
    Viewer viewer(setup.match.fHalfMatchTime);
    match::ComputeMatch(setup, startInfo.AIVersion, nullptr, &viewer);
}

// What the server says to a player who starts one.
std::string startMatch() {
    standin::GameServer server({.AreRich = true});
    const standin::Player player = server.AddPlayer();
    std::string session, sender = player.Id;
    // Only the copy in sender loses its dashes, for the front of request_token; user_id is sent
    // with them.
    std::erase(sender, '-');
    const auto send = [&](const std::string& name, Data::Table params) {
        WebRequest request({.url = server.Api() + "/?_cmd_chk=" + name, .body = ToJson(Data::Table{{"command_name", name}, {"ssid", session}, {"user_id", player.Id},
            {"request_token", sender + "20260401120000000"}, {"params", std::move(params)}})});
        request.Wait();
        return *ParseJson(request.Body()).As<Data::Table>().Find("result");
    };
    // The first call goes out with an empty ssid. Since send holds session by reference, the
    // assignment here is enough for the next call to carry the new one.
    session = send("account.SignIn", {{"token", player.Token}}).As<Data::Table>().Find("ssid")->As<std::string>();
    Data reply = send("mode.rtg.StartMatch", {{"StageId", 1}, {"DeckId", 1}, {"SelectSec", 1}, {"UniformSide", 1}});
    // Goes down one level at a time to work.Result.StartMatch. Data(...) copies the member first,
    // because it lives inside the very value that is being replaced. useMatch wraps the text in
    // Result.StartMatch again.
    for (auto member : {"work", "Result", "StartMatch"}) reply = Data(*reply.As<Data::Table>().Find(member));
    return ToJson(reply);
}

const bool ADDED = AddWaysIn({{"match", {useMatch, {}, startMatch}}});

}    // namespace
