/*
 * Runs the settings windows for sound, graphics, game and notifications on one common frame.
 * Show() has load() fill the controls from what is stored; OK closes the window at once if
 * isChanged() finds no difference, otherwise save() runs prepare(), the request with fill(),
 * keep() and close() in turn. Until then the controls alone hold the player's changes, and
 * cancelling loads the stored values again. Tables tie controls to stored values and request
 * fields by index, so their order must match the lists of controls in each window.
 */
#include "client/options/OptionPopups.h"

#include "client/common/cards/CardManager.h"
#include "client/common/widgets/Extensions.h"
#include "client/framework/dialog/WindowAction.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/options/OptionLanguageBaseObj.h"
#include "client/options/OptionPicker.h"
#include "client/options/OptionPushDataManager.h"
#include "client/options/OptionSettings.h"
#include "client/sound/AudioManager.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
namespace Audio = Tonvi::AudioManager;
using CSDEF::OPTION::GRAPHIC;

STORED(OptionPopup, _window, _picker)
HANDLERS(OptionPopup, OnClickOk, OnClickCancel, OnSwitched)
STORED(OptionSoundBaseObj, _volumes, _switches)
HANDLERS(OptionSoundBaseObj, OnValueChangedSlider, OnValueChangedSwitch)
STORED(OptionGraphicsBaseObj, _match, _card)
STORED(OptionGameBaseObj, _lock)
STORED(OptionNotificationBaseObj, _switches, _startTime, _endTime, _cover)
HANDLERS(OptionNotificationBaseObj, OnChangedQuiet, OnClickTime)

// ---- What all of them do -------------------------------------------------------------------------------------------

void OptionPopup::Show() {
    Owner()->SetActive(true);
    // close() doesn't touch the picker, so it may still be open from the last time.
    if (_picker) _picker->Close();
    load();
    _window->Open();
    Audio::Play(SoundManager::SE_OK);
}

void OptionPopup::close() {
    _window->CloseImmidiate();
    Owner()->SetActive(false);
}

void OptionPopup::OnClickOk() {
    // While save() runs, neither OK nor cancel does anything, so a change is sent once and the
    // window stays until it's done.
    if (!_saving.IsFree()) return;
    Audio::Play(SoundManager::SE_OK);
    if (isChanged()) Start(save());
    else close();
}

void OptionPopup::OnSwitched() { Audio::Play(SoundManager::SE_SWITCH); }

// The device keeps the player's choice even if the server can't be reached.
Routine OptionPopup::save() {
    // Held to the end of the routine, across all the waits below.
    const auto saving = _saving.Take();
    co_await prepare();
    co_await Options::Send([this](auto& all) { fill(all); });
    // Has to come after the request: the language window reads the language from the work data
    // here.
    co_await keep();
    close();
}

void OptionPopup::OnClickCancel() {
    if (!_saving.IsFree()) return;
    Audio::Play(SoundManager::SE_CANCEL);
    // Puts the controls back to the stored values before the window is hidden.
    load();
    close();
}

void OptionPopup::OnBackKeyRecieved() {
    // The back key neither closes an open picker nor the window under it.
    if (_picker && _picker->IsOpen()) Audio::Play(SoundManager::SE_NG);
    else OnClickCancel();
}

// ---- Sound ---------------------------------------------------------------------------------------------------------

