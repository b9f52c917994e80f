// Asks a new player for language and country, which decide over the terms to be accepted.
#pragma once

#include "client/storage/LocalSaveData.h"

namespace title {

class TitleGDPRDialog;
class TitleGDPRSelectDialog;

class TitleGDPRObj : public Component {
    COMPONENT(TitleGDPRObj, Component)

public:
    using LANGUAGE = Qm::LocalSaveData::LANGUAGE;

    static bool IsNeed();                          // if not, a country is stored afterwards
    Routine Show();

    static std::vector<int> getCountries(LANGUAGE language);    // those on offer, in the order of that language

private:
    enum class Step { SelectLanguage, SelectCountry, Confirm, Quit };

    Ref<TitleGDPRSelectDialog> SelectLanguage, SelectCountry;
    Ref<TitleGDPRDialog> Confirm;

    void fillLists(LANGUAGE language, int country);
    Routine restartIn(LANGUAGE language);
};

}    // namespace title
