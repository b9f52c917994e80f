#include "standin/server/Tables.h"

#include "standin/content/TableFiles.h"
#include "standin/server/Command.h"

namespace standin {

content::Rows Table(const std::string& name) { return content::Rows(content::ReadTable("content/master/" + name + ".tsv")); }

content::Rows FindRow(const std::string& table, std::string_view column, std::int64_t number) {
    auto row = Table(table);
    while (row.Next())
        if (std::int64_t(row.Number(column)) == number) return row;
    throw Refusal();
}

}    // namespace standin
