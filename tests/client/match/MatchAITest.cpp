// Reads the words of many matches as playback will, and says which rule one of them breaks.
#include "client/match/ComputeMatch.h"
#include "standin/content/Rows.h"
#include "standin/content/TableFiles.h"

#include <map>
#include <set>

namespace {

using DravoAIQueue::Opcode, DravoInterface::PlayerIndex;

// What commentators have sentences for.
const std::set<std::pair<int, int>> SPOKEN = [] {
    // Filled once before the tests run. A pair is made of the same two numbers that a
    // SOUND_COMMENTARY word carries, so that read() can look it up directly.
    std::set<std::pair<int, int>> spoken;
    for (content::Rows row(content::ReadTable("content/master/MasterSoundVoice.tsv")); row.Next();)
        spoken.emplace(row.Number("group_cat_2"), row.Number("group_condition_id"));
    return spoken;
}();

// Follows the players from word to word.
class Checker : public match::ai::IAIParser {
public:
    // How often each rule was broken. A fault doesn't end the match, so one run can show several.
    std::map<std::string, int> Faults;
    // Runs over all words in their order. Two matches with equal hashes are taken to have said the
    // same.
    std::uint64_t Hash = 1469598103934665603;
    // Counts opcodes only; the operands behind them are skipped.
    std::map<Opcode, int> Seen;
    std::map<int, int> Causes, Told;               // what commentators spoke of
    // The second number is the challenge's index in vsChallenge, not its id.
    std::set<std::pair<int, int>> Challenges;      // which side did whose
    // Called at the end of each frame, when the words are read and the places are up to date, so
    // it may look at what the checker has counted.
    std::function<void(match::ai::AIMatchInfo&)> Each;
    // Has to agree with uUserSide in the match's data wherever Faults are looked at, since it
    // decides which commentary a goal should get.
    int UserSide = 0;

    void Abort(double) override {}
    // Takes one frame: first its words, which may begin or end play, then the places of players
    // and ball. The order matters, because the checks on places depend on whether the ball is in
    // play after this frame's words.
    void Parse(match::ai::AIMatchInfo& info) override {
        const auto& words = info.MessageQueue.aique;
        std::size_t i = 0;
        // An opcode is followed by its operands, so a step is 1 + GetOprandNum(). A word with 3
        // operands at 0 leads to 4.
        for (; i < info.MessageQueueSize && words[i].GetOpcode() != Opcode::OPCODE_END; i += 1 + words[i].GetOprandNum())
            read(info, &words[i]);
        // The end has to be the last word of the queue: with the end at 4, the size is 5. An
        // operand count that is wrong usually shows here too.
        check(i + 1 == info.MessageQueueSize, "a frame without its end");
        for (std::size_t k = 0; k < info.MessageQueueSize; k++) Hash = (Hash ^ words[k].value) * 1099511628211;
        for (std::size_t k = 0; k < 36; k++) {
            const auto place = info.MatchInfo.aPlayerInfo[k].vPos;
            // Both frames have to be in play, since players are placed anew between scenes and may
            // then move any distance.
            if (_inPlay && _wasInPlay) check(far(place, _places[k]) < 40, "a player jumps");
            _places[k] = place;
        }
        // The first frame in play. The places were stored just above, so checkRestart() sees where
        // everybody stands now.
        if (_inPlay && !_wasInPlay) checkRestart(info.MatchInfo.ballInfo.vPos.x);
        // Opponents get 45 frames after the catch to move away. From then on none may be within
        // 150 of the keeper until a kick clears _catcher.
        if (_inPlay && _catcher >= 0 && info.FrameCount > _caughtAt + 45)
            for (int k = 0; k < 36; k++) check(!isOn(k) || k / 18 == _catcher / 18 || far(_places[std::size_t(k)], _places[std::size_t(_catcher)]) > 150, "a keeper run down with the ball in his hands");
        const auto ball = info.MatchInfo.ballInfo.vPos;
        // The height is left out: only the way over the ground is measured, as with the players.
        if (_inPlay && _wasInPlay) check(far({ball.x, ball.z}, _ball) < 250, "the ball jumps");
        _ball = {ball.x, ball.z};
        // Only now, as the checks above need to know how the last frame ended.
        _wasInPlay = _inPlay;
        if (Each) Each(info);
    }
    // To be called when the match is over. Parse() can't know which frame is the last.
    void Finish() { check(!_inScene && !_inPlay, "the match ends in play"); }

private:
    static double far(DravoDef::Vec2 a, DravoDef::Vec2 b) { return std::hypot(a.x - b.x, a.z - b.z); }
    void check(bool isRight, const char* fault) { if (!isRight) Faults[fault]++; }
    bool isOn(int index) const { return _isOn[std::size_t(index)]; }

    // Mates stand apart, and nobody disturbs a goal kick.
    void checkRestart(int ball) {
        // Players 0 to 17 are one team and 18 to 35 the other, so k / 18 is the side.
        for (int a = 0; a < 36; a++) {
            if (!isOn(a)) continue;
            const auto place = _places[std::size_t(a)];
            // Pairs within one team, each taken once: for a = 20, b runs from 21 to 35.
            for (int b = a + 1; b < a / 18 * 18 + 18; b++) check(!isOn(b) || far(place, _places[std::size_t(b)]) > 5, "two mates in one place");
            // A positive product means the same half as the ball, which is the taker's own at a
            // goal kick. The area reaches 1650 from the goal line at 5263, so it begins beyond
            // 3613.
            const bool isInArea = place.x * ball > 0 && std::abs(place.x) > 5263 - 1650 && std::abs(place.z) < 2016;
            check(_setPlay != CSDEF::MATCH::SETPLAY::GK || a / 18 == _taker || !isInArea, "an opponent in the area at a goal kick");
        }
    }

