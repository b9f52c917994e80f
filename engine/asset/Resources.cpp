#include "engine/asset/Resources.h"

namespace engine::Resources {

namespace {

// Never destroyed: the objects in it must not outlive what they are made of.
std::shared_ptr<Pack>& pack = *new std::shared_ptr<Pack>;

}    // namespace

std::filesystem::path Folder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content"; }
void Open(const char* pack) { Use(Pack::Open(Folder() / pack)); }
void Use(std::shared_ptr<Pack> other) { pack = std::move(other); }
const std::shared_ptr<Pack>& All() { return pack; }

std::shared_ptr<Asset> Load(std::string_view path, std::string_view type) { return pack ? pack->Load(path, type) : nullptr; }

void Unload(std::string_view path) {
    if (pack) pack->Forget(path);
}

std::optional<std::string_view> File(std::string_view path) { return pack ? pack->File(path) : std::nullopt; }

}    // namespace engine::Resources
