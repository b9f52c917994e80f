/*
 * Writes one text file for each user of the run, asking the server for the teams one after
 * another. UserExportView holds the whole course: check the folder, sign in, fetch, save, and tell
 * who was missing. The league view changes only the virtual parts: where its path is remembered,
 * that no list of users is written, and what a file contains. The path has two states, the one
 * typed in the field and the registered one in the label, and save builds its file names from the
 * label.
 */
#include "client/tools/simulators/repeater/UserExport.h"

#include "client/tools/Preferences.h"
#include "client/tools/SignIn.h"
#include "client/tools/simulators/repeater/MatchRepeaterController.h"
#include "client/tools/simulators/repeater/RepeaterViews.h"
#include "client/workdata/ExDeckWork.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "engine/data/Json.h"
#include "engine/device/Files.h"
#include "engine/text/Format.h"
#include "engine/text/Number.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace match_repeater {

STORED(UserExportView, _usersLabel, _exportPathLabel, _relativePathInput, _errorMessage, _loading)
HANDLERS(UserExportView, OnClickRegisterRelativePath, OnClickExportUserData)
STORED(UserExportLeagueView, _seedInput)
HANDLERS(UserExportLeagueView, OnEditSeed)

namespace {

// An empty path gives the data folder with a slash at its end.
std::string exportPath(const std::string& relativePath) { return Files::DataFolder.string() + "/" + relativePath; }

std::string textOf(std::uint64_t number) { return std::to_string(number); }

// The owner is passed in, and is written into each card's record.
Data::Table cardData(const Qm::WorkData::Common::CardWork& card, std::uint32_t userId) {
    return {{"card_ep_level_tn", textOf(card.EpLevel())}, {"card_epp_n", textOf(card.Epp())}, {"card_exp_n", textOf(card.Exp())},
            {"card_id", textOf(card.CardId())}, {"card_level_tn", textOf(card.Level())}, {"is_kira_f", textOf(card.IsKira())},
            {"knack_1_idn", textOf(card.Knack1Id())}, {"knack_2_idn", textOf(card.Knack2Id())}, {"knack_3_idn", textOf(card.Knack3Id())},
            {"knack_add_cnt_tn", textOf(card.KnackAddCnt())}, {"lb_cnt_tn", textOf(card.LbCnt())}, {"sp_skill_1_lv_tn", textOf(card.SpSkill1Lv())},
            {"sp_skill_2_lv_tn", textOf(card.SpSkill2Lv())}, {"sp_skill_3_lv_tn", textOf(card.SpSkill3Lv())},
            {"user_card_id", textOf(card.UserCardId())}, {"user_id", textOf(userId)}};
}

}    // namespace

Data::Table LeagueDataOf(const MatchTeamWork& team, std::uint32_t userId, std::uint32_t seed) {
    constexpr int MASTERIES = 9, PLACES = 18;
    Data::Table formation{{"formation_ids", textOf(team.Formation().FormationId())}};
    // The list counts from 0 and the names from 1: MasteryLvs()[0] becomes
    // t_formation_mastery_1_lv, and the last is t_formation_mastery_9_lv.
    for (int i = 0; i < MASTERIES; ++i)
        formation["t_formation_mastery_" + std::to_string(i + 1) + "_lv"] = textOf(team.Formation().TFormation().MasteryLvs()[i].Value());
    // Seed and user id are numbers at this level, while the other values are texts, as is the user
    // id within a card. formation_ids stands here and in the formation, each from a source of its
    // own.
    Data::Table data{{"ch_plan_agg_sn", textOf(team.ChPlanAgg())}, {"ch_plan_btl_sn", textOf(team.ChPlanBtl())}, {"ck_pos_tn", textOf(team.CkPosIndex())},
                     {"cp_pos_tn", textOf(team.CpPosIndex())}, {"fk_pos_tn", textOf(team.FkPosIndex())},
                     {"formation_ids", textOf(ExMatchTeamWork::GetFormationId(team))}, {"formation", formation}, {"pk_pos_tn", textOf(team.PkPosIndex())},
                     {"seed", std::int64_t(seed)}, {"user_id", std::int64_t(userId)}};
    // Places count from 1 in the work as well, so pos1_user_card is Cards()[1], up to
    // pos18_user_card.
    for (int place = 1; place <= PLACES; ++place) data["pos" + std::to_string(place) + "_user_card"] = cardData(team.Cards()[place].Card(), userId);
    return data;
}

