// Where a click brings something that can be read only once, the other half of a double click must not take
// it away again.
#pragma once

class Display;

// For a moment the screen, which is on the stage, takes no click at the pointer's place.
void ignoreSecondClick(Display& screen, double milliseconds = 500);
