// A Helper is a second process of this program that reads files from strangers, such as drawings and sounds.
// If a harmful file crashes the process, or takes too much time or memory, this affects only the helper, and
// the game goes on.
//
// `take` gives the helper an order, which is a job such as drawing a file, and `answer` waits for the result.
// A `main` that needs helpers must call `runIfHelper` near its beginning.
#pragma once

#include "platform/whole_file.h"

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

// A kind of work for helpers, for example drawing SVG files. A helper process gets one job (an order) after
// the other, and answers each.
struct Work {
    const char* name; // the option that starts the program as this helper, such as "--paints"
    size_t megabytes; // how much memory the helper may take for one job
    // Does one job in the helper process, and returns the result. `order` is what the program has sent for
    // this job, such as the SVG file to draw. If the function throws an exception, the program gets the
    // exception's text as the result.
    std::string (*answer)(const std::string& order);
};

// If this process was started as a helper, does the work that its option names, and never returns. Otherwise
// does nothing.
void runIfHelper(int argumentCount, char** arguments, std::initializer_list<Work> works);

class Helper {
public:
    static constexpr std::string_view TOO_SLOW = "it takes too much time";

    // Starts the helper process. Throws std::runtime_error if that fails.
    explicit Helper(const Work& work);
    ~Helper();
    Helper(const Helper&) = delete;

    // Gives the helper process a job (an order), and limits the processor time that it may take. Returns
    // false if the helper had already ended: give the order to another one then.
    bool take(int seconds, std::string_view order);
    // Waits for the answer. Returns nothing if the helper process has ended without an answer, for example
    // after a crash, or if there is not enough memory for the answer. After that, or after the answer
    // TOO_SLOW, the helper can't be used any more.
    std::optional<std::string> answer();
    // Ends the helper process at once, even while it works on a job. Can be called on any thread.
    void end();

private:
    Descriptor socket;
    pid_t process;
};
