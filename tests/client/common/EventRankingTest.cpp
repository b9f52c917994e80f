// A ranking is what the latest reply says of it, whichever mode it comes from.
#include "client/common/events/EventRanking.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Rs.h"
#include "engine/data/Json.h"

using namespace Qm::WorkData;
using EventCommon::Ranking;
namespace Reply = Qm::WorkData::Result::Mode;

namespace {

// Checks that rankings from four kinds of reply come out alike. rankingOf fills a reply with
// entries in the mode's own form, loads it, and writes the result through told as one line of text
// to compare. A team reads as rank, name and points, so 1T110 is rank 1, team T1 and 10 points; an
// exclamation mark stands for the player and a dash for nobody.
std::string told(const std::optional<EventCommon::RankingTeam>& team) {
    return team ? std::to_string(team->rank) + team->name + std::to_string(team->point) + (team->isSelf ? "!" : "") : "-";
}

template <class T> std::string rankingOf(std::string json, const std::string& entry) {
    // Each mark becomes a copy of the entry with # replaced by the mark's digit. The searches end
    // because the inserted text holds no further mark or #.
    for (const char* mark : {"$1", "$2", "$3"})        // with the user's id, name, rank and points
        for (auto at = json.find(mark); at != std::string::npos; at = json.find(mark)) {
            const std::string id(1, mark[1]);
            std::string filled = entry;
            for (auto place = filled.find('#'); place != std::string::npos; place = filled.find('#')) filled.replace(place, 1, id);
            json.replace(at, 2, filled);
        }
    const auto ranking = Ranking::Of(2, 20, WorkUtil::LoadDebug<T>(json));
    std::string all = told(ranking.above) + " " + told(ranking.self) + " " + told(ranking.below) + " |";
    for (auto& team : ranking.top) all += " " + told(team);
    return all;
}

TEST(EventRanking, ComesFromTheReplyOfAnyMode) {
    Work::Init();
    Work::Import(ParseJson(R"({"User":{"UserId":2,"Team":{"TeamName":"T2"}}})"));
    // The third of the top teams has a rank but no user and is left out. No team is given for the
    // place below, hence the dash.
    const std::string reply = R"({"UpBorderRankUser":$1,"TopRankingUsers":{"0":$1,"1":$2,"2":{"Rank":9}}})", expected = "1T110 2T220! - | 1T110 2T220!";
    const std::string user = R"("User":{"UserId":#,"TeamName":"T#"})";
    EXPECT_EQ(rankingOf<Reply::Jd::Jd::GetRankingWork>(reply, "{" + user + R"(,"Common":{"Entered":true,"Rank":#,"Pt":#0}})"), expected);
    EXPECT_EQ(rankingOf<Reply::Rd::Rd::GetRankingWork>(reply, "{" + user + R"(,"Common":{"Entered":true,"Rank":#,"Pt":#0}})"), expected);
    EXPECT_EQ(rankingOf<Reply::Rs::Rs::GetRankingWork>(reply, "{" + user + R"(,"Rank":#,"Pt":#0})"), expected);
    EXPECT_EQ(rankingOf<Reply::Legion::UserRanking::UserRankingWork>(reply, "{" + user + R"(,"UserRank":#,"TotalPt":#0})"), expected);
    // Without Entered the other teams vanish, but the player's own line remains, since it is built
    // from the numbers passed to Of and the name in the player's data.
    EXPECT_EQ(rankingOf<Reply::Jd::Jd::GetRankingWork>(reply, "{" + user + R"(,"Common":{"Rank":#}})"), "- 2T220! - |") << "who hasn't entered";
    Work::Init();
}

}    // namespace
