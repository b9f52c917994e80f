// The screens of all stores.
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/ui/BgManager.h"

using namespace Qm;

constexpr char BUNDLE[] = "qm/menu/store/qm_menu_store";

struct StoreScreen : PlainScreen {
    COMPONENT(StoreScreen, PlainScreen)

    Answer<bool> begin() override {
        BgManager::Instance()->SetBg(BgManager::Id::Basic);
        return show(BUNDLE);
    }
};

struct CoinStoreTopController : StoreScreen { COMPONENT(CoinStoreTopController, StoreScreen) };
struct CoinStorePurchaseController : StoreScreen { COMPONENT(CoinStorePurchaseController, StoreScreen) };
struct PBStoreTopController : StoreScreen { COMPONENT(PBStoreTopController, StoreScreen) };

// Lies over the screen of a match that costs too much, which keeps its background: the store's own is in its layout.
struct PBStorePurchaseController : PlainScreen {
    COMPONENT(PBStorePurchaseController, PlainScreen)

    Answer<bool> begin() override { return show(BUNDLE); }
};

// Nothing is sold there any more: it leads back to where the player came from.
struct ShopMenuController : Component, ISceneInfo::BackKey {
    COMPONENT(ShopMenuController, Component)

public:
    bool Enable() override { return true; }
    void BackScene() { SceneManager::Instance()->RequestScene(SceneManager::Action::Back); }
};

STORED(StoreScreen)
STORED(CoinStoreTopController)
STORED(CoinStorePurchaseController)
STORED(PBStoreTopController)
STORED(PBStorePurchaseController)
STORED(ShopMenuController)
HANDLERS(ShopMenuController, BackScene)
