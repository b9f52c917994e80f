// Accounts and signing in.
#pragma once

#include "client/net/Command.h"

namespace CSDEF::SYSTEMS { enum class OS : std::int32_t; }

namespace Qm::Net::Account {

// Declares the account commands as types that can be passed to Request: each entry ties a type to
// the name the server knows it by and lists its parameters with their types.
COMMAND(GetServerURL, "account.GetServerURL", (text) host_version)
COMMAND(Regist, "account.Regist", (text) device_id, (uint32) disp_lang)
COMMAND(RegistDeviceToken, "account.RegistDeviceToken", (text) device_token)
COMMAND(UnregistDeviceToken, "account.UnregistDeviceToken")
COMMAND(SignIn, "account.SignIn", (text) token, (text) Idfa, (int32) LanguageText, (text) DeviceName,
        (uint32) DefaultLegalCountryId, (uint32) LegalCountryId, (CSDEF::SYSTEMS::OS) Os)

}    // namespace Qm::Net::Account
