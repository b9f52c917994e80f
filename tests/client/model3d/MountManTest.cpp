/*
 * Runs bundle mounting frame by frame over twenty small served bundles and checks what loads
 * first, what stays and what goes. A MountPoint asks for a bundle at a priority and tells when
 * that request is done; while it lives it also keeps the bundle from being cleared. Frames must
 * run after mount points go away, because the tests look at the loaded bundles only then.
 */
#include "client/model3d/mount/MountMan.h"
#include "engine/data/Random.h"
#include "tests/client/assets/WithBundles.h"

using namespace mount_man;

namespace {

struct MountManTest : WithBundles {
    void SetUp() override {
        WithBundles::SetUp();
        for (int i = 0; i < 20; ++i) add("bundle" + std::to_string(i), {{"a.txt", "text " + std::to_string(i)}});
        serve();
    }
    static bool IsLoaded(int i) { return AssetBundles::AssetBundleManager::Instance()->ContainsLoadedAssetBundle("bundle" + std::to_string(i)); }
};

TEST_F(MountManTest, UrgentBundlesComeFirstAndIdleOnesStay) {
    const auto files = UseFiles();
    std::vector<MountPoint> slow;
    for (int i = 0; i < 8; ++i) slow.emplace_back("bundle" + std::to_string(i), Priority::Normal);
    // bundle7 is already waiting in slow at Normal, so this second request has to pull it forward,
    // while bundle9 is new.
    const MountPoint urgent("bundle9", Priority::High), hurried("bundle7", Priority::High);
    runUntil([&] { return urgent.IsCompleted() && hurried.IsCompleted(); });
    EXPECT_FALSE(slow[6].IsCompleted());
    runUntil([&] { return std::ranges::all_of(slow, &MountPoint::IsCompleted); });

    slow.clear();
    Frames(2);
    EXPECT_TRUE(IsLoaded(3));
    MountMan::ClearCache();
    EXPECT_FALSE(IsLoaded(3));
    // hurried still holds bundle7, so clearing the cache takes bundle3 but not this one.
    EXPECT_TRUE(IsLoaded(7));
}

TEST_F(MountManTest, WhatIsMissingIsNoneAndTriedAgainByTheNext) {
    const MountPoint missing("nowhere", Priority::High), after("bundle1", Priority::Normal);
    runUntil([&] { return missing.IsCompleted() && after.IsCompleted(); });
    EXPECT_FALSE(missing.Bundle());
    EXPECT_TRUE(after.Bundle());
}

TEST_F(MountManTest, AThousandThatComeAndGoLeaveNothing) {
    Random random(7);
    std::vector<MountPoint> held;
    for (int i = 0; i < 1000; ++i) {
        // Numbers from 20 on name bundles that SetUp didn't add, so failing requests are mixed in.
        held.emplace_back("bundle" + std::to_string(random.Next(0, 25)), Priority(random.Next(0, 4)));
        if (random.Next(0, 3) == 0) held.erase(held.begin() + random.Next(0, int(held.size())));
        if (i % 10 == 0) Frames(1);
    }
    runUntil([&] { return std::ranges::all_of(held, &MountPoint::IsCompleted); });
    held.clear();
    Frames(2);
    for (int i = 0; i < 20; ++i) EXPECT_FALSE(IsLoaded(i)) << i;
}

}    // namespace
