// Reads every cell of the game's tables as the type that its column has. For that the headers of the rows are read once more here,
// under another name, with columns that also tell of themselves.
#include "client/master/MasterList.h"
#include "client/workdata/enums/BoxGacha.h"
#include "client/workdata/enums/Camp.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Emblem.h"
#include "client/workdata/enums/Errors.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/enums/Knack.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Match3d.h"
#include "client/workdata/enums/Mission.h"
#include "client/workdata/enums/Reward.h"
#include "client/workdata/enums/RivalMatch.h"
#include "client/workdata/enums/SoundVoice.h"
#include "client/workdata/enums/SpLeague.h"
#include "client/workdata/enums/SpMatch.h"
#include "client/workdata/enums/Spskill.h"
#include "client/workdata/enums/Systems.h"
#include "client/workdata/enums/Team.h"
#include "client/workdata/enums/Teamskill.h"
#include "client/workdata/enums/Tm2.h"
#include "client/workdata/enums/Vs.h"
#include "standin/content/Rows.h"
#include "standin/content/TableFiles.h"

#include <charconv>
#include <gtest/gtest.h>

namespace Every {

using namespace Qm;

template <class T>
bool canRead(const std::string& cell) {
    if constexpr (std::is_same_v<T, bool>) return cell == "0" || cell == "1";
    else if constexpr (std::is_enum_v<T>) return engine::ToEnum<T>(cell).has_value();
    else if constexpr (std::is_integral_v<T>) {
        T value;
        const auto [end, error] = std::from_chars(cell.data(), cell.data() + cell.size(), value);
        return error == std::errc() && end == cell.data() + cell.size();
    } else if constexpr (std::is_same_v<T, engine::DateTime>) return cell.empty() || engine::DateTime::TryParse(cell);
    else return true;
}

struct Column {
    static inline std::map<std::string, std::vector<Column>> all;    // by table

    const char* name;
    bool (*canRead)(const std::string& cell);

    Column(const char* table, const char* name, bool (*canRead)(const std::string&)) : name(name), canRead(canRead) { all[table].push_back(*this); }
};

}    // namespace Every

#undef COLUMN
#undef COLUMN_ENUM
#define COLUMN_ENUM(TYPE, COLUMN_NAME, NAME) \
    TYPE NAME() const { return {}; }         \
    static inline const Column NAME##_COLUMN{TABLE_OF.name, COLUMN_NAME, canRead<TYPE>};
#define COLUMN COLUMN_ENUM
#define Qm Every

#include "client/master/tables/Card.h"
#include "client/master/tables/CardGrowth.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Formation.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Loading.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Profile.h"
#include "client/master/tables/Stage.h"
#include "client/master/tables/Store.h"

#undef Qm

namespace {

TEST(Cells, CanBeReadAsTheirColumnsAsk) {
    const std::filesystem::path folder = "content/master";
    int count = 0;
    for (auto& table : content::TableNames(folder))
        for (content::Rows row(content::ReadTable(folder / (table + ".tsv"))); row.Next();)
            for (auto& column : Every::Column::all[table]) {
                if (std::ranges::find(row.Names(), column.name) == row.Names().end()) continue;    // nobody reads it yet
                const std::string cell = row.Text(column.name);
                EXPECT_TRUE(column.canRead(cell)) << table << " " << row.Text("id") << ": " << column.name << " can't be \"" << cell << "\"";
                ++count;
            }
    EXPECT_GT(count, 10'000);
}

}    // namespace
