// How the mission screen hands out rewards.
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/rewards/ReceivedView.h"
#include "client/rewards/missions/AcademyRegularBaseObj.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Mission.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"

using namespace Qm;
using WorkData::Work, TextResources::GetText, EventCommon::RewardData, EventCommon::CATE;
using TemplateType = DialogManager::TemplateType;

namespace {

// The answer of Ask that lets receiveAll go on; with another answer no request is sent.
constexpr int BUTTON_OK = 1;
constexpr int ASK_HEIGHT = 300;

Routine tell(const char* title, const char* message) { return DialogManager::Instance()->Tell(title, message); }

// In a tournament a reward can also cheer for a team.
std::string textOf(const WorkData::Result::Mode::Mission::ReceiveReward::Tm2Work& cheer) {
    // The empty text means no cheer was sent, and receiveAll relies on that to put a note about
    // mail in its place.
    if (!cheer.IsSendYell()) return "";
    return GetText(cheer.IsSendYellFaild() ? "TXT_TM__00448" : "TXT_TM__00447");
}

std::vector<RewardData> sumOf(const WorkData::WorkNodeDic<WorkData::Result::Mode::Mission::ReceiveMissionWork>& received) {
    std::vector<RewardData> rewards;
    for (auto reward : received) rewards.push_back({CATE(reward.RewardCat1()), reward.RewardCat2(), reward.RewardCat3(), reward.RewardNum()});
    return RewardData::Summed(rewards);
}

}    // namespace

void AcademyRegularBaseObj::OnClickGetReward(Ref<MissionPanelItemObj> panel) {
    // receiveOne takes its hold on _busy in its first line, so a second click during the request
    // is dropped here.
    if (!IsBusy()) Start(receiveOne(panel->Mission()));
}

void AcademyRegularBaseObj::OnGetAllRewardButtonClicked() {
    if (!IsBusy()) Start(receiveAll());
}

void AcademyRegularBaseObj::OnClickHintIcon(Ref<MissionPanelItemObj> panel) {
    if (!IsBusy() && !panel->Mission().hintText.empty()) Start(showHint(panel->Mission().hintText));
}

// Says so, too.
Answer<bool> AcademyRegularBaseObj::isTooLate(AcademyCommon::LocalMissionData mission) {
    // The boundary itself is already too late: a mission ending at 12:00:00 can't be received at
    // 12:00:00. On true the player has been told, and the caller just stops.
    if (mission.boundaryDt > HxTime::GetNowJST()) co_return false;
    if (mission.category == MissionCategory::EventNormal) co_await tellEventEnd();
    else co_await tell("TXT_AC__00035", "TXT_AC__00037");
    co_return true;
}

Routine AcademyRegularBaseObj::receiveOne(AcademyCommon::LocalMissionData mission) {
    auto busy = _busy.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    if (co_await isTooLate(mission)) co_return;
    const Net::CommandResult reply =
        co_await Net::Request(Net::Mode::Mission::ReceiveReward{.MissionId = mission.missionId, .NormaNo = mission.normaNo});
    // Ends without a message of its own, and the screen stays as it was.
    if (reply.HasError) co_return;
    const auto result = Work::Result().Mode().Mission().ReceiveReward();
    // The reward was not handed over, so neither the item dialog nor a rebuild follows.
    if (result.IsExceeded()) {
        co_await tell("TXT_AC__00035", "TXT_AC__00036");
        co_return;
    }
    // Built from the mission that was clicked, not from the reply.
    const RewardData reward{mission.rewardCate1, mission.rewardCate2, mission.rewardCate3, mission.rewardNum};
    co_await DialogManager::Instance()->ShowItemGet({reward}, reward.GetRewardName(true), GetText("TXT_AC__00031"), {}, false, textOf(result.Tm2()));
    co_await tellIfBeginnersAreDone(1);
    // Given back before the rebuild, so that this routine no longer makes the screen count as busy
    // while it is set up anew.
    busy = {};
    rebuildAfterReceiving();
}

Routine AcademyRegularBaseObj::receiveAll() {
    auto busy = _busy.Take();
    AcademyCommon::LocalMissionData last;              // of those that are done
    // Looks for the latest boundary among the finished missions on view. With boundaries at 10:00
    // and 12:00, at 11:00 the later one counts and the routine goes on, as there is still
    // something to receive. The event id is compared for every category here, so _current.eventId
    // must match the missions on pages without an event, too.
    for (auto& [id, mission] : AcademyCommon::GetLocalMissionDic())
        if (mission.cleared && mission.category == shownCategory() && mission.eventId == _current.eventId && mission.boundaryDt > last.boundaryDt) last = mission;
    if (co_await isTooLate(last)) co_return;
    const int answer = co_await DialogManager::Instance()->Ask(
        {.message = GetText("TXT_MB__00026"), .templ = TemplateType::CancelOk, .title = GetText("TXT_MB__00025"), .backKey = 0, .height = ASK_HEIGHT});
    if (answer != BUTTON_OK) co_return;

    // Names no single missions: the server gets the category and event that the search above has
    // used.
    const Net::CommandResult reply = co_await Net::Request(
        Net::Mode::Mission::AllReceiveReward{.MissionCategory = int(shownCategory()), .EventId = std::int32_t(_current.eventId)});
    if (reply.HasError) co_return;
    const auto result = Work::Result().Mode().Mission();
    // Does not end the routine, unlike in receiveOne, because other rewards of the same request
    // may have arrived and still have to be shown.
    if (result.ReceiveReward().IsExceeded()) co_await _received->ShowError(GetText("TXT_MB__00013"));
    const int received = int(result.ReceiveRewardList().Count());
    // Nothing has come in, so there is no list to show and no reason to rebuild.
    if (received == 0) {
        co_await _received->ShowError(GetText("TXT_MB__00036"));
        co_return;
    }
    std::string added = textOf(result.ReceiveReward().Tm2());
    // There is room for one extra text, and the cheer goes before the mail.
    if (added.empty() && result.ReceiveReward().IsMail()) added = GetText("TXT_MB__00037");
    // Shows the summed rewards from the reply, not those of the missions found before the request.
    co_await _received->ShowList(GetText("TXT_AC__00031"), sumOf(result.ReceiveRewardList()), added);
    co_await tellIfBeginnersAreDone(received);
    busy = {};
    rebuildAfterReceiving();
}

Routine AcademyRegularBaseObj::tellIfBeginnersAreDone(int received) {
    // Told when this receipt covers the whole total of the category: with a total of 5, receiving
    // 5 brings the message and receiving 4 does not. It has to run before the rebuild, while
    // _current still names the beginners' page.
    if (_current.page == PAGE::Beginner && AcademyCommon::GetCategoryTotalNum(MissionCategory::Beginner) == received)
        co_await tell("TXT_AC__00029", "TXT_AC__00030");
}

void AcademyRegularBaseObj::rebuildAfterReceiving() {
    // After the beginners' page a default StartPage is passed, so that page is not asked for again
    // by name; elsewhere the player comes back to _current.
    rebuildScreenObject(_current.page == PAGE::Beginner ? StartPage() : _current);
}

// Takes its own copy of the text, which stays valid while the dialog is open whatever becomes of
// the panel.
Routine AcademyRegularBaseObj::showHint(std::string hint) {
    const auto busy = _busy.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    co_await DialogManager::Instance()->Ask({.message = hint, .title = GetText("TXT_AC__00032"), .option = MessageDialog::Option::SpacedLeft()});
}
