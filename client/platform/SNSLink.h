// Hands a text to whatever else is on the phone.
#pragma once

#include "client/Client.h"

namespace Qm::SNSLink {

// The phone asks where to. The address follows the message after a tab; it and the picture's file may be empty.
void OpenListWindow(const std::string& message, const std::string& url = {}, const std::string& imagePath = {});
void CopyClipboard(const std::string& message, const std::string& url = {});
std::string GetAppIconPath();                      // the game's icon as a file, to be shared with a message

}    // namespace Qm::SNSLink
