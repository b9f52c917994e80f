#include "client/modes/stadium/StadiumFight.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/cards/OwnCard.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/text/TextResources.h"
#include "client/modes/stadium/StadiumBossInfo.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

STORED(StadiumStriker, _card, _group, _txtPower)
STORED(RisingStadium2BossBattleBaseObj, _boss, _film, _strikers, _txtCost, _txtDamage, _txtAttackPoint, _txtBossHpNow, _damageTween, _objCritical, _objSkipButtonTop,
       _objEndButtonTop)
HANDLERS(RisingStadium2BossBattleBaseObj, OnClickSkipAttack, OnClickBattleOk)

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using Action = SceneManager::Action;

namespace {

constexpr char SKIPPED[] = "skipped";
constexpr Color YELLOW{1, 1, 0}, OVER{254 / 255.f, 239 / 255.f, 0};

}    // namespace

void StadiumStriker::Setup(std::uint64_t userCardId) {
    _card->SetCard(userCardId);
    _group->SetAlpha(0.38f);
    _txtPower->SetText("");
}

void StadiumStriker::Reveal(std::uint32_t power, bool isCritical) {
    _group->SetAlpha(1);
    _txtPower->SetText(std::to_string(power));
    _txtPower->SetColor(isCritical ? YELLOW : Color{1, 1, 1});
}

// ---- Before the first strike ---------------------------------------------------------------------------------------

Answer<bool> RisingStadium2BossBattleBaseObj::Setup() {
    _result = DeepCopy(Stadium::Now().LastResult());
    const auto fight = _result.DoBattle();
    const std::uint32_t bp = Stadium::Now().NowSelectBossBp;
    for (auto& hidden : {_objSkipButtonTop, _objEndButtonTop, _objCritical}) hidden->SetActive(false);
    for (auto& text : {_txtDamage, _txtAttackPoint}) text->SetText("");
    _txtCost->SetText(bp ? Format(GetText("TXT_RS__BY_BP"), bp) : GetText("TXT_RS__BY_ITEM"));
    for (std::size_t i = 0; i < _strikers.size(); ++i) {
        _strikers[i]->Owner()->SetActive(i < fight.BattleDetails().Count());
        if (_strikers[i]->Owner()->IsOn()) _strikers[i]->Setup(fight.BattleDetails()[i].UserCardId());
    }
    _progressNow = fight.ExecBattle().ProgressNow();
    for (const auto card : fight.BattleDetails()) _progressNow -= card.Param();
    _film->Reached.Add({this, &RisingStadium2BossBattleBaseObj::onStage});
    _boss->setBossData(fight.ExecBattle());
    _boss->ShowProgress(_progressNow, fight.ExecBattle().ProgressMax());

    if (!fight.ExecBattle().Exists()) co_return true;
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::ReplayDemo);
    _crowd.emplace(SoundManager::SE_GC_GHEER1_LOOP);
    _hasFilm = co_await _film->Load(Stadium::FILMS, "boss_battle_vanim", "boss_battle_info");
    _film->SetPicture("boss", co_await TextureLoader::LoadPicture<Texture>(TextureLoader::RisingStadium2BossIconAgent::Find(fight.ExecBattle().Cat(), 1)));
    _film->ShowFrame("_root.mc_stadium", int(fight.ExecBattle().Cat()));
    co_return true;
}

// ---- Strikes -------------------------------------------------------------------------------------------------------

Routine RisingStadium2BossBattleBaseObj::fight() {
    _objSkipButtonTop->SetActive(true);
    for (int i = 0; i < int(_result.DoBattle().BattleDetails().Count()); ++i) co_await strike(i);
    _objSkipButtonTop->SetActive(false);
    co_await Seconds(1);
    _objEndButtonTop->SetActive(true);
}

