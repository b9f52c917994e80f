#include "tests/bench/Measure.h"

#include <cstdio>
#include <map>

namespace {

constexpr double TOLERATED = 3;    // times the yardstick: machines differ

auto& yardsticks() { static std::map<std::string, double> all; return all; }

std::string ToText(double seconds) {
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
            const bool tooSlow = seconds > TOLERATED * yardstick;
            slow |= tooSlow;
            std::printf("%-36s %12s %12s%s\n", run.run_name.function_name.c_str(), ToText(seconds).c_str(),
                        ToText(yardstick).c_str(), tooSlow ? "  too slow" : "");
        }
    }
};

}    // namespace

bool AddMeasure(const char* name, std::chrono::duration<double> yardstick, void (*measure)(benchmark::State&)) {
    yardsticks()[name] = yardstick.count();
    benchmark::RegisterBenchmark(name, measure);
    return true;
}

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    Table table;
    benchmark::RunSpecifiedBenchmarks(&table);
    return table.slow;
}
