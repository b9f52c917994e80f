#include "engine/net/Network.h"

#include "engine/object/Ref.h"

namespace engine {

std::function<void(const std::string&)> Network::_browser = [](const std::string& address) {
    Log("the browser would open " + address);
};

}    // namespace engine
