// The show of a draw, without a draw: what the server would draw now, or whatever is chosen here.
#include "client/framework/scene/SceneNames.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/gacha/show/GachaConfig.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Profile.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/sound/Sound.h"
#include "client/tools/SignIn.h"
#include "client/tools/TestScreen.h"
#include "client/tools/debug/DebugCommands.h"
#include "client/workdata/nodes/Gacha.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/data/Random.h"
#include "engine/text/Format.h"
#include "engine/text/Number.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"

#include <set>

using namespace Qm;
using CSDEF::CARD::FOOT, CSDEF::REWARD::CATE;
using WorkData::Work;

// Two ways lead into the same show. OnClickDoGacha fills the shared LocalPlayData from a reply of
// the server, OnClickDoCustomGacha from the widgets by way of fill(), and both end in play().
class MorvikGachaController : public tools::TestScreen {
    COMPONENT(MorvikGachaController, TestScreen)

    Ref<Dropdown> _gachaDropdown, _kanbanDropdown, _voiceDropDown, _rewardCat1Dropdown, _rewardCat2Dropdown, _rewardCat3Dropdown;
    Ref<ToggleGroup> _gachaType;                       // "normal", "rtg" or another one, by the names of its toggles
    std::vector<Ref<Toggle>> _rarities;                // from 1 on; none: any
    Ref<Text> _cardNumText, _cardNameText, _message;
    Ref<InputField> _cardNameInputField, _rewardNumInputField, _unuseObjectIdsInputField, _ballIdsInputField;
    Ref<Toggle> _kiraToggle, _gradeToggle, _cardTermToggle, _cardGloryToggle, _itemDispToggle, _cardKiraToggle, _rarelityUpToggle;

    // Shared by both draws and by fillGachas, so a click does nothing while one of them still
    // runs.
    Counted _busy;

    void OnStart() override;
    Routine fillGachas();
    void UpdateRandomCardId(FOOT foot);
    void OnClickLeftLeg() { UpdateRandomCardId(FOOT::LEFT); }
    void OnClickRightLeg() { UpdateRandomCardId(FOOT::RIGHT); }
    void OnValueChangeCardNum(float value) { _cardNumText->SetText(std::to_string(std::lround(std::ceil(value)))); }
    Routine OnClickDoGacha();
    Routine OnClickDoCustomGacha();
    // Text that is no number counts as card 1. A number may still belong to no card, which is why
    // fill() looks it up in the table first.
    std::uint32_t playerCard() const { return ReadNumber<std::uint32_t>(_cardNameInputField->GetText()).value_or(1); }
    std::vector<std::uint32_t> pool() const;
    bool fill(GachaCommon::LocalPlayData& show);
    void play();
};

STORED(MorvikGachaController, _gachaDropdown, _kanbanDropdown, _voiceDropDown, _rewardCat1Dropdown, _rewardCat2Dropdown, _rewardCat3Dropdown, _gachaType, _rarities,
       _cardNumText, _cardNameText, _message, _cardNameInputField, _rewardNumInputField, _unuseObjectIdsInputField, _ballIdsInputField, _kiraToggle, _gradeToggle,
       _cardTermToggle, _cardGloryToggle, _itemDispToggle, _cardKiraToggle, _rarelityUpToggle)
HANDLERS(MorvikGachaController, OnClickLeftLeg, OnClickRightLeg, OnValueChangeCardNum, OnClickDoGacha, OnClickDoCustomGacha)

namespace {

constexpr char SCENE[] = "MorvikGacha";

// An empty list gives an empty caption, since its value would then point at no option.
std::string captionOf(Ref<Dropdown> list) { return list->Options().empty() ? "" : list->Options().at(std::size_t(list->Value())); }

// None if one of them is no number.
std::optional<std::vector<std::uint32_t>> readNumbers(const std::string& text) {
    // Cuts at single spaces: "5 4" is read at 0 and at 2, then at becomes 4, past the size of 3,
    // and the loop ends. Even an empty text takes one pass, so a list that is returned has at
    // least one number; fill() relies on that when it takes the front.
    std::vector<std::uint32_t> numbers;
    for (std::size_t at = 0; at <= text.size();) {
        const auto end = std::min(text.find(' ', at), text.size());
        const auto number = ReadNumber<std::uint32_t>(text.substr(at, end - at));
        if (!number) return std::nullopt;
        numbers.push_back(*number);
        at = end + 1;
    }
    return numbers;
}

// From 0 to 99, so that percent() < 10 holds for ten values of a hundred.
int percent() { return Random::Shared().Next(0, 100); }

}    // namespace

