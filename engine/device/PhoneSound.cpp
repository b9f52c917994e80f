/*
 * Plays nothing, but writes each request into Calls as a line of words. Load and Play draw their
 * ids from one counter, starting at 1, so a sound and a stream never share a number.
 */
#include "engine/device/PhoneSound.h"

#include <sstream>

namespace engine {

namespace {

// Joins the parts with blanks and cuts off the last blank: "stop" and 3 become "stop 3".
std::string call(const auto&... parts) {
    std::ostringstream text;
    ((text << parts << ' '), ...);
    std::string line = text.str();
    line.pop_back();
    return line;
}

}    // namespace

int PhoneSound::Load(std::string_view className, std::string_view function, std::string_view file) {
    Calls.push_back(call("load", className, function, file));
    return ++_lastId;
}

int PhoneSound::Play(int sound, float volume, float rate) {
    Calls.push_back(call("play", sound, volume, rate));
    return ++_lastId;
}

void PhoneSound::Stop(int stream) { Calls.push_back(call("stop", stream)); }
void PhoneSound::Unload(int sound) { Calls.push_back(call("unload", sound)); }

}    // namespace engine
