/*
 * Plays the phone's shop inside the game. Requests become jobs in a queue, which one worker thread
 * takes in order, and listeners are called on that thread. What is paid for but not yet consumed
 * lies in owned, which is written to a file after each purchase or consumption. Initialize reads
 * that file and has to come before the first purchase, whose save would otherwise overwrite what
 * was kept there. BuyItem opens the BillingWindow, whose answer decides which job follows.
 */
#include "client/platform/BillingActivity.h"

#include "client/framework/scene/ResidentManager.h"
#include "client/platform/BillingWindow.h"
#include "engine/data/Base64.h"
#include "engine/data/Json.h"
#include "engine/data/Secret.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/object/Log.h"
#include "engine/routine/Worker.h"
#include "engine/text/Format.h"

#include <deque>

namespace BillingActivity {

namespace {

constexpr char FILE_NAME[] = "phone_shop.json", PACKAGE[] = "jp.orvane.vmard";
// Prices are told in millionths: 160 yen are 160,000,000. It has 64 bits because 10000 yen already
// make 10,000,000,000, too much for 32.
constexpr std::int64_t MICROS = 1'000'000;
constexpr double SLOW_PAYMENT = 75;                // seconds: more than the game waits, and it may be closed meanwhile

// A sku that isn't in this table can't be bought: detailsOf leaves it out, and BuyItem then
// answers FAILED.
constexpr struct { const char* sku; int yen; const char* title; } PRODUCTS[] = {
    {"jp.orvane.vmard.pb.0020", 160, "プレミアムボール 20個"},    {"jp.orvane.vmard.pb.0085", 610, "プレミアムボール 85個"},
    {"jp.orvane.vmard.pb.0180", 1220, "プレミアムボール 180個"},  {"jp.orvane.vmard.pb.0250", 1220, "【限定】プレミアムボール 250個"},
    {"jp.orvane.vmard.pb.0740", 4900, "プレミアムボール 740個"},  {"jp.orvane.vmard.pb.1600", 10000, "プレミアムボール 1600個"},
    // What developers buy without a server
    {"jp.halvex.pomo.tier1", 120, "テスト商品 1"},                {"jp.halvex.pomo.tier4", 480, "テスト商品 4"},
    {"jp.halvex.pomo.tier8", 960, "テスト商品 8"},                {"jp.halvex.pomo.tier25", 3000, "テスト商品 25"},
    {"jp.halvex.pomo.tier41", 5020, "テスト商品 41"},             {"jp.halvex.pomo.tier56", 10000, "テスト商品 56"}};

// The answer follows the order of PRODUCTS, not that of the question, and a sku asked for twice
// comes once. Unknown ones are left out, so it may be shorter than the question or empty.
std::vector<SkuDetails> detailsOf(const std::vector<std::string>& skus) {
    std::vector<SkuDetails> found;
    for (auto& [sku, yen, title] : PRODUCTS)
        if (std::ranges::count(skus, sku)) found.push_back({sku, title, "ゲーム内で使えるボールです。", Format("¥{0:N0}", yen), yen * MICROS, "JPY"});
    return found;
}

// ---- The shop's own thread -----------------------------------------------------------------------------------------

std::deque<std::function<void()>> jobs;
std::vector<PurchaseInfo> owned;                   // only that thread touches it

void work(Worker& worker) {
    std::function<void()> job;
    // Tests and takes in one step: true means that job holds the next one. The job runs only after
    // RestUntil has returned, one at a time.
    const auto takeJob = [&job] {
        if (jobs.empty()) return false;
        job = std::move(jobs.front());
        jobs.pop_front();
        return true;
    };
    while (worker.RestUntil(takeJob)) job();
}

std::unique_ptr<Worker> thread;

// The thread has to go first, as it uses both jobs and owned. Jobs still left then are dropped
// without an answer.
[[maybe_unused]] const bool ended = World::At(Stage::END, [] {
    thread.reset();
    jobs.clear();
    owned.clear();
});

// The thread is made with the first job. The queue is changed within Change, since the thread may
// be looking at it.
void run(std::function<void()> job) {
    if (!thread) thread = std::make_unique<Worker>(work);
    thread->Change([&] { jobs.push_back(std::move(job)); });
}

// The shop answers also if its file can't be read or written. What is wrong there isn't told, as it could name what is in it.
bool tryFile(const std::function<void(const std::filesystem::path&)>& use) {
    try {
        // Without a data folder nothing is read or written, yet the answer is true: purchases then
        // last only until the game ends.
        if (!Files::DataFolder.empty()) use(Files::DataFolder / FILE_NAME);
        return true;
    } catch (const std::exception&) {
        LogAs(Severity::WARNING, std::string(FILE_NAME) + " can't be used");
        return false;
    }
}

bool save() {
    return tryFile([](auto& path) { Files::Write(path, ToJson(Write(owned))); });
}

// Nobody pays for what the shop can't keep for him. A real one signs with a key that only it has. Here servers still see whether
// somebody changed the text.
std::optional<PurchaseInfo> own(const std::string& sku, const std::string& payload, const std::string& date, const std::string& comesOn = "") {
    // Each purchase gets a token of its own, so two of the same sku can be told apart when one is
    // consumed.
    PurchaseInfo purchase{.sku = sku, .orderId = NewIdentifier(), .token = NewIdentifier(), .developerPayload = payload, .comesOn = comesOn};
    purchase.originalJson = ToJson(Data::Table{{"orderId", purchase.orderId}, {"packageName", PACKAGE}, {"productId", sku}, {"purchaseTime", date},
                                               {"purchaseState", 0}, {"developerPayload", payload}, {"purchaseToken", purchase.token}});
    // The digest is taken over this very text, so originalJson mustn't be changed or written anew
    // afterwards.
    purchase.signature = ToBase64(Digest(purchase.originalJson));
    // It's added before saving because save writes the whole list. If that fails it's taken out
    // again, and the buyer hears FAILED.
    owned.push_back(purchase);
    if (save()) return purchase;
    owned.pop_back();
    return std::nullopt;
}

Routine afterAWhile(std::function<void()> action) {
    co_await Seconds(SLOW_PAYMENT);
    action();
}

// Whose clock was set back needn't wait longer.
bool isOnItsWay(const PurchaseInfo& purchase, DateTime now) {
    // A text that can't be read as a time counts as now, so the rest is 0 and the purchase is
    // shown. A slow payment is hidden 60 seconds after it was made, with a rest of 15, and shown
    // from 75 on.
    const double rest = DateTime::TryParse(purchase.comesOn).value_or(now).SecondsSince(now);
    return rest > 0 && rest <= SLOW_PAYMENT;
}

}    // namespace

void Initialize(std::string, bool) {
    run([] {
        tryFile([](auto& path) {
            const auto file = Files::Read(path);
            if (!file) return;
            // Read into a list of its own first, so that a broken file leaves owned as it was.
            std::vector<PurchaseInfo> kept;
            Read(kept, ParseJson(*file));
            owned = std::move(kept);
        });
    });
}

bool CanMakePayment() { return !Trouble.noPayments; }

void GetItemDetails(std::vector<std::string> skus, std::function<void(Response, std::vector<SkuDetails>)> listener) {
    // Trouble is copied when the question is asked, so the job doesn't read it from the other
    // thread.
    run([skus = std::move(skus), listener = std::move(listener), isFailing = Trouble.noDetails] {
        if (isFailing) listener(Response::FAILED, {});
        else listener(Response::SUCCESS, detailsOf(skus));
    });
}

void GetInventory(std::function<void(Response, std::vector<PurchaseInfo>)> listener) {
    run([listener = std::move(listener), now = Clock::UtcNow()] {
        // Only this copy loses what is still on its way; owned has to keep it until it comes.
        auto there = owned;
        std::erase_if(there, [now](auto& each) { return isOnItsWay(each, now); });
        listener(Response::SUCCESS, std::move(there));
    });
}

void BuyItem(std::string sku, std::string developerPayload, std::function<void(Response, PurchaseInfo)> listener) {
    // Refusals take the way through the queue too, so the listener hears them on the shop's thread
    // like other answers.
    const auto refuse = [listener](Response why) { run([=] { listener(why, {}); }); };
    const auto products = detailsOf({sku});
    if (products.empty()) return refuse(Response::FAILED);
    BillingWindow::Open(products[0], [=](BillingWindow::Payment payment) {
        const DateTime now = Clock::UtcNow();
        const auto tell = [=](const std::optional<PurchaseInfo>& bought) { listener(bought ? Response::SUCCESS : Response::FAILED, bought.value_or(PurchaseInfo())); };
        const auto paySlowly = [=, slow = std::make_shared<std::optional<PurchaseInfo>>()] {
            // The purchase is kept at once, with the time it comes, so GetInventory can find it
            // later even if the game is closed meanwhile. The listener's job is queued after the
            // wait and therefore finds slow already filled by this one.
            run([=] { *slow = own(sku, developerPayload, now.ToText(), now.AddSeconds(SLOW_PAYMENT).ToText()); });
            // The wait can't run on the window, which is destroyed right after its answer.
            Qm::ResidentManager::Instance()->Start(afterAWhile([=] { run([=] { tell(*slow); }); }));
        };
        switch (payment) {
            case BillingWindow::Payment::CANCELED: return refuse(Response::CANCELED);
            case BillingWindow::Payment::REFUSED: return refuse(Response::FAILED);
            case BillingWindow::Payment::SLOW: return paySlowly();
            case BillingWindow::Payment::PAID: return run([=] { tell(own(sku, developerPayload, now.ToText())); });
        }
    });
}

void ConsumeItem(PurchaseInfo purchase, std::function<void(Response)> listener) {
    run([purchase = std::move(purchase), listener = std::move(listener), isFailing = Trouble.noConsuming] {
        // A token already consumed isn't found again: the count is 0, nothing is saved and the
        // answer is FAILED.
        const auto count = isFailing ? 0 : std::erase_if(owned, [&](auto& each) { return each.token == purchase.token; });
        if (count) save();
        listener(count ? Response::SUCCESS : Response::FAILED);
    });
}

}    // namespace BillingActivity