namespace {

// Ties a slider and its switch to the volume they control, to the device's storage and to the
// fields of the request. With functions and member pointers in a table, one loop can serve all
// groups.
struct SoundGroup {
    const char* master;
    float (*loadVolume)();
    void (*saveVolume)(float);
    bool (*loadMute)();
    void (*saveMute)(bool);
    std::uint32_t Net::User::SetOption::*volume;
    bool Net::User::SetOption::*mute;
};

using Saved = LocalSaveData;
using Sent = Net::User::SetOption;
// The index is shared with _volumes, _switches and the group number that the handlers get, so a
// new order here needs the same order there and in the constants below.
constexpr SoundGroup GROUPS[] = {
    {"BGM", Saved::LoadBgmVolume, Saved::SaveBgmVolume, Saved::LoadBgmMute, [](bool on) { Saved::SaveBgmMute(on); }, &Sent::SoundBgmVolume, &Sent::SoundBgmMute},
    {"SE_SYSTEM", Saved::LoadSeVolume, Saved::SaveSeVolume, Saved::LoadSeMute, [](bool on) { Saved::SaveSeMute(on); }, &Sent::SoundSystemVolume, &Sent::SoundSystemMute},
    {"SE_MATCH", Saved::LoadStadiumVolume, Saved::SaveStadiumVolume, Saved::LoadStadiumMute, [](bool on) { Saved::SaveStadiumMute(on); }, &Sent::SoundStadiumVolume, &Sent::SoundStadiumMute},
    {"VOICE", Saved::LoadVoiceVolume, Saved::SaveVoiceVolume, Saved::LoadVoiceMute, [](bool on) { Saved::SaveVoiceMute(on); }, &Sent::SoundVoiceVolume, &Sent::SoundVoiceMute}};
constexpr std::size_t STADIUM = 2, VOICE = 3;

}    // namespace

// What the player hears of a volume when he touches it, and while he moves it.
std::string OptionSoundBaseObj::sampleOf(std::size_t group) {
    if (group == STADIUM) return "se_m_whistle_05_end_option";
    // Group 0, the music, has no sample, as an empty name plays nothing; group 1 uses the sound of
    // OK.
    if (group != VOICE) return group ? std::string(SoundManager::SE_OK) : "";
    // Uses the stored commentator. The name is put together from label, announcer and variant, the
    // latter with a capital: \"chs\" ends the name as \"_Chs\".
    const auto announcer = MasterData::SoundVoiceAnnouncer[OptionLanguageBaseObj::GetDefaultAnnouncerId()];
    std::string variant(announcer.Variant());
    // The cast is needed because toupper() isn't defined for negative char values.
    if (!variant.empty()) variant[0] = char(std::toupper(static_cast<unsigned char>(variant[0])));
    return std::string(MasterData::SoundVoice[1].Label()) + "_" + std::string(announcer.Announcer()) + "_" + variant;
}

void OptionSoundBaseObj::playSample(std::size_t group) {
    const std::string sample = sampleOf(group);
    // A moving slider calls this again and again; a sample that is still playing isn't started
    // anew. A group that is switched off stays silent.
    if (!sample.empty() && _switches[group]->IsOn() && !Audio::IsPlayingLabel(sample)) Audio::Play(sample);
}

void OptionSoundBaseObj::OnStart() {
    // Reacts to the touch itself, so the sample is heard even if the value doesn't change.
    for (std::size_t i = 0; i < _volumes.size(); ++i)
        GetOrAdd<EventTrigger>(_volumes[i]->Owner())->Add(PointerKind::DOWN, {this, [this, i](const PointerEvent&) { playSample(i); }});
}

// The samples end, and all is as loud as the device has it: whether the player decides or leaves the screen meanwhile.
void OptionSoundBaseObj::OnDisabled() {
    OptionPopup::OnDisabled();
    for (const std::size_t group : {STADIUM, VOICE}) Audio::StopLabel(sampleOf(group));
    // Fits both ways out: after OK, keep() has saved the new volumes before close() hides the
    // window, and after cancelling the old ones are still saved.
    SoundManager::SetVolume();
}

void OptionSoundBaseObj::load() {
    for (std::size_t i = 0; i < std::size(GROUPS); ++i) {
        // Set without events, as the handlers would otherwise play samples and switch sounds while
        // the window opens.
        ExtControl::SetValueNoEvent(_volumes[i], &Slider::SetValue, GROUPS[i].loadVolume());
        // The switch is the opposite of the stored value: on means not muted. It has to be set
        // before enableVolume() reads it.
        ExtToggle::SetValueNoEvent(_switches[i], !GROUPS[i].loadMute());
        enableVolume(i);
    }
}

