// Packs the folder content/ for the game and for the stand-in server: vmard-pack CONTENT OUT
#include "standin/content/GameSounds.h"

#include <iostream>

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "usage: vmard-pack CONTENT OUT\n";
        return 2;
    }
    content::Packer packer(arguments[1], arguments[2]);
    const std::filesystem::path sounds = std::filesystem::path(arguments[1]) / "sounds";
    packer.PackBuiltIn(content::MakeSystemSounds(sounds));
    packer.PackBundles({{"qm/sound/qm_sound_bgm", content::MakeMusic(sounds)}});
    return packer.Errors() ? 1 : 0;
}