    // Follows one word and checks it against the state that earlier words have left. `word` points
    // at the opcode, and its operands lie behind it from word[1] on.
    void read(const match::ai::AIMatchInfo& info, const DravoAIQueue::drvAIQueue* word) {
        const Opcode opcode = word->GetOpcode();
        const int frame = info.FrameCount, no = word->GetPlayer(), side = int(word->GetSide());
        // Operands are stored without a sign. The cast brings negative coordinates back.
        const auto number = [&](int i) { return std::int16_t(word[i].value); };
        // The player's field can hold more than 17 where a word is about no player. The bound
        // keeps the index within arrays of 36.
        const auto who = std::size_t(PlayerIndex(side, std::min(no, 17)));
        Seen[opcode]++;
        check(int(opcode) < DravoAIQueue::OPCODE_NUM, "an unknown word");
        // The first word of all has to be MATCH_START.
        check(_hasStarted || opcode == Opcode::MATCH_START, "a word before the match");
        // Compares with where the player is in this same frame. The cast cuts the coordinates down
        // to whole numbers as the words have them.
        const auto touches = [&](double x, double z) {
            check(far(info.MatchInfo.aPlayerInfo[who].vPos, {std::int16_t(x), std::int16_t(z)}) < 75, "a ball touched from afar");
        };
        switch (opcode) {
            case Opcode::MATCH_START: _hasStarted = true; break;
            case Opcode::PKMATCH_START: _isShootout = true; break;
            case Opcode::SCENE_START:
                check(!_inScene, "a scene within a scene");
                _inScene = true;
                // Set again by OUTOFPLAY, so a scene can end only after its own play did.
                _isOut = false;
                _sceneFrame = frame;
                _setPlay = CSDEF::MATCH::SETPLAY(number(1));
                _taker = side;
                // An action from an earlier scene doesn't count for a kick in this one.
                _actions.fill(-1);
                break;
            case Opcode::INPLAY:
                check(_inScene && !_inPlay, "in play out of a scene");
                // A scene that starts in frame 100 may be in play from 102 on.
                check(frame - _sceneFrame >= 2, "in play before everybody was placed");
                _inPlay = true;
                break;
            case Opcode::OUTOFPLAY:
                check(_inPlay, "out of play twice");
                _inPlay = false;
                _isOut = true;
                break;
            case Opcode::SCENE_END: {
                check(_inScene && _isOut, "a scene ends in play");
                _inScene = false;
                // ShowsEverySceneThatIsAskedFor finds here whether its scene has come.
                Causes[number(1)]++;
                // An own goal is reported with the side of the player who did it, so the goal
                // counts for the other one.
                const bool isOwn = number(1) == int(DravoAIQueue::OutOfPlay::OWN_GOAL);
                if (isOwn || number(1) == int(DravoAIQueue::OutOfPlay::GOAL)) {
                    const int by = isOwn ? 1 - side : side, goals = ++_goals[std::size_t(by)];
                    // The checker keeps its own score and expects the match to have counted the
                    // goal by the time the scene ends.
                    check(info.MatchInfo.auScore[std::size_t(by)] == goals, "a goal that isn't counted");
                    // _told is the last commentary so far, so the goal has to be spoken of before
                    // its scene ends and nothing else may follow. For a user on side 0, an own
                    // goal by side 1 has to be {9, 1}.
                    check(_told == std::pair(isOwn ? 9 : 8, by == UserSide ? 1 : 2), "a goal that pleases the wrong commentators");
                    // Goals are numbered from 0 for each side, in the order they fell.
                    const auto goal = GetAIMatchResult().ResultData.GetScoredPlayer(by, goals - 1);
                    check(goal.nPlayerNo == (isOwn ? -1 : no), "a goal without its scorer");
                    using enum CSDEF::MATCH::HALF;
                    // The comparison relies on the halves being in the order of play, with the
                    // second half's added time after SECOND.
                    const bool isAdded = goal.uHalf == FIRST_ADDITIONAL || goal.uHalf == SECOND_ADDITIONAL, isSecond = goal.uHalf >= SECOND;
                    // The low byte holds the minute. 46 is added time in the first half but not in
                    // the second, where that begins at 90.
                    check(isAdded == (goal.uMinutes % 256 >= (isSecond ? 90 : 45)), "a goal in added time that isn't told as one, or another that is");
                }
                break;
            }
            case Opcode::SOUND_COMMENTARY:
                _told = {number(1), number(2)};
                Told[number(1)]++;
                check(SPOKEN.contains(_told), "something that commentators have no words for");
                break;
            case Opcode::MOVE_START:
            case Opcode::MOVE_UPDATE:
                check(_inScene, "a move out of a scene");
                check(std::abs(number(1)) <= 5400 && std::abs(number(2)) <= 3600, "a way off the pitch");
                break;
            // Remembered for the kick, which has to come in a later frame.
            case Opcode::ACTION_BEGIN: _actions[who] = frame; break;
            case Opcode::BP_DIRECT_SHOOT: {
                const auto ball = info.MatchInfo.ballInfo.vPos;
                // Trap heights are ordered, so all from HEADING upwards are headers. They are
                // allowed beyond 5263 - 1300 = 3963, on either side of the pitch.
                const bool isHeader = number(1) >= int(DravoAIQueue::TrapDirectHeight::HEADING);
                check(!isHeader || std::abs(ball.x) > 5263 - 1300, "a header at the goal from afar");
                [[fallthrough]];
            }
            case Opcode::BP_DIRECT_PASS:
            // Here action and kick may share a frame. One frame less lets the kick pass the check
            // that its action came before it.
            case Opcode::BP_DIRECT_CLEAR: _actions[who] = frame - 1; break;
            case Opcode::BALLDIRECT:
            case Opcode::BALLHOLD:
                check(_inPlay, "a ball held out of play");
                // The operands are x, height and z, so the second one is passed over.
                touches(number(1), number(3));
                break;
            case Opcode::BALLCATCH:
                touches(number(1), number(3));
                check(std::abs(number(1)) < 5263 - 200, "a keeper who comes down in his goal with the ball");
                // From here on his opponents have to keep their distance, once the 45 frames have
                // passed.
                _catcher = int(who), _caughtAt = frame;
                break;
            // The operand is who comes on, and the word's own player is who goes off. The fall
            // through takes the latter off, just as a red card does.
            case Opcode::MEMBER_CHANGE: _isOn[std::size_t(PlayerIndex(side, number(1)))] = true; [[fallthrough]];
            case Opcode::KICKEDOUT_PLAY: _isOn[who] = false; break;
            case Opcode::SPSKILL_EFFECT_START: _skills[who] = frame; break;
            // More than 30 frames have to lie between start and end for the same player.
            case Opcode::SPSKILL_EFFECT_END: check(frame - _skills[who] > 30, "a skill that nobody can see"); break;
            case Opcode::INJURY: check(!_inScene, "an injury that cuts its foul short"); break;
            // emplace() says false if the same side has already completed this challenge.
            case Opcode::VS_CHALLENGE_COMPLETED: check(Challenges.emplace(side, number(2)).second, "a challenge done twice"); break;
            case Opcode::FOUL_CARD: check(number(1) >= 1 && number(1) <= 3, "an unknown card"); break;
            default:
                // All kicks lie between these two opcodes. Other words that have no case of their
                // own are left alone.
                if (opcode < Opcode::BALLKICK_GROUNDER || opcode > Opcode::BALLKICK_TRICK) break;
                check(_inPlay, "a kick out of play");
                // Any kick means that the keeper no longer has the ball.
                _catcher = -1;
                if (no < 18) check(_actions[who] >= 0 && _actions[who] < frame, "a kick without its action");
        }
    }

