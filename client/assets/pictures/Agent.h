// Pictures of cards, emblems, icons and more, by what they show:
//
//     _icon->SetSprite(co_await TextureLoader::FlagIconAgent::Load(countryId));         // none if there is no such picture
//     TextureLoader::FlagIconAgent::ExecSprite({this, &Popup::OnFlag}, countryId);      // calls back once, with it or with none
//
// A picture stays valid for as long as somebody holds it. Both go on when the screen that asked has closed.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Option.h"
#include "client/workdata/enums/Reward.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"

namespace Qm::TextureLoader {

// Where a picture is looked for, in this order. Without a bundle it comes with the game.
struct Picture {
    struct Place { std::string bundle, asset; };
    std::vector<Place> places;
    bool canSkip = false;                              // nobody is asked about a download that fails
};

template <class T> Answer<std::shared_ptr<T>> LoadPicture(Picture picture);
template <class T> void HandOver(Callback<std::shared_ptr<T>> proc, Answer<std::shared_ptr<T>> load);

// What all agents offer. Each one only knows where its pictures are.
template <class T>
struct Agent {
    static Answer<std::shared_ptr<Sprite>> Load(auto... what) { return LoadPicture<Sprite>(T::Find(std::move(what)...)); }
    static void ExecSprite(Callback<std::shared_ptr<Sprite>> proc, auto... what) {
        HandOver<Sprite>(std::move(proc), T::Load(std::move(what)...));
    }
    static void Exec(Callback<std::shared_ptr<Texture>> proc, auto... what) {
        HandOver<Texture>(std::move(proc), LoadPicture<Texture>(T::Find(std::move(what)...)));
    }
};
#define AGENT(NAME, ...) struct NAME : Agent<NAME> { static Picture Find(__VA_ARGS__); };

// Pictures that have no agent of their own; and what stands for a reward that has no picture.
struct AgentBase : Agent<AgentBase> {
    static Picture Find(std::string bundle, std::string asset) { return {{{std::move(bundle), std::move(asset)}}}; }
    static Picture Find(CSDEF::REWARD::CATE cate);
};

// Pictures with texts: NONE is the player's language. Their names end in "jpn", "eng" ...
std::string LanguageName(CSDEF::OPTION::LANGUAGE language);

// Packs hold the pictures of a hundred neighbouring ids.
constexpr std::uint32_t GetGroupId(std::uint32_t assetId) { return assetId / 100 * 100; }
constexpr std::uint32_t GetDirectoryId(std::uint32_t assetId) { return assetId / 100000; }

std::string InLowerCase(std::string_view text);
template <class E> std::string NameInLowerCase(E value) { return InLowerCase(ToText(FormatValue(value))); }

}    // namespace Qm::TextureLoader
