#include "core/report.h"

#include "platform/loop.h"
#include "platform/object.h"

void Global::ReportError(const std::exception& error, const Text& className, const Text& method) {
    auto* own = dynamic_cast<const Error*>(&error);
    // later: start-up (the error window and the analytics record)
    logError("Error:" + (own ? own->name : "Error") + " - " + error.what() + "in " +
             (className.isSet() ? className.str() : "No Listed Class") + " from method " +
             (method.isSet() ? method.str() : "No Listed Method"));
}

// later: start-up (the fatal window)
void Global::FatalServerErrorMessage(const Text& message) { logError(message.str()); }
