/*
 * Plays the film of each boss in turn and waits for the player's choice. Play() drives it: show()
 * brings the film, the boss's details and finally the buttons, and the click handlers do no more
 * than set _choice, for which Play() waits. Going to the top ends the row early.
 */
#include "client/modes/stadium/StadiumMeeting.h"

#include "client/assets/pictures/Agent.h"
#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/text/TextResources.h"
#include "client/modes/stadium/StadiumBossInfo.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Rs2.h"
#include "engine/ui/Text.h"

STORED(StadiumMeeting, _film, _boss, _objButtonTop, _txtBattle)
HANDLERS(StadiumMeeting, OnClickBattle, OnClickTop)

using namespace Qm;
using Tonvi::AudioManager::Play;

std::vector<Stadium::Boss> StadiumMeeting::Met(const Stadium::Result& result, bool inMatch) {
    std::vector<Stadium::Boss> bosses;
    // Deep copies, so that the bosses don't depend on the result from which they come.
    for (const auto boss : inMatch ? result.EndMatch().EncountBattles() : result.DoBattle().EncountBattles()) bosses.push_back(DeepCopy(boss));
    if (!Stadium::Now().HasInvitations && bosses.size() > 1) bosses.resize(1);    // the others wait in the list
    return bosses;
}

void StadiumMeeting::OnCreated() {
    _film->Reached.Add({this, &StadiumMeeting::onStage});
    _boss->Owner()->SetActive(false);
    _objButtonTop->SetActive(false);
}

void StadiumMeeting::onStage(const std::string& stage) {
    if (stage == "numStrt") showInfo();
}

void StadiumMeeting::showInfo() {
    // Called by the film's event and again after the film, in case the event never came. The
    // second call changes nothing.
    if (_boss->Owner()->IsOn()) return;
    _boss->Owner()->SetActive(true);
    _boss->setBossData(_met);
}

Answer<bool> StadiumMeeting::Play(std::vector<Stadium::Boss> bosses) {
    for (std::size_t i = 0; i < bosses.size(); ++i) {
        // Without this reset the choice for the previous boss would still stand, and the next one
        // would be passed over at once.
        _choice = Choice::NONE;
        co_await show(bosses[i], i + 1 == bosses.size());
        co_await Until([this] { return _choice != Choice::NONE; });
        _objButtonTop->SetActive(false);
        if (_choice == Choice::TOP) co_return false;
    }
    // For the bosses before the last, the fight button just leads to the next. The last must still
    // be on after the player's choice, or nothing is selected.
    if (bosses.empty() || !co_await Stadium::IsStillOn(bosses.back())) co_return false;
    Stadium::Now().Select(bosses.back().BattleId());
    co_return true;
}

// The buttons come a second after the film, and also without it.
Routine StadiumMeeting::show(Stadium::Boss boss, bool isLast) {
    _boss->Owner()->SetActive(false);
    // Set before the film starts, as showInfo() reads it when the film's event comes.
    _met = boss;
    _txtBattle->SetText(TextResources::GetText(isLast ? "TXT_RS__FIGHT" : "TXT_RS__NEXT"));
    co_await Stadium::ShowGround(Stadium::getBossBgName(boss));
    co_await _film->Load(Stadium::FILMS, "boss_appear_vanim", "boss_appear_info");
    _film->SetPicture("boss", co_await TextureLoader::LoadPicture<Texture>(TextureLoader::RisingStadium2BossIconAgent::Find(boss.Cat(), 1)));
    _film->ShowFrame("_root.mc_stadium", int(boss.Cat()));
    _film->ShowFrame("_root.mc_gauge", boss.IsGaugeMax() ? 2 : 1);
    co_await _film->Play("stadiumEnd", 2);
    showInfo();
    co_await Seconds(1);
    _objButtonTop->SetActive(true);
}

void StadiumMeeting::OnClickBattle() {
    // Just the first tap counts, until Play() has taken the choice and hidden the buttons. The
    // sound needs its leading colons, since the member Play would be found otherwise.
    if (!IsAppearButtonActive() || _choice != Choice::NONE) return;
    ::Play(SoundManager::SE_OK);
    _choice = Choice::FIGHT;
}

void StadiumMeeting::OnClickTop() {
    if (!IsAppearButtonActive() || _choice != Choice::NONE) return;
    ::Play(SoundManager::SE_OK);
    _choice = Choice::TOP;
}
