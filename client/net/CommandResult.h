#pragma once

#include "client/Client.h"
#include "engine/data/Data.h"

#include <optional>

namespace Qm::Net {

// What the server answered to a command. A failed one has been told to the player already, unless the caller asked for
// no dialog.
class [[nodiscard("look at HasError before you go on")]] CommandResult {
public:
    using Table = Data::Table;
    using Text = std::optional<std::string>;

    bool HasError = false;
    bool Retryable = false;     // the failure may pass

    static CommandResult Failure();      // without a reply
    bool Load(std::string_view json);    // false if it is no JSON

    int ResultCode() const;              // 200 is success, 0 no answer that could be read
    std::string ErrorCode() const;
    Text Ssid() const { return getStr(result(), "ssid"); }
    Text Token() const { return getStr(result(), "token"); }
    Text PlayerId() const { return getStr(result(), "player_id"); }
    Text PlayerIdForceChange() const { return getStr(result(), "player_id_force_change"); }

    // None if the reply has no such object.
    const Table* ServerUrl() const { return getDic(result(), "server_url"); }
    const Table* Work() const { return getDic(result(), "work"); }
    const Table* Result() const { return getDic(result(), "result"); }

    // Notices for the player in place of the usual texts: the server is closed, or the player is banned.
    Text MaintenanceTitle() const { return getStr(maintenance(), "title"); }
    Text MaintenanceBody() const { return getStr(maintenance(), "body"); }
    int MaintenanceTimeDispMode() const;
    Text MaintenanceEndTime() const { return getStr(maintenance(), "end_time"); }
    bool IsOverwriteBanInfo() const { return ban() && !ban()->empty(); }
    Text BanTitle() const { return getStr(ban(), "title"); }
    Text BanBody() const { return getStr(ban(), "body"); }
    int BanType() const;
    Text BanStartTime() const { return getStr(ban(), "start_time"); }
    Text BanEndTime() const { return getStr(ban(), "end_time"); }

    // The scenes that the server wants to be shown one after another, each with its options. None if it names none.
    std::optional<Data::List> GetSceneSeqPrms() const;

private:
    static const Data* find(const Table* section, std::string_view key);
    static Text getStr(const Table* section, std::string_view key);
    static const Table* getDic(const Table* section, std::string_view key);

    const Table* result() const { return getDic(&_root, "result"); }
    const Table* maintenance() const { return getDic(result(), "maintenance_info"); }
    const Table* ban() const { return getDic(result(), "ban_info"); }

    Table _root;
};

}    // namespace Qm::Net
