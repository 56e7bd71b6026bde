// The server begins a chapter before the game has applied its changes and shown its card and intro, and keeps
// no word of these. So this device notes what is still owed, for a game that ends in between.
#pragma once

namespace OwedOpening {

// Each includes those behind it. The card's script runs when it opens, the intro's when it is closed.
enum What { changesAndCard, card, intro, nothing };
// Of the current play: the chapter that it is in, and the one that the server is asked to begin.
enum Which { ofCurrentChapter, ofNextChapter };

void note(Which chapter, What owed);
What noted(Which chapter);

} // namespace OwedOpening
