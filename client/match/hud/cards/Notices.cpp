/*
 * Turns substitutions, bookings and injuries into notices and shows them in two ways. NoticesOf
 * makes the lists; one component divides a scene's length evenly among its notices, the other
 * works through a queue of lines in a routine. Both measure time by the PlayingTime of
 * MatchStageMan and destroy their object at the end. Notices have to be handed over before
 * OnStart, which picks the card's side from the first one or starts the queue.
 */
#include "client/match/hud/cards/Notices.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace match::panel {

using stage::MatchStageMan;

// The player who comes on is the notice's own, and the one who goes off is put in Leaving; a valid
// Leaving is what marks a change further on.
std::vector<Notice> NoticesOf(const std::vector<stats::MatchMemberChange>& changes) {
    std::vector<Notice> notices;
    for (auto& each : changes) notices.push_back({{each.Side, each.InPlayerNo}, NoticeType::In, {each.Side, each.OutPlayerNo}});
    return notices;
}

std::vector<Notice> NoticesOf(const std::vector<stats::MatchFoulCard>& cards) {
    using enum NoticeType;
    // Indexed by the card type's number, so the order must follow that enum: 1 gives YellowCard, 3
    // RedCard. A number beyond the table makes at throw.
    constexpr std::array OF_CARD{Unknown, YellowCard, YellowCard2, RedCard};
    std::vector<Notice> notices;
    for (auto& each : cards) notices.push_back({each.PlayerID, OF_CARD.at(std::size_t(each.CardType))});
    return notices;
}

std::vector<Notice> NoticesOf(const std::vector<stats::MatchInjury>& injuries) {
    std::vector<Notice> notices;
    // An injury of level NONE keeps its place in the list as Unknown, so the notices still match
    // the input one to one.
    for (auto& each : injuries) notices.push_back({each.PlayerID, each.Level == CSDEF::PLAYER::INJURY::NONE ? NoticeType::Unknown : NoticeType::Injury});
    return notices;
}

namespace {

struct Who { std::string number, name; };

// Without a card both strings are empty, which blanks the texts instead of leaving the former
// player there.
Who whoIs(PlayerID player) {
    const auto& data = *MatchCommon::Common().Data;
    const auto card = data.FindCardOf(player);
    return card ? Who{std::to_string(data.GetPlayerData(player).UniformNumber), card->PlayerName} : Who();
}

void show(const Who& who, Ref<Text> number, Ref<Text> name) {
    number->SetText(who.number);
    // Player names are shown as plain text, so marks in them aren't taken for formatting.
    name->SetRich(false);
    name->SetText(who.name);
}

}    // namespace

// ---- Cards during a scene ------------------------------------------------------------------------------------------

STORED(MatchPanelMemberChangeComponent, _card, OurTeamCardAnchor, TheirTeamCardAnchor, Emblem, EmblemInfo, MemberChangeInfo, FoulInfo, InPlayerNumber,
       InPlayerName, OutPlayerNumber, OutPlayerName, FoulPlayerNumber, FoulPlayerName, FoulCaused, RedCardColor, YellowCard2Color,
       YellowCardColor, InjuryColor)

void MatchPanelMemberChangeComponent::OnStart() {
    _startTime = MatchStageMan::Instance()->PlayingTime;
    for (const auto group : {EmblemInfo, MemberChangeInfo, FoulInfo}) if (group) group->SetActive(false);
    // The first notice decides the side for the whole scene, as the card is made once. With no
    // notices it goes to their anchor.
    const bool isOurs = !Notices.empty() && Notices[0].PlayerID.Side == TeamTargetEx::GetSide(defines::TeamTarget::Our);
    if (ShowCard) _shownCard = _card.Make(isOurs ? OurTeamCardAnchor : TheirTeamCardAnchor);
}

void MatchPanelMemberChangeComponent::OnUpdate() {
    const double time = MatchStageMan::Instance()->PlayingTime - _startTime;
    // With two notices and a DemoLength of 6, time 3.5 gives 3.5 / 6 * 2 = 1.17, so the second one
    // is shown. The default length keeps the quotient near 0 and thus the first notice in place.
    const double index = std::floor(time / DemoLength * double(Notices.size()));
    // At exactly DemoLength the index equals the number of notices, so the second check is needed
    // before the list is read below.
    if (time > DemoLength || (!Notices.empty() && index >= double(Notices.size()))) return Destroy(Owner());
    if (Notices.empty()) return;
    const auto& notice = Notices[std::size_t(index)];
    // _shown starts at -1, so the first notice counts as new as well; after that the texts are
    // written when the index changes.
    if (int(index) != std::exchange(_shown, int(index))) show(notice);
    // Tried again in each frame until SetPlayerImage reports success; show clears the flag for the
    // next notice.
    if (!_isPictured) _isPictured = SetPlayerImage(_shownCard, notice.PlayerID);    // a substitute's may come late
}

