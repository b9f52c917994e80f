#include "standin/content/Packer.h"

#include "engine/asset/LayoutFile.h"
#include "engine/asset/Pack.h"
#include "engine/data/Json.h"
#include "engine/data/Xml.h"
#include "standin/content/Animation.h"
#include "standin/content/Drawing.h"
#include "standin/content/Movie.h"
#include "standin/content/Rows.h"
#include "standin/content/Scores.h"

#include <atomic>
#include <fstream>
#include <iostream>
#include <mutex>
#include <openssl/evp.h>
#include <sstream>
#include <thread>

namespace fs = std::filesystem;

namespace content {

using engine::Data;

namespace {

std::mutex lock;    // of the files that are made side by side, and of the error output

std::string read(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("can't be read");
    return {std::istreambuf_iterator<char>(file), {}};
}

std::string hash(std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    EVP_Digest(bytes.data(), bytes.size(), digest, nullptr, EVP_sha256(), nullptr);
    std::string text;
    for (int i = 0; i < 16; ++i) {
        char byte[3];
        std::snprintf(byte, sizeof byte, "%02x", digest[i]);
        text += byte;
    }
    return text;
}

void runAll(const std::vector<std::function<void()>>& tasks) {
    std::atomic<std::size_t> next = 0;
    std::vector<std::jthread> workers;
    for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i)
        workers.emplace_back([&] {
            for (std::size_t task = next++; task < tasks.size(); task = next++) tasks[task]();
        });
}

std::vector<std::string> cells(const std::string& line) {
    std::vector<std::string> all(1);
    for (char c : line) {
        if (c == '\t') all.emplace_back();
        else if (c != '\r') all.back() += c;
    }
    return all;
}

// A drawing says on its outermost element how wide the edges are that keep their size: border="left bottom right top".
std::optional<std::string> borderOf(const std::string& svg) {
    const auto root = engine::ParseXml(svg);
    const auto* border = root.Attribute("data-border");
    return border ? std::optional("{\"border\": \"" + *border + "\"}") : std::nullopt;
}

bool isMaster(const std::string& bundle) { return bundle.starts_with("qm/masterdata"); }

}    // namespace

Packer::Packer(fs::path content, fs::path out) : _content(std::move(content)), _out(std::move(out)) {
    if (fs::exists(_content / "shared/definitions.svg")) _definitions = read(_content / "shared/definitions.svg");
}

void Packer::report(const fs::path& file, const std::string& what) {
    const std::lock_guard guard(lock);
    ++_errors;
    std::cerr << file.string() << ": " << what << '\n';
}

void Packer::write(const fs::path& file, const std::string& bytes) {
    fs::create_directories(file.parent_path());
    std::ofstream(file, std::ios::binary) << bytes;
}

// ---- Single files --------------------------------------------------------------------------------------------------

Files Packer::Convert(const fs::path& folder) {
    Files files;
    std::vector<Task> tasks;
    if (!fs::exists(folder)) return files;
    for (auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) convertFile(entry.path(), fs::relative(entry.path(), folder).generic_string(), files, tasks);
    runAll(tasks);
    return files;
}

void Packer::convertFile(const fs::path& file, const std::string& name, Files& files, std::vector<Task>& tasks) {
    const auto stem = name.substr(0, name.rfind('.'));
    const auto add = [this, file, &files](const std::string& path, auto make) {
        return [this, file, &files, path, make] {
            try {
                std::string bytes = make();
                const std::lock_guard guard(lock);
                files[path] = std::move(bytes);
            } catch (const std::exception& error) {
                report(file, error.what());
            }
        };
    };
    try {
        if (name.ends_with(".scene.xml")) tasks.push_back(add(stem, [this, file] { return scene(file); }));
        else if (name.ends_with(".layout.xml")) tasks.push_back(add(stem, [this, file] { return layout(file); }));
        else if (name.ends_with(".vanim.xml")) {
            const std::string plain = stem.substr(0, stem.rfind('.'));
            const Animation animation = MakeAnimation(read(file));
            files[plain + "_vanim.vanim"] = animation.data;
            files[plain + "_info.txt"] = animation.info;
        } else if (name.ends_with(".movie.xml")) {    // here and now: graphics don't go to other threads
            files[stem.substr(0, stem.rfind('.')) + ".bytes"] = movie(file);
        } else if (name.ends_with(".drawings.tsv")) drawTable(file, name.substr(0, name.rfind('/') + 1), files, tasks);
        else if (name.ends_with(".svg")) {
            const std::string svg = readDrawing(file);
            if (const auto border = borderOf(svg)) files[stem + ".sprite"] = *border;
            tasks.push_back(add(stem + ".png", [this, svg] { return draw(svg, 1); }));
        } else tasks.push_back(add(name, [file] { return read(file); }));
    } catch (const std::exception& error) {
        report(file, error.what());
    }
}

std::string Packer::layout(const fs::path& file) {
    const engine::LayoutFinder find = [this, &file](const std::string& name) {
        for (auto& folder : {file.parent_path(), _content / "shared"})
            if (const auto path = folder / (name + ".layout.xml"); fs::exists(path)) return engine::ParseJson(layout(path));
        throw std::invalid_argument("there is no layout " + name);
    };
    return engine::ToJson(engine::ReadLayout(read(file), find));
}

