/*
 * Hands a match's campaigns to the strip that shows them.
 */
#include "client/modes/rooms/Campaigns.h"

#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Em.h"

STORED(TBnxCampaignObj)
STORED(TBnxCampaignManager, _baseImage)

void TBnxCampaignManager::Setup(const Qm::WorkData::Mode::Em::MatchWork& match, DateTime now) {
    std::vector<Campaign> campaigns;
    // The start belongs to the match's time, the end doesn't; outside it the strip gets an empty
    // list.
    if (match.StartDt() <= now && now < match.EndDt())
        for (const auto campaign : match.Campaigns()) campaigns.push_back({campaign.CampaignId(), campaign.StartDt(), campaign.EndDt()});
    show(campaigns, now);
}
