// What the developers' panel does that takes more than a command.
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Systems.h"
#include "client/options/TutorialDataManager.h"
#include "client/options/tutorial/TutorialMainBaseObj.h"
#include "client/options/tutorial/TutorialMainController.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/storage/UserSaveData.h"
#include "client/tools/debug/DebugCommands.h"
#include "client/tools/debug/DebugSetting.h"
#include "client/tools/debug/GrantableItems.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"
#include "engine/data/Random.h"
#include "engine/text/Format.h"

using namespace Qm;

Routine DebugSetting::ExecSyncTime() {
    co_await Request(Net::Systems::SyncTime{});
    // Only after the reply has been waited for, as the clock is set by what the server said.
    HxTime::SyncServerTime();
}

Routine DebugSetting::debugPravelEntryUser() {
    const Net::CommandResult reply = co_await Net::Request(Net::DebugDrxs2::Mode::Pravel::EntryUser{});
    // After an error the success flag and the message keep what they held before.
    if (reply.HasError) co_return;
    const auto answer = WorkData::Work::Result().Debug();
    _isDebugPravelSuccess = answer.IsSuccess();
    _isDebugPravelMessage = answer.Message();
}

Routine DebugSetting::addItem(CSDEF::ITEM::CATE cate, int num) {
    // A category that isn't listed among the kinds ends the routine without a request.
    const auto kind = std::ranges::find(GrantableItems::KINDS, cate, &GrantableItems::Kind::Category);
    if (kind == std::end(GrantableItems::KINDS)) co_return;
    MasterTable table{kind->Table};
    // The count is only logged and checked: a kind whose table has no entry in use sends nothing.
    const std::size_t count = kind->InUse(KeysOf(table)).size();
    if (!count) co_return;
    Log(Format("[{0}] 総数:{1}", kind->Name, count));
    co_await Request(Net::DebugDrxs2::User::AddItem{.ItemCatId = int(cate), .ItemId = 1, .Num = num});
}

// ---- The tutorial --------------------------------------------------------------------------------------------------

namespace {

std::string GetRandomName() {
    // One piece is drawn from each list. The first and the last list hold an empty piece, so a
    // name may lack either end, but the two in the middle always give something: "", "田", "順" and
    // "" make "田順".
    static const std::vector<const char*> PARTS[] = {{"", "山", "川", "谷", "田", "小", "石", "水", "大", "橋", "野", "池", "吉", "中"},
                                                     {"田", "本", "川", "口", "野", "村", "崎", "山", "島", "上", "浦", "内", "原"},
                                                     {"順", "優", "恵", "浩", "裕", "正", "昭", "真", "純", "清", "博", "孝", "幸"},
                                                     {"", "一", "二", "子", "美", "一郎", "実", "義", "夫", "雄", "太郎", "彦"}};
    std::string name;
    // The index stays inside the list only because Next leaves out its upper bound.
    for (auto& part : PARTS) name += part[std::size_t(Random::Shared().Next(0, int(part.size())))];
    return name;
}

void chooseClub() {
    // With 20 divisions the bound is 21 and the id runs from 1 to 20. This takes the ids to be
    // numbered from 1; one that has no team is caught below, and then nothing is saved and the
    // stored club stays as it was.
    const int id = Random::Shared().Next(1, int(MasterData::LeagueDivision.GetKeys().size()) + 1);
    if (!MasterData::LeagueTeam.Exists(id)) return;
    const auto team = MasterData::LeagueTeam[id];
    LocalSaveData::SaveTeamNameLong(std::string(team.TeamName()));
    LocalSaveData::SaveHomeUniformId(int(team.TeamUniformHome()));
    LocalSaveData::SaveAwayUniformId(int(team.TeamUniformAway()));
    // The same id stands for the team, its emblem and its entry among the divisions. The division
    // is the only one of the saved values that may be left out.
    LocalSaveData::SaveTeamEmblemId(id);
    if (MasterData::LeagueDivision.Exists(id)) LocalSaveData::SaveLeagueDivision(int(MasterData::LeagueDivision[id].Division()));
}

}    // namespace

// With a club and a name by chance.
Routine DebugSetting::doTutorialSkip() {
    using PROGRESS = CSDEF::TUTORIAL::PROGRESS;
    const auto controller = FindFirst<TutorialMainController>();
    const Ref<TutorialMainBaseObj> screen = controller ? controller->getTutorialMainObject() : nullptr;
    // Skipping needs the tutorial on the screen, a player id and a tutorial that hasn't ended.
    // Otherwise there is only the sound of a refusal.
    if (!screen || UserSaveData::LoadPlayerId().empty() || LocalSaveData::LoadTutorialProgress() == PROGRESS::END) {
        Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
        co_return;
    }
    // Asked before anything is saved, so that a refusal here leaves club and name untouched.
    if (!co_await TutorialDataManager::ChooseGraphics()) co_return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // Club and name have to be in the local save before createUser runs.
    chooseClub();
    LocalSaveData::SaveUserName(GetRandomName());
    co_await screen->createUser();
    // Read again, because the check at the top saw the progress from before createUser. The screen
    // is led on only if CONFIRM has been reached.
    if (LocalSaveData::LoadTutorialProgress() >= PROGRESS::CONFIRM) screen->OnClickNext();
}
