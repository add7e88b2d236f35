#include "tests/bench/bench.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <new>
#include <string>
#include <vector>

#include <fmt/core.h>

static size_t allocations = 0;

// Stands in for the standard one, to count.
void* operator new(size_t size) {
    allocations++;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace bench {

namespace {

using Clock = std::chrono::steady_clock;
using Milliseconds = std::chrono::duration<double, std::milli>;

struct Benchmark {
    std::string_view name;
    void (*run)(Report&);
};

std::vector<Benchmark>& Benchmarks() {
    static std::vector<Benchmark> all;
    return all;
}

// The best of many turns is the one that nothing else on the machine disturbed.
struct Best {
    const std::function<void()>& work;
    double milliseconds = std::numeric_limits<double>::infinity();

    void TakeTurn() {
        const auto start = Clock::now();
        work();
        milliseconds = std::min(milliseconds, Milliseconds(Clock::now() - start).count());
    }
};

// Calls `turn` for 0.3 seconds, and at least ten times. While the figure is over its limit then, it goes on
// for up to three seconds: other programs may have been in the way.
template <class Turn, class Figure>
void Repeat(double limit, Turn turn, Figure figure) {
    const auto start = Clock::now();
    const auto within = [&](Milliseconds time) { return Clock::now() - start < time; };
    for (int turns = 0; turns < 10 || within(Milliseconds(300)); turns++) turn();
    while (figure() > limit && within(Milliseconds(3000))) turn();
}

}  // namespace

Registration::Registration(std::string_view name, void (*run)(Report&)) {
    Benchmarks().push_back({name, run});
}

void Report::Ratio(std::string_view name, double limit, const std::function<void()>& subject,
                   const std::function<void()>& plain) {
    Best ours{subject}, theirs{plain};
    const auto ratio = [&] { return ours.milliseconds / theirs.milliseconds; };
    const auto turn = [&] {
        ours.TakeTurn();
        theirs.TakeTurn();
    };
    Repeat(limit, turn, ratio);
    Print(name, ratio(), "times plain", limit);
}

void Report::Time(std::string_view name, double limit, const std::function<void()>& subject) {
    Best best{subject};
    Repeat(
        limit, [&] { best.TakeTurn(); }, [&] { return best.milliseconds; });
    Print(name, best.milliseconds, "ms", limit);
}

void Report::Allocations(std::string_view name, double limit, const std::function<void()>& subject) {
    const size_t before = allocations;
    subject();
    Print(name, static_cast<double>(allocations - before), "allocations", limit);
}

void Report::Print(std::string_view name, double figure, std::string_view unit, double limit) {
    const bool over = !(figure <= limit);
    over_ |= over;
    const std::string allowed = limit == noLimit ? "" : fmt::format(", at most {:g}", limit);
    fmt::print("{:<32}{:>10.4f} {}{}{}\n", name, figure, unit, allowed, over ? ", over" : "");
}

double MillisecondsOf(const std::function<void()>& task) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    const double start = now();
    task();
    return now() - start;
}

}  // namespace bench

// Runs the benchmarks whose names contain the argument, or all. Each has a process of its own: what one
// leaves behind disturbs no other.
int main(int argc, char** argv) {
    setenv("SDL_VIDEODRIVER", "offscreen", false);
    setenv("SDL_AUDIODRIVER", "dummy", false);

    const std::string_view wanted = argc > 1 ? argv[1] : "";
    int ran = 0, bad = 0;
    for (const auto& [name, run] : bench::Benchmarks()) {
        if (name.find(wanted) == name.npos) continue;
        ++ran;
        std::fflush(stdout);
        const pid_t process = fork();
        if (process == 0) {
            bench::Report report;
            run(report);
            std::exit(report.over() ? 1 : 0);
        }
        int status = -1;
        waitpid(process, &status, 0);
        if (status != 0) ++bad;
        if (!WIFEXITED(status)) fmt::print("{} has crashed\n", name);
    }
    if (ran == 0) {
        fmt::print(stderr, "No benchmark has \"{}\" in its name.\n", wanted);
        return 2;
    }
    return bad > 0 ? 1 : 0;
}
