// Pictures from drawings.
#pragma once

#include <map>
#include <string>

namespace content {

// The PNG file of an SVG drawing, at its own size times the scale. An error if it can't be read.
std::string DrawPng(const std::string& svg, double scale = 1);

// Puts values in place of {name}. What the drawing does not get stays empty.
std::string FillDrawing(std::string svg, const std::map<std::string, std::string>& values);

}    // namespace content
