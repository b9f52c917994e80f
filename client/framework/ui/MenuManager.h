// The bar at the top with the player's level and resources, and the one at the bottom that leads to the main screens.
#pragma once

#include "client/framework/scene/SceneManager.h"

namespace engine { class CanvasGroup; }

namespace Qm {

class MenuManager : public SingletonBehaviour<MenuManager> {
    COMPONENT(MenuManager, Component)

    Ref<Object> mHeader, mFooter;
    Ref<CanvasGroup> mHeaderCanvasGroup, mFooterCanvasGroup, mRootCanvasGroup;
    std::vector<Ref<Object>> mFooterMarker;

    void OnCreated() override;

    Routine setupHeaderProc();
    Routine setupFooterProc();
    void makeFooter(const Object& blueprint, Ref<Object> canvas);
    void onClickFooterButton(const std::string& name);
    void changeScene(SceneManager::Action action, std::string scene);
    Routine changeSceneProc(SceneManager::Action action, std::string scene);
    void tintFooter();
    void updateHeaderInteractable();

public:
    enum class Marker { None = 0, Match = 1, Card = 2 };

    void Setup();                                   // makes both bars anew, hidden
    void Release();

    bool IsHeaderActive() const { return mHeader && mHeader->IsOn(); }
    void SetHeaderActive(bool on);
    bool IsFooterActive() const { return mFooter && mFooter->IsOn(); }
    void SetFooterActive(bool on);
    void SetBarsActive(bool on) { SetHeaderActive(on), SetFooterActive(on); }
    bool IsInteractable() const;                    // the footer is there and can be touched
    void SetInteractable(bool on);
    [[nodiscard]] static Counted::Hold TakeNonInteractable();    // for as long as somebody holds it
    void EnableSceneTransitionControl(bool on);     // off while the screen changes: neither bar takes touches

    void UpdateFooterMarker();                      // the marks on buttons behind which a campaign runs
    void setFooterOnDisplay(const std::string& scene);    // lights the button of this screen
    void OnChangeScene(SceneManager::Action action, std::string scene);    // the header asks for another screen
};

}    // namespace Qm
