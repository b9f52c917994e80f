// How models reach the graphics library.
#include "engine/device/Window.h"
#include "engine/model/Layers.h"
#include "engine/model/Light.h"
#include "engine/model/Lighting.h"
#include "engine/model/MeshMemory.h"
#include "engine/model/ModelList.h"
#include "engine/model/ModelView.h"
#include "engine/render/Drawing.h"
#include "engine/render/Program.h"

#include <GLES3/gl3.h>

namespace engine {

namespace {

// Four rows of floodlights: soft from all sides, brightest from above, a rim against the dark stands. What looks at the viewer
// is never dark, or nobody would know a face.
constexpr const char* VERTEX_SHADER = R"(#version 300 es
precision highp float;
uniform mat4 view;
uniform vec3 eye;
uniform vec3 sky, side, ground;                // light from around
uniform vec3 toLights[2], lights[2];
uniform bool lit;
uniform highp sampler2D places;
layout(location = 0) in vec3 place;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 color;
layout(location = 4) in vec4 skin;             // two bones, the weight of the first
layout(location = 5) in vec4 who;              // the first of its places, gloss
layout(location = 6) in vec4 part;             // of the picture
layout(location = 7) in vec4 dye;
out vec2 at;
out vec4 tint;
out vec3 world;

vec4 row(float bone, int i) {
    int texel = (int(who.x) + int(bone * 255.0 + 0.5)) * 3 + i;
    return texelFetch(places, ivec2(texel % 1023, texel / 1023), 0);
}

vec3 shine(vec3 n) {
    vec3 toEye = normalize(eye - world);
    vec3 around = mix(side, n.y > 0.0 ? sky : ground, abs(n.y));
    float key = max(0.0, dot(n, toLights[0]) * 0.7 + 0.3), back = max(0.0, dot(n, toLights[1]));
    key += (1.0 - key) * max(0.0, dot(n, toEye)) * 0.7;
    float rim = pow(1.0 - max(0.0, dot(n, toEye)), 3.0) * (0.4 + 0.6 * max(0.0, n.y + 0.3));
    float gloss = pow(max(0.0, dot(n, normalize(toLights[0] + toEye))), 24.0) * who.y;
    return around * 0.66 + lights[0] * (key * 0.56 + gloss * 0.5) + lights[1] * back * 0.22 + vec3(0.6, 0.76, 1.0) * rim * 0.2;
}

void main() {
    vec4 p = vec4(place, 1.0);
    vec4 x = mix(row(skin.y, 0), row(skin.x, 0), skin.z), y = mix(row(skin.y, 1), row(skin.x, 1), skin.z),
         z = mix(row(skin.y, 2), row(skin.x, 2), skin.z);
    world = vec3(dot(x, p), dot(y, p), dot(z, p));
    gl_Position = view * vec4(world, 1.0);
    tint = color * dye;
    if (lit) tint.rgb *= shine(normalize(vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal))));
    at = part.xy + uv * part.zw;
})";

// The head that each surface's text is put behind; it has no main() of its own. far is the w of
// clip space, which under a perspective grows with the distance ahead. Even fog from 10 to 60
// leaves clear = (60 - 35) / 50 = 0.5 at 35. The fog is multiplied by the alpha as well, so a
// transparent pixel stays transparent.
constexpr const char* FRAGMENT_SHADER = R"(#version 300 es
precision highp float;
uniform sampler2D picture;
uniform bool solid;
uniform vec4 fog;                              // its alpha is how it grows: 1 evenly, 2 and 3 with the density
uniform vec3 fogRange;                         // from, to, density
in vec2 at;
in vec4 tint;
in vec3 world;
out vec4 pixel;

// Colours are multiplied by their alpha.
void show(vec4 color) {
    float far = 1.0 / gl_FragCoord.w, thick = far * fogRange.z, clear = 1.0;
    if (fog.a == 1.0) clear = clamp((fogRange.y - far) / (fogRange.y - fogRange.x), 0.0, 1.0);
    else if (fog.a > 1.0) clear = exp(fog.a == 2.0 ? -thick : -thick * thick);
    pixel = vec4(mix(fog.rgb * color.a, color.rgb, clear), color.a);
}
)";

