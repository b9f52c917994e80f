/*
 * Checks that the pitch level swaps the grass shader of one stadium's renderers and back again,
 * while other materials and the shared original stay as they are.
 */
#include "client/model3d/stage/StadiumModel.h"
#include "engine/model/MeshRenderer.h"
#include "tests/engine/InWorld.h"

using namespace model3d;

namespace {

using StadiumModelTest = InWorld;

TEST_F(StadiumModelTest, HasPlainerGrassForSlowPhones) {
    const auto stadium = NewObject("stadium");
    const auto part = NewObject("part", stadium)->Add<MeshRenderer>();
    const auto grass = std::make_shared<Material>("Match/Grass"), seats = std::make_shared<Material>("Basic/Lit");
    part->SetMaterials({grass, seats});
    const auto model = stadium->Add<StadiumModel>();
    const auto shaders = [&] { return std::pair(part->Materials()[0]->Shader, part->Materials()[1]->Shader); };
    model->SetPitchLOD(1);
    EXPECT_EQ(shaders(), std::pair(std::string("Match/PlainGrass"), std::string("Basic/Lit")));
    // The renderer must have been given a material of its own, as changing this shared one would
    // change each stadium that uses it.
    EXPECT_EQ(grass->Shader, "Match/Grass") << "other stadiums keep theirs";
    model->SetPitchLOD(0);
    EXPECT_EQ(shaders().first, "Match/Grass");
}

}    // namespace
