// A treasure box that opens, and what was in it. It drops in first, unless the short form is asked for.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Reward.h"

namespace engine { class Text; }
class StageAnimation;

class StrongBoxPopup : public Component {
    COMPONENT(StrongBoxPopup, Component)

public:
    struct Content {
        CSDEF::REWARD::CATE cate1{};
        std::uint32_t cate2 = 0, cate3 = 0, num = 0;
        CSDEF::REWARD::BOX box = CSDEF::REWARD::BOX::COPPER;
        float messageSec = 0;                      // how long its name is there before the popup counts as done
        float closeSec = 0;                        // and then until it closes; below 0: somebody else closes it
        bool isShortType = false;
    };

    void Open(Content content);
    void PreLoad(bool isShortType);                // so that it opens at once later; from then on without a message
    void Close();
    void Skip();
    bool IsBusy() const { return !_busy.IsFree(); }
    bool IsOpened() const { return _isOpened; }

    bool NoMessage = false;

private:
    Ref<Object> _root, _messageRoot;
    Ref<StageAnimation> _animeRoot;
    Ref<Text> _itemName, _itemNum;
    Counted _busy;
    bool _isOpened = false, _isAnimating = false, _isSkipped = false;
    int _showings = 0;                             // an older one must not close a newer one

    void OnCreated() override;
    void onStage(const std::string& stage);
    void begin();
    Routine load(bool isShortType);
    Routine run(Content content);
};

// For hosts that never want the long form.
class StrongBoxPopupShort : public StrongBoxPopup {
    COMPONENT(StrongBoxPopupShort, StrongBoxPopup)

public:
    void Open(Content content) {
        content.isShortType = true;
        StrongBoxPopup::Open(std::move(content));
    }
    void PreLoad() { StrongBoxPopup::PreLoad(true); }
};