// The texel's colour is already multiplied by its alpha. Solid things divide that out, 0.3 at
// alpha 0.6 becoming 0.5, and the discard before it keeps the divisor at 0.5 or more.
constexpr const char* PICTURE = R"(
void main() {
    vec4 texel = texture(picture, at);
    if (solid) {
        if (texel.a < 0.5) discard;
        show(vec4(texel.rgb / texel.a * tint.rgb, 1.0));
    } else show(vec4(texel.rgb * tint.rgb, texel.a) * tint.a);
})";

constexpr const char* BLADES = R"(
float grain(vec2 p) { return fract(sin(dot(floor(p), vec2(12.98, 78.23))) * 43758.5); })";
// 0.5 makes the term (grain - 0.5) in GRASS zero, so the same text gives a lawn without blades.
constexpr const char* NO_BLADES = R"(
float grain(vec2 p) { return 0.5; })";

// Goal lines at 52.63 m, side lines at 34.05 m.
constexpr const char* GRASS = R"(
float line(float d, float w) { float f = fwidth(d) * 0.75; return 1.0 - smoothstep(w - f, w + f, abs(d)); }
float box(vec2 p, vec2 size) { vec2 d = abs(p) - size; return length(max(d, 0.0)) + min(max(d.x, d.y), 0.0); }
float spot(vec2 p) { return 1.0 - smoothstep(0.13, 0.16, length(p)); }
void main() {
    vec2 p = world.xz, q = vec2(abs(p.x), p.y);
    const float L = 52.63, W = 34.05, w = 0.065;
    float band = smoothstep(-0.04, 0.04, sin(p.x * 3.14159 / 5.848) * 0.3), across = smoothstep(-0.04, 0.04, sin(p.y * 3.14159 / 5.675) * 0.3);
    vec3 green = mix(vec3(0.052, 0.41, 0.265), vec3(0.085, 0.52, 0.335), band) * mix(0.965, 1.035, across);
    green *= 1.0 + (grain(p * vec2(40.0, 26.0)) - 0.5) * 0.07 * (1.0 - smoothstep(0.012, 0.05, fwidth(p.x) + fwidth(p.y)));
    float inside = step(box(p, vec2(L + 0.07, W + 0.07)), 0.0);
    float m = max(line(box(p, vec2(L, W)), w), line(p.x, w) * inside);
    m = max(m, max(line(length(p) - 9.15, w), spot(p)));
    m = max(m, max(line(box(q - vec2(L - 8.25, 0.0), vec2(8.25, 20.16)), w), line(box(q - vec2(L - 2.75, 0.0), vec2(2.75, 9.16)), w)));
    m = max(m, max(spot(q - vec2(L - 11.0, 0.0)), line(length(q - vec2(L - 11.0, 0.0)) - 9.15, w) * step(q.x, L - 16.5)));
    m = max(m, line(length(vec2(q.x - L, abs(q.y) - W)) - 1.0, w) * inside);
    vec3 color = mix(green, vec3(0.93, 0.98, 0.96), m * 0.92) * mix(1.14, 0.66, smoothstep(10.0, 70.0, length(p * vec2(0.8, 1.0))));
    show(vec4(color * tint.rgb * 1.2, 1.0));                     // white is grass in the sun
})";

// Threads run where at is a whole number. They widen with fwidth so that they don't fall between
// pixels far away, and pale by 0.09 / w to make up for it: at f = 0.2, w is 0.14 and the strength
// about 0.64.
constexpr const char* NET = R"(
void main() {
    vec2 f = fwidth(at), d = abs(fract(at) - 0.5), w = max(vec2(0.055), f * 0.7);
    vec2 thread = smoothstep(0.5 - w - f * 0.5, 0.5 - w * 0.4, d) * min(vec2(1.0), 0.09 / w);
    show(vec4(tint.rgb, 1.0) * (max(thread.x, thread.y) * tint.a));
})";

// A streak from the middle along way, gone at 0.95; a higher thin makes it narrower. fall() adds a
// round blot and stops at 0.7, so that overlapping arms don't turn black.
constexpr const char* ARM = R"(
float arm(vec2 p, vec2 way, float thin) {
    way = normalize(way);
    float along = dot(p, way), across = dot(p, vec2(-way.y, way.x));
    return exp(-across * across * thin) * smoothstep(-0.06, 0.1, along) * (1.0 - smoothstep(0.25, 0.95, along));
}
void fall(vec2 p, float arms) { show(vec4(0.0, 0.02, 0.06, 1.0) * (min(exp(-dot(p, p) * 22.0) * 0.55 + arms, 0.7) * tint.a)); })";

