// An empty folder for the files of the player, gone with the test.
#pragma once

#include "engine/device/Files.h"

#include <stdlib.h>

struct DataFolder {
    std::filesystem::path path = (std::filesystem::temp_directory_path() / "vmard-XXXXXX").string();

    DataFolder() {
        std::string name = path.string();
        if (!mkdtemp(name.data())) throw std::runtime_error("no folder for the test");
        engine::Files::DataFolder = path = name;
    }
    ~DataFolder() {
        engine::Files::DataFolder.clear();
        std::filesystem::remove_all(path);
    }

    // What the client holds in memory is read anew, as after a start.
    static void Restart() { engine::Files::DataFolder /= "."; }
};
