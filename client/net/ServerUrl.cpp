/*
 * Holds the server's addresses and picks the one that commands go to. Api takes what the server
 * named, then what Choose set, then the configured address, then the built-in one. Set fills the
 * members by name from a table.
 */
#include "client/net/ServerUrl.h"

#include "client/net/BuildSettings.h"
#include "client/storage/ConfigManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"

namespace Qm::Net {

std::string ServerUrl::Api() { return _api.value_or(GetDefaultWebApiUrl()); }

std::string ServerUrl::GetDefaultWebApiUrl() {
    if (_chosen) return *_chosen;
    const std::string& other = ConfigManager::App().WebApiUrl;
    return other.empty() ? BuildSettings::Instance().Url : other;
}

void ServerUrl::Choose(std::string api) {
    _chosen = std::move(api);
    // The empty table clears every address, _api among them, which would otherwise still come
    // before the new choice.
    Set({});
}

void ServerUrl::Set(const Data::Table& addresses) {
    constexpr std::pair<std::string_view, Address*> MEMBERS[]{
        {"api", &_api}, {"socket", &Socket}, {"asset", &Asset}, {"asset_cdn", &AssetCdn}, {"site", &Site},
        {"official", &Official}, {"country", &Country}, {"ggl", &Ggl}, {"apl", &Apl}, {"api_host", &ApiHost},
        {"orvane_id", &OrvaneId}, {"gdpr_term", &GdprTerm}, {"gdpr_privacy_policy", &GdprPrivacyPolicy},
        {"gdpr_term_nobtn", &GdprTermNoBtn}, {"gdpr_privacy_policy_nobtn", &GdprPrivacyPolicyNoBtn}};
    for (auto& [name, address] : MEMBERS) {
        const Data* found = addresses.Find(name);
        // A value that is no string counts as missing too, so nothing from an earlier table stays
        // behind.
        const auto* text = found ? std::get_if<std::string>(&found->value) : nullptr;
        *address = text ? Address(*text) : std::nullopt;
    }
}

bool ServerUrl::IsJPN() {
    const auto user = WorkData::Work::User();
    const std::string registered = user.RegistCountry();
    return (registered.empty() ? Country.value_or("") : registered) == "JP";
}

}    // namespace Qm::Net
