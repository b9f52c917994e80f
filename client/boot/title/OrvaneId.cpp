/*
 * Sends the player to the account service's page and reads the code out of the address that leads
 * back. That address waits in IntentPlugin, which is emptied before the page opens and again after
 * reading, so an earlier address can't pass for a new answer.
 */
#include "client/boot/title/OrvaneId.h"

#include "client/platform/Platform.h"
#include "client/platform/WebViewManager.h"
#include "engine/object/Log.h"

namespace OrvaneId {

constexpr double SCHEME_CHECK_SEC = 3;

std::string CodeOf(const std::string& launchUrl) {
    const std::string prefix = Constants::OrvaneId::INTENT_SCHEMA_PREFIX();
    if (!launchUrl.starts_with(prefix)) return {};
    const std::string code = launchUrl.substr(prefix.size());
    // Anything with '=' after the prefix is no code: the prefix and "abc" give "abc", the prefix
    // and "a=b" give an empty string.
    return code.find('=') == code.npos ? code : "";
}

void OpenPage(EntryState state) {
    IntentPlugin::ClearInitializeUrl();
    WebViewManager::OpenBrowser(Constants::OrvaneId::GetOrvaneIdURL(state));
}

Answer<std::string> WaitForReturn(double seconds) {
    for (double waited = 0; IntentPlugin::GetInitializeUrl().empty() && waited < seconds; co_await NextFrame)
        waited = WebViewManager::IsWebViewOpen() ? 0 : waited + World::Delta();
    const std::string url = IntentPlugin::GetInitializeUrl();
    IntentPlugin::ClearInitializeUrl();
    co_return url;
}

Answer<std::string> AskForCode(EntryState state) {
    OpenPage(state);
    co_await NextFrame;
    const std::string code = CodeOf(co_await WaitForReturn(SCHEME_CHECK_SEC));
    if (code.empty()) LogAs(Severity::WARNING, "the account service gave no code");
    WebViewManager::OnClose();
    co_return code;
}

}    // namespace OrvaneId
