/*
 * Paints a Drawing with OpenGL ES, batch by batch, and reads pictures back. Paint clears the
 * frame, uploads all vertices and indices once, then sets the stencil and draws for each batch in
 * order, since masks count on what came before. Colours are multiplied by their alpha throughout,
 * and ReadPicture divides it out again. A second set of buffers serves drawings that are painted
 * among models.
 */
#include "engine/render/Drawing.h"

#include "engine/device/Window.h"
#include "engine/model/ModelView.h"
#include "engine/render/Program.h"

#include <GLES3/gl3.h>

namespace engine {

namespace {

constexpr const char* VERTEX_SHADER = R"(#version 300 es
uniform mat4 space;
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 added;
out vec2 at;
out vec4 tint;
out vec3 shine;
flat out int effect;
void main() {
    gl_Position = space * vec4(position, 0.0, 1.0);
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

// What stays in graphics memory from picture to picture.
class Tools {
public:
    void Take(const Drawing& drawing) {
        // Names of graphics objects mean nothing in another context, so program and buffers are
        // made again when it changes.
        if (_context != Window::Context()) make();
        glBindVertexArray(_array);
        glBindBuffer(GL_ARRAY_BUFFER, _vertices);
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(drawing.vertices.size() * sizeof(Vertex)), drawing.vertices.data(), GL_STREAM_DRAW);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(drawing.indices.size() * 4), drawing.indices.data(), GL_STREAM_DRAW);
    }

    void Use() const {
        glUseProgram(_program);
        glBindVertexArray(_array);
        glEnable(GL_BLEND);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }

    void Paint(const Drawing& drawing, const Batch& batch) const {
        glUniformMatrix4fv(_space, 1, false, drawing.spaces[std::size_t(batch.space)].m.data());
        // A mask takes in only pixels with an alpha of at least 0.5; the others are discarded and
        // leave the stencil alone.
        glUniform1i(_cut, batch.task == Batch::ADD_MASK);
        glBindTexture(GL_TEXTURE_2D, batch.page->Ready());
        // The start is given in bytes and an index has four: first = 6 becomes 24.
        glDrawElements(GL_TRIANGLES, GLsizei(batch.count), GL_UNSIGNED_INT, reinterpret_cast<void*>(std::uintptr_t(batch.first) * 4));
    }

private:
    void make() {
        _context = Window::Context();
        _program = MakeProgram(VERTEX_SHADER, FRAGMENT_SHADER);
        _space = glGetUniformLocation(_program, "space");
        _cut = glGetUniformLocation(_program, "cut");

        glGenVertexArrays(1, &_array);
        glBindVertexArray(_array);
        glGenBuffers(1, &_vertices);
        glGenBuffers(1, &_indices);
        glBindBuffer(GL_ARRAY_BUFFER, _vertices);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
        // The index goes up with each call, so the calls below must keep the order of the shader's
        // locations 0 to 3. Bytes are scaled to 0..1, floats are taken as they are.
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

    std::uint32_t _context = 0;
    GLuint _program = 0, _array = 0, _vertices = 0, _indices = 0;
    GLint _space = 0, _cut = 0;
};

// Two sets, because models are painted in the middle of Paint: an upload into the same buffers
// would replace vertices that later batches still need.
Tools tools, toolsBeside;

// Each mask around a pixel counts one in its stencil. A new mask counts only within the others.
void setStencil(const Batch& batch) {
    const bool paints = batch.task == Batch::PAINT || batch.task == Batch::MODELS;
    glColorMask(paints, paints, paints, paints);
    if (batch.task == Batch::DROP_MASKS) {    // whatever counts more than what is left
        // Passes where masks is less than the stored count: with masks = 1, a 3 becomes 1, while 0
        // and 1 stay.
        glStencilFunc(GL_LESS, batch.masks, 0xff);
        glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
    } else {
        // Only pixels inside exactly this many masks pass. A new mask within one other raises 1 to
        // 2, and where its triangles overlap the second one no longer finds a 1, so it counts
        // once.
        glStencilFunc(GL_EQUAL, batch.masks, 0xff);
        glStencilOp(GL_KEEP, GL_KEEP, paints ? GL_KEEP : GL_INCR);
    }
}

}    // namespace

void Paint(const Drawing& drawing, Vec2 size, std::optional<Color> background, Page* target) {
    for (const Batch& batch : drawing.batches) batch.page->Ready();
    const auto frame = target ? target->Frame() : 0;
    const auto begin = [&] {
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        glViewport(0, 0, int(size.x), int(size.y));
    };
    begin();
    // glClear obeys the colour mask, which a mask batch of an earlier picture may have left off.
    glColorMask(true, true, true, true);
    if (background) {
        const auto [r, g, b, a] = *background;
        glClearColor(r * a, g * a, b * a, a);
    }
    glClear((background ? GL_COLOR_BUFFER_BIT : 0) | GL_STENCIL_BUFFER_BIT);
    if (drawing.batches.empty()) return;

    tools.Take(drawing);
    tools.Use();
    glEnable(GL_STENCIL_TEST);
    for (const Batch& batch : drawing.batches) {
        // The models go onto the batch's own page, outside any masks. Then frame, viewport,
        // program and stencil test are set again, and the page is drawn here like any other
        // picture.
        if (batch.task == Batch::MODELS) {
            glDisable(GL_STENCIL_TEST);
            glColorMask(true, true, true, true);
            batch.models->Paint(*batch.page);
            begin();
            tools.Use();
            glEnable(GL_STENCIL_TEST);
        }
        setStencil(batch);
        tools.Paint(drawing, batch);
    }
}

void PutBeside(const Drawing& drawing) { toolsBeside.Take(drawing); }

void PaintBeside(const Drawing& drawing, const Batch& batch) {
    toolsBeside.Use();
    toolsBeside.Paint(drawing, batch);
}

std::shared_ptr<Texture> ReadPicture(Vec2 size, Page* target) {
    auto picture = std::make_shared<Texture>(int(size.x), int(size.y));
    const auto pixels = picture->Pixels();
    glBindFramebuffer(GL_FRAMEBUFFER, target ? target->Frame() : 0);
    glReadPixels(0, 0, picture->Width(), picture->Height(), GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    // Divides by alpha, rounded: colour 64 at alpha 128 gives 128. Added light can be brighter
    // than its alpha allows, so 200 at alpha 100 would give 510 and is held at 255. Where alpha is
    // 0 the pixel stays as it is, which avoids a division by zero.
    for (std::size_t i = 0; i < pixels.size(); i += 4)
        for (int part = 0; part < 3 && pixels[i + 3]; ++part)
            pixels[i + part] = std::uint8_t(std::min(255, (pixels[i + part] * 255 + pixels[i + 3] / 2) / pixels[i + 3]));
    return picture;
}

}    // namespace engine
