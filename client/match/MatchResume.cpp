/*
 * Keeps the frames at which a match's scenes ended, and stores them so that the match can go on
 * after an interruption. The Record functions only change the state in memory; Save turns it into
 * a checked record and leaves that to a writer thread. The state belongs to one data folder and is
 * read from the file at the first access after the folder changes. Between BeginResume and
 * EndResume saving is put off, and at most one save is made up for at the end.
 */
#include "client/match/MatchResume.h"

#include "client/framework/StartingOver.h"
#include "client/match/playback/MatchCommon.h"
#include "client/storage/LocalFile.h"
#include "engine/device/SharedLibrary.h"
#include "engine/object/Log.h"
#include "engine/routine/Worker.h"

namespace match {

// As it is stored. Damaged ones are no match to go on with.
struct MatchResumeDataV1 {
    // Only the newest frames are stored, while m_totalCount still tells how many there were: of 20
    // frames the last 16 are kept, from index 4 on, and the count stays 20.
    static constexpr std::size_t MAX_FRAMES = 16;
    static constexpr std::uint64_t SECOND_HALF = 1, NIGHT = 2, FINISHED = 4, ALL = 7;

    std::uint32_t m_fileId = 1;
    std::vector<std::int32_t> m_frames_1;
    std::int32_t m_totalCount = 0;
    std::uint64_t m_flags = 0, m_sum = 0;
    RECORD(m_fileId, m_frames_1, m_totalCount, m_flags, m_sum)

    MatchResumeDataV1() = default;
    explicit MatchResumeDataV1(const MatchResumeData& data)
        : m_frames_1(data.Frames_1.end() - std::ptrdiff_t(std::min(data.Frames_1.size(), MAX_FRAMES)), data.Frames_1.end()),
          m_totalCount(data.TotalCount) {
        // The first half has no bit of its own: neither of the two set means First.
        if (data.MatchHalf == defines::MatchHalf::Second) m_flags |= SECOND_HALF;
        if (data.MatchHalf == defines::MatchHalf::Finished) m_flags |= FINISHED;
        if (data.IsNight) m_flags |= NIGHT;
        // Comes last, because the sum covers the flags and the frames.
        m_sum = sum();
    }

