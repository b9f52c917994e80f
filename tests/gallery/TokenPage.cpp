/*
 * Gives the images named Picture the sprites of the card packs, one pack after the other in the
 * order of their paths.
 */
#include "tests/gallery/TokenPage.h"

#include "engine/asset/Pack.h"
#include "engine/ui/Image.h"

#include <filesystem>

STORED(TokenPage)

void TokenPage::OnStart() {
    std::vector<std::filesystem::path> packs;
    for (auto& entry : std::filesystem::recursive_directory_iterator("build/test/content/bundles/Android/packdata/card"))
        if (entry.is_regular_file()) packs.push_back(entry.path());
    std::ranges::sort(packs);
    auto pack = packs.begin();
    for (const auto& image : Owner()->GetBelow<Image>()) {
        if (image->Owner()->Name() != "Picture") continue;
        // For cardpack_000001001 this leaves _000001001, and the sprite is card_000001001_s. There
        // must be a pack for every picture.
        const std::string card = pack->filename().string().substr(std::string("cardpack").size());
        image->SetSprite(Pack::Open(*pack++)->Load<Sprite>("card" + card + "_s"));
    }
}
