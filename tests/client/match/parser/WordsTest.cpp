// Single words and what becomes of them.
#include "client/match/engine/parser/AIParser.h"

using namespace match;
using namespace match::playback;
using namespace match::playback::aiparser;
using enum DravoAIQueue::Opcode;
using DravoAIQueue::OutOfPlay;
using defines::Side;

namespace {

// One word for the parser with its operands. Words that belong to nobody go out as the home side's
// number 0.
struct Command {
    DravoAIQueue::Opcode opcode;
    PlayerID player{Side::Home, 0};
    std::vector<int> operands = {};
};
constexpr PlayerID HOME9{Side::Home, 9}, AWAY3{Side::Away, 3}, AWAY7{Side::Away, 7};

// Notes what playback is asked for, of what a test wants to know.
struct WordsTest : testing::Test, MatchPlaybackManager, PlayerController, BallController {
    AIMessageQueue queue;
    AIParser parser{queue, {}, 5};
    // Kept over the whole test, so that the frames count on from one say() to the next.
    ai::AIMatchInfo info;
    std::vector<std::string> told;
    // The player whose controller was requested last. One object is the controller of everybody,
    // so this is how the notes know whom a call is meant for.
    PlayerID asked;

    // One frame each.
    void say(const std::vector<Command>& commands) {
        std::size_t at = 0;
        // Operands are cut to 16 bits: -1250 is written as 64286, and larger numbers have to be
        // split by the test.
        const auto put = [&](int word) { info.MessageQueue.aique.at(at++).value = std::uint16_t(word); };
        for (const auto& [opcode, player, operands] : commands) {
            put(DravoAIQueue::drvAIQueue(opcode, DravoDef::Side(int(player.Side)), player.No).value);
            for (const int operand : operands) put(operand);
        }
        // The array isn't cleared between frames, so the end word has to separate this frame from
        // what is left of longer ones.
        put(int(OPCODE_END));
        info.AITime = info.FrameCount * ai::Frame2Second;
        parser.Parse(info);
        info.FrameCount++;
    }
    // Takes three frames: the start of the scene, an empty one, and the ball coming into play.
    void beginScene(CSDEF::MATCH::SETPLAY setplay, PlayerID player = HOME9) {
        say({{SCENE_START, player, {int(setplay)}}});
        say({});
        say({{INPLAY, player}});
    }
    // Everything goes into a single frame, with the words given in before ahead of the two that
    // end the scene.
    void endScene(OutOfPlay cause, PlayerID player, std::vector<Command> before = {}) {
        before.push_back({OUTOFPLAY, player});
        before.push_back({SCENE_END, player, {int(cause), 0, 0}});
        say(before);
    }
    // Whatever was told until now, and what belongs to the kinds that are asked for.
    std::vector<std::string> hear(std::initializer_list<std::string_view> kinds) {
        queue.Close();
        queue.Invoke(*this);
        // Kinds are compared with the beginning of a note, so "reacts (Home:7)" picks out a single
        // player. All other notes are lost, which is why a test asks once for all it needs.
        std::erase_if(told, [&](auto& what) { return std::ranges::none_of(kinds, [&](auto kind) { return what.starts_with(kind); }); });
        return std::exchange(told, {});
    }

