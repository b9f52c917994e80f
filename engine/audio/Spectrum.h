#pragma once

#include <span>
#include <vector>

namespace engine {

enum class SpectrumWindow { RECTANGULAR, TRIANGLE, HAMMING, HANNING, BLACKMAN, BLACKMAN_HARRIS };

// How loud each frequency is, from 0 to half the sample rate. It takes twice as many samples, and a power of two.
void Spectrum(std::vector<float> samples, SpectrumWindow window, std::span<float> strengths);

}    // namespace engine
