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

// The view that tells how a story has ended. The button "History" writes the text of the ending on a pad. The
// other buttons only clear the pad so far.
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
    // Draws a shelf with the stories that the sleuth has finished. Below the shelf are the details of the
    // story that the player has chosen.
    // - The height of the shelf alone is 75% of `height`.
    // - The height of the shelf and the details together is `dispWinHeight`.
    // - If `needsOverlay` is true, a dim layer of the size `width` x `height` is behind the shelf and the
    //   details. A click on the layer removes only the layer. The shelf and the details stay until the caller
    //   removes this display.
    void build(const Ref<SleuthInstance>& sleuth, double width, double height, double dispWinHeight,
               bool needsOverlay);

private:
    void populateSleuthHistory(const Ref<Display>& shelf, const Text& sleuthID);
    void caseClick(const Ref<SleuthHistory>& row);

    Rect viewArea;
    Ref<SleuthCareerCaseView> caseView;
};
