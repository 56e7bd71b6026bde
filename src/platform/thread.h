// Starts threads. Use `beginThread` or `beginWork` for every thread, because they protect it from the
// player's locale. SDL gives this locale to the whole process while a window or a message box opens. In some
// locales 1.5 is written as 1,5, or the capital of "i" is not "I". A thread that reads or writes files,
// numbers or names at that moment would get them wrong.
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
