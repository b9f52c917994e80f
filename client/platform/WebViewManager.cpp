/*
 * Opens web pages in a single popup, builds the addresses of the site's pages and answers the
 * messages they send. OpenWebViewSite makes the address with CreateUrl and starts openSite, which
 * asks CheckNetwork before it calls OpenWebView. The reference shown is the state they share:
 * OpenWebView sets it, and the functions that act on the popup test it first.
 */
#include "client/platform/WebViewManager.h"

#include "client/framework/StartingOver.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/ResidentManager.h"
#include "client/framework/text/TextResources.h"
#include "client/net/ServerUrl.h"
#include "client/net/webapi/HxClientConfig.h"
#include "client/platform/PhoneWindow.h"
#include "client/platform/WebViewPopup.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "engine/device/Clock.h"
#include "engine/net/Network.h"
#include "engine/text/Format.h"

#include <algorithm>
#include <cctype>

namespace {

Ref<WebViewPopup> shown;

// Home may have opened its news while the player was on the way to the title.
[[maybe_unused]] const bool JOINED = Qm::StartingOver::Join(Qm::StartingOver::HELD, [] { if (shown) shown->Close(); });

Routine openSite(std::string address, bool zudavevi) {
    if (co_await WebViewManager::CheckNetwork()) WebViewManager::OpenWebView(std::move(address), {.zudavevi = zudavevi});
}

}    // namespace

void WebViewManager::OpenWebView(std::string address, Opening how) {
    // The old popup goes before the new one is made, so if spawning fails no page is open.
    if (shown) shown->Close();
    const auto object = PhoneWindow::SpawnOverGame("UI/WebViewPopup");
    if (!object) return;
    shown = object->Get<WebViewPopup>();
    shown->Open(std::move(address), std::move(how));
}

Answer<bool> WebViewManager::CheckNetwork() {
    if (Network::IsReachable()) co_return true;
    co_await Qm::DialogManager::Instance()->Ask({.message = Qm::TextResources::GetText("WEBPAGE_ERROR__CLI_POPUP")});
    co_return false;
}

void WebViewManager::OpenWebViewSite(const std::string& page, const std::vector<std::string>& addQuerys, bool zudavevi) {
    // The address is complete before the routine starts, so a change of language or session during
    // the network check doesn't alter it.
    Qm::ResidentManager::Instance()->Start(openSite(CreateUrl(page, addQuerys), zudavevi));
}

// A window of the game has no browser beside it that could find the way back.
void WebViewManager::OpenBrowser(std::string address) {
    const std::string& session = Orvane::Hx::WebApi::HxClientConfig::SessionID;
    // With the session "ab12", "ssid=ab12&lang=1" becomes "ssid=&lang=1". An empty session would
    // be found at every turn without anything being erased, and the loop would never end, hence
    // the test.
    for (std::size_t at = 0; !session.empty() && (at = address.find(session, at)) != address.npos;) address.erase(at, session.size());
    OpenWebView(std::move(address), {});
}

void WebViewManager::defaultHandleMessage(const std::string& message, const std::string& page) {
    const std::string site = Qm::Net::ServerUrl::Site.value_or("");
    const auto comma = message.find(',');
    // The slash keeps out a server whose name merely begins like the site's. An empty site is
    // refused, as it would leave just "/" to compare with.
    if (comma == message.npos || site.empty() || !page.starts_with(site + "/")) return;
    // "SePlay,OK,2" gives "SePlay" and "OK"; a third part is ignored. Without a second comma, with
    // runs to the end of the message.
    const std::string what = message.substr(0, comma), with = message.substr(comma + 1, message.find(',', comma + 1) - comma - 1);
    if (what == "SePlay") Tonvi::AudioManager::Play(with);
    else if (what == "Browser" && (with.starts_with("https://") || with.starts_with("http://"))) OpenBrowser(with);
}

// One that was closed is gone within the frame, so that the next page follows without a flash of what lies below.
bool WebViewManager::IsWebViewOpen() { return shown && World::Contains(*shown->Owner()); }
void WebViewManager::SetClosable(bool closable) { if (shown) shown->SetClosable(closable); }

void WebViewManager::OnClose() {
    if (!shown) return;
    // The sound is chosen while the popup is still there, since Close destroys it.
    Tonvi::AudioManager::Play(shown->IsClosable() ? Qm::SoundManager::SE_CANCEL : Qm::SoundManager::SE_NG);
    if (shown->IsClosable()) shown->Close();
}

bool WebViewManager::IsSchemeUri(const std::string& text) {
    const auto size = text.find(':');
    // The parameter is unsigned because isalnum is undefined for negative values, which the bytes
    // of non-ASCII text can have as plain char.
    const auto isPart = [](unsigned char c) { return std::isalnum(c) || c == '+' || c == '-' || c == '.'; };
    // A colon further on doesn't count: in "help/a.php?t=1:2" the part before it contains '/', so
    // it is no scheme. "a:" fails as well, as nothing follows the colon.
    return size != text.npos && size > 0 && size + 1 < text.size() && std::isalpha((unsigned char)text[0]) &&
           std::all_of(text.begin(), text.begin() + std::ptrdiff_t(size), isPart);
}

std::string WebViewManager::CreateUrl(std::string page, const std::vector<std::string>& addQuerys, Page shown) {
    // The slash is added again below, so "/news.php" and "news.php" give the same address. In this
    // function shown is the parameter, not the popup.
    if (page.starts_with('/')) page.erase(0, 1);
    std::string url = Qm::Net::ServerUrl::Site.value_or("") + "/" + page;
    // "news.php" goes on with "?", "news.php?id=3" with "&".
    url += page.find('?') == page.npos ? "?" : "&";
    if (shown == Page::INSIDE) url += "ssid=" + Orvane::Hx::WebApi::HxClientConfig::SessionID + "&";
    // The offset is cut to whole hours: 19800 seconds are sent as 5.
    url += Format("lang={0}&tz_offset={1}&legal_country={2}", int(Qm::LocalSaveData::LoadLanguage()),
                  int(Clock::UtcOffset() / 3600), int(Qm::LocalSaveData::LoadLegalCountry()));
    // Nothing is escaped here, so each query must already be fit for an address.
    for (auto& query : addQuerys) url += "&" + query;
    return url;
}
