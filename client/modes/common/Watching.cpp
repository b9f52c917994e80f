/*
 * Fetches a replay if the player agrees, and leads to the scenes for a match or a deck. Both ways
 * first leave with a manager what is to be shown and then request the scene, which is given by
 * name alone.
 */
#include "client/modes/common/Watching.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/match/MatchFormationManager.h"
#include "client/net/Net.h"

using namespace Qm;
using TextResources::GetText;

namespace {

void goTo(const char* scene) { SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, scene); }

}    // namespace

Answer<bool> Watching::FetchReplay(std::string titleId, std::string messageId, Net::RequestData command) {
    constexpr int OK = 1, HEIGHT = 300;
    // Any answer but OK counts as no, and then nothing is sent.
    if (OK != co_await DialogManager::Instance()->Ask({.message = GetText(messageId), .templ = DialogManager::TemplateType::CancelOk, .title = GetText(titleId), .height = HEIGHT})) co_return false;
    const Net::CommandResult reply = co_await Net::Request(std::move(command));
    co_return !reply.HasError;
}

// Fetches nothing itself, so FetchReplay has to have returned true before.
void Watching::GoToReplay(MatchDataManager::Match match) {
    MatchDataManager::SetMatchType(match);
    goTo(SceneNames::kMatchInGame);
}

void Watching::GoToDeck(CSDEF::MATCH::TYPE type) {
    MatchFormationManager::SetInfo(type, CSDEF::TEAM::SIDE::HOME, false);
    goTo(SceneNames::kFormationMain);
}
