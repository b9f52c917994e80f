#include "client/modes/jewel/JDMatchResultBaseObj.h"

#include "client/assets/Assets.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/storage/LocalSaveData.h"
#include "client/common/widgets/StageAnimation.h"
#include "client/framework/dialog/WindowAction.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/PointCount.h"
#include "client/modes/jewel/JDRankDrumPlateObj.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/ui/Text.h"

STORED(JDPanelVanimImageComponent, CompTextures, TexturesVanim)
STORED(JDMatchResultBaseObj, _resultRoot, _animeRoot, _vanimContent, _tapScreenObj, _skip, _rewardWindow, _rewardIcon, _rewardText, _pointText, _sendText,
       _points, _rankPlateObj, _okButton)
HANDLERS(JDMatchResultBaseObj, OnCloseButtonClicked)

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

namespace {

// The names of what code exchanges in the films.
constexpr char GET_ITEM_TEX[] = "item", GET_TEXT_TEX[] = "caption", COMP_IMAGE_TEX[] = "whole", COLLECT_ITEM_TEX[] = "gem_{0}";
constexpr int PANEL_SET = 1;

auto reply() { return MatchDataManager::reported.after.Result().Mode().Jd().EndMatch(); }

}    // namespace

Answer<bool> JDMatchResultBaseObj::Setup() {
    LocalSaveData::SaveJDDataPlayedTreasureAnim(false);    // there is a new list of rivals
    _gain = JDCommon::JewelGain::Of(reply().JewelReward());
    _points->Setup(reply().PtRewards(), int(MatchDataManager::reported.after.Mode().Jd().User().Pt()));
    _vanimContent->Reached.Add({this, &JDMatchResultBaseObj::onStage});
    for (auto& hidden : {_resultRoot, _animeRoot, _rankPlateObj->Owner(), _okButton}) hidden->SetActive(false);
    co_return true;
}

Routine JDMatchResultBaseObj::directionProc() {
    {
        const auto busy = _busy.Take(), untilSeen = MenuManager::TakeNonInteractable();
        if (_gain.jewel >= 0) {
            SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
            co_await panelAnimeProc();
        }
        const auto treasure = EventCommon::RewardData::Of(reply().JewelReward().TreasureReward().Reward());
        if (treasure.Cat1 != EventCommon::CATE::NONE) co_await treasureAnimProc(treasure);
        co_await pointSettlementProc();
        co_await EventCommon::ShowRewardPopupsProc(reply().TotalPtRewardPopups());
        co_await EventCommon::ShowRewardPopupsProc(reply().DailyRewardPopups());
    }
    _okButton->SetActive(true);
}

// ---- The films -----------------------------------------------------------------------------------------------------

Routine JDMatchResultBaseObj::panelAnimeProc() {
    co_await _vanimContent->Load(JDCommon::BUNDLE_PATH, "Item_ani_PanelGet_vanim", "Item_ani_PanelGet_info");
    const auto blueprint = co_await Assets::LoadBlueprint(Format("qm/menu/match/jd/jd_panel_{0:d4}", PANEL_SET), Format("cc_panel_{0:d4}_component", PANEL_SET));
    if (blueprint) {
        const auto panels = Spawn(*blueprint, _animeRoot)->Get<JDPanelVanimImageComponent>();
        for (std::size_t i = 0; i < panels->TexturesVanim.size(); ++i) _vanimContent->SetPicture(Format(COLLECT_ITEM_TEX, i + 1), panels->TexturesVanim[i]);
        _vanimContent->SetPicture(COMP_IMAGE_TEX, panels->CompTextures);
    }
    for (std::size_t i = 0; i < _gain.panels.size(); ++i)
        _vanimContent->ShowFrame(Format("_root.mc_gem.gem{0}", i + 1), Format("fr_get{0}", int(_gain.panels[i])));
    _vanimContent->ShowFrame("_root.mc_won", _gain.jewel + 1);
    _vanimContent->ShowFrame("_root.mc_won.gem.stone", _gain.jewel + 1);
    _vanimContent->ShowFrame("_root.mc_won.gem.mark", Format("fr_get{0}", int(_gain.panels[std::size_t(_gain.jewel)])));

    int frame = 0;
    if (_gain.isComplete) {
        const auto complete = reply().JewelReward().JewelCompleteReward();
        const auto reward = EventCommon::RewardData::Of(complete.Reward(), MasterData::RewardProb[complete.RewardProbId()].IsHighlight());
        frame = reward.IsHighlight ? 2 : 1;
        setReward(reward, Format(GetText("TXT_JD__00042"), complete.Pt()));
        _vanimContent->SetPicture(GET_TEXT_TEX, co_await Assets::Load<Texture>(JDCommon::BUNDLE_SUB_PATH, "JD_img_ani_Itemget"));
    }
    _vanimContent->ShowFrame("_root.mc_comp", Format("fr_comp{0}", frame));
    co_await play("gemEnd");
}