// The volume of what isn't heard is faint, and can't be moved.
void OptionSoundBaseObj::enableVolume(std::size_t group) const {
    const bool isOn = _switches[group]->IsOn();
    _volumes[group]->SetInteractable(isOn);
    GetOrAdd<CanvasGroup>(_volumes[group]->Owner())->SetAlpha(isOn ? 1 : 0.35f);
}

void OptionSoundBaseObj::apply(std::size_t group) const {
    // Switching off sets the volume to 0 but leaves the slider alone, so switching on brings the
    // former volume back.
    Audio::SetMasterVolume(GROUPS[group].master, _switches[group]->IsOn() ? _volumes[group]->Value() : 0);
}

void OptionSoundBaseObj::OnValueChangedSlider(int group) {
    const auto index = std::size_t(group);
    // Comes first so that the sample is heard at the new volume.
    apply(index);
    playSample(index);
}

void OptionSoundBaseObj::OnValueChangedSwitch(int group) {
    const auto index = std::size_t(group);
    enableVolume(index);
    apply(index);
    OnSwitched();
}

bool OptionSoundBaseObj::isChanged() const {
    // Mute and switch are opposites, so equal values mean a change: stored as muted and switched
    // on now, for example.
    for (std::size_t i = 0; i < std::size(GROUPS); ++i)
        if (GROUPS[i].loadVolume() != _volumes[i]->Value() || GROUPS[i].loadMute() == _switches[i]->IsOn()) return true;
    return false;
}

// The server only wants to know whether there is much of it.
void OptionSoundBaseObj::fill(Net::User::SetOption& all) const {
    for (std::size_t i = 0; i < std::size(GROUPS); ++i) {
        // Rounded to a whole number, with the usual rounding mode 0.4 to 0 and 0.7 to 1. keep()
        // saves the exact value on the device.
        all.*GROUPS[i].volume = std::uint32_t(std::nearbyint(_volumes[i]->Value()));
        all.*GROUPS[i].mute = !_switches[i]->IsOn();
    }
}

Routine OptionSoundBaseObj::keep() {
    for (std::size_t i = 0; i < std::size(GROUPS); ++i) {
        GROUPS[i].saveVolume(_volumes[i]->Value());
        GROUPS[i].saveMute(!_switches[i]->IsOn());
    }
    // Nothing to wait for here, but co_return is what makes this a coroutine, as the Routine it
    // returns requires.
    co_return;
}

// ---- Graphics, game ------------------------------------------------------------------------------------------------

namespace {

// load() is the reverse: only NORMAL turns the toggle on.
GRAPHIC graphicOf(Ref<Toggle> good) { return good->IsOn() ? GRAPHIC::NORMAL : GRAPHIC::LOW; }

}    // namespace

void OptionGraphicsBaseObj::load() {
    ExtToggle::SetValueNoEvent(_match, LocalSaveData::LoadMatchGraphic() == GRAPHIC::NORMAL);
    ExtToggle::SetValueNoEvent(_card, LocalSaveData::LoadCardGraphic() == GRAPHIC::NORMAL);
}

bool OptionGraphicsBaseObj::isChanged() const {
    return LocalSaveData::LoadMatchGraphic() != graphicOf(_match) || LocalSaveData::LoadCardGraphic() != graphicOf(_card);
}

void OptionGraphicsBaseObj::fill(Net::User::SetOption& all) const {
    all.GraphicMatch = std::int32_t(graphicOf(_match));
    all.GraphicCard = std::int32_t(graphicOf(_card));
}

Routine OptionGraphicsBaseObj::keep() {
    // Compared before saving, as afterwards the two would be equal.
    const bool isOtherCard = LocalSaveData::LoadCardGraphic() != graphicOf(_card);
    LocalSaveData::SaveMatchGraphic(graphicOf(_match));
    LocalSaveData::SaveCardGraphic(graphicOf(_card));
    if (!isOtherCard) co_return;
    // Only a new card quality gets here; a change to the match graphics alone leaves the cached
    // cards as they are.
    CardManager::Instance()->CleanAllCardCache();
    CardManager::Instance()->RefreshCardCache();
}

