// The wizard that makes a sleuth of one time period from scratch. Its first step has the professions and the
// wheel of attributes; the second one asks for gender, portrait, title and names, one after the other. It
// sends "sleuthMade" at its end.
#pragma once

#include "sleuths/model/profession.h"
#include "sleuths/screens/creation/attribute_wheel.h"
#include "sleuths/screens/creation/creation_road.h"
#include "ui/store/picture_tile.h"

class CreateNewSleuth : public CreationRoad {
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

    Ref<Sleuth> wanted; // what has been chosen so far; the rest is unset
    Ref<AttributeWheel> attWheel;
    Ref<Display> secondStep, portraits, names; // each while it is shown
    Rect wheelArea, portraitArea;
};