    bool _hasStarted = false, _inScene = false, _inPlay = false, _wasInPlay = false, _isOut = false, _isShootout = false;
    int _sceneFrame = 0, _taker = 0, _catcher = -1, _caughtAt = 0;             // who has the ball in his hands
    CSDEF::MATCH::SETPLAY _setPlay{};
    // The first eleven of each team begin: 0 to 10 and 18 to 28.
    std::array<bool, 36> _isOn = [] {
        std::array<bool, 36> isOn{};
        for (std::size_t i = 0; i < 36; i++) isOn[i] = i % 18 < 11;
        return isOn;
    }();
    std::array<int, 2> _goals{};
    std::pair<int, int> _told;
    std::array<int, 36> _actions{};
    std::array<int, 36> _skills{};
    std::array<DravoDef::Vec2, 36> _places;
    DravoDef::Vec2 _ball;
};

// A whole match from one number. Odd seeds go to a shoot-out after a draw and even ones don't, so
// tests take seed * 2 where a draw should stay one. Every third seed has actions that kick later.
DravoInterface::drvInitData matchOf(std::uint32_t seed) {
    auto data = DravoInterface::drvInitData::GetDummyData();
    data.match.uRandSeed = seed;
    data.match.fHalfMatchTime = 1.75F;
    data.match.bPKMatch = seed % 2;
    if (seed % 3 == 0) for (auto& action : data.aAction) action.uKickTiming = 400;
    return data;
}

}    // namespace

// Matches log their beginning, too much for hundreds of them.
struct MatchAI : testing::Test {
    // Swapped before a test's body runs and put back by the destructor, so other tests log as
    // before.
    decltype(engine::Log) log = std::exchange(engine::Log, [](std::string_view) {});
    ~MatchAI() override { engine::Log = log; }
};

// Plays 300 matches with a checker on each, and then compares their statistics with what football
// looks like.
TEST_F(MatchAI, WordsKeepTheRulesOfPlayback) {
    std::map<std::string, int> faults;
    int goals = 0, shots = 0, most = 0;
    constexpr int MATCHES = 300;
    for (std::uint32_t seed = 1; seed <= MATCHES; seed++) {
        Checker checker;
        auto data = matchOf(seed);
        // seed / 2 changes sides every two seeds, so that each side is watched with and without a
        // shoot-out.
        data.match.uUserSide = std::uint8_t(checker.UserSide = seed / 2 % 2);
        const auto match = match::ComputeMatch(data, 11500, nullptr, &checker);
        // Without a match there is nothing to read below, so this one ends the test.
        ASSERT_TRUE(match);
        checker.Finish();
        // The seed is part of the name, so that a failure says which match to play again.
        for (const auto& [fault, times] : checker.Faults) faults[fault + ", seed " + std::to_string(seed)] += times;
        const auto& [home, away] = match->result.aTeamStats;
        // uInMatchScore is the score of play alone. The winner after a shoot-out is read from
        // uScore instead.
        goals += home.uInMatchScore + away.uInMatchScore;
        most = std::max<int>(most, home.uInMatchScore + away.uInMatchScore);
        shots += home.uShoot + away.uShoot;
        if (seed % 2) EXPECT_NE(home.uScore, away.uScore) << "no winner after a shoot-out, seed " << seed;
        for (int side = 0; side < 2; side++) {
            int scored = 0, own = 0;
            for (int no = 0; no < 18; no++) scored += match->result.GetPlayerStats(side, no).uScore;
            // Own goals are in the list of goals with a negative number and belong to no player's
            // statistics. They are added so that the sum agrees with the team's score.
            for (int goal = 0; goal < match->result.GetTeamStats(side).uInMatchScore; goal++) own += match->result.GetScoredPlayer(side, goal).nPlayerNo < 0;
            EXPECT_EQ(scored + own, match->result.GetTeamStats(side).uScore) << "a goal that is nobody's, seed " << seed;
        }
    }
    EXPECT_EQ(faults, (std::map<std::string, int>()));
    EXPECT_NEAR(goals / double(MATCHES), 2.5, 0.8);
    EXPECT_NEAR(shots / double(MATCHES), 15, 5);
    // Averages can hide a single absurd match, so the highest score has a bound of its own.
    EXPECT_LT(most, 12);
}

TEST_F(MatchAI, TheStrongerTeamMostlyWins) {
    int won = 0, wonAway = 0;
    for (std::uint32_t seed = 1; seed <= 200; seed++) {
        auto data = matchOf(seed * 2);
        // The stronger side alternates, 100 matches each. A team that wins only at home or only
        // away would miss one of the two numbers.
        const int strong = int(seed % 2);
        for (int no = 0; no < 18; no++)
            for (auto& param : data.aCardPlayer[std::size_t(PlayerIndex(strong, no))].auParam) param = param * 5 / 4;
        const auto match = match::ComputeMatch(std::move(data), 11500, nullptr);
        const auto& [home, away] = match->result.aTeamStats;
        // A draw counts for nobody, so 67 wins don't mean 33 defeats.
        if (strong ? away.uScore > home.uScore : home.uScore > away.uScore) (strong ? wonAway : won)++;
    }
    EXPECT_NEAR(won, 67, 18);
    EXPECT_NEAR(wonAway, 67, 18);
}

