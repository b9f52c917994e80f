/*
 * Spawns a card icon and logs the touch messages that come from it, and loads single card pictures
 * out of numbered packs. The pack test first reads lists into a map from card to pack; its button
 * then looks the typed number up there before the sprite is loaded. One load runs at a time.
 */
#include "client/cards/views/CardTests.h"

#include "client/assets/Assets.h"
#include "client/cards/views/CardView.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/asset/TextAsset.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"

#include <charconv>
#include <sstream>

STORED(CardIconTest, mBlueprint, mCardId, ExecTest)
STORED(CardPackTest, numField, imageField, imageId)
HANDLERS(CardPackTest, OnChangeButtonClicked)

void CardIconTest::OnStart() {
    if (!mBlueprint) return;
    const auto icon = Spawn(*mBlueprint, Owner());
    icon->SetName("TestIcon");
    icon->SetActive(true);
    icon->Place().SetAnchors({0.5, 0.5}, {0.5, 0.5});
    mIcon = icon->Get<CardIcon>();
    auto touch = icon->Get<TouchEx>();
    if (!touch) touch = icon->Add<TouchEx>();
    touch->Longtouch().Enable = touch->Repeat().Enable = true;
    touch->NotifyTarget = Owner();
}

void CardIconTest::OnUpdate() {
    // The flag is used up in the first frame that sees it, even if there's no icon, the id is 0 or
    // the card is already shown.
    if (std::exchange(ExecTest, false) && mIcon && mCardId && mCardId != mIcon->CardId()) mIcon->SetCard(mCardId, false);
}

void CardIconTest::OnClicked(Ref<Object> sender) { Log("[" + sender->Name() + "] からクリック通知受信"); }
void CardIconTest::OnLongTouched(Ref<Object> sender) { Log("[" + sender->Name() + "] から長押し通知受信"); }
void CardIconTest::OnRepeated(Ref<Object> sender, std::uint64_t count) {
    Log("[" + sender->Name() + "] からリピート通知受信: " + std::to_string(count) + "回目");
}

namespace {

// The whole text must be a number: "12a", an empty line, a negative number or one too large for an
// int all give 0, which callers take as no card.
int toId(const std::string& text) {
    int id = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), id);
    return error == std::errc() && end == text.data() + text.size() ? std::max(id, 0) : 0;
}

}    // namespace

void CardPackTest::OnStart() {
    constexpr int MOST_PACKS = 999;
    for (int pack = 1; pack <= MOST_PACKS; ++pack) {
        const std::string name = Format("cardpack_id_list_{0:d4}", pack);
        const auto list = Resources::Load<TextAsset>(name);
        // Packs are numbered without gaps, so the first list that's missing ends the search.
        if (!list) break;
        std::istringstream lines(list->Bytes);
        int count = 0;
        for (std::string line; std::getline(lines, line); ++count) {
            // The '\r' of a Windows line end would make toId refuse the number.
            if (line.ends_with('\r')) line.pop_back();
            // A card that's in two lists belongs to the later one.
            if (const int id = toId(line)) packDic[id] = pack;
        }
        Log(name + ": " + std::to_string(count));
    }
}

void CardPackTest::OnChangeButtonClicked() {
    // imageId changes only once a picture has come, so a card that failed can be asked for again.
    if (const int id = toId(numField->GetText()); id && id != imageId) Start(change(id));
}

Routine CardPackTest::change(int cardId) {
    if (busy) co_return Log("Now busy");
    const auto pack = packDic.find(cardId);
    if (pack == packDic.end()) co_return Log("Card not packing: " + std::to_string(cardId));
    const std::string bundle = Format("packdata/card/cardpack_{0:d4}", pack->second), asset = Format("{0:d5}_s", cardId);
    Log("Bundle: " + bundle + ", Assets: " + asset);
    busy = true;
    Log("Load async start");
    const auto sprite = co_await Qm::Assets::Load<Sprite>(bundle, asset);
    // Cleared before the sprite is checked, or one failed load would block all later ones.
    busy = false;
    if (!sprite) co_return Log("Async is null");
    Log("Load async end");
    imageField->SetSprite(sprite);
    imageId = cardId;
}
