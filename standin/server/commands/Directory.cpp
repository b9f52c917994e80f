// What the directory of cards and the editor of stamps ask for.
#include "engine/data/Base64.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

// All that the player ever had: Purse.cpp notes each new card.
void getCardBook(Call& call) {
    std::string flags;                             // a bit for each book id, the lowest first
    for (auto card = Table("MasterCard"); card.Next();) {
        if (!call.Notes["CardBook"][std::uint64_t(card.Number("id"))].Exists()) continue;
        const auto book = std::size_t(card.Number("book_id"));
        if (flags.size() <= book / 8) flags.resize(book / 8 + 1);
        flags[book / 8] = char(flags[book / 8] | 1 << book % 8);
    }
    call.Result["User.GetCardBook.CardBookFlags"] = engine::ToBase64(flags);
}

void setStampDeck(Call& call) {
    const auto stamps = call.Params["StampIds"].Numbers();
    constexpr std::size_t PLACES = 10;
    if (stamps.size() != PLACES) throw Refusal();
    for (const auto id : stamps)                   // 0 is an empty place
        if (id && !call.User["StampIds"][std::uint64_t(id)].Exists() && !FindRow("MasterStamp", "id", std::int64_t(id)).Number("has_initially")) throw Refusal();
    for (std::size_t place = 0; place < PLACES; ++place) call.User["StampDeck"]["StampId" + std::to_string(place + 1)] = stamps[place];
}

// The rich have had many cards that they have no more.
void begin(const Owner& player, bool isRich) {
    for (auto& [id, ignored] : player.User["Cards"].Table()) player.Notes["CardBook"][std::uint64_t(player.User["Cards"][id]["CardId"].Number())] = true;
    if (!isRich) return;
    for (auto card = Table("MasterCard"); card.Next();)
        if (const auto id = std::uint64_t(card.Number("id")); card.Number("is_glory") && id % 3) player.Notes["CardBook"][id] = true;
}

const Beginning CARD_BOOK(begin);

}    // namespace

const Commands DIRECTORY{
    {"user.GetCardBook", getCardBook},
    {"user.SetStampDeck", setStampDeck},
};

}    // namespace standin
