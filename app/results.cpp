// Computes matches for the stand-in server, which has no match AI. Each line that it reads is the work data of a client that is told to
// start a match. After an empty one it says for each of them in a line what came of it, in any order, ends with an empty line, too, and waits
// for the next ones.
#include "client/master/MasterDataContainer.h"
#include "client/match/setup/ComputeResult.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/asset/Pack.h"
#include "engine/asset/Resources.h"
#include "engine/data/Json.h"
#include "engine/object/Log.h"
#include "standin/server/MatchResults.h"

#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <iostream>
#include <thread>

using namespace engine;

namespace {

void loadTables() {
    for (auto& file : std::filesystem::directory_iterator(Resources::Folder() / "bundles/Android_Master/qm/masterdata")) {
        const auto pack = Pack::Open(file.path());
        for (auto& name : pack->AssetNames()) Qm::MasterDataContainer::Add({{name, pack->Load<Qm::MasterDataDic>(name)}});
    }
}

std::optional<standin::MatchResult> compute(const std::string& work, const match::ai::MatchAIAnimationDB& motions) {
    using Qm::WorkData::Work;
    Work::Import(ParseJson(work));
    const auto computed = MatchDataManager::ComputeResult(Work::Result().StartMatch(), motions);
    if (!computed) return std::nullopt;
    standin::MatchResult result;
    for (std::size_t side = 0; side < result.Teams.size(); ++side) {
        auto& [stats, players, scorers] = computed->teamResultInfo[side];
        auto& team = result.Teams[side] = {.Goals = stats.uScore, .ShootOut = stats.uPKMatchScore, .Ep = int(stats.uExcitement), .Strength = int(computed->paramTotals[side])};
        for (auto& player : players) team.Footballers.push_back({player.score, player.stats.uAssist, int(player.stats.uExcitement)});
    }
    return result;
}

// Each process has a match AI of its own.
void answer(const std::vector<std::string>& matches, const match::ai::MatchAIAnimationDB& motions) {
    const auto say = [](const std::string& line) { return write(STDOUT_FILENO, line.data(), line.size()) == ssize_t(line.size()); };
    const std::size_t workers = std::min<std::size_t>(matches.size(), std::max(1u, std::thread::hardware_concurrency()));
    for (std::size_t first = 0; first < workers; ++first) {
        if (fork()) continue;
        for (std::size_t no = first; no < matches.size(); no += workers) {
            auto result = compute(matches[no], motions);
            if (!result) continue;
            result->No = no;
            if (!say(ToJson(Write(*result)) + '\n')) _exit(1);
        }
        _exit(0);
    }
    while (wait(nullptr) > 0) {}
    say("\n");
}

}    // namespace

int main() try {
    Log = [](std::string_view line) { if (LoggedSeverity() != Severity::MESSAGE) std::cerr << line << '\n'; };
    std::ios::sync_with_stdio(false);
    loadTables();
    const auto motions = Pack::Open(Resources::Folder() / "bundles/Android/qm/ma/mama")->Load<match::ai::MatchAIAnimationDB>("AnimDB");
    std::vector<std::string> matches;
    for (std::string line; std::getline(std::cin, line);) {
        if (line.empty()) answer(std::exchange(matches, {}), *motions);
        else matches.push_back(std::move(line));
    }
    return 0;
} catch (const std::exception& error) {
    std::cerr << "vmard-results: " << error.what() << '\n';
    return 2;
}
