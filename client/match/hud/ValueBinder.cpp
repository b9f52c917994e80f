/*
 * Writes match values into the texts and images below an object, choosing the value by the
 * object's name. BindValue walks the objects, takes one word of a name and hands it to bindText,
 * then to bindImage if no text took it; ValueName splits the word into team, player number and
 * value. Clock and score texts are remembered in _live and rewritten when match events arrive,
 * while other values are written once, from the targets set at that moment. So targets have to be
 * set before BindValue, and UnbindValue is needed before a bound text serves something else.
 */
#include "client/match/hud/ValueBinder.h"

#include "client/framework/text/TextResources.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/Pitch.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <sstream>

namespace match::panel {

namespace {

using defines::MatchHalf;
using defines::Side;

constexpr int HALF_MINUTES = 45, HALF_SECONDS = HALF_MINUTES * 60;

// "_Away3PlayerName"
struct ValueName {
    std::optional<defines::TeamTarget> team;
    int number = 0;
    std::string_view value;

    // Needs a name that isn't empty, since the first character is dropped unseen, and one that
    // outlives this object, as value merely looks into it. "_Away3PlayerName" gives the away team,
    // 3 and "PlayerName".
    explicit ValueName(std::string_view name) : value(name.substr(1)) {
        for (auto& [word, target] : engine::MembersOf<defines::TeamTarget>())
            if (value.starts_with(word) && value.size() > word.size()) {
                team = defines::TeamTarget(target);
                value.remove_prefix(word.size());
                break;
            }
        while (value.size() > 1 && std::isdigit(static_cast<unsigned char>(value[0]))) {
            // The cap keeps a long row of digits from overflowing: "250" runs 2, 25, 100, and
            // PlayerOr then judges the range.
            number = std::min(number * 10 + value[0] - '0', 100);
            value.remove_prefix(1);
        }
    }

