// A colour with its opacity. A theme, which sets the look of the screens, defines both.
#pragma once

struct Ink {
    int colour = 0x000000;
    double opacity = 1;
};

// Returns a colour of the theme. If no theme defines the colour, its `opacity` is 0, and the function returns
// `standIn`. Use this function for everything that the player must be able to see.
inline Ink inkOr(double colour, double opacity, const Ink& standIn) {
    return opacity > 0 ? Ink{int(colour), opacity} : standIn;
}
