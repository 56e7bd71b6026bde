// The server begins a chapter before the game has applied its changes and shown its card, and keeps no word
// of either. So this device notes what is still owed, for a game that ends in between.
#pragma once

namespace OwedOpening {

enum What { nothing, changesAndCard, card };
// Of the current play: the chapter that it is in, and the one that the server is asked to begin.
enum Which { ofCurrentChapter, ofNextChapter };

void note(Which chapter, What owed);
What noted(Which chapter);

} // namespace OwedOpening