// His deck says a fifth of what he can do.
TEST_F(MatchAI, StarsAreWorthLittleWhereTheyCannotPlay) {
    using enum CSDEF::CARD::ROLE_APPROPRIATENESS;
    int won = 0, lost = 0;
    for (std::uint32_t seed = 1; seed <= 100; seed++) {
        auto data = matchOf(seed * 2);
        for (int no = 0; no < 18; no++) {
            auto& star = data.aCardPlayer[std::size_t(PlayerIndex(0, no))];
            // The stars have twice the values but suit no place, while their opponents suit all of
            // them. If places didn't matter, the stars would win nearly everything.
            for (auto& param : star.auParam) param *= 2;
            star.aeRoleAppropriateness.fill(NONE);
            data.aCardPlayer[std::size_t(PlayerIndex(1, no))].aeRoleAppropriateness.fill(GOOD);
        }
        const auto match = match::ComputeMatch(std::move(data), 11500, nullptr);
        const auto& [stars, others] = match->result.aTeamStats;
        won += stars.uScore > others.uScore, lost += stars.uScore < others.uScore;
    }
    EXPECT_GT(lost, won + 30);
}

TEST_F(MatchAI, PlayUsesTheWingsAndGoalKicksFindMates) {
    int frames = 0, onWings = 0, shortKicks = 0, lost = 0;
    for (std::uint32_t seed = 1; seed <= 100; seed++) {
        Checker checker;
        // Set by the scene and cleared by the first long kick or the first player who holds the
        // ball, so each goal kick counts once at most.
        bool isGoalKick = false;                   // on its way, by this side
        int side = 0;
        checker.Each = [&](const match::ai::AIMatchInfo& info) {
            const auto& words = info.MessageQueue.aique;
            // This loop has no bound but OPCODE_END, which every frame has to contain.
            for (std::size_t i = 0; words[i].GetOpcode() != Opcode::OPCODE_END; i += 1 + words[i].GetOprandNum()) {
                const Opcode opcode = words[i].GetOpcode();
                // Other scenes clear it too, so a goal kick that nobody received isn't carried on
                // into the next one.
                if (opcode == Opcode::SCENE_START) isGoalKick = std::int16_t(words[i + 1].value) == int(CSDEF::MATCH::SETPLAY::GK), side = int(words[i].GetSide());
                if (isGoalKick && opcode == Opcode::BALLKICK_FLY) isGoalKick = false;
                // The word's side is that of the receiver. If it isn't the side that took the
                // kick, the ball is lost.
                if (isGoalKick && opcode == Opcode::BALLHOLD) isGoalKick = false, shortKicks++, lost += int(words[i].GetSide()) != side;
            }
            frames++, onWings += std::abs(info.MatchInfo.ballInfo.vPos.z) > 2000;
        };
        match::ComputeMatch(matchOf(seed * 2), 11500, nullptr, &checker);
    }
    // All frames count here, also those out of play.
    EXPECT_GT(onWings, frames * 0.23);
    EXPECT_GT(shortKicks, 200);
    EXPECT_LT(lost, shortKicks * 0.03);
}

TEST_F(MatchAI, PassesDoNotGoThroughPeople) {
    int passes = 0, hits = 0;
    for (std::uint32_t seed = 1; seed <= 60; seed++) {
        Checker checker;
        // Empty means that no pass is on its way.
        std::set<std::size_t> met;                 // by the ball on its way
        checker.Each = [&](const match::ai::AIMatchInfo& info) {
            const auto& words = info.MessageQueue.aique;
            for (std::size_t i = 0; words[i].GetOpcode() != Opcode::OPCODE_END; i += 1 + words[i].GetOprandNum()) {
                const Opcode opcode = words[i].GetOpcode();
                const auto who = std::size_t(PlayerIndex(int(words[i].GetSide()), words[i].GetPlayer()));
                // The passer is put in at once, as the ball starts at his feet and would meet him
                // anyway.
                if (opcode == Opcode::BP_PASS) passes++, met = {who};
                // Neither passer nor receiver is a hit: with 5 passing, {5, 9, 22} met and 9
                // holding the ball, 3 - 1 - 1 = 1 is left.
                if (opcode == Opcode::BALLHOLD && met.size() > 1) hits += int(met.size()) - 1 - int(met.contains(who));
                // A ball played on directly ends the pass as well, but its hits aren't counted.
                if (opcode == Opcode::BALLHOLD || opcode == Opcode::BALLDIRECT) met.clear();
            }
            const auto& ball = info.MatchInfo.ballInfo;
            // A ball higher than 160 flies over people.
            if (met.empty() || ball.ballMode != DravoDef::BallMode::PASS || ball.vPos.y > 160) return;
            for (std::size_t k = 0; k < 36; k++) {
                const auto place = info.MatchInfo.aPlayerInfo[k].vPos;
                // The first eleven only, which is why changes and red cards are switched off
                // below. A set takes a player once, however many frames the ball is near him.
                if (k % 18 < 11 && std::hypot(place.x - ball.vPos.x, place.z - ball.vPos.z) < 40) met.insert(k);
            }
        };
        auto data = matchOf(seed * 2);
        data.match.bMemberChange = data.match.bRedCard = false;
        match::ComputeMatch(std::move(data), 11500, nullptr, &checker);
    }
    EXPECT_LT(hits, passes * 0.045);
}

