// Begins every thread of the program but the main one. While the window or a message box opens, SDL gives the
// whole process the player's locale, where a number may be written 1,5 and "I" may be no capital "i". Whoever
// reads or writes files, numbers or names just then must not notice.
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

// Brings the work's result. Whoever lets go of it waits for the end.
template <class Work> auto beginWork(Work work) {
    return std::async(std::launch::async, inPlainLocale(std::move(work)));
}
