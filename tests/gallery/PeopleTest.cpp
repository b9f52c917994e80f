// Whoever and whatever can be seen in a match, to be looked at: build/people_*.png. A row more in a table of content/models
// is there without a change here.
#include "client/common/widgets/Extensions.h"
#include "client/master/MasterDataContainer.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/actors/PlayerAnimationDB.h"
#include "client/match/presentation/CutScenePlayer.h"
#include "client/match/presentation/effects/MatchSkillMan.h"
#include "client/model3d/animation/Anim3DComponent.h"
#include "client/model3d/player/PlayerModel.h"
#include "client/model3d/player/PlayerModelAgent.h"
#include "client/model3d/player/PlayerModelComponent.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Bundles.h"
#include "engine/asset/Resources.h"
#include "engine/render/Camera.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "standin/content/MasterTables.h"
#include "standin/content/Rows.h"
#include "standin/content/SourceFile.h"
#include "standin/content/TableFiles.h"
#include "tests/engine/ui/OnScreen.h"
#include "tests/gallery/ShownMatch.h"

namespace {

Routine Show(Ref<model3d::PlayerModelComponent> player, model3d::PlayerLook look) {
    player->SetConfig(co_await model3d::PlayerModelAgent::GetModel(look));
}

// People stand before a camera that sees them as they are, however far away: metres from the upper left corner.
struct People : OnScreen {
    static constexpr Vec2 SIZE{1440, 2560};

    Ref<Camera> camera;
    std::vector<std::shared_ptr<Pack>> packs;

    People() : OnScreen(SIZE) {
        Resources::Open();
        camera = NewObject("Camera")->Add<Camera>();
        camera->Background = Color::Bytes(38, 66, 84);
        camera->Order = 1;
        for (auto& file : std::filesystem::recursive_directory_iterator(Resources::Folder() / "bundles/Android/qm/3d"))
            if (file.is_regular_file()) Bundles::Add(packs.emplace_back(Pack::Open(file.path())));
        Bundles::Add(packs.emplace_back(Pack::Open(Resources::Folder() / "bundles/Android/qm/ma/mama")));
        // A directory walk has no specified order. Sorting by name makes Find() choose the same
        // pack on each run when two of them hold an asset of one name.
        std::ranges::sort(packs, {}, &Pack::Name);
    }

    // OrthographicSize is half the height, and the camera goes to the middle of the picture, which
    // puts (0, 0) in the upper left corner. A width of 13.5 gives a height of 24, so the size is
    // 12 and the camera stands at (6.75, -12).
    void See(float width) const {
        const float height = width * SIZE.y / SIZE.x;
        camera->OrthographicSize = height / 2;
        camera->Place().SetPosition({width / 2, -height / 2, -20});
    }

    static std::vector<std::string> Ids(const std::string& table) {
        std::vector<std::string> ids;
        for (content::Rows row(content::ReadTable("content/models/" + table + ".tsv")); row.Next();) ids.push_back(row.Text("id"));
        return ids;
    }

    // By its name alone, wherever it is.
    template <class T>
    std::shared_ptr<T> Find(const std::string& name) const {
        // The first pack in name order that has it wins. A miss marks the test as failed but does
        // not stop it, so callers must cope with null: Put() leaves the part out, AllMotions
        // asserts.
        for (auto& pack : packs) if (const auto found = pack->Load<T>(name)) return found;
        ADD_FAILURE() << "there is no " << name;
        return nullptr;
    }

    // The text is laid out at font size 30 and then scaled, so size is the font size in metres:
    // 0.2 makes the box of 900 by 40 about 6 by 0.27 metres. The pivot puts its left end, at half
    // height, on the given point. The object is named after the text, by which AllMotions finds it
    // again.
    static void Write(const std::string& text, Vec2 at, float size = 0.2f) {
        const auto object = NewObject(text);
        object->Place().SetPosition({at.x, at.y, 0});
        object->Place().SetScale({size / 30, size / 30, 1});
        object->Place().SetSize({900, 40});
        object->Place().SetPivot({0, 0.5f});
        const auto words = object->Add<Text>();
        words->SetText(text);
        words->SetFontSize(30);
        words->SetAlign(Alignment::MIDDLE_LEFT);
    }

