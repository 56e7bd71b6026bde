// What the shop's windows ask of the hub when something has been bought, given or taken off a list. Both do
// nothing without it.
#pragma once

namespace Upstairs {

void drawHubAnew();
void drawCasePageAnew();

} // namespace Upstairs
