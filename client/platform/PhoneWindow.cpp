/*
 * Spawns windows over the game and records them in a list, so that the back key goes to the newest
 * one. Show fills a window from its Content; either button ends in close(), which destroys it and
 * reports the choice.
 */
#include "client/platform/PhoneWindow.h"

#include "client/framework/ui/CanvasSetupManager.h"
#include "client/framework/ui/InputManager.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(PhoneWindow, _title, _text, _picture, _button)
HANDLERS(PhoneWindow, OnClickAction, OnClickClose)

static std::vector<Ref<Object>> windows;           // the newest last

Ref<Object> PhoneWindow::SpawnOverGame(const std::string& name) {
    Qm::InputManager::PassOverSecondTap();
    const auto layout = Resources::Load<Blueprint>(name);
    const auto area = Qm::CanvasSetupManager::VisibleArea(Qm::CanvasManager::CANVAS_ID::OverlapFull);
    // The list gets windows of other kinds too, so it holds plain objects.
    return layout && area ? windows.emplace_back(Spawn(layout->Top(), area)) : nullptr;
}

bool PhoneWindow::TakeBackKey() {
    // Destroyed windows stay in the list as empty references until they're swept out here.
    std::erase_if(windows, [](auto& window) { return !window; });
    if (windows.empty()) return false;
    Send(windows.back(), &Qm::IBackKeyMessage::OnBackKeyRecieved);
    return true;
}

Ref<PhoneWindow> PhoneWindow::Show(Content content) {
    const auto object = SpawnOverGame("UI/PhoneWindow");
    if (!object) return {};
    const auto window = object->Get<PhoneWindow>();
    window->_title->SetText(content.title);
    window->_text->SetText(content.text);
    window->_picture->Owner()->SetActive(bool(content.picture));
    window->_picture->SetSprite(content.picture);
    window->_button->GetFirstBelow<Text>()->SetText(content.action);
    window->_button->SetActive(!content.action.empty());
    window->_onClosed = std::move(content.onClosed);
    return window;
}

void PhoneWindow::close(bool isChosen) {
    Qm::InputManager::PassOverSecondTap();
    Destroy(Owner());
    // Emptying _onClosed first means a second close() reports nothing; the callback may itself
    // show another window, as the one from SignIn does.
    if (const auto told = std::exchange(_onClosed, {})) told(isChosen);
}
