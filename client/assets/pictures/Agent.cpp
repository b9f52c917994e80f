/*
 * Finds the places of a picture, loads from the first that has it, and remembers the result weakly
 * so that a picture still in use is shared. Callers with a callback go through HandOver, which
 * waits for the same kind of answer in a routine of the ResidentManager.
 */
#include "client/assets/pictures/Agent.h"

#include "client/assets/Assets.h"
#include "client/framework/scene/ResidentManager.h"
#include "client/storage/LocalSaveData.h"

namespace Qm::TextureLoader {

namespace {

// What is held somewhere is there at once: a list that is filled anew doesn't blink.
template <class T>
auto& held() { static std::map<std::pair<std::string, std::string>, std::weak_ptr<T>> all; return all; }

}    // namespace

template <class T>
Answer<std::shared_ptr<T>> LoadPicture(Picture picture) {
    for (const auto& place : picture.places) {
        // An agent marks a place as absent with an empty asset; if no place is left, the result is
        // null.
        if (place.asset.empty()) continue;
        const std::pair key(place.bundle, place.asset);
        if (const auto known = held<T>().find(key); known != held<T>().end())
            if (auto shown = known->second.lock()) co_return shown;
        if (auto found = co_await Assets::Load<T>(place.bundle, place.asset, picture.canSkip)) {
            // Cleared at each successful load, so that keys of released pictures don't pile up.
            std::erase_if(held<T>(), [](auto& each) { return each.second.expired(); });
            held<T>()[key] = found;
            co_return found;
        }
    }
    co_return nullptr;
}

namespace {

template <class T>
Routine handOver(Callback<std::shared_ptr<T>> proc, Answer<std::shared_ptr<T>> load) {
    co_await NextFrame;                                // never within the call that asks
    proc(co_await std::move(load));
}

}    // namespace

template <class T>
void HandOver(Callback<std::shared_ptr<T>> proc, Answer<std::shared_ptr<T>> load) {
    ResidentManager::Instance()->Start(handOver(std::move(proc), std::move(load)));
}

// The template bodies stand in this file, so a type used elsewhere must be instantiated here or
// linking fails.
template Answer<std::shared_ptr<Sprite>> LoadPicture(Picture);
template Answer<std::shared_ptr<Texture>> LoadPicture(Picture);
template void HandOver(Callback<std::shared_ptr<Sprite>>, Answer<std::shared_ptr<Sprite>>);
template void HandOver(Callback<std::shared_ptr<Texture>>, Answer<std::shared_ptr<Texture>>);

Picture AgentBase::Find(CSDEF::REWARD::CATE cate) { return {{{"", Format("UI/Reward/reward_{0:d3}", int(cate))}}}; }

std::string LanguageName(CSDEF::OPTION::LANGUAGE language) {
    return NameInLowerCase(language == CSDEF::OPTION::LANGUAGE::NONE ? LocalSaveData::LoadLanguage() : language);
}

std::string InLowerCase(std::string_view text) {
    std::string result(text);
    // Changes ASCII letters alone, whatever the locale; other bytes pass through.
    for (char& c : result) if (c >= 'A' && c <= 'Z') c = char(c - 'A' + 'a');
    return result;
}

}    // namespace Qm::TextureLoader