    Side SideOr(Side other) const { return team ? TeamTargetEx::GetSide(*team) : other; }
    // Names count players from 1 and PlayerID from 0, so 3 becomes No 2. With no number, or one
    // out of range, the target's No stays, while the side may still come from the name.
    PlayerID PlayerOr(PlayerID other) const { return {SideOr(other.Side), number >= 1 && number <= defines::MEMBER_NUM ? number - 1 : other.No}; }
};

// A name without spaces is returned whole for every index; "_Time _Score" gives "_Score" for 1 and
// an empty string for 2.
std::string wordOf(const std::string& name, std::size_t index) {
    std::istringstream words(name);
    std::string word;
    for (std::size_t i = 0; std::getline(words, word, ' '); ++i)
        if (i == index || name.find(' ') == name.npos) return word;
    return "";
}

}    // namespace

// 2745 seconds of the first half give "45:00(+0:45)", "+1", "45" and "00": past 2700 the clock
// stands still and the rest goes into the brackets. 125 seconds of the second half give "47:05".
TimeStrings TimeStrings::Of(MatchHalf half, int seconds) {
    const int before = half == MatchHalf::Second ? HALF_MINUTES : 0;
    const int minutes = seconds / 60, rest = seconds % 60;
    const bool isOver = seconds >= HALF_SECONDS;
    const int clampedMinutes = (isOver ? HALF_MINUTES : minutes) + before, clampedSeconds = isOver ? 0 : rest;
    const auto added = [](int minutes) { return std::clamp(minutes - HALF_MINUTES, 0, 99); };
    std::string time = Format("{0:00}:{1:00}", clampedMinutes, clampedSeconds);
    if (seconds > HALF_SECONDS) time += Format("(+{0}:{1:00})", added(minutes), rest);
    // A minute that has begun counts as a whole one here, hence the 59; the brackets above round
    // down instead.
    return {time, Format("+{0}", added((seconds + 59) / 60)), Format("{0:00}", clampedMinutes), Format("{0:00}", clampedSeconds)};
}

ValueBinder::ValueBinder() {
    ResetAllTarget();
    // Fills the live slots before an event has come, so that a text bound early has something to
    // show.
    setTime(MatchHalf::First, 0);
    set(HOME_SCORE, "0");
    set(AWAY_SCORE, "0");
    const auto hub = MatchEventMan::GetInstance();
    // The handlers hold a bare this, so what Listen returns is kept in a member and goes with the
    // binder.
    _heard = {hub->OnTimeChanged.Listen([this](MatchHalf half, int seconds) { setTime(half, seconds); }),
              hub->OnHomeScoreChanged.Listen([this](int score) { set(HOME_SCORE, std::to_string(score)); }),
              hub->OnAwayScoreChanged.Listen([this](int score) { set(AWAY_SCORE, std::to_string(score)); })};
}

void ValueBinder::setTime(MatchHalf half, int seconds) {
    const auto time = TimeStrings::Of(half, seconds);
    set(TIME, time.Time);
    set(ADDITIONAL_TIME, time.AdditionalTime);
    set(MINUTES, time.ClampedTimeMin);
    set(SECONDS, time.ClampedTimeSec);
}

// Keeps the text even when no label is bound, because bindText shows it to labels that come later.
void ValueBinder::set(Live slot, std::string text) {
    auto& [shown, labels] = _live[slot];
    shown = std::move(text);
    // Empty references are dropped first, since the loop below calls its labels unchecked.
    std::erase_if(labels, [](auto& label) { return !label; });
    for (const auto label : labels) label->SetText(shown);
}

// Stamp, points, number, image and index keep their last values. _team is set before _player,
// which takes its side from it.
void ValueBinder::ResetAllTarget() {
    RoledName = false;
    _teamOwner.clear();
    _team = TeamTargetEx::GetSide(defines::TeamTarget::Our);
    _player = {_team, 0};
}

void ValueBinder::SetTargetTeam(defines::TeamTarget team) { _team = TeamTargetEx::GetSide(team); }

void ValueBinder::SetTargetStamp(UserID user, StampID stamp) {
    _stamp = stamp;
    const auto& data = MatchCommon::Common().Data;
    const auto account = data ? data->GetAccountData(user) : data::MatchAccountData();
    // An account with a player of its own makes him the target. Otherwise the former player stays,
    // and the account's name goes to _teamOwner, which bindText prefers for account names.
    if (account.PlayerID.IsValid()) _player = account.PlayerID;
    _teamOwner = account.PlayerID.IsValid() ? "" : account.AccountName;
}

void ValueBinder::BindValue(Ref<Object> root) {
    if (!root) return;
    root->Visit(Among::ALL, [this](Object& object) {
        const std::string name = wordOf(object.Name(), _index);
        if (name == "_IfOurs" || name == "_IfTheirs") {
            // Depends on the target team, not on the target player's side. With their team as
            // target the left part is false, so "_IfOurs" goes off and "_IfTheirs" on.
            object.SetActive((_team == TeamTargetEx::GetSide(defines::TeamTarget::Our)) == (name == "_IfOurs"));
            return false;
        }
        const bool isBound = !name.empty() && bindText(object.Get<Text>(), name);
        if (!isBound && name.size() > 1 && name[0] == '_') bindImage(object.Get<Image>(), name);
        return false;
    });
}

void ValueBinder::UnbindValue(Ref<Object> root) {
    if (!root) return;
    for (const auto text : root->GetBelow<Text>(Among::ALL))
        for (auto& slot : _live) std::erase(slot.labels, text);
}

// Returns whether the name was understood; if not, the text stays as it is and BindValue goes on
// to the image.
bool ValueBinder::bindText(Ref<Text> text, const std::string& whole) {
    if (!text) return false;
    if (whole.starts_with("TXT_")) return text->SetText(Qm::TextResources::GetText(whole)), true;
    if (whole.size() < 2 || whole[0] != '_') return false;
    const ValueName name(whole);
    const auto live = [&](Live slot) {
        text->SetText(_live[slot].text);
        _live[slot].labels.push_back(text);
        return true;
    };
    const auto show = [&](const std::string& value) { return text->SetText(value), true; };
    // What players chose is text, whatever stands in it.
    const auto showPlain = [&](const std::string& value) { return text->SetRich(false), text->SetText(value), true; };

    if (name.value == "Time") return live(TIME);
    if (name.value == "AdditionalTime") return live(ADDITIONAL_TIME);
    if (name.value == "ClampedTimeMin") return live(MINUTES);
    if (name.value == "ClampedTimeSec") return live(SECONDS);
    if (name.value == "Score") return live(name.SideOr(_team) == Side::Home ? HOME_SCORE : AWAY_SCORE);
    if (name.value == "Number") return show(std::to_string(_number));
    if (name.value == "PlayerGetExcitementPoint") return show(std::to_string(_excitementPoint));
    // The values above need no match data, so they work before it is there.
    const auto& data = MatchCommon::Common().Data;
    if (!data) return false;
    if (name.value == "TeamName") return showPlain(data->TeamsData.at(std::size_t(name.SideOr(_team))).TeamName);

    const bool isAccount = name.value == "PlayerAccountName" || name.value == "PlayerShortAccountName";
    // Comes before the player is looked up, so it works even if the target player isn't in the
    // data.
    if (isAccount && !_teamOwner.empty()) return showPlain(_teamOwner);
    const PlayerID id = name.PlayerOr(_player);
    if (!data->IsContainData(id)) return false;
    const auto& player = data->GetPlayerData(id);
    const std::string role(NameOf(player.Position)), &account = player.AccountData.AccountName;
    if (name.value == "PlayerRole") return show(role);
    if (isAccount) return showPlain(RoledName ? account + "(" + role + ")" : account);
    // Role and account name are answered by now, so a player without card data still shows those.
    if (!player.CardData) return false;
    if (name.value == "PlayerName") return showPlain(player.CardData->PlayerName);
    if (name.value == "PlayerShortName") return showPlain(player.CardData->PlayerShortName);
    return name.value == "Grade" && show(std::to_string(player.CardData->Grade));
}

void ValueBinder::bindImage(Ref<Image> image, const std::string& whole) {
    if (!image) return;
    const ValueName name(whole);
    const auto show = [&](const std::shared_ptr<Sprite>& picture) {
        image->SetSprite(picture);
        // Without a picture the image is switched off, so that no former one stays to be seen.
        image->SetEnabled(picture != nullptr);
    };
    if (name.value == "Image" && _image) show(_image);     // else it stays as it's drawn
    const auto& data = MatchCommon::Common().Data;
    if (!data) return;
    if (name.value == "Emblem1") show(data->TeamsData.at(std::size_t(name.SideOr(_team))).Emblem1);
    if (name.value == "Stamp1") show(data->GetStampData(_stamp).Image1);
}

}    // namespace match::panel
