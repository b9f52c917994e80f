// A boss wherever one is listed: its figure by its kind, level, progress, and the time that is left.
#pragma once

#include "client/common/DrxCommon.h"
#include "client/modes/stadium/Stadium.h"

namespace engine { class Image; class Slider; }
class ImageSelecter;

class RisingStadium2BossInfo : public Component {
    COMPONENT(RisingStadium2BossInfo, Component)

    std::vector<Ref<ImageSelecter>> _kinds;            // its figure and what else differs by its kind; the third one is that of GIGA and TERA
    Ref<Text> _txtKind, _txtBossLv, _txtLimitTime, _txtBossHpNow, _txtBossHpMax;     // a layout may do without any of them
    Ref<Slider> _imgBossDmg, _imgBossDmgNext;          // its progress; behind that what the last strike adds
    Ref<Image> _imgBossEventIcon;
    Ref<Object> _objLimitTime, _objAttentionIcon;      // one or the other: it's beaten

    Running _limit;

public:
    void setBossData(const Stadium::Boss& boss);
    void ShowProgress(std::int64_t now, std::int64_t max, std::int64_t added = 0);
};