// Teams as their cards make them: forwards shoot, midfielders pass, and defenders defend.
TEST_F(MatchAI, TeamsOfSpecialistsPlayFootball) {
    using CSDEF::CARD::EX_PARAM, CSDEF::CARD::PARAM;
    constexpr int MATCHES = 200;
    int goals = 0, shots = 0, onTarget = 0, most = 0;
    std::map<int, int> scorers;
    for (std::uint32_t seed = 1; seed <= MATCHES; seed++) {
        auto data = matchOf(seed * 2);
        for (auto& player : data.aCardPlayer) {
            // The role is an index into the three arrays below. Its 0 is no role, and 1 is the
            // goalkeeper, as GK_SENSE shows.
            const auto kind = std::size_t(player.eRole4);
            constexpr std::array<std::uint8_t, 5> SHOOTS{0, 10, 50, 100, 160}, PASSES{0, 60, 90, 160, 100}, DEFENDS{0, 120, 170, 110, 50};
            // Fills a range with both ends included, so it relies on the order of EX_PARAM.
            const auto set = [&](EX_PARAM from, EX_PARAM to, std::uint8_t value) {
                for (auto i = std::size_t(from); i <= std::size_t(to); i++) player.auExParam[i] = value;
            };
            set(EX_PARAM::SHOOT_RANGE, EX_PARAM::LONG_SHOOT_RANGE, SHOOTS[kind]);
            set(EX_PARAM::SHOOT_MIND, EX_PARAM::LONG_SHOOT_MIND, SHOOTS[kind]);
            set(EX_PARAM::SHOOT_PRECISION, EX_PARAM::LONG_SHOOT_PRECISION, SHOOTS[kind]);
            set(EX_PARAM::PASS_PRECISION, EX_PARAM::CROSS_PRECISION, PASSES[kind]);
            set(EX_PARAM::DEFENSE_SENSE, EX_PARAM::DEFENSE_SENSE, DEFENDS[kind]);
            set(EX_PARAM::GK_SENSE, EX_PARAM::GK_SENSE, kind == 1 ? 180 : 10);
            // A forward (4) gets 1300 here and 500 for defence, a goalkeeper 550 and 1250.
            player.auParam[std::size_t(PARAM::OFFENSE)] = 300 + 250 * std::uint32_t(kind);
            player.auParam[std::size_t(PARAM::DEFENSE)] = 1500 - 250 * std::uint32_t(kind);
        }
        const auto result = match::ComputeMatch(std::move(data), 11500, nullptr)->result;
        for (int side = 0; side < 2; side++) {
            const auto team = result.GetTeamStats(side);
            goals += team.uInMatchScore, shots += team.uShoot, onTarget += team.uShootInGoalMouth;
            // Counted by number over both teams and all matches, so this is about positions and
            // not about people. Own goals are gathered under -1.
            for (int i = 0; i < team.uInMatchScore; i++) most = std::max(most, ++scorers[result.GetScoredPlayer(side, i).nPlayerNo]);
        }
    }
    EXPECT_NEAR(goals / double(MATCHES), 2.5, 0.8);
    EXPECT_NEAR(shots / double(MATCHES), 15, 5);
    EXPECT_NEAR(onTarget / double(shots), 0.4, 0.1);
    EXPECT_LT(most, goals * 0.7) << "one position scores nearly all goals";
    EXPECT_GE(scorers.size(), 9U);
}

TEST_F(MatchAI, PlansShowOnThePitch) {
    struct Sums { int goals = 0; std::map<DravoDef::Role4, int> fresh; };
    // Plays 150 matches with one plan for changes, and counts the goals of both teams and who came
    // on for the home team.
    const auto play = [](std::uint16_t change, std::uint16_t active) {
        using enum DravoDef::Role4;
        // For the numbers 11 to 17. There are three forwards and two defenders, so 1.5 forwards
        // for each defender would be no more than their share of the bench.
        constexpr DravoDef::Role4 BENCH[]{GK, DF, DF, MF, FW, FW, FW};
        Sums sums;
        for (std::uint32_t seed = 1; seed <= 150; seed++) {
            auto data = matchOf(seed * 2);
            for (int no = 11; no < 18; no++) data.aCardPlayer[std::size_t(PlayerIndex(0, no))].eRole4 = BENCH[no - 11];
            data.match.auMemberChangePlan = {change, active, 5, 5};
            const auto result = match::ComputeMatch(std::move(data), 11500, nullptr)->result;
            sums.goals += result.GetTeamStats(0).uInMatchScore + result.GetTeamStats(1).uInMatchScore;
            // Adds 0 for those who stayed on the bench. Each role thus has an entry, and at()
            // below can't throw.
            for (int no = 11; no < 18; no++) sums.fresh[BENCH[no - 11]] += result.GetPlayerStats(0, no).nPlayInPlayerNo >= 0;
        }
        return sums;
    };
    using enum DravoDef::Role4;
    const Sums cautious = play(0, 0), usual = play(5, 5), active = play(10, 10);
    EXPECT_GT(active.goals, cautious.goals * 1.1);         // at both ends
    // Defenders come on more than twice as often, although there are fewer of them.
    EXPECT_GT(cautious.fresh.at(DF), cautious.fresh.at(FW) * 2);
    EXPECT_GT(active.fresh.at(FW), active.fresh.at(DF) * 1.5);
    EXPECT_GT(usual.fresh.at(FW), usual.fresh.at(DF) * 1.5) << "fresh forwards decide matches";
}

TEST_F(MatchAI, WhoComesOnSuitsThePlace) {
    using enum CSDEF::CARD::ROLE_APPROPRIATENESS;
    int fresh = 0;
    for (std::uint32_t seed = 1; seed <= 40; seed++) {
        auto data = matchOf(seed * 2);
        data.match.bRedCard = data.match.bInjury = false;      // others move up then, and who is badly hurt is replaced by anybody
        // Copied, as the places are still needed when the match is over.
        const auto places = data.aFormation[0].aeRole;
        const auto onBench = [&](int no) -> auto& { return data.aCardPlayer[std::size_t(PlayerIndex(0, no))]; };
        for (int no = 11; no < 18; no++) {
            onBench(no).aeRoleAppropriateness.fill(NONE);
            // Number 11 suits the place of number 3, 12 that of 4, and so on up to 17 and 9.
            // Nobody on the bench suits anything else, unless two places have the same role.
            onBench(no).aeRoleAppropriateness[std::size_t(places[std::size_t(no - 8)])] = GOOD;
        }
        // The data isn't moved, because onBench() reads it again below.
        const auto result = match::ComputeMatch(data, 11500, nullptr)->result;
        for (int no = 11; no < 18; no++) {
            // The number of the player he came on for, or negative if he didn't play.
            const int tired = result.GetPlayerStats(0, no).nPlayInPlayerNo;
            if (tired < 0) continue;
            fresh++;
            EXPECT_EQ(onBench(no).aeRoleAppropriateness[std::size_t(places.at(std::size_t(tired)))], GOOD) << "seed " << seed;
        }
    }
    // Without changes the loop above would check nothing.
    EXPECT_GT(fresh, 20);
}

