// What the game server has told the game: one tree of values, which every successful reply is merged into, and nodes to
// read it with. The header of a node's class is found by the name of its mode or branch.
//
//     #include "client/workdata/nodes/User.h"
//
//     _txtMoney->SetText(std::to_string(Work::User().Money()));
//     _cards = Work::User().Cards();             // nodes may be kept: they always read the newest state
//     const auto before = Work::Before().User(); // the state before the latest reply
#pragma once

#include "engine/data/Data.h"

namespace Qm::WorkData {

namespace Mode { struct ModeWork; }
namespace Result { struct ResultWork; }
namespace Systems { struct SystemsWork; }
namespace User { struct UserWork; }
struct WorkTree;

class WorkData {
public:
    WorkData();

    User::UserWork User() const;            // the player's account
    Mode::ModeWork Mode() const;            // the state of every mode and event
    Result::ResultWork Result() const;      // what the latest command returned
    Systems::SystemsWork Systems() const;   // switches of the server

    WorkData Copy() const;                  // costs nothing until one of the two changes

    // Merges the `work` of a reply; Result is dropped first. Objects are merged member by member, and anything else
    // replaces what was there. An object marked _isDelete is taken out, and one marked _isOverWrite replaces the old one
    // whole, whatever the marks' values.
    void UpdateWork(const engine::Data& dic);

    // Neither tells the secrets of the account.
    std::string Export() const;                         // as JSON
    std::string GetStr(std::string_view path) const;    // the text at a path such as "User.Team.TeamName"

private:
    std::shared_ptr<WorkTree> _tree;
};

// The state of this run.
class Work {
public:
    static WorkData& Instance();
    static const WorkData& Before();        // the state before the latest Import
    static engine::Event<> OnUpdated;       // after every Import

    static void Init();                     // forgets everything; older nodes go on reading the older tree
    static void Import(const engine::Data& dic);

    static User::UserWork User();
    static Mode::ModeWork Mode();
    static Result::ResultWork Result();
    static Systems::SystemsWork Systems();
};

}    // namespace Qm::WorkData
