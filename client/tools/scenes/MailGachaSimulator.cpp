// Counts what draws out of the present box bring. A test user gets one after the other, opens all that is in his box, and sells
// the cards again. Two files beside the player's own say how often each rarity came, and which cards.
#include "client/framework/scene/SceneNames.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/User.h"
#include "client/tools/PagedScreen.h"
#include "client/tools/debug/DebugCommands.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/device/Files.h"
#include "engine/text/Format.h"
#include "engine/ui/InputField.h"

using namespace Qm;
using WorkData::Work;

class MailGachaSimulatorController : public tools::TestScreen {
    COMPONENT(MailGachaSimulatorController, TestScreen)

    Ref<InputField> _userIdInput, _lotteryIdInput, _loopCountInput;
    Ref<Text> _exportPathLabel, _counterLabel;
    Ref<Object> _startPanel, _suspendPanel;            // the second one in place of the first during a run

    struct CardData { std::uint64_t UserCardId = 0; std::uint32_t CardId = 0; };

    bool _isSignIn = false, _isSuspend = false;
    Counted _busy;

    void OnStart() override { _exportPathLabel->SetText(folder().string()); }
    Routine OnClickSignIn();
    Routine OnClickStart();
    void OnClickSuspend() { _isSuspend = true; }
    void OnClickBack() override { leave(SceneNames::kInitial); }       // the test user is signed out
    void showRun(bool isRunning);
    Answer<bool> draw(std::int32_t lottery, std::shared_ptr<std::vector<CardData>> drawn);
    static void write(const std::vector<CardData>& drawn);
    static std::filesystem::path folder() { return Files::DataFolder / "MailSimulator"; }
};

STORED(MailGachaSimulatorController, _userIdInput, _lotteryIdInput, _loopCountInput, _exportPathLabel, _counterLabel, _startPanel, _suspendPanel)
HANDLERS(MailGachaSimulatorController, OnClickSignIn, OnClickStart, OnClickSuspend)

Routine MailGachaSimulatorController::OnClickSignIn() {
    if (!_busy.IsFree()) co_return;
    const auto busy = _busy.Take();
    const Net::CommandResult reply = co_await Net::Request(Net::DebugDrxs2::Account::SuperSignIn{.user_id = tools::TakeNumber(_userIdInput, 0)});
    _isSignIn = !reply.HasError;
    _counterLabel->SetText(_isSignIn ? "サインインしました" : "サインインできません");
}

// Without him the developer's own presents would be opened, and the cards sold.
Routine MailGachaSimulatorController::OnClickStart() {
    if (!_busy.IsFree() || !_isSignIn) co_return;
    const auto busy = _busy.Take();
    const auto lottery = tools::TakeNumber(_lotteryIdInput, 0), count = tools::TakeNumber(_loopCountInput, 0);
    const auto drawn = std::make_shared<std::vector<CardData>>();
    _isSuspend = false;
    showRun(true);
    for (std::int32_t i = 0; i < count && !_isSuspend; ++i) {
        _counterLabel->SetText(Format("{0} / {1}", i, count));
        if (!co_await draw(lottery, drawn)) break;
        _counterLabel->SetText(Format("{0} / {1}", i + 1, count));
    }
    showRun(false);
    write(*drawn);
}

void MailGachaSimulatorController::showRun(bool isRunning) {
    _startPanel->SetActive(!isRunning);
    _suspendPanel->SetActive(isRunning);
}

namespace {

// Without the mask, which would lie over the button that ends the run.
Answer<bool> succeeds(Net::RequestData request) { co_return !(co_await Net::RequestInTurn(std::move(request), false)).HasError; }

}    // namespace

// False if the server has refused something: then it's over.
Answer<bool> MailGachaSimulatorController::draw(std::int32_t lottery, std::shared_ptr<std::vector<CardData>> drawn) {
    using CSDEF::REWARD::CATE;
    const Net::DebugDrxs2::User::AddMail present{.RewardCat1Id = std::int32_t(CATE::CARD_LOTTERY), .RewardCat2Id = lottery, .RewardNum = 1};
    if (!co_await succeeds(present)) co_return false;
    if (!co_await succeeds(Net::Mode::Home::GetHomeData())) co_return false;
    const std::vector<std::uint64_t> mails = Work::User().Mails().GetKeys();
    for (const auto mail : mails) {
        if (!co_await succeeds(Net::User::OpenMail{.UserMailId = mail})) co_return false;
        Net::Mode::Card::SellCards sale;
        for (const auto result : Work::Result().User().OpenMail().GachaDisp().GachaResults()) {
            const auto id = result.UserCardId() ? result.UserCardId() : result.Card().UserCardId();
            sale.UserCardIds.push_back(id);
            drawn->push_back({id, Work::User().Cards()[id].CardId()});
        }
        if (!sale.UserCardIds.empty() && !co_await succeeds(sale)) co_return false;
    }
    co_return true;
}

void MailGachaSimulatorController::write(const std::vector<CardData>& drawn) {
    std::vector<std::pair<std::uint32_t, int>> rarities;    // in the order in which they came
    std::string cards, counts;
    for (auto& card : drawn) {
        const auto rarity = MasterData::Card[card.CardId].CardRarityId();
        const auto known = std::ranges::find(rarities, rarity, &std::pair<std::uint32_t, int>::first);
        if (known == rarities.end()) rarities.emplace_back(rarity, 1);
        else ++known->second;
        cards += Format("{0}\n", card.CardId);
    }
    for (auto& [rarity, count] : rarities) counts += Format("★{0},{1}\n\n", rarity, count);
    std::filesystem::create_directories(folder());
    Files::Write(folder() / "rarity.txt", counts);
    Files::Write(folder() / "cardIds.txt", cards);
}
