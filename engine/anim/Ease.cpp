/*
 * Holds the easing curves as plain functions without state and finds them by name in a constant
 * table. A series is written once as its way in; out turns that round, and inOut joins a half-size
 * copy of both. The caller gets a function pointer that it can keep and call with the part of the
 * time gone.
 */
#include "engine/anim/Ease.h"

#include "engine/object/Log.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

namespace {

using std::numbers::pi;

// The way in; the others are made of it. All of these curves go through (0, 0) and (1, 1).
template <int POWER> double power(double t) { return std::pow(t, POWER); }
double sine(double t) { return 1 - std::cos(t * pi / 2); }
// The power is still about 0.001 at t = 0, so the start is set to exactly 0.
double expo(double t) { return t <= 0 ? 0 : std::pow(2, 10 * (t - 1)); }
// Rounding could take 1 - t * t just below zero, and the root would be NaN.
double circ(double t) { return 1 - std::sqrt(std::max(0., 1 - t * t)); }
template <double OVERSHOOT> double back(double t) { return t * t * ((OVERSHOOT + 1) * t - OVERSHOOT); }
template <double PERIOD> double elastic(double t) {
    return t <= 0 ? 0 : t >= 1 ? 1 : std::pow(2, 10 * (t - 1)) * std::cos((t - 1) * 2 * pi / PERIOD);
}
// Worked out as the way out, from the end backwards: 0.5 falls in the second piece, 0.765625, and
// gives 0.234375.
double bounce(double t) {
    t = 1 - t;
    for (const auto [end, middle, height] : {std::array{1 / 2.75, 0., 0.}, {2 / 2.75, 1.5 / 2.75, 0.75},
                                             {2.5 / 2.75, 2.25 / 2.75, 0.9375}})
        if (t < end) return 1 - (7.5625 * (t - middle) * (t - middle) + height);
    return 1 - (7.5625 * (t - 2.625 / 2.75) * (t - 2.625 / 2.75) + 0.984375);
}

template <Ease IN> double out(double t) { return 1 - IN(1 - t); }
// With power<2>, 0.25 gives 0.125 and 0.75 gives 0.875.
template <Ease IN> double inOut(double t) { return t < 0.5 ? IN(2 * t) / 2 : 1 - IN(2 - 2 * t) / 2; }

double linear(double t) { return t; }
double spring(double t) { return 1 - std::cos(t * 5 * pi) * std::exp(-5 * t) * (1 - t); }    // swings past the goal
double punch(double t) { return std::sin(t * 6 * pi) * (1 - t) * (1 - t); }                   // comes back to its start

struct Named { std::string_view name; Ease ease; };

// IN_OUT may differ from IN because inOut halves the swing: back dips to about -0.1 either way
// with its larger overshoot there.
#define SERIES(Name, IN, IN_OUT) {"easeIn" Name, IN}, {"easeOut" Name, out<IN>}, {"easeInOut" Name, inOut<IN_OUT>}

constexpr Named ALL[] = {
    {"linear", linear},
    {"spring", spring},
    {"punch", punch},
    SERIES("Quad", power<2>, power<2>),
    SERIES("Cubic", power<3>, power<3>),
    SERIES("Quart", power<4>, power<4>),
    SERIES("Quint", power<5>, power<5>),
    SERIES("Sine", sine, sine),
    SERIES("Expo", expo, expo),
    SERIES("Circ", circ, circ),
    SERIES("Bounce", bounce, bounce),
    SERIES("Back", back<1.70158>, back<1.70158 * 1.525>),
    SERIES("Elastic", elastic<0.3>, elastic<0.45>),
};

}    // namespace

Ease FindEase(std::string_view name) {
    const auto found = std::ranges::find(ALL, name, &Named::name);
    if (found != std::end(ALL)) return found->ease;
    if (!name.empty()) LogAs(Severity::WARNING, "there is no easing curve named " + std::string(name));
    return linear;
}

}    // namespace engine
