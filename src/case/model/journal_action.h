// The numbers that journal entries use for what a sleuth did.
#pragma once

class JournalAction {
public:
    static constexpr int ACTION_LEARNED_ABOUT = 1, ACTION_DISCOVERED = 2, ACTION_MOVED_TO = 3,
                         ACTION_TALKED_TO = 4, ACTION_SEARCHED = 5, ACTION_OBTAINED = 6, ACTION_USED = 7,
                         ACTION_COMBINED = 8, ACTION_SHADOWED = 9, ACTION_CHASED = 10, ACTION_FOUGHT = 11,
                         ACTION_NOTE = 12, ACTION_SOLVED = 13;
};