// At the kick-off of the second half somebody stands where he would.
TEST_F(MatchAI, TenMenLeaveNoGapInTheirDefence) {
    int defenders = 0;
    for (std::uint32_t seed = 1; seed <= 60; seed++) {
        auto data = matchOf(seed * 2);
        data.match.fHalfMatchTime = 0.5F;
        data.match.bMemberChange = false;
        // Where everybody stood at the last kick-off before the red card and at the last one after
        // it. Each further kick-off overwrites the one of its kind.
        std::array<DravoInterface::drvPlayerInfo, 36> before, after;
        int gone = -1;
        Checker checker;
        DravoInterface::drvData control;
        checker.Each = [&](const match::ai::AIMatchInfo& info) {
            if (info.FrameCount == 500) control.eForceRestart = CSDEF::MATCH::FORCE_RESTART::RED_CARD;
            const auto& words = info.MessageQueue.aique;
            for (std::size_t i = 0; words[i].GetOpcode() != Opcode::OPCODE_END; i += 1 + words[i].GetOprandNum()) {
                // Only the first player sent off counts; `gone` also decides which array the
                // kick-offs go to.
                if (words[i].GetOpcode() == Opcode::KICKEDOUT_PLAY && gone < 0) gone = PlayerIndex(int(words[i].GetSide()), words[i].GetPlayer());
                if (words[i].GetOpcode() == Opcode::SCENE_START && words[i + 1].value == int(CSDEF::MATCH::SETPLAY::KICKOFF))
                    (gone < 0 ? before : after) = info.MatchInfo.aPlayerInfo;
            }
        };
        match::ComputeMatch(std::move(data), 11500, nullptr, &checker, &control);
        // Only numbers 1 to 4 are looked at, the defenders. Matches in which nobody was sent off
        // are passed over.
        if (const int no = gone % 18; gone < 0 || no < 1 || no > 4) continue;
        defenders++;
        const auto place = before[std::size_t(gone)].vPos;
        // Teams change ends at half-time, so the same place has both signs turned: (-2000, 500)
        // becomes (2000, -500), and the sums are near 0.
        const auto isThere = [&](auto& player) { return std::hypot(player.vPos.x + place.x, player.vPos.z + place.z) < 50; };
        // The first eleven of his team: for 20 these are 18 to 28.
        const auto team = std::span(after).subspan(std::size_t(gone / 18 * 18), 11);
        // He is told from the others by his address, so the span has to look into `after` itself
        // and not into a copy.
        EXPECT_TRUE(std::ranges::any_of(team, [&](auto& player) { return &player != &after[std::size_t(gone)] && isThere(player); })) << "seed " << seed;
    }
    EXPECT_GT(defenders, 3);
}

// Only midfielders sit on the bench, so no other forward can be replaced.
TEST_F(MatchAI, AForwardWhoFillsAGapIsReplacedByAMidfielder) {
    using enum CSDEF::CARD::ROLE_APPROPRIATENESS;
    int replaced = 0;
    for (std::uint32_t seed = 1; seed <= 60; seed++) {
        auto data = matchOf(seed * 2);
        data.match.bInjury = false;
        for (int k = 0; k < 36; k++) {
            auto& suits = data.aCardPlayer[std::size_t(k)].aeRoleAppropriateness;
            // Everybody on the bench suits the places 5 to 9 and no others.
            if (k % 18 > 10) for (int place = 0; place < std::ssize(suits); place++) suits[std::size_t(place)] = place > 4 && place < 10 ? GOOD : NONE;
        }
        // Taken before the data is moved into the match.
        const auto formations = data.aFormation;
        Checker checker;
        DravoInterface::drvData control;
        checker.Each = [&](const match::ai::AIMatchInfo& info) { if (info.FrameCount == 500) control.eForceRestart = CSDEF::MATCH::FORCE_RESTART::RED_CARD; };
        const auto result = match::ComputeMatch(std::move(data), 11500, nullptr, &checker, &control)->result;
        // Places above 9 are the forwards' in the formation. Nobody on the bench suits one, so a
        // forward who is replaced must have been playing elsewhere.
        for (int k = 0; k < 36; k++)
            if (const int tired = result.GetPlayerStats(k / 18, k % 18).nPlayInPlayerNo; tired >= 0) replaced += int(formations[std::size_t(k / 18)].aeRole[std::size_t(tired)]) > 9;
    }
    EXPECT_GT(replaced, 3);
}

TEST_F(MatchAI, CornersAreAsGoodAsTheirTaker) {
    // Gives number 7 of both teams the corners and these two values, asks for a corner early in
    // 200 very short matches, and counts the direct shots that follow.
    const auto headersAfterCorners = [](std::uint32_t technique, std::uint8_t precision) {
        int headers = 0;
        for (std::uint32_t seed = 1; seed <= 200; seed++) {
            auto data = matchOf(seed * 2);
            data.match.fHalfMatchTime = 0.15F;
            for (int side = 0; side < 2; side++) {
                auto& taker = data.aCardPlayer[std::size_t(PlayerIndex(side, 7))];
                taker.uTeamRole = DravoInterface::CardPlayer::CORNER_KICKS;
                taker.auParam[std::size_t(CSDEF::CARD::PARAM::TECHNIQUE)] = technique;
                taker.auExParam[std::size_t(CSDEF::CARD::EX_PARAM::CROSS_PRECISION)] = precision;
            }
            Checker checker;
            DravoInterface::drvData control;
            checker.Each = [&](const match::ai::AIMatchInfo& info) { if (info.FrameCount == 30) control.eForceRestart = CSDEF::MATCH::FORCE_RESTART::CK; };
            match::ComputeMatch(std::move(data), 11500, nullptr, &checker, &control);
            headers += checker.Seen[Opcode::BP_DIRECT_SHOOT];
        }
        return headers;
    };
    // The seeds are the same for both, so only the takers differ.
    EXPECT_GT(headersAfterCorners(1600, 100), headersAfterCorners(400, 0) * 1.15);
}

