/*
 * Shows the game's log in a window inside the game, with controls for time, layout and grants to
 * the player. In a development build OnCreated puts LogCallbackHandler in the place of
 * engine::Log, and OnDestroyed puts the former function back. The handler only collects lines in
 * _heard; OnUpdate later moves them into nodes, which are used over again in a ring of logMax.
 * Grants read their input field where there is one and go to the server through grant().
 */
#include "client/tools/debug/LogCallback.h"

#include "client/framework/ui/CanvasSetupManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/net/Net.h"
#include "client/platform/Platform.h"
#include "client/platform/SNSLink.h"
#include "client/storage/ConfigManager.h"
#include "client/tools/debug/DebugCommands.h"
#include "client/tools/debug/LogCategory.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Random.h"
#include "engine/text/Format.h"
#include "engine/text/Number.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"

#include <thread>

using namespace Qm;
namespace Debug = Qm::Net::DebugDrxs2::User;

STORED(LogCallback, DebugView, Content, Node, DebugButton, ImageBg, _pauseLabel, InputPlayer, InputCoin, InputExp, InputPb, defaultPlayer,
       defaultCoin, defaultExp, defaultPb)
HANDLERS(LogCallback, logClear, bgChange, OnClickDebug, OnClickClose, OnClickAdd, OnClickGp, OnClickCoin, OnClickExp, OnClickPb,
         OnClickExpand, OnClickBarColor, OnClickPause, OnClickTimeScale, OnClickCopyADID, OnClickCopyIDFA)
STORED(LogNode, _text, _ground)
HANDLERS(LogNode, OnClickNode)

namespace {

constexpr float nodeHeight = 50;                       // of a closed line
constexpr float CLOSED_ALPHA = 0.8f, CLOSED_GROUND_ALPHA = 0.5f, BG_ALPHA = 0.5f;

// Show uses the number of the severity as the index, so the order must follow that enum and each
// of its values needs an entry.
constexpr Color colors[] = {{1, 0, 0}, {1, 0.5f, 0}, {1, 1, 0}, {1, 1, 1}, {1, 0, 0}};    // by severity

LogCallback* listener = nullptr;
std::thread::id mainThread;
void (*before)(std::string_view) = nullptr;            // who heard the log until now, and goes on to

// An empty field means the usual value. Text that can't be read throws, and as callers ask for the
// amount before they start a grant, nothing is sent then. T comes from the usual value and sets
// the range that is accepted.
template <class T>
T amount(Ref<InputField> field, T usual) {
    const std::string& text = field->GetText();
    if (text.empty()) return usual;
    if (const auto number = ReadNumber<T>(text)) return *number;
    throw std::invalid_argument(text + " is no amount");
}

// Puts the usual value in the field's hint, so one sees what an empty field stands for.
void showUsual(Ref<InputField> field, auto value) { field->Owner()->FindBelow("Hint")->Get<Text>()->SetText(std::to_string(value)); }

}    // namespace

// ---- The log -------------------------------------------------------------------------------------------------------

void LogCallback::OnCreated() {
    // In other builds the button's owner is hidden and nothing is hooked. The listener stays null,
    // by which OnDestroyed knows that it has nothing to put back.
    if (!Device::IsDevelopmentBuild) return DebugButton->Owner()->SetActive(false);
    listener = this;
    mainThread = std::this_thread::get_id();
    before = std::exchange(engine::Log, LogCallbackHandler);
    showUsual(InputPlayer, defaultPlayer);
    showUsual(InputCoin, defaultCoin);
    showUsual(InputExp, defaultExp);
    showUsual(InputPb, defaultPb);
}

void LogCallback::OnDestroyed() {
    // Cleared first, so that the handler collects no more lines for an object that is going away.
    if (std::exchange(listener, nullptr)) engine::Log = before;
}

// Whatever is at work may log, so the line is shown later.
void LogCallback::LogCallbackHandler(std::string_view line) {
    // Passed on before any test, so the former log gets lines of other threads and of categories
    // that are off too.
    before(line);
    // _heard has no lock, so only the main thread may add to it.
    if (std::this_thread::get_id() != mainThread || !listener) return;
    std::string text = std::string(line) + "\n" + AtWork::Place();
    if (!LogCategory::Tells(text)) return;
    auto& heard = listener->_heard;
    // There are at most logMax nodes, so an older waiting line would be overwritten before anyone
    // saw it.
    if (heard.size() == logMax) heard.pop_front();
    heard.push_back({std::move(text), LoggedSeverity()});
}

void LogCallback::OnUpdate() {
    if (_heard.empty()) return;
    // The lines are moved out first. One that is logged while nodes are made lands in the emptied
    // _heard and is shown at the next update, without changing what this loop walks through.
    for (auto& line : std::exchange(_heard, {})) add(line);
    Start(autoScroll());
}

void LogCallback::add(const Line& line) {
    // After logMax lines the index returns to 0, and the node used longest ago takes the next
    // line.
    index %= logMax;
    // True only while the ring is still filling; afterwards the nodes are reused.
    if (nodeList.size() == index) {
        nodeList.push_back(Spawn(*Node->Owner(), Content)->Get<LogNode>());
        nodeList.back()->Owner()->SetName("node" + std::to_string(index));
    }
    const auto node = nodeList[index++];
    node->Owner()->SetActive(true);
    // A reused node still stands where its old line was, so it is moved behind the others.
    node->Owner()->SetAsLast();
    node->Show(line.text, line.severity);
}

