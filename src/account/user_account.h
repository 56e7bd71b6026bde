// The account screen, over the player's own profile: e-mail address, password, names, country, the link to
// the social network, and what others may see. One button saves it all; the answer marks each row.
#pragma once

#include "account/account_calls.h"
#include "text/text_ids.h"
#include "ui/controls/check_box.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/input.h"
#include "ui/controls/scrollbar.h"
#include "ui/store/store_window.h"

class UserAccount : public StoreWindow {
public:
    // Nothing is drawn until the user's record has been read anew.
    void build(double width, double height);
    void MarketPlaceModuleResize(double width, double height) override;

    // The rows with an input, from the top.
    enum Field {
        EMAIL,
        NEW_EMAIL,
        EMAIL_AGAIN,
        PASSWORD,
        NEW_PASSWORD,
        PASSWORD_AGAIN,
        FIRST_NAME,
        LAST_NAME,
        ALIAS,
        FIELDS
    };
    struct Row {
        Ref<Input> input;
        Ref<Display> sign;   // beside the input, while the player types
        Ref<Display> status; // under it, after a save
        Text mark;           // what that says
        bool isSuccess = false;
    };
    std::array<Row, FIELDS> rows;

private:
    void recordArrived(Answer& answer);
    void createInterface();
    void createFooter();
    Ref<Display> newSection(double height);
    Ref<Display> addInputs(Field first, double extraHeight = 0);
    void addPlace();
    void createProvincePicker();
    void wheelTurned(PointerEvent& event);

    Text typed(int field) const;
    void keyTyped(Field field);
    void showSign(int field, const Text& picture);

    // What the screen itself has against the inputs of a group; empty for nothing.
    Text badEmail() const;
    Text badPassword() const;
    void saveChanges();
    void saved(const Text& emailComplaint, const Text& passwordComplaint, Answer& answer);
    void showMark(Field field, const Text& mark, bool isSuccess);
    void showOutcome(const Text& message, int colour);

    Point tabSize;
    double panelWidth = 0, panelHeight = 0, sectionWidth = 0, bottom = 0;
    Text complaint; // in the box of the last save
    Ref<Display> content, placeSection;
    Ref<Scrollbar> scrollbar;
    Ref<ComboBox> countryComboBox, stateProvinceComboBox;
    Ref<CheckBox> aliasCheckBox, emailSubscriptionCheckBox, infoPublicCheckBox;
};
