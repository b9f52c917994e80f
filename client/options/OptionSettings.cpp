#include "client/options/OptionSettings.h"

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

}    // namespace Options
