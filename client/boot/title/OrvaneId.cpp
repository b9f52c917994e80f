#include "client/boot/title/OrvaneId.h"

#include "client/platform/Platform.h"
#include "client/platform/WebViewManager.h"

namespace OrvaneId {

constexpr double SCHEME_CHECK_SEC = 3;

std::string CodeOf(const std::string& launchUrl) {
    const std::string prefix = Constants::OrvaneId::INTENT_SCHEMA_PREFIX();
    if (!launchUrl.starts_with(prefix)) return {};
    const std::string code = launchUrl.substr(prefix.size());
    return code.find('=') == code.npos ? code : "";
}

Answer<std::string> AskForCode(EntryState state) {
    IntentPlugin::ClearInitializeUrl();
    WebViewManager::OpenBrowser(Constants::OrvaneId::GetOrvaneIdURL(state));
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
