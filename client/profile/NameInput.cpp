#include "client/profile/NameInput.h"

#include "client/common/DrxCommon.h"
#include "client/framework/text/TextResources.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/text/Characters.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(NameInput, _ipfTeamNameLong, _txtErrorTeamNameLong)
HANDLERS(NameInput, OnValueChangeTextLong)

const std::string& NameInput::Name() const { return _ipfTeamNameLong->GetText(); }

void NameInput::SetName(std::string name) {
    _ipfTeamNameLong->SetText(std::move(name));
    _txtErrorTeamNameLong->Owner()->SetActive(false);
}

void NameInput::OnValueChangeTextLong() { _ipfTeamNameLong->SetText(DrxCommon::CleanName(Name())); }

void NameInput::showError(const char* textId) {
    Tonvi::AudioManager::Play(SoundManager::SE_NG);
    _txtErrorTeamNameLong->SetText(TextResources::GetText(textId));
    _txtErrorTeamNameLong->Owner()->SetActive(true);
}

Answer<bool> NameInput::Check() {
    constexpr std::size_t MAX_LENGTH = 15;
    SetName(DrxCommon::CleanName(Name()));
    const std::string name = Name();
    if (DrxCommon::IsNullOrWhiteSpace(name)) co_return showError("TXT_UD__00035"), false;
    if (CountCharacters(name) > MAX_LENGTH) co_return showError("TXT_UD__00034"), false;
    const Net::CommandResult reply = co_await Net::Request(Net::User::CheckNgWord{.CheckWord = name, .Lang = int(LocalSaveData::LoadLanguage())});
    if (reply.HasError) co_return false;               // an earlier answer may still be there
    const bool isOk = WorkData::Work::Result().User().CheckNgWord().IsOk();
    if (!isOk) showError("TXT_UD__00033");
    co_return isOk;
}
