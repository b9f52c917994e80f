#include "client/modes/tm2/Requests.h"

#include "client/assets/Assets.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/BgManager.h"
#include "client/modes/common/Matchmaking.h"
#include "client/modes/tm2/Dialogs.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/StartMatch.h"
#include "client/workdata/nodes/Tm2.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

using namespace Qm;
using WorkData::Work;

WorkData::Mode::Tm2::TaikaiWork tm2::DataManager::GetModeWork() { return Work::Mode().Tm2().Taikais()[Id]; }

bool tm2::DataManager::CheckOrEnter(bool isPushCurrentScene) {
    for (auto taikai : Work::Mode().Tm2().Taikais()) {
        const auto shown = ConfigManager::GetHomeData(taikai.TmId(), taikai.TmNo());
        if (taikai.User().ClubId() || !IsEntryEnable() || !shown || (shown->Icon != HOME_ICON::STATUS && shown->Icon != HOME_ICON::NORMAL)) return false;
        CacheManager::DeleteWatch();
        if (isPushCurrentScene) CacheManager::SetBackSceneName(SceneManager::Instance()->GetNowScene());
        SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kTM2Top);
        return true;
    }
    return false;
}

bool tm2::DataManager::IsEnterEnable() { return Work::User().Level() >= std::uint32_t(CSDEF::TM2::ENTRY_CONDITION_USER_LV); }

// ---- The search for an opponent ------------------------------------------------------------------------------------

namespace {

namespace Send = Net::Mode::Tm2;

Answer<Net::CommandResult> enter(std::uint32_t deckId, CSDEF::UNIFORM::SIDE side) {
    const auto taikai = tm2::DataManager::GetModeWork();
    return Net::Request(Send::EnterMatch{.TmId = taikai.TmId(), .TmNo = taikai.TmNo(), .DeckId = deckId, .UniformSide = side});
}

std::optional<DateTime> refusedUntil() {
    const DateTime next = Work::Result().Mode().Tm2().EnterMatch().NextEntryAvailableDt();
    return HxTime::GetNowJST() < next ? std::optional(next) : std::nullopt;
}

Answer<Net::CommandResult> poll() {
    const auto taikai = tm2::DataManager::GetModeWork();
    return Net::Request(Send::Polling{.TmId = taikai.TmId(), .TmNo = taikai.TmNo()});
}

Answer<Net::CommandResult> cancel() {
    const auto taikai = tm2::DataManager::GetModeWork();
    return Net::Request(Send::CancelMatch{.TmId = taikai.TmId(), .TmNo = taikai.TmNo()});
}

Routine tell(const char* messageId) {
    constexpr int HEIGHT = 100;
    co_await Qm::DialogManager::Instance()->Ask({.message = TextResources::GetText(messageId), .title = TextResources::GetText("TXT_TM__00032"),
                                                 .height = HEIGHT, .option = {.valign = true, .isTournament = true}});
}

}    // namespace

Answer<Net::CommandResult> tm2::DataManager::StartMatch(std::uint32_t deckId, CSDEF::UNIFORM::SIDE side) {
    const auto leave = [](const char* scene) { SceneManager::Instance()->RequestScene(SceneManager::Action::Follow, scene); };
    if (!IsEnterEnable()) {
        leave(SceneNames::kMatchMenu);
        co_return Net::CommandResult::Failure();
    }
    auto outcome = Matchmaking::Outcome::NOBODY;
    if (GetState() == STATE::PERIOD)
        outcome = co_await Matchmaking::Search(
            {.isTournament = true, .enter = enter, .refusedUntil = refusedUntil, .poll = poll,
             .hasFailed = [] { return Work::Result().Mode().Tm2().Polling().IsMatchingFailed() && !Work::Result().StartMatch().Exists(); },
             .cancel = cancel, .interval = [] { return Work::Mode().Tm2().PollingIntervalSec(); },
             .patience = [] { return Work::Mode().Tm2().PollingTimeoutSec(); }}, deckId, side);
    if (outcome == Matchmaking::Outcome::FOUND) co_return Net::CommandResult();
    if (outcome == Matchmaking::Outcome::NOBODY) {
        const bool isOver = GetState() != STATE::PERIOD;
        co_await tell(isOver ? "_ERROR_DIALOG__MSG_700_EXPIRED" : "TXT_TM__00138");
        if (isOver) leave(SceneNames::kTM2Top);
    }
    co_return Net::CommandResult::Failure();
}

// ---- What others show of it ----------------------------------------------------------------------------------------

Routine tm2::Grounds::Set(BG bg, STAGE stage) {
    using enum STAGE;
    constexpr struct { BG bg; STAGE stage; const char *folder, *name; } ALL[]{
        {BG::TOP, Q_1ST_RY, "royal1", "Royal1"}, {BG::TOP, Q_2ND_RY, "royal2", "Royal2"}, {BG::TOP, Q_2ND_SF, "semifinal", "SemiFinal"},
        {BG::TOP, FINAL_FT, "future", "Future"}, {BG::TOP, FINAL_FN, "final", "Final"}, {BG::TOP, FINAL_WT, "watch", "Watch"},
        {BG::MATCH, NONE, "match", "Match"}, {BG::REWARD, NONE, "reward", "Reward"}};
    for (const auto& each : ALL) {
        if (each.bg != bg || each.stage != stage) continue;
        const auto blueprint = co_await Assets::LoadBlueprint(Format("qm/menu/match/tm2/bg/{0}/qm_menu_match_tm2_bg_{0}_base", each.folder), Format("Bg{0}Obj", each.name));
        if (blueprint) Qm::BgManager::Instance()->SetBg(Spawn(*blueprint, {}), true, false, Qm::BgManager::Id::Basic);
        co_return;
    }
}

Routine tm2::Dialogs::ShowLevelLimit() {
    if (DataManager::IsEnterEnable()) co_return;
    co_await Qm::DialogManager::Instance()->Ask(
        {.message = Format(TextResources::GetText("TXT_TM__00345"), CSDEF::TM2::ENTRY_CONDITION_USER_LV),
         .title = TextResources::GetText("TXT_TM__00344"),
         .size = Qm::DialogManager::SizeType::Small,
         .option = {.leftalign = true}});
}

Routine tm2::Dialogs::ShowHistory() { co_await Show(DIALOG::HISTORY_TM); }
