/*
 * Holds the helpers that event screens share. Days turns a moment into a phase and a phase into a
 * text with the time left, and IsOnOrLeave uses such a phase to let the player stay or to send him
 * to another scene. The two lookups for points find the next reward and what is missing to it. The
 * routines at the end show rewards one dialog at a time and fill decks one request at a time, so
 * each step waits until the one before is done.
 */
#include "client/common/events/EventCommon.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/deck/AutoFormation.h"
#include "client/deck/DeckRules.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/util/Texts.h"
#include "client/master/MasterData.h"
#include "client/master/RewardGroups.h"
#include "client/master/tables/Gacha.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/sound/Sound.h"
#include "client/workdata/ExDeckWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/LayoutElement.h"

namespace EventCommon {

using CSDEF::MATCH::RESULT;
using Qm::DialogManager;
using Qm::TextResources::GetText;
using Qm::WorkData::WorkUtil::GetDispStr;

// The limits are tested in ascending order, and each belongs to the phase it closes. With start
// 10, matchEnd 20, end 25 and rewardEnd 30, moment 20 is still Event, 21 and 25 are Aggregate, 26
// is Reward, and 9 or 31 give None.
State Days::At(DateTime time) const {
    if (time < start) return State::None;
    return time <= matchEnd ? State::Event : time <= end ? State::Aggregate : time <= rewardEnd ? State::Reward : State::None;
}

State Days::Now() const { return At(Qm::HxTime::GetNowJST()); }

// Counts down to the end of the phase that is passed in, not of the one that is on now. The three
// text ids go in the order minutes, hours, days.
std::string Days::GetLimitText(State state) const {
    const auto tell = [](DateTime end, const char* minutes, const char* hours, const char* days) {
        return Qm::Util::GetRestTimeString(Qm::HxTime::GetNowJST(), end, {GetText(minutes), GetText(hours), GetText(days)});
    };
    switch (state) {
        case State::Event: return tell(matchEnd, "TXT_AC__00020", "TXT_AC__00019", "TXT_AC__00018");
        case State::Aggregate: return tell(end, "TXT_JD__00046", "TXT_JD__00047", "TXT_JD__00048");
        case State::Reward: return tell(rewardEnd, "TXT_AC__00023", "TXT_AC__00022", "TXT_AC__00021");
        default: return "";
    }
}

// Only Event gives true; the phases for counting and rewards lead away as well. The scene is
// requested after the dialog is done, and the false that follows tells the caller to stop.
Answer<bool> IsOnOrLeave(State state, std::string titleId, std::string messageId, Qm::SceneManager::Action action, std::string scene, MessageDialog::Option option) {
    if (state == State::Event) co_return true;
    co_await DialogManager::Instance()->Tell(titleId, messageId, option);
    Qm::SceneManager::Instance()->RequestScene(action, scene);
    co_return false;
}

Routine TellItIsOver() { return DialogManager::Instance()->Tell("TXT_JD__00026", "TXT_JD__00028", MessageDialog::Option::SpacedLeft()); }

// Any result other than a win or a defeat is the same for both sides and comes back unchanged.
RESULT GetReverseMatchResult(RESULT srcResult) {
    return srcResult == RESULT::WIN ? RESULT::LOSE : srcResult == RESULT::LOSE ? RESULT::WIN : srcResult;
}

NextReward GetNextPointRewardData(std::uint32_t rewardGroupId, std::uint64_t havePoint) {
    const auto next = Qm::RewardGroups::NextForPoints(rewardGroupId, havePoint);
    // A RewardId of 0 means that nothing is left to reach; the result then has no reward and a
    // rest of 0.
    if (!next.RewardId) return {};
    return {RewardData::Of(Qm::MasterData::Reward[next.RewardId]), next.RestPoint};
}

NextReward GetNextPlainPointRewardData(std::uint32_t rewardGroupId, std::uint32_t havePoint) {
    // Takes the first entry that starts above the points, so it relies on ByStart going upwards.
    // With starts 100, 200 and 300, a player with 200 points gets the reward at 300 and a rest of
    // 100. The strict comparison also keeps the unsigned subtraction from wrapping.
    for (auto& reward : Qm::RewardGroups::ByStart(rewardGroupId))
        if (reward.RewardRangeStart() > havePoint) return {RewardData::Of(reward), reward.RewardRangeStart() - havePoint};
    return {};
}

namespace {

constexpr double SOUND_DELAY = 0.2;

// What the dialog shows below one another: what happened, the reward, and where it went.
std::vector<Ref<Object>> rowsOf(const std::string& message, std::shared_ptr<Sprite> icon, const std::string& name,
                                const std::string& whereTo) {
    using MessageDialog::CreateAddItem;
    constexpr std::uint32_t ABOVE_ICON = 30, BELOW_NAME = 30;
    constexpr float ICON_HEIGHT = 140;
    // The picture is made ahead of the list because its height has to be set first, both as the
    // layout's minimum and on the object itself. The order in the list below is the order on
    // screen.
    const auto picture = CreateAddItem(std::move(icon));
    picture->Get<LayoutElement>()->SetMinHeight(ICON_HEIGHT);
    picture->Place().SetHeight(ICON_HEIGHT);
    return {CreateAddItem(message, Alignment::MIDDLE_LEFT, true),
            CreateAddItem(ABOVE_ICON),
            picture,
            CreateAddItem(name, Alignment::MIDDLE_CENTER, false),
            CreateAddItem(BELOW_NAME),
            CreateAddItem(whereTo, Alignment::MIDDLE_LEFT, true)};
}

}    // namespace

// Each reward gets its own dialog, and the title and message of its pop-up are repeated there:
// pop-ups with three rewards and one reward make four dialogs. An empty message text is replaced
// by the usual one, separately for mail and direct rewards.
Routine ShowRewardPopupsProc(Qm::WorkData::WorkNodeDic<Qm::WorkData::Result::Common::RewardPopupWork> resPopups,
                             std::string msgDirect, std::string msgMail) {
    constexpr int HEIGHT = 650;
    if (msgDirect.empty()) msgDirect = GetText("TXT_JD__00031");
    if (msgMail.empty()) msgMail = GetText("TXT_JD__00032");
    const auto popups = DeepCopy(resPopups);           // other replies may come meanwhile
    for (auto popup : popups) {
        for (auto work : popup.Rewards()) {
            const auto reward = RewardData::Of(work);
            // Loaded before the dialog is made, so that the picture is there when it opens.
            auto icon = co_await Qm::TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3);
            DialogManager::Instance()->ShowDialog(
                {.title = GetDispStr(popup.Title()), .height = HEIGHT, .option = MessageDialog::Option::SpacedLeft(),
                 .addContents = rowsOf(GetDispStr(popup.Message()), std::move(icon), reward.GetRewardName(true),
                                       reward.IsMail ? msgMail : msgDirect)});
            co_await Seconds(SOUND_DELAY);
            Tonvi::AudioManager::Play(Qm::SoundManager::SE_ITEM_GET);
            // Waits until no message dialog is active at all, so one opened from elsewhere holds
            // up the next reward too.
            co_await Until([] { return !DialogManager::Instance()->IsActiveMsgDialog(); });
        }
    }
}

