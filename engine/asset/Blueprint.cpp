/*
 * Turns a stored layout into a tree of objects with their components, and registers blueprints as
 * an asset kind that does so on loading. It works in two passes. Maker first builds the objects
 * from the top down and notes which component gets which fields; MakeTree then fills them in, when
 * whatever they may refer to within the tree exists.
 */
#include "engine/asset/Blueprint.h"

#include "engine/asset/AssetKind.h"
#include "engine/object/Log.h"
#include "engine/object/Stored.h"

namespace engine {

namespace {

// Rectangles as they are stored: see LayoutFile.h.
struct StoredPlace {
    std::vector<float> anchors, offsets;    // left, bottom, right, top
    std::optional<Vec2> pivot;
    std::optional<Vec3> position, turn, scale;
    RECORD(anchors, offsets, pivot, position, turn, scale)
};

// What isn't stored leaves the placement as it was, and so does a list of anchors or offsets that
// hasn't exactly four numbers.
void place(Placement& placement, const StoredPlace& stored) {
    if (stored.pivot) placement.SetPivot(*stored.pivot);
    if (const auto& at = stored.anchors; at.size() == 4) placement.SetAnchors({at[0], at[1]}, {at[2], at[3]});
    if (const auto& at = stored.offsets; at.size() == 4) placement.SetOffsets({at[0], at[1]}, {at[2], at[3]});
    if (stored.position) placement.SetPosition(*stored.position);
    if (stored.turn) placement.SetRotation(Quaternion::Euler(*stored.turn));
    if (stored.scale) placement.SetScale(*stored.scale);
}

// All objects and components are there before the first reference between them is read.
struct Maker {
    // The pointers lead into the layout that was passed to Make, so it has to outlive the filling.
    std::vector<std::pair<Ref<Component>, const Data*>> toFill;

    Tree Make(const Data& layout) {
        const auto& values = layout.As<Data::Table>();
        const Data* name = values.Find("name");
        auto object = std::make_unique<Object>(name ? name->As<std::string>() : "Object");
        if (const auto* tag = values.Find("tag")) object->Tag = tag->As<std::string>();
        if (const auto* layer = values.Find("layer")) object->Layer = int(layer->Whole());
        if (const auto* on = values.Find("active")) object->SetActive(on->Truth());
        if (const auto* stored = values.Find("place")) {
            StoredPlace read;
            Read(read, *stored);
            place(object->Place(), read);
        }
        if (const auto* parts = values.Find("parts"))
            for (auto& part : parts->As<Data::List>()) add(*object, part);
        // Calls Make again for the children, so they add to the same toFill, after the parts of
        // the object above them.
        if (const auto* children = values.Find("below"))
            for (auto& child : children->As<Data::List>()) object->Attach(Make(child));
        return object;
    }

    void add(Object& object, const Data& part) {
        const auto& values = part.As<Data::Table>();
        const Data* is = values.Find("is");
        const std::string type = is ? is->As<std::string>() : "";
        const Class* known = Class::Find(type);
        // A part of an unknown class is left out along with its fields; the rest of the tree is
        // still made.
        if (!known) return LogAs(Severity::WARNING, object.Name() + " has a part of the unknown class " + type);
        const auto component = object.Add(*known);
        if (const Data* fields = values.Find("with")) toFill.push_back({component, fields});
    }
};

const bool KNOWN = AddAssetKind<Blueprint>({"layout", "blueprint"}, [](const AssetFile& file) {
    // The parsed data is a temporary that lasts until MakeTree has returned, which is long enough
    // for the pointers in toFill.
    return std::make_shared<Blueprint>(MakeTree(ParseJson(file.bytes)));
});

}    // namespace

Tree MakeTree(const Data& layout) {
    Maker maker;
    Tree top = maker.Make(layout);
    // Goes in the order of making: the parts of an object are filled before those of its children.
    for (auto& [component, fields] : maker.toFill) component->Fill(*fields, *component->Owner());
    return top;
}

}    // namespace engine