    // Flags 1 with the frames 10 and 20 give 1 ^ 10 = 11, then 11 ^ 20 = 31. The order of the
    // frames doesn't change it; IsValid checks that by itself.
    std::uint64_t sum() const {
        std::uint64_t sum = m_flags;
        for (auto frame : m_frames_1) sum ^= std::uint64_t(std::int64_t(frame));
        return sum;
    }
    // An empty record is invalid, which is how a cleared file comes to mean no match. The test for
    // emptiness must stand before front(). As the frames are sorted, the lowest one speaks for
    // them all.
    bool IsValid() const {
        return m_fileId == 1 && m_flags <= ALL && !(m_flags & SECOND_HALF && m_flags & FINISHED) && !m_frames_1.empty() &&
               m_frames_1.front() >= -1 && std::ranges::is_sorted(m_frames_1) && m_sum == sum();
    }
    MatchResumeData Convert() const {
        using enum defines::MatchHalf;
        return {m_frames_1, m_totalCount, m_flags & FINISHED ? Finished : m_flags & SECOND_HALF ? Second : First, (m_flags & NIGHT) != 0};
    }
};

namespace MatchResume {

namespace {

constexpr char OWN[] = "match.bytes", SHOWN[] = "match_shown.bytes";
const char* fileName = OWN;
Qm::LocalFile<MatchResumeDataV1> file(OWN);

// Scenes end while the match is seen, and a disk may take its time: their records are written on a thread of their own, of
// those that wait only the newest.
struct Draft {
    std::filesystem::path path;
    std::string password;
    MatchResumeDataV1 record;
};
std::optional<Draft> draft;

void writeDrafts(Worker& worker) {
    std::optional<Draft> next;
    const auto takeDraft = [&next] { return (next = std::exchange(draft, std::nullopt)).has_value(); };
    // RestUntil gives false when the thread has to end. The second takeDraft then still fetches a
    // draft that was left, and the loop ends once there is none.
    while (worker.RestUntil(takeDraft) || takeDraft()) {
        try {
            Qm::Aes::SaveFile(next->path, next->password, next->record);
        } catch (const std::exception& error) {
            // A failed write loses this record only; the thread stays for the next.
            LogError({}, error.what());
        }
    }
}

std::unique_ptr<Worker> writer;                    // its end waits for the last draft

[[maybe_unused]] const bool ENDED = World::At(Stage::END, [] { writer.reset(); });

struct State {
    std::filesystem::path folder;                  // of the player that it belongs to
    MatchResumeData data;
    MatchSuspendState suspended = MatchSuspendState::None;
    bool saveDisabled = false, savePending = false;
};

// Another match AI plays another match, which can't go on from there: after an update it begins anew.
bool isOfThisGame() {
    std::error_code missing;
    // If the file can't be asked, last_write_time returns the lowest time there is, and the match
    // counts as one of another game.
    return std::filesystem::last_write_time(Files::DataFolder / fileName, missing) >= SharedLibrary::Changed("dravo_11500");
}

State& state() {
    static State state;
    if (state.folder == Files::DataFolder) return state;
    state = {.folder = Files::DataFolder};
    if (const auto& stored = file.Load(); stored.IsValid() && isOfThisGame()) {
        state.data = stored.Convert();
        // Needs MatchHalf to count First, Second, Finished from 0: Second as 1 becomes SecondHalf,
        // which is 2.
        state.suspended = MatchSuspendState(1 + int(state.data.MatchHalf));
    }
    return state;
}

void readAnew() {
    writer.reset();                                // what waits is written first
    // An empty folder no longer matches the data folder, so the next call of state() loads again.
    state().folder.clear();
}

[[maybe_unused]] const bool JOINED = Qm::StartingOver::Join(Qm::StartingOver::HELD, [] {
    SetShown(false);
    readAnew();
});
[[maybe_unused]] const bool JOINED_ACCOUNT = Qm::StartingOver::JoinAccount([] {
    // Must come before Clear, which empties whichever file is current: the player's own is meant.
    SetShown(false);
    Clear();
});

bool setting(const char* path) {
    const auto& config = MatchCommon::Common().Config;
    return config && config->GetBool(false, path);
}

void write() {
    file.Load() = MatchResumeDataV1(state().data);
    if (Files::DataFolder.empty()) return;
    if (!writer) writer = std::make_unique<Worker>(writeDrafts);
    writer->Change([] { draft = {Files::DataFolder / fileName, Qm::LocalFilePassword(), file.Load()}; });
}

}    // namespace

MatchSuspendState SuspendState() { return state().suspended; }
const MatchResumeData& ResumeData() { return state().data; }
bool Enable() { return setting("match/resume/EnableResume"); }

void Record(int frame, defines::MatchHalf half) {
    auto& data = state().data;
    // Stored one higher than the frame given: a scene that ends at frame 899 is kept as 900.
    data.Frames_1.push_back(frame + 1);
    ++data.TotalCount;
    data.MatchHalf = half;
}
void BeginRecord(int frame) { Record(frame, defines::MatchHalf::First); }
void EndRecord(int frame) { Record(frame, defines::MatchHalf::Finished); }
void Record(CSDEF::MATCH3D::PERIOD_OF_TIME periodOfTime) {
    if (periodOfTime == CSDEF::MATCH3D::PERIOD_OF_TIME::NIGHT) state().data.IsNight = true;
}

void Save() {
    if (!setting("match/resume/EnableRecord")) return;
    // However often this is called while saving is off, one pending save remains.
    state().savePending = state().saveDisabled;
    if (!state().saveDisabled) write();
}

void BeginResume() {
    state().saveDisabled = true;
    state().savePending = false;
}

void EndResume() {
    // Must be lifted before Save, which would otherwise only mark itself as pending again.
    state().saveDisabled = false;
    if (std::exchange(state().savePending, false)) Save();
}

bool IsResuming() { return state().saveDisabled; }

void Reset() { state().data = {}; }

bool Clear() {
    state() = {.folder = Files::DataFolder};
    // The writer must be done before the emptied file is saved, or a waiting draft could bring the
    // old match back.
    writer.reset();
    file.Load() = {};
    return file.Save();
}

void SetShown(bool isShown) {
    const char* name = isShown ? SHOWN : OWN;
    if (std::exchange(fileName, name) == name) return;
    file = Qm::LocalFile<MatchResumeDataV1>(name);
    readAnew();
}

}    // namespace MatchResume

}    // namespace match
