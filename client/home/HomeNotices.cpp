/*
 * Shows the home screen's pop-ups one at a time: checkPopup brings announcements and then news,
 * and popupAlert asks about new presents. Each compares what the server sent with what
 * LocalSaveData remembers as shown, waits until the player has closed a page or dialog, and
 * records it so that it doesn't return too soon. Whatever is shown also clears
 * MainHomeBaseObj::IsShowMenuDefault. popupAlert only reports whether the player agreed; opening
 * the presents is left to its caller.
 */
#include "client/home/HomeNotices.h"

#include "client/common/DrxCommon.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/home/MailBoxUtil.h"
#include "client/home/MainHomeAnnounceVanim.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/home/MainHomePopupObj.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/net/HxTime.h"
#include "client/net/webapi/HxClientConfig.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Home.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

using namespace Qm;
using WorkData::Work;

namespace {

constexpr int BUTTON_OK = 1;

std::string lastAnnounceSesId;                         // the log-in in which something was announced last

Routine showPage(std::string page) {
    WebViewManager::OpenWebViewSite(page);
    // Gives the page a frame to open; otherwise the wait below could find nothing open yet and end
    // at once.
    co_await NextFrame;
    co_await Until([] { return !WebViewManager::IsWebViewOpen() && !DialogManager::Instance()->IsActiveAnyDialog(); });
}

// ---- Announcements -------------------------------------------------------------------------------------------------

using WorkData::Mode::Home::Announcement::AnnouncementWork;

bool isDue(const AnnouncementWork& announcement, bool isFirstRun, DateTime now) {
    // The start belongs to the period, the end doesn't.
    if (now < announcement.StartDt() || announcement.EndDt() <= now) return false;
    const auto& seen = LocalSaveData::LoadDispPopupAnns();
    const auto last = seen.find(announcement.ScheduleId());
    // Not shown before, so it's due whatever its frequency.
    if (last == seen.end()) return true;
    using enum CSDEF::ANNOUNCEMENT::DISP_FREQ_CAT;
    // Seen already: EVERY_STARTUP returns with each new log-in, DAILY once the day has changed
    // since it was last shown, and any other kind not again while its entry is kept.
    return announcement.DispFreqCat() == EVERY_STARTUP ? isFirstRun : announcement.DispFreqCat() == DAILY && HxTime::HasDayChanged(last->second, now);
}

Routine show(AnnouncementWork announcement, Ref<MainHomePopupObj> popup) {
    const std::string what = announcement.Prm();
    using enum CSDEF::ANNOUNCEMENT::DISP_CAT;
    switch (announcement.DispCat()) {
        case WEB: co_return co_await showPage(what);
        case VANIM: co_return co_await MainHomeAnnounceVanim::LoadAndPlayAll(popup->Owner(), what);
        case MOVIE:
            SoundManager::StopBgm();
            co_await popup->startMovie(what);
            SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    }
}

Routine announce(Ref<MainHomePopupObj> popup) {
    const DateTime now = HxTime::GetNowJST();
    const std::string session = Orvane::Hx::WebApi::HxClientConfig::SessionID;
    // Settled before anything is shown, since the loop below takes over the session id with its
    // first announcement.
    const bool isFirstRun = lastAnnounceSesId != session;
    std::vector<AnnouncementWork> due;
    for (auto announcement : Work::Mode().Home().Announcements())
        if (isDue(announcement, isFirstRun, now)) due.push_back(announcement);
    for (auto& announcement : due) {
        auto& seen = LocalSaveData::LoadDispPopupAnns();
        // Noted before showing, so that an announcement broken off halfway still counts as seen.
        seen[announcement.ScheduleId()] = now;
        LocalSaveData::SaveDispPopupAnns(seen);
        // Set only when something is shown, so a log-in with nothing due so far still counts as
        // the first run at the next visit.
        lastAnnounceSesId = session;
        MainHomeBaseObj::IsShowMenuDefault = false;
        co_await show(announcement, popup);
    }
}

// ---- News ----------------------------------------------------------------------------------------------------------

Routine popupInfo() {
    const DateTime now = HxTime::GetNowJST();
    const auto news = Work::Mode().Home().Info();
    if (!news.Exists()) co_return;                     // the server hasn't told, so what was seen still counts
    const auto edition = news.ListScheduleId();
    const auto& seen = LocalSaveData::LoadLastInfoPopupDetailScheduleIds();
    std::vector<std::uint64_t> all, fresh;
    for (auto detail : news.PopupDetailScheduleIds()) {
        all.push_back(detail.Value());
        if (detail.Value() && std::ranges::find(seen, detail.Value()) == seen.end()) fresh.push_back(detail.Value());
    }
    // The list opens for a new detail, for another edition, or once a day even if nothing is new.
    const bool isListDue = !fresh.empty() || edition != LocalSaveData::LoadLastInfoListScheduleId() ||
                           HxTime::HasDayChanged(LocalSaveData::LoadLastDispNews(), now);
    for (auto id : fresh) co_await showPage(Format("news/detail.php?bk=1&idx={0}", id));
    // Replaces the old list instead of adding to it. If 3 and 5 were seen and the server now names
    // 5 and 7, page 7 opens and 5 and 7 are kept, so the record can't grow without end.
    LocalSaveData::SaveLastInfoPopupDetailScheduleIds(all);
    if (!isListDue) co_return;
    co_await showPage("news/index.php");
    LocalSaveData::SaveLastInfoListScheduleId(edition);
    LocalSaveData::SaveLastDispNews(now);
    MainHomeBaseObj::IsShowMenuDefault = false;
}

// ---- Presents ------------------------------------------------------------------------------------------------------

struct Notice {
    std::uint64_t mail = 0;
    std::string text;
};

// Its own words, or those of what it brings. Empty: none, or it's too old.
Notice noticeOf(const WorkData::User::MailWork& mail, DateTime now) {
    const bool hasMaster = MasterData::Reward.Exists(mail.RewardId());
    std::string text = mail.MailNoticeText();
    std::uint32_t days = mail.MailNoticeDays();
    // Text and days are filled in separately, so a mail with its own words can still take its days
    // from the reward.
    if (DrxCommon::IsNullOrWhiteSpace(text) && hasMaster) text = MasterData::Reward[mail.RewardId()].MailNoticeText();
    if (!days && hasMaster) days = MasterData::Reward[mail.RewardId()].MailNoticeDays();
    // 3 days make 259200 seconds after receipt; 0 days means too old as soon as any time has
    // passed. The factor 24. makes it a floating-point product, which can't overflow as a 32-bit
    // one could. The result without text tells popupAlert to leave the mail out.
    if (DrxCommon::IsNullOrWhiteSpace(text) || mail.ReceivedDt().AddSeconds(days * 24. * 3600) < now) return {mail.UserMailId()};
    return {mail.UserMailId(), MailBoxUtil::FillIn(text, mail.MailNoticeTextFmtArgs())};
}

Answer<bool> confirm(std::string text) {
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    const int answer = co_await DialogManager::Instance()->Ask(
        {.message = std::move(text), .templ = DialogManager::TemplateType::CancelOk, .backKey = 0, .height = 300});
    MainHomeBaseObj::IsShowMenuDefault = false;
    co_return answer == BUTTON_OK;
}

}    // namespace

