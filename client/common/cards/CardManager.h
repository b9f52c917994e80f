// Keeps the pictures of the player's own cards, so that card lists open without loading, and moves the shine over all
// shining cards.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "client/workdata/enums/Card.h"

#include <map>

namespace engine {
class Sprite;
}

namespace Qm {

class CardManager : public SingletonBehaviour<CardManager> {
    COMPONENT(CardManager, Component)

public:
    using SIZE = CSDEF::CARD::SIZE;

    static float GetKiraValue() { return Instance() ? Instance()->_kiraValue : 0; }    // from 0 to 1 and back

    // Of small and middle size; others are never kept.
    std::shared_ptr<Sprite> GetCardFromCache(std::uint32_t cardId, SIZE size) const;
    void SetCardToCache(std::uint32_t cardId, SIZE size, std::shared_ptr<Sprite> sprite);
    void RefreshCardCache();
    void CleanAllCardCache();

private:
    using Key = std::pair<SIZE, std::uint32_t>;

    float _kiraValue = 0;
    std::map<Key, std::shared_ptr<Sprite>> _cache;     // without a picture while it loads

    void OnCreated() override;
    void shine(float value) { _kiraValue = value; }
};

}    // namespace Qm
