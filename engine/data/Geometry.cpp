/*
 * Calculates with turns and matrices, and reads numbers and colours from text. A product of two
 * turns or two matrices applies the right one first, and the order of factors everywhere depends
 * on that. Turns are expected to have length 1, so the functions that build them from axes or mix
 * them bring them back to it. The readers throw std::invalid_argument if a text doesn't fit.
 */
#include "engine/data/Geometry.h"

#include <charconv>

namespace engine {

namespace {

constexpr float DEGREES = 57.29577951308232f;

float fullTurn(float degrees) {
    const float rest = std::fmod(degrees, 360.f);
    // -90 becomes 270. A tiny negative rest would round to 360 when added, so it becomes 0 and the
    // result stays below 360.
    return rest < 0 ? (rest + 360.f >= 360.f ? 0.f : rest + 360.f) : rest;
}

}    // namespace

Quaternion Quaternion::operator*(Quaternion o) const {
    return {w * o.x + x * o.w + y * o.z - z * o.y, w * o.y + y * o.w + z * o.x - x * o.z,
            w * o.z + z * o.w + x * o.y - y * o.x, w * o.w - x * o.x - y * o.y - z * o.z};
}

Vec3 Quaternion::operator*(Vec3 v) const {
    // The point travels as a quaternion with w = 0. Inverse only changes signs, which is right for
    // length 1 alone; any other length would scale the point as well.
    const Quaternion turned = *this * Quaternion{v.x, v.y, v.z, 0} * Inverse();
    return {turned.x, turned.y, turned.z};
}

Quaternion Quaternion::Euler(Vec3 degrees) {
    // The turn stands on both sides of the point in the product and so acts twice, hence half the
    // angle.
    const Vec3 half = degrees * (0.5f / DEGREES);
    const Quaternion x{std::sin(half.x), 0, 0, std::cos(half.x)}, y{0, std::sin(half.y), 0, std::cos(half.y)},
        z{0, 0, std::sin(half.z), std::cos(half.z)};
    return y * x * z;
}

Quaternion Quaternion::OfAxes(Vec3 x, Vec3 y, Vec3 z) {
    const float trace = x.x + y.y + z.z;
    Quaternion q;
    // Each case builds the quaternion times four of its own components, and is chosen so that this
    // one isn't near 0; otherwise the division by length would magnify rounding errors. Axes that
    // aren't turned have a trace of 3 and give {0, 0, 0, 4}, which becomes w = 1.
    if (trace > 0) q = {y.z - z.y, z.x - x.z, x.y - y.x, 1 + trace};
    else if (x.x > y.y && x.x > z.z) q = {1 + x.x - y.y - z.z, y.x + x.y, z.x + x.z, y.z - z.y};
    else if (y.y > z.z) q = {y.x + x.y, 1 + y.y - x.x - z.z, z.y + y.z, z.x - x.z};
    else q = {z.x + x.z, z.y + y.z, 1 + z.z - x.x - y.y, x.y - y.x};
    const float length = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
    return {q.x / length, q.y / length, q.z / length, q.w / length};
}

Vec3 Quaternion::Euler() const {
    // Rounding can push this slightly beyond 1, where asin gives no number.
    const float sine = std::clamp(2 * (w * x - y * z), -1.f, 1.f);
    if (std::abs(sine) > 0.99999f) {    // looking straight up or down: all of the rest is about y
        const float about = 2 * std::atan2(y, w);
        return {fullTurn(std::copysign(90.f, sine)), fullTurn(about * DEGREES), 0};
    }
    return {fullTurn(std::asin(sine) * DEGREES), fullTurn(std::atan2(2 * (w * y + z * x), 1 - 2 * (x * x + y * y)) * DEGREES),
            fullTurn(std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)) * DEGREES)};
}

Matrix Matrix::Of(Vec3 position, Quaternion turn, Vec3 scale) {
    // The columns are the axes, first scaled and then turned; the position is the fourth. So a
    // point is scaled, turned and moved, in this order.
    const Vec3 x = turn * Vec3{scale.x, 0, 0}, y = turn * Vec3{0, scale.y, 0}, z = turn * Vec3{0, 0, scale.z};
    return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, position.x, position.y, position.z, 1}};
}

Matrix Matrix::operator*(const Matrix& o) const {
    Matrix product;
    for (int column = 0; column < 4; ++column)
        for (int row = 0; row < 4; ++row) {
            float sum = 0;
            // An element is at column * 4 + row.
            for (int i = 0; i < 4; ++i) sum += m[i * 4 + row] * o.m[column * 4 + i];
            product.m[column * 4 + row] = sum;
        }
    return product;
}

