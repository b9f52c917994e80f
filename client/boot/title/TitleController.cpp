/*
 * Brings up the title in the order that start() gives: first the lines of text, then the questions
 * about language and country if they are needed, and last the body, which takes over with
 * initialize(). Until that body is there _base is empty, and the back key only gets a refusing
 * sound. The id line is drawn from TitleCommon::PlayerId, once at the start and again whenever
 * OnUpdatePlayerId() is called.
 */
#include "client/boot/title/TitleController.h"

#include "client/boot/TitleCommon.h"
#include "client/boot/title/TitleGDPRObj.h"
#include "client/framework/scene/ScreenBody.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/OneFinger.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/net/ServerUrl.h"
#include "client/platform/Platform.h"
#include "client/sound/Sound.h"
#include "client/storage/UserSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/asset/Resources.h"
#include "engine/asset/TextAsset.h"
#include "engine/data/Json.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(TitleController, _root, _textPlayerId, _textVersion, _textInfo)
MESSAGES(TitleController, OnAppearSceneStart)

constexpr char BUNDLE_PATH[] = "qm/qm_title", TitleBaseObjAssetPath[] = "TitleBaseObj2", GDPROBjAssetPath[] = "TitleGDPRObj";

namespace {

// The fields that Read() fills from the build_info asset.
struct Build {
    std::string version_name, version_date, build_date;
    RECORD(version_name, version_date, build_date)
};

}    // namespace

void TitleController::OnCreated() {
    _leader = Owner()->Get<TransitionLeader>();
    // Kept in a member so that it holds as long as this controller does; OnDestroyed() drops it.
    _oneFinger = TakeOneFinger();
}

Routine TitleController::start() {
    // Both holds live in this local pair, so they end with the coroutine, or earlier where the
    // pair is emptied.
    auto loading = std::pair(SpinnerManager::Take(SpinnerManager::PosType::RightBottom), _leader->TakeLoading());
    TitleCommon::PlayerId = UserSaveData::LoadPlayerId();
    showPlayerId();
    showVersion();
    showInformation();
    BgManager::Instance()->SetBg(BgManager::Id::EmptyBlack);

    if (title::TitleGDPRObj::IsNeed()) {
        const auto consent = co_await ScreenBody<title::TitleGDPRObj>(_root, BUNDLE_PATH, GDPROBjAssetPath);
        // Let go before Show(), which returns only after the player has answered; otherwise the
        // spinner and the loading would stay for as long as the dialogs are open.
        loading = {};
        if (consent) co_await consent->Show();
    }
    _root->SetActive(false);                       // the screen may be seen already, so its body begins before it is drawn
    _base = co_await ScreenBody<TitleBaseObj>(_root, BUNDLE_PATH, TitleBaseObjAssetPath);
    co_await EndOfFrame;
    _root->SetActive(true);
    if (_base) _base->initialize();
}

void TitleController::OnAppearSceneStart() {
    MenuManager::Instance()->SetBarsActive(false);
    FadeManager::FadeIn(0.5);
}

void TitleController::OnBackKeyRecieved() {
    if (!_base || _base->IsBusy()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else _base->OnBackButtonClicked();
}

void TitleController::showPlayerId() {
    const std::string& player = TitleCommon::PlayerId;
    const auto number = WorkData::Work::User().UserId();
    _textPlayerId->Owner()->SetActive(!player.empty());
    _textPlayerId->SetText(Device::IsDevelopmentBuild && number ? Format("UserID : {0}({1})", player, number)
                                                                : Format("UserID : {0}", player));
}

void TitleController::showVersion() { _textVersion->SetText(Format("Ver : {0}", Device::APP_VERSION)); }

void TitleController::showInformation() {
    // Other builds don't even load the asset: the text stays empty, and so its object is hidden.
    const std::string information = Device::IsDevelopmentBuild ? Information() : "";
    _textInfo->Owner()->SetActive(!information.empty());
    _textInfo->SetText(information);
}

std::string TitleController::Information() {
    const auto info = Resources::Load<TextAsset>("build_info");
    if (!info) return {};
    Build build;
    const Data parts = ParseJson(info->Bytes);
    // The asset is a list, and each of its elements is read into the same Build, which gathers the
    // three fields.
    for (auto& part : parts.As<Data::List>()) Read(build, part);
    // Single quotes are dropped wherever they stand, so 'abc' is shown as abc.
    for (auto text : {&build.version_name, &build.version_date, &build.build_date}) std::erase(*text, '\'');

    const std::string server = Net::ServerUrl::Api();
    std::string where = server;
    static constexpr std::pair<const char*, const char*> PLACES[] = {
        {"stg", "[ STG環境 ]"}, {"beta", "[ 本番オルヴサポ環境 ]"}, {"chk", "[ QC環境 ]"}, {"dev", "[ 開発環境 ]"}};
    // The loop doesn't stop at a match, so the last fitting entry wins: an address with both "stg"
    // and "dev" in it gets the name of "dev". The search runs over server, because where may have
    // been overwritten by then. Without a match the address itself is shown.
    for (auto [part, name] : PLACES) if (server.find(part) != server.npos) where = name;
    return Format("環境:{0}\nリビジョン:{1} ({2})\nビルド日時:{3}\n端末名:{4} ({5})", where, build.version_name, build.version_date,
                  build.build_date, Device::Model(), Device::System());
}
