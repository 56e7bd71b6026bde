// The first screen for a new sleuth. It covers the screen that has opened it, and removes itself at the end.
// The player has two possibilities:
// - Choose a template, and give the new sleuth names and a title.
// - Choose a time period, and create a sleuth from scratch with the wizard in create_new_sleuth.h.
#pragma once

#include "sleuths/screens/creation/create_new_sleuth.h"
#include "sleuths/screens/creation/template_card.h"
#include "text/text_ids.h"
#include "ui/store/picture_tile.h"
#include "ui/store/scrolled_area.h"

class CreateTemplateSleuth : public CreationScreen {
public:
    void build(double width, double height) { MarketPlaceModuleResize(width, height); }
    void MarketPlaceModuleResize(double width, double height) override;

private:
    enum class Section { entry, templates, timePeriod };
    void show(Section section);
    void draw();
    void drawEntry();
    void addChoice(double x, double y, const char* picture, const TextID& caption, Section leadsTo);
    void drawTemplates();
    void drawTimePeriods();
    void addPeriodRow(const Rect& box, void (CreateTemplateSleuth::*whenChosen)(const Text&));

    void periodChosen(const Text& timePeriodID);
    void listTemplates();
    void templateChosen(const Ref<TemplateSleuthDisplay>& row);
    void askForNames();
    void save();
    void openWizard(const Text& timePeriodID);
    void finished() override { removeFromParent(); }

    static constexpr double TWEEN_TIME = 0.75;
    Section section = Section::entry;
    Ref<Display> screen, list;
    Text periodShown; // time period whose templates are listed
    Ref<Sleuth> chosenTemplate;
    std::vector<Ref<TemplateSleuthDisplay>> templateArray;
    Weak<CreateNewSleuth> createNewSleuth;
};
