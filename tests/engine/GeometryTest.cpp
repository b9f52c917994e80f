/*
 * Checks rotations, matrices and the reading of points and colours from text. Rotations and
 * matrices are compared by what they do to a vector, within a small tolerance, as their numbers
 * carry rounding errors.
 */
#include "engine/data/Geometry.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

void expectNear(Vec3 a, Vec3 b) {
    EXPECT_NEAR(a.x, b.x, 1e-3);
    EXPECT_NEAR(a.y, b.y, 1e-3);
    EXPECT_NEAR(a.z, b.z, 1e-3);
}

TEST(Geometry, TurnsReadBackInDegreesAndClockwiseIsNegative) {
    // Different angles can describe the same turn, above all at 90 degrees about x, so the turned
    // vectors are compared and not the angles.
    for (Vec3 degrees : {Vec3{0, 0, 270}, Vec3{20, 30, 40}, Vec3{300, 200, 100}, Vec3{90, 45, 0}})
        expectNear(Quaternion::Euler(Quaternion::Euler(degrees).Euler()) * Vec3{1, 2, 3}, Quaternion::Euler(degrees) * Vec3{1, 2, 3});
    // Angles read back as positive, so -90 becomes 270.
    expectNear(Quaternion::Euler({0, 0, -90}).Euler(), {0, 0, 270});
    // Seen from the front, a clockwise turn leads from up to right.
    expectNear(Quaternion::Euler({0, 0, -90}) * Vec3{0, 1, 0}, {1, 0, 0});
}

TEST(Geometry, InverseLeadsBack) {
    // The uneven and partly negative scale makes the inverse undo stretching and mirroring, not
    // just the turn.
    const Matrix there = Matrix::Of({5, -3, 2}, Quaternion::Euler({10, 20, 30}), {2, 3, -1});
    expectNear(there.Inverse() * (there * Vec3{7, 8, 9}), {7, 8, 9});
    expectNear((there * there.Inverse()) * Vec3{1, 2, 3}, {1, 2, 3});
}

TEST(Geometry, StoredTextsAreChecked) {
    Vec2 point;
    Read(point, Data("0.5 -1"));
    EXPECT_EQ(point, (Vec2{0.5f, -1}));
    EXPECT_THROW(Read(point, Data("1")), std::invalid_argument);
    EXPECT_THROW(Read(point, Data("1 2 3")), std::invalid_argument);
    EXPECT_EQ(ToColor("#ff000080"), Color::Bytes(255, 0, 0, 128));
    EXPECT_EQ(ToColor("#0f0"), Color::Bytes(0, 255, 0));
    // In the short form each digit is doubled, so 8 means 88, which is 136.
    EXPECT_EQ(ToColor("#0f08"), Color::Bytes(0, 255, 0, 136));
    for (auto text : {"", "red", "#12345", "#12345g"}) EXPECT_THROW(ToColor(text), std::invalid_argument) << text;
}

}    // namespace
