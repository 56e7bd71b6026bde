// The two ways in which templates for new sleuths are shown: as rows in a list, and as an identity card after
// the player has chosen one.
#pragma once

#include "platform/display.h"
#include "sleuths/model/sleuth.h"

// A row in the list of templates, the ready-made sleuths from which the player can make a new sleuth. It
// shows the template's portrait and profession, but no name, because the player chooses the name of the new
// sleuth.
class TemplateSleuthDisplay : public Display {
public:
    void build(const Ref<Sleuth>& sleuth, double width, double height);
    void AddGlowEffect();
    void RemoveGlowEffect();

    Ref<Sleuth> sleuthPassed;
};

class TemplateCard : public Display {
public:
    // The least height at which all lines fit on the card.
    static constexpr double LEAST_HEIGHT = 250;

    void build(double width, double height, const Ref<Sleuth>& sleuth, const Text& characterName = "");

private:
    void draw(double width, double height, const Ref<Sleuth>& sleuth, const Text& header);
};