void MorvikGachaController::OnStart() {
    Start(fillGachas());
    std::vector<std::string> categories, voices, numbers;
    // A set, because several gachas can share a billboard and it should be listed once.
    std::set<std::string> billboards;
    for (const auto gacha : MasterData::Gacha) billboards.emplace(gacha.BillboardTex());
    // The options are the digits themselves, so the position of the chosen one is also its number,
    // and fill() can use Value() without reading the caption.
    for (int number = 0; number < 10; ++number) numbers.push_back(std::to_string(number));
    for (auto& [name, value] : MembersOf<CATE>()) categories.emplace_back(name);
    for (const auto voice : MasterData::SoundVoiceAnnouncer) voices.push_back(Format("{0}_{1}", voice.Announcer(), voice.Variant()));
    for (auto& [list, options] : {std::pair(_rewardCat1Dropdown, categories), {_rewardCat2Dropdown, numbers}, {_rewardCat3Dropdown, numbers},
                                  {_kanbanDropdown, std::vector(billboards.begin(), billboards.end())}, {_voiceDropDown, voices}}) {
        list->ClearOptions();
        list->AddOptions(options);
    }
    _ballIdsInputField->SetText("5 4 3 2 1");
    _rewardNumInputField->SetText("1");
    UpdateRandomCardId(FOOT::RIGHT);
}

// Those that the player can draw from.
Routine MorvikGachaController::fillGachas() {
    // Held through the sign-in too: until the list is filled, neither draw can be started.
    const auto busy = _busy.Take();
    _gachaDropdown->ClearOptions();
    if (!co_await tools::EnsureSignedIn()) co_return;
    std::vector<std::string> gachas;
    for (const auto gacha : MasterData::Gacha)
        if (Work::Mode().Gacha().Gachas()[std::uint64_t(gacha.Id())].Exists()) gachas.emplace_back(gacha.GachaName());
    _gachaDropdown->AddOptions(gachas);
}

void MorvikGachaController::UpdateRandomCardId(FOOT foot) {
    std::vector<std::int32_t> cards;
    // The foot narrows only this random pick. If no card fits, both the typed id and the name stay
    // as they were.
    for (const auto card : MasterData::Card) if (card.StrongerLegId() == foot) cards.push_back(card.Id());
    if (cards.empty()) return;
    _cardNameInputField->SetText(std::to_string(cards[std::size_t(Random::Shared().Next(0, int(cards.size())))]));
    _cardNameText->SetText(std::string(MasterData::Card[playerCard()].CardFullName()));
}

void MorvikGachaController::play() {
    // Set here and not earlier, because fill() clears the same data.
    GachaCommon::GetLocalPlayData().sceneResultAfter = SCENE;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kGachaPlay3d);
}

// ---- A draw of the server's ----------------------------------------------------------------------------------------

Routine MorvikGachaController::OnClickDoGacha() {
    if (!_busy.IsFree()) co_return;
    const auto busy = _busy.Take();
    // The list holds names only, so the row is looked up again by its name; of two gachas with the
    // same name the first one is drawn. Without a match no request goes out.
    const auto gacha = std::ranges::find_if(MasterData::Gacha, [name = captionOf(_gachaDropdown)](auto row) { return row.GachaName() == name; });
    if (gacha == MasterData::Gacha.end()) co_return;
    const Net::CommandResult reply = co_await Net::Request(Net::DebugDrxs2::Gacha::DoDebugGacha{.GachaId = std::uint32_t((*gacha).Id())});
    if (reply.HasError) co_return;
    // Only after a good reply, so that a refused draw leaves the music and the play data alone.
    SoundManager::StopBgm();
    co_await GachaCommon::SetupLocalData(Work::Result().Mode().Gacha().DoGacha().GachaDisp());
    auto& show = GachaCommon::GetLocalPlayData();
    // Looks for the ball one id below the drawn one, 3 for a 4 for example. If the flow has no
    // such ball, the shot stays as the server gave it, even with the toggle on.
    const auto lower = std::ranges::find(show.flowBallList, show.shootBallId - 1, &GachaCommon::FlowBallElm::ballId);
    if (_rarelityUpToggle->IsOn() && lower != show.flowBallList.end()) show.shootBallId = lower->ballId;    // it promises less than it brings
    play();
}

// ---- One that is chosen here ---------------------------------------------------------------------------------------

Routine MorvikGachaController::OnClickDoCustomGacha() {
    if (!_busy.IsFree()) co_return;
    const auto busy = _busy.Take();
    // Has to be done before fill(), which reads the card limit for the wide sekiban from the
    // config.
    co_await GachaCommon::LoadConfig();
    auto& show = GachaCommon::GetLocalPlayData();
    if (fill(show)) play();
}

// Cards that may come.
std::vector<std::uint32_t> MorvikGachaController::pool() const {
    // Taken once, so that all cards are measured against the same moment.
    const auto now = HxTime::GetNowJST();
    const bool isAny = std::ranges::none_of(_rarities, [](auto& toggle) { return toggle->IsOn(); });
    std::vector<std::uint32_t> cards;
    for (const auto card : MasterData::Card) {
        const auto rarity = card.CardRarityId();
        // Rarity 1 belongs to toggle 0. The range is tested before the index is used, so a rarity
        // of 0 or one beyond the last toggle is left out, unless no toggle is on and any will do.
        if (!isAny && (rarity < 1 || rarity > _rarities.size() || !_rarities[rarity - 1]->IsOn())) continue;
        if (_cardGloryToggle->IsOn() && !card.IsGlory()) continue;
        // Both ends belong to the term: a card is kept at the very moment it starts or ends.
        if (_cardTermToggle->IsOn() && (now < card.EmissionStartDt() || card.EmissionEndDt() < now)) continue;
        cards.push_back(std::uint32_t(card.Id()));
    }
    return cards;
}