    // Feet stand at the given point; a turn of 180 looks at whoever looks at them.
    Ref<Object> Put(const std::vector<std::string>& parts, Vec2 at, float turn) const {
        // All parts hang below one object, so moving, turning or scaling it takes them along. An
        // empty list gives an empty person, to which a test adds a model component.
        const auto person = NewObject("Person");
        person->Place().SetPosition({at.x, at.y, 0});
        person->Place().SetRotation(Quaternion::Euler({0, turn, 0}));
        for (auto& part : parts) if (const auto found = Find<Blueprint>(part)) Spawn(*found, person);
        return person;
    }

    void Save(const std::string& name) {
        Frames(1);
        engine::Screen::Save("build/people_" + name + ".png");
    }
};

// The picture is laid out from top to bottom, with y carrying the place where the next block
// begins. Faces, hairs and boots repeat by modulo when there are more bodies, so their tables must
// not be empty.
TEST_F(People, AllLooks) {
    See(13.5f);
    const auto bodies = Ids("bodies"), hairs = Ids("hairs"), faces = Ids("faces"), boots = Ids("boots");
    constexpr std::size_t ROW = 4;
    constexpr float LARGE = 1.7f, HIGH = 3.6f;
    for (std::size_t i = 0; i < bodies.size(); ++i) {
        const Vec2 at{0.9f + float(i % ROW) * 3.3f, -3.5f - float(i / ROW) * HIGH};
        Write(bodies[i], at + Vec2(-0.6f, 3.3f));
        for (const float turn : {205.f, 15.f})
            Put({bodies[i], faces[i % faces.size()], hairs[i % hairs.size()], boots[i % boots.size()]}, at + Vec2(turn == 15 ? 1.5f : 0, 0), turn)
                ->Place().SetScale({LARGE, LARGE, LARGE});
    }
    // Rows are rounded up, so one that is only begun counts: 5 bodies take (5 + 3) / 4 = 2 rows,
    // and y becomes -8.4.
    float y = -1.2f - float((bodies.size() + ROW - 1) / ROW) * HIGH;

    // Heads and boots from near: what is below them lies behind the next row.
    const auto near = [&](const std::string& name, const std::vector<std::string>& parts, Vec2 at, Vec3 middle, float turn, float size) {
        // Scaling works from the feet, so middle, in metres of the unscaled model, is multiplied
        // by size and subtracted to bring that point to the wanted place. A head at 1.72 with size
        // 4 puts the feet 6.88 metres below.
        const auto person = Put(parts, at, turn);
        person->Place().SetScale({size, size, size});
        person->Place().SetPosition({at.x - middle.x * size, at.y - middle.y * size, 0});
        Write(name, {at.x - 0.6f, at.y + 0.85f});
    };
    // Turns of 200, 110 and 20 move the head by 0, 1.4 and 2.8 metres within a column of 4.4.
    for (std::size_t i = 0; i < hairs.size(); ++i)
        for (const float turn : {200.f, 110.f, 20.f})
            near(turn == 200 ? hairs[i] : "", {faces[i % faces.size()], hairs[i]}, {1 + float(i % 3) * 4.4f + (200 - turn) / 90 * 1.4f, y - float(i / 3) * 1.9f}, {0, 1.72f, 0}, turn, 4);
    y -= float((hairs.size() + 2) / 3) * 1.9f;
    for (std::size_t i = 0; i < boots.size(); ++i) near(boots[i], {boots[i]}, {1 + float(i) * 1.8f, y}, {0, 0.07f, 0}, 130, 4);
    y -= 1.6f;
    const auto balls = Ids("balls");
    for (std::size_t i = 0; i < balls.size(); ++i) near("ball " + balls[i], {Format("{0:000}", std::stoi(balls[i]))}, {1 + float(i) * 1.8f, y}, {}, 30, 6);
    Save("looks");
}

// In their club's kits, each with a number, on skins and heads of all kinds; every tenth is a captain.
TEST_F(People, AllKits) {
    // The kits come from the paths of the packed images, so a new image brings a new person; only
    // the referees come from a table.
    std::vector<std::string> kits;                     // "u0001p1"
    for (auto& pack : packs)
        for (auto& path : pack->Paths())
            if (path.find("/uni/image/u") != path.npos && path.find("/edit/") == path.npos) kits.push_back(path.substr(path.rfind('/') + 1, 7));
    ASSERT_GT(kits.size(), 40u);
    for (auto& id : Ids("referees")) kits.push_back("referee" + id);
    // A person takes 1.1 by 3.2 metres and the picture is 16/9 as high as it is wide, so about 0.6
    // rows fit for each column. 60 kits give 10 columns and 6 rows.
    const auto row = std::size_t(std::ceil(std::sqrt(double(kits.size()) / 0.6)));    // all are in the picture
    See(0.3f + float(row) * 1.1f);
    constexpr float LARGE = 1.4f;
    std::vector<Ref<model3d::PlayerModelComponent>> people;
    for (std::size_t i = 0; i < kits.size(); ++i) {
        const Vec2 at{0.7f + float(i % row) * 1.1f, -3 - float(i / row) * 3.2f};
        const auto person = NewObject("Large");            // his own size is that of his player
        person->Place().SetPosition({at.x, at.y, 0});
        person->Place().SetScale({LARGE, LARGE, LARGE});
        Write(kits[i], {at.x - 0.5f, at.y + 2.8f}, 0.17f);
        model3d::PlayerModelConfig config;
        config.SkinID = int(i % 4) + 1;
        config.IsReferee = kits[i].starts_with('r');
        // In "u0001p1" the first five characters are the uniform, a g in sixth place marks a
        // keeper, and the last digit is the type.
        config.IsKeeper = !config.IsReferee && kits[i][5] == 'g';
        config.Uniform = {.PackageID = "00000001", .UniformID = kits[i].substr(0, 5), .UniformType = kits[i].back() - '0', .UniformNumber = int(i % 99) + 1, .BackNumberPosY = 0.5f, .BackNumberScale = 1.1f, .IsCaptain = i % 10 == 0};
        config.Bodyset.SleeveType = 1 + int(i % 4);
        config.Head.EditHead = model3d::EditHeadConfig{.Montage = "1", .Length = "1", .Shape = std::to_string(i % 8 + 1), .BangsShape = "", .ForeheadWidth = ""};
        config.Head.EditHead->HairColor = Color::Bytes(60, 40, 25);
        const auto model = NewObject("Person", person);
        model->Place().SetRotation(Quaternion::Euler({0, i % 2 ? 160.f : 20.f, 0}));
        people.push_back(model->Add<model3d::PlayerModelComponent>());
        people.back()->SetConfig(std::move(config));
    }
    // The models are built while frames go by. After 600 the waiting ends, and the expectations
    // below fail instead of the test hanging.
    for (int i = 0; i < 600 && !std::ranges::all_of(people, [](auto& each) { return each->IsFinished(); }); ++i) Frames(1);
    for (auto& person : people) EXPECT_TRUE(person->IsFinished());
    Save("kits");
}

// 25 metres away the plainer body can't be told from the whole one.
TEST_F(People, FromAfarTheyLookTheSame) {
    constexpr float METRES = 30;                           // across, as a match shows them from there
    See(METRES);
    std::vector<Ref<model3d::PlayerModel>> people;
    for (int i = 0; i < 16; ++i) {
        // The upper eight are seen from the front, the lower eight from behind. In each row every
        // sleeve type is worn once by a player and once by a keeper: i = 1 and i = 5 both get type
        // 2.
        const auto person = Put({}, {2 + float(i % 8) * 3.6f, -4 - float(i / 8) * 3}, i < 8 ? 200 : 20);
        model3d::PlayerModelConfig config{.UseLOD = true, .Uniform = {.PackageID = "00000001", .UniformID = "u0007", .UniformNumber = i, .BackNumberPosY = 0.5f, .BackNumberScale = 1.1f}};
        config.Bodyset.SleeveType = 1 + i % 4;
        config.IsKeeper = i % 8 > 3;
        people.push_back(person->Add<model3d::PlayerModel>());
        people.back()->CreateAsync(std::move(config));
    }
    for (int i = 0; i < 900 && !std::ranges::all_of(people, [](auto& each) { return each->IsFinished(); }); ++i) Frames(1);
    // Sets one level for everybody, runs a frame to draw it and copies the pixels, so that both
    // states can be compared after the second was drawn.
    const auto seen = [&](int level) {
        for (const auto person : people) person->SetLOD(level);
        Frames(1);
        const auto picture = engine::Screen::Picture();
        return std::vector<std::uint8_t>(picture->Pixels().begin(), picture->Pixels().end());
    };
    // The initialisers run from left to right, so level 1 is still set when the picture is saved:
    // it shows the plainer bodies.
    const auto whole = seen(0), plain = seen(1);
    Save("afar");
    // Both sums go by bytes, not pixels, and i % 4 picks the same channel of the first pixel.
    // Dividing by the painted bytes alone keeps a large background from hiding a difference: a sum
    // of 100000 over 20000 painted bytes gives 5.
    double differences = 0, painted = 0;
    for (std::size_t i = 0; i < whole.size(); ++i) {
        painted += whole[i] != whole[i % 4];               // the first pixel shows nobody
        differences += std::abs(whole[i] - plain[i]);
    }
    // Stops here if hardly anybody is visible, as the quotient below would then rest on almost
    // nothing or divide by zero.
    ASSERT_GT(painted, 10000);
    EXPECT_LT(differences / painted, 12) << "of 255";
}

// Forty players beside their cards: one recognises them. Every fifth wears a shirt that its player has coloured.
TEST_F(People, OfCards) {
    See(11);
    for (const char* table : {"MasterCard", "MasterCardAppearance", "MasterUniform", "MasterUniformColor"})
        Qm::MasterDataContainer::Add({{table, Qm::MasterDataDic::Read(content::MakeTable(content::ReadSource("content/master/" + std::string(table) + ".tsv"), true))}});
    constexpr std::uint32_t FIRST = 1001, COUNT = 40, ROW = 8, SHIRTS = 6;
    std::vector<Ref<model3d::PlayerModelComponent>> people;
    for (std::uint32_t i = 0; i < COUNT; ++i) {
        const std::uint32_t id = FIRST + i * 4;
        const Vec2 at{0.8f + float(i % ROW) * 1.35f, -2.6f - float(i / ROW) * 2.9f};
        const std::string picture = Format("card_{0:000000000}_l", id);
        // Packs lie in folders by hundreds: the integer division puts card 1157 into 000001100.
        const auto pack = Pack::Open(Resources::Folder() / Format("bundles/Android/packdata/card/{0:000000000}/cardpack_{1:000000000}", id / 100 * 100, id));
        const auto card = NewObject(picture)->Add<Image>();
        card->SetSprite(pack->Load<Sprite>(picture));
        card->Place().SetPosition({at.x - 0.32f, at.y + 2.1f, 0});
        card->Place().SetSize({0.62f, 0.9f});
        EXPECT_TRUE(Find<Texture>(std::to_string(id))) << "he has somebody else's face";
        // True for i = 4, 9, 14 and so on. These take the uniforms 1 to 6 in turn, the others 1011
        // to 1191 in steps of ten. Every second one of the coloured shirts is seen from behind,
        // beginning with i = 9.
        const bool isOwn = i % 5 == 4;
        const model3d::PlayerLook look{.CardId = id, .UniformId = isOwn ? i / 5 % SHIRTS + 1 : 1011 + i % 20 * 10, .SocksUniformId = 101 + i % 3, .MainColorId = i % 5 + 1, .SubColorId = i % 7 + 2, .IsCaptain = i == 0};
        people.push_back(Put({}, {at.x + 0.25f, at.y}, isOwn && i % 10 == 9 ? 10 : 205)->Add<model3d::PlayerModelComponent>());
        people.back()->Start(Show(people.back(), look));
    }
    for (int i = 0; i < 900 && !std::ranges::all_of(people, [](auto& each) { return each->IsFinished(); }); ++i) Frames(1);
    for (auto& person : people) EXPECT_TRUE(person->IsFinished());
    Save("of_cards");
    // The tables went into a static container, so they are taken out again for the tests that
    // follow. The checks above are EXPECT, which lets a failing test come this far.
    Qm::MasterDataContainer::Clear();
}

TEST_F(People, AllStadiums) {
    camera->IsOrthographic = false;
    for (auto& stadium : Ids("stadiums")) {
        const auto root = NewObject(stadium);
        // The slash asks for the whole file name, so an id that is merely the end of another does
        // not match it. Every pack with such a path adds its blueprint to the same root.
        for (auto& pack : packs)
            for (auto& path : pack->Paths())
                if (path.ends_with("/" + stadium + ".blueprint")) Spawn(*pack->Load<Blueprint>(path), root);
        camera->Place().SetPosition({20, 7.4f, -3});
        camera->Place().LookAt({40, 0, 0});
        Save(stadium);
        DestroyNow(root);
    }
}

// Eight moments of each, from the front and from the left.
TEST_F(People, AllMotions) {
    constexpr int ROWS = 16, MOMENTS = 8;
    constexpr float HIGH = 2.4f, WIDE = 1.25f;
    const auto table = Find<match::PlayerAnimationDB>("PlayerAnimationDB");
    ASSERT_TRUE(table);
    table->SetBindPose();
    const match::PlayerAnimationDBCore motions(*table);
    std::vector<std::string> names;
    for (content::Rows row(content::ReadTable("content/models/motions.tsv")); row.Next();) names.push_back(row.Text("name"));

    See(23.4f);
    std::vector<Ref<Object>> people;
    // These 256 people are made once and posed anew for each page. Columns 0 to 7 face the camera,
    // 8 to 15 are turned by 90 degrees, and i % MOMENTS gives both halves the same moments.
    for (int i = 0; i < ROWS * MOMENTS * 2; ++i)
        people.push_back(Put({"001a01p", "mon1", "1_1__00_", "k0002"}, {3 + float(i % 16) * WIDE, -2.2f - float(i / 16) * HIGH}, i % 16 < MOMENTS ? 180 : 90));
    for (std::size_t first = 0; first < names.size(); first += ROWS) {
        std::vector<Ref<Object>> labels;
        for (std::size_t i = 0; i < people.size(); ++i) {
            // The last page may be short: with 20 names it begins at 16, shows rows 16 to 19 and
            // hides the people from i = 64 on.
            const std::size_t row = first + i / 16;
            people[i]->SetActive(row < names.size());
            if (row >= names.size()) continue;
            const auto clip = Find<anim3d::Anim3D>(names[row]);
            ASSERT_TRUE(clip);
            anim3d::Skeleton pose(motions.Hrc());
            // The moments lie at 0/8 to 7/8 of the length: a clip of 2 seconds is shown at 0, 0.25
            // and so on up to 1.75.
            clip->Core->Play(clip->Core->Length() * float(i % MOMENTS) / MOMENTS, pose);
            pose.ResetRoot();
            for (const auto part : people[i]->Children()) pose.CopyTo({motions.Hrc(), part});
            // Write() returns nothing, so the label is found by its name, which the row number
            // makes unique. The comma keeps both calls under the condition. Labels are destroyed
            // after each page, or the names of two pages would overlap.
            if (i % 16 == 0) Write(std::to_string(row) + " " + names[row], {0.2f, -1 - float(i / 16) * HIGH}, 0.3f), labels.push_back(FindObject(std::to_string(row) + " " + names[row]));
        }
        Save("motions_" + std::to_string(first / ROWS + 1));
        for (const auto label : labels) DestroyNow(label);
    }
}

// What a match is made for: the player with the ball large enough, the goal in sight, all others told apart, also from near.
TEST(Match, MomentsOfAnAttack) {
    ShownMatch match;
    for (const double seconds : {0.3, 0.1}) match.world.Frame(seconds);
    Screen::Save("build/people_attack.png");
    // Only the camera changes: no frame of the world runs between these pictures, so they show one
    // moment from three places.
    const auto see = [&](const char* name, Vec3 from, Vec3 to, float angle) {
        match.See(from, to, angle);
        Screen::Save("build/people_" + std::string(name) + ".png");
    };
    see("close", {30.2f, 1.5f, -4.9f}, {33.3f, 0.95f, -2}, 42);
    see("goal", {44, 1.7f, 5.5f}, {52, 1.2f, -1}, 50);
    see("wide", {2, 15, -43}, {16, 0, 0}, 62);
}

// What goes with skills: a good and a great one of each kind, on players who run to the right.
TEST(Match, EffectsOfSkills) {
    using namespace match;
    using CSDEF::SPSKILL::CATEGORY, CSDEF::SPSKILL::RANK;
    ShownMatch shown;
    const auto& common = MatchCommon::Common();
    int id = 0;
    std::vector<Ref<Object>> players;
    // id goes from 1 to 8 and serves as number of both the skill and the player. Rank B starts at
    // x = 22.5 and rank A at 28.5; each kind has its own row, from z = -18 to -6.
    for (const auto category : {CATEGORY::SHOOT_POWER, CATEGORY::DRIBBLE_TEC, CATEGORY::DEFENSE_CHASE, CATEGORY::SAVE_SHOOT})
        for (const auto rank : {RANK::B, RANK::A}) {
            common.Data->SkillData.push_back({SkillID(++id), "", rank, category});
            const PlayerID player = PlayerID(defines::Side::Home, id);
            players.push_back(common.Stats->FindPlayer(player));
            players.back()->Place().SetPosition({22.5F + float((id - 1) % 2) * 6, 0, -18 + float((id - 1) / 2) * 4});
            players.back()->Place().SetRotation(Quaternion::Euler({0, 90, 0}));
            skill::MatchSkillMan::StartSkill(player, SkillID(id), {});
        }
    shown.See({29, 10, -31}, {29, 0.5F, -11}, 42);
    // 85 frames of 1/60 second are about 1.4 seconds, in which each player is moved 3.8 metres
    // along x, the way he faces.
    for (int i = 0; i < 85; ++i) {
        for (const auto player : players) player->Place().SetPosition(player->Place().Position() + Vec3(0.045F, 0, 0));
        shown.world.Frame(1 / 60.);
    }
    Screen::Save("build/people_effects.png");
}

// The last moment of each scene's first take and of its last one, of our team's ninth player among the others.
TEST(Match, CutScenes) {
    using namespace match;
    using cutscene::CutSceneTrackTarget;
    ShownMatch shown;
    panel::MatchPanelMan::SetVisible(panel::PanelLayer::Score, false);
    panel::MatchPanelMan::SetVisible(panel::PanelLayer::Radar, false);
    const auto& stats = MatchCommon::Common().Stats;
    const auto people = MatchCommon::Common().RootTransform->Children();
    // The looping motions from ShownMatch are switched off, so that the poses are left to the
    // scene's player.
    for (const auto person : people) if (const auto motion = person->Get<anim3d::Anim3DComponent>()) motion->SetEnabled(false);
    const auto setAll = [&](bool on) { for (const auto person : people) if (person->Get<model3d::PlayerModel>()) person->SetActive(on); };
    // Gives the scene the person for a target and shows him. Since all are hidden when a take
    // starts, those visible later are the ones asked for since then.
    const auto find = [&](CutSceneTrackTarget target) {
        using enum CutSceneTrackTarget;
        // The distance from the first target of a group, modulo 11, is the player's index: the
        // first gives 0, the fourth 3, the twelfth 0 again.
        const auto at = [&](CutSceneTrackTarget first, defines::Side side) { return stats->FindPlayer({side, (int(target) - int(first)) % 11}); };
        // The order of these conditions matters: single targets come before the groups, and most
        // groups are tested only by their lower end. What is left over at the end is counted from
        // OurTeam1.
        const auto person = target == None ? MatchCommon::Common().RootTransform : target == Referee1 ? stats->FindNamedObject(Util::RefereeName(0))
                            : target == Out1 ? stats->FindPlayer({defines::Side::Home, 3})
                            : target == Target ? stats->FindPlayer({defines::Side::Home, 9})
                            : target >= TheirTeamSomeone1 ? at(TheirTeamSomeone1, defines::Side::Away)
                            : target >= OurTeamSomeone1   ? at(OurTeamSomeone1, defines::Side::Home)
                            : target >= TheirTeam1 && target < In1 ? at(TheirTeam1, defines::Side::Away) : at(OurTeam1, defines::Side::Home);
        person->SetActive(true);
        return person;
    };
    for (auto& [id, record] : Bundles::Find("qm/ma/mama")->Load<Store>("CutSceneDB")->All()) {
        const auto scene = std::dynamic_pointer_cast<cutscene::CutScene>(record);
        cutscene::CutScenePlayer player(scene, find, false, false, true);
        player.OnTakeStarted = [&] { setAll(false); };
        for (std::size_t take = 0; take < scene->Takes.size(); ++take) {
            // Stops 0.2 seconds before the take ends, with scene and world advancing together: an
            // end at 3 makes about 28 steps of 0.1.
            const double seconds = double(scene->Takes[take].EndTime) - 0.2;
            for (double time = 0; time < seconds; time += 0.1) {
                player.UpdateDelta(0.1);
                shown.world.Frame(0.1);
            }
            // A scene with a single take gives one picture, without "_end", since take is 0 there.
            if (take == 0 || take + 1 == scene->Takes.size()) Screen::Save("build/scene_" + id + (take ? "_end" : "") + ".png");
            player.UpdateDelta(1);
        }
    }
    setAll(true);
}

}    // namespace
