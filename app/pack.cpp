// Packs the folder content/ for the game and for the stand-in server: vmard-pack CONTENT OUT
#include "standin/content/GameSounds.h"
#include "standin/content/Packer.h"

#include <iostream>

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "usage: vmard-pack CONTENT OUT\n";
        return 2;
    }
    const std::filesystem::path folder = arguments[1];
    content::Packer packer(folder, arguments[2]);
    packer.PackBuiltIn(content::MakeSystemSounds(folder / "sounds"));
    packer.PackBundles({{"qm/sound/music", content::MakeMusic(folder / "sounds")}});
    return packer.Errors() ? 1 : 0;
}
