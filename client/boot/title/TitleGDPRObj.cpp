/*
 * Finds out whether the player must be asked for language and country, and asks. IsNeed() settles
 * the matter without a dialog where it can; otherwise Show() fills both lists and walks through
 * the dialogs as a loop over Step. Another language sends the client back to its initial scene,
 * and skipsLanguage lets the next Show() begin with the country. Apart from that language, Show()
 * stores nothing until the player has confirmed.
 */
#include "client/boot/title/TitleGDPRObj.h"

#include "client/boot/title/TitleGDPRDialogs.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/FadeManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/options/OptionLanguageBaseObj.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Systems.h"
#include "client/workdata/nodes/Systems.h"

#include <map>

using namespace Qm;

namespace title {

STORED(TitleGDPRObj, SelectLanguage, SelectCountry, Confirm)

namespace {

using enum TitleGDPRObj::LANGUAGE;

// Each language has an order of countries of its own.
const std::map<TitleGDPRObj::LANGUAGE, std::uint32_t (MasterLegalCountry::*)() const> ORDERS{
    {JPN, &MasterLegalCountry::OrderNoJpn}, {ENG, &MasterLegalCountry::OrderNoEng}, {KOR, &MasterLegalCountry::OrderNoKor},
    {CHT, &MasterLegalCountry::OrderNoCht}, {CHS, &MasterLegalCountry::OrderNoChs}};

// Belongs to the process and not to the object, so it outlives the change of scene in restartIn().
bool skipsLanguage = false;    // it has been chosen already, right before this start of the client

std::string nameOf(TitleGDPRObj::LANGUAGE language) { return OptionLanguageBaseObj::NameOf(language); }
std::string nameOf(int country) { return MasterData::LegalCountry[country].NameAndroid(); }

// The list tells what holds now, and what has been chosen instead.
template <class T> void compare(Ref<TitleGDPRSelectDialog> list, T now) {
    const auto show = [=](int chosen) {
        list->SetContent(nameOf(now), 0);
        list->SetContent(nameOf(T(chosen)), 1);
    };
    list->OnValueChanged.Add({list, show});
    // The list got its first value before the handler was added, so the handler is called once by
    // hand to fill both texts.
    show(list->CurrentValue());
}

int defaultCountry() { return int(WorkData::Work::Systems().DefaultLegalCountryId()); }

}    // namespace

// A stored country that the table knows ends the matter. Otherwise the row of the default country
// decides: if it is marked for display the player is asked, else the default is stored as if
// chosen.
bool TitleGDPRObj::IsNeed() {
    const int country = int(LocalSaveData::LoadLegalCountry());
    if (country && MasterData::LegalCountry.Exists(country)) return false;
    // Wiped so that Show() starts from the default country and not from an id without a row.
    if (country) LocalSaveData::SaveLegalCountry({});
    if (MasterData::LegalCountry[defaultCountry()].DispSelectCountryAndLang()) return true;
    LocalSaveData::SaveLegalCountry(LocalSaveData::COUNTRY(defaultCountry()));
    return false;
}

// The multimap does the sorting: rows 10, 11 and 12 with the orders 2, 1 and 2 come out as 11, 10,
// 12. ORDERS.at() throws for a language that has no entry, so a new language needs one there.
std::vector<int> TitleGDPRObj::getCountries(LANGUAGE language) {
    std::multimap<std::uint32_t, int> byOrder;     // equal ones stay as the table has them
    for (auto row : MasterData::LegalCountry)
        if (row.OsCat() != CSDEF::SYSTEMS::OS::IOS && row.DispSelectCountryAndLang())
            byOrder.emplace((row.*ORDERS.at(language))(), row.Id());
    std::vector<int> countries;
    for (auto [order, id] : byOrder) countries.push_back(id);
    return countries;
}

void TitleGDPRObj::fillLists(LANGUAGE language, int country) {
    SelectLanguage->ClearItems();
    for (const auto offered : OptionLanguageBaseObj::LanguageList()) SelectLanguage->AddItem(nameOf(offered), int(offered));
    // Replaces the first line, which AddItem() has chosen by itself. It comes before compare(), so
    // the handler isn't called for the filling.
    SelectLanguage->SetCurrentValue(int(language));
    compare(SelectLanguage, language);
    SelectCountry->ClearItems();
    for (int offered : getCountries(language)) SelectCountry->AddItem(nameOf(offered), offered);
    SelectCountry->SetCurrentValue(country);
    compare(SelectCountry, country);
}

Routine TitleGDPRObj::restartIn(LANGUAGE language) {
    LocalSaveData::SaveLanguage(language);
    skipsLanguage = true;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kInitial);
    // This wait never ends, so Show() can't go on to the country in the old language while the
    // scene is being changed.
    co_await Until([] { return false; });
}

Routine TitleGDPRObj::Show() {
    const LANGUAGE language = LocalSaveData::LoadLanguage();
    const int stored = int(LocalSaveData::LoadLegalCountry());
    fillLists(language, stored ? stored : defaultCountry());
    // Waits for a fade to begin and then for its end; the second wait alone would pass at once if
    // the fade hadn't begun yet.
    co_await Until([] { return FadeManager::IsFade(); });
    co_await Until([] { return !FadeManager::IsFade(); });

    for (Step step = skipsLanguage ? Step::SelectCountry : Step::SelectLanguage; step != Step::Quit;) {
        if (step == Step::SelectLanguage) {
            co_await SelectLanguage->Show();
            const auto chosen = LANGUAGE(SelectLanguage->CurrentValue());
            if (chosen != language) co_await restartIn(chosen);
            step = Step::SelectCountry;
        } else if (step == Step::SelectCountry) {
            co_await SelectCountry->Show();
            // Button 0 goes on; anything else, the back key's -1 included, leads back to the
            // language, even if that step was skipped at first.
            step = SelectCountry->Result() == 0 ? Step::Confirm : Step::SelectLanguage;
        } else {
            Confirm->SetContent(nameOf(language), 0);
            Confirm->SetContent(nameOf(SelectCountry->CurrentValue()), 1);
            co_await Confirm->Show();
            const int result = Confirm->Result();
            // Button 1 goes back to the language, a negative result (back key or Close()) only to
            // the country, and any other button, such as 0, accepts.
            step = result == 1 ? Step::SelectLanguage : result < 0 ? Step::SelectCountry : Step::Quit;
        }
    }
    // The same language that was loaded above, since any other choice has ended in restartIn().
    LocalSaveData::SaveLanguage(language);
    LocalSaveData::SaveLegalCountry(LocalSaveData::COUNTRY(SelectCountry->CurrentValue()));
}

}    // namespace title