void MatchPanelMemberChangeComponent::show(const Notice& notice) {
    const bool isChange = notice.Leaving.IsValid();
    if (Emblem) Emblem->SetSprite(MatchCommon::Common().Data->TeamsData[std::size_t(notice.PlayerID.Side)].Emblem1);
    if (EmblemInfo) EmblemInfo->SetActive(true);
    if (MemberChangeInfo) MemberChangeInfo->SetActive(isChange);
    if (FoulInfo) FoulInfo->SetActive(!isChange);
    _isPictured = false;
    if (isChange) {
        panel::show(whoIs(notice.PlayerID), InPlayerNumber, InPlayerName);
        panel::show(whoIs(notice.Leaving), OutPlayerNumber, OutPlayerName);
        return;
    }
    panel::show(whoIs(notice.PlayerID), FoulPlayerNumber, FoulPlayerName);
    if (!FoulCaused) return;
    using enum NoticeType;
    const auto type = notice.Type;
    FoulCaused->SetText(type == Injury ? "✚" : "■");
    // A type without a colour of its own, such as Unknown, gets a colour of zeros instead of
    // keeping the one before.
    FoulCaused->SetColor(type == YellowCard ? YellowCardColor : type == YellowCard2 ? YellowCard2Color : type == RedCard ? RedCardColor :
                         type == Injury ? InjuryColor : Color{0, 0, 0, 0});
}

// ---- Lines while play goes on --------------------------------------------------------------------------------------

STORED(MatchPanelMemberChangePanelComponent, Plate, TeamNameText, PlayerNumberText, PlayerNameText, IconText, InIcon, OutIcon, YellowCardIcon,
       YellowCard2Icon, RedCardIcon, InjuryIcon, ShowTime)

void MatchPanelMemberChangePanelComponent::PushInfo(const std::vector<Notice>& notices) {
    for (auto& notice : notices) {
        // A change becomes two lines, first the one who goes off, then the notice itself with the
        // one who comes on.
        if (notice.Leaving.IsValid()) _lines.push_back({notice.Leaving, NoticeType::Out});
        _lines.push_back(notice);
    }
}

Routine MatchPanelMemberChangePanelComponent::showAll() {
    // Read once before the loop, because the plate itself is moved there; reading it again would
    // mirror a mirrored place.
    const Vec2 place = Plate->Place().AnchoredPosition();
    // Goes by index and asks for the size again each time, since PushInfo may add lines during a
    // wait and move the vector's storage. For the same reason line must not be used after
    // co_await.
    for (std::size_t i = 0; i < _lines.size(); ++i) {
        const auto& line = _lines[i];
        const bool isOurs = line.PlayerID.Side == TeamTargetEx::GetSide(defines::TeamTarget::Our);
        // A plate at x = -300 for our team stands at 300 for the other one.
        Plate->Place().SetAnchoredPosition({isOurs ? place.x : -place.x, place.y});
        TeamNameText->SetRich(false);
        TeamNameText->SetText(MatchCommon::Common().Data->TeamsData[std::size_t(line.PlayerID.Side)].TeamName);
        show(whoIs(line.PlayerID), PlayerNumberText, PlayerNameText);
        const auto icon = iconOf(line.Type);
        IconText->SetText(icon.Char);
        IconText->SetColor(icon.Color);
        // Taken when the line appears, so each line gets its full ShowTime.
        const double end = MatchStageMan::Instance()->PlayingTime + ShowTime;
        co_await Until([=] { return MatchStageMan::Instance()->PlayingTime >= end; });
    }
    // Reached at once if the queue is empty, so the first lines must be pushed before the routine
    // starts.
    Destroy(Owner());
}

MatchPanelMemberChangePanelComponent::Icon MatchPanelMemberChangePanelComponent::iconOf(NoticeType type) const {
    switch (type) {
        using enum NoticeType;
        case Out: return OutIcon;
        case In: return InIcon;
        case YellowCard: return YellowCardIcon;
        case YellowCard2: return YellowCard2Icon;
        case RedCard: return RedCardIcon;
        case Injury: return InjuryIcon;
        // Unknown ends here, with an empty sign, while the team and player of its line are still
        // shown.
        default: return {};
    }
}

}    // namespace match::panel
