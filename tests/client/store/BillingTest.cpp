// Purchases: what the server makes of receipts, and how the shop's answers reach the game.
#include "client/net/commands/Billing.h"
#include "client/store/billing/AndroidIAB.h"
#include "client/store/billing/InAppBilling.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Store.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Base64.h"
#include "engine/data/Json.h"
#include "engine/data/Secret.h"
#include "engine/device/Files.h"
#include "tests/support/DataFolder.h"
#include "tests/support/WithServer.h"

#include <thread>

using Qm::WorkData::Work;
using OrvaneCommonIAB::Purchase;
namespace Billing = Qm::Net::Billing;

namespace {

constexpr int SMALL = 2, LARGE = 6;                    // offers: 20 balls for 160 yen, 1600 for 10,000
constexpr char SMALL_PRODUCT[] = "jp.orvane.vmard.pb.0020";

// Plays the buyer's part in the order a purchase needs: regist agrees on an offer and gets a
// nonce, receipt wraps that nonce as the shop would, and complete hands it to the server for a
// verdict.
struct Purchases : WithServer {
    // The age is sent anew each time, so it also replaces the one from an earlier call. The
    // default 3 is a group without the limit that group 1 meets below.
    std::string regist(int offer, int age = 3) {
        EXPECT_FALSE(Send(Billing::SetUserAge{.age = age}).HasError);
        EXPECT_FALSE(Send(Billing::Regist{.purchase_id = std::uint32_t(offer)}).HasError);
        return Work::Result().Billing().Regist().BillingState().Nonce();
    }
    // As the shop would sign it.
    static std::string receipt(const std::string& nonce, const std::string& product) {
        // The payload is JSON within JSON: it is put in as a text and read again on its own. The
        // price is 160 yen whatever the product.
        const std::string payload = ToJson(Write(Purchase::Payload{nonce, 160, "JPY"}));
        const std::string text = ToJson(Data::Table{{"productId", product}, {"developerPayload", payload}});
        // The signature is a digest of exactly this text, so changing a single character
        // afterwards makes it wrong.
        return Purchase{{.originalJson = text, .signature = ToBase64(Digest(text))}}.getReceipt();
    }
    int complete(const std::string& receipt) { return InAppBilling::VerdictIn(Send(Billing::Complete{.receipt = receipt})); }
};

TEST_F(Purchases, AreCreditedOnceAndToWhomTheyBelong) {
    SignIn();
    // Both are agreed on by the first player. The second receipt is kept back until somebody else
    // is signed in.
    const std::string paid = receipt(regist(SMALL), SMALL_PRODUCT), foreign = receipt(regist(SMALL), SMALL_PRODUCT);
    const std::uint32_t before = Work::User().Pb();
    EXPECT_EQ(complete(paid), InAppBilling::SUCCESS);
    EXPECT_EQ(complete(paid), InAppBilling::ERR_ALREADY_FINISHED);
    EXPECT_EQ(Work::User().Pb(), before + 20);

    // Kept because player is replaced on the next line.
    const std::string owner = player.Id;
    player = server.AddPlayer();
    SignIn();
    EXPECT_EQ(complete(foreign), InAppBilling::ERR_BAD_USER);
    EXPECT_EQ(Work::User().Pb(), before);
    const Data work = server.GetPlayer(owner).Work;
    // The owner has 20 from each receipt, so the foreign one was credited to the owner although
    // another player sent it and was refused.
    EXPECT_EQ(work.As<Data::Table>().Find("User")->As<Data::Table>().Find("Pb")->Number(), before + 40);
}

// The shop would forget what was paid for.
TEST_F(Purchases, AreNotDoneBecauseAReplySaysNothingOfThem) {
    SignIn();
    // A real success comes first, so that its result is still around when the empty replies arrive
    // and could be mistaken for theirs.
    EXPECT_EQ(complete(receipt(regist(SMALL), SMALL_PRODUCT)), InAppBilling::SUCCESS);
    for (const std::string empty : {R"({"resultCode":200,"result":{}})", R"({"resultCode":200,"result":{"work":{}}})"}) {
        server.Intercept([&](auto&) { return standin::HttpReply{.body = empty}; });
        EXPECT_EQ(complete("{}"), InAppBilling::ERR_UNKNOWN) << empty;
    }
    // The interceptor refers to the loop's own string, so it is taken out before anything else is
    // sent.
    server.Intercept({});
}

TEST_F(Purchases, AlsoTakeTheMonthOfBirth) {
    SignIn();
    const auto age = [&] {
        EXPECT_FALSE(Send(Billing::VerifyCanBuy{.purchase_id = SMALL}).HasError);
        return Work::Result().Billing().VerifyCanBuy().User().Age();
    };
    EXPECT_EQ(age(), -1) << "nobody has said it yet";
    const auto now = Qm::HxTime::GetNowJST();
    // The month of birth counts as reached from its start. In September 2018, October 2002 makes
    // 15 years and group 0, September 2002 makes 16 and group 1, and September 1998 makes 20 and
    // group 2.
    for (const auto& [years, month, expected] : {std::tuple(16, now.Month() + 1, 0), {16, now.Month(), 1}, {20, now.Month(), 2}}) {
        EXPECT_FALSE(Send(Billing::SetUserAge{.birthyear = now.Year() - years, .birthmonth = month}).HasError);
        EXPECT_EQ(age(), expected);
    }
}

TEST_F(Purchases, NeedAnUnchangedReceiptForWhatWasAgreedOn) {
    SignIn();
    const std::string nonce = regist(SMALL);
    std::string changed = receipt(nonce, SMALL_PRODUCT);
    // Changes the product after signing, so the signature no longer fits.
    changed.replace(changed.find("0020"), 4, "1600");
    // The second receipt is signed correctly but names a product other than the one agreed on, and
    // the third has a nonce that was never given out.
    for (auto& text : {changed, receipt(nonce, "jp.orvane.vmard.pb.1600"), receipt("nobody/1", SMALL_PRODUCT), std::string("{}"), std::string()})
        EXPECT_EQ(complete(text), InAppBilling::ERR_INVALID_RECEIPT) << text;
}

TEST_F(Purchases, AreLimitedForTheYoung) {
    SignIn();
    // Asks the server on each call, so every check sees the age as it is then.
    const auto verify = [this] { EXPECT_FALSE(Send(Billing::VerifyCanBuy{.purchase_id = LARGE}).HasError); return Work::Result().Billing().VerifyCanBuy(); };
    EXPECT_FALSE(verify().IsRegistedAge());
    // Group 1 may still agree on the small offer, since regist expects no error, but not on the
    // large one.
    regist(SMALL, 1);
    EXPECT_FALSE(verify().CanBuy());
    EXPECT_FALSE(verify().ErrorDlgMessage().StrKey().empty());
    regist(SMALL, 3);
    EXPECT_TRUE(verify().CanBuy());
}

// A payment that took long comes on top of the one that was allowed.
TEST_F(Purchases, OfALimitedOfferEndItAlsoIfThereAreTooMany) {
    SignIn();
    constexpr int LIMITED = 1;
    // Both nonces are given out before either purchase is completed, so the limit can't stop the
    // second one.
    const std::string first = regist(LIMITED), second = regist(LIMITED);
    for (auto& nonce : {first, second}) EXPECT_EQ(complete(receipt(nonce, "jp.orvane.vmard.pb.0250")), InAppBilling::SUCCESS);
    const auto offer = [&] {
        EXPECT_FALSE(Send(Billing::GetPurchases{}).HasError);
        return Work::Result().Billing().GetPurchases().Purchases()[LIMITED];
    };
    // One was allowed and two were paid. The count is unsigned, so it has to stop at 0 instead of
    // wrapping around to 4294967295.
    EXPECT_EQ(offer().PurchaseCnt(), 0u);
    server.SetClock(DateTime(2018, 9, 10, 15));
    SignIn();
    EXPECT_EQ(offer().PurchaseCnt(), 1u) << "the next campaign has it again";
    EXPECT_EQ(offer().StartTime(), "2018-09-11 03:00:00") << "and only a campaign";
}

TEST_F(Purchases, TheShopAnswersAlsoIfItsFileIsDamaged) {
    const DataFolder folder;
    // Cut off in the second entry, so even the complete first one isn't reported as owned.
    Files::Write(folder.path / "phone_shop.json", "[{\"sku\": \"a\"}, {");
    NewObject("InAppBilling")->Add<InAppBilling>();
    const auto owned = OrvaneCommonIAB::AndroidIAB::getInventory();
    Frames(2);
    // The outer value tells that the answer has come, the inner list what is owned. An empty list
    // is an answer too.
    ASSERT_TRUE(owned->has_value());
    EXPECT_TRUE((*owned)->empty());
    EXPECT_TRUE(Purchase{}.getPayload().nonce.empty());
}

TEST_F(Purchases, ThatArePaidSlowlyArriveAlsoIfTheGameWasClosed) {
    const DataFolder folder;
    Files::Write(folder.path / "phone_shop.json", ToJson(Data::List{Write(BillingActivity::PurchaseInfo{.sku = SMALL_PRODUCT, .comesOn = "2018-09-03 06:01:00"})}));
    NewObject("InAppBilling")->Add<InAppBilling>();
    // Asks anew in each round, first before the payment arrives and then after it.
    for (const std::size_t count : {0, 1}) {
        const auto owned = OrvaneCommonIAB::AndroidIAB::getInventory();
        Frames(2);
        ASSERT_TRUE(owned->has_value());
        EXPECT_EQ((*owned)->size(), count);
        // 3840 frames, which at 60 a second are 64 seconds, enough to get past the minute.
        Frames(60 * 64);
    }
}

TEST_F(Purchases, AnswersOfTheShopComeOneAFrame) {
    NewObject("InAppBilling")->Add<InAppBilling>();
    std::string heard;
    // The thread is joined at once, so the three calls are waiting before the first frame and
    // nothing touches heard at the same time. Each frame then runs one of them, in the order they
    // came, and the fourth finds none left.
    std::jthread([&] { for (char c : {'a', 'b', 'c'}) InAppBilling::RunOnMainThread([&heard, c] { heard += c; }); }).join();
    for (auto so : {"a", "ab", "abc", "abc"}) {
        Frames(1);
        EXPECT_EQ(heard, so);
    }
    BillingActivity::Trouble.noPayments = true;
    EXPECT_FALSE(OrvaneCommonIAB::AndroidIAB::buyItem({}, "1"));
    // Trouble is shared, so it is reset for the tests that follow.
    BillingActivity::Trouble = {};
}

}    // namespace
