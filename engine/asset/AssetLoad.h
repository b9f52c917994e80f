#pragma once

#include "engine/asset/Pack.h"

namespace engine {

// An asset that is being loaded. It is made between two frames, as many in one as there is time for. Copies of this are
// the same load; when the last one goes, it is not made at all.
//
//     auto load = AssetLoad::From<Sprite>(bundle, "home");
//     co_await Until([&] { return load.IsDone(); });
//     _icon->SetSprite(load.Get<Sprite>());
class AssetLoad {
public:
    AssetLoad() = default;                                     // has ended, with none
    AssetLoad(std::shared_ptr<Pack> pack, std::string name, std::string_view type);    // none: what comes with the game
    template <class T> static AssetLoad From(std::shared_ptr<Pack> pack, std::string name) {
        return {std::move(pack), std::move(name), NameOf<T>()};
    }

    bool IsDone() const { return !_state || _state->done; }
    std::shared_ptr<Asset> Get() const { return _state ? _state->asset : nullptr; }    // none until then, and if there is none
    template <class T> std::shared_ptr<T> Get() const { return std::dynamic_pointer_cast<T>(Get()); }

    static void Step();                                        // for the frame

private:
    struct State {
        std::shared_ptr<Pack> pack;
        std::string name;
        std::string_view type;
        std::shared_ptr<Asset> asset;
        bool done = false;

        void Load();
    };

    static auto& waiting();

    std::shared_ptr<State> _state;
};

}    // namespace engine
