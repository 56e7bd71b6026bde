// Reports errors. `guarded` runs a step, and reports its error if the step fails. The code after `guarded`
// runs in both cases:
//
//     guarded("UI.CaseInfo", "createInterface", [&] { createInterface(); });
#pragma once

#include "platform/text.h"

#include <exception>
#include <source_location>

namespace Global {

// Writes an error to the log. Usually also shows it in the error window, and reports it to the server. Never
// throws an exception. `className` and `method` appear only in the log and in the error window.
void ReportError(const std::exception& error, const Text& className, const Text& method,
                 const std::source_location& where = std::source_location::current());

// Shows a message that the player can't close, for errors after which the game can't go on. Its only button
// starts the game again.
void FatalServerErrorMessage(const Text& message);

} // namespace Global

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
