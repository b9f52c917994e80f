/*
 * Two windows: the ranking of a day, and the list of divisions with one marked. The ranking is
 * fetched on demand and kept in _rankings with the section it belongs to, so opening the same day
 * again needs no request until a later section has been played. Show() must have stored the day's
 * entry before fill() builds the rows from it. The division list needs no request and is built
 * anew from a fixed table each time.
 */
#include "client/modes/league/LeagueSpecialPopups.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/events/ScrollFit.h"
#include "client/common/widgets/lists/ScrollRectExtension.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/modes/league/LeagueDayFigures.h"
#include "client/modes/league/LeagueRows.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(LeagueSpecialRankingObj, _day, _figures, _list, _rankingItem)
STORED(LeagueSpecialDivisionPopupItem, _nowIcon, _divisionIcon, _divisionText)
STORED(LeagueSpecialDivisionPopupObj, _item)

using namespace Qm;
using TextResources::GetText;
using CSDEF::SP_LEAGUE::DIV;

// ---- The table of a day --------------------------------------------------------------------------------------------

Routine LeagueSpecialRankingObj::Show(std::uint32_t day) {
    // IsOpened() alone won't do: the window opens after the reply, and _loading keeps a second tap
    // out until then.
    if (IsOpened() || !_loading.IsFree()) co_return;
    const auto loading = _loading.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    const std::uint32_t section = menu::league::SpLeague2WorkEx::LastSecNo(day);
    // The reference outlives the wait below, because a std::map doesn't move its elements when
    // others are added.
    Known& known = _rankings[day];
    // With a table kept from section 3 and section 4 now the last, the two differ and a new one is
    // fetched. A day without sections gives 0, which equals the 0 of a new entry, so it goes to
    // the message below without a request.
    if (known.section != section) {
        const auto spinner = SpinnerManager::Take();
        const Net::CommandResult reply = co_await Net::Request(Net::Mode::SpLeague2::GetRanking{.Day = day, .SecNo = section});
        // On an error the entry is left as it was, and the next tap tries again.
        if (reply.HasError) co_return;
        const auto result = WorkData::Work::Result().Mode().SpLeague2().GetRanking();
        // A result that isn't enabled is stored with section 0. That leads to the message, and a
        // later tap asks again as long as the day has a last section.
        known = result.IsEnable() ? Known{section, DeepCopy(result)} : Known{};
    }
    if (!known.section) {
        co_await DialogManager::Instance()->Ask({.message = GetText("TXT_LL__00069"), .title = GetText("TXT_LL__00070")});
        co_return;
    }
    fill(day);
    open({});
    co_await ScrollFit::checkScrollSize(_list);
}

void LeagueSpecialRankingObj::fill(std::uint32_t day) {
    _day->SetText(Format(GetText("TXT_LL__00011"), day));
    _figures->Show(day);
    for (auto old : _list->Content()->Children()) Destroy(old);
    for (const auto user : _rankings[day].ranking.Ranks()) {
        const auto row = Spawn(*_rankingItem->Owner(), _list->Content());
        row->SetActive(true);
        row->Get<LeagueMainRankingInfo>()->SetRanking(LeagueTeam::Of(user), user.User());
    }
}

// ---- The divisions -------------------------------------------------------------------------------------------------

void LeagueSpecialDivisionPopupItem::Show(DIV division, const char* nameId, bool isNow) {
    ShowPicture(_divisionIcon, TextureLoader::SpLeagueIconAgent::Load(division, true));
    _divisionText->SetText(GetText(nameId));
    _nowIcon->SetActive(isNow);
}

void LeagueSpecialDivisionPopupObj::Show(DIV division) {
    if (IsOpened()) return;
    // The order here is the order on the screen. A division that isn't in the table, such as NONE,
    // leaves every row unmarked.
    constexpr std::pair<DIV, const char*> DIVISIONS[] = {{DIV::GALAXY, "TXT_LL__00087"},       {DIV::STAR, "TXT_LL__00088"},    {DIV::TOPPRO, "TXT_LL__00089"},
                                                         {DIV::PROFESSIONAL, "TXT_LL__00090"}, {DIV::AMATEUR, "TXT_LL__00091"}, {DIV::BEGINNER, "TXT_LL__00092"}};
    const auto list = _item->Owner()->Parent();
    // The template sits in the very list it fills, so it must be spared: the rows below, and those
    // of the next opening, are spawned from it.
    for (auto old : list->Children()) if (old != _item->Owner()) Destroy(old);
    for (auto& [each, name] : DIVISIONS) {
        const auto row = Spawn(*_item->Owner(), list);
        row->SetActive(true);
        row->Get<LeagueSpecialDivisionPopupItem>()->Show(each, name, each == division);
    }
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    open({});
}
