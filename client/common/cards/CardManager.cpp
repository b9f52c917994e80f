/*
 * Keeps small and middle pictures for the card ids that the user owns, and swings one shine value
 * that cards can read. OnCreated starts the swing and ties RefreshCardCache to updates of the work
 * data. A refresh drops entries of cards no longer owned and asks for those that are missing.
 * Pictures get into the cache through SetCardToCache alone.
 */
#include "client/common/cards/CardManager.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Tween.h"

#include <set>

namespace Qm {

STORED(CardManager)

namespace {

constexpr double KIRA_SEC = 0.8;
constexpr CSDEF::CARD::SIZE KEPT_SIZES[] = {CSDEF::CARD::SIZE::SMALL, CSDEF::CARD::SIZE::MIDDLE};

}    // namespace

void CardManager::OnCreated() {
    // An instance that isn't the unique one stops here, before it animates or listens too.
    if (!SetupUniqueComponent()) return;
    TweenValue(Owner(), {.seconds = KIRA_SEC, .ease = "easeInOutQuart", .loop = Loop::PING_PONG}, {this, &CardManager::shine});
    WorkData::Work::OnUpdated.Add({this, &CardManager::RefreshCardCache});
}

// Null means either that there is no entry or that its picture hasn't arrived.
std::shared_ptr<Sprite> CardManager::GetCardFromCache(std::uint32_t cardId, SIZE size) const {
    const auto found = _cache.find({size, cardId});
    return found == _cache.end() ? nullptr : found->second;
}

void CardManager::SetCardToCache(std::uint32_t cardId, SIZE size, std::shared_ptr<Sprite> sprite) {
    if (cardId && sprite && std::ranges::count(KEPT_SIZES, size)) _cache[{size, cardId}] = std::move(sprite);
}

void CardManager::CleanAllCardCache() { _cache.clear(); }

void CardManager::RefreshCardCache() {
    std::set<std::uint32_t> owned;
    for (auto card : WorkData::Work::User().Cards()) owned.insert(card.CardId());
    std::erase_if(_cache, [&](auto& entry) { return !owned.contains(entry.first.second); });
    for (auto size : KEPT_SIZES)
        for (auto id : owned) {
            // The empty entry goes in before the request, so further refreshes don't ask for the
            // same picture while it loads.
            if (!_cache.try_emplace({size, id}).second) continue;
            // The agent keeps the picture. One that could not be loaded is asked for again next time.
            const auto forget = [=, this](std::shared_ptr<Sprite> sprite) { if (!sprite) _cache.erase({size, id}); };
            TextureLoader::CardAgent::ExecSprite({this, forget}, id, size);
        }
}

}    // namespace Qm
