// A picture of the stamp card that changes with each new card.
#pragma once

#include "client/common/widgets/ImageSelecter.h"

class LongLoginBonusImageSelecter : public ImageSelecter {
    COMPONENT(LongLoginBonusImageSelecter, ImageSelecter)

public:
    void SetStampNo(std::uint32_t stampNo) { if (MaxValue() > 0) SetValue(int(stampNo % std::uint32_t(MaxValue()))); }
};
