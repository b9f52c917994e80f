#include "standin/content/GameSounds.h"

#include "standin/content/Rows.h"
#include "standin/content/Scores.h"

#include <fstream>

namespace content {

namespace {

std::string read(const std::filesystem::path& path) {
    std::ifstream file(path);
    if (!file) throw std::runtime_error("no such file: " + path.string());
    return {std::istreambuf_iterator(file), {}};
}

// Each row as an element, its cells as the elements in it. Empty ones are left to the game.
std::string toXml(const std::string& element, const std::string& table) {
    std::string xml = "<Table>\n";
    for (Rows row(table); row.Next();) {
        xml += "<" + element + ">";
        for (auto& name : row.Names())
            if (const std::string text = row.Text(name); !text.empty()) xml += "<" + name + ">" + text + "</" + name + ">";
        xml += "</" + element + ">\n";
    }
    return xml + "</Table>\n";
}

}    // namespace

Files MakeSystemSounds(const std::filesystem::path& folder) {
    Files files{
        {"Sound/Main.tsv", read(folder / "mixer.tsv")},
        {"Sound/MasterXML/MasterSettings.xml", toXml("MasterSet", read(folder / "masters.tsv"))},
        {"Sound/CategoryXML/CategorySettings.xml", toXml("CategorySet", read(folder / "categories.tsv"))},
        {"Sound/LabelXML/SE_SYSTEM.xml", toXml("LabelSet", read(folder / "system.tsv"))},
    };
    for (auto& [name, sound] : MakeEffects(read(folder / "effects.tsv")))
        files["Sound/AudioClip/SE/" + name + ".flac"] = sound.File();
    return files;
}

Files MakeMusic(const std::filesystem::path& folder) {
    Files files{{"BGM.xml", toXml("LabelSet", read(folder / "music.tsv"))}};
    for (auto& [name, song] : MakeSongs(read(folder / "instruments.tsv"), read(folder / "songs.tsv")))
        files[name + ".flac"] = song.File();
    return files;
}

}    // namespace content
