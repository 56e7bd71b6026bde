// The records of an office, which no download brings.
#pragma once

class Game;

// Two rooms of 640 by 320. The study has the slots 1 and 2, the attic has 3. Of the furnishings, each 256 by
// 256, "f1" stands in slot 1 and "f2" in the attic; "f3" has no placement, and the others stand nowhere.
// The server accepts every save of them.
void furnishAnOffice(Game& game);
void forgetTheOffice();
