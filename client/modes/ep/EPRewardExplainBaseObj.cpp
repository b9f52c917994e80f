/*
 * Fills two lists with copies of templates, one for the boxes with the points they need and one
 * for the possible rewards. Setup does both in one go, and OnOkButton leads back to the scene
 * before.
 */
#include "client/modes/ep/EPRewardExplainBaseObj.h"

#include "client/assets/Assets.h"
#include "client/assets/pictures/AtlasAgents.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/ep/EPRewardItem.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(EPRewardExplainStrongBox, _frame, _box, _epText)
STORED(EPRewardExplainBaseObj, _boxList, _rewardList, _boxTemplate, _rewardTemplate)
HANDLERS(EPRewardExplainBaseObj, OnOkButton)

void EPRewardExplainStrongBox::Setup(const StrongBoxes::NormaElm& norma) {
    // The box's number is padded to three digits: 2 gives "Menu_img_flame_002".
    Qm::ShowPicture(_frame, Qm::Assets::Load<Sprite>("qm/menu/match/ep/menu_match_ep_reward", Format("Menu_img_flame_{0:d3}", int(norma.box))));
    Qm::ShowPicture(_box, Qm::TextureLoader::StrongBoxIconAgent::Load(norma.box, false));
    _epText->SetText(std::to_string(norma.ep));
}

void EPRewardExplainBaseObj::Setup() {
    // Each copy is switched on by itself, so the template can stay off in the scene.
    const auto add = [](const Object& original, Ref<Object> list) {
        const auto copy = Spawn(original, list);
        copy->SetActive(true);
        return copy;
    };
    // The copies are added to what the lists hold already, so Setup is to be called once for each
    // body.
    for (auto& norma : StrongBoxes::NormasOf(MatchDataManager::GetEpRewardId())) add(*_boxTemplate->Owner(), _boxList)->Get<EPRewardExplainStrongBox>()->Setup(norma);
    for (auto& reward : StrongBoxes::PossibleRewards()) add(*_rewardTemplate->Owner(), _rewardList->Content())->Get<EPRewardItem>()->Setup(reward);
}

void EPRewardExplainBaseObj::OnOkButton() {
    // The button and the back key may come close together; only the first asks for the scene
    // change, as a second Back could leave one scene too many.
    if (std::exchange(_isClosing, true)) return;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
    Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Back);
}