    template <class... Args> void note(std::string_view format, const Args&... args) { told.push_back(Format(format, args...)); }
    PlayerController* GetPlayerCtrl(PlayerID id) override { return asked = id, this; }
    BallController* GetBallCtrl() override { return this; }
    // Drops the first 14 characters of the label. A shorter label would make substr throw.
    void PlayWhistle(double, std::function<std::string()> label, bool isHigh) override { note("whistle {0}{1}", label().substr(14), isHigh ? "!" : ""); }
    void JudgeFoulCard(double, PlayerID player, CSDEF::PLAYER::WARNING card) override { note("card {0} {1}", player.ToString(), NameOf(card)); }
    void PlayCheerIfTheir(double, Side, sound::MatchCheerID id) override { note("cheer {0}", id.ID); }
    void ChangeCaptain(double, PlayerID player) override { note("captain {0}", player.ToString()); }
    void PlayVoice(double, sound::MatchVoiceGroupID group, Side, bool isHigh) override { note("voice {0}{1}", group.CategoryID, isHigh ? "!" : ""); }
    void StartScene(double, int, CSDEF::MATCH::SETPLAY setplay, PlayerID) override { note("scene {0}", NameOf(setplay)); }
    // Notes the distance between judgement and pass instead of the time itself, so the test
    // doesn't depend on when the scene began.
    void JudgeOffside(double time, PlayerID player, float line, Vec3, double kickTime) override { note("offside {0} {1:F1} {2:F2}", player.ToString(), line, time - kickTime); }
    void PushDemoStage(double, DemoStage stage) override { note("demo {0}", NameOf(stage)); }
    void AddExcitementPoint(double, PlayerID, int point, int, CSDEF::MATCH::EP_KIND) override { note("points {0}", point); }
    void StartSkill(double, PlayerID, SkillID id, const std::vector<SenseID>& senses) override { note("skill {0} {1}", id.ID, senses.size()); }
    void MoveStart(double, const MoveRequest& move) override { note("run {0} {1:F1}", asked.ToString(), move.TargetPos.x); }
    void MoveUpdate(double, const MoveRequest& move) override { note("on {0} {1:F1}", asked.ToString(), move.TargetPos.x); }
    void MoveEnd(double) override { note("stop {0}", asked.ToString()); }
    void KickBall(double, const KickRequest& kick) override { note("kick {0} {1} {2}", asked.ToString(), NameOf(kick.ActionType), NameOf(kick.PlayType)); }
    using BallController::SetPosition;
    void SetPosition(double time, Vec3, float) override { note("place {0} {1:F3}", asked.ToString(), time); }
    using MatchPlaybackManager::SetOutOfPlay;
    void SetOutOfPlay(double, behavior::OutOfPlayParameters::ActionType type) override {
        // Indexed by the value of ActionType, so the names have to keep the order of that enum.
        constexpr const char* NAMES[]{"Move", "Goal", "Miss", "Winner", "PKKickSuccess", "PKKickFailed", "PKWin"};
        note("reacts {0} {1}", asked.ToString(), NAMES[int(type)]);
    }
    void SetBallOwner(double, PlayerID player) override { note("ball {0}", player.ToString()); }
};
using Told = std::vector<std::string>;

}    // namespace

TEST_F(WordsTest, TheRefereeWhistlesAndShowsCards) {
    using enum CSDEF::MATCH::SETPLAY;
    say({{MATCH_START}});
    beginScene(KICKOFF);
    endScene(OutOfPlay::FOUL, AWAY3, {{FOUL_CARD, AWAY3, {1}}, {FOUL_CARD, AWAY7, {3}}});
    beginScene(THROWIN);                           // one is owed because of the cards
    // No card is shown for this foul, and yet the judgement is told, with NONE.
    endScene(OutOfPlay::FOUL, AWAY3, {{INJURY, HOME9, {1}}});
    beginScene(KICKOFF);
    endScene(OutOfPlay::TIMEUP_1ST_HALF, HOME9);
    beginScene(KICKOFF);
    endScene(OutOfPlay::TOUCHLINE_OUT, HOME9);
    // Follows a plain touchline out, so no whistle is owed: the last one expected is that of the
    // kick-off before.
    beginScene(THROWIN);
    EXPECT_EQ(hear({"whistle", "card", "cheer"}),
              (Told{"whistle 3_long", "whistle 1_short", "card (Away:3) YELLOW", "cheer 6", "card (Away:7) RED", "cheer 7", "whistle 3_long",
                    "whistle 2_foul", "card (Away:3) NONE", "whistle 3_long", "whistle 4_half!", "whistle 3_long!"}));
}

// Some begin something at once, and the match AI moves them a frame later: nobody may see that.
TEST_F(WordsTest, EverybodyIsInHisPlaceBeforeTheSceneIsSeen) {
    beginScene(CSDEF::MATCH::SETPLAY::FK_DIRECT);
    const auto places = hear({"place (Away:3)", "place (Home:9)"});
    // Away:3 is placed twice, but both times carry the same moment as the placing of Home:9, so no
    // correction can be seen afterwards.
    EXPECT_EQ(places, (Told{"place (Home:9) 0.017", "place (Away:3) 0.017", "place (Away:3) 0.017"}));
}

