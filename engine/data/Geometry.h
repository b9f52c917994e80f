// Points, boxes, colours, turns and matrices. In stored data they are numbers in one text: "0.5 1", colours "#rrggbbaa".
#pragma once

#include "engine/data/Data.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace engine {

struct Vec2 {
    float x = 0, y = 0;

    bool operator==(const Vec2&) const = default;
    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    Vec2 operator*(float f) const { return {x * f, y * f}; }
    Vec2 operator/(float f) const { return {x / f, y / f}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    float Length() const { return std::hypot(x, y); }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;

    Vec3() = default;
    Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    operator Vec2() const { return {x, y}; }

    bool operator==(const Vec3&) const = default;
    Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec3 operator*(Vec3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    Vec3 operator-() const { return {-x, -y, -z}; }
    Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    float Length() const { return std::hypot(x, y, z); }
};

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static constexpr Color Bytes(int r, int g, int b, int a = 255) { return {r / 255.f, g / 255.f, b / 255.f, a / 255.f}; }
    bool operator==(const Color&) const = default;
    Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

// From its lower left to its upper right corner.
struct Box {
    Vec2 min, max;

    bool operator==(const Box&) const = default;
    Vec2 Size() const { return max - min; }
    Vec2 Center() const { return (min + max) * 0.5f; }
    bool Contains(Vec2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
    Box Overlap(Box o) const {
        return {{std::max(min.x, o.min.x), std::max(min.y, o.min.y)}, {std::min(max.x, o.max.x), std::min(max.y, o.max.y)}};
    }
    bool IsEmpty() const { return max.x <= min.x || max.y <= min.y; }
};

// A turn in space.
struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;

    bool operator==(const Quaternion&) const = default;
    static Quaternion Euler(Vec3 degrees);    // about z, then x, then y
    static Quaternion OfAxes(Vec3 x, Vec3 y, Vec3 z);    // that turns the axes into these, each of length 1
    Vec3 Euler() const;                       // each from 0 to below 360
    Quaternion operator*(Quaternion o) const;
    Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Vec3 operator*(Vec3 v) const;
};

// Moves, turns and scales points. Column by column, as the drawing library takes it.
struct Matrix {
    std::array<float, 16> m{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    bool operator==(const Matrix&) const = default;
    static Matrix Of(Vec3 position, Quaternion turn, Vec3 scale);
    Matrix operator*(const Matrix& o) const;
    Vec3 operator*(Vec3 point) const;
    Matrix Inverse() const;    // of a matrix made of moves, turns and scales; a scale of 0 gives 0
};

inline float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline Vec3 Unit(Vec3 v) { const float length = v.Length(); return length > 0 ? v * (1 / length) : Vec3{0, 1, 0}; }    // its way, of length 1

// From a to b: 0 is a, 1 is b.
inline float Mix(float a, float b, float part) { return a + (b - a) * part; }
inline Vec2 Mix(Vec2 a, Vec2 b, float part) { return a + (b - a) * part; }
inline Vec3 Mix(Vec3 a, Vec3 b, float part) { return a + (b - a) * part; }
inline Color Mix(Color a, Color b, float part) {
    return {Mix(a.r, b.r, part), Mix(a.g, b.g, part), Mix(a.b, b.b, part), Mix(a.a, b.a, part)};
}
Quaternion Mix(Quaternion a, Quaternion b, float part);    // the short way round

// The numbers in a text such as "0.5 1" or "0.5,1"; an error if it holds anything else, or another count.
void ReadNumbers(const Data& data, float* numbers, std::size_t count);
Color ToColor(std::string_view text);    // "#rgb", "#rgba", "#rrggbb", "#rrggbbaa"

template <class... C> void Read(Vec2& v, const Data& data, C&...) { ReadNumbers(data, &v.x, 2); }
template <class... C> void Read(Vec3& v, const Data& data, C&...) { ReadNumbers(data, &v.x, 3); }
template <class... C> void Read(Box& box, const Data& data, C&...) { ReadNumbers(data, &box.min.x, 4); }
template <class... C> void Read(Quaternion& q, const Data& data, C&...) {
    Vec3 degrees;
    ReadNumbers(data, &degrees.x, 3);
    q = Quaternion::Euler(degrees);
}
template <class... C> void Read(Color& c, const Data& data, C&...) { c = ToColor(data.As<std::string>()); }

}    // namespace engine
