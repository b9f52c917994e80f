/*
 * Turns the setup of a match into JSON for the report, and turns such reports from the server back
 * into setups that can be computed again. DebugMatchData is the form in between for both
 * directions: WriteSetup fills it from a drvInitData, and ReadMatches lays it over the dummy data
 * of the match AI. AskForMatches wraps the reading in sign-in, request and error handling, and
 * ComputeAgain runs a setup in the background.
 */
#include "client/tools/simulators/RecordedMatch.h"

#include "client/match/setup/StartInfo.h"
#include "client/tools/SignIn.h"
#include "client/tools/matchviewer/Dumps.h"
#include "engine/data/Json.h"
#include "engine/device/Device.h"
#include "engine/routine/Background.h"

namespace tools {

using namespace DravoInterface;

namespace {

// What the server gets as StartMatchConf. The last line is what the match AI is told besides.
struct DebugMatchData {
    Match match;
    std::vector<CardPlayer> aCardPlayer;
    std::vector<Formation> aFormation;
    std::vector<Action> aAction;
    Debug debug;
    bool isUserHome = false;
    std::string deviceModel, osver, revision;
    std::uint32_t aiVersion = 0;
    std::uint16_t aiAssertCnt = 0;
    AIVersion versions;
    Ball ball;
    std::vector<std::vector<Knack>> aAdditionalKnack;  // of each player, as many as he has
    std::optional<std::string> jsonText;
    // Write and Read both go by this list: a member that isn't in it is neither stored nor
    // restored.
    RECORD(match, aCardPlayer, aFormation, aAction, debug, isUserHome, deviceModel, osver, revision, aiVersion, aiAssertCnt, versions, ball,
           aAdditionalKnack, jsonText)
};

auto listOf(const auto& values) { return std::vector(values.begin(), values.end()); }

// A shorter list replaces just the front, and the rest of values stays as it was. A longer one
// throws before anything is copied, since the target can't grow.
void put(auto& values, const auto& list) {
    if (list.size() > values.size()) throw std::length_error("a recorded match has too many of a kind");
    std::ranges::copy(list, values.begin());
}

// The match AI has defaults for what an older record doesn't tell.
void apply(const DebugMatchData& data, drvInitData& setup) {
    // These are overwritten whether the record had them or not, so a default that must survive has
    // to be in data before it is read.
    setup.match = data.match, setup.debug = data.debug, setup.aiVersion = data.versions, setup.ball = data.ball, setup.jsonText = data.jsonText;
    put(setup.aCardPlayer, data.aCardPlayer);
    put(setup.aFormation, data.aFormation);
    put(setup.aAction, data.aAction);
    if (data.aAdditionalKnack.size() > setup.aAdditionalKnack.size()) throw std::length_error("a recorded match has too many players");
    for (std::size_t player = 0; player < data.aAdditionalKnack.size(); ++player) put(setup.aAdditionalKnack[player].aKnack, data.aAdditionalKnack[player]);
}

// Once only: a later report may be of a match that was interrupted, and isn't computed again.
std::string played() {
    const auto setup = std::exchange(match_viewer::Dumps::Played, nullptr);
    return setup ? WriteSetup(*setup, MatchDataManager::startInfo.isHome) : "";
}
// Start-up code needs a variable to hang on: initializing this one puts played into the hook
// before any match can ask for it. The value itself isn't used.
[[maybe_unused]] const bool JOINED = MatchDataManager::GetDebugMatchDataJson = played;

}    // namespace

std::string WriteSetup(const drvInitData& setup, bool isUserHome) {
    DebugMatchData data{.match = setup.match, .aCardPlayer = listOf(setup.aCardPlayer), .aFormation = listOf(setup.aFormation),
                        .aAction = listOf(setup.aAction), .debug = setup.debug, .isUserHome = isUserHome, .deviceModel = Device::Model(),
                        .osver = Device::System(), .revision = Device::APP_VERSION, .aiVersion = setup.aiVersion.uAIVer, .versions = setup.aiVersion,
                        .ball = setup.ball, .jsonText = setup.jsonText};
    for (auto& player : setup.aAdditionalKnack) {
        // Unused places have a negative nID. They are dropped from the end alone, so that the
        // others keep their positions: 5, -1, 7, -1, -1 is stored as 5, -1, 7.
        auto knacks = listOf(player.aKnack);
        while (!knacks.empty() && knacks.back().nID < 0) knacks.pop_back();
        data.aAdditionalKnack.push_back(std::move(knacks));
    }
    return ToJson(Write(data));
}

std::vector<RecordedMatch> ReadMatches(const Qm::Net::CommandResult& reply, int most) {
    std::vector<RecordedMatch> matches;
    for (int i = 0; reply.Result() && i < most; ++i) {
        const Data* entry = reply.Result()->Find(std::to_string(i));
        // A number that is missing is passed over and doesn't end the search: with "0" and "2" in
        // the reply, both are read.
        if (!entry) continue;
        const auto member = [&](const char* name) -> const Data& {
            if (const Data* found = entry->As<Data::Table>().Find(name)) return *found;
            throw std::invalid_argument(std::string("a recorded match has no ") + name);
        };
        RecordedMatch& match = matches.emplace_back();
        DebugMatchData data;
        // The ball of the dummy data goes into data first, because apply copies data.ball in any
        // case. A record without a ball thus keeps the default.
        data.ball = (match.setup = drvInitData::GetDummyData()).ball;
        // The member is a string that holds JSON of its own, so it needs a second parse;
        // BattleResult is the same.
        Read(data, ParseJson(member("StartMatchConf").As<std::string>()));
        apply(data, match.setup);
        match.aiVersion = data.aiVersion;
        match.isUserHome = data.isUserHome;
        Read(match.report, ParseJson(member("BattleResult").As<std::string>()));
        Read(match.userId, member("UserId"));
        Read(match.category, member("MatchCategoryId"));
        Read(match.logId, member("LogId"));
    }
    return matches;
}

Answer<RecordedMatches> AskForMatches(Qm::Net::RequestData request, int most) {
    RecordedMatches answer;
    if (!co_await EnsureSignedIn()) co_return answer;
    const Qm::Net::CommandResult reply = co_await Qm::Net::Request(std::move(request));
    if (reply.HasError) co_return answer;
    // Set before the reading, so that a reply that can't be read differs from none at all.
    answer.hasAnswer = true;
    try {
        // ReadMatches returns the whole list or throws, so one bad entry leaves matches empty.
        answer.matches = ReadMatches(reply, most);
    } catch (const std::exception& error) {
        Log(error.what());
        answer.isReadable = false;
    }
    co_return answer;
}

// The version is passed apart from the match, so a caller may choose another than the recorded
// one. The setup is moved into the lambda, which then needs nothing of the caller's on the other
// thread.
Answer<std::optional<match::ComputedMatch>> ComputeAgain(RecordedMatch match, std::uint32_t aiVersion) {
    co_return co_await InBackground([setup = std::move(match.setup), aiVersion] { return match::ComputeMatch(setup, aiVersion, nullptr); });
}

}    // namespace tools
