// The card book, and the stamps for matches.
#include "engine/data/Base64.h"
#include "standin/server/Purse.h"
#include "tests/standin/server/RichPlayer.h"

using standin::Refusal;

namespace {

struct Directory : RichPlayer {
    // The flags are a row of bits in Base64, the lowest bit of each byte first: book 100 is bit 4
    // of byte 12. A book beyond the end of the row counts as missing.
    bool isInBook(std::size_t book) {
        const std::string flags = engine::FromBase64(send("user.GetCardBook")["User.GetCardBook.CardBookFlags"].Text());
        return book / 8 < flags.size() && flags[book / 8] >> book % 8 & 1;
    }
};

TEST_F(Directory, TheCardBookRemembersWhatWasSold) {
    constexpr std::size_t FIRST = 1, LATER = 100, NEVER = 101;     // the cards 1001, 1100 and 1101
    EXPECT_TRUE(isInBook(FIRST) && !isInBook(LATER));
    const Call sent = call();
    standin::Give(sent, {standin::CATE::CARD, 1100});
    // No card is left, so what the book still shows can't come from those the player has.
    user["Cards"] = Data::Table();
    EXPECT_TRUE(isInBook(FIRST) && isInBook(LATER) && !isInBook(NEVER));
}

TEST_F(Directory, StampsAreOnesOwn) {
    const auto set = [this](std::initializer_list<int> ids) {
        Data::List stamps;
        for (const int id : ids) stamps.emplace_back(id);
        send("user.SetStampDeck", {{"StampIds", stamps}});
    };
    user["StampIds"] = Data::Table();
    // Stamp 8 is accepted for this entry, while 7 has none and is refused below. A zero leaves its
    // place empty, but the list must have all ten: the eighth number goes to StampId8, the tenth
    // to StampId10.
    user["StampIds"][std::uint64_t(8)]["Id"] = 8;
    set({8, 1, 2, 3, 4, 5, 6, 0, 0, 1});                           // the first six are everybody's
    EXPECT_EQ(std::tuple(user["StampDeck.StampId1"].Number(), user["StampDeck.StampId8"].Number(), user["StampDeck.StampId10"].Number()), std::tuple(8, 0, 1));
    EXPECT_THROW(set({7, 1, 2, 3, 4, 5, 6, 0, 0, 1}), Refusal);
    EXPECT_THROW(set({8, 1}), Refusal);
    EXPECT_THROW(set({99999, 1, 2, 3, 4, 5, 6, 0, 0, 1}), Refusal);
}

}    // namespace