void UserExportView::OnStart() {
    // pathKey is virtual, so each of the two exports remembers its own folder.
    const std::string path = tools::Preferences::Get(pathKey()).value_or("");
    _relativePathInput->SetText(path);
    _exportPathLabel->SetText(exportPath(path));
    _usersLabel->SetText("ユーザーデータ" + (usersFile().empty() ? "" : "(" + usersFile() + ")"));
}

void UserExportView::OnClickRegisterRelativePath() {
    tools::Preferences::Set(pathKey(), _relativePathInput->GetText());
    _exportPathLabel->SetText(exportPath(_relativePathInput->GetText()));
}

bool UserExportView::OnBack() {
    GetViews()->ChangeView<UserSettingView>();
    return true;
}

// The folder that is typed must be there; the one that is registered is written to.
Routine UserExportView::OnClickExportUserData() {
    if (!std::filesystem::is_directory(exportPath(_relativePathInput->GetText()))) co_return _errorMessage->Tell("出力先が存在しません");
    const auto loading = _loading->Show();
    // A copy, since the routine waits for the server in between and the list could change
    // meanwhile.
    const auto users = ParamOf(*this).mUsers;
    std::string exported, missing;
    // Without users nobody needs to sign in, but the list of users is still written, empty.
    if (!users.empty() && !co_await tools::EnsureSignedIn()) co_return;
    for (const auto user : users) {
        const auto team = co_await AskForTeam(user, CSDEF::UNIFORM::SIDE::HOME);
        // A team that can't be had is noted and the rest go on, whereas a file that can't be saved
        // ends the export.
        if (!team) {
            missing += " " + std::to_string(user);
            continue;
        }
        if (!save(std::to_string(user) + ".txt", write(*team, user))) co_return;
        // Added only once the file is there, so the list names just the users who were written: 12
        // and 34 give "12,34".
        exported += (exported.empty() ? "" : ",") + std::to_string(user);
    }
    if (!usersFile().empty() && !save(usersFile(), exported)) co_return;
    if (!missing.empty()) _errorMessage->Tell("チームを取得できないユーザー:" + missing);
}

// The path is what its name begins with. A folder that has gone since isn't made anew.
bool UserExportView::save(const std::string& name, const std::string& content) {
    // The name is joined on as it is: "out/" and "12.txt" give a file in out, whereas "out" would
    // give "out12.txt" beside it.
    const std::filesystem::path file = _exportPathLabel->GetText() + name;
    try {
        // Thrown to be told in the same place as an error of the writing itself.
        if (!std::filesystem::is_directory(file.parent_path())) throw std::runtime_error("出力先が存在しません");
        Files::Write(file, content);
        return true;
    } catch (const std::exception& error) {
        _errorMessage->Tell(error.what());
        return false;
    }
}

// The user's id is of no use here; the league's version needs it for its records.
std::string UserExportView::write(const MatchTeamWork& team, std::int32_t) const { return ToJson(team.Dic(), JsonStyle::ESCAPED); }

// ---- For leagues ---------------------------------------------------------------------------------------------------

void UserExportLeagueView::OnStart() {
    UserExportView::OnStart();
    _seedInput->SetText(std::to_string(_seed));
}

void UserExportLeagueView::OnEditSeed() {
    // What isn't a number makes the seed 1, the value it also starts with, and the field is set to
    // what counts.
    _seed = ReadNumber<std::uint32_t>(_seedInput->GetText()).value_or(1);
    _seedInput->SetText(std::to_string(_seed));
}

std::string UserExportLeagueView::write(const MatchTeamWork& team, std::int32_t userId) const {
    return ToJson(LeagueDataOf(team, std::uint32_t(userId), _seed));
}

}    // namespace match_repeater
