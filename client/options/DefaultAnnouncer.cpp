/*
 * Picks the commentator's id: the one in the user's options if it can be used, otherwise a fixed
 * one for the language saved on the device.
 */
#include "client/boot/LocalSaveData.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/options/Options.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"

std::uint32_t OptionLanguageBaseObj::GetDefaultAnnouncerId() {
    const std::uint32_t chosen = Qm::WorkData::Work::User().Option().LanguageVoiceId();
    // Both 0 and an id without a row in the master data fall through to the language.
    if (chosen && Qm::MasterData::SoundVoiceAnnouncer.Exists(chosen)) return chosen;
    using enum CSDEF::OPTION::LANGUAGE_VOICE;
    switch (Qm::LocalSaveData::LoadLanguage()) {
        case CSDEF::OPTION::LANGUAGE::JPN: return std::uint32_t(VELMHORST_JPN);
        case CSDEF::OPTION::LANGUAGE::KOR: return std::uint32_t(PAND_KOR);
        case CSDEF::OPTION::LANGUAGE::CHS: return std::uint32_t(MORRI_CHS);
        case CSDEF::OPTION::LANGUAGE::CHT: return std::uint32_t(TRESKO_CHT);
        // Besides English, this takes any value without a case above.
        default: return std::uint32_t(DALLO_ENG);
    }
}
