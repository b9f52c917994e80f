/*
 * Builds the sound part of the packs from tables in a folder: label and settings tables become XML
 * through toXml, and scores, speech and songs become clips. The functions don't call on shared
 * state; each reads what it needs and returns files by path. What ties them together is names: a
 * label's FileName has to match the path of a clip without its ending, even where table and clips
 * come from different functions.
 */
#include "standin/content/GameSounds.h"

#include "standin/content/Rows.h"
#include "standin/content/Scores.h"
#include "standin/content/TableFiles.h"

namespace content {

namespace {

// Each row as an element, its cells as the elements in it. Empty ones are left to the game.
std::string toXml(const std::string& element, const std::string& table) {
    // The header of the table gives the names of the inner elements, so a renamed column changes
    // what the game reads.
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
        {"Sound/Main.tsv", ReadTable(folder / "mixer.tsv")},
        {"Sound/MasterXML/MasterSettings.xml", toXml("MasterSet", ReadTable(folder / "masters.tsv"))},
        {"Sound/CategoryXML/CategorySettings.xml", toXml("CategorySet", ReadTable(folder / "categories.tsv"))},
        {"Sound/LabelXML/SE_SYSTEM.xml", toXml("LabelSet", ReadTable(folder / "system.tsv"))},
    };
    for (auto& [name, sound] : MakeEffects(ReadTable(folder / "effects.tsv")))
        files["Sound/AudioClip/SE/" + name + ".flac"] = sound.File();
    return files;
}

Files MakeVoices(const std::filesystem::path& folder) {
    Files files;
    // The names have no folder in front, unlike those of the system's effects.
    for (auto& [name, sound] : MakeEffects(ReadTable(folder / "voices.tsv"))) files[name + ".flac"] = sound.File();
    return files;
}

Files MakeVoiceLabels(const std::filesystem::path& folder) {
    return {{"VOICE.xml", toXml("LabelSet", ReadTable(folder / "cardlist.tsv"))}};
}

Files MakeMatchSounds(const std::filesystem::path& folder, const std::string& commentary) {
    // The labels of the commentary are here, while its clips come from MakeCommentary, so both
    // need the same rows.
    Files files{{"BundleData/Sound/Match/Base/Table/SE_MATCH.xml", toXml("LabelSet", ReadTable(folder / "match.tsv"))},
                {"BundleData/Sound/Match/Base/Table/VOICE.xml", MakeCommentaryLabels(commentary)}};
    for (auto& [name, sound] : MakeEffects(ReadTable(folder / "match_effects.tsv"))) files[name + ".flac"] = sound.File();
    return files;
}

std::string MakeCommentaryLabels(const std::string& commentary) {
    std::string labels = "LabelName\tFileName\tCategoryName\tMaxNum\tSingleGroup\n";      // nobody says two things at once
    // The label serves as FileName too, which is the name that MakeCommentary gives the clip.
    for (Rows row(commentary); row.Next();) labels += row.Text("label") + "\t" + row.Text("label") + "\tVOICE\t1\tcommentator\n";
    return toXml("LabelSet", labels);
}

Files MakeCommentary(const std::string& commentary) {
    Files files;
    for (Rows row(commentary); row.Next();) {
        const std::string mood = row.Text("mood");
        // A mood in the row wins. Without one the priority decides: 15 or less is excited, 16 is
        // calm.
        files[row.Text("label") + ".flac"] = MakeSpeech(row.Text("words"), !mood.empty() ? mood : row.Number("priority") <= 15 ? "excited" : "calm").File();
    }
    return files;
}

Files MakeOptionSamples(const std::filesystem::path& folder, const std::string& commentary, const std::string& announcers) {
    constexpr char WHISTLE[] = "se_m_whistle_05_end_option";
    std::string labels = "LabelName\tFileName\tCategoryName\tMaxNum\tVolume\n" + std::string(WHISTLE) + "\t" + WHISTLE + "\tSE_MATCH\t1\t0.5\n";
    Rows spoken(commentary);
    // The effects need a row called whistle_end; `at` throws if there is none.
    Files files{{std::string(WHISTLE) + ".flac", MakeEffects(ReadTable(folder / "match_effects.tsv")).at("whistle_end").File()}};
    // Moves to the first row, which stays the current one below: each announcer says this same
    // line. Without a row the whistle's clip is all there is.
    if (!spoken.Next()) return files;
    for (Rows announcer(announcers); announcer.Next();) {
        std::string variant = announcer.Text("variant");
        // The label has the variant with a capital: line "goal", announcer "2" and variant "male"
        // give goal_2_Male.
        variant[0] = char(std::toupper(static_cast<unsigned char>(variant[0])));
        const std::string label = spoken.Text("label") + "_" + announcer.Text("announcer") + "_" + variant;
        labels += label + "\t" + label + "\tVOICE\t1\n";
        // Words and mood are the same for every announcer, so these clips differ in their names
        // alone.
        files[label + ".flac"] = MakeSpeech(spoken.Text("words"), "calm").File();
    }
    files["OPTION.xml"] = toXml("LabelSet", labels);
    return files;
}

Files MakeMusic(const std::filesystem::path& folder) {
    Files files{{"BGM.xml", toXml("LabelSet", ReadTable(folder / "music.tsv"))}};
    // Songs need both tables, the instruments and the notes for them, and are stored in the small
    // format, unlike the effects.
    for (auto& [name, song] : MakeSongs(ReadTable(folder / "instruments.tsv"), ReadTable(folder / "songs.tsv")))
        files[name + ".ogg"] = song.File(Sound::Format::SMALL);
    return files;
}

}    // namespace content
