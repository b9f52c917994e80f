/*
 * Builds the table of labels, settings and buttons that the developers' panel turns into rows. The
 * small functions above the table wrap an action, a server command, a scene or a match result in a
 * function that takes the panel; the table stores these, and they run at a press. Whatever has to
 * wait goes through the panel's Run, which takes one action at a time, while the rest is done
 * within the press itself. The table lives until the program ends, and the panel relies on that,
 * as it keeps references to rows and buttons.
 */
#include "client/tools/debug/DebugRows.h"

#include "client/assets/DownloadingViewManager.h"
#include "client/common/Constants.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/CanvasManager.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/record/ReplayData.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/modes/ChooseMatch.h"
#include "client/modes/legion/Legion.h"
#include "client/net/HxTime.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/store/premium/PBStoreCommon.h"
#include "client/tools/SignIn.h"
#include "client/tools/debug/DebugCommands.h"
#include "client/tools/debug/DebugResult.h"
#include "client/tools/debug/DebugSetting.h"
#include "client/tools/debug/LogCategory.h"
#include "client/tools/debug/Tournaments.h"
#include "client/workdata/enums/Tutorial.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/text/Format.h"
#include "engine/ui/Canvas.h"

using namespace Qm;
using CSDEF::COIN_STORE::STORE_ID;
using CSDEF::ITEM::CATE;
using CSDEF::MATCH::RESULT;

namespace {

using Panel = DebugSetting;

// ---- What buttons do -----------------------------------------------------------------------------------------------

auto runs(Routine (Panel::*action)()) { return [=](Panel& panel) { panel.Run((panel.*action)()); }; }

// The command is made when the button is pressed.
auto sends(auto make) { return [=](Panel& panel) { panel.Run(panel.Request(make(panel))); }; }

// For commands that need no value from the panel. It hands the overload above a maker that ignores
// the panel and returns the command with its default fields.
template <class Command> auto sends() { return sends([](Panel&) { return Command(); }); }

// Only the pointer to the scene's name is captured, so the name has to live as long as the table,
// as a string literal does.
auto leadsTo(const char* scene, SceneManager::Action how = SceneManager::Action::Ahead) {
    return [=](Panel& panel) {
        // Switches the panel's object off, which also leads to OnDisabled, where changed settings
        // are saved and the input lock is given back.
        panel.Close();
        SceneManager::Instance()->RequestScene(how, scene);
    };
}

// Marks the first-time explanations as seen or unseen, so that their screens can be looked at
// again or kept away.
auto explains(bool isSeen) {
    using namespace Constants::FirstExplain;
    return [=](Panel&) {
        // Both ends of the range are included. The one id left out below keeps whatever flag it
        // has, for either button.
        for (auto id = MIN_EXPLAIN_ID; id <= MAX_EXPLAIN_ID; ++id)
            if (id != BEGGINER_EXPLAIN_ID) LocalSaveData::SaveFirstExplainFlag(id, isSeen);
    };
}

// The result isn't used up by one match: it applies to each one reported until リセット puts NONE
// back. The goals that fell are kept where possible. With 1 to 2 and WIN, the own side gets max(1,
// 2 + 1) = 3 and the rival stays at 2; with 1 to 2 and DRAW both get 2.
auto ends(RESULT result) { return [=](Panel&) { MatchDataManager::SetDebugResult(result); }; }

// The next match of the road, with a result that stands before.
Routine playRoad(Ref<Panel> panel, RESULT result) {
    // Leaving here comes before the result is set, so a sign-in that fails doesn't change how
    // later matches end.
    if (!co_await tools::EnsureSignedIn()) co_return;
    Tonvi::AudioManager::Play(SoundManager::SE_SELECT);
    // Set before the match is chosen, so that it already stands when that match is reported. It
    // stays set afterwards, just as with the buttons that only set a result.
    MatchDataManager::SetDebugResult(result);
    MatchDataManager::ChooseMatch(CSDEF::MATCH::TYPE::CHAMP_ROAD, 1);
    panel->Close();
}

// playRoad is a function with parameters and not a capturing lambda, because a coroutine keeps its
// parameters in its own frame. The panel and the result are therefore still there after the wait
// for the sign-in.
auto playsRoad(RESULT result) { return [=](Panel& panel) { panel.Run(playRoad(&panel, result)); }; }

// The tutorial's match, played from that seed.
void playTutorial(Panel& panel) {
    // The seed is read before the panel closes, since closing can save the data and load it anew.
    // It is the number that stands in the panel now, whether or not it has been saved.
    const SceneOptions options{{{"type", "TUTORIAL"}, {"setting", std::to_string(CSDEF::TUTORIAL::MATCH_SETTING_ID)}, {"scenes", "yes"},
                                {"seed", std::to_string(panel.data.dev.AddTutorialSeed)}}};
    panel.Close();
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kMatchInGame, {}, options);
}

