#pragma once

#include "client/Client.h"
#include "client/boot/Aes.h"
#include "engine/device/Files.h"

namespace Qm {

const std::string& LocalFilePassword();
void PutAside(const std::filesystem::path& file);    // under another name, next to it

// A record of this device in an encrypted file of its own: read when it is first needed, written whole with each change.
// What does not load is put aside under another name before a new file takes its place.
template <class T>
class LocalFile {
public:
    explicit LocalFile(const char* name) : _name(name) {}

    T& Load() {
        if (_folder.native() != Files::DataFolder.native()) {    // another player, as in tests
            *this = LocalFile(_name);
            _folder = Files::DataFolder;
        }
        if (!_isLoaded && !_folder.empty()) guard([this] { read(); });
        return _record;
    }

    // False after an error, which is logged: the change then lasts until the game ends.
    bool Save() {
        Load();
        return _folder.empty() || guard([this] {
            if (!_isLoaded) PutAside(path());    // it is there and can't be read
            Aes::SaveFile(path(), LocalFilePassword(), _record);
            _isLoaded = true;
        });
    }

private:
    std::filesystem::path path() const { return _folder / _name; }

    void read() {
        if (std::filesystem::exists(path())) {
            if (auto record = Aes::LoadFile<T>(path(), LocalFilePassword())) {
                _record = std::move(*record);
                _isLoaded = true;
                return;
            }
            PutAside(path());
        }
        _isLoaded = true;
        Save();
    }

    bool guard(auto work) {
        try {
            work();
            return true;
        } catch (const std::exception& error) {
            LogError({}, error.what());
            return false;
        }
    }

    const char* _name;
    std::filesystem::path _folder;
    T _record;
    bool _isLoaded = false;
};

}    // namespace Qm
