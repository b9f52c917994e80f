// Fills with an icon for each coin and note that has dropped, from the lower left upwards.
#pragma once

#include "client/rewards/draws/KozuchiCommon.h"

namespace engine { class Image; class Sprite; }

class KozuchiMoneyGauge : public Component {
    COMPONENT(KozuchiMoneyGauge, Component)

    std::vector<std::shared_ptr<Sprite>> _moneySprites;    // by the kinds of money
    std::vector<Ref<Image>> _iconList;
    int _dispNum = 0;

public:
    void Setup(const std::vector<KozuchiCommon::MoneyElm>& moneys);    // none is shown yet
    int DispNum() const { return _dispNum; }
    void SetDispNum(int count);
};
