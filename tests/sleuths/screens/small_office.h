// Makes the records of an office, because no server sends them.
#pragma once

class Game;

// Makes an office with two rooms of 640 by 320 pixels. The study has the slots 1 and 2, and the attic has
// slot 3. There are 14 pieces of furniture, of 256 by 256 pixels: "f1" is in slot 1, "f2" in slot 3, and the
// others are in no slot. "f3" has no placement. The server accepts all changes.
void furnishAnOffice(Game& game);
void forgetTheOffice();