// Three of four go in, whoever shoots, and there is an end to it.
TEST_F(MatchAI, ShootoutsAreDecidedByFewMisses) {
    int kicks = 0, goals = 0, most = 0, saves = 0, toldSaves = 0;
    for (std::uint32_t seed = 1; seed <= 200; seed++) {
        // Odd seeds, as only these have a shoot-out.
        auto data = matchOf(seed * 2 + 1);
        data.match.fHalfMatchTime = 0.1F;
        data.match.auPKMatchCorrectRate = {100, 100, 100, 100, 100, 150, 200, 250, 350, 450, 600};
        constexpr std::array<std::uint32_t, 5> SHOOTS{900, 200, 300, 900, 1500};
        // Values from 200 to 1500 by role. The share of goals has to stay between 0.64 and 0.8 all
        // the same.
        for (auto& player : data.aCardPlayer) player.auParam[std::size_t(CSDEF::CARD::PARAM::OFFENSE)] = SHOOTS[std::size_t(player.eRole4)];
        Checker checker;
        const auto result = match::ComputeMatch(std::move(data), 11500, nullptr, &checker)->result;
        // Saves in play and in the shoot-out together, as commentators use group 6 for both.
        for (auto& player : result.aPlayerStats) saves += player.uSave + player.uPKSave;
        toldSaves += checker.Told[6];
        kicks += checker.Seen[Opcode::PKMATCH_NEXT_KICKER], goals += checker.Seen[Opcode::PKMATCH_GOAL];
        most = std::max(most, checker.Seen[Opcode::PKMATCH_NEXT_KICKER]);
    }
    EXPECT_GT(kicks, 1000);
    EXPECT_NEAR(goals / double(kicks), 0.72, 0.08);
    EXPECT_LT(most, 60);
    EXPECT_GT(saves, 0);
    // Each save in the statistics has to be spoken of exactly once.
    EXPECT_EQ(toldSaves, saves);
}

// One that raises all that a card can do by half, if it works.
DravoInterface::Knack strongSense(bool works) {
    DravoInterface::Knack sense;
    sense.nID = 410;
    sense.uCardKnackRank = 4;
    sense.bBeforeMatchEnable = works;
    // The second number runs over 1, 2, 4, 5 and 6: from i = 2 on, one is left out.
    for (std::size_t i = 0; i < 5; i++)
        sense.aTargetParam[i] = {CSDEF::KNACK::TARGET_PARAM_CAT_1::CARD_PARAM, std::uint32_t(i) + (i > 1 ? 2 : 1), CSDEF::KNACK::TARGET_PARAM_VALUE_CAT::RATE, 500};
    return sense;
}

TEST_F(MatchAI, SensesHelpWhileTheirConditionsHold) {
    for (const bool works : {true, false}) {
        int won = 0, lost = 0;
        for (std::uint32_t seed = 1; seed <= 100; seed++) {
            auto data = matchOf(seed * 2);
            // Only the away team gets it.
            for (int no = 0; no < 18; no++) data.aAdditionalKnack[std::size_t(PlayerIndex(1, no))].aKnack[3] = strongSense(works);
            const auto match = match::ComputeMatch(std::move(data), 11500, nullptr);
            const auto& [home, away] = match->result.aTeamStats;
            won += away.uScore > home.uScore;
            lost += away.uScore < home.uScore;
        }
        // A sense that doesn't work has to leave the teams about even, which shows that the wins
        // come from its effect and not from its presence.
        if (works) EXPECT_GT(won, 65);
        else EXPECT_NEAR(won, lost, 30);
    }
}

TEST_F(MatchAI, TheTutorialHasWhatItsLessonsWaitFor) {
    for (std::uint32_t seed = 1; seed <= 10; seed++) {
        SCOPED_TRACE(seed);
        auto data = matchOf(seed * 2);
        for (int no = 0; no < 18; no++) for (auto& param : data.aCardPlayer[std::size_t(no)].auParam) param = param * 3 / 2;    // the player's team wins there
        auto& star = data.aCardPlayer[10];
        star.aSpSkill[0] = {305, 5, CSDEF::SPSKILL::GROUP::SHOOT, CSDEF::SPSKILL::CATEGORY::SHOOT_TRICK, CSDEF::SPSKILL::RANK::A, 60, 0, 0, 30, 0, 1, 5, 60, 400};
        star.aKnack[0] = strongSense(true);
        data.aCardPlayer[7].aSpSkill[0] = {101, 101, CSDEF::SPSKILL::GROUP::PASS, {}, CSDEF::SPSKILL::RANK::B, 60, 0, 0, 30, 0, 1, 100, 5, 400};
        data.match.bTutorial = true;
        // All of them ask for two shots, so a usual match is enough to complete one.
        for (auto& challenge : data.match.vsChallenge) challenge = {7, 1, CSDEF::VS::CHALLENGE_CAT::SHOOT_COUNT, 2};
        Checker checker;
        match::ComputeMatch(std::move(data), 11500, nullptr, &checker);
        EXPECT_GE(checker.Seen[Opcode::SPSKILL_EFFECT_START], 2);
        EXPECT_GE(checker.Seen[Opcode::KNACK_EFFECT], 1);
        EXPECT_GE(checker.Seen[Opcode::EXCITEMENT_ADD], 40);
        EXPECT_FALSE(checker.Challenges.empty());
        // Being a tutorial doesn't excuse a match from the rules of playback.
        EXPECT_EQ(checker.Faults, (std::map<std::string, int>()));
    }
}

