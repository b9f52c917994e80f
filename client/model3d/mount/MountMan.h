// Bundles for what is built from many of them: players, stadiums, the sounds of a match. Four are loaded at once, urgent
// ones first. One that nobody holds any more stays, so that the next who needs it has it at once.
#pragma once

#include "client/Client.h"
#include "engine/asset/Pack.h"

namespace mount_man {

enum class Priority { High, AboveNormal, Normal, BelowNormal };    // from the most urgent one

struct Mount;

// Holds a bundle. Who asks more urgently than those before him hurries it for all of them.
class MountPoint {
public:
    MountPoint() = default;
    MountPoint(const std::string& bundle, Priority priority);

    bool IsCompleted() const;
    std::shared_ptr<Pack> Bundle() const;          // none until then, and if there is none

private:
    std::shared_ptr<void> _use;
    std::shared_ptr<Mount> _mount;
};

// Bundles stay as long as somebody has one of these. Take one for as long as you build things.
using UseFileIO = std::shared_ptr<void>;
UseFileIO UseFiles();

namespace MountMan {

// The asset, or none. It's looked for among the resident ones first, and joins them if they keep its kind.
Answer<std::shared_ptr<Asset>> LoadAsset(std::string bundle, std::string asset, std::string_view type, Priority priority);
template <class T>
Answer<std::shared_ptr<T>> Load(std::string bundle, std::string asset, Priority priority) {
    co_return std::dynamic_pointer_cast<T>(co_await LoadAsset(std::move(bundle), std::move(asset), NameOf<T>(), priority));
}
Routine WaitFor(std::vector<MountPoint> points);

void ClearCache();                                 // lets go of bundles that nobody holds

// Never hidden: work started on it goes on while its owner can't be seen.
Ref<Component> Runner();

}    // namespace MountMan

}    // namespace mount_man
