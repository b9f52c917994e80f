/*
 * Plays the films that follow a duel, each by loading an animation, exchanging its pictures and
 * choosing its frames by name, and only then starting it. PlayPanels and PlayTreasure do this
 * setup and end in play, which waits for the film, the reward window and the tap. The window is
 * tied to _hasReward: setReward fills the window and raises the flag, openReward lowers it again.
 * So it opens once for a reward, whether a stage of the film or its end asks first.
 */
#include "client/modes/jewel/JewelFilms.h"

#include "client/assets/Assets.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/dialog/WindowAction.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/common/TapToSkip.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(JDPanelVanimImageComponent, CompTextures, TexturesVanim)
STORED(JewelFilms, _vanimContent, _tapScreenObj, _rewardWindow, _rewardIcon, _rewardText, _pointText, _sendText)

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

namespace {

// The names of what code exchanges in the films.
constexpr char GET_ITEM_TEX[] = "item", GET_TEXT_TEX[] = "caption", COMP_IMAGE_TEX[] = "whole", COLLECT_ITEM_TEX[] = "gem_{0}";
constexpr int PANEL_SET = 1;

}    // namespace

// Both films are loaded into the same _vanimContent, so one listener added here hears the stages
// of either.
void JewelFilms::OnCreated() { _vanimContent->Reached.Add({this, &JewelFilms::onStage}); }

Routine JewelFilms::PlayPanels(JDCommon::JewelGain gain, EventCommon::RewardData complete, int completePoints, Ref<TapToSkip> touch) {
    co_await _vanimContent->Load(JDCommon::BUNDLE_PATH, "Item_ani_PanelGet_vanim", "Item_ani_PanelGet_info");
    const auto blueprint = co_await Assets::LoadBlueprint(Format("qm/menu/match/jd/jd_panel_{0:d4}", PANEL_SET), Format("cc_panel_{0:d4}_component", PANEL_SET));
    // Without the blueprint the film still plays, only with these pictures not exchanged.
    if (blueprint) {
        const auto panels = Spawn(*blueprint, Owner())->Get<JDPanelVanimImageComponent>();
        // The film counts its gems from 1 and the vector from 0, so TexturesVanim[0] becomes
        // "gem_1".
        for (std::size_t i = 0; i < panels->TexturesVanim.size(); ++i) _vanimContent->SetPicture(Format(COLLECT_ITEM_TEX, i + 1), panels->TexturesVanim[i]);
        _vanimContent->SetPicture(COMP_IMAGE_TEX, panels->CompTextures);
    }
    for (std::size_t i = 0; i < gain.panels.size(); ++i)
        _vanimContent->ShowFrame(Format("_root.mc_gem.gem{0}", i + 1), Format("fr_get{0}", int(gain.panels[i])));
    // Frames count from 1 and jewels from 0: jewel 2 shows frame 3, but is still found at
    // gain.panels[2]. So gain.jewel must be a valid index into the panels.
    _vanimContent->ShowFrame("_root.mc_won", gain.jewel + 1);
    _vanimContent->ShowFrame("_root.mc_won.gem.stone", gain.jewel + 1);
    _vanimContent->ShowFrame("_root.mc_won.gem.mark", Format("fr_get{0}", int(gain.panels[std::size_t(gain.jewel)])));

    // 0 is a picture not yet complete, 1 a complete one, 2 a complete one with a highlighted
    // reward, which gives "fr_comp2". At 0 setReward isn't called, so play opens no window.
    int frame = 0;
    if (gain.isComplete) {
        frame = complete.IsHighlight ? 2 : 1;
        setReward(complete, Format(GetText("TXT_JD__00042"), completePoints));
        _vanimContent->SetPicture(GET_TEXT_TEX, co_await Assets::Load<Texture>(JDCommon::BUNDLE_SUB_PATH, "JD_img_ani_Itemget"));
    }
    _vanimContent->ShowFrame("_root.mc_comp", Format("fr_comp{0}", frame));
    co_await play("gemEnd", touch);
}

Routine JewelFilms::PlayTreasure(EventCommon::RewardData reward, Ref<TapToSkip> touch, bool hasThingGrounds) {
    const bool isPoints = reward.Cat1 == EventCommon::CATE::JD;
    setReward(reward, "");
    co_await _vanimContent->Load(JDCommon::BUNDLE_PATH, "Match_ani_jewel_TreasureBox_vanim", "Match_ani_jewel_TreasureBox_info");
    // Points get no picture of their own here; the frame "fr_icon1" below is chosen for them
    // instead.
    if (!isPoints)
        _vanimContent->SetPicture(GET_ITEM_TEX, co_await TextureLoader::LoadPicture<Texture>(TextureLoader::IconAgent::Find(reward.Cat1, reward.Cat2, reward.Cat3)));
    _vanimContent->SetPicture(GET_TEXT_TEX, co_await Assets::Load<Texture>(JDCommon::BUNDLE_SUB_PATH, "JD_img_ani_Itemget2"));
    _vanimContent->ShowFrame("_root.mc_item", "fr_item1");
    // The second ground needs both: a reward other than points, and a caller that wants such
    // grounds.
    _vanimContent->ShowFrame("_root.mc_bg", isPoints || !hasThingGrounds ? "fr_itembg0" : "fr_itembg1");
    _vanimContent->ShowFrame("_root.mc_icon", isPoints ? "fr_icon1" : "fr_icon0");
    co_await play("itemGetEnd", touch);
}

void JewelFilms::setReward(const EventCommon::RewardData& reward, const std::string& points) {
    _hasReward = true;
    _rewardText->SetText(reward.GetRewardName(true));
    _pointText->SetText(points);
    _sendText->SetText(GetText(reward.IsMail ? "TXT_JD__00032" : "TXT_JD__00031"));
    ShowPicture(_rewardIcon, TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3));
}

// To the end of the film, and until the player has tapped. What it brings is told even if the film doesn't come.
Routine JewelFilms::play(std::string end, Ref<TapToSkip> touch) {
    // Both are switched off before the whole is switched on, so that nothing left from the film
    // before shows at the start.
    _rewardWindow->Owner()->SetActive(false);
    _tapScreenObj->SetActive(false);
    Owner()->SetActive(true);
    _vanimContent->PlayFrom("strt_frame");
    co_await _vanimContent->Wait(std::move(end));
    // Has no effect if a stage has opened the window already, since the flag is down by then.
    openReward();
    co_await Until([this] { return !_rewardWindow->IsBusy(); });
    _tapScreenObj->SetActive(true);
    co_await touch->WaitForTap();
    Owner()->SetActive(false);
}

void JewelFilms::onStage(const std::string& stage) {
    // Opens the window while the film is still running; other stages are passed over.
    if (stage == "compThrough" || stage == "itemWindow") openReward();
}

void JewelFilms::openReward() {
    // Lowers the flag in the same step that reads it, so a second call finds nothing to open.
    if (!std::exchange(_hasReward, false)) return;
    Play(SoundManager::SE_WINDOW_OPEN);
    _rewardWindow->Open();
}
