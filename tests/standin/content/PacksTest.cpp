/*
 * Loads each layout and scene from the packs that Resources holds and from those in its bundles
 * folder, and demands after each one that nothing was reported. The folder's packs are added to
 * Bundles before the first asset is loaded.
 */
#include "engine/asset/Blueprint.h"
#include "engine/asset/Bundles.h"
#include "engine/asset/Resources.h"
#include "engine/data/Json.h"
#include "tests/engine/InWorld.h"

namespace {

// With the packs that the build makes.
TEST_F(InWorld, EveryLayoutAndSceneIsReadWithoutAWord) {
    Resources::Open();
    std::vector<std::shared_ptr<Pack>> packs{Resources::All()};
    for (auto& entry : std::filesystem::recursive_directory_iterator(Resources::Folder() / "bundles"))
        if (entry.is_regular_file()) Bundles::Add(packs.emplace_back(Pack::Open(entry.path())));

    int count = 0;
    for (auto& pack : packs)
        for (auto& path : pack->Paths()) {
            if (path.ends_with(".layout")) EXPECT_TRUE(pack->Load<Blueprint>(path));
            else if (path.ends_with(".scene")) MakeTree(Data::Table{{"below", ParseJson(*pack->File(path))}});
            else continue;
            EXPECT_EQ(Told(), "") << pack->Name() << " " << path;
            ++count;
        }
    // If no pack were found, the loops above would pass without a single check.
    EXPECT_GT(count, 10);
    Resources::Use({});
}

}    // namespace
