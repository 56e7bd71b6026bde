// Whether the map shows the play as it is: a redraw must change nothing.
#pragma once

// Redraws the map, if there is one on the stage.
void expectFreshMap();
