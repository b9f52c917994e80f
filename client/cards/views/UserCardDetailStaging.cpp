// How a card has grown, step by step: limit breaks, shine, experience with its levels, a special skill. Whatever doesn't load
// is left out.
#include "client/assets/VanimLoader.h"
#include "client/cards/views/CardInfoView.h"
#include "client/cards/views/UserCardDetailInfoPopup.h"
#include "client/common/Constants.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/parts/RarityStar.h"
#include "client/common/widgets/NumberPlate.h"
#include "client/sound/LoopSound.h"
#include "client/workdata/nodes/Card.h"
#include "engine/anim/Animator.h"
#include "engine/ui/CanvasGroup.h"

using Constants::Menu::Common::BUNDLE_SUB_PATH;
using CSDEF::CARD::TRAINING_RESULT;
using Qm::SoundManager;
using Tonvi::AudioManager::Play;

namespace {

// A frame of 1/60 s moves the gauge by 1/60 / 0.12, about 14 % of the level, so a level takes
// seven or eight frames whatever it costs.
constexpr double DIRECTION_EXT_SEC = 0.12,         // in which the gauge passes a whole level
                 LONGEST_EFFECT_SEC = 3;           // for animations that never say that they have ended

// Gives up after LONGEST_EFFECT_SEC, so that an end that never comes can't keep the window busy.
Routine waitOrGoOn(std::function<bool()> condition) {
    const double end = World::Time() + LONGEST_EFFECT_SEC;
    co_await Until([=] { return condition() || World::Time() > end; });
}

}    // namespace

// The steps run one after the other, and each leaves at once if its part of the card hasn't grown.
// Without a last state the window just appears. The busy mark falls before done is called, so the
// callback finds a window that is ready for touches.
Routine UserCardDetailInfoPopup::directionProc(Callback<> done, TRAINING_RESULT result, std::string voice) {
    co_await appear();
    if (_cardLast) {
        co_await showLimitBreak();
        co_await showKira();
        co_await showExp(result, voice);
        co_await showSpSkill();
    }
    _isSkippable = false;
    _footerGroup->SetInteractable(true);
    _isBusy = false;
    done();
}

// One step, however many there were.
Routine UserCardDetailInfoPopup::showLimitBreak() {
    const auto before = _cardBase->LbCnt();
    if (before >= _cardLast->LbCnt()) co_return;
    // ShowGrowth gets the whole growth since _cardBase, not since the step before, so the later
    // steps have to pass the limit breaks again.
    _info->ShowGrowth({.lbCnt = _cardLast->LbCnt() - before});
    if (before < Qm::CardUtil::LB_NUM_MAX) {
        const auto number = _info->LevelMaxNumber();
        number->StartExpandAnime(false);
        co_await waitOrGoOn([=] { return !number->IsExpandAnime(); });
    }
    _info->ShowOwnSense(_cardBase->KnackAddCnt() + 1);
}

Routine UserCardDetailInfoPopup::showKira() {
    if (_cardBase->IsKira() || !_cardLast->IsKira()) co_return;
    _info->ShowGrowth({.lbCnt = _cardLast->LbCnt() - _cardBase->LbCnt(), .isKira = true});
    const auto numbers = _info->ParamNumbers();
    for (const auto number : numbers) number->StartExpandAnime(false);
    _info->Picture()->SetKira(true);
    _info->Stars()->SetSpecial(true);
    // All the numbers were started together, so the first stands for the rest. There must be at
    // least one.
    co_await waitOrGoOn([=] { return !numbers.front()->IsExpandAnime(); });
}

Routine UserCardDetailInfoPopup::loadLevelUp() {
    if (_levelUp) co_return;
    _levelUp = co_await VanimLoader::Create(_vanimLevelUpArea, BUNDLE_SUB_PATH, "Card_eff_nrml_levelup_vanim", "Card_eff_nrml_levelup_info");
    if (_levelUp) _levelUp->GoToAndStop(Vanim::ROOT, 1);
}

