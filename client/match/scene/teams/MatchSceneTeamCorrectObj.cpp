/*
 * Compares both teams' total, grade, skill and knack in a handicap match. MatchSceneTeamCorrectObj
 * hides itself at first and waits for events from EventManager; the start event runs judge, which
 * lets the team objects count up their values one kind after the other and then plays the verdict.
 * Each team object shows the values of its side, or a mask if they are secret. Where there is no
 * handicap, Init switches both teams off and listens to nothing.
 */
#include "client/match/scene/teams/MatchSceneTeamCorrectObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/scene/EventManager.h"
#include "client/match/setup/MatchQueries.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

namespace MatchScene {

STORED(MatchSceneTeamCorrectTeamObj, _Head, _TextTeam, _ImageEmblem, _Texts, _Marks, _Sprites, _Colors)
STORED(MatchSceneTeamCorrectObj, _TeamUser, _TeamRival, _Rows, _Win, _Lose)

using MatchDataManager::startInfo;
using Qm::MatchCorrectUtil::Kind, Qm::MatchCorrectUtil::Rating;

namespace {

// The number of steps in one count. It's also the divisor in roll, so both change together.
constexpr std::uint32_t STEPS = 16;
// The order in which judge reveals the values.
constexpr Kind KINDS[]{Kind::Total, Kind::Grade, Kind::Skill, Kind::Knack};

std::string textOf(Rating rating) {
    constexpr char LETTERS[] = "CCBAS";                // whoever has no rating is shown with the lowest
    // Ratings 0 and 1 both give C, 2 gives B, 3 gives A and 4 gives S. A rating above 4 would read
    // past the letters.
    return LETTERS[std::size_t(rating.rating)] + std::to_string(rating.value);
}

}    // namespace

void MatchSceneTeamCorrectTeamObj::SetUp(MatchDataManager::SIDE side, bool isSecret) {
    // The order is that of _Sprites, which is indexed with these.
    enum { WON, EVEN, LOST };
    _Side = side;
    _bTotalParaSecretMode = isSecret;
    const auto& team = startInfo.Team(side);
    _TextTeam->SetText(team.teamName);
    Qm::ShowPicture(_ImageEmblem, Qm::TextureLoader::EmblemAgent::Load(team.emblemId, false));
    // The mask stays for good, as CountUp and ShowValue leave a secret team's texts alone.
    for (const auto text : _Texts) text->SetText(isSecret ? MatchDataManager::SECRET : "");
    if (const auto& effect = startInfo.matchCorrectDataEffect)
        for (std::size_t kind = 0; kind < _Marks.size(); ++kind) {
            const auto& winner = effect->winSides[kind];
            // No winner means that the kind is even. Otherwise the mark depends on the side shown
            // here, so the two teams get opposite ones.
            _Marks[kind]->SetSprite(_Sprites.at(!winner ? EVEN : *winner == side ? WON : LOST));
        }
}

// Numbers rise faster and faster, ratings roll.
void MatchSceneTeamCorrectTeamObj::roll(Kind kind, std::uint32_t step) {
    // Grows with the cube of the step. For a goal of 1000, step 8 gives 8 * (64000 / 4096) = 8 *
    // 15 = 120, and step 16 gives 16 * 62 = 992. The division drops the rest, so ShowValue has to
    // set the exact value at the end.
    const auto number = [&](std::uint32_t goal) { return std::to_string(step * (std::uint64_t(goal) * step * step / (STEPS * STEPS * STEPS))); };
    const auto rating = [&](const char* letters, std::size_t count, Rating from) {
        // The letters go round in a circle and the digit stays within 1 to 9: from value 3, step 5
        // gives 8 % 9 + 1 = 9, and step 6 gives 1.
        return letters[(std::size_t(from.rating) + step) % count] + std::to_string((from.value + step) % 9 + 1);
    };
    // Texts are stored in the order of Kind; at() throws if the layout has too few.
    const auto text = _Texts.at(std::size_t(kind));
    switch (kind) {
        case Kind::Total: text->SetText(number(info().total)); break;
        case Kind::Grade: text->SetText(number(info().grade)); break;
        case Kind::Skill: text->SetText(rating("CBAS", 4, info().skillRating)); break;
        case Kind::Knack: text->SetText(rating("CBA", 3, info().knackRating)); break;
    }
}

Routine MatchSceneTeamCorrectTeamObj::CountUp(Kind kind) {
    constexpr double STEP = 1 / 30.;
    // Steps 0 to 16 make 17 waits of a thirtieth of a second, a little over half a second. A
    // secret team leaves at once.
    for (std::uint32_t step = 0; step <= STEPS && !_bTotalParaSecretMode; ++step) {
        roll(kind, step);
        co_await Seconds(STEP);
    }
    ShowValue(kind);
}

void MatchSceneTeamCorrectTeamObj::ShowValue(Kind kind) {
    if (_bTotalParaSecretMode) return;
    const auto text = _Texts.at(std::size_t(kind));
    // The colour depends on the rating too, so _Colors needs an entry for each rating, the lowest
    // first.
    const auto rate = [&](Rating rating) {
        text->SetText(textOf(rating));
        text->SetColor(_Colors.at(std::size_t(rating.rating)));
    };
    switch (kind) {
        case Kind::Total: text->SetText(std::to_string(info().total)); break;
        case Kind::Grade: text->SetText(std::to_string(info().grade)); break;
        case Kind::Skill: rate(info().skillRating); break;
        case Kind::Knack: rate(info().knackRating); break;
    }
}

// Uses the same colour as a rating of 0 and covers all texts, so it has to come after the last
// ShowValue, which would colour the ratings again.
void MatchSceneTeamCorrectTeamObj::SetParaGrayFont() { for (const auto text : _Texts) text->SetColor(_Colors.at(0)); }

Routine MatchSceneTeamCorrectObj::Init(Config config) {
    co_await MatchSceneObj::Init(config);
    for (const auto team : {_TeamUser, _TeamRival}) team->Owner()->SetActive(MatchDataManager::IsMatchCorrect());
    // Leaves before the events are hooked up, so none of them can start judge in a match without a
    // handicap.
    if (!MatchDataManager::IsMatchCorrect()) co_return;
    _TeamUser->SetUp(startInfo.Left(), false);
    // The user's own values are never masked; the opponent's may be.
    _TeamRival->SetUp(startInfo.Right(), MatchDataManager::IsRivalSecret());
    const auto hub = EventManager::GetInstance();
    hub->OnTeamCorrectInfoStart.Add({this, [this] { Start(judge()); }});
    hub->OnTeamCorrectInfoTeamNameOff.Add({this, [this] { _TeamUser->SetTeamNameOff(), _TeamRival->SetTeamNameOff(); }});
    hub->OnTeamCorrectInfoEnd.Add({this, [this] { SetAlpha(0); }});
}

Routine MatchSceneTeamCorrectObj::PlayScene() {
    // Stays invisible until the start event comes; judge makes it visible.
    SetAlpha(0);
    co_return;
}

// Who knows his own team already, since he doesn't only look on, sees only the opponent's values rise. Who looks on may know neither: he is told who has the handicap.
Routine MatchSceneTeamCorrectObj::judge() {
    // A match without a setting counts as not watched.
    const bool isWatching = startInfo.matchSetting && Qm::MasterData::MatchSetting[*startInfo.matchSetting].WatchModeOn();
    SetAlpha(1);
    _Rows->Run(true, true);
    if (!isWatching) for (const auto kind : KINDS) _TeamUser->ShowValue(kind);
    for (const auto kind : KINDS) {
        Tonvi::AudioManager::Play(Qm::SoundManager::SE_EP_NORMA);
        // While watching, both teams count at the same time, and the next kind waits for both.
        // Otherwise the user's values stand already and the empty Running takes the place of his
        // count.
        const Running own = isWatching ? _TeamUser->Start(_TeamUser->CountUp(kind)) : Running();
        co_await _TeamRival->CountUp(kind);
        co_await own;
    }
    const auto& effect = startInfo.matchCorrectDataEffect;
    if (!effect) co_return;
    // Two equal sides mean that nobody wins. isWon may then be true as well, so isEven is tested
    // separately below.
    const bool isEven = effect->winSide == effect->loseSide, isWon = effect->winSide == startInfo.Left();
    const auto verdict = isWon ? _Win : _Lose;
    if (isWatching && !isEven) verdict->Owner()->GetFirstBelow<Text>()->SetText(Format(Qm::TextResources::GetText("TXT_MATCH__HANDICAP"), startInfo.Team(effect->loseSide).teamName));
    // An even match plays no verdict.
    if (!isEven) verdict->Run(true, true);
    // The losing team turns grey, and both do if it's even.
    if (isEven || !isWon) _TeamUser->SetParaGrayFont();
    if (isEven || isWon) _TeamRival->SetParaGrayFont();
}

}    // namespace MatchScene
