/*
 * Shows the draw of the cup with its level, the player's rank and what would lead to a better one,
 * and carries the draw out. Each change of state rewrites all the texts from DataManager, so
 * nothing shown is stored here. A draw passes the check for card space, the question to the player
 * and the request to the server in this order, and each can end it. Only then does the music stop
 * and the scene change to the show, which leads back to the reward screen.
 */
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/buttons/ButtonAction.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/dialog/MessageDialog.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/util/Texts.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/RewardBaseObj.h"
#include "client/modes/tm2/dialogs/Dialogs.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using CSDEF::TM2::GACHA_LEVEL;
using TextResources::GetText;

namespace tm2 {

STORED(RewardGachaObj, _StrUrlHelp, _ButtonAction, _levelHeader, _levelBody, _TxtEnd, _TxtBanner, _TxtName, _TxtIntro, _TxtRankName, _TxtRank, _TxtNext)
HANDLERS(RewardGachaObj, OnClickGacha, OnClickHelp)

namespace {

// What leads to a better draw, and in the end what has come of it.
std::string nextOf(GACHA_LEVEL level) {
    // The order of the tests matters: without a level there is no text even at the end, and while
    // results are collected nothing is promised. At the end only the lowest level has a text of
    // its own.
    const auto state = DataManager::GetState();
    if (level == GACHA_LEVEL::NONE || state == STATE::COLLECT) return "";
    if (state == STATE::END) return GetText(level == GACHA_LEVEL::LV1_PEARL ? "TXT_TM__00304" : "TXT_TM__00303");
    const auto now = DataManager::GetGachaInfo(level), next = DataManager::GetGachaInfoNext();
    if (DataManager::GetCategory() == CATEGORY::NONE || !now.Exists()) return "";
    // Without a next draw, only the highest level is told so; for others the line stays empty.
    if (!next.Exists()) return level == GACHA_LEVEL::LV5_DIAMOND ? GetText("TXT_TM__00302") : "";
    // A bottom of 0 means that the next draw asks for no particular rank. Coming from a draw that
    // isn't final, the text then needs no number; with a bottom of 100, say, the other text gets
    // the 100. The name of the next draw follows on a second line in both cases.
    const bool isForAll = !now.IsFinal() && next.IsFinal() && !next.FinalRankRangeBottom();
    return (isForAll ? GetText("TXT_TM__00206") : Format(GetText("TXT_TM__00270"), next.FinalRankRangeBottom())) + "\n" + Format(GetText("TXT_TM__00208"), next.Name());
}

}    // namespace

void RewardGachaObj::OnStateChanged() {
    const auto taikai = DataManager::GetModeWork();
    const auto state = DataManager::GetState();
    const auto level = DataManager::GetGachaLevel();
    const auto info = DataManager::GetGachaInfo(level);
    const std::uint32_t rank = DataManager::GetRank();
    _ButtonAction->SetEnableRepeat(DataManager::IsGachaEnable());
    // The header goes to 0 once the draw has been made, while the body below goes on showing the
    // level.
    _levelHeader->SetValue(taikai.User().IsGachaExecuted() ? 0 : int(level));
    _levelBody->SetValue(int(level));
    _TxtEnd->SetText(GetText("TXT_TM__00178") + ":" + Format(GetText("TXT_TM__00179"), Util::GetDateString(HxTime::CorrectDateEnd(HxTime::TransLocal(taikai.AllSchedule().EndDt())), "g")));
    _TxtBanner->SetText(GetText(state == STATE::COLLECT ? "TXT_TM__00108" : "TXT_TM__00209"));
    _TxtName->SetText(info.Name());
    _TxtIntro->SetText(info.Desc());
    _TxtRankName->SetText(GetText(state == STATE::END ? "TXT_TM__00076" : "TXT_TM__00237"));
    _TxtRank->SetText(rank ? std::to_string(rank) : "---");
    _TxtNext->SetText(nextOf(level));
}

void RewardGachaObj::OnClickGacha() {
    // Asked again at the moment of the click; if the draw isn't open, there is just the sound of
    // refusal.
    if (!DataManager::IsGachaEnable()) return void(Tonvi::AudioManager::Play(SoundManager::SE_NG));
    if (ClickBlock::Of(*this).Accept(SoundManager::SE_CANCEL)) Start(DoGacha());
}

Routine RewardGachaObj::DoGacha() {
    constexpr int CARDS = 1, LEFT = 0, GO = 1;
    // Held until the routine ends, whichever way it leaves, so that no other click is accepted
    // between the dialogs and the request.
    const auto busy = ClickBlock::Of(*this).Take();
    // Stays false unless the callback reports NoProblem. The callback may refer to this local
    // because the routine is suspended, and its frame alive, while the dialog is awaited.
    bool fits = false;
    co_await Qm::DialogManager::Instance()->ShowCardOverDialog({this, [&fits](auto result) { fits = result == Qm::DialogManager::CARDOVER_RESULT::NoProblem; }}, true);
    if (!fits) co_return;
    const std::string name = DataManager::GetGachaInfo(DataManager::GetGachaLevel()).Name();
    auto look = MessageDialog::Option::Default();
    look.isTournament = true;
    const int answer = co_await Qm::DialogManager::Instance()->Ask({.message = Format(GetText("TXT_TM__00271"), name) + "\n" + Format(GetText("TXT_TM__00272"), CARDS, LEFT),
                                                                    .templ = Qm::DialogManager::TemplateType::CancelOk, .title = GetText("TXT_PD__00008"), .backKey = 0, .option = look});
    // Any answer but GO leaves before the server has been asked, so nothing is spent.
    if (answer != GO) co_return;
    const Net::CommandResult reply = co_await ApiManager::DoGacha();
    if (reply.HasError) co_return;
    // The music goes on until the reply has come without an error; after a failed request the
    // screen is as it was.
    SoundManager::StopBgm();
    co_await GachaCommon::SetupLocalData(WorkData::Work::Result().Mode().Tm2().DoGacha().GachaDisp());
    auto& show = GachaCommon::GetLocalPlayData();
    // These two are set on the local play data once its set-up has finished, and before the scene
    // that plays it is requested.
    show.sceneResultAfter = SceneNames::kTM2Reward;
    show.modeDisp = GachaCommon::MODE_DISP::TOURNAMENT2;
    BaseObj::Of(*this).RequestScene(SceneManager::Action::Ahead, SceneNames::kGachaPlay3d);
}

void RewardGachaObj::OnClickHelp() {
    if (ClickBlock::Of(*this).Accept()) Start(DispHelp());
}

Routine RewardGachaObj::DispHelp() {
    // Clicks are blocked for as long as the help page is open.
    const auto busy = ClickBlock::Of(*this).Take();
    co_await Dialogs::ShowPage(_StrUrlHelp);
}

}    // namespace tm2
