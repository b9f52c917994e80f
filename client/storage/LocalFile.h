#pragma once

#include "client/Client.h"
#include "client/storage/Aes.h"
#include "engine/device/Files.h"

#include <ranges>

namespace Qm {

const std::string& LocalFilePassword();
void PutAside(const std::filesystem::path& file);    // under another name, next to it

// A record of this device in an encrypted file of its own: read when it is first needed, written whole with each change.
// What does not load is put aside under another name before a new file takes its place. What must never be lost has a
// copy, which is read then. One may have a password of its own.
template <class T>
class LocalFile {
public:
    explicit LocalFile(const char* name, const char* copy = nullptr, const std::string& (*password)() = LocalFilePassword) : _name(name), _copy(copy), _password(password) {}

    T& Load() {
        if (_folder.native() != Files::DataFolder.native()) {    // another player, as in tests
            *this = LocalFile(_name, _copy, _password);
            _folder = Files::DataFolder;
        }
        if (!_isLoaded && !_folder.empty()) guard([this] { read(); });
        return _record;
    }

    // False after an error, which is logged: the change then lasts until the game ends.
    bool Save() {
        Load();
        return _folder.empty() || guard([this] {
            if (!_isLoaded) for (auto& file : files()) if (exists(file)) PutAside(file);    // it can't be read
            write();
            _isLoaded = true;
        });
    }

    // There was a record, and this one is new all the same.
    bool IsLost() {
        Load();
        return _isLost || (!_isLoaded && !_folder.empty());
    }

private:
    using Path = std::filesystem::path;

    std::vector<Path> files() const { return _copy ? std::vector{_folder / _name, _folder / _copy} : std::vector{_folder / _name}; }

    void read() {
        bool isStuck = false;                          // one can neither be read nor put aside now, so nothing may take its place
        for (auto& file : files()) {
            if (!exists(file)) continue;
            std::optional<T> record;
            const bool isRead = guard([&] { record = load(file); });
            if (record) {
                _record = std::move(*record);
                _isLoaded = true;
                _isLost = false;
                if (!std::ranges::all_of(files(), [](auto& each) { return exists(each); })) write();
                return;
            }
            if (isRead && guard([&] { PutAside(file); })) _isLost = true;
            else isStuck = true;
        }
        if (isStuck) return;
        _isLoaded = true;
        write();
    }

    // Members of another type, as another version of the game may have written them, are left as they are in a new record.
    std::optional<T> load(const Path& path) const {
        T record;
        const auto data = Aes::Read(path, _password(), Write(record));
        if (!data) return std::nullopt;
        for (auto& member : data->template As<Data::Table>())
            try {
                T next = record;
                Read(next, Data::Table{member});
                record = std::move(next);
            } catch (const std::exception& error) {
                Aes::WarnOfType(member.name, path, error.what());
            }
        return record;
    }

    // The copy first, so that a save that fails changes nothing.
    void write() {
        for (auto& file : files() | std::views::reverse) Aes::SaveFile(file, _password(), _record);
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

    const char *_name, *_copy;
    const std::string& (*_password)();
    Path _folder;
    T _record;
    bool _isLoaded = false, _isLost = false;
};

}    // namespace Qm
