/*
 * Puts addresses together from the build settings, an account address told by the server, and the
 * caller's ids or names. Nothing is kept here, and the help functions return just a path or a
 * query for the caller to complete.
 */
#include "client/common/WebAddresses.h"

#include "client/net/BuildSettings.h"
#include "client/net/ServerUrl.h"
#include "engine/text/Format.h"

namespace Constants {

using Qm::Net::BuildSettings;

std::string Application::OfficialURL() { return BuildSettings::Instance().OfficialUrl; }

std::string OrvaneId::ServerURL() {
    const std::string told = Qm::Net::ServerUrl::OrvaneId.value_or("");
    return told.empty() ? BuildSettings::Instance().AccountUrl : told;
}

std::string OrvaneId::GetOrvaneIdURL(EntryState state) {
    const std::string url = ServerURL();
    // A URL that already has a query is extended with &. For GetId, page?a=1 becomes
    // page?a=1&entry=0, and page becomes page?entry=0.
    return Format("{0}{1}entry={2}", url, url.find('?') == url.npos ? "?" : "&", int(state));
}

std::string OrvaneId::INTENT_SCHEMA_PREFIX() { return BuildSettings::Instance().UrlScheme + "://orvaneid?code="; }

std::string XMPP::ChatUser(const std::string& name) { return name + "@" + BuildSettings::Instance().ChatDomain; }
std::string XMPP::ChatRoom(const std::string& name) { return name + "@conference." + BuildSettings::Instance().ChatDomain; }

std::string Menu::Common::GetDetailHelpUrl(std::uint32_t helpId) { return Format("help/detail.php?id={0}", helpId); }
std::string Menu::Common::GetDetailHelpListUrl(std::uint32_t bkFlag) { return Format("help/detail.php?bk={0}", bkFlag); }

std::string Menu::Common::GetDetailHelpListUrlParam(std::uint32_t helpBigId, std::uint32_t helpSmallId) {
    // Small id 0 drops the anchor: 12 and 3 give ids=12#3, 12 and 0 give ids=12.
    return Format(helpSmallId ? "ids={0}#{1}" : "ids={0}", helpBigId, helpSmallId);
}

}    // namespace Constants
