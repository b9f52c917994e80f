/*
 * Shows the pages that explain a screen and remembers on the device that they were seen. Explain()
 * starts the routine on a screen and keeps that screen's counter taken meanwhile; ShowExplain()
 * passes the id to the single instance. There showExplainProc() decides whether to show anything,
 * gathers the pages from master data and texts, and waits for showPage() one page after another.
 */
#include "client/options/FirstExplainManager.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/storage/ConfigManager.h"
#include "client/storage/LocalSaveData.h"
#include "engine/object/Log.h"
#include "engine/text/Format.h"

namespace Qm {

STORED(FirstExplainManager)

constexpr std::uint32_t PICTURE_SPACING = 30;    // between a page's picture and its text

struct FirstExplainManager::PageInfo {
    std::string title, message;
    TextureLoader::Picture picture;              // may be none
};

bool FirstExplainManager::IsAlreadyDisp(std::uint32_t explainId) { return LocalSaveData::LoadFirstExplainFlag(explainId); }
bool FirstExplainManager::IsForceDisp() { return ConfigManager::Dev().IsForceDispFirstExplain; }
void FirstExplainManager::SetAlreadyDisp(std::uint32_t explainId) { LocalSaveData::SaveFirstExplainFlag(explainId, true); }

// Without an instance this ends at once and shows nothing.
Routine FirstExplainManager::ShowExplain(std::uint32_t explainId) {
    if (const auto manager = Instance()) co_await manager->showExplainProc(explainId);
}

// The hold is a parameter so that it lives in the coroutine itself: busy stays taken until the
// routine ends or is dropped.
static Routine showTo(std::uint32_t explainId, Counted::Hold /*busy*/) { co_await FirstExplainManager::ShowExplain(explainId); }

void FirstExplainManager::Explain(Ref<Component> screen, std::uint32_t explainId, Counted& busy) {
    if (busy.IsFree()) screen->Start(showTo(explainId, busy.Take()));
}

Routine FirstExplainManager::showExplainProc(std::uint32_t explainId) {
    // This has to come before _isExec is taken below, or the call would see itself as active. A
    // second call while pages are showing isn't queued, it just ends.
    if (IsActive() || explainId < 1 || explainId > MAX_ID) co_return;
    if (IsAlreadyDisp(explainId) && !IsForceDisp()) co_return;
    const auto showing = _isExec.Take();

    const auto row = MasterData::FirstExplain[explainId];
    const auto titles = row.GetTitles(), messages = row.GetMsgs();
    const auto pictures = row.GetPics();
    std::vector<PageInfo> pages;
    for (std::size_t i = 0; i < messages.size(); ++i) {
        // Titles and pictures are found by the index of the message, so a skipped message drops
        // its title and picture too.
        if (!TextResources::IsExistKey(messages[i])) continue;
        PageInfo page{TextResources::GetText(titles[i]), TextResources::GetText(messages[i])};
        // Pictures are numbered by the pages kept, not by the index in the row. If only messages 0
        // and 2 have texts, message 2 finds one page before it and asks for picture 2.
        if (pictures[i]) page.picture = TextureLoader::FirstExplainPictureAgent::Find(explainId, std::uint32_t(pages.size() + 1));
        pages.push_back(std::move(page));
    }
    // The flag isn't saved on this way out, so the next call tries again and warns again.
    if (pages.empty()) {
        engine::LogAs(Severity::WARNING, Format("初回説明(ID={0}):有効なテキストが一つも定義されていません", explainId));
        co_return;
    }

    // Held until the routine ends, so also between two dialogs while the next picture loads.
    const auto mask = DialogManager::Instance()->TakeMask();
    for (std::size_t i = 0; i < pages.size(); ++i) co_await showPage(pages[i], i + 1 == pages.size());
    // Saved only after the last page is closed; a routine stopped earlier leaves the explanation
    // to be shown again.
    SetAlreadyDisp(explainId);
}

Routine FirstExplainManager::showPage(PageInfo page, bool isLast) {
    const auto dialogs = DialogManager::Instance();
    const auto picture = co_await TextureLoader::LoadPicture<Sprite>(page.picture);

    DialogManager::Message message{.message = page.message,
                                   .labels = {TextResources::GetText(isLast ? "TXT_SYS__CLOSE" : "TXT_SYS__NEXT")},
                                   .title = page.title,
                                   .backKey = 0,
                                   .option = {.valign = true, .leftalign = true, .lineSpacing = 1.4f}};
    if (picture) {
        // With a picture the text moves into the added contents, below picture and spacing, and is
        // cleared here so that it doesn't appear twice.
        message.message = {};
        message.size = DialogManager::SizeType::Large;
        message.addContents = {MessageDialog::CreateAddItem(picture), MessageDialog::CreateAddItem(PICTURE_SPACING),
                               MessageDialog::CreateAddItem(page.message, Alignment::MIDDLE_LEFT, false)};
    }
    co_await dialogs->Ask(message);
}

}    // namespace Qm
