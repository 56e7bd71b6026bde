// Makes and removes an office for the player, with rooms and furniture. Tests need this, because no server
// sends an office.
#pragma once

class Game;

// Makes an office with two rooms of 640 by 320 pixels. Each room has slots, and a slot has space for one
// piece of furniture. The study has the slots 1 and 2, and the attic has slot 3.
//
// There are 14 pieces of furniture of 256 by 256 pixels, called "f1" to "f14":
// - "f1" is in slot 1, and "f2" is in slot 3.
// - "f3" is in no slot, and the player can't put it into one. It has no FurnishingPlacement, the record that
//   stores the slot of a piece of furniture.
// - The others are in no slot yet, but the player can put them into an empty one.
//
// The server of `game` accepts all changes to the furniture.
void furnishAnOffice(Game& game);
void forgetTheOffice();
