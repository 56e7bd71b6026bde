// The wizard that creates a sleuth from scratch, for one time period. At the end it sends "sleuthMade". The
// wizard has two steps:
// - The player chooses a profession and spends points on attributes.
// - The player chooses gender, portrait, title and names.
#pragma once

#include "sleuths/model/profession.h"
#include "sleuths/screens/creation/attribute_wheel.h"
#include "sleuths/screens/creation/creation_screen.h"
#include "ui/store/picture_tile.h"

class CreateNewSleuth : public CreationScreen {
public:
    void build(double width, double height, const Text& timePeriodID);
    void MarketPlaceModuleResize(double width, double height) override;

private:
    Ref<Display> addStep(double line, const Callback& back, const Callback& forward);

    void drawProfessions();
    void createAttributeWheel(const Text& professionID);
    void SelectSleuthGender();

    void drawGenders();
    void GenderClick(const Text& genderID);
    void drawPortraits();
    void SelectSleuthName(const Text& profileID);
    void drawNames();
    void KillGenderScreen();

    void FinalizeSleuthCreation();
    void finished() override;

    Ref<Sleuth> wanted; // the new sleuth, with everything that the player has chosen so far
    Ref<AttributeWheel> attWheel;
    Ref<Display> secondStep, portraits, names; // empty while they aren't shown
    Rect wheelArea, portraitArea;
};
