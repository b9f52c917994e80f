// Bones and clips made in code, for tests that know their numbers.
#pragma once

#include "client/match/playback/actors/BehaviorSelector.h"
#include "client/match/playback/actors/PlayerAnimationDB.h"

// A root and a hand, which is ahead of it.
inline anim3d::Hierarchy bones() {
    // PairIndex names the bone that takes over in a mirrored motion: the hands 1 and 2 point at
    // each other, the root at itself.
    return {{.Name = "root_main", .PairIndex = 0, .Pos = {}}, {.Name = "hand_l", .ParentIndex = 0, .PairIndex = 2, .Pos = {-0.5F, 1, 1}},
            {.Name = "hand_r", .ParentIndex = 0, .PairIndex = 1, .Pos = {0.5F, 1, 1}}};
}

// One that leads ahead, and to the right, by so many metres a frame.
inline std::shared_ptr<anim3d::Anim3DCore> clip(int frames, int blend, std::vector<int> hits, std::vector<int> cancels, float right = 0, float ahead = 0.1F) {
    auto core = std::make_shared<anim3d::Anim3DCore>();
    core->m_endFrame = frames;
    // These point into the float table built below: entry 0 is a lone zero, the way to the right
    // starts at 1, and the way ahead at frames + 2. For 20 frames they take entries 1 to 21 and 22
    // to 42. Change the layout and the offsets together.
    core->m_curveTableOffsets = {2, 1, 0, 0, std::uint16_t(frames + 2), 0, 0, 0};
    core->m_curveTableFloat = {0};
    for (int frame = 0; frame <= frames; frame++) core->m_curveTableFloat.push_back(right * float(frame));
    for (int frame = 0; frame <= frames; frame++) core->m_curveTableFloat.push_back(ahead * float(frame));
    auto& notes = core->m_infoData;
    // Three sections follow one another: hits, cancels, blend. A hit takes three words and lasts
    // until the next frame.
    notes.push_back(std::uint16_t(hits.size()));
    for (const int hit : hits) notes.insert(notes.end(), {std::uint16_t(hit), std::uint16_t(hit + 1), 1});
    // The index is taken before the section is written, so it points at the section's count. One
    // hit fills words 0 to 3 and gives 4 here; with no cancels the blend section then starts at 5.
    core->m_cancelIndex = std::uint16_t(notes.size());
    notes.push_back(std::uint16_t(cancels.size()));
    notes.insert(notes.end(), cancels.begin(), cancels.end());
    core->m_blendStartIndex = std::uint16_t(notes.size());
    notes.insert(notes.end(), {std::uint16_t(blend > 0), std::uint16_t(blend)});
    auto rest = std::make_shared<anim3d::Skeleton>(bones());
    // The rest pose is the hierarchy's own, for its three bones.
    for (std::size_t i = 0; i < 3; i++) rest->Pos[i] = bones()[i].Pos, rest->Rot[i] = {};
    core->BindPose = rest;
    // Comes last, when curves, notes and pose are all in place.
    core->Prepare();
    return core;
}

// The bits between these hold speeds: MotionsTest reads 0x153 as all three flags with PostSpeed 1
// and PrevSpeed 2.
constexpr int LOOP = 1, IDLE = 1 << 4, MOVING = 1 << 8;

inline match::PlayerAnimationDB tableOf(std::vector<std::pair<std::shared_ptr<anim3d::Anim3DCore>, int>> clips) {
    match::PlayerAnimationDB asset;
    for (auto& [core, flags] : clips) {
        // A missing clip still takes a row and its flags, so that clips keep their numbers.
        asset.m_anims.push_back(core ? std::make_shared<anim3d::Anim3D>() : nullptr);
        if (core) asset.m_anims.back()->Core = core;
        asset.m_flags.push_back(std::uint16_t(flags));
    }
    asset.m_hrc = std::make_shared<anim3d::Anim3DHrc>();
    asset.m_hrc->Hrc = bones();
    return asset;
}
