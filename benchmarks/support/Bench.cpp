#include "support/Bench.h"

#include <fmt/core.h>

namespace Bench {
namespace {

/// What stopped a run, if anything did. Debian 12's library has another name for it.
template <class Run> const std::string& ErrorOf(const Run& run)
{
    if constexpr (requires { run.skip_message; })
        return run.skip_message;
    else
        return run.error_message;
}

class Collector final : public benchmark::BenchmarkReporter {
public:
    Measured Result;
    bool HasFailed = false;

    bool ReportContext(const Context&) override { return true; }
    void ReportRuns(const std::vector<Run>& runs) override
    {
        for (const Run& run : runs) {
            const auto& name = run.run_name;
            Result.Runs[name.args.empty() ? name.function_name : name.function_name + "/" + name.args] = run;
            if (!ErrorOf(run).empty()) {
                fmt::print("{} failed: {}\n", name.function_name, ErrorOf(run));
                HasFailed = true;
            }
        }
    }
};

} // namespace

double Measured::Seconds(const std::string& name) const
{
    const auto& run = Runs.at(name);
    return run.real_accumulated_time / static_cast<double>(run.iterations);
}

double Measured::CpuSeconds(const std::string& name) const
{
    const auto& run = Runs.at(name);
    return run.cpu_accumulated_time / static_cast<double>(run.iterations);
}

double Measured::Counter(const std::string& name, const std::string& counter) const
{
    return Runs.at(name).counters.at(counter);
}

} // namespace Bench

int main(int argc, char** argv)
{
    benchmark::Initialize(&argc, argv);
    Bench::Collector collector;
    benchmark::RunSpecifiedBenchmarks(&collector);
    if (collector.HasFailed)
        return 1;

    bool allHold = true;
    for (const Bench::Row& row : Bench::Rows(collector.Result)) {
        const bool holds = row.Figure < row.Below;
        fmt::print("{:<72} {:>9.4g} {:<6} < {:<8.4g} {}\n", row.What, row.Figure, row.Unit, row.Below,
            holds ? "holds" : "BROKEN");
        allHold = allHold && holds;
    }
    return allHold ? 0 : 1;
}