// Decks are handled strictly in the given order, and the cards for the next one are chosen only
// after the reply for the last. An error ends the whole run: decks saved before it stay saved, and
// later ones aren't touched.
Routine AutoSetDecks(std::vector<std::uint32_t> deckIds, bool exclude) {
    for (const auto id : deckIds) {
        const auto deck = Qm::WorkData::Work::User().Decks()[id];
        const auto others = exclude ? FormationDataManager::getDuplicateExclusionCardList(id) : std::vector<std::uint64_t>();
        const auto filled = FormationDataManager::getAutoFormationCards(ExDeckWork::GetFormationId(deck), id, others);
        if (filled.IsEmpty()) continue;            // it keeps what it has
        const auto [captain, freeKick, corner, penalty] = filled.rolePos;
        // The request describes the whole deck, so both ChPlan values are passed on as they were
        // while formation, cards and the four roles are new.
        const auto reply = co_await Qm::Net::Request(Qm::Net::User::SetDeck{
            .DeckId = id, .FormationId = filled.formationId, .ChPlanBtl = deck.ChPlanBtl(), .ChPlanAgg = deck.ChPlanAgg(),
            .PosUserCardIds = filled.userCardIds,
            .CpPosIndex = captain, .FkPosIndex = freeKick, .CkPosIndex = corner, .PkPosIndex = penalty});
        if (reply.HasError) co_return;
    }
}

}    // namespace EventCommon
