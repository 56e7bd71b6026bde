// The stories that a sleuth has finished, like books on a shelf, and below them how the chosen one ended.
// With an overlay, shelf or case view lie on a dim layer of the given size; a click takes that layer away, no
// more.
#pragma once

#include "platform/display.h"
#include "sleuths/model/sleuth_history.h"
#include "sleuths/model/sleuth_instance.h"

// A book's spine: its number in the career, the story's picture and its name.
class SleuthCareerCaseDisplay : public Display {
public:
    void build(double width, double height, const Ref<SleuthHistory>& spine);

    Ref<SleuthHistory> playedCase;
};

// The story's picture, four buttons and a note pad. Without a story there are no buttons.
class SleuthCareerCaseView : public Display {
public:
    void build(double width, double height, bool needsOverlay, const Ref<SleuthHistory>& caseHist = {});

private:
    void write(const Text& text);

    Ref<Display> pad;
};

class SleuthCaseHistory : public Display {
public:
    // Shelf and case view share `dispWinHeight`.
    void build(const Ref<SleuthInstance>& sleuth, double width, double height, double dispWinHeight,
               bool needsOverlay);

private:
    void populateSleuthHistory(const Ref<Display>& shelf, const Text& sleuthID);
    void caseClick(const Ref<SleuthHistory>& row);

    Rect viewArea;
    Ref<SleuthCareerCaseView> caseView;
};