TEST_F(WordsTest, SomeThingsWaitForTheNextScene) {
    using enum CSDEF::MATCH::SETPLAY;
    beginScene(KICKOFF);
    endScene(OutOfPlay::MY_GOALLINE_OUT, AWAY3, {{SOUND_COMMENTARY, HOME9, {20, 1}}, {CAPTAIN_CHANGE, AWAY3, {7}}});
    say({{SOUND_COMMENTARY, HOME9, {18, 1}}});
    say({{SOUND_COMMENTARY, HOME9, {20, 2}}});
    beginScene(CK);                                // nobody was changed
    endScene(OutOfPlay::TOUCHLINE_OUT, HOME9);
    // This time somebody is changed in the same frame, so the captain is told, after the demo of
    // the change and before the next scene.
    say({{MEMBER_CHANGE, AWAY3, {12}}, {CAPTAIN_CHANGE, AWAY3, {5}}});
    beginScene(THROWIN);
    say({{SOUND_COMMENTARY, HOME9, {30, 1}}});
    // Of the three commentaries between the first two scenes, 18 is never heard, one 20 comes
    // before the corner's scene and the other after it. The captain 7 is missing as well.
    EXPECT_EQ(hear({"scene", "voice", "captain", "demo MemberChange"}),
              (Told{"scene KICKOFF", "voice 20", "scene CK", "voice 20", "demo MemberChange", "captain (Away:5)", "scene THROWIN", "voice 30!"}));
}

TEST_F(WordsTest, AnOffsideIsJudgedByThePassThatLedToIt) {
    beginScene(CSDEF::MATCH::SETPLAY::KICKOFF);
    say({{BP_PASS, HOME9, {7}}});
    const PlayerID receiver{Side::Home, 7};
    // With these 29 empty frames the ball is held 30 frames after the pass, and the scene ends one
    // frame later. 31 frames are 1.03 s, which makes 603.03 with the 602 s added.
    for (int i = 0; i < 29; i++) say({});
    say({{BALLHOLD, receiver, {0, 0, 0}}});
    endScene(OutOfPlay::OFFSIDE, HOME9, {{OFFSIDE_LINE, receiver, {-1250}}});
    EXPECT_EQ(hear({"offside"}), (Told{"offside (Home:7) -12.5 603.03"}));    // 31 frames, 2 s of whistling, 600 s for demos
}

TEST_F(WordsTest, RunsAreStartedChangedAndStopped) {
    beginScene(CSDEF::MATCH::SETPLAY::KICKOFF);
    say({{MOVE_START, HOME9, {1000, 0, 2000}}, {MOVE_START, AWAY3, {500, 0, 2000}}, {MOVE_START, AWAY7, {0, 0, 2000}}});
    say({{MOVE_UPDATE, HOME9, {2000, 0, 2000}}, {MOVE_STOP, AWAY3, {0, 0, 0}}});
    say({{MOVE_START, AWAY3, {700, 0, 2000}}});    // so soon that the stop isn't seen
    // Opcode(80) mustn't keep the parser from the word behind it: the 3000 has to arrive as the
    // 30.0 of Home:9.
    say({{MOVE_STOP, AWAY7, {0, 0, 0}}, {DravoAIQueue::Opcode(80)}, {MOVE_UPDATE, HOME9, {3000, 0, 2000}}});
    // These empty frames separate the stop of Away:7 from his next run, so his stop is told.
    // Away:3 ran again in the very next frame.
    for (int i = 0; i < 5; i++) say({});
    say({{MOVE_START, AWAY7, {900, 0, 2000}}});
    const auto heard = hear({"run", "on", "stop"});
    const auto of = [&](PlayerID player) {
        std::string all;
        // Keeps the first and last word of a note: "run (Home:9) 0.0" becomes "run 0.0". A stop
        // has only the player behind it, so his name remains.
        for (auto& what : heard) if (what.find(player.ToString()) != what.npos) all += what.substr(0, what.find(' ')) + what.substr(what.rfind(' ')) + ", ";
        return all;
    };
    EXPECT_EQ(of(HOME9), "run 0.0, on 0.0, on 30.0, ");    // each one ends where the next begins
    EXPECT_EQ(of(AWAY3), "run 0.0, run 0.0, on 7.0, ");    // he turns to where he looks
    EXPECT_EQ(of(AWAY7), "run 0.0, run 0.0, stop (Away:7), run 9.0, ");
}