Routine UserCardDetailInfoPopup::showExp(TRAINING_RESULT result, std::string voice) {
    const std::uint64_t from = _cardBase->Exp(), to = _cardLast->Exp();
    if (to <= from) co_return;
    // Loads while the banner is shown instead of holding it up. A level that is reached before the
    // animation is there, or after it failed to load, is celebrated without it.
    Start(loadLevelUp());

    const auto banner = result == TRAINING_RESULT::GREAT_SUCCESS   ? _resultGreatSuccess
                        : result == TRAINING_RESULT::ULTRA_SUCCESS ? _resultSuperSuccess
                                                                   : _resultSuccess;
    if (!voice.empty()) Play(voice);
    Play(SoundManager::SE_SUCCESS);
    if (result == TRAINING_RESULT::ULTRA_SUCCESS) Play(SoundManager::SE_GC_FLASH1);
    banner->SetActive(true);
    // The banner has only just been switched on, so its animator gets a frame before it's asked
    // how far it is. A banner without an animator goes again at once.
    co_await NextFrame;
    co_await waitOrGoOn([=] { const auto animator = banner->Get<Animator>(); return !animator || animator->Part() >= 1; });
    banner->SetActive(false);

    _isSkippable = true;
    const std::uint32_t lbCnt = _cardLast->LbCnt() - _cardBase->LbCnt();
    const bool isKira = _cardLast->IsKira();
    const LoopSound sound(SoundManager::SE_LEVEL_GUAGE_LOOP);
    for (std::uint64_t now = from; now < to && !_info->Levels().isLevelMaxAfter;) {
        const auto& levels = _info->Levels();
        // Kept as a number from before ShowGrowth, to be compared with the level after it.
        const auto level = levels.levelAfter;
        // At least 1, since a short frame in a cheap level rounds down to 0 and the gauge would
        // stand still.
        const auto step = std::max<std::uint64_t>(1, std::uint64_t(World::Delta() * double(levels.expNext) / DIRECTION_EXT_SEC));
        // Stops where the level ends, so that none is passed without its celebration: from 950
        // with a step of 83, an expMax of 1000 and a goal of 1400 it goes to 1000, not 1033. The
        // now + 1 keeps it moving when expMax isn't ahead. A skip goes straight to the goal, and
        // several levels then share one celebration.
        now = _isSkipped ? to : std::min({now + step, to, std::max(levels.expMax, now + 1)});
        _info->ShowGrowth({now - from, lbCnt, isKira});
        if (_info->Levels().levelAfter > level) co_await celebrateLevel();
        co_await NextFrame;
    }
}

Routine UserCardDetailInfoPopup::celebrateLevel() {
    // Shared with the handler, which may still be called when the wait has given up and this
    // routine is over.
    const auto hasEnded = std::make_shared<bool>();
    if (_levelUp) {
        // The same animation plays for every level, so the handler of the previous one is taken
        // off before a new one is added.
        _levelUp->OnEvent("nrmlLvupEnd") = {};
        _levelUp->OnEvent("nrmlLvupEnd").Add({this, [hasEnded](Ref<Vanim>, const std::string&) { *hasEnded = true; }});
        _levelUp->GoToAndPlay(Vanim::ROOT, 1);
    }
    Play(SoundManager::SE_LEVEL_UP);
    const auto level = _info->LevelNumber();
    level->StartExpandAnime(false);
    for (const auto number : _info->ParamNumbers()) number->StartExpandAnime(false);
    _info->HoldExpBar(true);
    // Whichever ends first lets the gauge go on. Without the animation the level's number decides
    // alone.
    co_await waitOrGoOn([=] { return *hasEnded || !level->IsExpandAnime(); });
    _info->HoldExpBar(false);
}

// The first that has risen.
Routine UserCardDetailInfoPopup::showSpSkill() {
    // Levels by slot, where the new list must be at least as long as the old one. From 1, 1, 0 to
    // 1, 2, 1 slot 1 is shown and slot 2 isn't.
    const auto before = _cardBase->GetSpSkillLvs(), after = _cardLast->GetSpSkillLvs();
    std::size_t slot = 0;
    while (slot < before.size() && before[slot] >= after[slot]) ++slot;
    if (slot == before.size()) co_return;
    const auto place = _info->SpSkill(slot);
    // Lets the skill change once: at the animation's event, or at the end if that event hasn't
    // come.
    const auto hasChanged = std::make_shared<bool>();
    if (!_skillLight) {
        const auto root = NewObject("SkillEffect", place);
        root->Place().MakeRect();
        root->Place().Fill();
        _skillLight = co_await VanimLoader::Create(root, BUNDLE_SUB_PATH, "Card_ani_panel_light_vanim", "Card_ani_panel_light_info");
    }
    if (_skillLight) {
        // The light is kept after its first use, so its root is moved to the slot that is shown
        // now.
        const auto root = _skillLight->Owner()->Parent();
        root->SetParent(place, Keep::LOCAL);
        root->Place().Fill();
        const auto hasEnded = std::make_shared<bool>();
        const auto change = [this, slot, hasChanged](Ref<Vanim>, const std::string&) {
            if (!std::exchange(*hasChanged, true)) _info->ShowSpSkill(slot, *_cardLast);
        };
        _skillLight->OnEvent("panelChng") = {};
        _skillLight->OnEvent("panelChng").Add({this, change});
        _skillLight->OnEvent("panelEnd") = {};
        _skillLight->OnEvent("panelEnd").Add({this, [hasEnded](Ref<Vanim>, const std::string&) { *hasEnded = true; }});
        _skillLight->GoToAndPlay(Vanim::ROOT, 1);
        Play(SoundManager::SE_ELECTRIC);
        co_await waitOrGoOn([=] { return *hasEnded; });
    }
    // Reached with the change still to do if the light didn't load or its event didn't come in
    // time. An event that comes even later then does nothing.
    if (!std::exchange(*hasChanged, true)) _info->ShowSpSkill(slot, *_cardLast);
}
