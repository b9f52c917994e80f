// What things that the game has many of look like: rows of its tables, joined with rows that say how they look, and the
// drawings that are filled with them.
#pragma once

#include "standin/content/Rows.h"
#include "standin/content/Workshop.h"

namespace content {

using Values = std::map<std::string, std::string>;    // of a row, by column

class Looks {
public:
    // The folder has drawings, and tables that come before those for pictures and the game's own of the same name.
    Looks(const Workshop& workshop, std::filesystem::path folder);

    // What an entry of a list asks for: the rows of its `table`, `with` others ("club=MasterLeagueTeam:club_id" adds the row
    // that the column names: its colour is {club.team_color}, whose parts from 0 to 255 are {club.team_color.r} and so on), `only` those with a value ("is_keeper=0"). Without a table
    // it's one empty row. They stay as long as this object.
    std::vector<const Values*> RowsFor(const Rows& entry);

    // NAME.svg.in with the definitions that all drawings share, and with others' contents in place of <include href="emblem"/>.
    // A name with an ending is another text.
    const std::string& Drawing(const std::string& name);

private:
    using Table = std::vector<Values>;

    const Table& table(const std::string& name);
    const Table& joined(const std::string& name, const std::string& others);
    std::string textOf(const std::string& cell) const;

    const Workshop& _workshop;
    std::filesystem::path _folder;
    std::map<std::string, std::string> _texts, _drawings;
    std::map<std::string, Table> _tables;
};

// "card_{id:9}" with the number in at least nine digits.
std::string FillName(const std::string& pattern, const Values& values);

}    // namespace content
