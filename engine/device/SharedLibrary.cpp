/*
 * Opens libraries from the folder of the running program, which Linux tells through
 * /proc/self/exe, so the working directory doesn't matter. Functions found in one may be called
 * only while its SharedLibrary lives, as the destructor closes it.
 */
#include "engine/device/SharedLibrary.h"

#include "engine/object/Log.h"

#include <dlfcn.h>

namespace engine {

static std::filesystem::path pathOf(const std::string& name) { return std::filesystem::read_symlink("/proc/self/exe").parent_path() / (name + ".so"); }

std::filesystem::file_time_type SharedLibrary::Changed(const std::string& name) {
    std::error_code missing;
    return std::filesystem::last_write_time(pathOf(name), missing);
}

std::unique_ptr<SharedLibrary> SharedLibrary::Open(const std::string& name) {
    // RTLD_NOW makes a missing symbol fail here and not at a later call.
    void* handle = dlopen(pathOf(name).c_str(), RTLD_NOW | RTLD_LOCAL);
    if (handle) return std::unique_ptr<SharedLibrary>(new SharedLibrary(handle));
    LogAs(Severity::WARNING, dlerror());
    return nullptr;
}

SharedLibrary::~SharedLibrary() { dlclose(_handle); }

void* SharedLibrary::find(const std::string& name) const { return dlsym(_handle, name.c_str()); }

}    // namespace engine
