/*
 * Plays the counting of coins won. Open takes the data, resets the numbers and starts
 * mainControllProc, which adds the rows one after another and counts their values up. OnUpdate
 * runs beside it and derives the player's whole total from the reward number on display. They
 * share _busy, which mainControllProc holds to its end; Skip sets _skipRequest, which cuts the
 * counting and the pauses between rows short. Close is allowed only when _busy is free, and a
 * second Open only after Close.
 */
#include "client/store/coins/StoreCoinRewardObj.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/widgets/NumberPlate.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/sound/Sound.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using CSDEF::COIN_STORE::STORE_ID;

STORED(StoreCoinRewardObj, _root, _rectList, _normalItemBlueprint, _titleItemBlueprint, _list, _rewardListTitle, _rewardTotalNum, _allTotalNum, _rewardTotalIcon,
       _allTotalIcon, _titleBG, _frame, _frameNormal, _frameTournament)

namespace {

constexpr std::uint32_t MIN_LIST_HEIGHT = 260, MAX_LIST_HEIGHT = 800, DEFAULT_LIST_HEIGHT = 700;
constexpr int MAX_COINS = 99'999'999;
constexpr float START_DELAY = 0.2f, VALUE_CHANGE = 1, REVERB_ITEM = 0.2f, REVERB_ALL = 0.5f, SOUND_INTERVAL = 0.1f;    // seconds

}    // namespace

void StoreCoinRewardObj::OnCreated() {
    _root->SetActive(false);
    _normalItemBlueprint->SetActive(false);
    _titleItemBlueprint->SetActive(false);
}

void StoreCoinRewardObj::Open(DataParam data, Callback<> callbackOnBackKey) {
    if (_isOpened) throw std::logic_error("オープン中に再オープン要求がありました");
    Owner()->SetActive(true);
    _isOpened = true;
    _skipRequest = false;
    _callbackOnBackKey = std::move(callbackOnBackKey);
    _dataParam = std::move(data);
    // 0 becomes 700 first, then the clamp keeps the height within 260 to 800: 100 gives 260, 1000
    // gives 800.
    _rectList->Place().SetHeight(float(std::clamp(_dataParam.height ? _dataParam.height : DEFAULT_LIST_HEIGHT, MIN_LIST_HEIGHT, MAX_LIST_HEIGHT)));
    const bool isTournament = STORE_ID(_dataParam.storeId) == STORE_ID::TM;
    _frame->SetSprite(isTournament ? _frameTournament : _frameNormal);
    _titleBG->Owner()->SetActive(!isTournament);
    _rewardTotalNum->SetDispNum(0);
    _allTotalNum->SetDispNum(_dataParam.initTotalValue);
    for (auto row : _list->Content()->Children()) Destroy(row);
    Start(mainControllProc());
}

void StoreCoinRewardObj::Close() {
    if (IsBusy()) throw std::logic_error("ビジー中にクローズ要求が行われました");
    _isOpened = false;
    _root->SetActive(false);
    Owner()->SetActive(false);
}

void StoreCoinRewardObj::OnBackKeyRecieved() {
    if (!_isOpened) return;
    // A press during the counting only finishes it. A later one goes to the callback, as nothing
    // here closes the popup by itself.
    if (IsBusy()) Skip();
    else _callbackOnBackKey();
}

Routine StoreCoinRewardObj::mainControllProc() {
    const auto busy = _busy.Take();
    const auto& name = _dataParam.title;
    _rewardListTitle->SetText(name.empty() ? Qm::MasterData::CoinStore[_dataParam.storeId].StoreCoinName() : name);
    _iconSprite = co_await Qm::TextureLoader::StoreIconAgent::Load(_dataParam.storeId, true);
    Qm::ShowSprite(_rewardTotalIcon, _iconSprite);
    Qm::ShowSprite(_allTotalIcon, _iconSprite);
    // Shown only now, so that the title and icons are in place first.
    _root->SetActive(true);
    co_await Seconds(START_DELAY);
    for (auto& item : _dataParam.itemList) {
        if (item.type == ItemParam::Type::Title) addRow(*_titleItemBlueprint, item.text);
        else co_await countUp(item);
        co_await pause(REVERB_ITEM);
    }
    // Not cut short by a skip: OnUpdate works only while busy, and uses this time to bring the
    // whole total up to its final number.
    co_await Seconds(REVERB_ITEM + REVERB_ALL);
}

Ref<Object> StoreCoinRewardObj::addRow(const Object& blueprint, const std::string& text) {
    const auto row = Spawn(blueprint, _list->Content());
    row->SetActive(true);
    row->Find("Text")->Get<Text>()->SetText(text);
    return row;
}

Routine StoreCoinRewardObj::countUp(ItemParam item) {
    const auto row = addRow(*_normalItemBlueprint, item.text);
    Qm::ShowSprite(row->Find("Icon")->Get<Image>(), _iconSprite);
    const auto value = row->Find("Value")->Get<NumberPlate>();
    const float seconds = _skipRequest ? 0 : VALUE_CHANGE;
    // Built on the goal, not on the number on display: rows of 30 and 20 aim at 30 and then at 50.
    const int total = _rewardTotalNum->GoalNum() + item.value;
    value->SetDispNum(0);
    value->SetGoalNum(item.value, seconds);
    _rewardTotalNum->SetGoalNum(total, seconds);
    co_await Until([=, this] { return _skipRequest || !value->IsBusy(); });
    // The wait may have ended by a skip halfway, so both numbers are put at their goals here.
    value->Skip();
    _rewardTotalNum->Skip();
}

Routine StoreCoinRewardObj::pause(float seconds) {
    // _skipRequest stays set while the routine runs on, so one skip also ends the pauses after
    // later rows.
    co_await Until([this, end = World::Time() + seconds] { return _skipRequest || World::Time() >= end; });
}

// All that the player has follows what is counted, and the newest row stays in sight.
void StoreCoinRewardObj::OnUpdate() {
    if (!IsBusy()) return;
    _list->SetNormalizedPosition({0, 0});
    // With 99,999,990 coins before and 20 won, the sum stops at 99,999,999.
    const int total = std::min(_dataParam.initTotalValue + _rewardTotalNum->DispNum(), MAX_COINS);
    if (total == _allTotalNum->DispNum()) return;
    _allTotalNum->SetDispNum(total);
    // The number may change from frame to frame; the sound comes at most once in 0.1 seconds.
    if (World::Time() < _nextSound) return;
    _nextSound = World::Time() + SOUND_INTERVAL;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_CARD_GET);
}
