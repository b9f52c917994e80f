// Pages of the game's web site, by their path there, and addresses of the services beside it.
#pragma once

#include "client/Client.h"

#include <string>

namespace Constants {

namespace Application { std::string OfficialURL(); }

// The maker's account service. Its page leads back into the game with a code behind the prefix.
namespace OrvaneId {

enum class EntryState { GetId, Entry };
std::string ServerURL();                           // as the server has told it, else the built-in one
std::string GetOrvaneIdURL(EntryState state);
std::string INTENT_SCHEMA_PREFIX();

}    // namespace OrvaneId

// The chat service: users by their names, rooms by theirs.
namespace XMPP {

std::string ChatUser(const std::string& name);
std::string ChatRoom(const std::string& name);

}    // namespace XMPP

namespace Menu::Common {

constexpr char HELP_URL[] = "help/index.php";
std::string GetDetailHelpUrl(std::uint32_t helpId);
std::string GetDetailHelpListUrl(std::uint32_t bkFlag);
std::string GetDetailHelpListUrlParam(std::uint32_t helpBigId, std::uint32_t helpSmallId);    // the list's query

}    // namespace Menu::Common

}    // namespace Constants