// The server locks the cards, so its word counts: on another phone as well, and after a request that failed.
void OptionGameBaseObj::load() { ExtToggle::SetValueNoEvent(_lock, WorkData::Work::User().Option().CardLock()); }
bool OptionGameBaseObj::isChanged() const { return WorkData::Work::User().Option().CardLock() != _lock->IsOn(); }
void OptionGameBaseObj::fill(Net::User::SetOption& all) const { all.CardLock = _lock->IsOn(); }
Routine OptionGameBaseObj::keep() {
    // A copy for the device. load() and isChanged() don't read it, they go by the work data.
    LocalSaveData::SaveRareFiveLock(_lock->IsOn());
    co_return;
}

// ---- Notifications -------------------------------------------------------------------------------------------------

namespace {

using Stored = WorkData::User::OptionWork;
// In the order of _switches. PushTimeEnabled has to stay last, because show() and OnClickTime()
// reach its switch with back().
constexpr struct { bool (Stored::*stored)() const; bool Sent::*sent; } NOTICES[] = {
    {&Stored::PushGp, &Sent::PushGp},         {&Stored::PushBp, &Sent::PushBp},       {&Stored::PushMatch, &Sent::PushMatch},
    {&Stored::PushTm, &Sent::PushTm},         {&Stored::PushLeague, &Sent::PushLeague}, {&Stored::PushEvent, &Sent::PushEvent},
    {&Stored::PushOther, &Sent::PushOther},   {&Stored::PushTimeEnabled, &Sent::PushTimeEnabled}};

// Pads to two digits: 7 becomes \"07:00\".
std::string hourText(std::uint32_t hour) { return Format("{0:D2}:00", hour); }

}    // namespace

void OptionNotificationBaseObj::load() {
    const auto option = WorkData::Work::User().Option();
    for (std::size_t i = 0; i < std::size(NOTICES); ++i) ExtToggle::SetValueNoEvent(_switches[i], (option.*NOTICES[i].stored)());
    // Index 0 is the start and 1 the end, which is also what OnClickTime() gets as its argument.
    _quiet = {option.PushTimeStart(), option.PushTimeEnd()};
    show();
}

void OptionNotificationBaseObj::show() {
    _startTime->SetText(hourText(_quiet[0]));
    _endTime->SetText(hourText(_quiet[1]));
    // Covers the hours while their switch is off; OnClickTime() checks the switch as well.
    _cover->SetActive(!_switches.back()->IsOn());
}

void OptionNotificationBaseObj::OnClickTime(int end) {
    if (!_switches.back()->IsOn()) return;
    std::vector<std::string> hours;
    for (std::uint32_t hour = 0; hour < 24; ++hour) hours.push_back(hourText(hour));
    // Refers to an element of a member, not to a local, so the callback can still write to it
    // after this method has returned. The rows run from 0 to 23, so the row picked is the hour
    // itself.
    auto& quiet = _quiet[std::size_t(end)];
    _picker->Show(hours, int(quiet), {this, [this, &quiet](int hour) { quiet = std::uint32_t(hour), show(); }});
}

bool OptionNotificationBaseObj::isChanged() const {
    const auto option = WorkData::Work::User().Option();
    for (std::size_t i = 0; i < std::size(NOTICES); ++i) if ((option.*NOTICES[i].stored)() != _switches[i]->IsOn()) return true;
    // The hours count as a change even if their switch is off, and fill() sends them in that case
    // too.
    return _quiet != std::array{option.PushTimeStart(), option.PushTimeEnd()};
}

void OptionNotificationBaseObj::fill(Net::User::SetOption& all) const {
    for (std::size_t i = 0; i < std::size(NOTICES); ++i) all.*NOTICES[i].sent = _switches[i]->IsOn();
    all.PushTimeStart = _quiet[0], all.PushTimeEnd = _quiet[1];
}

Routine OptionNotificationBaseObj::keep() {
    // Runs after the request, and gets nothing from this window's controls.
    OptionPushDataManager::setLocalPush();
    co_return;
}
