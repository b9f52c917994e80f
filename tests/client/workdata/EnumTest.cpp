/*
 * Checks the helpers that turn enumerations into names and back, and how stored data is read into
 * them. NameOf, IsDefined and MembersOf ask about members, while ToEnum parses text and reports
 * failure through an empty result. Read is stricter than ToEnum where an enumeration has no gaps:
 * it throws on values without a member.
 */
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Limits.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Option.h"
#include "client/workdata/enums/Rd.h"

namespace CSDEF {

using namespace engine;

TEST(Enum, MembersHaveNames) {
    EXPECT_EQ(NameOf(MATCH::TYPE::JOURNEY_THE_WOLRD), "JOURNEY_THE_WOLRD");
    // A cast can make a value that has no member. Its name is the empty text, not an error.
    EXPECT_EQ(NameOf(MATCH::TYPE(13)), "");
    EXPECT_TRUE(IsDefined(MATCH::TYPE(10)));
    EXPECT_FALSE(IsDefined(MATCH::TYPE(4)));
    EXPECT_EQ(NameOf(RD::ORDER::NONE), "NONE");
    EXPECT_EQ(std::int32_t(CARD::EX_PARAM::INJURY_RESIST), 37);

    const auto& members = MembersOf<CARD::EX_PARAM>();
    ASSERT_EQ(members.size(), std::size_t(CARD::EX_PARAM_COUNT));
    // The values must run from 0 without gaps and in order, so that a value can serve as an index.
    for (int value = 0; value < CARD::EX_PARAM_COUNT; ++value) EXPECT_EQ(members[value].value, value);
}

// Tables hold a name or a number, and a number counts even if no member has it.
TEST(Enum, NamesAndNumbersAreRead) {
    EXPECT_EQ(ToEnum<CARD::TYPE>("POWER"), CARD::TYPE::POWER);
    EXPECT_EQ(ToEnum<CARD::TYPE>("2"), CARD::TYPE::POWER);
    EXPECT_EQ(ToEnum<RD::ORDER>("-1"), RD::ORDER::NONE);
    EXPECT_EQ(ToEnum<CARD::TYPE>("99"), CARD::TYPE(99));
    // A list is combined into one value: POWER is 2, and with 5 it gives 7. Adding and joining the
    // bits agree for these two.
    EXPECT_EQ(ToEnum<CARD::TYPE>("POWER, 5"), CARD::TYPE(7));
    // Names must match in case and to the last space, and 99999999999 does not fit into 32 bits.
    for (const char* text : {"", "POWER, x", "power", "POWER ", "2x", "99999999999"})
        EXPECT_FALSE(ToEnum<CARD::TYPE>(text)) << text;
}

TEST(Enum, StoredDataChooseAmongTheMembersOnly) {
    auto type = CARD::TYPE::NONE;
    for (const Data& stored : {Data("POWER"), Data("power"), Data("2"), Data(std::int64_t(2))}) {
        Read(type, stored);
        // Putting NONE back each time proves that the next Read sets the value itself.
        EXPECT_EQ(std::exchange(type, CARD::TYPE::NONE), CARD::TYPE::POWER);
    }
    // Cut to 32 bits, 1 << 33 would become 0, so the range has to be checked on the full number.
    for (const Data& stored : {Data("99"), Data("POWER, 5"), Data(std::int64_t(-1)), Data(std::int64_t(1) << 33)})
        EXPECT_THROW(Read(type, stored), std::invalid_argument);

    auto match = MATCH::TYPE::NONE;
    Read(match, Data(std::int64_t(4)));
    EXPECT_EQ(match, MATCH::TYPE(4)) << "they have gaps, so that no table goes by them";
    auto country = OPTION::COUNTRY::UNKNOWN;
    Read(country, Data(std::int64_t(2)));
    EXPECT_EQ(country, OPTION::COUNTRY(2)) << "the master data has the others";
}

}    // namespace CSDEF