Vec3 Matrix::operator*(Vec3 p) const {
    // The point counts as having a fourth coordinate of 1, and the bottom row is taken to be 0, 0,
    // 0, 1.
    return {m[0] * p.x + m[4] * p.y + m[8] * p.z + m[12], m[1] * p.x + m[5] * p.y + m[9] * p.z + m[13],
            m[2] * p.x + m[6] * p.y + m[10] * p.z + m[14]};
}

Matrix Matrix::Inverse() const {
    const float a = m[0], b = m[4], c = m[8], d = m[1], e = m[5], f = m[9], g = m[2], h = m[6], i = m[10];
    const float determinant = a * (e * i - f * h) - b * (d * i - f * g) + c * (d * h - e * g);
    // A scale of 0 can't be undone; with k = 0 the result is zeros instead of infinite numbers.
    const float k = determinant == 0 ? 0 : 1 / determinant;
    Matrix inverse{{(e * i - f * h) * k, (f * g - d * i) * k, (d * h - e * g) * k, 0,
                    (c * h - b * i) * k, (a * i - c * g) * k, (b * g - a * h) * k, 0,
                    (b * f - c * e) * k, (c * d - a * f) * k, (a * e - b * d) * k, 0, 0, 0, 0, 1}};
    // The inverse has no move yet, so this only turns and scales the old position. Its negative is
    // the move that brings that position back to the origin.
    const Vec3 origin = inverse * Vec3{m[12], m[13], m[14]};
    inverse.m[12] = -origin.x, inverse.m[13] = -origin.y, inverse.m[14] = -origin.z;
    return inverse;
}

// There must be room for count numbers behind the pointer; the Read functions pass the first of
// several adjacent members. After an error, those read before it have already been overwritten.
void ReadNumbers(const Data& data, float* numbers, std::size_t count) {
    const std::string& text = data.As<std::string>();
    const char *at = text.data(), *end = at + text.size();
    const auto skip = [&] { while (at < end && (*at == ' ' || *at == ',')) ++at; };
    for (std::size_t i = 0; i < count; ++i) {
        skip();
        const auto [next, error] = std::from_chars(at, end, numbers[i]);
        // from_chars also accepts "inf" and "nan", which are refused here.
        if (error != std::errc() || !std::isfinite(numbers[i])) throw std::invalid_argument("\"" + text + "\" is no list of " + std::to_string(count) + " numbers");
        at = next;
    }
    skip();
    if (at != end) throw std::invalid_argument("\"" + text + "\" holds more than " + std::to_string(count) + " numbers");
}

Color ToColor(std::string_view text) {
    const auto wrong = [&] { return std::invalid_argument("\"" + std::string(text) + "\" is no colour"); };
    std::uint32_t value = 0;
    // This steps over the '#' if there is one; whether it was there is checked afterwards,
    // together with leftover characters.
    const auto [end, error] = std::from_chars(text.data() + text.starts_with('#'), text.data() + text.size(), value, 16);
    if (!text.starts_with('#') || error != std::errc() || end != text.data() + text.size()) throw wrong();
    const auto part = [&](int shift) { return int(value >> shift & 0xff); };
    // Times 17 doubles a hexadecimal digit: 8 becomes 136, which is 88, and f becomes 255.
    const auto digit = [&](int shift) { return int(value >> shift & 15) * 17; };
    // The sizes include the '#'.
    if (text.size() == 4) return Color::Bytes(digit(8), digit(4), digit(0));
    if (text.size() == 5) return Color::Bytes(digit(12), digit(8), digit(4), digit(0));
    if (text.size() == 7) return Color::Bytes(part(16), part(8), part(0));
    if (text.size() == 9) return Color::Bytes(part(24), part(16), part(8), part(0));
    throw wrong();
}

Quaternion Mix(Quaternion a, Quaternion b, float part) {
    // A quaternion and its negative are the same turn. If the product is below 0, b is negated, or
    // the mix would go the long way round.
    const float way = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w < 0 ? -1.f : 1.f;
    const Quaternion mixed{Mix(a.x, b.x * way, part), Mix(a.y, b.y * way, part), Mix(a.z, b.z * way, part), Mix(a.w, b.w * way, part)};
    // Mixing in a straight line shortens the result: halfway between two at right angles it is
    // about 0.71.
    const float length = std::sqrt(mixed.x * mixed.x + mixed.y * mixed.y + mixed.z * mixed.z + mixed.w * mixed.w);
    if (length == 0) return mixed;
    return {mixed.x / length, mixed.y / length, mixed.z / length, mixed.w / length};
}

}    // namespace engine
