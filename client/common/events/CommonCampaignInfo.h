// The banner above a list that tells of running campaigns: one stays, several take turns, each until its end.
#pragma once

#include "client/Client.h"
#include "client/common/DrxCommon.h"
#include "engine/text/Alignment.h"

namespace Qm::WorkData::Common { struct CampaignWork; }
namespace engine { class CanvasGroup; class HorizontalGroup; class Image; class Sprite; class Text; }

class CommonCampaignInfo : public Component {
    COMPONENT(CommonCampaignInfo, Component)

    Ref<CanvasGroup> _objTop;                          // fades in and out
    Ref<HorizontalGroup> _objCampaignMain, _objLimitTime;
    Ref<Image> _imgCampaignIcon;
    Ref<Text> _txtCampaignText, _txtLimitTime;

    struct Campaign {
        std::uint32_t id;
        std::optional<DateTime> end;                   // shown with the time that is left
    };
    std::vector<Campaign> _campaigns;
    DrxCommon _drxCom;
    Running _display;
    Routine _waiting;                                  // goes on once the banner is seen

    void OnEnabled() override;
    void OnDisabled() override;
    void set(std::vector<Campaign> campaigns, Alignment anchor, bool bOverScreen);
    Routine show();
    Routine showOne(Campaign campaign);
    Routine takeTurn(Campaign campaign);
    static Answer<std::shared_ptr<Sprite>> loadIcon(const Campaign& campaign);
    void tell(const Campaign& campaign);

public:
    // With bOverScreen it is a little wider than what it stands in.
    void setCampaignInfo(const std::vector<Qm::WorkData::Common::CampaignWork>& targetCampaigns, Alignment targetAnchor,
                         bool bOverScreen);
    void setCampaignInfo(const std::vector<std::uint32_t>& campaignIds, Alignment targetAnchor, bool bOverScreen);
    void changeSize(int height, int fontSize);
};
