// Whether the kits of two teams can be told apart on the pitch, and what their keepers wear. Colours are compared as eyes see
// them: dark ones, shades of one colour and greys are more alike than their numbers say.
#pragma once

#include "client/Client.h"

namespace UniformColorChecker {

struct ColorInfo { Color main, sub; };

Color GetColor(std::uint32_t colorId);             // a row of MasterUniformColor

struct Distance {
    bool isDistinct = false;                       // both colours of one kit differ enough from those of the other
    float diff = 0;
};
float GetDiff(Color first, Color second);
Distance Compare(const ColorInfo& first, const ColorInfo& second);

// A team with its two kits, and which of them it wears.
struct UniformInfo {
    std::uint32_t uniformIds[2]{};
    ColorInfo colors[2];
    int worn = 0;
};
bool IsChangeUniform(const UniformInfo& user, const UniformInfo& rival);       // the rival wears its other kit

Answer<ColorInfo> GetColorInfo(std::uint32_t uniformId, std::uint32_t mainColorId, std::uint32_t subColorId, bool isKeeper = false);

// The colour of a keeper, a row of MasterUniformColor; 1 for kits that bring one for him.
std::uint32_t GetColorIdCustomGK(std::uint32_t uniformId, std::uint32_t mainColorId);
struct WornKit { std::uint32_t uniformId = 0, mainColorId = 0; };
Answer<std::uint32_t> GetColorIdCustomGK(WornKit own, WornKit rival, bool isUser);    // the player's own keeper chooses first

}    // namespace UniformColorChecker
