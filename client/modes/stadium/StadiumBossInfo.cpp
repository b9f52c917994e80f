#include "client/modes/stadium/StadiumBossInfo.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Rs2.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

STORED(RisingStadium2BossInfo, _kinds, _txtKind, _txtBossLv, _txtLimitTime, _txtBossHpNow, _txtBossHpMax, _imgBossDmg, _imgBossDmgNext, _imgBossEventIcon,
       _objLimitTime, _objAttentionIcon)

using namespace Qm;
using CSDEF::RS2::BATTLE_EVENT;

void RisingStadium2BossInfo::setBossData(const Stadium::Boss& boss) {
    const bool isBeaten = Stadium::IsBeaten(boss);
    for (auto& kind : _kinds) kind->SetValue(int(boss.Cat()) - 1);
    const bool isTera = !Stadium::Now().HasInvitations && boss.Cat() == CSDEF::RS2::BATTLE_CAT::GIGA;
    if (_txtKind) _txtKind->SetText(TextResources::GetText(isTera ? "TXT_RS__TERA" : Format("TXT_RS__KIND_{0}", int(boss.Cat()))));
    if (_txtBossLv) _txtBossLv->SetText(Format("Lv.{0}", boss.Level()));
    ShowProgress(boss.ProgressNow(), boss.ProgressMax());
    if (_objAttentionIcon) _objAttentionIcon->SetActive(isBeaten);
    if (_objLimitTime) _objLimitTime->SetActive(!isBeaten || !_objAttentionIcon);

    _limit.Stop();                                     // that of an earlier boss
    _txtLimitTime->SetColor({1, 1, 1});
    _limit = Start(DrxCommon().showLimitTime(_txtLimitTime, boss.EndDt(), TextResources::GetText("TXT_RS__00007"), Stadium::BOSS_TIME_LIMIT_WARN_BASE_MIN));

    if (!_imgBossEventIcon) return;
    const bool hasEvent = boss.Cat() == CSDEF::RS2::BATTLE_CAT::NORMAL && boss.Event() != BATTLE_EVENT::NONE;
    ShowPicture(_imgBossEventIcon, TextureLoader::RisingStadium2BossEventIconAgent::Load(hasEvent ? boss.Event() : BATTLE_EVENT::NONE));
}

void RisingStadium2BossInfo::ShowProgress(std::int64_t now, std::int64_t max, std::int64_t added) {
    const auto share = [max](std::int64_t progress) { return max ? float(progress) / float(max) : 0.f; };
    if (_txtBossHpNow) _txtBossHpNow->SetText(std::to_string(now));
    if (_txtBossHpMax) _txtBossHpMax->SetText(Format("/{0}", max));
    if (_imgBossDmg) _imgBossDmg->SetValue(share(now - added));
    if (_imgBossDmgNext) _imgBossDmgNext->SetValue(share(now));
}
