// Gives a match the motions that come with the content, and bodies that are nothing but bones.
#pragma once

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/actors/BehaviorSelector.h"
#include "client/match/playback/actors/Footballer.h"
#include "engine/asset/Pack.h"
#include <filesystem>

// The members are initialised in the order they stand in, so the pack is open before the asset is
// loaded from it, and the constructor then builds db from that asset. Bundles are looked for
// beside the executable, not in the working directory.
struct Motions {
    static std::shared_ptr<engine::Pack> Open(const std::string& bundle) {
        return engine::Pack::Open(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/bundles/Android" / bundle);
    }
    std::shared_ptr<engine::Pack> pack = Open("qm/3d/3dan");
    std::shared_ptr<match::PlayerAnimationDB> asset = pack->Load<match::PlayerAnimationDB>("PlayerAnimationDB");
    std::shared_ptr<const match::PlayerAnimationDBCore> db;

    Motions() {
        using namespace match::playback::behavior;
        // One selector is loaded for each member of Kind, and the member's name is also the
        // asset's name.
        for (auto& [name, kind] : engine::MembersOf<Kind>())
            SetSelector(Kind(kind), pack->Load<MatchPlaybackPlayerBehaviorSelector>("BundleData/Match/3D/player/behavior/" + std::string(name)));
        asset->SetBindPose();
        // The match's common data shares this table with db, so a Motions made later replaces it
        // there.
        match::MatchCommon::Common().AnimationDB = db = std::make_shared<match::PlayerAnimationDBCore>(*asset);
    }
    engine::Ref<engine::Object> MakeBody(const std::string& name, engine::Ref<engine::Object> root = {}) const {
        const auto body = engine::NewObject(name, root);
        anim3d::AddBones(db->Hrc(), body);
        return body;
    }
};
