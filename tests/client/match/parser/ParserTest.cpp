// Whole matches, from the match AI through the parser and the queue to what playback is asked for.
#include "client/match/ComputeMatch.h"
#include "client/match/engine/AI.h"
#include "client/match/engine/parser/AIParser.h"
#include "engine/device/Clock.h"

#include <map>
#include <optional>
#include <set>

using namespace match;
using namespace match::playback;
using namespace match::playback::aiparser;

namespace {

// Builds a match from the dummy data, so that two calls with the same seed and flag describe the
// same match. The 1.75 is also handed to the parser in Playback's constructor. Change both
// together.
DravoInterface::drvInitData matchOf(std::uint32_t seed, bool hasShootOut = false) {
    auto data = DravoInterface::drvInitData::GetDummyData();
    data.match.uRandSeed = seed;
    data.match.fHalfMatchTime = 1.75F;
    data.match.bPKMatch = hasShootOut;
    return data;
}

// Every request of a player must come in order.
struct Footballer : PlayerController {
    // Latest time of any request so far. It never goes back.
    double last = 0;
    int late = 0, kicks = 0, moves = 0;

    // Counts a request as late if it lies more than 1e-6 before the latest one. With the times
    // 1.0, 0.5 and 0.8 both later ones count, as last stays at 1.0 and isn't drawn back by the
    // first offender.
    void at(double time) {
        if (time < last - 1e-6) ++late;
        last = std::max(last, time);
    }
    void MoveStart(double time, const MoveRequest& move) override { at(time), ++moves; EXPECT_GE(move.TargetTime, time); }
    void MoveUpdate(double time, const MoveRequest& move) override { at(time), ++moves; }
    void MoveEnd(double time) override { at(time); }
    void KickBall(double time, const KickRequest& kick) override { at(time), ++kicks; EXPECT_GE(kick.KickTime, time); }
    void Trap(double time, double, Vec3, float, bool, Vec3) override { at(time); }
    void Steal(double time, double, Vec3, float, bool) override { at(time); }
    void KeeperAction(double time, const KeeperRequest&) override { at(time); }
    void Sliding(double time, double, Vec3, bool) override { at(time); }
    void Stumble(double time, double, Vec3) override { at(time); }
};

struct Ball : BallController {
    int kicks = 0;
    void Kick(double, double, Vec3, BallOrbit) override { ++kicks; }
};

// Plays as fast as the queue lets it, and notes what is told.
struct Playback : MatchPlaybackManager, ai::IAIParser {
    // Has to stand before the parser: members are built in the order they are declared, and the
    // parser is given the queue.
    AIMessageQueue queue;
    AIParser parser;
    std::map<PlayerID, Footballer> players;
    Ball ball;
    std::vector<std::string> told;
    std::multiset<std::string> marks;                      // cards and injuries of players
    std::vector<std::pair<int, std::size_t>> points;      // to go on from: frame, and what had been told until then
    int seconds = 0, frame = 0;
    defines::MatchHalf half{};
    std::array<int, 2> score{};
    std::vector<std::pair<defines::MatchHalf, int>> goals;
    bool isFinished = false, isFailed = false, isResumed = false;
    double time = 0;                                       // only of the match AI on its own thread
    // Time of the last punch sound, -1 as long as there was none.
    double punched = -1;
    int punches = 0, postsPunched = 0;                     // of which the goal's post is heard

    explicit Playback(const MatchResumeData& resume = {}) : parser(queue, resume, 1.75F) {}

    // Stands between the match AI and the parser. The frame is noted before parsing, and whatever
    // the parser queued is played at once, so the queue doesn't pile up while a match is computed
    // on the test's own thread.
    void Parse(ai::AIMatchInfo& info) override {
        parser.GetAIMatchResult = GetAIMatchResult;
        frame = info.FrameCount;
        parser.Parse(info);
        play();
    }
    void Abort(double) override {}
    // Lets the queue call this object back, then returns the time it got to as the new playback
    // time.
    void play() { queue.SetPlaybackTime(queue.Invoke(*this), true); }

    // The first request for a player creates his entry. A std::map never moves its entries, so the
    // pointers stay good while others are added.
    PlayerController* GetPlayerCtrl(PlayerID id) override { return &players[id]; }
    BallController* GetBallCtrl() override { return &ball; }
    void note(std::string text) { told.push_back(std::move(text)); }
    // Keeps how many lines were told, which is also the index of the first line after this point.
    // Negative frames are no points to go on from.
    void point(int frame) { if (frame >= 0) points.emplace_back(frame, told.size()); }

