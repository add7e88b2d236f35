// Measures what must stay fast. A benchmark is written like a test:
//
//     BENCH(placements) {
//         Meadow meadow(5000);
//         report.Ratio("move_5000", 5, [&] { meadow.Move(); }, [&] { meadow.MovePlainly(); });
//         report.Time("frame_5000", 0.5, [&] { meadow.Frame(); });
//     }
#pragma once

#include <functional>
#include <limits>
#include <string_view>

namespace bench {

// For a figure that is only worth knowing.
constexpr double noLimit = std::numeric_limits<double>::infinity();

// Measures and prints one line a figure.
class Report {
 public:
    // How many times as long `subject` takes as `plain`. The two take turns, so a busy machine slows both.
    void Ratio(std::string_view name, double limit, const std::function<void()>& subject,
               const std::function<void()>& plain);

    // How many milliseconds `subject` takes.
    void Time(std::string_view name, double limit, const std::function<void()>& subject);

    // How often it takes memory.
    void Allocations(std::string_view name, double limit, const std::function<void()>& subject);

    // For a figure that was measured in another way.
    void Print(std::string_view name, double figure, std::string_view unit, double limit);

    // Whether any figure was over its limit.
    bool over() const { return over_; }

 private:
    bool over_ = false;
};

// Makes the compiler work out a value that nothing else reads.
template <class T>
void Keep(const T& value) {
    asm volatile("" : : "r"(&value) : "memory");
}

// Lists a benchmark under its name; BENCH does it.
struct Registration {
    Registration(std::string_view name, void (*run)(Report&));
};

// What the main thread works for a task, however busy the machine is.
double MillisecondsOf(const std::function<void()>& task);

}  // namespace bench

#define BENCH(name)                                                     \
    static void Bench_##name(bench::Report& report);                    \
    static const bench::Registration bench_##name(#name, Bench_##name); \
    static void Bench_##name(bench::Report& report)
