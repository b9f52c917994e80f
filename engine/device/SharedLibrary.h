// A library that lies beside the program and is opened by its name.
#pragma once

#include <filesystem>
#include <memory>
#include <string>

namespace engine {

class SharedLibrary {
public:
    static std::unique_ptr<SharedLibrary> Open(const std::string& name);    // none if it isn't there
    static std::filesystem::file_time_type Changed(const std::string& name);    // when it was made; long ago if it isn't there
    ~SharedLibrary();
    SharedLibrary(const SharedLibrary&) = delete;

    // A function by its name, none if the library lacks it.
    template <class Function> Function Find(const std::string& name) const { return reinterpret_cast<Function>(find(name)); }

private:
    explicit SharedLibrary(void* handle) : _handle(handle) {}
    void* find(const std::string& name) const;

    void* _handle;
};

}    // namespace engine
