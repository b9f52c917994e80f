// Every text that the client shows, by its id, such as "TXT_CM__00050".
#pragma once

#include <string>
#include <string_view>

namespace Qm::TextResources {

// A missing text is empty, and logged. The bundled ones are there before the client has met its server.
std::string GetText(std::string_view key, bool useBundle = false);
std::string GetBundleText(std::string_view key);
bool IsExistKey(std::string_view key, bool useBundle = false);
bool IsExistBundleKey(std::string_view key);

// The number under which tables keep a text.
std::int32_t HashOf(std::string_view key);

}    // namespace Qm::TextResources
