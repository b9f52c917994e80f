// Pictures of what a final rank is remembered by. A tournament without any of its own has those of the first one.
#pragma once

#include "client/assets/pictures/Agent.h"
#include "client/modes/tm2/Tournament.h"

namespace tm2 {

ENUM(IMAGE, NONE, ILLUST, PHOTO, ANIM, ICON)

struct MementoAgent : Qm::TextureLoader::Agent<MementoAgent> {
    static Qm::TextureLoader::Picture Find(std::uint32_t tmId, std::uint32_t tmNo, MEMENTO memento, IMAGE image) {
        using Qm::TextureLoader::NameInLowerCase;
        constexpr std::uint32_t DEFAULT_ID = 1, DEFAULT_NO = 1;
        const std::string asset = NameInLowerCase(memento) + "_" + NameInLowerCase(image);
        const auto pack = [](std::uint32_t id, std::uint32_t no) { return Format("packdata/trophy/trppack_{0:d4}_{1:d4}", id, no); };
        return {{{pack(tmId, tmNo), asset}, {pack(DEFAULT_ID, DEFAULT_NO), asset}}, true};
    }
};

}    // namespace tm2
