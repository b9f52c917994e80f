/*
 * Declares the body of the mallet screen. Setup loads the animation and has to come before
 * dispProc, which runs the whole sequence and asks for the scene change itself.
 */
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/rewards/draws/KozuchiCommon.h"

namespace engine { class Texture; }

class KozuchiMoneyGauge;
class KozuchiResultPopup;
class StageAnimation;
class TweenManager;

class KozuchiTopBaseObj : public Component, public Qm::IBackKeyMessage {
    COMPONENT(KozuchiTopBaseObj, Component)

    Ref<StageAnimation> _vanimRoot;
    // Indexed by MoneyIcon, so the order must be Coin, Bill, Banknote.
    std::vector<std::shared_ptr<Texture>> _moneyTextures;      // by the kinds of money
    Ref<Object> _bgEffectRoot;
    Ref<TweenManager> _tapRoot, _tapAnime;             // the prompt, and what answers a tap
    Ref<KozuchiResultPopup> _resultPopup;
    Ref<KozuchiMoneyGauge> _moneyGauge;

    bool _interactable = false;                        // a tap is waited for
    // Empty means that a tap is silent.
    std::string _tapSeLabel;

    void OnCreated() override;
    Routine show(KozuchiCommon::ResultElm mallet);
    // Takes its own copy of the drops, as it removes those without an icon.
    Routine shake(std::vector<KozuchiCommon::MoneyElm> drops);
    Routine waitForTap();
    void OnTouchedScreen();

public:
    static constexpr char BUNDLE_PATH[] = "qm/menu/kozuchi/qm_menu_kozuchi";

    Routine Setup();
    void OnAppearSceneStart();
    Routine dispProc();
    void OnBackKeyRecieved() override;
};
