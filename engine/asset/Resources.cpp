#include "engine/asset/Resources.h"

namespace engine::Resources {

namespace {

std::shared_ptr<Pack> pack;

}    // namespace

void Open(const std::string& packFile) { Use(Pack::Open(packFile)); }
void Use(std::shared_ptr<Pack> other) { pack = std::move(other); }

std::shared_ptr<Asset> Load(std::string_view path, std::string_view type) { return pack ? pack->Load(path, type) : nullptr; }

void Unload(std::string_view path) {
    if (pack) pack->Forget(path);
}

std::optional<std::string_view> File(std::string_view path) { return pack ? pack->File(path) : std::nullopt; }

}    // namespace engine::Resources
