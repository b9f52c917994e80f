// What the classes of table rows are made of. Each is a view of one row that reads the tables in use at that moment.
//
//     struct MasterCard : MasterBase {
//         TABLE(MasterCard)
//         COLUMN(uint, "club_id", ClubId)                       // MasterData::Card[5].ClubId()
//         COLUMN_TEXT("card_nick_name", CardNickName)           // the cell names a text of the string tables
//         COLUMN_ENUM(CSDEF::CARD::TYPE, "card_type", CardType)
//     };
//
// A missing row or cell reads as 0, false or empty, and is logged; an enumeration has no such value, so that is an error.
#pragma once

#include "engine/data/Enum.h"
#include "engine/text/DateTime.h"

#include <string>

#define TABLE(NAME)                                                \
    static inline MasterTable TABLE_OF{#NAME};                     \
    explicit NAME(std::int32_t id = 0) : NAME(TABLE_OF, id) {}     \
    NAME(MasterTable& table, std::int32_t id) : MasterBase(table, id) {}
#define COLUMN(TYPE, COLUMN_NAME, NAME) \
    TYPE NAME() const { static constinit MasterColumn column{COLUMN_NAME}; return get_##TYPE(column); }
#define COLUMN_TEXT(COLUMN_NAME, NAME) \
    std::string NAME() const { static constinit MasterColumn column{COLUMN_NAME}; return getNamedText(column); }
#define COLUMN_ENUM(TYPE, COLUMN_NAME, NAME) \
    TYPE NAME() const { static constinit MasterColumn column{COLUMN_NAME}; return getEnum<TYPE>(column); }

namespace Qm {

class MasterDataDic;

// Where a table and a column are among those in use. Found anew when these change.
struct MasterTable {
    const char* name;
    std::uint32_t version = 0;
    const MasterDataDic* table = nullptr;

    const MasterDataDic* Find();
};

struct MasterColumn {
    const char* name;
    const MasterDataDic* table = nullptr;
    std::uint32_t version = 0;
    int index = -1;
};

class MasterBase {
public:
    std::int32_t Id() const { return _id; }
    bool Exists() const;

protected:
    using uint = std::uint32_t;
    using ulong = std::uint64_t;
    using text = std::string_view;
    using date = engine::DateTime;

    MasterBase(MasterTable& table, std::int32_t id) : _table(&table), _id(id) {}

    int get_int(MasterColumn& column) const;
    uint get_uint(MasterColumn& column) const;
    ulong get_ulong(MasterColumn& column) const;
    bool get_bool(MasterColumn& column) const;         // all but "0" is true
    text get_text(MasterColumn& column) const;         // for as long as the tables stay in use
    date get_date(MasterColumn& column) const;
    std::string getNamedText(MasterColumn& column) const;
    template <class E> E getEnum(MasterColumn& column) const {
        if (const auto value = engine::ToEnum<E>(getMember(column))) return *value;
        failMember(column);
    }

private:
    void findRow() const;
    const std::uint32_t* row() const;
    std::optional<std::string_view> cell(MasterColumn& column, const char* reader) const;
    void logMissing(const MasterColumn& column, const char* reader, const std::string& value = "") const;
    std::string_view getMember(MasterColumn& column) const;
    [[noreturn]] void failMember(const MasterColumn& column) const;
    template <class T> T getNumber(MasterColumn& column, const char* reader) const;

    MasterTable* _table;
    std::int32_t _id;
    mutable std::uint32_t _version = 0;
    mutable const std::uint32_t* _row = nullptr;
};

}    // namespace Qm