// What the match that is played would show again now, for a stage of the content.
void keepReplay(Panel&) {
    // There may be no playback at all outside a match, hence the test of the pointer before
    // anything is asked of it.
    const auto& playback = match::MatchCommon::Common().PlaybackManager;
    const auto* replay = playback ? playback->ReplayData() : nullptr;
    // False without a playback, without a replay, or with a replay that has no frames. In these
    // cases no file is written, and the cancel sound is the only answer.
    const bool isThere = replay && replay->FrameCount();
    // The name carries the local time down to the second: saved at 14:02:05, it ends in
    // _140205.json. Two presses within one second would give the same name.
    if (isThere) Files::Write(Files::DataFolder / "replay" / ("replay_" + FormatDate(Clock::LocalNow(), "yyyyMMdd_HHmmss") + ".json"), replay->ToFile());
    Tonvi::AudioManager::Play(isThere ? SoundManager::SE_OK : SoundManager::SE_CANCEL);
}

// For the rest of this run, also this panel's button.
void hideDebugDisp(Panel& panel) {
    // Comes first because the canvases switched off below include the one for debugging.
    panel.Close();
    // Only the Canvas component is disabled, the object stays active. A canvas that doesn't exist
    // is passed over, and no row switches them on again.
    for (auto id : {CanvasManager::CANVAS_ID::Debug, CanvasManager::CANVAS_ID::DebugDisp})
        if (const auto object = CanvasManager::GetCanvas(id)) object->Get<Canvas>()->SetEnabled(false);
}

// ---- Rows of one shape ---------------------------------------------------------------------------------------------

DebugRow heading(const char* label) { return {.label = label, .isHeading = true}; }

// A row that grants one category of items, in two sizes.
DebugRow items(const char* label, CATE category) {
    // Called while the table is built, gives(count) returns the handler for a later press.
    // Category and count are captured by value, because items() has long returned by then.
    const auto gives = [=](int count) { return [=](Panel& panel) { panel.Run(panel.addItem(category, count)); }; };
    return {.label = label, .buttons = {{"10個", gives(10)}, {"100個", gives(100)}}};
}

