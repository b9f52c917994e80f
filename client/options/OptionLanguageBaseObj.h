// The language of texts and commentators. A new language of texts starts the game anew. The settings have no way to this window
// yet, as the game speaks Japanese whatever is saved; the gallery shows it.
#pragma once

#include "client/options/OptionPopups.h"
#include "client/storage/LocalSaveData.h"

class OptionLanguageBaseObj : public OptionPopup {
    COMPONENT(OptionLanguageBaseObj, OptionPopup)

    using LANGUAGE = CSDEF::OPTION::LANGUAGE;

    Ref<Text> _txtLanguageText, _txtLanguageVoice;
    LANGUAGE _language{};
    std::uint32_t _announcer = 0;

    void load() override;
    bool isChanged() const override;
    Routine prepare() override;
    void fill(Qm::Net::User::SetOption& all) const override;
    Routine keep() override;
    void show();

public:
    static std::vector<LANGUAGE> LanguageList();       // those that the server offers
    static std::string NameOf(LANGUAGE language);
    static std::uint32_t GetDefaultAnnouncerId();      // the player's choice, else whoever speaks the game's language

    void OnClickText();
    void OnClickVoice();
};
