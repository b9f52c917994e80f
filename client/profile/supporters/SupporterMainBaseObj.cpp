/*
 * Runs the screen with the two lists of supported users and supporters, and the search for a
 * player by id. Init loads the data, fills both lists and only then makes the screen visible. Taps
 * on plates and the search each start a coroutine that holds _busy, waits for the network to be
 * idle, changes the support and rebuilds numbers and lists from the work data. While _busy is
 * held, other actions are refused and the visible list stops following.
 */
#include "client/profile/supporters/SupporterMainBaseObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/WebAddresses.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/options/FirstExplainManager.h"
#include "client/platform/SNSLink.h"
#include "client/platform/WebViewManager.h"
#include "client/profile/supporters/SupporterMainScrollRect.h"
#include "client/profile/supporters/Supporting.h"
#include "client/sound/Sound.h"
#include "client/storage/UserSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Supporter.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;
using WorkData::Work;

STORED(SupporterMainBaseObj, _supportList, _supporterList, _supportOn, _supporterOn, _supportOff, _supporterOff, _itemIcon, _txtPlayerId, _txtLoginBonus,
       _txtMutualNum, _txtSupportNum, _txtSupporterNum, _txtEmpty, _loginBonus, _ipfSearch, _top)
HANDLERS(SupporterMainBaseObj, OnClickSupportOff, OnClickSupporterOff, OnClickCopy, OnClickSearch, OnValueChangeSearchText, OnClickHelp, OnClickBack)

namespace {

// Copies the ids out, so callers keep plain numbers and no view into the work data.
std::vector<std::uint64_t> idsIn(const auto& list) {
    std::vector<std::uint64_t> ids;
    for (auto entry : list) ids.push_back(entry.Value());
    return ids;
}

}    // namespace

Routine SupporterMainBaseObj::Init(Ref<Object> plateBlueprint) {
    // Transparent until the end of Init, so half-filled lists are never seen.
    _top->SetAlpha(0);
    std::ignore = co_await Net::Request(Net::User::GetSupportListCache{});    // if it fails, what is known already is shown
    // Comes before showLists, so the lists have their plate and the receiver of its taps before
    // they get users.
    for (auto list : {_supportList, _supporterList}) list->setBlueprintSupport(plateBlueprint, Owner());
    _txtPlayerId->SetText(UserSaveData::LoadPlayerId());

    const auto supporters = Work::Mode().Supporter();
    const auto current = supporters.CurrentSupporterLoginBonus(), norma = supporters.SupporterLoginBonusNorma();
    _txtLoginBonus->SetText(Format("{0}/{1}", current, norma));
    // A norma of 0 would divide by zero, so the bar then stays empty; 3 of 10 gives 0.3.
    _loginBonus->SetValue(norma ? float(current) / float(norma) : 0);
    ShowPicture(_itemIcon, TextureLoader::IconAgent::Load(CSDEF::REWARD::CATE::EB, 0));

    co_await showLists();
    showTab();
    _top->SetAlpha(1);
}

Routine SupporterMainBaseObj::Explain() {
    constexpr std::uint32_t FIRST_EXPLAIN_ID = 14;
    // Keeps the screen busy until the explanation has been closed.
    const auto busy = _busy.Take();
    co_await FirstExplainManager::ShowExplain(FIRST_EXPLAIN_ID);
}

// Only while the player looks at them: other commands would be refused meanwhile.
void SupporterMainBaseObj::OnUpdate() {
    if (!IsBusy() && SceneManager::Instance()->IsSettled()) (_bSupport ? _supportList : _supporterList)->Follow();
}

// ---- Both lists ----------------------------------------------------------------------------------------------------

void SupporterMainBaseObj::showTab() {
    // The "On" objects mark the open tab, while the "Off" buttons lead to a tab and so work only
    // for the one that is closed.
    _supportOn->SetActive(_bSupport);
    _supporterOn->SetActive(!_bSupport);
    _supportOff->SetInteractable(!_bSupport);
    _supporterOff->SetInteractable(_bSupport);
    _supportList->Owner()->SetActive(_bSupport);
    _supporterList->Owner()->SetActive(!_bSupport);
    // Needed at each switch because the text for an empty list depends on the tab.
    showNumbers();
}

void SupporterMainBaseObj::switchTab(bool isSupport) {
    // Tapping the open tab makes no sound and redraws nothing.
    if (_bSupport == isSupport) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    _bSupport = isSupport;
    showTab();
}

void SupporterMainBaseObj::showNumbers() {
    const auto supporters = Work::Mode().Supporter();
    const auto supported = idsIn(supporters.SupportUserIds()), own = idsIn(supporters.SupporterUserIds());
    // Mutual are the ids found in both lists: supported 1, 2, 3 and supporters 2, 3, 4 give 2.
    // Each supported id is searched for in the whole other list, so the cost grows with the
    // product of both sizes.
    const auto mutual = std::ranges::count_if(supported, [&](auto id) { return std::ranges::find(own, id) != own.end(); });
    _txtSupportNum->SetText(Format("{0}/{1}", supported.size(), MasterData::UserLevel[Work::User().Level()].MaxSupportNum()));
    _txtSupporterNum->SetText(Format("{0}/{1}", own.size(), supporters.MaxSupporterNum()));
    _txtMutualNum->SetText(std::to_string(mutual));
    _txtEmpty->SetText((_bSupport ? supported : own).empty() ? GetText(_bSupport ? "TXT_SL__NOBODY_SUPPORTED" : "TXT_SL__NO_SUPPORTERS") : "");
}

// Call this after every change of support; it reads both lists anew and fills them one after the
// other, also the one that is hidden.
Routine SupporterMainBaseObj::showLists() {
    showNumbers();
    const auto supporters = Work::Mode().Supporter();
    co_await _supportList->SetUsers(idsIn(supporters.SupportUserIds()));
    co_await _supporterList->SetUsers(idsIn(supporters.SupporterUserIds()));
}