DebugRow coins(const char* label, STORE_ID store) {
    // Three steps nested: gives fixes the count while the table is built, sends makes the handler,
    // and the innermost function makes the command at the press.
    const auto gives = [=](int count) { return sends([=](Panel&) { return Net::DebugDrxs2::User::AddStoreCoin{.CoinStoreId = store, .AddValue = count}; }); };
    return {.label = label, .buttons = {{"1000枚", gives(1000)}, {"10000枚", gives(10'000)}}};
}

// Those that are off are red.
DebugRow logCategories() {
    // The label stays empty, so addRow spreads the buttons over lines of at most three.
    DebugRow row;
    // The handlers hold the category by reference, so that a press changes the real one.
    // LogCategory::All() must therefore give out objects that stay where they are for as long as
    // the table lives. Both labels of a button are the same name, which leaves the colour alone to
    // show the state.
    for (auto& category : LogCategory::All())
        row.buttons.push_back({category.name, [&](Panel&) { category.isEnabled = !category.isEnabled; }, category.name, [&] { return !category.isEnabled; }});
    return row;
}

auto tickets(int count) {
    // Tickets are granted as a reward and not through addItem, so they don't share the rules by
    // which items are picked.
    return sends([=](Panel&) { return Net::DebugDrxs2::User::AddReward{.RewardCat1 = CSDEF::REWARD::CATE::GACHA_TICKET, .RewardCat2 = 1, .Num = count}; });
}

// The stage is fixed when the table is built, but the number of victories is read at the press. A
// number just typed in the field above counts without having been saved.
auto victories(int stage) {
    return sends([=](Panel& panel) {
        Log("[Debug]VictoryRoad 指定ステージの優勝回数を指定数に");
        return Net::DebugDrxs2::Match::SetSelectVrStageVictoryNum{.stageId = stage, .victoryNum = int(panel.data.dev.SetVrStageVicNum)};
    });
}

}    // namespace

// The table is built at the first call, and later calls return the same one. Don't return a copy
// or change the vector afterwards: handlers and live labels in the panel point into it.
const std::vector<DebugRow>& DebugRow::All() {
    using Dev = DevSettings;
    namespace User = Net::DebugDrxs2::User;
    namespace Match = Net::DebugDrxs2::Match;
    // Fields that a row doesn't name keep their defaults, and the panel chooses the shape from
    // what is there. A label alone becomes a note, a setting without a label becomes a line of its
    // own, and a label with one or two buttons shares a line with them.
    static const std::vector<DebugRow> ROWS{
        {.label = "サーバー現在日時\n", .buttons = {{"サーバーと同期", runs(&Panel::ExecSyncTime)}},
         .shown = [](const Panel&) { return FormatDate(HxTime::GetNowJST(), "yyyy/MM/dd HH:mm:ss"); }},

        heading("製品用(製品でも有効)"),
        {.label = "システムバージョン", .setting = &AppSettings::SystemVersion},

        heading("開発用(製品では無効)"),
        {.label = "シーンセレクタを起動する", .setting = &Dev::IsSceneSelecterStart},
        {.label = "3D試合をスキップする", .setting = &Dev::IsMatchSkip},
        {.label = "一括ダウンロード後のムービーを削除しない", .setting = &Dev::IsBulkMovieNoDispose},
        {.label = "初回説明を強制的に表示", .setting = &Dev::IsForceDispFirstExplain},
        {.label = "限界突破演出をスキップする", .setting = &Dev::IsSkipLimitBreakProduction},
        {.label = "TextID を表示する", .setting = &Dev::IsShowTextId},
        {.label = "アセットバンドルCDN利用(要再起動)", .setting = &Dev::AssetBundleCdnEnabled},
        {.label = "配付カードID", .setting = &Dev::AddCardId},
        {.label = "配付カードキラ確率(1000分率)", .setting = &Dev::AddCardKiraRate},
        {.buttons = {{"ダウンロード進捗表示を有効にする", [](Panel&) {
             // The manager is asked at each press and again whenever the label is drawn, so the
             // button shows the true state even if other code has switched the bar.
             const auto bar = DownloadingViewManager::Instance();
             bar->ShowBar(!bar->IsEnableBar());
         }, "ダウンロード進捗表示を無効にする", [] { return DownloadingViewManager::Instance()->IsEnableBar(); }}}},

        heading("【ロードデバッグ機能】"),
        {.label = "ボックスガチャ"},
        {.setting = &Dev::AddBoxTicket, .buttons = {{"←の枚数分チケット追加", sends([](Panel& panel) {
             Log("[Debug]ボックスガチャチケット付与");
             return Match::AddVrBoxGachaTicket{.num = int(panel.data.dev.AddBoxTicket)};
         })}}},
        {.label = "指定ステージの優勝回数を最大にする(ループ報酬確認)"},
        {.label = "↓優勝数を入力", .setting = &Dev::SetVrStageVicNum},
        {.buttons = {{"Easy", victories(1)}, {"Normal", victories(2)}, {"Hard", victories(3)}}},

        heading("プラヴェル演出確認"),
        {.buttons = {{"開幕演出", leadsTo(SceneNames::kPravelOpening)}, {"優勝演出", leadsTo(SceneNames::kPravelChampion)},
                     {"昇降格演出", leadsTo(SceneNames::kPravelGradeUp)}}},

        heading("チュートリアル"),
        {.label = "チュートリアル開始後に使用可能", .buttons = {{"チュートリアルスキップ", runs(&Panel::doTutorialSkip)}}},
        {.label = "チュートリアル試合確認"},
        {.setting = &Dev::AddTutorialSeed, .buttons = {{"←のシード値で試合する", playTutorial}}},
        {.label = "試合シミュレーター動作テスト", .buttons = {{"起動", leadsTo("VMARDMatchSimulator", SceneManager::Action::Reset)}}},
        {.label = "初回遷移画面の全フラグ制御", .buttons = {{"未読にする", explains(false)}, {"既読にする", explains(true)}}},

        heading("GP操作設定(ユーザーID必須)"),
        {.buttons = {{"GP回復", sends<User::HealGpFull>()}, {"BP回復", sends<User::HealBpFull>()},
                     {"GP消費", sends([](Panel&) { return User::ConsumeGpFull(); })}, {"BP消費", sends([](Panel&) { return User::ConsumeBpFull(); })},
                     {"GP1消費", sends([](Panel&) { return User::ConsumeGpOne(); })}, {"BP1消費", sends([](Panel&) { return User::ConsumeBpOne(); })}}},

        heading("試合"),
        {.label = "チャレンジマッチ設定", .buttons = {{"全開放", sends([](Panel&) { return Match::OpenCmAllStage{.UserId = 1}; })}}},
        {.label = "試合全般設定", .buttons = {{"勝利", ends(RESULT::WIN)}, {"引き分け", ends(RESULT::DRAW)}, {"敗北", ends(RESULT::LOSE)},
                                              {"リセット", [](Panel&) { MatchDataManager::ResetDebugResult(); }}}},

        heading("データ"),
        {.label = "レギオン", .buttons = {{"ローカルデータクリア", [](Panel&) { LegionCommon::ResetData(0); }}}},
        {.label = "ミルザのセーブデータクリア", .buttons = {{"クリアする", [](Panel&) { ClearTmCache(); }}}},
        {.label = "ミルザの結果演出", .buttons = {{"設定", [](Panel&) { SetTmResult(); }}}},
        {.label = "プラヴェルのセーブデータクリア", .buttons = {{"クリアする", [](Panel&) { LocalSaveData::CleanPravel(); }}}},
        {.label = "ボールのキャンペーンの既読", .buttons = {{"クリアする", [](Panel&) { PBStoreCommon::SetPBStoreDispDateTime({}); }}}},
        {.label = "プラヴェルに出場者登録する（ミルザエントリー済みが必要", .buttons = {{"登録する", runs(&Panel::debugPravelEntryUser)}},
         .shown = [](const Panel& panel) { return panel._isDebugPravelSuccess ? "" : "  <color=red>" + panel._isDebugPravelMessage + "</color>"; }},

        heading("アイテム付与"),
        items("スキル素材アイテム", CATE::SP_SKILL_MATERIAL),
        items("経験値アイテム", CATE::CARD_EXP),
        items("回復アイテム", CATE::PARAM_RECOVERY),
        items("アンロックアイテム", CATE::SP_MATCH_UNLOCK),
        {.label = "ガチャ券付与", .buttons = {{"10個", tickets(10)}, {"100個", tickets(100)}}},

        heading("コイン付与"),
        coins("トレーニングキャンプ", STORE_ID::CAMP),
        coins("フレンドリーマッチ", STORE_ID::FRIEND),
        coins("イレブンマッチ", STORE_ID::EM),
        coins("ミルザカップ", STORE_ID::TM),
        coins("トレード", STORE_ID::TRADE),

        heading("エンドコンテンツ"),
        items("エールフラッグ", CATE::YELL),

        heading("Log設定"),
        {.buttons = {{"全部ON", [](Panel&) { LogCategory::SetAll(true); }}, {"全部OFF", [](Panel&) { LogCategory::SetAll(false); }}}},
        logCategories(),
        {.label = "デバッグ表示を非表示にする", .buttons = {{"非表示にする", hideDebugDisp}}},
        {.label = "ロードの次の試合を結果を決めて始める", .buttons = {{"勝ち", playsRoad(RESULT::WIN)}, {"引分", playsRoad(RESULT::DRAW)}, {"負け", playsRoad(RESULT::LOSE)}}},
        {.label = "試合のリプレイをファイルに保存する", .buttons = {{"保存する", keepReplay}}}};
    return ROWS;
}
