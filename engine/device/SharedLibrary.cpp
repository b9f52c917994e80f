#include "engine/device/SharedLibrary.h"

#include "engine/object/Log.h"

#include <filesystem>

#include <dlfcn.h>

namespace engine {

std::unique_ptr<SharedLibrary> SharedLibrary::Open(const std::string& name) {
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    void* handle = dlopen((folder / (name + ".so")).c_str(), RTLD_NOW | RTLD_LOCAL);
    if (handle) return std::unique_ptr<SharedLibrary>(new SharedLibrary(handle));
    LogAs(Severity::WARNING, dlerror());
    return nullptr;
}

SharedLibrary::~SharedLibrary() { dlclose(_handle); }

void* SharedLibrary::find(const std::string& name) const { return dlsym(_handle, name.c_str()); }

}    // namespace engine
