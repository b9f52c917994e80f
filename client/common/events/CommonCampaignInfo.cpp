/*
 * Drives a banner for running campaigns: while more than one is left they fade in and out by
 * turns, and the last one stays up. Both setCampaignInfo overloads bring their input into one list
 * for set, which builds the routine show but only parks it in _waiting. OnEnabled starts what is
 * parked, and OnDisabled stops it and parks the rest, so the display goes on where it was
 * interrupted. The routines read _campaigns between turns, so set stops _display before it
 * replaces the list.
 */
#include "client/common/events/CommonCampaignInfo.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/workdata/nodes/Common.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LineGroup.h"
#include "engine/ui/Text.h"

STORED(CommonCampaignInfo, _objTop, _objCampaignMain, _objLimitTime, _imgCampaignIcon, _txtCampaignText, _txtLimitTime)

namespace {

constexpr float OVER_SCREEN = 20;
constexpr int FADE_STEPS = 5;
constexpr double FADE_STEP = 0.1, HOLD = 1;

std::string limitPattern() { return Qm::TextResources::GetText("TXT_MT__00010"); }

}    // namespace

void CommonCampaignInfo::setCampaignInfo(const std::vector<Qm::WorkData::Common::CampaignWork>& targetCampaigns,
                                         Alignment targetAnchor, bool bOverScreen) {
    std::vector<Campaign> campaigns;
    for (auto& campaign : targetCampaigns) campaigns.push_back({campaign.CampaignId(), campaign.EndDt()});
    set(std::move(campaigns), targetAnchor, bOverScreen);
}

void CommonCampaignInfo::setCampaignInfo(const std::vector<std::uint32_t>& campaignIds, Alignment targetAnchor,
                                         bool bOverScreen) {
    std::vector<Campaign> campaigns;
    // Without an end a campaign shows no time, never drops out of the turns, and stays up if it's
    // the last one.
    for (const auto id : campaignIds) campaigns.push_back({id, std::nullopt});
    set(std::move(campaigns), targetAnchor, bOverScreen);
}

void CommonCampaignInfo::set(std::vector<Campaign> campaigns, Alignment anchor, bool bOverScreen) {
    _display.Stop();
    _waiting = {};
    _campaigns = std::move(campaigns);
    _objTop->SetAlpha(0);
    _objCampaignMain->SetAlign(anchor);
    if (bOverScreen) {
        Place().SetOffsets({-OVER_SCREEN, Place().OffsetMin().y}, {OVER_SCREEN, Place().OffsetMax().y});
        Padding padding = _objLimitTime->GetPadding();
        padding.right += OVER_SCREEN;
        _objLimitTime->SetPadding(padding);
    }
    if (_campaigns.empty()) return;
    // This has to be parked before SetActive, which may lead to OnEnabled. The call below serves a
    // banner that was active already; if the routine has been started by then, _waiting is empty
    // and nothing starts twice.
    _waiting = show();
    Owner()->SetActive(true);
    if (IsRunning()) OnEnabled();
}

void CommonCampaignInfo::OnEnabled() {
    if (_waiting.State()) _display = Start(std::exchange(_waiting, {}));
}

void CommonCampaignInfo::OnDisabled() {
    if (_display) _waiting = _display.Stop();
}

Routine CommonCampaignInfo::show() {
    for (std::size_t turn = 0; _campaigns.size() > 1; ++turn) {
        // The size is read anew each turn, because ended campaigns drop out: while three are left,
        // turns 0 to 3 show entries 0, 1, 2, 0. If the last ones end together, the list is empty
        // and nothing follows the loop.
        co_await takeTurn(_campaigns[turn % _campaigns.size()]);
        std::erase_if(_campaigns, [](auto& each) { return each.end && DrxCommon::getTsNow(*each.end) <= 0; });
    }
    if (!_campaigns.empty()) co_await showOne(_campaigns[0]);
}

Routine CommonCampaignInfo::showOne(Campaign campaign) {
    _objTop->SetAlpha(1);
    tell(campaign);
    Qm::ShowPicture(_imgCampaignIcon, loadIcon(campaign));
    if (!campaign.end) co_return;
    co_await _drxCom.showLimitTime(_txtLimitTime, *campaign.end, limitPattern());
    _objTop->SetAlpha(0);
}

Routine CommonCampaignInfo::takeTurn(Campaign campaign) {
    // The icon is awaited while the banner is still transparent, so picture and text change unseen
    // and together.
    Qm::ShowSprite(_imgCampaignIcon, co_await loadIcon(campaign));
    tell(campaign);
    // Alpha climbs 0.2, 0.4 up to 1 in half a second, holds for one second, then falls from 0.8 to
    // 0: two seconds a turn, besides the loading.
    for (int step = 1; step <= FADE_STEPS; ++step) {
        _objTop->SetAlpha(float(step) / FADE_STEPS);
        co_await Seconds(FADE_STEP);
    }
    co_await Seconds(HOLD);
    for (int step = FADE_STEPS - 1; step >= 0; --step) {
        _objTop->SetAlpha(float(step) / FADE_STEPS);
        co_await Seconds(FADE_STEP);
    }
}

Answer<std::shared_ptr<Sprite>> CommonCampaignInfo::loadIcon(const Campaign& campaign) {
    return Qm::TextureLoader::CampaignIconAgent::Load(Qm::MasterData::Campaign[campaign.id].CampaignIconId());
}

void CommonCampaignInfo::tell(const Campaign& campaign) {
    _txtCampaignText->SetText(Qm::MasterData::Campaign[campaign.id].CampaignName());
    _txtLimitTime->SetText(campaign.end ? Format(limitPattern(), DrxCommon::getLimitTimeString(*campaign.end)) : "");
}

void CommonCampaignInfo::changeSize(int height, int fontSize) {
    if (const auto own = Owner()->Get<LayoutElement>()) own->SetPreferredHeight(float(height));
    if (const auto icon = _imgCampaignIcon->Owner()->Get<LayoutElement>()) {
        // The height serves as the width too, which keeps the icon square.
        icon->SetPreferredHeight(float(height));
        icon->SetPreferredWidth(float(height));
    }
    _txtCampaignText->SetFontSize(float(fontSize));
}
