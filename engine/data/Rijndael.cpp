/*
 * Encrypts and decrypts strings in blocks of 32 bytes, each chained to the one before. The tables
 * for substituting bytes and mixing columns are computed at compile time. A Cipher expands the key
 * once into fifteen round keys and then changes blocks in place, with the rounds run forwards or
 * backwards. The two functions at the end check the sizes, do the chaining and add or remove the
 * padding.
 */
#include "engine/data/Rijndael.h"

#include <array>
#include <bit>
#include <cstdint>
#include <stdexcept>

namespace engine {

namespace {

using Byte = std::uint8_t;

constexpr std::size_t SIZE = 32;    // of a block and a key
constexpr int ROUNDS = 14;
constexpr std::size_t SHIFTS[] = {0, 1, 3, 4};    // of each row of a block, in columns

using Block = std::array<Byte, SIZE>;    // eight columns of four bytes

// Doubles in the field of 256 elements: a bit pushed out at the top comes back as 0x1b, so 0x80
// becomes 0x1b.
constexpr Byte twice(Byte x) { return Byte(x << 1 ^ (x >> 7) * 0x1b); }

// Adds x, 2x, 4x and so on for the bits set in y, where adding is XOR: times 3 is x ^ twice(x).
constexpr Byte times(Byte x, Byte y) {
    Byte product = 0;
    for (; y; y >>= 1, x = twice(x)) if (y & 1) product ^= x;
    return product;
}

struct Boxes { std::array<Byte, 256> forward{}, back{}; };

constexpr Boxes BOXES = [] {
    Boxes boxes;
    Byte number = 1, inverse = 1;    // all numbers but 0, as powers of 3 and of its inverse
    // Multiplying by 3 passes through all 255 numbers but 0 before it returns to 1. 0xf6 is the
    // inverse of 3, so the two variables always multiply to 1. 0 has no inverse and is entered
    // after the loop.
    do {
        number ^= twice(number);
        inverse = times(inverse, 0xf6);
        const Byte mixed = inverse ^ std::rotl(inverse, 1) ^ std::rotl(inverse, 2) ^ std::rotl(inverse, 3) ^
                           std::rotl(inverse, 4) ^ 0x63;
        boxes.forward[number] = mixed;
        boxes.back[mixed] = number;
    } while (number != 1);
    boxes.forward[0] = 0x63;
    boxes.back[0x63] = 0;
    return boxes;
}();

// What a byte adds to the four bytes of its column when the columns are mixed, turned by its row.
using Column = std::array<Byte, 4>;
constexpr auto mixTable(Column factors) {
    std::array<Column, 256> table;
    for (int byte = 0; byte < 256; ++byte)
        for (int i = 0; i < 4; ++i) table[std::size_t(byte)][std::size_t(i)] = times(Byte(byte), factors[std::size_t(i)]);
    return table;
}
constexpr auto MIX = mixTable({2, 1, 1, 3}), UNMIX = mixTable({14, 9, 13, 11});

void mixColumns(Block& block, const std::array<Column, 256>& table) {
    for (std::size_t column = 0; column < SIZE; column += 4) {
        // A byte in row 1 adds its four products to rows 1, 2, 3 and 0, with MIX as 2, 1, 1 and 3
        // times itself. The sum is kept apart until the whole column has been read.
        Column mixed{};
        for (std::size_t row = 0; row < 4; ++row)
            for (std::size_t i = 0; i < 4; ++i) mixed[(row + i) % 4] ^= table[block[column + row]][i];
        std::copy(mixed.begin(), mixed.end(), block.begin() + std::ptrdiff_t(column));
    }
}

void add(Block& to, const Byte* other) { for (std::size_t i = 0; i < SIZE; ++i) to[i] ^= other[i]; }

class Cipher {
public:
    // The key must have exactly 32 bytes, which check() ensures beforehand; the copy has no limit
    // of its own.
    explicit Cipher(std::string_view key) {
        std::copy(key.begin(), key.end(), _keys.begin());
        Byte constant = 1;
        // Each word of four bytes is the one 32 bytes earlier XOR the one just before, which may
        // be altered first. At 32 it is rotated, substituted and given the constant; at 36 it is
        // taken as it is; at 48 it is only substituted.
        for (std::size_t at = SIZE; at < _keys.size(); at += 4) {
            Column word{_keys[at - 4], _keys[at - 3], _keys[at - 2], _keys[at - 1]};
            if (at % SIZE == 0) std::rotate(word.begin(), word.begin() + 1, word.end());
            if (at % (SIZE / 2) == 0) for (Byte& byte : word) byte = BOXES.forward[byte];
            if (at % SIZE == 0) word[0] ^= std::exchange(constant, twice(constant));
            for (std::size_t i = 0; i < 4; ++i) _keys[at + i] = _keys[at + i - SIZE] ^ word[i];
        }
    }