// Its film sets the pace: when the card is there, when the ball is in, and when the next one may come.
Routine RisingStadium2BossBattleBaseObj::strike(int targetNo) {
    const auto detail = _result.DoBattle().BattleDetails()[targetNo];
    const std::uint32_t cardId = CardUtil::GetCardId(detail.UserCardId());
    using SIZE = CSDEF::CARD::SIZE;
    const auto card = co_await TextureLoader::LoadPicture<Texture>(TextureLoader::CardAgent::Find(cardId, SIZE::MIDDLE));
    if (detail.IsCritical()) _film->SetPicture("cutin", co_await TextureLoader::LoadPicture<Texture>(TextureLoader::CardAgent::Find(cardId, SIZE::MATCH_FRONT)));
    _film->SetPicture("card", card);        // at last, as the card before still leaves
    _film->ShowFrame("_root.mc_cutin", detail.IsCritical() ? "fr_cut1" : "fr_cut0");
    _film->ShowFrame("_root.mc_card.mc_sp", detail.IsSpecial() ? "fr_sp1" : "fr_sp0");
    _stage.clear();
    _objCritical->SetActive(false);
    _txtDamage->SetText("");
    _film->PlayFrom("fr_strt");
    co_await untilStage("cardAttack");
    doBossAttack(targetNo);
    co_await untilStage("cardAttackEnd");
    _boss->ShowProgress(_progressNow + _attackPoint, _result.DoBattle().ExecBattle().ProgressMax());
}

void RisingStadium2BossBattleBaseObj::onStage(const std::string& stage) {
    if (stage.starts_with("cardAttack")) _stage = stage;           // all others are sounds
}

// A tap passes all stages of this strike. Without the film, or if it stands still, they pass by themselves.
Routine RisingStadium2BossBattleBaseObj::untilStage(std::string stage) {
    const double end = World::Time() + (_hasFilm ? 2 : 0.3);
    co_await Until([this, &stage, end] { return _stage == stage || _stage == SKIPPED || World::Time() > end; });
}

void RisingStadium2BossBattleBaseObj::doBossAttack(int targetNo) {
    const auto detail = _result.DoBattle().BattleDetails()[targetNo];
    const std::int64_t max = _result.DoBattle().ExecBattle().ProgressMax();
    _attackPoint += detail.Param();
    if (std::size_t(targetNo) < _strikers.size()) _strikers[std::size_t(targetNo)]->Reveal(detail.Param(), detail.IsCritical());
    _txtDamage->SetText(Format("+{0}", detail.Param()));
    _damageTween->Run(true, true);
    _objCritical->SetActive(detail.IsCritical());
    _txtAttackPoint->SetText(std::to_string(_attackPoint));
    _boss->ShowProgress(_progressNow + _attackPoint, max, detail.Param());
    if (_progressNow + _attackPoint > max) _txtBossHpNow->SetColor(OVER);
}

void RisingStadium2BossBattleBaseObj::OnClickSkipAttack() {
    if (_objSkipButtonTop->IsOn()) _stage = SKIPPED;
}

// ---- On ------------------------------------------------------------------------------------------------------------

void RisingStadium2BossBattleBaseObj::OnClickBattleOk() {
    if (!_objEndButtonTop->IsOn() || PlainBody::IsBusy()) return;
    Play(SoundManager::SE_OK);
    _crowd.reset();
    SoundManager::StopBgm();
    const auto boss = _result.DoBattle().ExecBattle();
    const bool isBeaten = boss.Exists() && Stadium::IsBeaten(boss);
    go(isBeaten ? Action::Ahead : Action::Follow, Stadium::Now().Scene(isBeaten ? "BossResult" : boss.Exists() ? "BossTop" : "Top"));
}

bool RisingStadium2BossBattleBaseObj::IsBusy() const { return PlainBody::IsBusy() || (!_objSkipButtonTop->IsOn() && !_objEndButtonTop->IsOn()); }

void RisingStadium2BossBattleBaseObj::OnClickBackButton() {
    if (_objSkipButtonTop->IsOn()) OnClickSkipAttack();
    else OnClickBattleOk();
}
