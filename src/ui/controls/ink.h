// A colour with its opacity, as themes give them.
#pragma once

struct Ink {
    int colour = 0x000000;
    double opacity = 1;
};

// What no theme gives has the opacity 0. Where the player couldn't do without it, another colour stands in.
inline Ink inkOr(double colour, double opacity, const Ink& standIn) {
    return opacity > 0 ? Ink{int(colour), opacity} : standIn;
}
