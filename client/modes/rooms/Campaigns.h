// The campaigns of a match to which each user brings one card.
#pragma once

#include "client/common/events/CampaignStrip.h"

namespace Qm::WorkData::Mode::Em { struct MatchWork; }

class TBnxCampaignObj : public CampaignPlace { COMPONENT(TBnxCampaignObj, CampaignPlace) };

class TBnxCampaignManager : public CampaignStrip {
    COMPONENT(TBnxCampaignManager, CampaignStrip)

    Ref<Object> _baseImage;                        // on which they stand

    void OnCreated() override { onAny(false); }
    void onAny(bool isAny) override { _baseImage->SetActive(isAny); }

public:
    void Setup(const Qm::WorkData::Mode::Em::MatchWork& match, DateTime now);
};