// Four arms, as floodlights throw them.
constexpr const char* SHADOW = R"(
void main() {
    vec2 p = at * 2.0 - 1.0;
    fall(p, 0.3 * (arm(p, vec2(1.0, 0.62), 90.0) + arm(p, vec2(1.0, -0.62), 90.0) + arm(p, vec2(-1.0, 0.62), 90.0) + arm(p, vec2(-1.0, -0.62), 90.0)));
})";
// One, away from the sun.
constexpr const char* SUN_SHADOW = R"(
void main() {
    vec2 p = at * 2.0 - 1.0;
    fall(p, 0.55 * arm(p, vec2(-0.55, -0.45), 45.0));
})";

// Paint() picks a program by the number of the Surface, so a new one needs its text at the same
// place here.
const std::string SURFACES[]{PICTURE, PICTURE, std::string(BLADES) + GRASS, std::string(NO_BLADES) + GRASS, NET, std::string(ARM) + SHADOW, std::string(ARM) + SUN_SHADOW};    // the order of Surface
// The vertex shader has 1023 written out too, and both must change together. A row holds 341
// places of three texels.
constexpr int PLACES_WIDTH = 1023, SAMPLES = 4;

struct Program {
    GLuint name = 0;
    GLint view, eye, sky, side, ground, toLights, lights, lit, places, solid, fog, fogRange;

    void Make(const std::string& surface) {
        name = MakeProgram(VERTEX_SHADER, FRAGMENT_SHADER + surface);
        // A uniform that a surface doesn't use gives -1, which the glUniform calls ignore; so one
        // set of calls serves all programs.
        const auto find = [&](const char* uniform) { return glGetUniformLocation(name, uniform); };
        view = find("view"), eye = find("eye"), sky = find("sky"), side = find("side"), ground = find("ground");
        toLights = find("toLights"), lights = find("lights"), lit = find("lit"), places = find("places"), solid = find("solid");
        fog = find("fog"), fogRange = find("fogRange");
    }
};

struct Shine { std::array<Vec3, 2> to, color; };

// The two strongest lights of a layer. Where there are none, floodlights shine.
Shine lightsOf(int layer) {
    // Kept from strong to weak: strengths 1, 3, 2 end as 3, 2, 1, and equal ones stay in the order
    // of the list.
    std::vector<const Light*> found;
    for (const Light* light : ModelList::Now().lights)
        if (light->Layers & LayerBit(layer))
            found.insert(std::ranges::upper_bound(found, light->Strength, std::greater(), &Light::Strength), light);
    // Found lights overwrite these from the front, so with a single light the second floodlight
    // stays on.
    Shine shine{{Vec3(-0.55f, 0.7f, -0.45f), Vec3(0.6f, 0.5f, 0.62f)}, {Vec3(1, 0.95f, 0.86f), Vec3(0.8f, 0.88f, 1)}};
    for (std::size_t i = 0; i < std::min<std::size_t>(2, found.size()); ++i) {
        const Color tint = found[i]->Tint;
        // A light shines along its own z, so the way to it is -z.
        shine.to[i] = found[i]->Place().WorldRotation() * Vec3(0, 0, -1);
        shine.color[i] = Vec3(tint.r, tint.g, tint.b) * found[i]->Strength;
    }
    // The floodlights above aren't of length 1, which the shader's dot products count on.
    for (Vec3& to : shine.to) to = Unit(to);
    return shine;
}

}    // namespace

// What stays in graphics memory from view to view.
struct ModelView::Tools {
    std::uint32_t context = 0;
    std::array<Program, std::size(SURFACES)> programs;
    GLuint places = 0, instances = 0, frame = 0, colors = 0, depths = 0;
    int placesHeight = 0, width = 0, height = 0;

    static Tools& Ready() {
        static Tools tools;
        if (tools.context == Window::Context()) return tools;
        // Sets the other names and sizes to 0, so that MakeFrame() and PutPlaces() build their
        // storage again. The old names went with their context and aren't deleted.
        tools = {.context = Window::Context()};
        for (std::size_t i = 0; i < std::size(SURFACES); ++i) tools.programs[i].Make(SURFACES[i]);
        glGenBuffers(1, &tools.instances);
        glGenFramebuffers(1, &tools.frame);
        glGenRenderbuffers(1, &tools.colors);
        glGenRenderbuffers(1, &tools.depths);
        return tools;
    }

