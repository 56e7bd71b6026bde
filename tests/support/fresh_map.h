// Checks that the map shows the current state of the play: then redrawing it changes nothing.
#pragma once

// Redraws the map, if there is one on the stage, and fails the test if it looks different afterwards.
void expectFreshMap();
