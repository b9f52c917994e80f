/*
 * Fills a window with a team's players as the match has left them. SetData has to come before the
 * opening: OpenPreProcess reads the side for the team's name and emblem, and OpenPostProcess makes
 * a copy of the hidden template for each player handed over. Each copy takes the card from the
 * start info, lets the line-up's element draw it, and keeps a routine running that colours the
 * name's plate. Closing destroys the copies, so nothing of one opening is carried into the next.
 */
#include "client/match/scene/formation/MatchSceneDialogFormationDialogObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/cards/CardNames.h"
#include "client/common/widgets/moving/SimpleAnimation.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/lineup/MatchSceneSyncFormationPlayerElementObj.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace MatchScene {

STORED(MatchSceneDialogFormationDialogElementObj, _Player, _TextName, _ImageWarning, _ObjInjury, _TextInjury, _TextNamePanel)
STORED(MatchSceneDialogFormationElementObj, _TextName, _CardView, _ObjSense, _ImageSenses, _ImageWarning)
STORED(MatchSceneDialogFormationDialogObj, _ObjContent, _ObjBack1, _ObjElement, _ObjButtonClose, _ObjButtonChange, _ImageEmblem, _TextTeamName)

using CSDEF::PLAYER::INJURY, CSDEF::PLAYER::WARNING;
using MatchDataManager::startInfo;

// ---- A player ------------------------------------------------------------------------------------------------------

namespace {

constexpr Color YELLOW{1, 0.9215686f, 0.0156863f}, RED{1, 0, 0};

Color colorOf(INJURY injury) { return injury == INJURY::HEAVY ? RED : injury == INJURY::LIGHT ? YELLOW : Color(); }

// With no booking the colour comes out red, but the object is switched off, so nobody sees it.
void showBooking(Ref<Image> image, WARNING warning) {
    image->SetColor(warning == WARNING::YELLOW ? YELLOW : RED);
    image->Owner()->SetActive(warning != WARNING::NONE);
}

}    // namespace

void MatchSceneDialogFormationDialogElementObj::SetUp(MatchDataManager::SIDE side, const DicPlayer& player) {
    const auto& team = startInfo.Team(side);
    // A copy, so that the change below stays out of the start info. The player's number is the
    // index into the list of cards, and at() throws if it's beyond the end.
    auto card = team.matchCardList.at(std::size_t(player.No));
    card.isDebuff = false;                             // that was said before the match
    _Player->SetUp(card, team.clubId, side == startInfo.Left());
    _Player->SlideCardIcon();

    for (const auto text : {_TextName, _TextInjury}) text->SetColor(colorOf(player.Injury));
    showBooking(_ImageWarning, player.Warning);
    // A booking takes precedence over the injury's mark. A player who has both still shows the
    // injury in the colour of his name.
    _ObjInjury->SetActive(player.Warning == WARNING::NONE && player.Injury != INJURY::NONE);
    Start(UpdateNamePlate({match::defines::Side(side), player.No}));
}

// Has no end of its own: it looks at the hit points again every two seconds.
Routine MatchSceneDialogFormationDialogElementObj::UpdateNamePlate(match::PlayerID player) {
    constexpr float MOST_RED = 0.7f, FULL = 100;
    // Read once, before the loop. If each round started from the plate's present colour, the red
    // would add up.
    const Color rested = _TextNamePanel->GetColor();
    for (;; co_await Seconds(2)) {
        const float strength = float(match::MatchCommon::Common().Stats->GetPlayerStats(player).HitPoint) / FULL;
        // At 100 hit points the plate keeps its colour. At 50 the strength is 0.5, so red rises by
        // 0.35 and blue is halved; green and alpha stay as they were.
        _TextNamePanel->SetColor({rested.r + (1 - strength) * MOST_RED, rested.g, rested.b * strength, rested.a});
    }
}

// The card takes its normal time and the senses none. Each rank still has to be played, as SetUp
// leaves the icons transparent.
Routine MatchSceneDialogFormationDialogElementObj::appear() {
    constexpr std::uint32_t HIGHEST_RANK = 4;
    co_await _Player->PlayCard(1);
    for (std::uint32_t rank = 1; rank <= HIGHEST_RANK; ++rank) co_await _Player->PlaySenseRank(rank, 0);
    _Player->PlayLb();
}