Routine HomeNotices::checkPopup(Ref<MainHomePopupObj> popup) {
    co_await announce(popup);
    co_await popupInfo();
}

// Several presents with the same words are told of once. What has left the box is forgotten.
Answer<bool> HomeNotices::popupAlert() {
    const DateTime now = HxTime::GetNowJST();
    std::vector<Notice> notices;
    std::vector<std::uint64_t> told;
    const auto& before = LocalSaveData::LoadDispPopupMail();
    for (auto mail : Work::User().Mails()) {
        if (std::ranges::find(before, mail.UserMailId()) != before.end()) told.push_back(mail.UserMailId());
        else if (const auto notice = noticeOf(mail, now); !notice.text.empty()) notices.push_back(notice);
    }
    bool isWanted = false;
    while (!notices.empty() && !isWanted) {
        // A copy, because erase_if below removes the very notice it comes from.
        const std::string text = notices.front().text;
        // With the texts A, B, A the first round takes out both As and notes their mails as told,
        // then asks once. If the player agrees, the loop ends and B, not noted, comes up next
        // time; if not, B follows.
        std::erase_if(notices, [&](const Notice& notice) {
            if (notice.text == text) told.push_back(notice.mail);
            return notice.text == text;
        });
        isWanted = co_await confirm(text);
    }
    // Refused notices are saved as well, so the same present isn't asked about again.
    LocalSaveData::SaveDispPopupMail(told);
    co_return isWanted;
}