// Only the home team brings one: two shots.
TEST_F(MatchAI, BothTeamsTryEachChallenge) {
    for (const bool isFasterWin : {false, true}) {
        // An odd seed that isn't a multiple of three: kicks keep their usual timing.
        auto data = matchOf(5);
        data.match.vsChallenge[0] = {7, 1, CSDEF::VS::CHALLENGE_CAT::SHOOT_COUNT, 2, isFasterWin};
        Checker checker;
        match::ComputeMatch(std::move(data), 0, nullptr, &checker);
        // With isFasterWin the first team to do it ends the challenge for both. Otherwise each
        // side completes index 0 for itself.
        if (isFasterWin) EXPECT_EQ(checker.Challenges.size(), 1u);
        else EXPECT_EQ(checker.Challenges, (std::set<std::pair<int, int>>{{0, 0}, {1, 0}}));
        EXPECT_EQ(checker.Faults, (std::map<std::string, int>()));
    }
}

// The versions are built with different options.
TEST_F(MatchAI, SaysTheSameInEveryBuild) {
    // One seed with late kicks and a possible shoot-out, one with neither, and one that doesn't
    // fit into a signed 32-bit number.
    for (const std::uint32_t seed : {3U, 4U, 4000000000U}) {
        Checker one, other;
        match::ComputeMatch(matchOf(seed), 0, nullptr, &one);
        match::ComputeMatch(matchOf(seed), 11500, nullptr, &other);
        // A single word that differs or comes in another order changes the hash.
        EXPECT_EQ(one.Hash, other.Hash);
    }
}

// Two players watch it from both sides; only commentators and crowd differ.
TEST_F(MatchAI, IsTheSameMatchWhoeverWatches) {
    // Where the ball is in each frame. The checker's UserSide stays 0 here, so its Faults would
    // mean nothing for side 1 and aren't looked at.
    const auto waysOfTheBall = [](std::uint32_t seed, std::uint8_t side) {
        Checker checker;
        std::vector<std::pair<int, int>> ways;
        checker.Each = [&](const match::ai::AIMatchInfo& info) { ways.emplace_back(info.MatchInfo.ballInfo.vPos.x, info.MatchInfo.ballInfo.vPos.z); };
        auto data = matchOf(seed);
        data.match.uUserSide = side;
        match::ComputeMatch(std::move(data), 11500, nullptr, &checker);
        return ways;
    };
    // Equal lists also mean equally many frames.
    for (const std::uint32_t seed : {3U, 4U, 5U}) EXPECT_TRUE(waysOfTheBall(seed, 0) == waysOfTheBall(seed, 1)) << "seed " << seed;
}

TEST_F(MatchAI, ShowsEverySceneThatIsAskedFor) {
    using enum CSDEF::MATCH::FORCE_RESTART;
    using DravoAIQueue::OutOfPlay;
    // What to ask for, a word that has to be seen, and why the scene before it has to end.
    struct Case { CSDEF::MATCH::FORCE_RESTART scene; Opcode word; OutOfPlay cause; } cases[]{
        {KICKOFF, Opcode::SCENE_START, OutOfPlay::GOAL}, {THROWIN, Opcode::SCENE_START, OutOfPlay::TOUCHLINE_OUT},
        {CK, Opcode::SCENE_START, OutOfPlay::MY_GOALLINE_OUT}, {GK, Opcode::SCENE_START, OutOfPlay::ENEMY_GOALLINE_OUT},
        {FK_DIRECT, Opcode::SCENE_START, OutOfPlay::FOUL}, {PK, Opcode::SCENE_START, OutOfPlay::FOUL},
        {OFFSIDE, Opcode::OFFSIDE_LINE, OutOfPlay::OFFSIDE}, {YELLOW_CARD, Opcode::FOUL_CARD, OutOfPlay::FOUL},
        {RED_CARD, Opcode::KICKEDOUT_PLAY, OutOfPlay::FOUL}, {HEAVY_INJURY, Opcode::INJURY, OutOfPlay::FOUL},
        {PK_MATCH, Opcode::PKMATCH_END, OutOfPlay::TIMEUP_2ND_HALF}, {MATCHEND, Opcode::MATCH_END, OutOfPlay::TIMEUP_2ND_HALF}};
    for (const auto& [scene, word, cause] : cases) {
        SCOPED_TRACE(engine::NameOf(scene));
        Checker checker;
        DravoInterface::drvData control;
        bool isShown = false;
        checker.Each = [&](const match::ai::AIMatchInfo& info) {
            // Play gets 100 frames to begin. From then on the request is repeated each frame until
            // a scene ends for the expected reason.
            if (info.FrameCount < 100 || isShown) return;
            control.eForceRestart = scene;
            isShown = checker.Causes.contains(int(cause));
            // The request is taken back, so that the match can go on to its end and Finish() finds
            // it complete.
            if (isShown) control = {}, checker.Seen[word] += word != Opcode::SCENE_START ? 0 : 1;
        };
        // Seed 6 is even and has no shoot-out of its own, so PKMATCH_END can come only from the
        // request.
        match::ComputeMatch(matchOf(6), 11500, nullptr, &checker, &control);
        checker.Finish();
        EXPECT_TRUE(isShown);
        EXPECT_GT(checker.Seen[word], 0);
        EXPECT_EQ(checker.Faults, (std::map<std::string, int>()));
    }
}

// What isn't a scene lets play go on.
TEST_F(MatchAI, PlayGoesOnWhateverIsAskedFor) {
    // Runs through the numbers, so values without a name are asked for as well.
    for (int scene = 0; scene <= int(CSDEF::MATCH::FORCE_RESTART::TARGET_ALWAYS); scene++) {
        SCOPED_TRACE(scene);
        Checker checker;
        DravoInterface::drvData control;
        int frames = 0;
        checker.Each = [&](const match::ai::AIMatchInfo& info) {
            frames = info.FrameCount;
            // Asks for it in each frame from 100 to 7999, and then leaves the match alone so that
            // it can end.
            control.eForceRestart = CSDEF::MATCH::FORCE_RESTART(frames >= 100 && frames < 8000 ? scene : 0);
        };
        match::ComputeMatch(matchOf(6), 11500, nullptr, &checker, &control);
        checker.Finish();
        // `frames` is the last frame seen. Constant requests may delay the end of a match but not
        // put it off for good.
        EXPECT_LT(frames, 12000);
        EXPECT_EQ(checker.Faults, (std::map<std::string, int>()));
    }
}
