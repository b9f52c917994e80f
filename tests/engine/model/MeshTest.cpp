/*
 * Checks that meshes survive being written and read, that damaged ones are refused, and how
 * renderers treat materials and bones. One small triangle serves both the file test and the bone
 * test. Meshes are loaded through a pack, as an asset by name, so a failure shows as an empty
 * result and not as an exception.
 */
#include "engine/asset/Pack.h"
#include "engine/model/MeshRenderer.h"
#include "tests/engine/InWorld.h"

namespace {

MeshData triangle() {
    // The second point alone fills in every field, so its values can be told from the defaults.
    return {.points = {{{0, 0, 0}, {0, 1, 0}}, {{0, 0, 2}, {0, 1, 0}, {0, 1}, 0xff0000ff, {1, 0}, 128}, {{1, 0, 0}, {0, 1, 0}}},
            .parts = {{"cloth", {0, 1, 2}}},
            .bones = {{"hips", {}}, {"knee", Matrix::Of({0, -1, 0}, {}, {1, 1, 1})}}};
}

TEST(MeshTest, FilesAreReadAndBrokenOnesAreNone) {
    const std::string file = triangle().ToFile();
    // The file is stored with its ending and asked for without it.
    const auto load = [](std::string bytes) { return Pack::Read(Pack::Write({{"leg.mesh", std::move(bytes)}}))->Load<Mesh>("leg"); };
    const auto mesh = load(file);
    ASSERT_TRUE(mesh);
    EXPECT_EQ(mesh->Extent().max, Vec3(1, 0, 2));
    EXPECT_EQ(mesh->Data().points[1].color, 0xff0000ff);
    EXPECT_EQ(mesh->Data().parts[0].triangles, (std::vector<std::uint32_t>{0, 1, 2}));
    // Element 13 is the shift along y, which is -1 for the knee.
    EXPECT_EQ(mesh->Data().bones[1].fromModel.m[13], -1);

    // Changes one thing in a sound mesh, so that a refusal can only come from that change.
    const auto broken = [](auto change) {
        auto data = triangle();
        change(data);
        return data.ToFile();
    };
    // Four damaged files come first. Then follow an index of 3 where points go from 0 to 2, two
    // indices that make no triangle, a bone of 2 where there are two, and numbers that are not
    // finite.
    const std::string all[]{"", file.substr(0, 30), file.substr(0, file.size() - 1), "X" + file.substr(1),
                            broken([](MeshData& data) { data.parts[0].triangles[2] = 3; }),
                            broken([](MeshData& data) { data.parts[0].triangles.pop_back(); }),
                            broken([](MeshData& data) { data.points[0].bones[1] = 2; }),
                            broken([](MeshData& data) { data.points[0].at.y = NAN; }),
                            broken([](MeshData& data) { data.bones[0].fromModel.m[0] = INFINITY; })};
    for (const auto& bytes : all) EXPECT_FALSE(load(bytes)) << &bytes - all;
}

struct RendererTest : InWorld {
    Ref<Object> object = world.Top()->Attach(std::make_unique<Object>("Player"));
};

TEST_F(RendererTest, OwnMaterialsAreCopiesThatGoWithIt) {
    const auto shared = std::make_shared<Material>("Match/Hair");
    shared->Name = "hair";
    const auto renderer = object->Add<MeshRenderer>();
    renderer->SetMaterials({shared, nullptr});
    // The empty second slot is allowed and must not disturb the copying.
    const auto own = renderer->OwnMaterials()[0];
    EXPECT_EQ(own->Name, "hair (Instance)");
    EXPECT_NE(own, shared);

    renderer->SetMaterials({shared, nullptr});    // as a player far away does, who comes back then
    renderer->SetMaterials({own, nullptr});
    // The renderer knows its own copy again; otherwise this would be a copy of the copy.
    EXPECT_EQ(renderer->OwnMaterials()[0], own);

    renderer->DropOwnMaterials();
    // Dropping the copies puts the shared material back in its slot.
    EXPECT_EQ(renderer->Materials()[0], shared);
}

TEST_F(RendererTest, BonesAreFoundByTheirNames) {
    const auto body = NewObject("Body", object), root = NewObject("root", object), hips = NewObject("hips", root);
    const auto renderer = body->Add<SkinnedRenderer>();
    renderer->SetMesh(std::make_shared<Mesh>(triangle()));
    // The hips are found although they lie beside the body and not below it. The knee has no
    // object and stays as an empty entry, so that places in the list still match the bones of the
    // mesh.
    EXPECT_EQ(renderer->Bones(), (std::vector<Ref<Object>>{hips, {}}));
}

}    // namespace
