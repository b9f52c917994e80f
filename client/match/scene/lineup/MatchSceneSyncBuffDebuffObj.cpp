/*
 * Writes five figures for each team out of its deck info and then uncovers the rows one by one.
 * Init has to come before Play, since it fills both halves and switches the rows off.
 */
#include "client/match/scene/lineup/MatchSceneSyncBuffDebuffObj.h"

#include "client/match/setup/MatchMode.h"
#include "client/match/setup/MatchQueries.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace MatchScene {

STORED(MatchSceneSyncBuffDebuffInfoObj, _BG, _Text, _TextPoint)
STORED(MatchSceneSyncBuffDebuffObj, _Rows, _BuffDebuffLeft, _BuffDebuffRight)

using MatchDataManager::startInfo;

void MatchSceneSyncBuffDebuffInfoObj::Setup(std::optional<std::uint32_t> count, std::uint32_t point) {
    if (_Text) _Text->SetText(count ? Format("×{0}", *count) : "");
    _TextPoint->SetText(Format("+{0}", point));
    // If there is a count, it alone decides: a count of 0 is dull whatever the points, and a count
    // of 2 with 0 points is bright. Without a count the points decide.
    const bool isNothing = count.value_or(point) == 0;
    _TextPoint->SetColor(isNothing ? Color::Bytes(191, 191, 191) : Color::Bytes(255, 237, 0));
    if (isNothing) _BG->SetColor(Color::Bytes(148, 148, 148));
}

void MatchSceneSyncBuffDebuffInfoObj::SetSecret() {
    // Gives the dull look and clears the count; the text has to be replaced afterwards, as Setup
    // writes "+0".
    Setup({}, 0);
    _TextPoint->SetText(MatchDataManager::SECRET);
}

void MatchSceneSyncBuffDebuffObj::Init() {
    const auto fill = [](const std::vector<Ref<MatchSceneSyncBuffDebuffInfoObj>>& rows, const menu::formation::DeckInfo& deck) {
        rows.at(0)->Setup(deck.TeamSkillNum, deck.TeamSkillValueInTotal);
        rows.at(1)->Setup(deck.KnackNum, deck.KnackValueInTotal);
        rows.at(2)->Setup({}, deck.ClubKnackValueInTotal);
        rows.at(3)->Setup({}, deck.YellLevelValueInTotal);
        rows.at(4)->Setup({}, deck.YellBonusValueInTotal);
    };
    fill(_BuffDebuffLeft, startInfo.Team(startInfo.Left()).deckInfo);
    fill(_BuffDebuffRight, startInfo.Team(startInfo.Right()).deckInfo);
    // Has to follow the filling, which would otherwise write the real figures over the secret.
    if (MatchDataManager::IsRivalSecret()) for (const auto row : _BuffDebuffRight) row->SetSecret();
    for (const auto row : _Rows) row->SetActive(false);
}

Routine MatchSceneSyncBuffDebuffObj::Play() {
    constexpr std::size_t WITHOUT_CHEERING = 3;
    Owner()->SetActive(true);
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_RM_CHALLENGE_IN01);
    // Without cheering the last two rows stay hidden. The pause follows the last row too, so three
    // rows take 0.3 seconds.
    for (std::size_t i = 0; i < (MatchDataManager::CurrentMode().hasCheering ? _Rows.size() : WITHOUT_CHEERING); ++i) {
        _Rows[i]->SetActive(true);
        co_await Seconds(0.1);
    }
}

}    // namespace MatchScene
