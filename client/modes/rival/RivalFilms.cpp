/*
 * Loads and plays the two films of the event, the rival's entrance and the opening of a box. Load
 * brings in the film first and then gives it its pictures and frame labels, so it has to be done
 * before Play runs it from its second frame to the end.
 */
#include "client/modes/rival/RivalFilms.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/modes/rival/RivalMatch.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(RivalMatchDispRivalVanimObj, _vanim)
STORED(RivalMatchEpBoxVanimObj, _vanim, _txtItemNum)

using namespace Qm::TextureLoader;
using RivalMatchDataManager::RIVAL_MATCH_MAIN_BUNDLE;

namespace {

// The names of what code exchanges in the films. Boxes that open at once have a picture each.
constexpr char PLACEHOLDER_RIVAL_TEAM_NAME[] = "rival_name", PLACEHOLDER_ITEM_NAME[] = "item_";
constexpr int FIRST_FRAME = 2;                             // they rest in the one before

}    // namespace

Routine RivalMatchDispRivalVanimObj::Load(std::uint32_t stageId) {
    const auto stage = Qm::MasterData::RivalMatchStage[stageId];
    const bool isBonus = stage.IsBonus();
    // A bonus stage gets the label "fr_lv0" whatever level it has; another of level 3 gets
    // "fr_lv3".
    const std::uint32_t level = isBonus ? 0 : std::uint32_t(stage.Level());
    co_await _vanim->Load(RIVAL_MATCH_MAIN_BUNDLE, "RM_ani_rival_vanim", "RM_ani_rival_info");
    _vanim->SetPicture(PLACEHOLDER_RIVAL_TEAM_NAME, co_await LoadPicture<Texture>(RivalMatchRivalNameAgent::Find(isBonus)));
    _vanim->ShowFrame("_root.mc_match", Format("fr_lv{0}", level));
}

Routine RivalMatchDispRivalVanimObj::Play() { co_await _vanim->Play("matchEnd", FIRST_FRAME); }

Routine RivalMatchEpBoxVanimObj::Load(int index, StrongBoxes::Drawn drawn) {
    const auto& reward = drawn.reward;
    // The card is asked only if the reward is one.
    const bool isKira = reward.Cat1 == EventCommon::CATE::CARD && drawn.card.IsKira();
    _txtItemNum->SetText(std::to_string(reward.Num));
    // The number would give the reward away, so it stays hidden until Play has come to its end.
    _txtItemNum->Owner()->SetActive(false);
    co_await _vanim->Load(RIVAL_MATCH_MAIN_BUNDLE, "RM_ani_box_vanim", "RM_ani_box_info");
    // The index counts from 0 but the film's names from 1: index 0 fills "item_1" and shows frame
    // 1 of the item.
    _vanim->SetPicture(Format("{0}{1}", PLACEHOLDER_ITEM_NAME, index + 1), co_await LoadPicture<Texture>(IconAgent::Find(reward.Cat1, reward.Cat2, reward.Cat3)));
    _vanim->ShowFrame("_root.mc_item", index + 1);
    _vanim->ShowFrame("_root.mc_box", Format("fr_box{0}", int(drawn.realBox)));
    _vanim->ShowFrame("_root.mc_kira", Format("fr_kira{0}", int(isKira)));
}

Routine RivalMatchEpBoxVanimObj::Play() {
    co_await _vanim->Play("itemGet", FIRST_FRAME);
    _txtItemNum->Owner()->SetActive(true);
}
