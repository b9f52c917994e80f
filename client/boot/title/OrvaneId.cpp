#include "client/boot/title/OrvaneId.h"

#include "client/net/ServerUrl.h"
#include "client/platform/Platform.h"
#include "client/platform/WebViewManager.h"
#include "engine/text/Format.h"

namespace OrvaneId {

constexpr double SCHEME_CHECK_SEC = 3;
constexpr std::string_view INTENT_SCHEMA_PREFIX = "jp.orvane.vmard://orvaneid?code=";

std::string CodeOf(const std::string& launchUrl) {
    if (!launchUrl.starts_with(INTENT_SCHEMA_PREFIX)) return {};
    const std::string code = launchUrl.substr(INTENT_SCHEMA_PREFIX.size());
    return code.find('=') == code.npos ? code : "";
}

Answer<std::string> AskForCode(EntryState state) {
    IntentPlugin::ClearInitializeUrl();
    WebViewManager::OpenBrowser(Format("{0}&entry={1}", Qm::Net::ServerUrl::OrvaneId.value_or(""), int(state)));
    co_await NextFrame;
    for (double waited = 0; IntentPlugin::GetInitializeUrl().empty() && waited < SCHEME_CHECK_SEC; co_await NextFrame)
        waited = WebViewManager::IsWebViewOpen() ? 0 : waited + World::Delta();
    const std::string code = CodeOf(IntentPlugin::GetInitializeUrl());
    if (code.empty()) Log("the account service gave no code");
    WebViewManager::OnClose();
    IntentPlugin::ClearInitializeUrl();
    co_return code;
}

}    // namespace OrvaneId
