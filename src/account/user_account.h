// The account screen, which opens over the player's own profile. Here the player can change, for example, the
// e-mail address, the password and the names. One button saves everything except the link to Facebook.
#pragma once

#include "account/account_calls.h"
#include "account/facebook_link.h"
#include "text/text_ids.h"
#include "ui/controls/check_box.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/input.h"
#include "ui/controls/scrollbar.h"
#include "ui/store/store_window.h"

class UserAccount : public StoreWindow {
public:
    // Loads the user's record first. The screen appears when the record has arrived.
    void build(double width, double height);
    void MarketPlaceModuleResize(double width, double height) override;

    // The rows with a text input, from top to bottom.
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
        Ref<Display> sign;   // beside the input: whether the typed text is right
        Ref<Display> status; // below the input: the result of a save
        Text mark;           // the words that `status` shows, such as "Saved"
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

    // Return what is wrong with the typed e-mail addresses or passwords, or an empty text if nothing is
    // wrong.
    Text badEmail() const;
    Text badPassword() const;
    void saveChanges();
    void saved(const Text& emailComplaint, const Text& passwordComplaint, Answer& answer);
    void showMark(Field field, const Text& mark, bool isSuccess);
    void showOutcome(const Text& message, int colour);

    Point tabSize;
    double panelWidth = 0, panelHeight = 0, sectionWidth = 0, bottom = 0;
    Text complaint; // why the last save has failed; the box above the footer shows this
    Ref<Display> content, placeSection;
    Ref<Scrollbar> scrollbar;
    Ref<FacebookLink> facebookLink; // stays when the screen is redrawn, because a login may be under way
    Ref<ComboBox> countryComboBox, stateProvinceComboBox;
    Ref<CheckBox> aliasCheckBox, emailSubscriptionCheckBox, infoPublicCheckBox;
};
