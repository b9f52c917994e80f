/*
 * Builds the reward screen of the cup from the reward tables and the player's standing, then keeps
 * its tabs and swiped pages in step. Setup fills the lists, opens the page that an earlier screen
 * asked for, and waits a frame before it scrolls the scores. Tabs and pages drive each other, so
 * both directions stop as soon as they agree. Rewards still waiting from the last news are shown
 * once the scene has appeared.
 */
#include "client/modes/tm2/RewardBaseObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/events/EventRewards.h"
#include "client/common/widgets/lists/SnapScrollRect.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/RewardTables.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using EventCommon::RewardRow;
using TextResources::GetText;
using TextureLoader::BadgeAgent;

namespace tm2 {

STORED(RewardBaseObj, _Snap, _ButtonToggle, _medals, _forSupporters, _pageRanks, _pageGifts, _ranks, _gifts, _matches, _scores, _TxtNotice)
HANDLERS(RewardBaseObj, OnClickToggle, OnClickRankToggle, OnClickBackButton)

namespace {

// Gives one row for each band, in the same order. Without a caption of its own, a band of a single
// rank such as 1 to 1 takes the first text, and one such as 2 to 3 the second; both numbers are
// handed to the text either way.
std::vector<RewardRow> rowsOf(const std::vector<RewardInfo>& bands, const char* caption = nullptr) {
    std::vector<RewardRow> rows;
    for (const auto& band : bands)
        rows.push_back({.kind = RewardRow::Kind::RANK, .caption = Format(GetText(caption ? caption : band.RangeStart == band.RangeEnd ? "TXT_JD__00001" : "TXT_JD__00002"), band.RangeStart, band.RangeEnd),
                        .rewards = {band.Rewards.begin(), band.Rewards.end()}, .rankStart = band.RangeStart, .rankEnd = band.RangeEnd});
    return rows;
}

}    // namespace

Answer<bool> RewardBaseObj::Setup() {
    const auto taikai = DataManager::GetModeWork();
    const std::uint32_t id = taikai.TmId(), no = taikai.TmNo();
    // Badge grades begin at 1 and the pictures at 0, so picture 0 shows grade 1.
    for (std::size_t grade = 0; grade < _medals.size(); ++grade)
        ShowPicture(_medals[grade], BadgeAgent::Load(BadgeAgent::ConvertBadgeIdFromClubIdAndGrade(taikai.User().ClubId(), BadgeAgent::TYPE_CLUB_BADGE_GRADE(grade + 1)), true));
    _ranks->Add(rowsOf(RewardFacade::GetRankFinal(id, no)));
    _ranks->MarkRank(DataManager::GetRank());
    _pageGifts->SetActive(false);

    const auto gifts = RewardFacade::GetGift(id, no);
    std::vector<RewardRow> giftRows = rowsOf(gifts);
    // Rows and bands share their index, because rowsOf() adds exactly one row per band. front() is
    // there in each of them, since a band is only ever begun in order to take a reward.
    for (std::size_t band = 0; band < gifts.size(); ++band) giftRows[band].caption += "\n" + Format(GetText("TXT_TM__GIFT_FOR"), gifts[band].Rewards.front().Option);
    _gifts->Add(std::move(giftRows));
    // Bands are sorted by where they begin, so the last one names the furthest ranks that still
    // bring supporters something.
    _TxtNotice->SetText(gifts.empty() ? "" : Format(GetText("TXT_TM__00417"), gifts.back().RangeEnd, gifts.back().Rewards.front().Option));

    _matches->Add(rowsOf(RewardFacade::GetMatchPlay(id, no, STAGE::FINAL_FN), "TXT_TM__00012"));
    _matches->Add(rowsOf(RewardFacade::GetMatchWin(id, no, STAGE::FINAL_FN), "TXT_TM__00080"));
    _scores->Add(RowsFor(EventCommon::PointRewards{.group = taikai.BestEpHiScoreRewardGroupId(), .point = DataManager::GetBestScore()}));

    // The request is used up here, so the next visit begins at page 0 unless a screen asks again.
    const int page = int(std::exchange(CacheManager::RewardIndex, {}));
    _Snap->SetMaxPageH(int(_ButtonToggle.size()));
    _Snap->SetPageIndexH(page, true);
    // The listener joins after the first jump, so the tab of that page is switched on by hand
    // below.
    _Snap->OnPageIndexChanged.Add({this, &RewardBaseObj::onPageIndexChanged});
    _ButtonToggle.at(std::size_t(page))->SetOn(true);
    co_await EndOfFrame;                                   // the lists have their sizes
    _scores->PlaceAtNext();
    co_return co_await BaseObj::Setup();
}

void RewardBaseObj::OnAppearSceneEnd() {
    BaseObj::OnAppearSceneEnd();
    Start(ApiManager::PlayReward());
}

void RewardBaseObj::onPageIndexChanged(int page) { _ButtonToggle[std::size_t(page)]->SetOn(true); }

// A tab is also switched when its page was swiped into view.
void RewardBaseObj::OnClickToggle() {
    const int page = int(std::ranges::find_if(_ButtonToggle, [](auto& tab) { return tab->IsOn(); }) - _ButtonToggle.begin());
    // After a swipe the tab switched on is that of the page already in view, and it ends here,
    // without a sound or another scroll. The first test covers a moment in which no tab is on.
    if (page == int(_ButtonToggle.size()) || page == _Snap->PageIndexH()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    _Snap->SetPageIndexH(page, false);
}

void RewardBaseObj::OnClickRankToggle() {
    // Does nothing if the page in view already fits the toggle, so several reports of one switch
    // make one sound.
    if (_pageGifts->IsOn() == _forSupporters->IsOn()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    _pageRanks->SetActive(!_forSupporters->IsOn());
    _pageGifts->SetActive(_forSupporters->IsOn());
}

void RewardBaseObj::OnClickBackButton() {
    if (Accept(SoundManager::SE_CANCEL)) RequestScene(SceneManager::Action::Follow, SceneNames::kTM2Top);
}

}    // namespace tm2
