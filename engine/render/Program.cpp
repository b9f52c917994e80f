/*
 * Compiles a vertex and a fragment shader and links them into one program, whose name the caller
 * then owns. A shader that doesn't compile ends in an exception with the library's message.
 */
#include "engine/render/Program.h"

#include <GLES3/gl3.h>

#include <stdexcept>

namespace engine {

namespace {

void add(GLuint program, GLenum kind, const std::string& source) {
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    char message[1000] = "";
    // Up to 999 characters of the log fit. The exception waits until the shader is attached and
    // marked for deletion.
    if (!good) glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    glAttachShader(program, shader);
    glDeleteShader(shader);    // with its program
    if (!good) throw std::runtime_error("shader: " + std::string(message));
}

}    // namespace

std::uint32_t MakeProgram(const std::string& vertexShader, const std::string& fragmentShader) {
    const GLuint program = glCreateProgram();
    add(program, GL_VERTEX_SHADER, vertexShader);
    add(program, GL_FRAGMENT_SHADER, fragmentShader);
    glLinkProgram(program);
    return program;
}

}    // namespace engine
