/*
 * Checks where the picture agents look for their pictures and how loaded pictures reach their
 * receivers. Small master tables, written as text, replace the real ones; the first tests compare
 * only names of bundles and assets. AgentLoads goes further and serves bundles whose pictures
 * differ in width, so that a width tells which one arrived. The tables are shared by the whole
 * process, which is why both fixtures clear them at the end.
 */
#include "client/assets/EmblemObj.h"
#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/cards/CardManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterDataContainer.h"
#include "client/modes/tm2/MementoAgent.h"
#include "client/storage/LocalSaveData.h"
#include "engine/ui/Image.h"
#include "standin/content/MasterTables.h"
#include "tests/client/assets/WithBundles.h"
#include "tests/support/DataFolder.h"

using namespace Qm::TextureLoader;
using CSDEF::REWARD::CATE;
using LANG = CSDEF::OPTION::LANGUAGE;
using SIZE = CSDEF::CARD::SIZE;

namespace {

// The source has column names in its first line, tabs between the columns and one row per line. A
// test may give the same name again to go on with other rows.
void use(const std::string& name, const std::string& source) {
    Qm::MasterDataContainer::Add({{name, Qm::MasterDataDic::Read(content::MakeTable(source, true))}});
}

// Joins the places in their order, as "bundle@asset or bundle@asset". A place without an asset is
// left out, so a picture that is found nowhere gives an empty text, while one without a bundle
// begins with "@".
std::string textOf(const Picture& picture) {
    std::string all;
    for (auto& [bundle, asset] : picture.places) if (!asset.empty()) all += (all.empty() ? "" : " or ") + bundle + "@" + asset;
    return all;
}

struct Agents : InWorld {
    void TearDown() override { Qm::MasterDataContainer::Clear(); }
};

TEST_F(Agents, KnowWhereTheirPicturesAre) {
    // Card 121 has an empty photo id, for the case in which the card is known but its photo is
    // not.
    use("MasterCard", "id\tplayer_photo_id\n120\t18012345\n121\t\n");
    use("MasterCardKnack", "id\tcard_knack_icon\n5\t12\n6\t0\n");
    use("MasterCountry", "id\tshort_country_name\n76\tbra\n");
    // Each row takes another way: 12 has its own shirt and socks, 13 names a package, and 14 has
    // only socks of its own.
    use("MasterUniform", "id\tuniform_package_id\tzor_team_id\tuniform_no\tis_custom_uniform\tis_custom_socks\n12\t\t0\t0\t1\t1\n13\tpkg7\t31\t2\t0\t0\n14\t\t0\t0\t0\t1\n");
    const std::string card = "packdata/card/000000000/cardpack_000000000/card_000000000_";
    // Many folders come from rounding the id down: card 120 lies under 100, emblem 1386 under
    // 1300, gacha 1205 under 1200. Card 7 is in no table and falls back to the card with number 0.
    // Two places joined by "or" are a picture and its substitute, as stage 3 and then stage 1. The
    // ROAD_TO_GLORY panel is asked for with 5 and SMALL, yet expects 00001 and the ending "l".
    const std::pair<Picture, std::string> cases[] = {
        {CardAgent::Find(120, SIZE::MIDDLE), "packdata/card/000000100/cardpack_000000120@card_000000120_m"},
        {CardAgent::Find(7, SIZE::LARGE), "@" + card + "l"},
        {CardAgent::Find(0, SIZE::NONE), "@" + card + "s"},
        {PlayerDirectoryAgent::Find(120), "packdata/directory/18/01801@S018012345"},
        {PlayerDirectoryAgent::Find(121), ""},
        {SenseIconAgent::Find(5, CSDEF::KNACK::SIZE::LARGE), "packdata/sense_icon_new/pack_0012@Obj_ico_sense_0012_l"},
        {SenseIconAgent::Find(6, CSDEF::KNACK::SIZE::SMALL, true), "qm/menu/menu_common@Obj_ico_presense"},
        {EmblemAgent::Find(1386, true), "packdata/emblem/embpack_01300@emb01386_l"},
        {EmblemAgent::Find(1386, EmblemAgent::Form::LICENSE), "qm/home/main_home@license_01386"},
        {BannerAgent::Find(512, LANG::JPN), "packdata/banner/00500/bnrpack_00512@bnr_00512_jpn"},
        {BannerAgent::Find(100001, LANG::ENG), "packdata/banner/0001/bnrpack_000100001@bnr_100001_eng"},
        {BannerAgent::Find(0), ""},
        {GachaAgent::Find(1205, 3, LANG::ENG), "packdata/gacha/01200/gchpack_01205@gacha_01205_03_eng"},
        {BadgeAgent::Find(BadgeAgent::ConvertBadgeIdFromClubIdAndGrade(10, BadgeAgent::TYPE_CLUB_BADGE_GRADE::SILVER), true),
         "packdata/badge/bdgpack_1000@badge_1028_l"},
        {StampAgent::Find(1234), "packdata/menu/stampicon/pack_012@stp_01234"},
        {RtGBgAgent::Find(3), "packdata/rtg_bg/rtgl_bg_stage_0003@Rtgl_bg_stage_0003_etc or packdata/rtg_bg/rtgl_bg_stage_0001@Rtgl_bg_stage_0001_etc"},
        {LoginBonusAgent::Find(7, "cat_bnr", LANG::JPN), "packdata/login_bonus/login_bonus_bnrpack/00000/lbbnrpack_00007@login_bonus_bnrpack_00007_jpn"},
        {LoginBonusAgent::Find(7, "cat_bg"), "packdata/login_bonus/login_bonus_bg/00000/lbbg_00007@login_bonus_bg_00007"},
        {MTPanelAgent::Find(CSDEF::MATCH::TYPE::VS_MODE, 2, 10, MTPanelAgent::SIZE::SMALL),
         "packdata/match_menu/rank_match/match_panel_014_002_00010_s@match_panel_014_002_00010_s"},
        {MTPanelAgent::Find(CSDEF::MATCH::TYPE::TOURNAMENT2, 1, 1, MTPanelAgent::SIZE::NONE),
         "packdata/match_menu/championship/match_panel_012_001_00001_@match_panel_012_001_00001_"},
        {MTPanelAgent::Find(CSDEF::MATCH::TYPE::ROAD_TO_GLORY, 7, 5, MTPanelAgent::SIZE::SMALL),
         "packdata/match_menu/victory_road/match_panel_003_007_00001_l@match_panel_003_007_00001_l"},
        {FlagIconAgent::Find(0, CSDEF::OPTION::FLAGTYPE::HEX), "qm/menu/qm_menu_flag_icon@flag_FRE_l"},
        {FlagIconAgent::Find(76), "qm/menu/qm_menu_flag_icon@flag_BRA"},
        {FlagIconAgent::Find(77), ""},
        {CardRole4IconAgent::Find(CSDEF::CARD::ROLE4::NONE), ""},
        {CardTypeIconAgent::Find(CSDEF::CARD::TYPE::POWER), "qm/menu/menu_common@Obj_ico_cardtype_POWER"},
        {SpLeagueIconAgent::Find(CSDEF::SP_LEAGUE::DIV::NONE), "qm/menu/menu_common_sub@Obj_ico_spleague_none"},
        {MatchEpRankIconAgent::Find(4), ""},
        {MatchRankIconAgent::Find(CSDEF::PLAYER::RANK::BEST), "qm/menu/menu_common@Match_ico_018_resultA_4"},
        {SkillRankIconAgent::Find(CSDEF::TEAMSKILL::RANK::B), "qm/menu/menu_common@Obj_ico_skillrank_b"},
        {StoreIconAgent::Find(CSDEF::COIN_STORE::STORE_ID::VS, true), "qm/menu/menu_common@Store_ico_006_coin_s"},
        {StrongBoxIconAgent::Find(CSDEF::REWARD::BOX::GOLD, true), "qm/menu/menu_common@Obj_img_strongbox_003_b"},
        {SupportStateIconAgent::Find(CSDEF::USER::SUPPORTER_STATE::BOTH, true), "qm/menu/menu_common@Support_ico_003_tm"},
        {RisingStadium2BossIconAgent::Find(CSDEF::RS2::BATTLE_CAT::GIGA, 1), "qm/menu/match/rs2/rising_stadium_main@rising_stadium_stadium_icon_03_l"},
        {TrophyIconAgent::Find(12, 3, TROPHY_ITEM::SHIELD, TROPHY_IMAGE::PHOTO),
         "qm/menu/trophy_icon/qm_menu_trophy_icon@0012_0003_shield_photo or qm/menu/trophy_icon/qm_menu_trophy_icon@0001_0001_shield_photo"},
        {tm2::MementoAgent::Find(12, 3, tm2::MEMENTO::MEDAL_GOLDEN, tm2::IMAGE::PHOTO),
         "packdata/trophy/trppack_0012_0003@medal_golden_photo or packdata/trophy/trppack_0001_0001@medal_golden_photo"},
        {ItemIconAgent::Find(CSDEF::ITEM::CATE::CARD_EXP, 7), "qm/menu/qm_menu_item_icon@Obj_item_exp_0007"},
        {ItemIconAgent::Find(CSDEF::ITEM::CATE::YELL, 7), ""},
        {UniformIconAgent::Find(0), "qm/menu/uniform_icon/special/00000000@uni_default"},
        {UniformIconAgent::Find(12, UniformIconAgent::CUSTOM::MAIN), "qm/menu/uniform_icon/custom/qm_menu_uniform_icon_custom@Obj_ico_BWN_Uniform_00012_Main"},
        {UniformIconAgent::Find(13), "qm/menu/uniform_icon/special/pkg7@uni_0031_1"},
        {UniformIconAgent::Find(14), "qm/menu/uniform_icon/socks/qm_menu_uniform_icon_socks@Obj_ico_BWN_Socks_00014"},
        {IconAgent::Find(CATE::EB, 1500), "qm/menu/reward_icon/qm_menu_reward_icon@reward_icon_eb_1500_000 or @UI/Reward/reward_001"},
        {IconAgent::Find(CATE::BADGE, 1), "packdata/badge/bdgpack_0000@badge_0001_l"}};
    for (auto& [found, expected] : cases) EXPECT_EQ(textOf(found), expected);
    Told();

    const DataFolder data;
    // With LOW the same card comes from card_low, unless the third argument is true, which leads
    // back to the usual folder.
    Qm::LocalSaveData::SaveCardGraphic(CSDEF::OPTION::GRAPHIC::LOW);
    EXPECT_EQ(textOf(CardAgent::Find(120, SIZE::SMALL)), "packdata/card_low/000000100/cardpack_000000120@card_000000120_s");
    EXPECT_EQ(textOf(CardAgent::Find(120, SIZE::SMALL, true)), "packdata/card/000000100/cardpack_000000120@card_000000120_s");
    // Put back, as the cases above expect the usual folder.
    Qm::LocalSaveData::SaveCardGraphic(CSDEF::OPTION::GRAPHIC::NORMAL);
}

// Compares the build numbers of a pack in two tables. While PreMasterBundleVer has 5 and
// MasterBundleVer 7, the answer is two strings, bundle and asset; once both have 7, it is a single
// path. Whoever reads the result has to tell the two apart by the number of strings.
TEST_F(Agents, EmblemsAreDownloadedOnceTheyAreNewer) {
    use("MasterEmblem", "id\ttype\n42\tSPRITE\n43\tSPRITE\n");
    use("MasterEmblemPack", "id\tpack_id\n42\t3\n43\t0\n9998\t12\n");
    use("PreMasterBundleVer", "key\tbuild_no\nembpack_0003\t5\n");
    use("MasterBundleVer", "key\tbuild_no\nembpack_0003\t7\n");
    EXPECT_EQ(EmblemObj::GetEmblemResources(42), (std::vector<std::string>{"packdata/emblem/embpack_0003", "emb00042"}));
    use("PreMasterBundleVer", "key\tbuild_no\nembpack_0003\t7\n");
    EXPECT_EQ(EmblemObj::GetEmblemResources(42), std::vector<std::string>{"packdata/emblem/embpack_0003/emb00042"});
    // 9998 has a pack but no row in MasterEmblem, so there are no resources for it.
    EXPECT_TRUE(EmblemObj::GetEmblemResources(9998).empty());
    // Three paths in one comparison, parted by bars. 9998 gets only its pack, since its emblem is
    // unknown; 43 is known but has pack 0 and gets nothing, hence the bar at the end.
    EXPECT_EQ(EmblemObj::GetEmblemPath(42) + "|" + EmblemObj::GetEmblemPath(9998) + "|" + EmblemObj::GetEmblemPath(43),
              "packdata/embpack/embpack_0003/emb00042|packdata/embpack/embpack_0012|");
}

// Serves bundles with pictures one pixel high. Tests ask an agent for a sprite with take() and
// then read the width with taken(), in this order and one request at a time.
struct AgentLoads : WithBundles {
    std::vector<int> widths;                           // of what was handed over; 0 for none
    Ref<Object> screen;