    void Encrypt(Block& block) const {
        add(block, key(0));
        for (int round = 1; round <= ROUNDS; ++round) {
            // Shifting reads bytes that the loop has already overwritten, hence the copy. Byte 2
            // is in row 2, which shifts by three columns, so it comes from byte 14.
            const Block from = block;
            for (std::size_t i = 0; i < SIZE; ++i) block[i] = BOXES.forward[from[(i + SHIFTS[i % 4] * 4) % SIZE]];
            if (round < ROUNDS) mixColumns(block, MIX);
            add(block, key(round));
        }
    }

    void Decrypt(Block& block) const {
        // Undoes the steps of Encrypt in reverse order. The last round was encrypted without
        // mixing, so it is the one not unmixed here.
        for (int round = ROUNDS; round > 0; --round) {
            add(block, key(round));
            if (round < ROUNDS) mixColumns(block, UNMIX);
            const Block from = block;
            for (std::size_t i = 0; i < SIZE; ++i) block[(i + SHIFTS[i % 4] * 4) % SIZE] = BOXES.back[from[i]];
        }
        add(block, key(0));
    }

private:
    const Byte* key(int round) const { return _keys.data() + std::size_t(round) * SIZE; }

    std::array<Byte, SIZE*(ROUNDS + 1)> _keys;
};

void check(std::string_view key, std::string_view vector) {
    if (key.size() != SIZE || vector.size() != SIZE) throw std::invalid_argument("Rijndael takes a key of 32 bytes");
}

}    // namespace

std::string EncryptRijndael(std::string_view data, std::string_view key, std::string_view vector) {
    check(key, vector);
    const Cipher cipher(key);
    std::string text(data);
    // There is always padding, and each of its bytes holds its length: 30 bytes of data get two
    // 2s, and 32 bytes get a whole block of 32s.
    text.append(SIZE - data.size() % SIZE, char(SIZE - data.size() % SIZE));
    Block block;
    std::copy(vector.begin(), vector.end(), block.begin());
    for (auto at = text.begin(); at != text.end(); at += SIZE) {
        for (std::size_t i = 0; i < SIZE; ++i) block[i] ^= Byte(at[std::ptrdiff_t(i)]);
        cipher.Encrypt(block);
        std::copy(block.begin(), block.end(), at);
    }
    return text;
}

std::string DecryptRijndael(std::string_view data, std::string_view key, std::string_view vector) {
    check(key, vector);
    const auto fail = [] { throw std::invalid_argument("not encrypted with this key"); };
    if (data.empty() || data.size() % SIZE) fail();
    const Cipher cipher(key);
    std::string text(data);
    for (std::size_t at = 0; at < data.size(); at += SIZE) {
        Block block;
        std::copy_n(data.begin() + std::ptrdiff_t(at), SIZE, block.begin());
        cipher.Decrypt(block);
        // Taken from the input, since the same place in the text is already decrypted.
        const std::string_view before = at ? data.substr(at - SIZE, SIZE) : vector;
        for (std::size_t i = 0; i < SIZE; ++i) text[at + i] = char(block[i] ^ Byte(before[i]));
    }
    const auto padding = std::size_t(Byte(text.back()));
    // The last byte must be repeated at least as often as it says. If the text is nothing but
    // padding, npos + 32 wraps around to 31, which is below the size of 32, and an empty string
    // results.
    if (padding == 0 || padding > SIZE || text.find_last_not_of(text.back()) + padding >= text.size()) fail();
    text.resize(text.size() - padding);
    return text;
}

}    // namespace engine
