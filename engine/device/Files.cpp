/*
 * Reads and writes whole files through plain system calls, so that data can be forced onto the
 * disk with fsync. A failed call becomes a std::system_error naming the path, by way of
 * File::Check. Write fills a draft beside the target under a lock on the folder, renames it into
 * place and then syncs the folder. Append goes straight to the file, and Hold hands out an open
 * lock file as an opaque pointer whose end lets go of the lock.
 */
#include "engine/device/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <system_error>

namespace engine::Files {

namespace {

class File {
public:
    // A failed open throws nothing here: the first Get does, from errno, so no other call may come
    // between if the reason is to be right.
    File(const std::filesystem::path& path, int mode) : _path(path), _file(open(path.c_str(), mode | O_CLOEXEC, 0600)) {}
    File(const File&) = delete;
    ~File() { if (_file >= 0) close(_file); }

    explicit operator bool() const { return _file >= 0; }

    // What the system answered, unless that is a failure.
    ssize_t Check(ssize_t answer) const {
        if (answer < 0) throw std::system_error(errno, std::generic_category(), _path.string());
        return answer;
    }

    int Get() const { return int(Check(_file)); }

private:
    std::filesystem::path _path;
    int _file;
};

void write(const std::filesystem::path& path, std::string_view bytes, int mode) {
    const File file(path, O_WRONLY | mode);
    while (!bytes.empty()) bytes.remove_prefix(std::size_t(file.Check(::write(file.Get(), bytes.data(), bytes.size()))));
    file.Check(fsync(file.Get()));
}

}    // namespace

std::optional<std::string> Read(const std::filesystem::path& path) {
    const File file(path, O_RDONLY);
    // Here errno is still that of open. Only a missing file is an answer; with other failures Get
    // throws below.
    if (!file && errno == ENOENT) return std::nullopt;
    std::string bytes;
    for (std::size_t size = 0;;) {
        // Makes room for 16384 bytes more each time, until read returns 0. A file of 20000 bytes
        // takes reads of 16384, 3616 and 0, and then the string is cut to 20000.
        bytes.resize(size + 16384);
        const auto count = file.Check(::read(file.Get(), bytes.data() + size, bytes.size() - size));
        size += std::size_t(count);
        if (count) continue;
        bytes.resize(size);
        return bytes;
    }
}

void Write(const std::filesystem::path& file, std::string_view bytes) {
    const std::filesystem::path folder = absolute(file).parent_path(), draft = file.string() + ".tmp";
    std::filesystem::create_directories(folder);
    const File entry(folder, O_RDONLY | O_DIRECTORY);
    // Waits for its turn. The lock ends when entry is closed, after the rename and the sync.
    flock(entry.Get(), LOCK_EX);    // another game may write the same draft
    try {
        write(draft, bytes, O_CREAT | O_TRUNC);
        // The draft lies in the same folder, so this replaces the old file in one step.
        std::filesystem::rename(draft, file);
    } catch (...) {
        // Takes the error code, so that a failure to remove the draft can't hide the first error.
        std::error_code ignored;
        std::filesystem::remove(draft, ignored);
        throw;
    }
    entry.Check(fsync(entry.Get()));    // its name must be safe too
}

// O_APPEND doesn't create a file, so a missing one is an error.
void Append(const std::filesystem::path& file, std::string_view bytes) { write(file, bytes, O_APPEND); }

void Move(const std::filesystem::path& from, const std::filesystem::path& to) {
    std::filesystem::rename(from, to);
    const File folder(absolute(to).parent_path(), O_RDONLY | O_DIRECTORY);
    folder.Check(fsync(folder.Get()));
}

// Where nothing can be written, nobody loses anything.
std::shared_ptr<const void> Hold(const std::filesystem::path& folder) {
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    const auto lock = std::make_shared<File>(folder / "lock", O_RDWR | O_CREAT);
    // Only a lock that somebody else has gives none. If the lock file can't even be opened, the
    // caller gets a pointer all the same, without a lock behind it.
    return *lock && flock(lock->Get(), LOCK_EX | LOCK_NB) && errno == EWOULDBLOCK ? nullptr : lock;
}

}    // namespace engine::Files