    void SetUp() override {
        WithBundles::SetUp();
        // The width is the only mark of a picture, so each one here needs another width, and none
        // may be 0.
        const auto picture = [](int width) { return Texture(width, 1).ToPng(); };
        add("packdata/card/000000100/cardpack_000000120", {{"card_000000120_s.png", picture(3)}, {"card_000000120_l.png", picture(4)}});
        add("packdata/rtg_bg/rtgl_bg_stage_0001", {{"Rtgl_bg_stage_0001_etc.png", picture(5)}});
        // The bundle of stage 3 exists but holds no picture, so the agent has to notice the
        // missing asset, not a missing bundle, before it turns to stage 1.
        add("packdata/rtg_bg/rtgl_bg_stage_0003", {{"about.txt", ""}});
        // Comes after the bundles are added; a test that adds more calls it again.
        serve();
        use("MasterCard", "id\n120\n");
        // Rewards 1 and 2 name each other, and 3 leads to card 120.
        use("MasterReward", "id\treward_cat_1_id\treward_cat_2_id\treward_cat_3_id\n1\tREWARD_ID\t2\t0\n2\tREWARD_ID\t1\t0\n3\tCARD\t120\t0\n");
        screen = NewObject("Screen");
    }
    void TearDown() override { Qm::MasterDataContainer::Clear(), WithBundles::TearDown(); }

