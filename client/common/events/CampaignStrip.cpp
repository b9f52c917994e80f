/*
 * Shows running campaigns in turn, using two places so that one can fade in while the other fades
 * out. CampaignStrip keeps the sorted list and decides what comes next; CampaignPlace draws one
 * campaign, fades it and measures how long it has been seen. A derived class hands in the list
 * through show, and OnUpdate does the rest. _campObjs needs two places, as _objIndex switches
 * between 0 and 1.
 */
#include "client/common/events/CampaignStrip.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/DrxCommon.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Texts.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/net/HxTime.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;

STORED(CampaignPlace, _group, _iconImage, _nameText, _timeText)
STORED(CampaignStrip, _campObjs)

// ---- One of them ---------------------------------------------------------------------------------------------------

void CampaignPlace::Open(std::uint32_t campaignId, bool fade) {
    const auto campaign = MasterData::Campaign[campaignId];
    ShowPicture(_iconImage, TextureLoader::CampaignIconAgent::Load(campaign.CampaignIconId()));
    _nameText->SetText(campaign.CampaignName());
    _group->SetAlpha(fade ? 0.f : 1.f);
    _isOpen = true;
}

void CampaignPlace::Stay(DateTime now, DateTime end) {
    _timeText->SetText(Util::GetRestTimeString(now, end, {GetText("TXT_SYS__REST_MINUTE"), GetText("TXT_SYS__REST_HOUR"), GetText("TXT_SYS__REST_DAY")}));
    _dispSec = 0;
}

void CampaignPlace::Clear() {
    _isOpen = false;
    _group->SetAlpha(0);
}

void CampaignPlace::OnUpdate() {
    constexpr double FADE_SEC = 0.5;
    const auto step = float(World::Delta() / FADE_SEC);
    // Time counts only at full opacity, so the half second of fading in isn't taken from the
    // campaign's turn.
    if (_isOpen && _group->Alpha() >= 1) _dispSec += World::Delta();
    _group->SetAlpha(std::clamp(_group->Alpha() + (_isOpen ? step : -step), 0.f, 1.f));
}

// ---- All of them ---------------------------------------------------------------------------------------------------

void CampaignStrip::show(const std::vector<Campaign>& campaigns, DateTime now) {
    for (const auto place : _campObjs) place->Clear();
    // Below, each campaign goes behind those that begin earlier or at the same moment, which keeps
    // the list sorted. Ids without a row are left out.
    _infos.clear();
    for (const Campaign& each : campaigns)
        if (MasterData::Campaign.Exists(each.id)) _infos.insert(std::ranges::upper_bound(_infos, each.start, {}, &Campaign::start), each);
    // From -1, next begins its search at index 0.
    _infoIndex = -1, _objIndex = 0;
    open(next(now), now, false);
}

// After the one that is shown, then from the first on; -1: no other one runs.
int CampaignStrip::next(DateTime now) const {
    const int count = int(_infos.size());
    // With three campaigns and index 1 shown, it tries 2, then 0, and skips 1 itself. An empty
    // list never reaches the modulo.
    for (int i = 1; i <= count; ++i) {
        const int index = (_infoIndex + i) % count;
        if (index != _infoIndex && DrxCommon::IsWithinPeriod(_infos[std::size_t(index)].start, _infos[std::size_t(index)].end, now)) return index;
    }
    return -1;
}

void CampaignStrip::open(int index, DateTime now, bool fade) {
    _infoIndex = index;
    // onAny is told only when the state changes, not at each switch between campaigns.
    if (const bool isAny = index >= 0; std::exchange(_isAny, isAny) != isAny) onAny(isAny);
    if (index < 0) return;
    _campObjs.at(_objIndex)->Open(_infos[std::size_t(index)].id, fade);
    _campObjs.at(_objIndex)->Stay(now, _infos[std::size_t(index)].end);
}

void CampaignStrip::OnUpdate() {
    constexpr double CAMPAIGN_CHANGE_SEC = 3;
    // While nothing is shown, this goes on to search at each update, so a campaign that begins
    // later is picked up.
    if (_infos.empty() || (_infoIndex >= 0 && _campObjs.at(_objIndex)->DispSec() <= CAMPAIGN_CHANGE_SEC)) return;
    const auto shown = _campObjs.at(_objIndex);
    const DateTime now = HxTime::GetNowJST();
    const int index = next(now);
    // The only one running stays where it is without fading. Its remaining time is written anew
    // and its three seconds start again.
    if (index < 0 && _infoIndex >= 0 && now < _infos[std::size_t(_infoIndex)].end) return shown->Stay(now, _infos[std::size_t(_infoIndex)].end);
    if (_infoIndex >= 0) shown->Close();
    // The place changes only if another campaign follows; the old one fades out where it stood.
    if (index >= 0) _objIndex = 1 - _objIndex;
    // If the last campaign has ended, index is -1 and open just reports that none is left. If none
    // was shown before either, nothing happens.
    if (index != _infoIndex) open(index, now, true);
}
