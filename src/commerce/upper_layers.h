// What the shop asks of the hub. Both do nothing without it.
#pragma once

namespace UpperLayers {

// With a story's page and the windows that lie over it. The player stays where they are.
void drawHubAnew();
// From its beginning.
void drawCasePageAnew();

} // namespace UpperLayers
