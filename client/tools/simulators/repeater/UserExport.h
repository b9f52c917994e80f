// Writes the teams of the chosen users to files, one for each: as the server tells of them, or as records for league tools.
#pragma once

#include "client/tools/PagedScreen.h"
#include "client/tools/simulators/repeater/RepeatedMatch.h"

namespace engine { class InputField; }

namespace match_repeater {

Data::Table LeagueDataOf(const MatchTeamWork& team, std::uint32_t userId, std::uint32_t seed);

class UserExportView : public tools::ViewBase {
    COMPONENT(UserExportView, ViewBase)

    Ref<Text> _usersLabel, _exportPathLabel;
    Ref<InputField> _relativePathInput;
    Ref<tools::FadingNote> _errorMessage;
    Ref<tools::BusyRing> _loading;

    void OnClickRegisterRelativePath();
    Routine OnClickExportUserData();
    bool save(const std::string& name, const std::string& content);            // false if the folder has gone: that was told

protected:
    void OnStart() override;
    virtual std::string pathKey() const { return "match_repeater_relative_path_key"; }
    virtual std::string usersFile() const { return "users.txt"; }              // that lists them; empty: none does
    virtual std::string write(const MatchTeamWork& team, std::int32_t userId) const;

public:
    bool OnBack() override;
    std::string GetHeaderText() override { return "ユーザー出力"; }
};

class UserExportLeagueView : public UserExportView {
    COMPONENT(UserExportLeagueView, UserExportView)

    Ref<InputField> _seedInput;

    std::uint32_t _seed = 1;

    void OnStart() override;
    void OnEditSeed();
    std::string pathKey() const override { return "match_repeater_relative_path_key_league"; }
    std::string usersFile() const override { return ""; }
    std::string write(const MatchTeamWork& team, std::int32_t userId) const override;

public:
    std::string GetHeaderText() override { return "ユーザー出力(リーグ戦)"; }
};

}    // namespace match_repeater
