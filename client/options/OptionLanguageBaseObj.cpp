/*
 * Lets the player choose the language of texts and the commentator. load() copies the stored
 * values into _language and _announcer, and the pickers change only these two, so cancelling loses
 * nothing that was stored. On OK, OptionPopup::save() calls prepare(), fill() and keep() in this
 * order: a notice, the request, then the language saved and the game restarted. Both lists leave
 * out simplified Chinese unless the server's system data has it.
 */
#include "client/options/OptionLanguageBaseObj.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/options/OptionPicker.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Systems.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;
using WorkData::Work;

STORED(OptionLanguageBaseObj, _txtLanguageText, _txtLanguageVoice)
HANDLERS(OptionLanguageBaseObj, OnClickText, OnClickVoice)

namespace {

using enum CSDEF::OPTION::LANGUAGE;
using CSDEF::OPTION::LANGUAGE_VOICE;

// The order here is the order of the rows in the picker. English has to stay at index 1, because
// find() falls back to it by that index.
constexpr struct {
    CSDEF::OPTION::LANGUAGE language;
    const char* name;
    LANGUAGE_VOICE announcer;
} LANGUAGES[] = {{JPN, "TXT_OP__00022", LANGUAGE_VOICE::VELMHORST_JPN}, {ENG, "TXT_OP__00023", LANGUAGE_VOICE::DALLO_ENG},
                 {KOR, "TXT_OP__00026", LANGUAGE_VOICE::PAND_KOR}, {CHT, "TXT_OP__00024", LANGUAGE_VOICE::TRESKO_CHT},
                 {CHS, "TXT_OP__00025", LANGUAGE_VOICE::MORRI_CHS}};

// English stands in for languages that there are no texts of.
auto& find(CSDEF::OPTION::LANGUAGE language) {
    const auto found = std::ranges::find(LANGUAGES, language, [](auto& each) { return each.language; });
    return found == std::end(LANGUAGES) ? LANGUAGES[1] : *found;
}

std::string nameOfAnnouncer(std::uint32_t id) { return GetText(std::string(MasterData::SoundVoiceAnnouncer[id].Name())); }

}    // namespace

std::vector<CSDEF::OPTION::LANGUAGE> OptionLanguageBaseObj::LanguageList() {
    std::vector<LANGUAGE> offered;
    for (auto& each : LANGUAGES)
        if (each.language != CHS || Work::Systems().IsChineseSimplified()) offered.push_back(each.language);
    return offered;
}

std::string OptionLanguageBaseObj::NameOf(LANGUAGE language) { return GetText(find(language).name); }

std::uint32_t OptionLanguageBaseObj::GetDefaultAnnouncerId() {
    const std::uint32_t chosen = Work::User().Option().LanguageVoiceId();
    // A chosen id that the master data no longer has is passed over: with Korean saved, the result
    // is then PAND_KOR.
    return MasterData::SoundVoiceAnnouncer.Exists(chosen) ? chosen : std::uint32_t(find(LocalSaveData::LoadLanguage()).announcer);
}

void OptionLanguageBaseObj::load() {
    // Goes through find(), so that a saved language without an entry is shown as English.
    _language = find(LocalSaveData::LoadLanguage()).language;
    _announcer = GetDefaultAnnouncerId();
    show();
}

void OptionLanguageBaseObj::show() {
    _txtLanguageText->SetText(NameOf(_language));
    _txtLanguageVoice->SetText(nameOfAnnouncer(_announcer));
}

void OptionLanguageBaseObj::OnClickText() {
    // Rows and languages share their order, so the callback can use the row as an index. It keeps
    // its own copy of the list because it runs after this method has returned. If the current
    // language isn't offered, the index equals the size of the list and no row is marked.
    const auto languages = LanguageList();
    std::vector<std::string> names;
    for (const auto language : languages) names.push_back(NameOf(language));
    _picker->Show(names, int(std::ranges::find(languages, _language) - languages.begin()),
                  {this, [this, languages](int row) { _language = languages[std::size_t(row)], show(); }});
}

void OptionLanguageBaseObj::OnClickVoice() {
    std::vector<std::uint32_t> ids;
    std::vector<std::string> names;
    for (const auto row : MasterData::SoundVoiceAnnouncer) {
        // Skipped rows enter neither list, which keeps ids and names in step for the callback.
        if (row.Variant() == "chs" && !Work::Systems().IsChineseSimplified()) continue;
        ids.push_back(std::uint32_t(row.Id()));
        names.push_back(nameOfAnnouncer(ids.back()));
    }
    _picker->Show(names, int(std::ranges::find(ids, _announcer) - ids.begin()),
                  {this, [this, ids](int row) { _announcer = ids[std::size_t(row)], show(); }});
}

bool OptionLanguageBaseObj::isChanged() const {
    // The announcer is compared with the result of the same fallback that load() used, so a
    // commentator who merely stands in for a missing choice is no change.
    return LocalSaveData::LoadLanguage() != _language || GetDefaultAnnouncerId() != _announcer;
}

Routine OptionLanguageBaseObj::prepare() {
    // save() waits for this before it sends anything. A new commentator alone needs no notice.
    if (LocalSaveData::LoadLanguage() != _language) co_await DialogManager::Instance()->Tell("TXT_OP__00053", "TXT_OP__00054");
}

void OptionLanguageBaseObj::fill(Net::User::SetOption& all) const {
    // The commentator is always sent, the language only if it differs from the saved one.
    all.LanguageVoiceId = _announcer;
    if (LocalSaveData::LoadLanguage() != _language) all.LanguageText = std::int32_t(_language);
}

// What the server has taken counts.
Routine OptionLanguageBaseObj::keep() {
    // Without a new language there is nothing to save on the device, as the commentator is read
    // from the work data.
    if (LocalSaveData::LoadLanguage() == _language) co_return;
    // Takes the language from the work data, not from _language, and saves it before the reset so
    // that the restarted game finds it.
    LocalSaveData::SaveLanguage(Work::User().Option().LanguageText());
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kInitial);
}
