// A match between two dummy teams, with everybody on the pitch and a ball, but nothing to see.
#pragma once

#include "client/match/engine/AI.h"
#include "client/match/engine/parser/AIParser.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "engine/device/Clock.h"
#include "tests/client/match/Motions.h"
#include "tests/support/DataFolder.h"

// The parser and the playback share one queue, which the AI is started with as well, and Frame
// moves the playback on by one picture. Order of declaration matters: motions comes before the
// parser that takes its db, and the queue before both of its users. An AroundMatch has to exist
// first, because Motions writes into the match's common data.
struct PlayedMatch {
    static constexpr float MINUTES = 1.75F;        // that a half takes
    // With these he may meet the ball.
    static constexpr std::array TOUCHES{"sk_foot_l", "sk_foot_r", "sk_toe_l", "sk_toe_r", "sk_hand_l", "sk_hand_r", "sk_head", "sk_brow", "sk_chest", "sk_knee_l", "sk_knee_r"};

    Motions motions;
    // The AI gets a bare pointer to this. Being declared before ai, it is destroyed after it.
    std::shared_ptr<match::ai::MatchAIAnimationDB> times = Motions::Open("qm/ma/mama")->Load<match::ai::MatchAIAnimationDB>("AnimDB");
    match::playback::aiparser::AIMessageQueue queue;
    match::playback::aiparser::AIParser parser{queue, {}, MINUTES, motions.db};
    match::playback::MatchPlayback playback{queue};
    match::ai::AI ai;
    std::vector<engine::Ref<engine::Object>> bodies;                           // by index
    std::vector<std::array<engine::Ref<engine::Object>, TOUCHES.size()>> touches;

    explicit PlayedMatch(unsigned seed) {
        using namespace match;
        Util::SetRndSeed(seed);
        SideEx::SetOffenseDir(defines::MatchHalf::First);
        // Bodies and touches grow together in the order of PlayerID's index, so that index finds a
        // player in both.
        for (int i = 0; i < defines::SIDE_NUM * defines::MEMBER_NUM; i++) {
            const PlayerID id = PlayerID::OfIndex(i);
            bodies.push_back(motions.MakeBody(Util::PlayerName(id)));
            playback.CreatePlayer(id, bodies.back(), id.No == 0);
            auto& each = touches.emplace_back();
            // The bones are looked up by name once, here, so that Apart needs no search when it
            // measures.
            for (std::size_t t = 0; t < each.size(); t++) each[t] = bodies.back()->FindBelow(TOUCHES[t]);
        }
        playback.CreateBall(engine::NewObject("ball"));
        auto setup = DravoInterface::drvInitData::GetDummyData();
        // The same length of a half was given to the parser. Change both together, or their times
        // drift apart.
        setup.match.fHalfMatchTime = MINUTES;
        setup.match.uRandSeed = seed;
        ai.Start(parser, queue, times.get(), setup, 11500);
    }

    void Frame() {
        // A fixed step of a sixtieth of a second, whatever the real time. The stages it leaves are
        // then taken out until None comes, as nobody here shows them.
        playback.UpdateDelta(1 / 60.0);
        while (playback.PopDemoStage() != match::playback::DemoStage::None);
        if (playback.IsDelaySetupFinished()) playback.ChangeMembers();
    }
    // The cast is unchecked and the pointer is dereferenced at once, so the id must be one that
    // the constructor made a player for.
    match::playback::Footballer& Of(match::PlayerID id) { return static_cast<match::playback::Footballer&>(*playback.GetPlayerCtrl(id)); }

    // If body 0 is gone, the first one that is there takes its place. Equal distances keep the
    // lower index, which also holds when everybody is 99 or more away, since Apart goes no higher.
    match::PlayerID Nearest(engine::Vec3 ball) const {
        std::size_t nearest = 0;
        for (std::size_t i = 0; i < bodies.size(); i++)
            if (bodies[i] && (!bodies[nearest] || Apart(match::PlayerID::OfIndex(int(i)), ball) < Apart(match::PlayerID::OfIndex(int(nearest)), ball))) nearest = i;
        return match::PlayerID::OfIndex(int(nearest));
    }
    // His motion has him meet the ball now.
    bool IsTouching(match::PlayerID id) {
        const auto& motion = Of(id).Body().Main();
        const auto anim = motion.CurrentAnim();
        const float frame = motion.CurrentTime() * anim3d::Second2Frame;
        // The bounds are a frame wider on both sides and exclusive: for a hit from frame 15 to 16,
        // frame 14.5 counts, but 14 and 17 don't. Without a clip there is no touch.
        for (int hit = 0; anim && hit < anim->HitInfoCount(); hit++)
            if (frame > float(anim->HitInfoStartFrame(hit) - 1) && frame < float(anim->HitInfoStopFrame(hit) + 1)) return true;
        return false;
    }
    // From a player's foot, head or hand to the ball.
    float Apart(match::PlayerID id, engine::Vec3 ball) const {
        // This is also the upper limit, and the answer for somebody with none of these bones.
        float nearest = 99;
        for (auto& bone : touches[std::size_t(id.Index())]) if (bone) nearest = std::min(nearest, (bone->Place().WorldPosition() - ball).Length());
        return nearest;
    }
};

// What a match needs around it, besides a world.
struct AroundMatch {
    DataFolder folder;                             // its record is kept there
    AroundMatch() {
        match::MatchEventMan::Init();
        // Common() is filled right after this, so Init has to come before it. The destructor
        // undoes the steps in reverse.
        match::MatchCommon::Init();
        match::MatchCommon::Common().Stats = std::make_shared<match::stats::MatchStats>();
        engine::Clock::Drive({});
    }
    ~AroundMatch() {
        engine::Clock::Release();
        match::MatchCommon::Quit();
        match::MatchEventMan::Quit();
    }
};
