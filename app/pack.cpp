// Packs the folder content/ for the game and for the stand-in server: vmard-pack CONTENT OUT
#include "standin/content/Packer.h"

#include <iostream>

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "usage: vmard-pack CONTENT OUT\n";
        return 2;
    }
    content::Packer packer(arguments[1], arguments[2]);
    packer.PackBuiltIn({});
    packer.PackBundles({});
    return packer.Errors() ? 1 : 0;
}