// False if something that was typed can't be, or there is no such card.
bool MorvikGachaController::fill(GachaCommon::LocalPlayData& show) {
    constexpr int SHINING = 10, NEW = 80;              // of a hundred
    constexpr std::uint32_t ALL = 1'000'000;
    const auto cards = pool();
    const auto balls = readNumbers(_ballIdsInputField->GetText());
    // An empty field means that no object is left out and is no mistake, so it never reaches
    // readNumbers.
    const auto unused = _unuseObjectIdsInputField->GetText().empty() ? std::vector<std::uint32_t>() : readNumbers(_unuseObjectIdsInputField->GetText());
    // The position in the list serves as the value of CATE. This fits the chosen name only while
    // the members are listed by value, from 0 and without gaps. Position 0 adds no reward.
    const auto category = std::uint32_t(_rewardCat1Dropdown->Value());
    const auto number = ReadNumber<std::uint32_t>(_rewardNumInputField->GetText());
    // A missing card is reported before a bad number, and the reward's number matters only if a
    // category is chosen.
    _message->SetText(cards.empty() || !MasterData::Card.Exists(playerCard()) ? "対象のカードがありません" : !balls || !unused || (category && !number) ? "数値を入力してください" : "");
    // The label doubles as the outcome of the checks. Nothing in show has been touched up to here,
    // so a refused input leaves the former data whole.
    if (!_message->GetText().empty()) return false;

    // Read back from the label, where the slider's value stands rounded up: 2.3 counts as 3 cards.
    const auto count = ReadNumber<std::size_t>(_cardNumText->GetText()).value_or(1);
    // No toggle may be on; the empty name then counts as a type that is neither "normal" nor
    // "rtg".
    const std::string type = _gachaType->FirstOn() ? _gachaType->FirstOn()->Owner()->Name() : "";
    show.Clear();
    show.VoiceVariant = captionOf(_voiceDropDown);
    show.billboardName = captionOf(_kanbanDropdown);
    show.playerModelCardId = playerCard();
    show.rewardType = GachaCommon::RewardType::CardOnly;
    // For "normal" one card gives 1 and ten cards give 2; the other types have 0.
    show.gachaId = type != "normal" ? 0 : count < 2 ? 1 : 2;
    // The takes called "normal" are for the types that are neither "normal" nor "rtg"; the type
    // "normal" itself gets "banana" for one card and "bure" for more.
    show.gachaSceneTakesName = type == "normal" ? count < 2 ? "banana" : "bure" : type == "rtg" ? "rising" : "normal";
    show.shootIsKira = _kiraToggle->IsOn();
    show.IsHighGradeEffect = _gradeToggle->IsOn();
    while (show.rewardItemList.size() < count) {
        auto& item = show.rewardItemList.emplace_back();
        // Picked anew for each place, so the same card can come more than once.
        item.cardId = cards[std::size_t(Random::Shared().Next(0, int(cards.size())))];
        item.isKira = _cardKiraToggle->IsOn() || percent() < SHINING;
        item.isNew = percent() < NEW;
    }
    if (category) {
        // Only the RewardElm part of the new item is assigned; its card fields keep their
        // defaults. It comes after the loop, which counts items and would otherwise draw one card
        // less.
        auto& reward = static_cast<GachaCommon::RewardElm&>(show.rewardItemList.emplace_back());
        reward = {CATE(category), std::uint32_t(_rewardCat2Dropdown->Value()), std::uint32_t(_rewardCat3Dropdown->Value()), *number};
    }
    show.debugUnuseObjectId.assign(unused->begin(), unused->end());
    // The balls get equal shares of a million, cut to whole numbers: 200000 each for five, 333333
    // each for three, which leaves 1 over.
    for (const auto ball : *balls) show.flowBallList.push_back({ball, std::uint32_t(float(ALL) / float(balls->size()))});
    // The first ball typed is the one that is shot, 5 with the text from OnStart.
    show.shootBallId = balls->front();
    WorkData::WorkTree uniform{{{"UniformId", 1}, {"SocksUniformId", 1}, {"MainColorId", 1}, {"SubColorId", 1}}};
    show.uniformWork = {WorkData::WorkNode(std::make_shared<const WorkData::WorkTree>(std::move(uniform)))};
    show.isItemDisp = _itemDispToggle->IsOn();
    // Follows the player's card, not the drawn ones. The checks above have made sure that its row
    // exists.
    show.isMirror = MasterData::Card[show.playerModelCardId].StrongerLegId() == FOOT::LEFT;
    // The extra reward counts as well: ten cards and a reward are compared as 11.
    show.useWideSekiban = GachaCommon::GetConfig().WideSekibanCardNum <= float(show.rewardItemList.size());
    return true;
}
