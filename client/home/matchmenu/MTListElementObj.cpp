/*
 * Turns the data of one entry into what is seen and tapped. SetData has to come first, as Init and
 * PlayAnimation read the stored entry. Init sets texts, markers and the click, then waits for the
 * two pictures; PlayAnimation slides the finished entry in and starts its countdown. The parts
 * that a template may lack are tested before use, so one class serves several templates.
 */
#include "client/home/matchmenu/MTListElementObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/buttons/ButtonAction.h"
#include "client/common/widgets/buttons/ButtonScroll.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/home/matchmenu/MTNotices.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/modes/rival/RivalMatch.h"
#include "engine/anim/Motion.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextureLoader::MTPanelAgent, TextureLoader::MTButtonAgent, TextResources::GetText;
using namespace MTDataManager;

STORED(MTListElementObj, imageObj, buttonObj, titleObj, timeObj, timeImageObj, maskObj, raycastObj, rivalMatchObj, campaignObj, noticeObj, spInfoObj, _button)

constexpr std::uint32_t CLOSED = 2;                    // the category of a tournament that isn't on

Routine MTListElementObj::Init() {
    // During the rival event the road's entry shows the picture of category 1 in place of its own.
    // The rival marker asks for more: there must also be a rival.
    const bool isRivalTime = _entry.matchType == CSDEF::MATCH::TYPE::CHAMP_ROAD && RivalMatchDataManager::GetEventState() == EventCommon::State::Event;
    const auto size = _entry.type == TYPE_OBJECT::TYPE_3 ? MTPanelAgent::SIZE::MIDDLE : MTPanelAgent::SIZE::LARGE;
    if (rivalMatchObj) rivalMatchObj->SetActive(isRivalTime && RivalMatchDataManager::checkExistRival());
    titleObj->SetText(_entry.title);
    titleObj->SetColor(MTButtonAgent::GetStringColor(_entry.color));
    if (raycastObj) raycastObj->SetActive(!_entry.isEnable && !_entry.isMask);
    if (maskObj) maskObj->SetActive(_entry.isMask);
    const bool isClosed = _entry.matchType == CSDEF::MATCH::TYPE::TOURNAMENT2 && _entry.category == CLOSED;
    // A closed tournament loses only this effect. If it is enabled it still gets its click below,
    // which opens the history.
    if (isClosed || _entry.isMask || !_entry.isEnable) Owner()->Get<ButtonAction>()->SetEnabled(false);    // it doesn't give way to a finger
    if (_entry.isEnable) _button->AddClickEvent(Callback<>(this, [this] { _entry.callback(_entry.matchId); }));
    if (timeImageObj) timeImageObj->SetActive(_entry.timeEnd.has_value());
    if (campaignObj) campaignObj->Show(_entry.campaigns);
    if (noticeObj) showNotice();
    if (spInfoObj) showSchedule();
    // The pictures come last, so that texts, markers and the click are in place before the first
    // wait.
    ShowSprite(buttonObj, co_await MTButtonAgent::Load(_entry.color));
    // A panelId of 0 means there is none of its own, and the matchId picks the picture.
    ShowSprite(imageObj, co_await MTPanelAgent::Load(_entry.matchType, isRivalTime ? 1 : _entry.category, _entry.panelId ? _entry.panelId : _entry.matchId, size));
}

void MTListElementObj::showNotice() {
    // A copy, since the filter below must not take anything out of the entry itself.
    auto campaigns = _entry.campaigns;
    if (_entry.matchType == CSDEF::MATCH::TYPE::PLAY22)
        std::erase_if(campaigns, [](auto& info) { return !MasterData::Campaign.Exists(info.id) || !MasterData::Campaign[info.id].ShowCampaign(); });
    const auto shown = GetCampaignInfosRecently(campaigns);
    std::vector<MTNextNotice::Next> next;
    for (auto& info : shown) {
        // The first open campaign ends the search, and what was gathered in next is dropped. The
        // others need a start time, as it is read without a test below.
        if (info.IsOpen()) return noticeObj->ShowNow(info.textOpen);
        next.push_back({MasterData::Campaign.Exists(info.id) ? MasterData::Campaign[info.id].CampaignIconId() : 0, info.text1, *info.timeStart,
                        info.textTimeFormat.empty() ? GetText("TXT_MT__00045") : info.textTimeFormat});
    }
    noticeObj->ShowNext(std::move(next));
}

void MTListElementObj::showSchedule() {
    std::vector<std::uint32_t> open;
    for (auto& info : GetSpInfosNow(_entry.spInfos)) open.push_back(info.Id);
    // Open groups win over coming ones. If there are neither, ShowNext gets an empty list and
    // hides both parts.
    if (!open.empty()) return spInfoObj->ShowNow(std::move(open));
    std::vector<MTNextNotice::Next> next;
    for (auto& info : GetSpInfosNext(_entry.spInfos)) next.push_back({info.Id, "", info.DateStart, GetText("TXT_MT__00046")});
    spInfoObj->ShowNext(std::move(next));
}

void MTListElementObj::PlayAnimation(double delay) {
    // The plate starts 720 to the side and moves to its own place, after the delay that the list
    // gave it.
    Move(Owner()->Find("Plate"), Way::FROM, {.x = 720}, {.seconds = 0.2, .ease = "easeOutCubic", .delay = delay});
    if (timeObj && _entry.timeEnd) Start(ShowTimeUntil(timeObj, *_entry.timeEnd, GetText("TXT_MT__00010"), OVER));
}
