#pragma once

#include <cstdint>
#include <string>

namespace engine {

// Two shaders as the graphics library takes them. A mistake in them is an error.
std::uint32_t MakeProgram(const std::string& vertexShader, const std::string& fragmentShader);

}    // namespace engine
