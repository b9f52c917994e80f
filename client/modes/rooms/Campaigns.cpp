#include "client/modes/rooms/Campaigns.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/DrxCommon.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Texts.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/net/HxTime.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Em.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;

STORED(TBnxCampaignObj, _group, _iconImage, _nameText, _timeText)
STORED(TBnxCampaignManager, _baseImage, _campObjs)

void TBnxCampaignObj::Open(std::uint32_t campaignId, const std::string& rest, bool fade) {
    const auto campaign = MasterData::Campaign[campaignId];
    ShowPicture(_iconImage, TextureLoader::CampaignIconAgent::Load(campaign.CampaignIconId()));
    _nameText->SetText(campaign.CampaignName());
    _timeText->SetText(rest);
    _group->SetAlpha(fade ? 0.f : 1.f);
    _isOpen = true, _dispSec = 0;
}

void TBnxCampaignObj::OnUpdate() {
    constexpr double FADE_SEC = 0.5;
    const auto step = float(World::Delta() / FADE_SEC);
    if (_isOpen && _group->Alpha() >= 1) _dispSec += World::Delta();
    _group->SetAlpha(std::clamp(_group->Alpha() + (_isOpen ? step : -step), 0.f, 1.f));
}

void TBnxCampaignManager::OnCreated() { _baseImage->SetActive(false); }

void TBnxCampaignManager::Setup(const WorkData::Mode::Em::MatchWork& match, DateTime now) {
    _infos.clear();
    if (match.StartDt() <= now && now < match.EndDt())
        for (const auto campaign : match.Campaigns())
            if (now < campaign.EndDt() && MasterData::Campaign.Exists(campaign.CampaignId()))
                _infos.insert(std::ranges::upper_bound(_infos, campaign.StartDt(), {}, &Campaign::start), {campaign.CampaignId(), campaign.StartDt(), campaign.EndDt()});
    _infoIndex = -1, _objIndex = 0;
    show(next(now), now, false);
}

// After the one that is shown, then from the first on; -1: no other one runs.
int TBnxCampaignManager::next(DateTime now) const {
    const int count = int(_infos.size());
    for (int i = 1; i <= count; ++i) {
        const int index = (_infoIndex + i) % count;
        if (index != _infoIndex && DrxCommon::IsWithinPeriod(_infos[std::size_t(index)].start, _infos[std::size_t(index)].end, now)) return index;
    }
    return -1;
}

void TBnxCampaignManager::show(int index, DateTime now, bool fade) {
    _infoIndex = index;
    _baseImage->SetActive(index >= 0);
    if (index < 0) return;
    const Campaign& campaign = _infos[std::size_t(index)];
    _campObjs.at(_objIndex)->Open(campaign.id, Util::GetRestTimeString(now, campaign.end, {GetText("TXT_SYS__REST_MINUTE"), GetText("TXT_SYS__REST_HOUR"), GetText("TXT_SYS__REST_DAY")}), fade);
}

void TBnxCampaignManager::OnUpdate() {
    constexpr double CAMPAIGN_CHANGE_SEC = 3;
    const auto shown = _campObjs.at(_objIndex);
    if (_infos.empty() || (_infoIndex >= 0 && shown->DispSec() <= CAMPAIGN_CHANGE_SEC)) return;
    const DateTime now = HxTime::GetNowJST();
    const int index = next(now);
    if (index < 0 && _infoIndex >= 0 && now < _infos[std::size_t(_infoIndex)].end) return shown->ResetTimer();
    if (_infoIndex >= 0) shown->Close();
    if (index >= 0) _objIndex = 1 - _objIndex;
    if (index != _infoIndex) show(index, now, true);
}