void MatchSceneDialogFormationElementObj::SetUp(std::uint32_t cardId, bool isKira, std::span<const std::uint32_t> senseIds, WARNING warning, INJURY injury, bool isUserCard) {
    SetDisp(false);
    _TextName->SetText(Qm::CardUtil::DisguiseCardNickName(cardId, !isUserCard));
    _TextName->SetColor(colorOf(injury));
    _CardView->SetCardSize(CSDEF::CARD::SIZE::MIDDLE);
    _CardView->SetMasterCard(Qm::CardUtil::DisguiseCardId(cardId, !isUserCard), isKira);
    const auto senses = SensesByRank(senseIds);
    _ObjSense->SetActive(!senses.empty());
    // Images without a sense are switched off, and senses beyond the last image aren't shown.
    for (std::size_t i = 0; i < _ImageSenses.size(); ++i) {
        _ImageSenses[i]->Owner()->SetActive(i < senses.size());
        if (i < senses.size()) Qm::ShowPicture(_ImageSenses[i], Qm::TextureLoader::SenseIconAgent::Load(senses[i].id, CSDEF::KNACK::SIZE::SMALL, true));
    }
    showBooking(_ImageWarning, warning);
}

// ---- The window ----------------------------------------------------------------------------------------------------

void MatchSceneDialogFormationDialogObj::SetData(std::vector<DicPlayer> players, Side side) {
    _Players = std::move(players);
    _Side = side;
}

void MatchSceneDialogFormationDialogObj::OpenPreProcess() {
    // OpenPostProcess only appends, so copies that are still there have to go first.
    clear();
    _ObjElement->Owner()->SetActive(false);
    for (const auto button : {_ObjButtonClose, _ObjButtonChange}) button->SetActive(Qm::MatchCorrectUtil::IsEnable());
    const auto& team = startInfo.Team(MatchDataManager::SIDE(_Side));
    _TextTeamName->SetText(team.teamName);
    Qm::ShowPicture(_ImageEmblem, Qm::TextureLoader::EmblemAgent::Load(team.emblemId, false));
}

Routine MatchSceneDialogFormationDialogObj::OpenPostProcess() {
    co_await DialogBase::OpenPostProcess();
    for (std::size_t place = 0; place < _Players.size(); ++place) {
        const auto object = _ObjPlayers.emplace_back(Spawn(*_ObjElement->Owner(), _ObjContent));
        object->SetActive(true);
        object->Place().SetAnchoredPosition(GetPosition(place));
        // SetUp comes before SetDisp, because it makes the card transparent and collects the
        // senses that the entrance then lights up.
        const auto player = object->Get<Element>();
        player->SetUp(MatchDataManager::SIDE(_Side), _Players[place]);
        player->SetDisp();
    }
}

Vec2 MatchSceneDialogFormationDialogObj::GetPosition(std::size_t place) const {
    return PlaceOfLineup(startInfo.Team(MatchDataManager::SIDE(_Side)).formationId, place, _ObjBack1->Place().Size());
}

// Does nothing unless the window is open and done with opening. The fade starts from the present
// alpha, so one that is cut short at 0.95 goes on from there without a jump.
void MatchSceneDialogFormationDialogObj::SetInplay(bool inplay) {
    constexpr float FADED = 0.9f, SECONDS = 0.25f;
    if (!IsOpen() || IsOpenProcess()) return;
    const auto group = Owner()->Get<CanvasGroup>();
    _fade.Stop();
    _fade = Start(SimpleAnimation::AlphaFade(SimpleAnimation::EaseType::linear, group, SECONDS, group->Alpha(), inplay ? 1 : FADED, 0, false));
}

void MatchSceneDialogFormationDialogObj::ClosePreProcess() {
    // The fade is stopped first, or it would write over the full alpha that the next opening
    // starts with.
    _fade.Stop();
    Owner()->Get<CanvasGroup>()->SetAlpha(1);
    clear();
}

// The list is emptied before anything is destroyed, so a second call finds nothing to do.
void MatchSceneDialogFormationDialogObj::clear() { for (const auto player : std::exchange(_ObjPlayers, {})) if (player) Destroy(player); }

// Only passes the wish on. MatchSceneDialogFormationObj listens for it and closes the window
// together with its own _IsOpen.
void MatchSceneDialogFormationDialogObj::OnBackKey() {
    if (Owner()->IsActive() && IsOpen()) EventManager::GetInstance()->InvokeCloseFormationDialogForPushedBackKey();
}

}    // namespace MatchScene
