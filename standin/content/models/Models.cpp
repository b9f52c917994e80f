/*
 * Reads models.tsv into bundles and hands the packer a function for each that makes its files. A
 * row of the table is repeated for its looks, and the names filled in from a look decide which
 * bundle, blueprint and package its model goes to, so one row can feed several bundles. The
 * pictures, motions, time lines and action times are added after the models.
 */
#include "engine/data/Json.h"
#include "standin/content/Pictures.h"
#include "standin/content/SourceFile.h"
#include "standin/content/TableFiles.h"
#include "standin/content/models/Model.h"
#include "standin/content/models/Models.h"

namespace fs = std::filesystem;

namespace content {

using engine::Data;

namespace {

struct Bundle {
    std::vector<Model> models;
    std::map<std::string, Data::List> packages;    // the blueprints that belong together, by the package's path
};

std::map<std::string, Bundle> read(const Workshop& workshop, const fs::path& folder) {
    std::map<std::string, Bundle> bundles;
    std::map<std::string, std::string> shapes;
    Looks looks(workshop, folder);
    for (Rows entry(ReadTable(folder / "models.tsv")); entry.Next();) {
        const std::string name = entry.Text("shape");
        // Rows with the same shape share one reading of its source. The reference holds while the
        // map grows, as a map doesn't move its elements.
        std::string& shape = shapes[name];
        if (shape.empty()) shape = ReadSource(folder / (name + ".shape.xml"));
        std::map<std::string, std::string> drawings;
        for (auto& drawing : Split(entry.Text("pictures"), ' ')) drawings[drawing] = looks.Drawing(drawing);
        for (const Values* row : looks.RowsFor(entry)) {
            Bundle& bundle = bundles[FillName(entry.Text("bundle"), *row)];
            const Model& model = bundle.models.emplace_back(Model{FillName(entry.Text("blueprint"), *row), name, shape, FillName(entry.Text("parts"), *row),
                                                                  float(entry.Number("detail", 1)), entry.Text("sides") == "1", *row, drawings});
            // The model lies in a vector that may move when it grows, so its path is used before
            // the next one is added.
            if (const std::string package = entry.Text("package"); !package.empty()) bundle.packages[FillName(package, *row)].push_back(model.path);
        }
    }
    return bundles;
}

Files make(const Workshop& workshop, const Bundle& bundle) {
    Files files;
    // The description goes along with the function, so it has to differ whenever Make() would give
    // other files.
    for (const Model& model : bundle.models) files.merge(workshop.modelled.MakeFiles(model.Describe(), [&] { return model.Make(); }));
    for (auto& [path, blueprints] : bundle.packages) files[path] = engine::ToJson(Data::Table{{"Blueprints", blueprints}});
    return files;
}

}    // namespace

void AddModels(Packer& packer, const Workshop& workshop) {
    const fs::path folder = workshop.sources / "models", list = folder / "models.tsv";
    // The list and the bundle are copied into the function because both end with this call; the
    // workshop is only referred to and must outlive the packer's use of it.
    for (auto& [name, bundle] : InFile(list, [&] { return read(workshop, folder); }))
        packer.Add(name, [&workshop, list, bundle] { return InFile(list, [&] { return make(workshop, bundle); }); });
    for (auto& [bundle, draw] : ListPictures(workshop, "models")) packer.Add(bundle, draw);
    packer.Add("qm/3d/3dan", [&] { return MakeMotions(workshop); });
    packer.Add([&] { return MakeTimeLines(workshop); });
    packer.Add("qm/ma/mama", [&] { return MakeActionTimes(workshop); });
}

}    // namespace content