    // The callback is tied to the screen: once that is destroyed, nothing may be handed over. An
    // absent sprite is noted as 0, which tells "nothing found" from "never called".
    Callback<std::shared_ptr<Sprite>> take() {
        return {screen, [this](std::shared_ptr<Sprite> sprite) { widths.push_back(sprite ? int(sprite->Size().x) : 0); }};
    }
    int taken() {
        EXPECT_TRUE(widths.empty());                   // never within the call
        runUntil([this] { return !widths.empty(); });
        // Ten more frames give a second handover time to come, which the count of 1 would then
        // show.
        Frames(10);
        EXPECT_EQ(widths.size(), 1);
        // Empties the list as it reads, so the next request starts with none; without this the
        // first check of the next call would fail.
        return std::exchange(widths, {}).at(0);
    }
};

TEST_F(AgentLoads, EmblemsGoOnWhenTheyShowAgain) {
    add("packdata/emblem/embpack_0003", {{"emb00042.png", Texture(6, 1).ToPng()}, {"emb00043.png", Texture(7, 1).ToPng()}});
    serve();
    use("MasterEmblem", "id\ttype\n42\tSPRITE\n43\tSPRITE\n");
    use("MasterEmblemPack", "id\tpack_id\n42\t3\n43\t3\n");
    use("MasterBundleVer", "key\tbuild_no\nembpack_0003\t7\n");
    const auto emblem = screen->Add<EmblemObj>();
    // The id is set before the flag that asks for the work.
    const auto show = [&](int id) { emblem->RequestId = id, emblem->isExec = true; };
    show(42);
    Frames(1);
    // One frame has begun the request, so this hides the object in the middle of it. The test then
    // expects the emblem to arrive after the object shows again, without another request.
    screen->SetActive(false);                          // while it loads
    Frames(5);
    screen->SetActive(true);
    runUntil([&] { return emblem->EmblemId() == 42; });
    // Fetched only after the first emblem is there. The same reference serves for the next emblem
    // too, which shows that the widget was kept and not replaced.
    const auto image = screen->Get<Image>();
    EXPECT_EQ(image->GetSprite()->Size().x, 6);
    show(43);
    runUntil([&] { return emblem->EmblemId() == 43; });
    EXPECT_EQ(image->GetSprite()->Size().x, 7);        // in the same widget
    // 5 is in neither table. The emblem still takes on the id, which ends the wait, but its image
    // is removed and the reference turns empty.
    show(5);
    runUntil([&] { return emblem->EmblemId() == 5; });
    EXPECT_FALSE(image);
}

TEST_F(AgentLoads, ImagesShowWhatTheyWereAskedForLast) {
    const auto image = screen->Add<Image>();
    // Two requests for one image: the card is 4 wide and the stage picture 5. Whichever loads
    // first, the second request has to win.
    Qm::ShowPicture(image, CardAgent::Load(120u, SIZE::LARGE));
    Qm::ShowPicture(image, RtGBgAgent::Load(3u));
    // Stays off as long as no picture is there, so nothing wrong is seen meanwhile.
    EXPECT_FALSE(image->IsEnabled());
    screen->SetActive(false);                          // as a row that is filled before it is shown
    runUntil([&] { return image->IsEnabled(); });
    // Time for the card to arrive late; had it replaced the later picture, the width would be 4.
    Frames(10);
    EXPECT_EQ(image->GetSprite()->Size().x, 5);
}

// Goes through found, substituted and missing pictures in turn, and checks that each request is
// answered exactly once. The order matters: the small card that reward 3 loads is what the cache
// is asked for afterwards.
TEST_F(AgentLoads, HandOverOnce) {
    RtGBgAgent::ExecSprite(take(), 3u);
    EXPECT_EQ(taken(), 5);                             // the first stage stands for it
    FlagIconAgent::ExecSprite(take(), 5u);
    EXPECT_EQ(taken(), 0);
    IconAgent::ExecSprite(take(), CATE::REWARD_ID, 1u);    // two rows that point at each other
    // Following 1 to 2 to 1 would never end, so the agent has to give up and hand over nothing.
    EXPECT_EQ(taken(), 0);
    IconAgent::ExecSprite(take(), CATE::REWARD_ID, 3u);
    EXPECT_EQ(taken(), 3);
    // The sprite has been handed over and its bundle is no longer held.
    EXPECT_FALSE(AssetBundles::AssetBundleManager::Instance()->ContainsLoadedAssetBundle("packdata/card/000000100/cardpack_000000120"));

    const auto manager = Qm::CardManager::Instance();
    // The small card came in through the reward and is kept by the manager.
    EXPECT_EQ(manager->GetCardFromCache(120, SIZE::SMALL)->Size().x, 3);
    CardAgent::ExecSprite(take(), 120u, SIZE::LARGE);
    EXPECT_EQ(taken(), 4);
    // The large one was handed over just the same but is not kept.
    EXPECT_FALSE(manager->GetCardFromCache(120, SIZE::LARGE));

    CardAgent::ExecSprite(take(), 120u, SIZE::LARGE);
    Destroy(screen);                                   // which closes before the picture is there
    Frames(60);
    // The list belongs to the fixture and not to the screen, so it can still be read here and
    // would show a late call.
    EXPECT_TRUE(widths.empty());
    // A request that nobody waits for any more still has to let go of its bundle.
    EXPECT_FALSE(AssetBundles::AssetBundleManager::Instance()->ContainsLoadedAssetBundle("packdata/card/000000100/cardpack_000000120"));
}

}    // namespace