void SupporterMainBaseObj::OnPlateButtonClickedNotify(std::uint64_t userId) {
    if (IsBusy() || WebViewManager::IsWebViewOpen()) return;
    Log(Format("指定ユーザー[{0}]に対するサポートボタンが押下された", userId));
    // The hold is taken before the coroutine starts, so a quick second tap already finds the
    // screen busy.
    Start(support(userId, _busy.Take()));
}

Routine SupporterMainBaseObj::support(std::uint64_t userId, Counted::Hold /*busy*/) {
    co_await Net::Idle();
    // Looked up only after the wait, since a command that was still running may have changed the
    // users or the relation.
    const auto user = Work::Mode().Supporter().Users()[userId];
    const bool isSupported = Supporting::IsSupport(Supporting::StateOf(userId));
    // The button reverses the present relation. Lists are rebuilt only if Change reports that
    // something was done.
    if (user.Exists() && co_await Supporting::Change(user, !isSupported, isSupported)) co_await showLists();
}

// ---- Search --------------------------------------------------------------------------------------------------------

std::string SupporterMainBaseObj::CleanPlayerId(const std::string& written) {
    constexpr std::string_view WIDE = "\xEF\xBC";      // "０" is this and 0x90
    std::string clean;
    for (std::size_t i = 0; i < written.size(); ++i) {
        const char c = written[i];
        // Bytes of other UTF-8 characters are 0x80 or above, so they match nothing here and drop
        // out one by one.
        if ((c >= '0' && c <= '9') || c == '-') clean += c;
        // The length check keeps a cut-off character at the end from being read past the string.
        if (std::string_view(written).substr(i, 2) != WIDE || i + 2 >= written.size()) continue;
        i += 2;
        // The third byte holds the digit: 0x91 gives 1. A wide dash ends in 0x8D, gives -3 and is
        // dropped.
        if (const int digit = std::uint8_t(written[i]) - 0x90; digit >= 0 && digit <= 9) clean += char('0' + digit);
    }
    return clean;
}

std::string SupporterMainBaseObj::ToPlayerId(const std::string& written) {
    constexpr std::size_t FIRST_DASH = 3, SECOND_DASH = 7;
    std::string id = CleanPlayerId(written);
    // The later dash goes in first, so position 6 still counts in the bare digits: 100000001
    // becomes 100000-001, then 100-000-001.
    if (id.size() == 9) id.insert(6, "-").insert(FIRST_DASH, "-");
    // Nine characters that already held a dash end up with more than two here and are refused.
    const bool isOne = id.size() == 11 && std::ranges::count(id, '-') == 2 && id[FIRST_DASH] == '-' && id[SECOND_DASH] == '-';
    return isOne ? id : "";
}

// Cleaning text that is clean changes nothing, so a further change event from SetText would settle
// at once.
void SupporterMainBaseObj::OnValueChangeSearchText() { _ipfSearch->SetText(CleanPlayerId(_ipfSearch->GetText())); }

void SupporterMainBaseObj::OnClickSearch() {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    if (_ipfSearch->GetText().empty() || IsBusy() || WebViewManager::IsWebViewOpen()) return;
    Start(search(_busy.Take()));
}

Routine SupporterMainBaseObj::search(Counted::Hold /*busy*/) {
    co_await Net::Idle();
    const auto refuse = [](const char* message) {
        return DialogManager::Instance()->Ask({.message = GetText(message), .title = GetText("TXT_SL__00028"), .height = 300});
    };
    // Checked here first, so a malformed id costs no request.
    const std::string playerId = ToPlayerId(_ipfSearch->GetText());
    if (playerId.empty()) {
        co_await refuse("TXT_SL__00029");
        co_return;
    }
    _ipfSearch->SetText(playerId);
    if ((co_await Net::Request(Net::User::SearchUser{.PlayerId = playerId})).HasError) co_return;
    // Taken as a number now, because the next command may replace the results.
    const std::uint64_t userId = Work::Result().User().SearchUser().User().UserId();
    // Id 0 means nobody was found and gets the same message as a malformed id; the player's own id
    // and one already supported get the other.
    if (!userId || userId == Work::User().UserId() || Supporting::IsSupported(userId)) {
        co_await refuse(userId ? "TXT_SL__00030" : "TXT_SL__00029");
        co_return;
    }
    // Loads the user's details first, because Change is given the entry from Users().
    if ((co_await Net::Request(Net::User::GetSupportListDetail{.UserIds = {userId}})).HasError) co_return;
    if (!co_await Supporting::Change(Work::Mode().Supporter().Users()[userId], true, true)) co_return;
    // Cleared only after success; if the player declines or a request fails, the id stays in the
    // field.
    _ipfSearch->SetText("");
    co_await showLists();
}

// ---- Ways out ------------------------------------------------------------------------------------------------------

void SupporterMainBaseObj::OnClickCopy() {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    SNSLink::CopyClipboard(_txtPlayerId->GetText());
}

void SupporterMainBaseObj::OnClickHelp() {
    constexpr std::uint32_t HELP_ID = 149;
    if (IsBusy() || DialogManager::Instance()->IsActiveAnyDialog()) return;
    WebViewManager::OpenWebViewSite(Constants::Menu::Common::GetDetailHelpUrl(HELP_ID));
}

void SupporterMainBaseObj::OnClickBack() {
    if (IsBusy()) return;
    // Kept in a member and not released here, so the screen stays busy and a second tap can't
    // request the scene again.
    _leaving = _busy.Take();
    MainHomeBaseObj::IsShowMenuDefault = true;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}
