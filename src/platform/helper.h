// Some of what strangers have made takes hours to read, or all memory, or ends whoever reads it. So helpers
// do that: this program once more, in processes of their own. What asks for too much ends its helper, and
// costs nothing but itself.
#pragma once

#include "platform/whole_file.h"

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

// What a helper does with each order that it gets.
struct Work {
    const char* name;                                // by which it is started: "--paints"
    size_t megabytes;                                // of memory for one order
    std::string (*answer)(const std::string& order); // raises what is wrong, which then is the answer
};

// When this process was started as a helper for one of these, it stays in here.
void runIfHelper(int argumentCount, char** arguments, std::initializer_list<Work> works);

class Helper {
public:
    static constexpr std::string_view TOO_SLOW = "it takes too much time";

    // Raises std::runtime_error when none can be started.
    explicit Helper(const Work& work);
    ~Helper();
    Helper(const Helper&) = delete;

    // The seconds are those of a processor. False when it had ended before; then another one gets the order.
    bool take(int seconds, std::string_view order);
    // Waits for it. Nothing when the helper has ended over its order, or memory is too short for the answer;
    // then, and after TOO_SLOW, it is of no more use.
    std::optional<std::string> answer();
    // On any thread, also in the midst of an order.
    void end();

private:
    Descriptor socket;
    pid_t process;
};
