/*
 * Shows and edits what a run is started with. The pages keep no settings of their own: they read
 * and write the param that ParamOf gives them, and OnChange fills the labels and fields from it.
 * The list of users is the exception, as its rows carry marks that exist nowhere else, so it's
 * brought into line with the param rather than rebuilt.
 */
#include "client/tools/simulators/repeater/RepeaterViews.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/tools/simulators/repeater/MatchRepeaterController.h"
#include "engine/text/Number.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace match_repeater {

STORED(UserContent, _nameLabel, _checkBox)
STORED(UserSettingView, _contentBlueprint, _userIDInput, _setInput, _logFolderLabel, _restartButton)
HANDLERS(UserSettingView, OnClickRegister, OnClickAllSelect, OnClickRelease, OnClickRestart, OnEditSet)
STORED(MatchSettingView, _matchSettingIDInput, _pkMatchOnLabel, _redCardOnLabel, _injuryOnLabel, _memberChangeOnLabel)
HANDLERS(MatchSettingView, OnEdit)
STORED(MatchBeforeView)

// ---- Users ---------------------------------------------------------------------------------------------------------

void UserContent::Set(std::int32_t id) {
    Id = id;
    _nameLabel->SetText(std::to_string(id));
}

bool UserContent::IsCheck() const { return _checkBox->IsOn(); }
void UserContent::Check() { _checkBox->SetOn(true); }

void UserSettingView::OnChange() {
    const auto& param = ParamOf(*this);
    // Going on is offered only if a log can be loaded.
    _restartButton->SetActive(MatchLog::Load().has_value());
    _setInput->SetText(std::to_string(param.mSetCount));
    _logFolderLabel->SetText(MatchLog{.mMatchDate = param.mMatchDate}.BasePath().string());
    showUsers();
}

// Rows that stay keep their marks.
void UserSettingView::showUsers() {
    const auto& users = ParamOf(*this).mUsers;
    // Rows of users who have left go first, both the object and its entry in the list. Then users
    // without a row get one at the end. With rows 1, 2, 3 and users 1, 3, 4, row 2 goes and row 4
    // is added.
    std::erase_if(_userList, [&](auto row) {
        const bool isGone = !std::ranges::count(users, row->Id);
        if (isGone) Destroy(row->Owner());
        return isGone;
    });
    for (const auto id : users) {
        if (std::ranges::count(_userList, id, [](auto row) { return row->Id; })) continue;
        // The copy is put beside the blueprint, under the same parent, and must be switched on
        // itself.
        const auto row = Spawn(*_contentBlueprint->Owner(), _contentBlueprint->Owner()->Parent());
        row->SetActive(true);
        _userList.push_back(row->Get<UserContent>());
        _userList.back()->Set(id);
    }
}

void UserSettingView::OnClickRegister() {
    auto& users = ParamOf(*this).mUsers;
    const auto id = ReadNumber<std::int32_t>(_userIDInput->GetText());
    // What isn't a number, or is in the list already, changes nothing, and the text stays in the
    // field. An id is therefore registered once, which showUsers relies on to tell rows apart.
    if (!id || std::ranges::count(users, *id)) return;
    users.push_back(*id);
    _userIDInput->SetText("");                         // for the next one
    showUsers();
}

void UserSettingView::OnClickAllSelect() { for (const auto row : _userList) row->Check(); }

void UserSettingView::OnClickRelease() {
    // The loop runs over the rows while ids are taken from the param; the rows themselves are
    // removed by showUsers afterwards, when the loop is over.
    for (const auto row : _userList) if (row->IsCheck()) std::erase(ParamOf(*this).mUsers, row->Id);
    showUsers();
}

void UserSettingView::OnClickRestart() { Owner()->GetAbove<MatchRepeaterController>()->GoOn(); }

void UserSettingView::OnEditSet() {
    auto& count = ParamOf(*this).mSetCount;
    // At least one set: 0, -3 or a text that isn't a number all become 1, and the field then shows
    // the number that counts.
    count = std::max(1, ReadNumber<std::int32_t>(_setInput->GetText()).value_or(1));
    _setInput->SetText(std::to_string(count));
}

// ---- The match setting ---------------------------------------------------------------------------------------------

void MatchSettingView::OnChange() {
    const auto id = ParamOf(*this).mMatchSettingID;
    const auto row = Qm::MasterData::MatchSetting[id];
    // The flag is asked for only if the id is above 0; without a setting each label shows 0.
    const auto show = [&](Ref<Text> label, bool (Qm::MasterMatchSetting::*flag)() const) { label->SetText(id > 0 && (row.*flag)() ? "1" : "0"); };
    show(_pkMatchOnLabel, &Qm::MasterMatchSetting::PkMatchOn);
    show(_redCardOnLabel, &Qm::MasterMatchSetting::RedYellowCardOn);
    show(_injuryOnLabel, &Qm::MasterMatchSetting::InjuryOn);
    show(_memberChangeOnLabel, &Qm::MasterMatchSetting::MemberChangeOn);
    _matchSettingIDInput->SetText(id ? std::to_string(id) : "");       // what is typed would stand beside a 0
}

void MatchSettingView::OnEdit(std::string text) {
    const auto id = ReadNumber<std::int32_t>(text).value_or(-1);
    // A text that isn't a number becomes -1 and fails the first test, before the cast could make a
    // large id of it. If the id is refused, the old one stays and OnChange puts it back into the
    // field.
    if (id >= 0 && Qm::MasterData::MatchSetting.Exists(std::uint32_t(id))) ParamOf(*this).mMatchSettingID = id;
    OnChange();
}

bool MatchSettingView::OnBack() {
    GetViews()->ChangeView<UserSettingView>();
    return true;
}

}    // namespace match_repeater
