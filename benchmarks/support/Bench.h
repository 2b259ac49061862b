#pragma once

#include <benchmark/benchmark.h>

#include <map>
#include <string>
#include <vector>

/// Each benchmark program registers its Google Benchmarks and defines `Bench::Rows`, which turns what was measured
/// into rows of the table that ./bench prints.
namespace Bench {

struct Row {
    std::string What;
    double Figure = 0;
    std::string Unit;
    double Below = 0; // the bound that the figure must stay under
};

/// What the benchmarks measured, by their full names: "Cull", "Crowd/1000". An unknown name throws.
struct Measured {
    std::map<std::string, benchmark::BenchmarkReporter::Run> Runs;

    double Seconds(const std::string& name) const; // real time of one iteration
    double CpuSeconds(const std::string& name) const; // without the time that other programs took
    double Milliseconds(const std::string& name) const { return Seconds(name) * 1000; }
    double Counter(const std::string& name, const std::string& counter) const;
};

std::vector<Row> Rows(const Measured& measured);

} // namespace Bench
