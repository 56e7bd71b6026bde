// Reporting what goes wrong. A step whose failure must not stop the next one runs guarded:
//
//     guarded("UI.CaseInfo", "createInterface", [&] { createInterface(); });
#pragma once

#include "platform/text.h"

#include <exception>
#include <source_location>

namespace Global {

// Never fails its caller. Class and method are told as they are given.
void ReportError(const std::exception& error, const Text& className, const Text& method,
                 const std::source_location& where = std::source_location::current());

// For what the game can't go on without.
void FatalServerErrorMessage(const Text& message);

} // namespace Global

// Runs a step at once and reports what it throws; true when it came to its end.
template <class Step>
bool guarded(const char* className, const char* method, Step&& step,
             const std::source_location& where = std::source_location::current()) {
    try {
        step();
        return true;
    } catch (const std::exception& error) {
        Global::ReportError(error, className, method, where);
        return false;
    }
}
