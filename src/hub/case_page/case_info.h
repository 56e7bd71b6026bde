// The page of one story: an open book over the hub. It shows what the catalogue tells of the story, and Play
// leads from there to a saved play or to the choice of a sleuth. A new size of the window leaves the player
// where they are on that way.
#pragma once

#include "case/model/current_case.h"
#include "hub/case_page/page_ui.h"
#include "ui/store/redraw.h"

class Answer;
class AddToCart;
class SavedPlays;
class SleuthChoice;
class UserProfile;

class CaseInfo : public Display, public MarketPlaceModulesInterface {
public:
    CaseInfo();
    ~CaseInfo() override;

    // With `skipsToSleuthSelect`, a story that is free or paid for opens as if Play had been clicked.
    void build(const Ref<CurrentCase>& story, bool skipsToSleuthSelect = false);
    void MarketPlaceModuleResize(double, double) override;
    // Begins anew with what the story's page tells of it, and without its windows.
    void resize();
    // Draws the open page anew, when there is one: the user's rights may have changed.
    static void reset();
    // Closes the page and brings the hub up to date.
    void overlayClicked();

    void showAuthorTipScreen(bool storyComplete = false);
    // No control leads to these.
    void addToWishlist();
    void removeFromWishlist();
    void purchaseWithKeys();
    void showCareer(); // of the saved play that is offered to be continued

    Ref<CurrentCase> currentCaseToDisplay;

    // --- for the way of Play ---
    void playCaseClicked();
    void initPlaceholderSprites();
    void initContent();
    void backToCaseInfoClicked();
    void chooseSleuthClicked();
    // While the server makes or deletes a play, a layer takes every click, also after a new drawing.
    void setWaiting(bool waits);
    // A text beside the pointer. A second click takes it away.
    void popUpTapped(const Text& text);
    void hideTooltip();

    // What draws the view on show, when that is one on this way.
    Callback view;

    Ref<CurrentCase> storyInUse; // the revision that is going to be played
    Ref<PageUI::PageHalf> leftHalf, rightHalf;

private:
    bool isFree() const;
    bool mayPlay() const;
    bool canBegin() const;
    bool mayChooseRevision() const;
    void grabRevisionSleuth(const Case& revision);
    void caseVersionOverlayClicked();
    void sleuthCareerOverlayClicked() { removeChildNamed("career"); }
    void showPopUp(const Text& popUpName, const Text& text);

    // case_details.cpp
    void createButtons();
    Ref<Display> createLanguageList() const;
    void setupText();
    double addTitle(const Ref<Display>& block);
    double addAuthors(const Ref<Display>& block, double top);
    double addSetting(const Ref<Display>& block, double top) const;
    void addDescription(double top);
    void createCaseImage(double height);
    void coverArrived();
    void addLinksOut(double height);
    void loadRatingsImage(const Text& words, const Ref<Display>& box, const Ref<LoadedPicture>& icon);
    void showCaseDescription();
    void shareStory();
    void TermsUrlClicked();
    void getAuthorProfile(const Text& authorID);
    void goToAuthorProfile(const Text& authorID, const Ref<UserProfile>& profile);

    // case_purchase.cpp
    bool isInCart() const;
    void purchaseClicked();
    void purchase();
    void addToCart();
    void addLine();
    void unlessOwnedByNow(const Callback& buy);
    void unlessPlayable(const Callback& buy);
    void removeFromCart();
    bool beginCartChange();
    void endCartChange(bool wasAnswered);
    void lineAnswered(AddToCart& chain);
    void launchCheckoutScreen(AddToCart& chain);
    void keysAnswered(Answer& answer);

    bool skipToSleuthSelect = false, isWaiting = false, isChangingCart = false;
    bool isDebugUser = false; // may choose among the story's revisions
    Ref<PageUI::ClippedPicture> cover;
    Ref<SavedPlays> savedPlays;
    Ref<SleuthChoice> sleuthChoice;
};
