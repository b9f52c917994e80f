/*
 * Joins the entries of a list with rows of tables into pictures, grouped by bundle, and returns a
 * function for each bundle that makes its files. The list is read at once, but filling and drawing
 * wait for the call. All the functions share one Gallery, which keeps the rows and drawings that
 * the pictures refer to.
 */
#include "standin/content/Pictures.h"

#include "standin/content/Drawing.h"
#include "standin/content/Looks.h"
#include "standin/content/SourceFile.h"
#include "standin/content/TableFiles.h"

namespace content {

namespace {

// Drawing and values are references into the gallery's Looks, so a picture mustn't outlive it.
struct Picture {
    std::string name;
    double scale;
    const std::string& drawing;
    const Values& values;
    bool isText;                       // which is only filled

    std::string Fill() const { return isText ? FillName(drawing, values) : FillDrawing(drawing, values); }
};

// All that pictures are made from, and which ones there are.
struct Gallery {
    Looks looks;
    std::map<std::string, std::vector<Picture>> bundles;

    Gallery(const Workshop& workshop, const std::filesystem::path& list) : looks(workshop, list.parent_path()) {
        for (Rows entry(ReadTable(list)); entry.Next();) {
            const std::string drawing = entry.Text("drawing");
            // An entry gives one picture for each row, and its bundle's name is filled from the
            // row too, so one entry can spread over several bundles.
            for (const Values* row : looks.RowsFor(entry))
                bundles[FillName(entry.Text("bundle"), *row)].push_back(
                    {FillName(entry.Text("name"), *row), entry.Number("scale", 1), looks.Drawing(drawing), *row, drawing.find('.') != drawing.npos});
        }
    }
};

// The same picture may have two names.
Files draw(const std::vector<Picture>& pictures) {
    Files files;
    // By scale and filled drawing, so that equal pictures under different names are drawn once.
    std::map<std::string, std::string> drawn;
    for (auto& picture : pictures) {
        const std::string svg = picture.Fill();
        if (picture.isText) {
            files[picture.name] = svg;
            continue;
        }
        std::string& png = drawn[std::to_string(picture.scale) + svg];
        // Still empty means that this scale and drawing are new.
        if (png.empty()) png = InFile(picture.name, [&] { return DrawPng(svg, picture.scale); });
        files[picture.name + ".png"] = png;
    }
    return files;
}

// Changes with every picture.
std::string describe(const std::vector<Picture>& pictures) {
    // Puts in whatever draw works from: names, scales, drawings and the cells that fill them.
    std::string all = "pictures";
    for (auto& [name, scale, drawing, values, isText] : pictures) {
        all += " " + name + " " + std::to_string(scale) + drawing;
        for (auto& [column, cell] : values) all += cell + "\t";
    }
    return all;
}

}    // namespace

std::map<std::string, std::function<Files()>> ListPictures(const Workshop& workshop, const std::string& folder) {
    const auto list = workshop.sources / folder / "pictures.tsv";
    const auto gallery = InFile(list, [&] { return std::make_shared<Gallery>(workshop, list); });
    std::map<std::string, std::function<Files()>> bundles;
    // The function refers to the pictures inside the gallery and holds a share of it; without that
    // share they would be gone once this method returns.
    for (auto& [bundle, pictures] : gallery->bundles)
        bundles[bundle] = [&workshop, &pictures, gallery] {
            return workshop.drawn.MakeFiles(describe(pictures), [&] { return draw(pictures); });
        };
    return bundles;
}

}    // namespace content
