/*
 * Weights samples with a window, takes them apart into frequencies with a recursive Fourier
 * transform and gives the strength of the lower half of these.
 */
#include "engine/audio/Spectrum.h"

#include <bit>
#include <cmath>
#include <complex>
#include <numbers>

namespace engine {

namespace {

using Wave = std::complex<float>;

// What is left of a sample in the middle, seen from `at` between 0 and 1. Each row sums cosines.
float share(SpectrumWindow window, float at) {
    // The rows are picked by the enumerator's number, so both must keep the same order. The empty
    // one belongs to TRIANGLE, which returns before the sum.
    static constexpr float COSINES[][4]{{1}, {}, {0.54f, 0.46f}, {0.5f, 0.5f}, {0.42f, 0.5f, 0.08f},
                                        {0.35875f, 0.48829f, 0.14128f, 0.01168f}};
    if (window == SpectrumWindow::TRIANGLE) return 1 - std::abs(2 * at - 1);
    float sum = 0;
    // The signs alternate, so HANNING gives 0.5 - 0.5 = 0 at the edge and 0.5 + 0.5 = 1 in the
    // middle.
    for (int i = 0; i < 4; i++)
        sum += COSINES[int(window)][i] * std::cos(2 * std::numbers::pi_v<float> * i * at) * (i % 2 ? -1 : 1);
    return sum;
}

// The fast Fourier transform, in place.
void transform(std::span<Wave> waves) {
    // One sample is its own transform. Each step halves the size, which is why it must be a power
    // of two.
    if (waves.size() < 2) return;
    const std::size_t half = waves.size() / 2;
    std::vector<Wave> sorted(waves.size());
    for (std::size_t i = 0; i < half; i++) sorted[i] = waves[2 * i], sorted[half + i] = waves[2 * i + 1];
    const std::span even = std::span(sorted).first(half), odd = std::span(sorted).last(half);
    transform(even);
    transform(odd);
    for (std::size_t i = 0; i < half; i++) {
        const Wave turned = std::polar(1.f, -std::numbers::pi_v<float> * i / half) * odd[i];
        waves[i] = even[i] + turned;
        waves[half + i] = even[i] - turned;
    }
}

}    // namespace

void Spectrum(std::vector<float> samples, SpectrumWindow window, std::span<float> strengths) {
    if (!std::has_single_bit(samples.size()) || samples.size() != 2 * strengths.size())
        throw std::invalid_argument("a spectrum needs a power of two, and twice as many samples");
    std::vector<Wave> waves(samples.size());
    for (std::size_t i = 0; i < waves.size(); i++) waves[i] = samples[i] * share(window, float(i) / waves.size());
    transform(waves);
    // Real samples share their strength evenly with the mirrored upper half, hence the 2.
    for (std::size_t i = 0; i < strengths.size(); i++) strengths[i] = 2 * std::abs(waves[i]) / waves.size();
}

}    // namespace engine