    void MatchStart(double, int frame) override { point(frame); }
    void StartScene(double, int, CSDEF::MATCH::SETPLAY setplay, PlayerID player) override { note("scene " + std::string(NameOf(setplay)) + player.ToString()); }
    // The note comes before the point, so the line about the end of the scene belongs to what was
    // told before it. The end of the first half is entered twice with the same frame.
    void EndScene(double, int frame, OutOfPlayCause cause) override {
        note("out " + std::string(NameOf(cause)));
        point(frame);
        if (cause == OutOfPlayCause::Timeup1stHalf) point(frame);
    }
    void SetFinished(double, int frame) override { isFinished = true; point(frame); }
    void WaitSyncMatch(double, double synced) override { time = synced; }
    void PlaybackFailed(double) override { isFailed = true; }
    // Whatever was told before the match goes on is dropped, so that told starts where the match
    // was left. Marks, score and half are kept.
    void ResumeRestart(double) override { isResumed = true; told.clear(); }
    void TickTack(double, int by) override { seconds += by; }
    void SetMatchHalf(double, defines::MatchHalf next) override { half = next; }
    void RecordScore(double, int home, int away) override { score = {home, away}; }
    void RecordGoal(double, PlayerID scorer, defines::Side side, const std::vector<CSDEF::MATCH3D::GOALDEMO_CONDITION>&, int minutes, int) override {
        note("goal " + scorer.ToString() + std::to_string(minutes));
        goals.emplace_back(half, minutes);
    }
    void ShootKicked(double, PlayerID player) override { note("shot " + player.ToString()); }
    void ChangeMember(double, defines::Side, int out, int in, bool) override { note(Format("change {0} {1}", out, in)); }
    void SetPKMatchKickResult(double, PlayerID kicker, bool ok) override { note("penalty " + kicker.ToString() + (ok ? " in" : " missed")); }
    // Tells the card and then marks it through the direct variant. A card that comes in directly
    // is only marked, so marks can be compared between a whole match and a resumed one even if
    // told differs.
    void JudgeFoulCard(double, PlayerID player, CSDEF::PLAYER::WARNING card) override {
        note("card " + player.ToString() + std::string(NameOf(card)));
        JudgeFoulCardDirect(0, player, card);
    }
    void JudgeFoulCardDirect(double, PlayerID player, CSDEF::PLAYER::WARNING card) override {
        if (card != CSDEF::PLAYER::WARNING::NONE) marks.insert(player.ToString() + std::string(NameOf(card)));
    }
    void JudgeKickedOut(double, PlayerID player, bool) override { note("kicked out " + player.ToString()); }
    void JudgeInjury(double, PlayerID player, CSDEF::PLAYER::INJURY level) override {
        note("hurt " + player.ToString());
        JudgeInjuryDirect(0, player, level);
    }
    void JudgeInjuryDirect(double, PlayerID player, CSDEF::PLAYER::INJURY level) override { marks.insert(player.ToString() + std::string(NameOf(level))); }
    void ChangeCaptain(double, PlayerID player) override { note("captain " + player.ToString()); }
    void PushDemoStage(double, DemoStage stage) override { note("demo " + std::string(NameOf(stage))); }
    void PlayWhistle(double, std::function<std::string()> label, bool isHigh) override { note("whistle " + label() + (isHigh ? "!" : "")); }
    // A post counts only if its sound has exactly the time of the last punch and is played after
    // it. The comparison adds 0 or 1.
    void PlaySE(double time, const std::string& label, bool) override {
        if (label.starts_with("se_m_ball_punch")) ++punches, punched = time;
        postsPunched += label.starts_with("se_m_goal_post") && time == punched;
    }
    void PlayVoice(double, sound::MatchVoiceGroupID group, defines::Side, bool) override { note("voice " + std::to_string(group.CategoryID)); }
    void SetInPlay(double, CSDEF::MATCH::SETPLAY setplay, PlayerID player) override { note("in play " + std::string(NameOf(setplay)) + player.ToString()); }
    void StartSkill(double, PlayerID player, SkillID, const std::vector<SenseID>&) override { note("skill " + player.ToString()); }
    void AddExcitementPoint(double, PlayerID player, int point, int, CSDEF::MATCH::EP_KIND) override { note(Format("points {0} {1}", player.ToString(), point)); }
};

struct ParserTest : testing::Test {
    // ASSERT_TRUE needs a function that returns void, and leaves only this one: the calling test
    // runs on after a failure. The last play() fetches what was queued after the final Parse.
    void compute(Playback& playback, const DravoInterface::drvInitData& match) {
        computed = ComputeMatch(match, 11500, nullptr, &playback);
        ASSERT_TRUE(computed);
        playback.play();
    }
    std::optional<ComputedMatch> computed;
};

}    // namespace

