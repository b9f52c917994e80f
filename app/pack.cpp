// Packs the folder content/ for the game and for the stand-in server.
#include "standin/content/Fonts.h"
#include "standin/content/GameSounds.h"
#include "standin/content/MasterTables.h"
#include "standin/content/Pictures.h"
#include "standin/content/Rows.h"
#include "standin/content/SourceFile.h"
#include "standin/content/TableFiles.h"
#include "standin/content/models/Models.h"

#include <iostream>

// Returns 2 for a wrong number of arguments, 1 if something throws or Run fails, and 0 otherwise.
// The steps given to the packer are lambdas, many of which refer to local variables of main, so
// what they name must stay alive until Run at the end has returned.
int main(int count, char** arguments) try {
    // The program's own name counts as well, so five arguments make 6.
    if (count != 6) {
        std::cerr << "usage: vmard-pack CONTENT CLASSES DEVELOPERS OUT KEPT\n"
                     "  CONTENT     folder of the sources\n"
                     "  CLASSES     what vmard --describe prints\n"
                     "  DEVELOPERS  what vmard-dev --describe prints\n"
                     "  OUT         folder of the packs\n"
                     "  KEPT        folder where slow work is kept for the next time\n";
        return 2;
    }
    const std::filesystem::path sources = arguments[1];
    // Both workshops share the sources and the folder of kept work. They differ only in the
    // description that they are given: CLASSES here, DEVELOPERS for the second.
    const content::Workshop workshop(sources, arguments[5], content::ReadSource(arguments[2]));
    const content::Workshop developers(sources, arguments[5], content::ReadSource(arguments[3]));
    content::Packer packer(workshop);
    const auto sounds = sources / "sounds";
    // Goes into the keys of the kept work below, so that other sources lead to another key and not
    // to an old result.
    const std::string scores = content::ReadAll(sounds);
    packer.Add("", [&] { return workshop.kept.MakeFiles("sounds " + scores, [&] { return content::MakeSystemSounds(sounds); }); });
    packer.Add("qm/sound/qm_sound_bgm", [&] { return workshop.kept.MakeFiles("music " + scores, [&] { return content::MakeMusic(sounds); }); });
    packer.Add("qm/sound/qm_sound_cardlist", [&] { return content::MakeVoiceLabels(sounds); });
    const std::string commentary = content::ReadTable(sources / "master/MasterSoundVoice.tsv");
    // The commentary is an input of MakeMatchSounds besides the sounds, so it has to be part of
    // the key too. Without it a changed table would still find the work kept for the old one.
    packer.Add("qm/ma/maso", [&] { return workshop.kept.MakeFiles("match " + scores + commentary, [&] { return content::MakeMatchSounds(sounds, commentary); }); });
    // The bundle's name is put together at once, while the row is there. The lambda uses nothing
    // of the row, which is gone by the time of Run, so all these bundles share one key and one
    // content.
    for (content::Rows announcer(content::ReadTable(sources / "master/MasterSoundVoiceAnnouncer.tsv")); announcer.Next();)
        packer.Add("qm/sound/qm_sound_cardlist_vo" + announcer.Text("announcer") + "_" + announcer.Text("variant"),
                   [&] { return workshop.kept.MakeFiles("voices " + scores, [&] { return content::MakeVoices(sounds); }); });
    const std::string announcers = content::ReadTable(sources / "master/MasterSoundVoiceAnnouncer.tsv"), draws = content::ReadTable(sounds / "draws.tsv");
    packer.Add("qm/menu/gacha/3d/sound", [&] { return content::Files{{"BundleData/Menu/Gacha/3D/Sound/VOICE.xml", content::MakeCommentaryLabels(draws)}}; });
    // Each row gives two bundles: announcer 1 with variant 2 makes qm/ma/mavo_1_2 from the
    // commentary and qm/menu/gacha/3d/vo1_2 from the draws. The pointer spoken is captured by
    // value because the loop variable ends with its pass, while the strings it points to last as
    // long as main.
    for (content::Rows announcer(announcers); announcer.Next();)
        for (auto& [bundle, spoken] : {std::pair("qm/ma/mavo_", &commentary), std::pair("qm/menu/gacha/3d/vo", &draws)})
            packer.Add(bundle + announcer.Text("announcer") + "_" + announcer.Text("variant"),
                       [&workshop, spoken] { return workshop.kept.MakeFiles("commentary " + *spoken, [&] { return content::MakeCommentary(*spoken); }); });
    packer.Add("qm/menu/option/option_sound_sample",
               [&] { return workshop.kept.MakeFiles("samples " + scores + commentary + announcers, [&] { return content::MakeOptionSamples(sounds, commentary, announcers); }); });
    packer.Add("", content::MakeFonts);
    packer.Add("", [&] { return content::MakeBuiltInTables(sources / "master"); });
    packer.Add([&] { return content::MakeMasterTables(sources / "master"); });
    for (auto& [bundle, draw] : content::ListPictures(workshop, "pictures")) packer.Add(bundle, draw);
    content::AddModels(packer, workshop);
    packer.AddSources();
    packer.AddDevelopers(developers);
    // Nothing may be added after this, and the locals that the lambdas refer to are still alive
    // here.
    return packer.Run(arguments[4]) ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
