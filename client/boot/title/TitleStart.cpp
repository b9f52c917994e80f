// From the first tap to the account that the game begins with.
#include "client/boot/TitleCommon.h"
#include "client/boot/title/TitleBaseObj.h"
#include "client/boot/title/TitleGameStartPopup.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/util/Device.h"
#include "client/net/Net.h"
#include "client/net/commands/Account.h"
#include "client/net/commands/User.h"
#include "client/platform/Platform.h"
#include "client/sound/Sound.h"
#include "client/storage/UserSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Systems.h"
#include "client/workdata/nodes/Systems.h"
#include "client/workdata/nodes/User.h"

using namespace Qm;

// First step of a chain: a frame later come the terms, then startProc, then the branch that fits
// the account. Going back in the popup or a failed send sets the started state to false again.
void TitleBaseObj::OnStartButtonClicked() {
    if (IsBusy()) return;
    SetIsStarted(true);
    Tonvi::AudioManager::Play(SoundManager::SE_GAME_START);
    Start(tapStartProc());
}

Routine TitleBaseObj::tapStartProc() {
    co_await NextFrame;
    Start(checkTermsProc());
}

Routine TitleBaseObj::startProc() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic2);
    co_await NextFrame;
    if (UserSaveData::IsLost())
        co_await DialogManager::Instance()->Ask({.message = TextResources::GetText("TXT_TITLE__ACCOUNT_LOST"),
                                                 .title = TextResources::GetText("TXT_TITLE__ACCOUNT_LOST_TITLE")});
    // No player id leads to the choice of a beginning; with one, only the END progress skips the
    // tutorial way.
    if (TitleCommon::PlayerId.empty()) Start(gameStartSelectProc());
    else if (LocalSaveData::LoadTutorialProgress() == LocalSaveData::PROGRESS::END) Start(gameStartProc(StartState::Normal));
    else Start(gameStartTutorialProc());
}

Routine TitleBaseObj::gameStartSelectProc() {
    setPopup(PopupType::GameStart);
    co_await Until([this] { return !_gameStartPopup->IsActive(); });
    setPopup(PopupType::None);
    using Type = TitleGameStartPopup::Type;
    // The popup is already closed here; its answer stays until it is opened again. None means the
    // player went back, so the started state is cleared and the next tap begins anew.
    switch (_gameStartPopup->GameStartType()) {
        case Type::RecoverData: Start(dataRecoverProc()); break;
        case Type::InheritData: Start(migrateSelectProc()); break;
        case Type::NewData: Start(newDataCreateProc()); break;
        case Type::None: SetIsStarted(false); break;
    }
}

// A failed sign-in ends the routine; send has already cleared the started state. If the settings
// turn out to be lost, they are rebuilt with the saved token and player id and the normal start
// follows. Otherwise the tutorial scene is requested after the push setup and the download
// question.
Routine TitleBaseObj::gameStartTutorialProc() {
    if (!co_await signInProc()) co_return;
    if (co_await hasLostSettings()) {
        co_await reconstructionLocalSetting(UserSaveData::LoadAuthToken(), UserSaveData::LoadPlayerId());
        Start(gameStartProc(StartState::Normal));
        co_return;
    }
    co_await setupPushnotification();
    co_await bulkDownloadSelectProc();
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kTutorialMain);
}

// This device knows of no progress, but the server has been told of a step that comes after the tutorial.
Answer<bool> TitleBaseObj::hasLostSettings() {
    constexpr std::uint32_t PAST_BULK_DOWNLOAD = 3;    // see TutorialDataManager
    // Any stored progress settles it without a request. With none, a TutorialState of 3 gives true
    // and 2 gives false; a failed request also gives false, and the tutorial goes on.
    if (LocalSaveData::LoadTutorialProgress() != LocalSaveData::PROGRESS::NONE) co_return false;
    const Net::CommandResult reply = co_await Net::Request(Net::User::GetMyInfo{}, true, false);
    co_return !reply.HasError && WorkData::Work::User().TutorialState() >= PAST_BULK_DOWNLOAD;
}

Answer<bool> TitleBaseObj::signInProc() {
    Net::Account::SignIn command{.token = UserSaveData::LoadAuthToken(), .Idfa = Util::GetAdId(),
        .LanguageText = int(LocalSaveData::LoadLanguage()), .DeviceName = Device::Model(), .Os = CSDEF::SYSTEMS::OS::ANDROID};
    const auto isNew = [](TermsType type) {
        return LocalSaveData::LoadTermsVersion(type) != LocalSaveData::LoadUserTermsVersion(type);
    };
    // The legal countries are added only if a terms version accepted here differs from the one
    // kept at the last successful sign-in.
    if (isNew(TermsType::TermsOfUse) || isNew(TermsType::PrivacyPolicy)) {
        command.DefaultLegalCountryId = WorkData::Work::Systems().DefaultLegalCountryId();
        command.LegalCountryId = std::uint32_t(LocalSaveData::LoadLegalCountry());
    }
    Log("Start SignIn");
    if (!co_await send(command)) co_return false;
    Log("End SignIn");
    // Only after success: a failed sign-in leaves the versions different, so the next one sends
    // the countries again.
    LocalSaveData::SaveUserTermsVersion();
    co_return true;
}

// On an error the started state is cleared so that the player can tap again; callers need only
// stop.
Answer<bool> TitleBaseObj::send(Net::RequestData request) {
    const Net::CommandResult reply = co_await Net::Request(std::move(request));
    if (reply.HasError) SetIsStarted(false);
    co_return !reply.HasError;
}