Routine LogCallback::autoScroll() {
    co_await EndOfFrame;
    const auto view = Content->GetAbove<ScrollView>();
    // Once a line has been opened, new ones no longer scroll it away. This lasts until the window
    // is opened again.
    if (!LogNode::showDetail && view->Hidden().y > 0) view->SetNormalizedPosition({});
}

void LogCallback::logClear() {
    // The nodes are kept and the index isn't reset; add() switches each on again when its turn
    // comes.
    for (auto node : nodeList) node->Owner()->SetActive(false);
}

void LogNode::Show(const std::string& text, Severity severity) {
    _all = text;
    _color = colors[std::size_t(severity)];
    // A reused node may have been left open by its former line.
    _isOpen = false;
    show();
}

void LogNode::OnClickNode() {
    _isOpen = !_isOpen;
    // Stays true when the line is closed again; only OnClickDebug resets it.
    showDetail = showDetail || _isOpen;
    show();
}

void LogNode::show() {
    const auto firstBreak = _all.find('\n');
    // Finds the end of the second line. In "a\nb\nc" the first break is at 1 and the next at 3, so
    // substr(0, 3) gives "a\nb". With fewer breaks the result is npos, and the whole text is
    // shown.
    const auto shown = _isOpen || firstBreak == _all.npos ? _all.npos : _all.find('\n', firstBreak + 1);    // a closed one has room for two
    _text->SetText(_all.substr(0, shown));
    _text->SetWraps(_isOpen);
    _text->SetColor(_color.WithAlpha(_isOpen ? 1 : CLOSED_ALPHA));
    _ground->SetColor(_ground->GetColor().WithAlpha(_isOpen ? 1 : CLOSED_GROUND_ALPHA));
    // Must follow SetText and SetWraps, as the preferred height depends on both. A text 120 high
    // makes an open node of 170.
    Owner()->Get<LayoutElement>()->SetMinHeight(nodeHeight + (_isOpen ? _text->PreferredHeight() : 0));
}

// ---- The window ----------------------------------------------------------------------------------------------------

void LogCallback::OnClickDebug() {
    if (!DebugView->IsOn()) LogNode::showDetail = false;
    DebugView->SetActive(!DebugView->IsOn());
    Start(autoScroll());
}

void LogCallback::OnClickClose() { DebugView->SetActive(false); }

void LogCallback::bgChange() {
    const Color color = ImageBg->GetColor();
    // An alpha of exactly 1 becomes half; whatever else it is becomes 1.
    ImageBg->SetColor(color.WithAlpha(color.a == 1 ? BG_ALPHA : 1));
}

void LogCallback::OnClickExpand(bool on) { CanvasSetupManager::SetExpand(on); }
void LogCallback::OnClickBarColor() { CanvasSetupManager::ChangeBarColor(); }

void LogCallback::OnClickPause() {
    // Read from the world and not from a flag, so a stop made elsewhere counts as a pause too.
    const bool isPaused = World::TimeScale() == 0;
    if (!isPaused) timeScaleOnPause = World::TimeScale();
    // Paused at 2, the game goes on at 2. If it stood still before this button ever stored a
    // speed, it goes on at 1.
    World::SetTimeScale(!isPaused ? 0 : timeScaleOnPause > 0 ? timeScaleOnPause : 1);
    // isPaused is the state before the press, so the label names what the next press will do.
    _pauseLabel->SetText(isPaused ? "PAUSE" : "PLAY");
}

void LogCallback::OnClickTimeScale(float scale) { World::SetTimeScale(scale); }

Routine LogCallback::OnClickCopyADID() { SNSLink::CopyClipboard(co_await AdManager::GetPlatformAdId()); }

void LogCallback::OnClickCopyIDFA() { SNSLink::CopyClipboard(AdManager::GetIdfa()); }

// ---- Grants --------------------------------------------------------------------------------------------------------

Routine LogCallback::grant(Net::RequestData request, std::string told) {
    // Without a user id there is nobody to grant to, and no request is made.
    if (!WorkData::Work::User().UserId()) co_return;
    const Net::CommandResult reply = co_await Net::Request(std::move(request));
    // The message appears only after a reply without an error; an empty one means that success
    // isn't told.
    if (!reply.HasError && !told.empty()) LogAs(Severity::WARNING, told);
}

void LogCallback::OnClickAdd() {
    const auto card = amount(InputPlayer, defaultPlayer);
    // The rate counts in thousandths: 250 makes about one card in four a kira card.
    const bool isKira = Random::Shared().Next(0, 1000) < ConfigManager::Dev().AddCardKiraRate;
    // A number that the master data doesn't know is dropped here without a request.
    if (MasterData::Card.Exists(card)) Start(grant(Debug::AddCard{.CardId = std::int32_t(card), .IsKira = isKira}, ""));
}

void LogCallback::OnClickGp() { Start(grant(Debug::HealGpFull{}, "")); }

void LogCallback::OnClickCoin() {
    // Read once, so that the command and the message name the same amount.
    const auto value = amount(InputCoin, defaultCoin);
    Start(grant(Debug::AddMoney{.AddValue = value}, Format("[AddMoney] {0} 追加しました↓\nページ更新して確認してください", value)));
}

void LogCallback::OnClickExp() { Start(grant(Debug::AddExp{.AddValue = amount(InputExp, defaultExp)}, "")); }

void LogCallback::OnClickPb() {
    const auto value = amount(InputPb, defaultPb);
    Start(grant(Debug::AddPb{.AddValue = value}, Format("[AddPb] {0} 追加しました", value)));
}
