/*
 * Keeps the list of measures, runs them with Google Benchmark and prints each time beside its
 * yardstick. AddMeasure fills two tables before main begins; main splits the list between two
 * processes, and Table looks the yardstick up again by the function's name. A slow measure in
 * either process makes the exit status nonzero.
 */
#include "tests/bench/Measure.h"

#include <cstdio>
#include <iostream>
#include <map>
#include <sys/wait.h>
#include <unistd.h>

namespace {

constexpr double TOLERATED = 3;    // times the yardstick: machines differ

// Built at the first call, because static initialisers in other files use it and their order among
// files is not fixed.
auto& yardsticks() { static std::map<std::string, double> all; return all; }

std::string ToText(double seconds) {
    // 5e-7 s reads "500.00 ns", 0.002 s "2.00 ms", and a full second "1000.00 ms", as there is no
    // larger unit.
    const auto [factor, unit] = seconds < 1e-6 ? std::pair{1e9, "ns"} : seconds < 1e-3 ? std::pair{1e6, "us"}
                                                                                      : std::pair{1e3, "ms"};
    char text[32];
    std::snprintf(text, sizeof text, "%.2f %s", seconds * factor, unit);
    return text;
}

struct Table : benchmark::BenchmarkReporter {
    bool slow = false;

    bool ReportContext(const Context&) override {
        std::printf("%-36s %12s %12s\n", "", "measured", "yardstick");
        return true;
    }
    void ReportRuns(const std::vector<Run>& runs) override {
        for (auto& run : runs) {
            const double seconds = run.real_accumulated_time / double(run.iterations);
            const double yardstick = yardsticks()[run.run_name.function_name];
            // With a yardstick of 2 ms, 5.9 ms passes and 6.1 ms is too slow.
            const bool tooSlow = seconds > TOLERATED * yardstick;
            slow |= tooSlow;
            std::printf("%-36s %12s %12s%s\n", run.run_name.function_name.c_str(), ToText(seconds).c_str(),
                        ToText(yardstick).c_str(), tooSlow ? "  too slow" : "");
        }
    }
};

struct Measure { const char* name; void (*run)(benchmark::State&); };
auto& measures() { static std::vector<Measure> all; return all; }

}    // namespace

bool AddMeasure(const char* name, std::chrono::duration<double> yardstick, void (*measure)(benchmark::State&)) {
    yardsticks()[name] = yardstick.count();
    measures().push_back({name, measure});
    return true;
}

// Pictures are measured by a process of their own: in this one the graphics software is switched off.
int main(int count, char** arguments) {
    // Zero in the child, which takes the names starting with "Picture"; the parent takes the rest.
    // Both already hold the full list from before the fork.
    const pid_t pictures = fork();
    if (pictures) setenv("GALLIUM_NOOP", "true", 1);
    else std::cerr.setstate(std::ios::failbit);    // that none is asked for is no error
    for (auto& [name, run] : measures())
        if (std::string_view(name).starts_with("Picture") == !pictures) benchmark::RegisterBenchmark(name, run);
    int failed = 0;
    // The parent measures only after the child has ended, so that they do not take time from each
    // other.
    if (pictures) waitpid(pictures, &failed, 0);
    benchmark::Initialize(&count, arguments);
    Table table;
    benchmark::RunSpecifiedBenchmarks(&table);
    return table.slow || failed;
}
