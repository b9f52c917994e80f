#pragma once

#include "engine/model/DrawMesh.h"
#include "engine/model/Look.h"
#include "engine/render/Painter.h"

namespace engine {

class Graphic;
class MeshRenderer;
class Page;

// What one camera sees of the models at one moment. Models that are alike are drawn in one call.
class ModelView {
public:
    explicit ModelView(const Camera& camera);
    ~ModelView();

    bool IsEmpty() const { return _calls.empty(); }
    int Calls() const { return int(_calls.size()); }
    Box Area() const { return _area; }             // of the picture, in pixels
    std::shared_ptr<Page> MakePage() const;        // to paint it on; large enough, and shared by all views
    void Paint(Page& page) const;                  // in its lower left corner, smooth at its edges

private:
    struct Kind {                                  // what can be drawn in one call
        std::shared_ptr<Mesh> mesh;
        std::size_t part = 0;
        std::shared_ptr<Page> page;
        Look look;
        int layer = 0;

        bool operator==(const Kind&) const = default;
    };
    struct Instance {                              // as the shaders take it
        float places = 0, gloss = 0, unused[2]{};  // the first of its matrices
        Vec2 offset, scale{1, 1};                  // on the page
        Color tint;
    };
    struct Item {
        Kind kind;
        Instance instance;
        int queue = 0;                             // of those that come after all solid ones
        float distance = 0;
        std::uint32_t firstBatch = 0, batches = 0; // of a graphic, which has no mesh
    };
    struct Call {
        Kind kind;
        std::uint32_t first, count;                // instances, or batches
    };
    struct Tools;

    struct Ball { Vec3 center; float radius; };

    bool isSeen(std::span<const Ball> all) const;  // something of what lies in and between them
    std::uint32_t addPlace(const Matrix& place);
    void add(MeshRenderer& renderer);
    void add(const std::shared_ptr<Mesh>& mesh, std::size_t part, const Material& material, const MaterialValues& values, int layer,
             std::uint32_t places, Vec3 at);
    void add(Graphic& graphic, const Camera& camera);
    void addSky(const Camera& camera);
    void sort();

    Box _area;
    Matrix _toPicture;
    Vec3 _eye, _ahead;
    std::array<std::array<float, 4>, 6> _sides;    // of what it sees: positive inside
    std::vector<float> _places;                    // three rows of four numbers each
    std::vector<Item> _solid, _late;
    std::vector<Instance> _instances;
    std::vector<Call> _calls;
    std::vector<std::shared_ptr<Texture>> _held;   // it may be painted later
    Painter _graphics;
};

// What the camera sees now, over what the picture has so far. `isLowest`: its background is there already.
void DrawModels(Painter& painter, const Camera& camera, bool isLowest = false);

}    // namespace engine
