/*
 * Checks how a player's look is put together: the paths built from its configuration, the
 * materials shown near and far, the painted shirt, the uniform's XML and the store of resident
 * resources. Parts and textures are registered under the very paths that the configuration yields,
 * so models and painters find them there. That store is shared by the whole process, so tests that
 * fill it reset it, and its limits decide what can still be found later.
 */
#include "client/model3d/mount/ResidentResourceMan.h"
#include "client/model3d/player/PlayerModel.h"
#include "client/model3d/uniform/Image2D.h"
#include "client/model3d/uniform/UniXml.h"
#include "client/model3d/uniform/UniformTexture.h"
#include "engine/asset/LayoutFile.h"
#include "engine/model/MeshRenderer.h"
#include "tests/client/assets/WithBundles.h"

using namespace model3d;
namespace Resident = resident_man::ResidentResourceMan;

namespace {

TEST(PlayerModelConfig, NamesWhereThePiecesAreStored) {
    PlayerModelConfig player;
    EXPECT_EQ(player.BodysetPlace().bundle, "qm/3d/00000000/3dum00000000_001a01p");
    EXPECT_EQ(player.SpikePlace().asset, "BundleData/3d/spike/00000000/model/k0064/Blueprints/k0064.blueprint");
    // 3 becomes 003, 2 the letter b and 12 the last number. A keeper's path ends in g where the
    // default one ends in p. The folder is 00000002 although the last field says 00000005.
    player.Bodyset = {3, 2, 12, "00000005"};
    player.IsKeeper = true;
    EXPECT_EQ(player.BodysetPlace().bundle, "qm/3d/00000002/3dum00000002_003b12g");
    EXPECT_EQ(player.LODBodysetPlace().bundle, "qm/3d/00000002/3dum00000002_c_long_sleeve_gk");
    UniformConfig uniform{.PackageID = "00000001", .UniformID = "u0123", .UniformType = 2, .UniformHalfType = 1};
    EXPECT_EQ(player.KitPlace(uniform).asset, "BundleData/3d/uniform/texture/00000001/uni/image/u0123g2_half1.png");
    // The keeper's flag and the bodyset from above are still set, so this also checks that a
    // referee overrides them: his kit and head come from his own places.
    player.IsReferee = true;
    EXPECT_EQ(player.KitPlace({.UniformType = 3}).asset, "BundleData/3d/uniform/referee/image/referee_3.png");
    EXPECT_EQ(player.HeadPlace().bundle, "qm/3d/00000000/3dhe00000000_referee001");

    // SpecialType is 7 for each row but counts only for the shape sp, which drops the length as
    // well. The 7 in the last row is its shape. Short hair changes most: sh with nr loses its
    // shape, and sh with st becomes vs.
    const struct { std::string length, shape, expected; } HAIRS[] = {
        {"lg", "af", "lg_af_bk_nm"}, {"sh", "nr", "sh_nm"}, {"sh", "st", "vs_st_bk_00_nm"}, {"lg", "sp", "sp_7"}, {"1", "7", "1_7_bk_00_nm"}};
    for (auto& [length, shape, expected] : HAIRS) {
        EditHeadConfig head{.Length = length, .Shape = shape, .SpecialType = "7"};
        head.Normalise();
        EXPECT_EQ(head.GetHairModelName(), expected);
    }
    const EditHeadConfig brown{.HairColor = {0.5f, 0.4f, 0.3f}};
    EXPECT_EQ(brown.FaceTexturePlace(2).asset, "BundleData/3d/head/edit/face/Textures/face_2_4.png");
}

// The configuration is taken by value because the routine goes on after the call has returned,
// when a reference might point at nothing. The target of shirt must live until the routine has
// written to it.
Routine makeShirt(PlayerModelConfig player, std::shared_ptr<Texture>* shirt) { *shirt = co_await CreateUniformTexture(std::move(player), mount_man::Priority::High); }

// Puts parts straight into the resident resources under their asset paths, where a PlayerModel
// finds them. What is registered would outlast the test, hence the reset in TearDown.
struct SeenPlayer : WithBundles {
    // A part whose mesh shows that material.
    static std::shared_ptr<Material> keep(const AssetPlace& place, const std::string& name) {
        const auto material = std::make_shared<Material>("Basic/Lit");
        material->Name = name;
        // A colour unlike the usual ones, so that a test can see whether it was carried over to
        // another material.
        material->Colors["_Color"] = {0.5f, 0, 0};
        const auto part = std::make_shared<Blueprint>(MakeTree(ReadLayout("<Object><MeshRenderer/></Object>")));
        part->Top().Get<MeshRenderer>()->SetMaterials({material});
        Resident::RegisterResource(place.asset, part);
        return material;
    }
    void TearDown() override {
        Resident::Reset();
        WithBundles::TearDown();
    }
};

TEST_F(SeenPlayer, IsPaintedPlainlyFromAfar) {
    serve();
    const PlayerModelConfig config{.UseLOD = true};
    keep(config.BodysetPlace(), "_uni_1"), keep(config.LODBodysetPlace(), "_uni_2"), keep(config.SpikePlace(), "_spike_1");
    const auto near = keep(config.HeadPlace(), "_face_1");
    // Only the face gets a far material. The spike has none and must therefore keep its own shader
    // at a distance.
    Resident::RegisterResource(config.FarMaterialPlace("face").asset, std::make_shared<Material>("Basic/VertexLit"));
    const auto player = NewObject("Player")->Add<PlayerModel>();
    // The level is set before there are any parts, so the model has to remember it and apply it
    // once they have come.
    player->SetLOD(1);
    player->CreateAsync(config);
    runUntil([&] { return player->IsFinished(); });

    // Looks the material up anew at each call, because a change of level swaps it in the renderer.
    const auto shown = [&](const char* part) { return player->Owner()->Find(part)->Get<MeshRenderer>()->Materials().at(0); };
    EXPECT_EQ(std::pair(shown("head")->Shader, shown("head")->Colors["_Color"]), std::pair(std::string("Basic/VertexLit"), Color(0.5f, 0, 0)));
    EXPECT_EQ(shown("spike")->Shader, "Basic/Lit") << "there is nothing else for it";
    player->SetLOD(0);
    // Compares pointers: coming near again must bring back the registered material itself, not a
    // copy with the same values.
    EXPECT_EQ(shown("head"), near);

    // With room for two, the head and "other" fill the tag. TouchCache makes the head the latest
    // used, so "another" pushes out "other". Without the touch the head would be the oldest and
    // go.
    Resident::SetMaxSize("player/head", 2);
    const auto add = [](const char* name) { Resident::RegisterResource("BundleData/3d/head/real/" + std::string(name), std::make_shared<Texture>(1, 1)); };
    add("other");
    player->TouchCache(config);
    add("another");
    EXPECT_TRUE(Resident::GetResource(config.HeadPlace().asset)) << "the other one was used less lately";
}

// A pattern that couldn't be loaded is missing for now, not for good.
TEST_F(SeenPlayer, WearsAMadeUpShirtAsSoonAsItsPatternIsThere) {
    serve();
    PlayerModelConfig config;
    config.Uniform.EditUniform = EditUniformConfig{.Layers = {{EditUniformPartsKind::UserCustom, 3, {1, 0, 0}}}};
    // Paints a shirt from the same configuration each time and waits for it, so made outlives the
    // routine that writes to it. A null texture would never end the wait.
    const auto shirt = [&] {
        std::shared_ptr<Texture> made;
        mount_man::MountMan::Runner()->Start(makeShirt(config, &made));
        runUntil([&] { return made != nullptr; });
        // Rows count from the bottom and a pixel has four bytes, so this is the upper left corner.
        // Blue is left out, which makes the third number returned the alpha.
        const std::uint8_t* pixel = &made->Pixels()[(std::size_t(made->Height() - 1) * std::size_t(made->Width())) * 4];
        return std::array{int(pixel[0]), int(pixel[1]), int(pixel[3])};
    };
    // Without its pattern the layer paints nothing, but a shirt still comes, and this bare one
    // mustn't be kept for the next request.
    EXPECT_EQ(shirt()[2], 0);
    const auto pattern = std::make_shared<Texture>(1, 1);
    pattern->SetPixel(0, 0, Color());
    const std::string place = config.Uniform.EditUniform->PatternPlace(config.Uniform.EditUniform->Layers[0]).asset;
    Resident::RegisterResource(place, pattern);
    EXPECT_EQ(shirt(), (std::array{255, 0, 255}));
    // A limit of 0 lets go of what the tag holds, so the third shirt has to come from the earlier
    // painting.
    Resident::SetMaxSize("uniform/image", 0);
    EXPECT_EQ(shirt(), (std::array{255, 0, 255})) << "it was painted already";
}

TEST(UniXml, KeepsWhatItReadBeforeAFault) {
    UniXmlObj uniform{.UniformID = "u0001"};
    // The name splits into u0123, g for a keeper and type 2, the reverse of how KitPlace joins
    // them. PantsForm stands behind the colour whose 256 fits no byte, yet it must arrive, so the
    // order of the text isn't the order of reading.
    ReadUniXml(uniform, "<UniRealData><Diffuse>u0123g2</Diffuse><CollarS>3</CollarS><ShortSleeveForm>3002</ShortSleeveForm><BackNumberIndex>29</BackNumberIndex>"
                        "<ShirtsColor1st><int>255</int><int>0</int></ShirtsColor1st><ShirtsColor2nd><int>1</int><int>2</int><int>256</int></ShirtsColor2nd><PantsForm>7</PantsForm></UniRealData>");
    EXPECT_EQ(uniform.UniformID, "u0123");
    EXPECT_EQ(uniform.UniformType, 2);
    EXPECT_TRUE(uniform.IsKeeper);
    EXPECT_EQ(uniform.ShortCollorType, 3);
    EXPECT_EQ(uniform.ShortSleeveType, 4);
    EXPECT_EQ(uniform.TeamMainColor.a, 0);             // two numbers are no colour
    EXPECT_EQ(uniform.PantsType, 7);                   // it is read before the colours

    ReadUniXml(uniform, "<UniPatternData><TeamColor1st><int>63</int><int>32</int><int>0</int></TeamColor1st><UserCustom><BasePattern>3</BasePattern><Bib>1</Bib></UserCustom></UniPatternData>");
    // In this form a colour part is full at 63: 63 gives 255, and 32 gives 32 * 255 / 63 = 129.5,
    // rounded to 130.
    EXPECT_EQ(uniform.TeamMainColor, Color::Bytes(255, 130, 0));
    EditUniformConfig layers;
    uniform.AddLayersTo(layers, Color(), Color());
    // The base pattern 3 makes the one layer, stored as uc_003. The bib adds no layer and shows up
    // only in BibColor.
    ASSERT_EQ(layers.Layers.size(), 1u);
    EXPECT_EQ(layers.PatternPlace(layers.Layers[0]).asset, "BundleData/3d/uniform/edit/uni/image/uc_003.png");
    EXPECT_EQ(layers.BibColor, Color(0, 0, 0, 1));
    // The text breaks off inside the collar, and the 3 read the first time must stay.
    ReadUniXml(uniform, "<UniRealData><CollarS>");
    EXPECT_EQ(uniform.ShortCollorType, 3);
}

TEST(Image2D, TurnsItsSourcesClockwise) {
    const auto source = std::make_shared<Texture>(2, 2);      // red and green above blue and white
    source->SetPixel(0, 1, {1, 0, 0}), source->SetPixel(1, 1, {0, 1, 0}), source->SetPixel(0, 0, {0, 0, 1}), source->SetPixel(1, 0, {1, 1, 1});
    const auto cornerOf = [&](Mapping mapping) {               // the upper left one
        Image2D image(8, 8);
        // The layer covers columns and rows 2 to 5 of the 8 by 8 picture. Rows count upwards, so
        // its upper left pixel is in row 5, column 2, at byte (5 * 8 + 2) * 4 = 168.
        image.AddLayer(source, {}, {}, {2, 2, 4, 4, mapping, 8, 8});
        EXPECT_EQ(image.Picture()->Pixels()[3], 0);            // beside it nothing was painted
        const std::uint8_t* pixel = &image.Picture()->Pixels()[(5 * 8 + 2) * 4];
        return std::array{int(pixel[0]), int(pixel[1]), int(pixel[2])};
    };
    EXPECT_EQ(cornerOf(Mapping::Nop), (std::array{255, 0, 0}));
    // A quarter turn clockwise brings the lower left corner, blue, to the upper left. A half turn
    // brings the lower right one, white, and three quarters the upper right one, green.
    EXPECT_EQ(cornerOf(Mapping::CW90), (std::array{0, 0, 255}));
    EXPECT_EQ(cornerOf(Mapping::CW180), (std::array{255, 255, 255}));
    EXPECT_EQ(cornerOf(Mapping::CW270), (std::array{0, 255, 0}));
}

TEST(ResidentResources, KeepThoseUsedLast) {
    Resident::Reset();
    // The star stands for one folder, and the rest is a beginning: some/b/files/deep/2 belongs to
    // the tag too, although it lies deeper.
    Resident::SetTag("some/*/files/", "some");
    Resident::SetTag("some/a/files/other.png", "other");
    Resident::SetMaxSize("some", 2);
    const auto asset = std::make_shared<Texture>(1, 1);
    for (const char* path : {"some/a/files/1", "some/b/files/deep/2", "some/a/files/other.png", "elsewhere/1"}) Resident::RegisterResource(path, asset);
    // This path matches both tags, but "other" is the one that counts, and it was given no room. A
    // path without a tag isn't kept either.
    EXPECT_FALSE(Resident::GetResource("some/a/files/other.png"));
    EXPECT_FALSE(Resident::GetResource("elsewhere/1"));
    EXPECT_TRUE(Resident::GetResource("some/a/files/1"));
    // The lookup just before counted as a use of 1, so 2 is the oldest and makes way for 3.
    Resident::RegisterResource("some/a/files/3", asset);
    EXPECT_FALSE(Resident::GetResource("some/b/files/deep/2"));
    EXPECT_TRUE(Resident::GetResource("some/a/files/1"));
    // A smaller limit works at once, without waiting for the next registration.
    Resident::SetMaxSize("some", 0);
    EXPECT_FALSE(Resident::GetResource("some/a/files/1"));
    Resident::Reset();
}

}    // namespace