TEST_F(WordsTest, TheBallGoesFromFootToFoot) {
    const std::vector<int> far{2000, 11, 0, 0, 1000};
    const PlayerID mate{Side::Home, 7};
    beginScene(CSDEF::MATCH::SETPLAY::KICKOFF);
    say({{ACTION_BEGIN, HOME9, {int(DravoDef::PlayerAction::SHORTPASS)}}});
    say({{BP_PASS, HOME9, {7}}, {BALLKICK_GROUNDER, HOME9, far}, {ACTION_END, HOME9}});
    // A pass without holding the ball: the kick is expected as a volley with no action, unlike the
    // pass before it, which was announced by ACTION_BEGIN.
    say({{BP_DIRECT_PASS, mate, {1, 9}}, {BALLDIRECT, mate, {0, 0, 0}}, {BP_PASS, mate, {9}}, {BALLKICK_FLY, mate, far}});
    say({{BALLHOLD, HOME9, {0, 0, 0}}});
    say({{BP_SHOOT, HOME9}, {BALLKICK_DRIVE, HOME9, far}});
    endScene(OutOfPlay::ENEMY_GOALLINE_OUT, HOME9);
    auto heard = hear({"kick", "ball", "demo", "reacts (Home:7)", "reacts (Away:7)"});
    // Sorted because only what was asked for matters here, not when. The expected list is
    // alphabetical and doesn't show the course of play.
    std::ranges::sort(heard);
    EXPECT_EQ(heard, (Told{"ball (Home:9)", "demo GoalMiss", "kick (Home:7) None Volley", "kick (Home:9) Pass None", "kick (Home:9) Shoot None",
                           "reacts (Home:7) Miss"}));
}

TEST_F(WordsTest, SkillsTakeTheirSensesAlong) {
    say({{KNACK_EFFECT, HOME9, {5, 0, 0}}});       // of no skill
    say({{SPSKILL_EFFECT_START, HOME9, {305, 4}}, {KNACK_EFFECT, HOME9, {401, 0, 0}}, {KNACK_EFFECT, HOME9, {410, 0, 0}}, {SPSKILL_EFFECT_END, HOME9},
         {EXCITEMENT_ADD, HOME9, {0x86A0, 1, 0, 14}}, {EXCITEMENT_ADD, HOME9, {0, 0, 0, 1}}});
    // Two senses lie between start and end of the skill, and the one from the frame before isn't
    // counted. Points come in two halves: 0x86A0 is 34464, and 1 times 65536 added makes 100000.
    // The entry with 0 points isn't told.
    EXPECT_EQ(hear({"skill", "points"}), (Told{"skill 305 2", "points 100000"}));
}

// Home scores with each kick and away misses each. After five kicks it is 3:0, but away has three
// left and could still draw level. After the sixth only two are left, so home has won.
TEST_F(WordsTest, AShootOutIsOverOnceNobodyCanCatchUp) {
    say({{PKMATCH_START}});
    for (int kick = 0; kick < 6; kick++) {
        const bool isHome = kick % 2 == 0;
        const PlayerID kicker = isHome ? HOME9 : AWAY3;
        say({{PKMATCH_NEXT_KICKER, kicker, {0, 0}}});
        beginScene(CSDEF::MATCH::SETPLAY::PK_MATCH, kicker);
        std::vector<Command> goal;
        // The operand is the number of goals so far: 1, 2 and 3 for the kicks 0, 2 and 4.
        if (isHome) goal.push_back({PKMATCH_GOAL, kicker, {kick / 2 + 1}});
        endScene(OutOfPlay::TIMEUP_2ND_HALF, kicker, goal);
    }
    // The reactions name how the kick went, not whom it helps: Home:7 also gets PKKickFailed when
    // away misses. Only the last miss differs, with PKWin for the winners and PKKickFailed for the
    // losers.
    EXPECT_EQ(hear({"reacts (Home:7)", "reacts (Away:7)"}),
              (Told{"reacts (Home:7) PKKickSuccess", "reacts (Home:7) PKKickFailed", "reacts (Home:7) PKKickSuccess", "reacts (Home:7) PKKickFailed",
                    "reacts (Home:7) PKKickSuccess", "reacts (Home:7) PKWin", "reacts (Away:7) PKKickSuccess", "reacts (Away:7) PKKickFailed",
                    "reacts (Away:7) PKKickSuccess", "reacts (Away:7) PKKickFailed", "reacts (Away:7) PKKickSuccess", "reacts (Away:7) PKKickFailed"}));
}
