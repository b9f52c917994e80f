#include "engine/render/Drawing.h"

#include "engine/device/Window.h"

#include <GLES3/gl3.h>

namespace engine {

namespace {

constexpr const char* VERTEX_SHADER = R"(#version 300 es
uniform vec2 size;
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 added;
out vec2 at;
out vec4 tint;
out vec3 shine;
flat out int effect;
void main() {
    gl_Position = vec4(position / size * 2.0 - 1.0, 0.0, 1.0);
    at = uv;
    tint = color;
    shine = added.rgb;
    effect = int(added.a * 255.0 + 0.5);
})";

// The order of Effect. Colours are multiplied by their alpha: without any alpha they add to what is there.
constexpr const char* FRAGMENT_SHADER = R"(#version 300 es
precision highp float;
uniform sampler2D picture;
uniform bool cut;
in vec2 at;
in vec4 tint;
in vec3 shine;
flat in int effect;
out vec4 pixel;
void main() {
    vec4 texel = texture(picture, at);
    if (cut && texel.a < 0.5) discard;
    if (effect == 2) texel.rgb = vec3(dot(texel.rgb, vec3(0.299, 0.587, 0.114)));
    if (effect == 3) texel.rgb = vec3(texel.a);
    pixel = vec4(texel.rgb * tint.rgb + shine * texel.a, effect == 1 ? 0.0 : texel.a) * tint.a;
})";

GLuint compile(GLenum kind, const char* source) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    char message[1000] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    throw std::runtime_error("shader: " + std::string(message));
}

// What stays in graphics memory from picture to picture.
struct Tools {
    std::uint32_t context = 0;
    GLuint program = 0, array = 0, vertices = 0, indices = 0;
    GLint size = 0, cut = 0;

    void Make() {
        context = Window::Context();
        program = glCreateProgram();
        glAttachShader(program, compile(GL_VERTEX_SHADER, VERTEX_SHADER));
        glAttachShader(program, compile(GL_FRAGMENT_SHADER, FRAGMENT_SHADER));
        glLinkProgram(program);
        size = glGetUniformLocation(program, "size");
        cut = glGetUniformLocation(program, "cut");

        glGenVertexArrays(1, &array);
        glBindVertexArray(array);
        glGenBuffers(1, &vertices);
        glGenBuffers(1, &indices);
        glBindBuffer(GL_ARRAY_BUFFER, vertices);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
        auto attribute = [index = 0u](int count, GLenum type, std::size_t offset) mutable {
            glEnableVertexAttribArray(index);
            glVertexAttribPointer(index++, count, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                                  reinterpret_cast<void*>(offset));
        };
        attribute(2, GL_FLOAT, offsetof(Vertex, position));
        attribute(2, GL_FLOAT, offsetof(Vertex, uv));
        attribute(4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
        attribute(4, GL_UNSIGNED_BYTE, offsetof(Vertex, added));
    }
};

// Each mask around a pixel counts one in its stencil. A new mask counts only within the others.
void setStencil(const Batch& batch) {
    const bool paints = batch.task == Batch::PAINT;
    glColorMask(paints, paints, paints, paints);
    if (batch.task == Batch::DROP_MASKS) {    // whatever counts more than what is left
        glStencilFunc(GL_LESS, batch.masks, 0xff);
        glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
    } else {
        glStencilFunc(GL_EQUAL, batch.masks, 0xff);
        glStencilOp(GL_KEEP, GL_KEEP, paints ? GL_KEEP : GL_INCR);
    }
}

}    // namespace

void Paint(const Drawing& drawing, Vec2 size, Color background, Page* target) {
    static Tools tools;
    if (tools.context != Window::Context()) tools.Make();

    for (const Batch& batch : drawing.batches) batch.page->Ready();
    glBindFramebuffer(GL_FRAMEBUFFER, target ? target->Frame() : 0);
    glViewport(0, 0, int(size.x), int(size.y));
    glColorMask(true, true, true, true);
    glClearColor(background.r * background.a, background.g * background.a, background.b * background.a, background.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    if (drawing.batches.empty()) return;

    glUseProgram(tools.program);
    glUniform2f(tools.size, size.x, size.y);
    glBindVertexArray(tools.array);
    glBindBuffer(GL_ARRAY_BUFFER, tools.vertices);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(drawing.vertices.size() * sizeof(Vertex)), drawing.vertices.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(drawing.indices.size() * 4), drawing.indices.data(), GL_STREAM_DRAW);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_STENCIL_TEST);

    for (const Batch& batch : drawing.batches) {
        setStencil(batch);
        glUniform1i(tools.cut, batch.task == Batch::ADD_MASK);
        glBindTexture(GL_TEXTURE_2D, batch.page->Ready());
        glDrawElements(GL_TRIANGLES, GLsizei(batch.count), GL_UNSIGNED_INT,
                       reinterpret_cast<void*>(std::uintptr_t(batch.first) * 4));
    }
}

std::shared_ptr<Texture> ReadPicture(Vec2 size, Page* target) {
    auto picture = std::make_shared<Texture>(int(size.x), int(size.y));
    const auto pixels = picture->Pixels();
    glBindFramebuffer(GL_FRAMEBUFFER, target ? target->Frame() : 0);
    glReadPixels(0, 0, picture->Width(), picture->Height(), GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (std::size_t i = 0; i < pixels.size(); i += 4)
        for (int part = 0; part < 3 && pixels[i + 3]; ++part)
            pixels[i + part] = std::uint8_t(std::min(255, (pixels[i + part] * 255 + pixels[i + 3] / 2) / pixels[i + 3]));
    return picture;
}

}    // namespace engine