TEST_F(ParserTest, AWholeMatchIsToldInOrder) {
    int punches = 0;
    for (std::uint32_t seed = 1; seed <= 8; ++seed) {
        SCOPED_TRACE(seed);
        Playback playback;
        compute(playback, matchOf(seed));
        EXPECT_TRUE(playback.isFinished);
        EXPECT_TRUE(playback.queue.IsEmpty());
        const auto& teams = computed->result.aTeamStats;
        EXPECT_EQ(playback.score, (std::array<int, 2>{teams[0].uInMatchScore, teams[1].uInMatchScore}));
        EXPECT_EQ(playback.goals.size(), std::size_t(playback.score[0] + playback.score[1]));
        for (auto [half, minutes] : playback.goals) EXPECT_TRUE(minutes >= 0 && minutes < 60) << minutes;    // a half ends when the ball rests
        // Two halves of 45 minutes are 5400 seconds, so the clock has to end up from 5340 to below
        // 6600.
        EXPECT_GE(playback.seconds, 2 * 2700 - 60);    // and what is added until the ball rests
        EXPECT_LT(playback.seconds, 2 * 2700 + 1200);
        EXPECT_GT(playback.ball.kicks, 60);
        // A ball that is punched mustn't sound like the post at the same moment.
        EXPECT_EQ(playback.postsPunched, 0);
        punches += playback.punches;
        int late = 0, moves = 0, kicks = 0;
        for (auto& [id, player] : playback.players) late += player.late, moves += player.moves, kicks += player.kicks;
        EXPECT_GT(moves, 2000);
        EXPECT_GT(kicks, 60);
        EXPECT_EQ(late, 0);
    }
    // Summed over the seeds, since a single match may go by without a punch. Without any, the
    // check of the posts above would prove nothing.
    EXPECT_GT(punches, 0);
}

// Plays one match through and notes its points, then computes the same match again for every third
// point, as if playback had been left there. From that point on both have to tell the same.
TEST_F(ParserTest, AMatchGoesOnFromAnyPointAsItWouldHave) {
    DravoInterface::drvInitData match;
    std::optional<Playback> played;
    // Marks are the player followed by the name of the card or injury, so the end of the text is
    // enough to find one.
    const auto has = [&](const char* mark) { return std::ranges::any_of(played->marks, [=](auto& one) { return one.ends_with(mark); }); };
    std::uint32_t seed = 0;
    // Tries the seeds from 1 on until a match has both a yellow card and a light injury, as
    // otherwise the comparison of marks would have little to compare. Each emplace discards the
    // Playback of the match before.
    do {
        match = matchOf(++seed, true);
        match.match.bMemberChange = match.match.bRedCard = match.match.bInjury = match.match.bCommentary = true;
        compute(played.emplace(), match);
    } while (seed < 200 && !(has("YELLOW") && has("LIGHT")));
    ASSERT_LT(seed, 200U) << "no match has a card and an injury";
    const Playback& whole = *played;
    ASSERT_GT(whole.points.size(), 10U);
    // Goes from the last point back in steps of three. The count is unsigned, so the step is cut
    // at the end: from 2 it goes to 0 and the loop stops, instead of wrapping round.
    for (std::size_t count = whole.points.size(); count >= 1; count -= std::min<std::size_t>(count, 3)) {
        // A count that falls between the two entries of half time would split them, so it is left
        // out. The first condition keeps the index within the points.
        if (count < whole.points.size() && whole.points[count].first == whole.points[count - 1].first) continue;    // half time counts as two
        SCOPED_TRACE(count);
        MatchResumeData data{.TotalCount = int(count)};
        // Hands over at most the last 16 points, each as its frame plus one: a count of 20 gives
        // the points 4 to 19, a count of 10 gives 0 to 9. TotalCount still says how many there
        // were.
        for (std::size_t i = count < 16 ? 0 : count - 16; i < count; ++i) data.Frames_1.push_back(whole.points[i].first + 1);
        Playback rest(data);
        compute(rest, match);
        EXPECT_TRUE(rest.isResumed);
        EXPECT_TRUE(rest.isFinished);
        EXPECT_EQ(rest.score, whole.score);
        EXPECT_EQ(rest.half, whole.half);
        EXPECT_EQ(rest.marks, whole.marks);
        // What ended the last scene isn't told again.
        std::vector later(whole.told.begin() + std::ptrdiff_t(whole.points[count - 1].second), whole.told.end());
        for (auto* told : {&later, &rest.told}) {
            // Both lists are cut to begin with their next scene. If no scene follows, as after the
            // end of the match, both become empty and still compare equal.
            told->erase(told->begin(), std::ranges::find_if(*told, [](auto& what) { return what.starts_with("scene"); }));
            std::erase_if(*told, [](auto& what) { return what.starts_with("shot"); });     // they come a little ahead
        }
        EXPECT_EQ(rest.told, later);
    }
}

