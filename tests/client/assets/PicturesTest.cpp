/*
 * Checks the delivered content against its own tables: for the rows of each table it asks the
 * matching agent where the picture should be, and then looks whether a file is really there. SetUp
 * loads the master tables from the bundles next to the test program, since the agents and the
 * loops both read them. What isn't found is collected in `missing` and reported together at the
 * end, so one run shows all gaps.
 */
#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/master/MasterData.h"
#include "client/master/MasterDataContainer.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Formation.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Loading.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Profile.h"
#include "client/master/tables/Store.h"
#include "engine/asset/Pack.h"
#include "engine/asset/Resources.h"
#include "tests/engine/InWorld.h"

#include <filesystem>
#include <set>

using namespace Qm::TextureLoader;
using CSDEF::REWARD::CATE;
using Qm::MasterData;

namespace {

namespace fs = std::filesystem;

// The content that the game is delivered with.
struct Pictures : InWorld {
    // Found from the running program and not from the working directory, so the test can be
    // started from anywhere.
    const fs::path folder = fs::read_symlink("/proc/self/exe").parent_path() / "content/bundles";
    // Bundles that have been opened, kept because many pictures share one. A bundle without a file
    // stays here as null and counts as having no assets.
    std::map<std::string, std::shared_ptr<Pack>> packs;
    std::set<std::string> missing;

    void SetUp() override {
        InWorld::SetUp();
        Resources::Open();
        // A bundle can hold several tables; each is added under its own asset name, by which
        // MasterData finds it.
        for (auto& file : fs::directory_iterator(folder / "Android_Master/qm/masterdata")) {
            const auto pack = Pack::Open(file.path());
            for (auto& name : pack->AssetNames()) Qm::MasterDataContainer::Add({{name, pack->Load<Qm::MasterDataDic>(name)}});
        }
    }
    void TearDown() override { Qm::MasterDataContainer::Clear(); }

    // A place without a bundle means a PNG among the game's built-in resources. Otherwise the
    // asset may be given by its full name or by the end of its path: "a" fits "x/a" but not "xa",
    // because the slash is part of the comparison.
    bool isThere(const Picture::Place& place) {
        if (place.bundle.empty()) return Resources::File(place.asset + ".png").has_value();
        auto& pack = packs[place.bundle];
        if (const auto file = folder / "Android" / place.bundle; !pack && fs::exists(file)) pack = Pack::Open(file);
        const auto names = pack ? pack->AssetNames() : std::vector<std::string>();
        return std::ranges::any_of(names, [&](auto& name) { return name == place.asset || name.ends_with("/" + place.asset); });
    }
    // The places are alternatives, so one that exists is enough. If none does, only the first is
    // noted, and as a set keeps equal entries once, a picture shared by many rows is reported
    // once. A picture without places fails too and is noted as "nothing".
    void check(const Picture& picture) {
        if (!std::ranges::any_of(picture.places, [this](auto& place) { return isThere(place); }))
            missing.insert(picture.places.empty() ? "nothing" : picture.places[0].bundle + "@" + picture.places[0].asset);
    }
};

TEST_F(Pictures, AreThereForAllThatTheTablesName) {
    using SIZE = CSDEF::CARD::SIZE;
    for (auto size : {SIZE::SMALL, SIZE::MIDDLE, SIZE::LARGE, SIZE::MATCH_FRONT, SIZE::MATCH_BACK, SIZE::MATCH_BUSTUP, SIZE::HOME_FRONT}) {
        check(CardAgent::Find(0, size));
        for (auto card : MasterData::Card) check(CardAgent::Find(card.Id(), size));
    }
    for (bool isLarge : {false, true}) {
        for (auto emblem : MasterData::Emblem) check(EmblemAgent::Find(emblem.Id(), isLarge));
        for (auto badge : MasterData::Badge) check(BadgeAgent::Find(badge.Id(), isLarge));
    }
    for (auto team : MasterData::LeagueTeam) check(TeamNameAgent::Find(team.Id())), check(YellItemAgent::Find(team.Id()));
    for (auto country : MasterData::Country) check(FlagIconAgent::Find(country.Id()));
    for (auto uniform : MasterData::Uniform) check(UniformIconAgent::Find(uniform.Id()));
    for (auto formation : MasterData::Formation) check(FormationIconAgent::Find(formation.Id()));
    // Senses whose icon number is 0 have no picture to look for.
    for (auto knack : MasterData::CardKnack) if (knack.CardKnackIcon()) check(SenseIconAgent::Find(knack.Id(), CSDEF::KNACK::SIZE::SMALL));
    for (auto stamp : MasterData::Stamp) check(StampAgent::Find(stamp.Id()));
    for (auto item : MasterData::ItemRecovery) check(ItemIconAgent::Find(CSDEF::ITEM::CATE::PARAM_RECOVERY, item.Id()));
    for (auto item : MasterData::ItemSkillMaterial) check(ItemIconAgent::Find(CSDEF::ITEM::CATE::SP_SKILL_MATERIAL, item.Id()));
    for (auto item : MasterData::ItemCardExp) check(ItemIconAgent::Find(CSDEF::ITEM::CATE::CARD_EXP, item.Id()));
    for (auto reward : MasterData::Reward) check(IconAgent::Find(reward.RewardCat1Id(), reward.RewardCat2Id(), reward.RewardCat3Id()));
    // Runs over the enum and not over a table, so categories that no reward uses at present are
    // covered as well.
    for (auto& [name, category] : MembersOf<CATE>()) check(AgentBase::Find(CATE(category)));
    std::string all;
    for (auto& each : missing) all += each + "\n";
    EXPECT_EQ(all, "");

    // Empty tables would let all the loops above pass without a single check, so this makes sure
    // that there were rows.
    EXPECT_GT(MasterData::Card.GetKeys().size(), 200);
    // The progress of downloads and the size still to fetch are reckoned from this column, so it
    // has to match the delivered files to the byte.
    for (auto bundle : MasterData::LoadBundles) EXPECT_EQ(fs::file_size(folder / "Android" / bundle.Name()), bundle.Size());
    Told();
}

}    // namespace
