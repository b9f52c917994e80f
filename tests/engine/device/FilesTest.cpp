/*
 * Checks that files stay whole when their writer is killed or two write at once, and that a folder
 * has one holder at a time. Child processes stand for other games, and pipes tell the parent how
 * far they have come. The parent goes on only after such a report, so the kill strikes a child
 * that has already written or holds the folder.
 */
#include "engine/device/Files.h"

#include "engine/data/Random.h"
#include "tests/support/DataFolder.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <thread>

namespace engine {

// A process writes without end until it is killed, again and again. What it had reported as written has to be there.
// KILLS says how often; in memory files are quick, so that most of the time goes into writing them.
TEST(Files, KillLosesNothing) {
    const std::filesystem::path memory = "/dev/shm", folder =
        (exists(memory) ? memory : std::filesystem::temp_directory_path()) / ("vmard-files-" + std::to_string(getpid()));
    const auto path = folder / "file";
    const char* wanted = std::getenv("KILLS");
    Random random(1);
    int written = 0;
    for (int kills = wanted ? std::atoi(wanted) : 50; kills; --kills) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t writer = fork();
        if (!writer) {
            for (int number = written + 1;; ++number) {
                // The length follows from the number, 205 giving 3 + 5000 bytes, so a file that
                // was cut or mixed is noticed.
                Files::Write(path, std::to_string(number) + std::string(std::size_t(number % 100) * 1000, ' '));
                if (write(ends[1], &number, sizeof number) < 0) _exit(1);
            }
        }
        // With this end open in the parent, the reading below would never come to an end after the
        // writer's death.
        close(ends[1]);
        // Waits for the first report, so that there is a file to read however soon the kill comes.
        ASSERT_GT(read(ends[0], &written, sizeof written), 0);
        usleep(useconds_t(random.Next(0, 2000)));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        // Empties the pipe; written keeps the last number that was reported.
        while (read(ends[0], &written, sizeof written) > 0) {}
        close(ends[0]);

        const auto bytes = Files::Read(path);
        ASSERT_TRUE(bytes);
        const int number = std::atoi(bytes->c_str());
        // One more is right too: the kill may fall between writing the file and reporting it.
        ASSERT_TRUE(number == written || number == written + 1) << number << " " << written;
        ASSERT_EQ(bytes->size(), std::to_string(number).size() + std::size_t(number % 100) * 1000);
        written = number;
    }
    std::filesystem::remove_all(folder);
}

TEST(Files, AreWrittenHereIfTheyNameNoFolder) {
    const DataFolder folder;
    const auto before = std::filesystem::current_path();
    // The working folder belongs to the whole process, so it is put back before anything is
    // checked.
    current_path(folder.path);
    Files::Write("file", "bytes");
    current_path(before);
    EXPECT_EQ(Files::Read(folder.path / "file"), "bytes");
}

TEST(Files, TwoGamesMayShareAFolder) {
    const DataFolder folder;
    const auto path = folder.path / "file";
    const auto save = [&](char letter) {
        for (int time = 0; time < 50; ++time) EXPECT_NO_THROW(Files::Write(path, std::string(100'000, letter)));
    };
    std::thread other(save, 'a');
    save('b');
    other.join();
    const auto bytes = Files::Read(path);
    ASSERT_TRUE(bytes);
    // Either writer may be the last, but the file must be entirely its own.
    EXPECT_EQ(*bytes, std::string(100'000, bytes->front()));
}

TEST(Files, AFolderIsHeldByOneGameUntilThatIsKilled) {
    const DataFolder folder;
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const pid_t other = fork();
    if (!other) {
        const auto hold = Files::Hold(folder.path);
        // The byte is sent once the hold has been tried, and pause keeps the hold alive until the
        // kill.
        if (write(ends[1], "", 1) == 1) pause();
        _exit(1);
    }
    char held = 0;
    ASSERT_EQ(read(ends[0], &held, 1), 1);
    EXPECT_FALSE(Files::Hold(folder.path));
    // A hold keeps out other holders, not writing.
    Files::Write(folder.path / "file", "bytes");
    kill(other, SIGKILL);
    // The killed process has to be gone before its hold can be expected to be free.
    waitpid(other, nullptr, 0);
    EXPECT_TRUE(Files::Hold(folder.path));
    for (const int end : ends) close(end);
}

}    // namespace engine