    void MakeFrame(const Page& page) {
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        if (width >= page.Width && height >= page.Height) return;
        width = page.Width, height = page.Height;
        for (const auto& [buffer, format, use] : {std::tuple{colors, GL_RGBA8, GL_COLOR_ATTACHMENT0}, {depths, GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT}}) {
            glBindRenderbuffer(GL_RENDERBUFFER, buffer);
            glRenderbufferStorageMultisample(GL_RENDERBUFFER, SAMPLES, GLenum(format), width, height);
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, GLenum(use), GL_RENDERBUFFER, buffer);
        }
    }

    void PutPlaces(std::vector<float> all) {
        // Four floats to a texel, rounded up to whole rows: 400 places are 1200 texels and need 2
        // rows.
        const int rows = int(all.size() / 4 + PLACES_WIDTH - 1) / PLACES_WIDTH;
        all.resize(std::size_t(rows) * PLACES_WIDTH * 4);
        // Storage from glTexStorage2D can't change its size, so a larger texture takes its place;
        // a smaller need reuses the tall one.
        if (rows > placesHeight) {
            if (places) glDeleteTextures(1, &places);
            placesHeight = rows;
            glGenTextures(1, &places);
            glBindTexture(GL_TEXTURE_2D, places);
            glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA32F, PLACES_WIDTH, rows);
            // GLES 3.0 can't filter 32-bit floats, and with the default filters the texture would
            // be incomplete.
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
        }
        glBindTexture(GL_TEXTURE_2D, places);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, PLACES_WIDTH, rows, GL_RGBA, GL_FLOAT, all.data());
    }
};

// All views share one page, which holds what was painted last. It only grows while it isn't lost:
// after 800 x 600, a need for 600 x 900 makes it 800 x 900, so that the two sizes don't replace
// each other in turn.
std::shared_ptr<Page> ModelView::MakePage() const {
    static std::shared_ptr<Page> page;
    int width = int(_area.Size().x), height = int(_area.Size().y);
    if (page && !page->IsLost()) {
        if (page->Width >= width && page->Height >= height) return page;
        width = std::max(width, page->Width), height = std::max(height, page->Height);
    }
    return page = std::make_shared<Page>(width, height, PageKind::SINGLE);
}

