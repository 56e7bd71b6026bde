// The stories that a sleuth has finished, like books on a shelf. Below the shelf, a view tells how the chosen
// story has ended.
#pragma once

#include "platform/display.h"
#include "sleuths/model/sleuth_history.h"
#include "sleuths/model/sleuth_instance.h"

// A finished story on the shelf, like the spine of a book. It shows the story's number in the career, its
// picture and its name.
class SleuthCareerCaseDisplay : public Display {
public:
    void build(double width, double height, const Ref<SleuthHistory>& spine);

    Ref<SleuthHistory> playedCase;
};

// The view that tells how a story has ended. It has the story's picture, four buttons, and a pad. "History"
// writes the text of the ending on the pad. The other buttons only clear the pad so far.
class SleuthCareerCaseView : public Display {
public:
    // If `needsOverlay` is true, first draws a dim layer of this size behind the contents. A click on the
    // layer removes only the layer. The contents stay until the caller removes this display.
    void build(double width, double height, bool needsOverlay, const Ref<SleuthHistory>& caseHist = {});

private:
    void write(const Text& text);

    Ref<Display> pad;
};

class SleuthCaseHistory : public Display {
public:
    // The shelf with the finished stories takes up 75% of `height`. Below the shelf are the details of the
    // chosen story. `dispWinHeight` is the height of the shelf and these details together.
    //
    // If `needsOverlay` is true, a dim layer of the size `width` x `height` is drawn behind them. A click on
    // the layer removes only the layer.
    void build(const Ref<SleuthInstance>& sleuth, double width, double height, double dispWinHeight,
               bool needsOverlay);

private:
    void populateSleuthHistory(const Ref<Display>& shelf, const Text& sleuthID);
    void caseClick(const Ref<SleuthHistory>& row);

    Rect viewArea;
    Ref<SleuthCareerCaseView> caseView;
};
