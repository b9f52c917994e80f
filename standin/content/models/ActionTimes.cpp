/*
 * Makes the list of times and distances for all player actions from the table of motions. It is
 * flat, five numbers for each action in the order of the enumeration, and starts with defaults
 * that the rows then overwrite.
 */
#include "client/match/engine/DravoDef.h"
#include "engine/data/Json.h"
#include "standin/content/Rows.h"
#include "standin/content/SourceFile.h"
#include "standin/content/models/Models.h"

namespace content {

using engine::Data;

Files MakeActionTimes(const Workshop& workshop) {
    const auto file = workshop.sources / "models" / "motions.tsv";
    if (!std::filesystem::exists(file)) return {};
    constexpr std::size_t SIZE = 5;                // way to the side and ahead in centimetres, turn, frames, frame of the contact
    constexpr std::int64_t UNKNOWN[SIZE]{0, 0, 0, 30, -1};
    Data::List infos;
    for (int i = 0; i < DravoDef::PLAYERACTION_NUM; ++i) infos.insert(infos.end(), std::begin(UNKNOWN), std::end(UNKNOWN));
    InFile(file, [&] {
        for (Rows row(ReadSource(file)); row.Next();) {
            for (const auto& name : Split(row.Text("action"), ' ')) {
                if (name.empty()) continue;
                const auto action = engine::ToEnum<DravoDef::PlayerAction>(name);
                if (!action) throw std::invalid_argument("nobody does " + name);
                // Action 7 begins at entry 35. If two rows name an action, the later one sets
                // distance and frames, but the contact only if it has hits.
                auto* info = &infos[std::size_t(*action) * SIZE];
                info[1] = std::int64_t(std::lround(row.Number("metres") * 100));
                info[3] = std::int64_t(row.Number("frames"));
                // Without a semicolon rfind gives npos, and npos + 1 is 0, so the whole text is
                // read. stoi skips the space in front and stops at the hyphen: 10 in the example.
                if (const std::string hits = row.Text("hits"); !hits.empty()) info[4] = std::int64_t(std::stoi(hits.substr(hits.rfind(';') + 1)));    // of "0-10 sk_hand_r; 10-11 sk_hand_r" the last
            }
        }
    });
    return {{"BundleData/Match/3D/AI/AnimDB.asset", engine::ToJson(Data::Table{{"m_infos", infos}})}};
}

}    // namespace content