// Draws _calls, in the order that sort() gave them, into the multisampled frame, then resolves
// that into the page. Depth writing, blending and culling are set anew along the way, since
// neighbouring calls may differ.
void ModelView::Paint(Page& page) const {
    Tools& tools = Tools::Ready();
    for (const Call& call : _calls)
        if (call.kind.page) call.kind.page->Ready();
    const GLuint picture = page.Frame();
    const auto width = GLint(_area.Size().x), height = GLint(_area.Size().y);
    tools.MakeFrame(page);
    // The page may be larger than the view, which uses its lower left corner. The scissor is
    // needed too, because glClear doesn't heed the viewport.
    glViewport(0, 0, width, height);
    glScissor(0, 0, width, height);
    glEnable(GL_SCISSOR_TEST);
    glEnable(GL_DEPTH_TEST);
    // Lets a second layer of the same surface, such as glitter, pass at the depth that the first
    // one wrote.
    glDepthFunc(GL_LEQUAL);
    // glClear leaves the depth alone while the mask is off.
    glDepthMask(true);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    glFrontFace(GL_CW);

    if (!_instances.empty()) tools.PutPlaces(_places);
    glBindBuffer(GL_ARRAY_BUFFER, tools.instances);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(_instances.size() * sizeof(Instance)), _instances.data(), GL_STREAM_DRAW);
    const Drawing& graphics = _graphics.drawing();
    if (!graphics.batches.empty()) PutBeside(graphics);

    const Program* current = nullptr;
    int currentLayer = -1;
    const auto use = [&](const Program& program, int layer) {
        // Uniforms belong to a program, so a new program gets everything, the lights included,
        // even when the layer is the same. With the same program only a new layer sets the lights
        // again.
        if (std::exchange(current, &program) != &program) {
            const Lighting& light = Lighting::OfScene();
            const auto set = [&](GLint uniform, Color color) {
                const float part = light.AmbientIntensity;
                glUniform3f(uniform, color.r * part, color.g * part, color.b * part);
            };
            const bool isEven = light.AmbientMode == AmbientMode::FLAT;
            glUseProgram(program.name);
            glUniformMatrix4fv(program.view, 1, false, _toPicture.m.data());
            glUniform3f(program.eye, _eye.x, _eye.y, _eye.z);
            set(program.sky, isEven ? light.AmbientLight : light.AmbientSkyColor);
            set(program.side, isEven ? light.AmbientLight : light.AmbientEquatorColor);
            set(program.ground, isEven ? light.AmbientLight : light.AmbientGroundColor);
            // The alpha carries the kind of fog, not an opacity; 0 means none.
            glUniform4f(program.fog, light.FogColor.r, light.FogColor.g, light.FogColor.b, light.Fog ? float(light.FogMode) + 1 : 0);
            glUniform3f(program.fogRange, light.FogStartDistance, light.FogEndDistance, light.FogDensity);
            // Unit 1 is for places. The picture stays at unit 0, the default of a sampler, and
            // that unit must be active again for the pages bound in the loop.
            glUniform1i(program.places, 1);
            glActiveTexture(GL_TEXTURE1);
            glBindTexture(GL_TEXTURE_2D, tools.places);
            glActiveTexture(GL_TEXTURE0);
        } else if (currentLayer == layer) return;
        currentLayer = layer;
        const Shine shine = lightsOf(layer);
        glUniform3fv(program.toLights, 2, &shine.to[0].x);
        glUniform3fv(program.lights, 2, &shine.color[0].x);
    };

    for (const auto& [kind, first, count] : _calls) {
        const auto& [mesh, part, page, look, layer] = kind;
        const bool isSolid = look.mixing == Mixing::SOLID && mesh;
        // Things that aren't solid are tested against the depth but don't write it, so solid ones
        // hide them and they don't hide each other.
        glDepthMask(isSolid);
        if (!mesh) {
            glDisable(GL_CULL_FACE);
            for (std::uint32_t i = first; i < first + count; ++i) PaintBeside(graphics, graphics.batches[i]);
            // PaintBeside() may have set another program, so the next mesh sets its own again.
            current = nullptr;
            continue;
        }
        const MeshMemory& memory = MeshMemory::Of(*mesh);
        const Program& program = tools.programs[std::size_t(look.surface)];
        use(program, layer);
        glUniform1i(program.lit, look.surface == Surface::LIT);
        glUniform1i(program.solid, isSolid);
        if (page) glBindTexture(GL_TEXTURE_2D, page->Ready());
        if (isSolid || look.mixing == Mixing::REPLACES) glDisable(GL_BLEND);
        else {
            glEnable(GL_BLEND);
            // The colours already have their alpha in them, hence GL_ONE. ADDS leaves the
            // picture's alpha as it was; otherwise it's covered: 0.5 over 0.5 gives 0.5 + 0.5 *
            // 0.5 = 0.75.
            glBlendFuncSeparate(GL_ONE, look.mixing == Mixing::ADDS ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA, look.mixing == Mixing::ADDS ? GL_ZERO : GL_ONE,
                                look.mixing == Mixing::ADDS ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
        }
        if (look == Look{Surface::LIT, Mixing::SOLID}) glEnable(GL_CULL_FACE);    // all else is seen from both sides
        else glDisable(GL_CULL_FACE);

        memory.Use();
        glBindBuffer(GL_ARRAY_BUFFER, tools.instances);
        // These go into the mesh's own vertex array and are set for each call, as GLES 3.0 can't
        // start at a later instance: a call with first = 5 has to begin 5 instances into the
        // buffer. The divisor moves on once for each instance, not for each point.
        for (GLuint i = 0; i < 3; ++i) {
            glEnableVertexAttribArray(5 + i);
            glVertexAttribPointer(5 + i, 4, GL_FLOAT, false, sizeof(Instance), reinterpret_cast<void*>(first * sizeof(Instance) + i * 16));
            glVertexAttribDivisor(5 + i, 1);
        }
        const auto [corner, corners] = memory.PartAt(part);
        glDrawElementsInstanced(GL_TRIANGLES, GLsizei(corners), GL_UNSIGNED_INT, reinterpret_cast<void*>(std::uintptr_t(corner) * 4), GLsizei(count));
    }

    glDisable(GL_CULL_FACE);
    glDisable(GL_DEPTH_TEST);
    glDepthMask(true);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, tools.frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, picture);
    // Resolving samples needs the same rectangle on both sides, so the view lies at 0, 0 in both.
    // The scissor holds for this too and covers just that rectangle.
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glDisable(GL_SCISSOR_TEST);
}

}    // namespace engine
