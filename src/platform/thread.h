// Starts threads. Use `beginThread` or `beginWork` for every thread, because they protect it from the
// player's locale. In some locales 1.5 is written as 1,5, so a thread could read or write numbers wrongly.
#pragma once

#include <clocale>
#include <future>
#include <thread>
#include <utility>

template <class Work> auto inPlainLocale(Work work) {
    return [work = std::move(work)]() mutable {
        static const locale_t plain = newlocale(LC_ALL_MASK, "C", nullptr);
        uselocale(plain);
        return work();
    };
}

template <class Work> std::thread beginThread(Work work) {
    return std::thread(inPlainLocale(std::move(work)));
}

// Runs `work` on another thread, and returns a std::future for its result. The destructor of the future waits
// until the work has ended.
template <class Work> auto beginWork(Work work) {
    return std::async(std::launch::async, inPlainLocale(std::move(work)));
}