// All that stands in the outermost element is at the top of the scene.
std::string Packer::scene(const fs::path& file) {
    const engine::LayoutFinder find = [this](const std::string& name) {
        return engine::ParseJson(layout(_content / "shared" / (name + ".layout.xml")));
    };
    Data::List roots;
    for (auto& root : engine::ParseXml(read(file)).children) roots.push_back(engine::ReadLayout(root, find));
    return engine::ToJson(roots);
}

std::string Packer::readDrawing(const fs::path& file) {
    std::string svg = read(file);
    if (const auto place = svg.find("<defs/>"); place != std::string::npos) svg.replace(place, 7, _definitions);
    return svg;
}

std::string Packer::movie(const fs::path& file) {
    const auto root = engine::ParseXml(read(file));
    const auto text = [&](std::string_view name) {
        const auto* value = root.Attribute(name);
        return value ? *value : throw std::invalid_argument("a movie needs its " + std::string(name));
    };
    const fs::path source = _content / "shared" / (text("animation") + ".vanim.xml");
    const Animation animation = MakeAnimation(read(source));
    Film film{.animation = animation.data, .seconds = Data(text("seconds")).Number()};
    std::string all = animation.data + text("seconds");
    for (const auto& name : animation.pictures)
        all += film.pictures[name] = draw(readDrawing(source.parent_path() / (name + ".svg")), 1);

    std::string song;
    const std::string songs = read(_content / "sounds/songs.tsv");
    for (const auto& line : Split(songs, '\n'))
        if (song.empty() || line.starts_with(text("song") + "\t")) song += line + "\n";
    const fs::path kept = _out / "drawn" / (hash(all + song) + ".mp4");
    if (!fs::exists(kept)) {
        fs::create_directories(kept.parent_path());
        MakeMovie(kept, film, MakeSongs(read(_content / "sounds/instruments.tsv"), song).at(text("song")));
    }
    return read(kept);
}

// Drawings that did not change are not drawn again.
std::string Packer::draw(const std::string& svg, double scale) {
    const fs::path kept = _out / "drawn" / (hash(svg + std::to_string(scale)) + ".png");
    if (fs::exists(kept)) return read(kept);
    const std::string png = DrawPng(svg, scale);
    write(kept, png);
    return png;
}

// Each row is a picture: its name, the drawing it is made from, and the values for that drawing.
void Packer::drawTable(const fs::path& file, const std::string& folder, Files& files, std::vector<Task>& tasks) {
    std::istringstream table(read(file));
    std::string line;
    std::getline(table, line);
    const auto names = cells(line);
    std::map<std::string, std::string> drawings;
    while (std::getline(table, line)) {
        if (line.empty()) continue;
        const auto row = cells(line);
        std::map<std::string, std::string> values;
        for (std::size_t i = 0; i < row.size() && i < names.size(); ++i) values[names[i]] = row[i];
        std::string& drawing = drawings[values["drawing"]];
        if (drawing.empty()) {
            const auto beside = file.parent_path() / (values["drawing"] + ".svg.in");
            drawing = readDrawing(fs::exists(beside) ? beside : _content / "shared" / (values["drawing"] + ".svg.in"));
        }
        tasks.push_back([this, &files, file, path = folder + values["name"] + ".png", svg = FillDrawing(drawing, values)] {
            try {
                std::string png = draw(svg, 1);
                const std::lock_guard guard(lock);
                files[path] = std::move(png);
            } catch (const std::exception& error) {
                report(file, path + ": " + error.what());
            }
        });
    }
}

// ---- Packs ---------------------------------------------------------------------------------------------------------

void Packer::PackBuiltIn(const Files& more) {
    Files files = Convert(_content / "builtin");
    files.insert(more.begin(), more.end());
    write(_out / "builtin.pack", engine::Pack::Write(files));
}

void Packer::PackBundles(const std::map<std::string, Files>& more) {
    std::map<std::string, Files> bundles = more;
    const fs::path top = _content / "bundles";
    if (fs::exists(top))
        for (auto& [path, bytes] : Convert(top)) {
            const auto slash = path.rfind('/');
            if (slash != std::string::npos) bundles[path.substr(0, slash)][path.substr(slash + 1)] = bytes;
        }

    Data::Table manifests[2];
    fs::remove_all(_out / "bundles");
    for (auto& [name, files] : bundles) {
        const std::string bytes = engine::Pack::Write(files);
        Data::List needed;
        if (const auto list = files.find("needs.txt"); list != files.end()) {
            std::istringstream lines(list->second);
            for (std::string line; std::getline(lines, line);) needed.push_back(line);
        }
        manifests[isMaster(name)][name] = Data::Table{{"hash", hash(bytes)}, {"size", std::int64_t(bytes.size())}, {"needs", needed}};
        write(_out / "bundles" / (isMaster(name) ? "Android_Master" : "Android") / name, bytes);
    }
    for (std::string tree : {"Android", "Android_Master"})
        write(_out / "bundles" / tree / tree,
              engine::Pack::Write({{"AssetBundleManifest.json", engine::ToJson(manifests[tree != "Android"])}}));
}

}    // namespace content
