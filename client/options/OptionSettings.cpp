#include "client/options/OptionSettings.h"

#include "client/boot/LocalSaveData.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/net/Net.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"

namespace Options {

using namespace Qm;

Answer<bool> Send(std::function<void(Net::User::SetOption&)> change) {
    const auto now = WorkData::Work::User().Option();
    Net::User::SetOption all;
#define KEEP(NAME) all.NAME = decltype(all.NAME)(now.NAME())
    KEEP(PushGp), KEEP(PushBp), KEEP(PushMatch), KEEP(PushTm), KEEP(PushEvent), KEEP(PushLeague), KEEP(PushOther);
    KEEP(PushTimeEnabled), KEEP(PushTimeStart), KEEP(PushTimeEnd);
    KEEP(SoundBgmMute), KEEP(SoundBgmVolume), KEEP(SoundSystemMute), KEEP(SoundSystemVolume), KEEP(SoundStadiumMute), KEEP(SoundStadiumVolume);
    KEEP(SoundVoiceMute), KEEP(SoundVoiceVolume), KEEP(SoundUseClubChant);
    KEEP(LanguageText), KEEP(LanguageVoiceId), KEEP(GraphicMatch), KEEP(GraphicCard), KEEP(CardLock);
#undef KEEP
    change(all);
    const Net::CommandResult reply = co_await Net::Request(all);
    co_return !reply.HasError;
}

std::uint32_t GetDefaultAnnouncerId() {
    const std::uint32_t chosen = WorkData::Work::User().Option().LanguageVoiceId();
    if (MasterData::SoundVoiceAnnouncer.Exists(chosen)) return chosen;
    using enum CSDEF::OPTION::LANGUAGE;
    using CSDEF::OPTION::LANGUAGE_VOICE;
    switch (LocalSaveData::LoadLanguage()) {
        case JPN: return std::uint32_t(LANGUAGE_VOICE::VELMHORST_JPN);
        case KOR: return std::uint32_t(LANGUAGE_VOICE::PAND_KOR);
        case CHS: return std::uint32_t(LANGUAGE_VOICE::MORRI_CHS);
        case CHT: return std::uint32_t(LANGUAGE_VOICE::TRESKO_CHT);
        default: return std::uint32_t(LANGUAGE_VOICE::DALLO_ENG);
    }
}

}    // namespace Options