Routine JDMatchResultBaseObj::treasureAnimProc(EventCommon::RewardData reward) {
    const bool isPoints = reward.Cat1 == EventCommon::CATE::JD;
    setReward(reward, "");
    co_await _vanimContent->Load(JDCommon::BUNDLE_PATH, "Match_ani_jewel_TreasureBox_vanim", "Match_ani_jewel_TreasureBox_info");
    if (!isPoints)
        _vanimContent->SetPicture(GET_ITEM_TEX, co_await TextureLoader::LoadPicture<Texture>(TextureLoader::IconAgent::Find(reward.Cat1, reward.Cat2, reward.Cat3)));
    _vanimContent->SetPicture(GET_TEXT_TEX, co_await Assets::Load<Texture>(JDCommon::BUNDLE_SUB_PATH, "JD_img_ani_Itemget2"));
    _vanimContent->ShowFrame("_root.mc_item", "fr_item1");
    _vanimContent->ShowFrame("_root.mc_bg", isPoints ? "fr_itembg0" : "fr_itembg1");
    _vanimContent->ShowFrame("_root.mc_icon", isPoints ? "fr_icon1" : "fr_icon0");
    co_await play("itemGetEnd");
}

void JDMatchResultBaseObj::setReward(const EventCommon::RewardData& reward, const std::string& points) {
    _hasReward = true;
    _rewardText->SetText(reward.GetRewardName(true));
    _pointText->SetText(points);
    _sendText->SetText(GetText(reward.IsMail ? "TXT_JD__00032" : "TXT_JD__00031"));
    ShowPicture(_rewardIcon, TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3));
}

// To the end of the film, and until the player has tapped. What it brings is told even if the film doesn't come.
Routine JDMatchResultBaseObj::play(std::string end) {
    _rewardWindow->Owner()->SetActive(false);
    _tapScreenObj->SetActive(false);
    _animeRoot->SetActive(true);
    _vanimContent->PlayFrom("strt_frame");
    co_await _vanimContent->Wait(std::move(end));
    openReward();
    co_await Until([this] { return !_rewardWindow->IsBusy(); });
    _tapScreenObj->SetActive(true);
    co_await _skip->WaitForTap();
    _animeRoot->SetActive(false);
}

void JDMatchResultBaseObj::onStage(const std::string& stage) {
    if (stage == "compThrough" || stage == "itemWindow") openReward();
}

void JDMatchResultBaseObj::openReward() {
    if (!std::exchange(_hasReward, false)) return;
    Play(SoundManager::SE_WINDOW_OPEN);
    _rewardWindow->Open();
}

// ---- The points ----------------------------------------------------------------------------------------------------

Routine JDMatchResultBaseObj::pointSettlementProc() {
    constexpr double AFTER_ALL = 0.5;
    _resultRoot->SetActive(true);
    co_await _points->Play(_skip);
    co_await _rankPlateObj->Play(MatchDataManager::reported.after.Mode().Jd().User().Rank(), _skip);
    _skip->Allow(false);
    co_await Seconds(AFTER_ALL);
}

// ---- On ------------------------------------------------------------------------------------------------------------

bool JDMatchResultBaseObj::IsBusy() const { return PlainBody::IsBusy() && !_skip->IsAllowed(); }

void JDMatchResultBaseObj::OnClickBackButton() {
    if (_skip->IsAllowed()) _skip->Tap();
    else OnCloseButtonClicked();
}

void JDMatchResultBaseObj::OnCloseButtonClicked() {
    if (PlainBody::IsBusy()) return;
    Play(SoundManager::SE_OK);
    go(SceneManager::Action::Follow, SceneNames::kJDTop);
}
