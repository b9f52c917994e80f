// Packs the folder content/ for the game and for the stand-in server: vmard-pack CONTENT OUT
#include "standin/content/Fonts.h"
#include "standin/content/GameSounds.h"
#include "standin/content/MasterTables.h"

#include <iostream>

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "usage: vmard-pack CONTENT OUT\n";
        return 2;
    }
    const std::filesystem::path folder = arguments[1];
    content::Packer packer(folder, arguments[2]);

    content::Files builtIn = content::MakeSystemSounds(folder / "sounds");
    builtIn.merge(content::MakeBuiltInTables(folder / "master"));
    builtIn.merge(content::MakeFonts());
    packer.PackBuiltIn(builtIn);

    auto bundles = content::MakeMasterTables(folder / "master");
    bundles["qm/sound/qm_sound_bgm"] = content::MakeMusic(folder / "sounds");
    packer.PackBundles(bundles);
    return packer.Errors() ? 1 : 0;
}
