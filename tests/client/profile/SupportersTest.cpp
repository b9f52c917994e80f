/*
 * Checks how a typed player number is read, and how supporting other players works against a test
 * server. After each command that the server took or refused, the tests ask the client's own data
 * how the two players stand to each other.
 */
#include "client/net/commands/User.h"
#include "client/profile/supporters/SupporterMainBaseObj.h"
#include "client/profile/supporters/Supporting.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Supporter.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"
#include "tests/support/WithServer.h"

namespace {

using Qm::WorkData::Work;
using namespace Qm::Net::User;
using enum CSDEF::USER::SUPPORTER_STATE;

// Nine digits are needed, full-width ones count too, and a space or dash around them is dropped.
// Hyphens must be absent or stand after both the third and the sixth digit, so 123456-789 gives an
// empty string.
TEST(PlayerNumber, IsReadAsItIsWritten) {
    const std::pair<const char*, const char*> cases[] = {
        {"１２３４５６７８９", "123-456-789"}, {"123456789", "123-456-789"}, {"123-456-789", "123-456-789"}, {" 123-456-789ー", "123-456-789"},
        {"12-3456-789", ""}, {"123456-789", ""}, {"1234-56-789", ""}, {"12345678a", ""}, {"123--56-789", ""}, {"", ""}};
    for (auto [written, id] : cases) EXPECT_EQ(SupporterMainBaseObj::ToPlayerId(written), id) << written;
}

struct Supporters : WithServer {
    // SUPPORTER already supports the player when a test starts; STRANGER has no relation to him.
    static constexpr std::uint64_t STRANGER = 200'000'100, SUPPORTER = 200'000'001;

    bool support(std::uint64_t id) { return !Send(DoSupport{.UserId = id}, false).HasError; }
    bool release(std::uint64_t id) { return !Send(CancelSupport{.UserId = id}, false).HasError; }
    // Returns 0 if nobody has that number.
    std::uint64_t found(const std::string& playerId) {
        EXPECT_FALSE(Send(SearchUser{.PlayerId = playerId}).HasError);
        return Work::Result().User().SearchUser().User().UserId();
    }
};

TEST_F(Supporters, RelationsFollowWhatTheServerTook) {
    SignIn();
    EXPECT_FALSE(Send(GetSupportListCache{}).HasError);
    // Spelled in full because the fixture's constant SUPPORTER hides the enumerator of the same
    // name.
    EXPECT_EQ(Qm::Supporting::StateOf(SUPPORTER), CSDEF::USER::SUPPORTER_STATE::SUPPORTER);
    EXPECT_TRUE(support(SUPPORTER) && support(STRANGER));
    // Supporting adds the player's side: a supporter becomes BOTH, a stranger SUPPORT. Releasing
    // takes just that side away again.
    EXPECT_EQ(std::pair(Qm::Supporting::StateOf(SUPPORTER), Qm::Supporting::StateOf(STRANGER)), std::pair(BOTH, SUPPORT));
    EXPECT_FALSE(support(STRANGER)) << "already";
    EXPECT_FALSE(support(Work::User().UserId()));
    EXPECT_TRUE(release(SUPPORTER) && release(STRANGER));
    EXPECT_EQ(std::pair(Qm::Supporting::StateOf(SUPPORTER), Qm::Supporting::StateOf(STRANGER)), std::pair(CSDEF::USER::SUPPORTER_STATE::SUPPORTER, NONE));
    EXPECT_FALSE(release(STRANGER));

    auto room = Work::Mode().Supporter().SupportUserIds().Count();
    // room counts those already supported. From 0, the loop takes 200'000'050 to 200'000'099 and
    // stops before STRANGER.
    for (std::uint64_t id = 200'000'050; room < 50; ++id, ++room) EXPECT_TRUE(support(id));
    EXPECT_FALSE(support(STRANGER + 50)) << "as many as the level allows";
}

TEST_F(Supporters, AreFoundByTheirNumber) {
    SignIn();
    EXPECT_EQ(found("200-000-100"), STRANGER);
    EXPECT_EQ(found("200-000-201"), 0u);
    EXPECT_EQ(found(player.Id), Work::User().UserId());
}

}    // namespace
