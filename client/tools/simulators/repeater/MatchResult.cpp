/*
 * Keeps the three tables of a repeater run: wins per user, the score of each match, and a line for
 * each player. Add appends to the score and detail tables but writes the table of wins anew from
 * the counts in memory. When a run goes on, the constructor cuts the appended tables back to the
 * last saved match and counts the wins again from the score table, so the table of wins is never
 * read.
 */
#include "client/tools/simulators/repeater/MatchResult.h"

#include "engine/device/Files.h"
#include "engine/text/Number.h"

#include <iconv.h>

#include <fstream>
#include <numeric>

namespace match_repeater {

namespace fs = std::filesystem;

namespace {

using Fields = std::vector<std::string>;

constexpr char MATCH[] = "match.csv", SCORE[] = "score.csv", DETAIL[] = "detail.csv";

const Fields MATCH_HEADER{"ユーザーID", "勝ち数", "引き分け数", "負け数"};
// The constructor reads these columns back by position, so their order is tied to its row as well
// as to the line that Add writes.
const Fields SCORE_HEADER{"試合ID", "HomeユーザーID", "AwayユーザーID", "Home側得点", "Away側得点"};
const Fields DETAIL_HEADER{
    "試合ID", "シード値", "ユーザーID", "フォーメーションID", "選手カードID", "選手カードLv", "総合値", "総合値_スキル分反映済み", "ゴール", "シュート", "パス", "CK",
    "間接FK", "ドリブル回数", "ドリブル勝利時", "パスカット", "タックル", "チェイシング", "セービング", "空中ブロック", "Cランクスキル", "Bランクスキル", "Aランクスキル", "総獲得EP"};

// Just the headings need this, as the lines below are digits and commas, which have the same bytes
// in both encodings. Twice the size is ample room: "ユーザーID" has 14 bytes in UTF-8 and 10 in
// Shift_JIS, so of 28 bytes 18 are left over and cut off.
std::string toShiftJis(std::string text) {
    const auto converter = iconv_open("SHIFT_JIS", "UTF-8");
    if (converter == iconv_t(-1)) throw std::runtime_error("there is no Shift_JIS on this device");
    std::string converted(text.size() * 2, '\0');
    char *from = text.data(), *to = converted.data();
    std::size_t left = text.size(), room = converted.size();
    const bool isWhole = iconv(converter, &from, &left, &to, &room) != std::size_t(-1);
    iconv_close(converter);
    if (!isWhole) throw std::runtime_error("a heading has no place in Shift_JIS");
    converted.resize(converted.size() - room);
    return converted;
}

std::string lineOf(const Fields& fields) {
    std::string line;
    for (auto& field : fields) (line += line.empty() ? "" : ",") += field;
    return line + "\n";
}

std::string lineOf(const auto&... numbers) { return lineOf(Fields{std::to_string(numbers)...}); }

void append(const fs::path& file, const Fields& header, const std::string& lines) {
    // Asked before the stream is opened, because opening creates the file and the heading would
    // then be left out.
    const std::string head = fs::exists(file) ? "" : toShiftJis(lineOf(header));
    std::ofstream table(file, std::ios::binary | std::ios::app);
    table << head << lines;
    // Flushed here so that a failed write is noticed now, before the log moves past this match.
    if (!table.flush()) throw std::runtime_error(file.string() + " can't be written");
}

// The lines of a table below its heading, up to that match. One that was cut off belongs to a later one.
std::vector<std::string> shorten(const fs::path& file, std::int32_t lastMatchId) {
    const std::string table = Files::Read(file).value_or("");
    std::vector<std::string> lines;
    // Without a line feed find returns npos, and npos + 1 is 0: the loop then doesn't run. No
    // second byte in Shift_JIS equals a line feed, so the heading can't be split too early.
    std::size_t end = table.find('\n') + 1;            // of what stays
    for (std::size_t next = end; end && (next = table.find('\n', end)) != std::string::npos; end = next + 1) {
        const std::string line = table.substr(end, next - end);
        // Lines are appended in the order of their match numbers, so the first that is too high
        // ends what stays. With lastMatchId 7, the lines of match 7 are kept and the file is cut
        // where the first line of match 8 begins.
        if (ReadNumber<std::int32_t>(line.substr(0, line.find(','))).value_or(0) > lastMatchId) break;
        lines.push_back(line);
    }
    if (end < table.size()) Files::Write(file, table.substr(0, end));
    return lines;
}

std::string detailOf(const PlayedMatch& match) {
    std::string lines;
    for (int side = 0; side < DravoInterface::SIDE_NUM; ++side) {
        const auto& team = match.teams[std::size_t(side)];
        std::uint32_t base = 0, added = 0;
        for (auto& card : team.matchCardList) {
            // The sum goes on from card to card, so it is the team's and is repeated in the line
            // of each of its players. Cards of 300 and 320 with additions of 10 and 5 give 620 and
            // 635.
            base = std::accumulate(card.paramArr.begin(), card.paramArr.end(), base);
            added = std::accumulate(card.paramArrAdd.begin(), card.paramArrAdd.end(), added);
        }
        for (int no = 0; no < DravoInterface::MEMBER_MAX; ++no) {
            // A team with fewer cards gets an empty one here, so each side has MEMBER_MAX lines in
            // any case.
            const auto card = std::size_t(no) < team.matchCardList.size() ? team.matchCardList[std::size_t(no)] : MatchDataManager::MatchCard();
            const auto& did = match.result.GetPlayerStats(side, no);
            lines += lineOf(match.matchId, match.seed, match.userIds[std::size_t(side)], team.formationId, card.cardId, card.level, base, base + added,
                            did.uScore, did.uShoot, did.uPass, did.uCK, did.uFK, did.uDribble, did.uDribbleMatchupWin, did.uPasscut, did.uTackle,
                            did.uChasing, did.uSave, did.uAirplay, did.uSkillRankC, did.uSkillRankB, did.uSkillRankA, did.uExcitement);
        }
    }
    return lines;
}

}    // namespace

// A new run without a folder has nothing to read; Add creates the folder with the first match. If
// the folder exists, even a lastMatchId of 0 goes through the cutting, which then removes the
// lines of matches numbered from 1 on.
MatchResult::MatchResult(fs::path folder, std::int32_t lastMatchId) : _folder(std::move(folder)) {
    if (!lastMatchId && !fs::exists(_folder)) return;
    shorten(_folder / DETAIL, lastMatchId);
    for (auto& line : shorten(_folder / SCORE, lastMatchId)) {
        std::array<std::int32_t, 5> row{};             // match, home, away, and their goals
        std::istringstream fields(line);
        std::string field;
        for (auto& number : row) number = std::getline(fields, field, ',') ? ReadNumber<std::int32_t>(field).value_or(0) : 0;
        count(row[1], row[2], row[3], row[4]);
    }
}

void MatchResult::Add(const PlayedMatch& match) {
    const auto& [home, away] = match.userIds;
    // uScore includes the shoot-out, so 1-1 with 4-3 in the shoot-out is entered as 5-4 and counts
    // as a win.
    const int homeScore = match.result.aTeamStats[0].uScore, awayScore = match.result.aTeamStats[1].uScore;
    // Counted before writeMatches, which writes the totals as they stand.
    count(home, away, homeScore, awayScore);
    fs::create_directories(_folder);
    writeMatches();
    append(_folder / SCORE, SCORE_HEADER, lineOf(match.matchId, home, away, homeScore, awayScore));
    append(_folder / DETAIL, DETAIL_HEADER, detailOf(match));
}

// A user gets his entry when he is first met, and that order is the order of lines in the table of
// wins.
MatchResult::Match& MatchResult::matchesOf(std::int32_t userId) {
    const auto found = std::ranges::find(_matches, userId, &Match::userId);
    return found == _matches.end() ? _matches.emplace_back(userId) : *found;
}

void MatchResult::count(std::int32_t home, std::int32_t away, int homeScore, int awayScore) {
    const auto add = [this](std::int32_t userId, int own, int other) {
        Match& matches = matchesOf(userId);
        ++(own > other ? matches.win : own < other ? matches.lose : matches.draw);
    };
    add(home, homeScore, awayScore);
    add(away, awayScore, homeScore);
}

void MatchResult::writeMatches() const {
    std::string table = toShiftJis(lineOf(MATCH_HEADER));
    for (auto& [userId, win, draw, lose] : _matches) table += lineOf(userId, win, draw, lose);
    Files::Write(_folder / MATCH, table);
}

}    // namespace match_repeater