// The frames 1 and 300 stand for points this match doesn't have. The two cases differ only in
// MatchHalf: without it the match is played to its end, with the second half given it is reported
// as failed and never finishes.
TEST_F(ParserTest, AMatchThatComesOutDifferentlyBeginsAgainOrFails) {
    Playback again({.Frames_1 = {1, 300}, .TotalCount = 2});
    compute(again, matchOf(3));
    EXPECT_TRUE(again.isFinished && !again.isFailed);

    Playback failed({.Frames_1 = {1, 300}, .TotalCount = 2, .MatchHalf = defines::MatchHalf::Second});
    compute(failed, matchOf(3));
    EXPECT_TRUE(failed.isFailed && !failed.isFinished);
}

TEST_F(ParserTest, AMatchThatIsRefusedFailsAndTheNextOneBegins) {
    Clock::Drive({});
    for (const bool isRefused : {true, false}) {
        auto match = matchOf(1);
        if (isRefused) match.aiVersion.nIndependentVerNum = 33;
        Playback playback;
        // Declared after playback, so it is destroyed first, while the parser and queue it was
        // started with still exist.
        ai::AI ai;
        // The parser itself is passed here, not Playback, so nothing is played from within Parse
        // and the test has to call play().
        ai.Start(playback.parser, playback.queue, nullptr, match, 11500);
        playback.queue.SetPlaybackTime(5, true);
        playback.play();
        EXPECT_EQ(playback.isFailed, isRefused);
        // A refused match tells nothing at all, an accepted one has told something by now.
        EXPECT_EQ(playback.told.empty(), isRefused);
    }
    Clock::Release();
}

// On its own thread, held back by the queue, a match is told alike whatever was before it: off screen, where both threads
// take turns, and on screen, where they run at once.
TEST_F(ParserTest, MatchesOnTheirThreadLeaveNothingBehind) {
    std::vector<std::string> first;
    for (const bool isDriven : {true, false}) {
        if (isDriven) Clock::Drive({});
        // 0 plays to the end, the others leave the match once that many lines were told. The last
        // 0 shows whether the two abandoned matches left anything behind.
        for (const std::size_t leftAfter : {0, 100, 3, 0}) {
            Playback playback;
            ai::AI ai;
            ai.Start(playback.parser, playback.queue, nullptr, matchOf(2, true), 11500);
            // A match that hangs ends here after a minute and then fails the check of isFinished,
            // instead of blocking the whole run.
            const auto deadline = std::chrono::steady_clock::now() + std::chrono::minutes(1);
            while (!playback.isFinished && std::chrono::steady_clock::now() < deadline) {
                const double next = playback.time + 0.05;
                playback.queue.SetPlaybackUpdateTime(next);
                // Goes on by 0.05 at most, and less if the queue isn't that far. std::max takes
                // the time by reference and reads it after Invoke, so a time set by WaitSyncMatch
                // in the meantime counts.
                playback.time = std::max(playback.time, std::min(next, playback.queue.Invoke(playback)));
                playback.queue.SetPlaybackTime(playback.time, true);
                if (leftAfter && playback.told.size() >= leftAfter) break;
            }
            // Leaves the scope in the middle of the match, with the AI still started.
            if (leftAfter) continue;
            EXPECT_TRUE(playback.isFinished);
            EXPECT_GT(playback.told.size(), 150U);
            // Shots come a little ahead, and a whistle is still the first one if it's heard before the judgement.
            std::erase_if(playback.told, [](auto& what) { return what.starts_with("shot") || what.starts_with("whistle"); });
            // The first match played to its end is the measure for all later ones, including those
            // on screen.
            if (first.empty()) first = playback.told;
            EXPECT_EQ(playback.told, first);
        }
        if (isDriven) Clock::Release();
    }
}
