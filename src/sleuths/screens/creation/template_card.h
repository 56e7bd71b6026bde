// How a template is shown: as a row in the list of a time period, and as an identity card once it is chosen.
#pragma once

#include "platform/display.h"
#include "sleuths/model/sleuth.h"

// Portrait and profession. The names are the player's to give.
class TemplateSleuthDisplay : public Display {
public:
    void build(const Ref<Sleuth>& sleuth, double width, double height);
    void AddGlowEffect();
    void RemoveGlowEffect();

    Ref<Sleuth> sleuthPassed;
};

class TemplateCard : public Display {
public:
    // Below this its lines have no room.
    static constexpr double LEAST_HEIGHT = 250;

    void build(double width, double height, const Ref<Sleuth>& sleuth, const Text& characterName = "");

private:
    void draw(double width, double height, const Ref<Sleuth>& sleuth, const Text& header);
};
