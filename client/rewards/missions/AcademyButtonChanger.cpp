/*
 * Shows one of several buttons by the number of running events, and tells _notifyObject which view
 * and event the player has picked. Setup takes the events and the page, picks the button, fills
 * the list if there are at least two events, and then sets the badges. Picks of a view go through
 * choose, while the changer button opens or closes the list. _busy spans that movement, and taps
 * during it are dropped.
 */
#include "client/rewards/missions/AcademyButtonChanger.h"

#include "client/common/cards/parts/Preferred.h"
#include "client/framework/dialog/WindowAction.h"
#include "client/rewards/missions/MissionPanelEventObj.h"
#include "client/sound/Sound.h"
#include "engine/text/Compare.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

using namespace Qm;
using AcademyCommon::MissionCategory, AcademyCommon::PAGE;

STORED(AcademyButtonChanger, _baseView, _notifyObject, _root, _changerButtons, _btnImageList, _popup, _popupContent, _popupScroll,
       _basePopupIcon, _popupItem)
HANDLERS(AcademyButtonChanger, OnNormalButtonClicked, OnEventButtonClicked, OnChangeButtonClicked)

namespace {

// These are indexes into _btnImageList, so their order has to be that of the stored sprites.
enum Look { NO_EVENT, NORMAL_PAGE, EVENT_PAGE };

constexpr float EVENT_HEIGHT = 190, POPUP_MARGINS = 65, MAX_POPUP_HEIGHT = 733;

// Beginner missions are in neither number. For events no id is given, so the cleared missions of
// all running events are added up.
int clearedOf(AcademyButtonChanger::ViewType view) {
    using enum MissionCategory;
    return view == AcademyButtonChanger::ViewType::Event ? AcademyCommon::GetCategoryClearedNum(EventNormal)
                                                         : AcademyCommon::GetCategorysClearedNum({Normal, Daily, Weekly});
}

}    // namespace

void AcademyButtonChanger::OnCreated() {
    _root->SetActive(false);
    _popup->Owner()->SetActive(false);
    _popupScroll->SetActive(false);
}

void AcademyButtonChanger::Setup(std::vector<std::uint32_t> eventIds, PAGE page) {
    _enableViewList = std::move(eventIds);
    const int look = page == PAGE::Event ? EVENT_PAGE : NORMAL_PAGE;
    _root->SetActive(true);
    // With no event "BtnEvent" is still shown but can't be pressed. One event keeps "BtnEvent",
    // which goes straight to it; two or more bring "BtnChanger" with the list.
    if (_enableViewList.empty()) showButton("BtnEvent", NO_EVENT);
    else showButton(_enableViewList.size() == 1 ? "BtnEvent" : "BtnChanger", look);
    if (_enableViewList.size() > 1) showEvents();
    UpdateBadgeNum();
}

void AcademyButtonChanger::showButton(std::string_view name, int image) {
    // The hidden buttons get the same picture and state as the one that is shown. Names are
    // compared without regard to case here.
    for (auto button : _changerButtons) {
        button->Owner()->SetActive(EqualIgnoringCase(button->Owner()->Name(), name));
        button->SetInteractable(image != NO_EVENT);
        if (std::size_t(image) < _btnImageList.size()) button->Owner()->Get<Image>()->SetSprite(_btnImageList[std::size_t(image)]);
    }
}

void AcademyButtonChanger::showEvents() {
    for (auto old : _popupContent->Children()) Destroy(old);
    _missionPanelEventList.clear();
    for (auto id : _enableViewList) {
        const auto panel = Spawn(*_popupItem->Owner(), _popupContent)->Get<MissionPanelEventObj>();
        panel->Owner()->SetName("Event" + std::to_string(id));
        panel->Owner()->SetActive(true);
        panel->Setup(AcademyCommon::GetEventInfo(id), _notifyObject);
        _missionPanelEventList.push_back(panel);
    }
    // The frame grows with the events up to a limit: 2 give 2 * 190 + 65 = 445, while 4 would give
    // 825 and are held at 733.
    const float height = float(_enableViewList.size()) * EVENT_HEIGHT + POPUP_MARGINS;
    if (_basePopupIcon) _basePopupIcon->Place().SetHeight(std::min(height, MAX_POPUP_HEIGHT));
}

void AcademyButtonChanger::UpdateBadgeNum() {
    const auto textOf = [](int number) { return AcademyCommon::GetBadgeNumText(number); };
    // A button that is neither "BtnNormal" nor "BtnEvent" counts for the view that this screen is
    // not based on.
    const ViewType other = _baseView == ViewType::Event ? ViewType::Normal : ViewType::Event;
    for (auto button : _changerButtons) {
        const auto badge = button->Owner()->GetFirstBelow<PreferredBadge>(Among::ALL);
        if (!badge) continue;
        const std::string& name = button->Owner()->Name();
        badge->SetText(textOf(clearedOf(name == "BtnNormal" ? ViewType::Normal : name == "BtnEvent" ? ViewType::Event : other)));
    }
    for (auto panel : _missionPanelEventList)
        panel->SetBadgeText(textOf(AcademyCommon::GetCategoryClearedNum(MissionCategory::EventNormal, panel->EventId())));
}

void AcademyButtonChanger::setChangerButtonImage(bool isEvent) {
    const std::size_t look = isEvent ? EVENT_PAGE : NORMAL_PAGE;
    // Without events the picture set by showButton for NO_EVENT has to stay.
    if (_enableViewList.empty() || look >= _btnImageList.size()) return;
    for (auto button : _changerButtons) button->Owner()->Get<Image>()->SetSprite(_btnImageList[look]);
}

void AcademyButtonChanger::choose(ViewType view, std::uint32_t eventId) {
    if (!_busy.IsFree()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    // The event id is 0 for the normal view, and also for the event view if no event is on.
    Send(_notifyObject, &IEventNotify::OnClickChangeButton, view, eventId);
    ClosePopup();
}

void AcademyButtonChanger::OnNormalButtonClicked() { choose(ViewType::Normal, 0); }
void AcademyButtonChanger::OnEventButtonClicked() { choose(ViewType::Event, _enableViewList.empty() ? 0 : _enableViewList[0]); }

Routine AcademyButtonChanger::OnChangeButtonClicked() {
    if (!_busy.IsFree()) co_return;
    // Held until the routine ends, which is after the popup has come to rest.
    const auto busy = _busy.Take();
    // Read before the popup moves, since the steps after the wait must follow the same direction
    // as those before it.
    const bool closes = _popup->Owner()->IsOn();
    Tonvi::AudioManager::Play(closes ? SoundManager::SE_WINDOW_CLOSE : SoundManager::SE_WINDOW_OPEN);
    if (closes) {
        _popup->Close();
    } else {
        // The scroll area is switched on before the opening and off only after the closing, so
        // that the list stays visible during both movements.
        _popupScroll->SetActive(true);
        _popup->Open();
    }
    co_await Until([this] { return !_popup->IsBusy(); });
    if (closes) _popupScroll->SetActive(false);
}

// While the list is still moving the key counts as used, though the started routine then returns
// at once.
bool AcademyButtonChanger::TakeBackKey() {
    if (!_popup->Owner()->IsOn()) return false;
    Start(OnChangeButtonClicked());
    return true;
}

// Skips the closing movement and its sound, for when the page changes under the list.
void AcademyButtonChanger::ClosePopup() {
    _popup->Owner()->SetActive(false);
    _popupScroll->SetActive(false);
}
