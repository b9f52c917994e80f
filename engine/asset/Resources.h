// What comes with the game: the pack beside its program. It is there before the game has met its server.
#pragma once

#include "engine/asset/AssetLoad.h"
#include "engine/routine/Routine.h"

#include <filesystem>

namespace engine::Resources {

std::filesystem::path Folder();                    // where the build puts all packs, beside the program
void Open(const char* pack = "builtin.pack");      // there
void Use(std::shared_ptr<Pack> pack);              // tests bring their own
const std::shared_ptr<Pack>& All();                // none before that

// "BackGround/bg_com_01"; none if it isn't there.
std::shared_ptr<Asset> Load(std::string_view path, std::string_view type);
template <class T> std::shared_ptr<T> Load(std::string_view path) { return std::dynamic_pointer_cast<T>(Load(path, NameOf<T>())); }
template <class T> Answer<std::shared_ptr<T>> LoadAsync(std::string path) {
    const AssetLoad load({}, std::move(path), NameOf<T>());
    while (!load.IsDone()) co_await NextFrame;
    co_return load.Get<T>();
}
void Unload(std::string_view path);

std::optional<std::string_view> File(std::string_view path);    // with its ending

}    // namespace engine::Resources
