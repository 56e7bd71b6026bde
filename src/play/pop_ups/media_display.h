// The pictures that scripts show, in a frame in the middle of the stage.
//
//     make<MediaDisplay>()->displayGraphic(mediaID);
//
// While the frame is open, the player can use the navigation bar, but not the map or the screens over it.
// When the player closes the frame, the script of the last picture runs. The play counts how often each
// picture was shown.
#pragma once

#include "case/state/media_instance.h"
#include "core/lifetime.h"
#include "ui/controls/server_picture.h"

class MediaDisplay : public Display {
public:
    // Shows a picture on the stage. Does nothing if the story has no such picture. If the play has no record
    // of the picture, only reports an error.
    //
    // The play counts how often each picture was shown, because scripts can ask for this number. Pass false
    // for `counts` to leave the number as it is, for example if the player left the play while the picture
    // was open, and it opens again now.
    void displayGraphic(const Text& id, bool counts = true);

    Text mediaID; // the picture that is shown now

    // Removes the latest MediaDisplay and the latest TriggerMediaDisplay from the stage, without running
    // their scripts.
    static void removeCurrentOnes();

protected:
    // Puts the frame on the stage, with the first picture visible. If one of the pictures or its record is
    // missing, shows nothing and returns false.
    bool open(const std::vector<Text>& ids, const Callback& onClose, bool counts);
    // Calls `next` when the player clicks the close button. Once the picture is loaded, a click anywhere
    // below the navigation bar is enough.
    void awaitClick(const Ref<ServerPicture>& picture, const Callback& next);
    void closeScreen();

    Ref<Display> panel;
    std::vector<Ref<ServerPicture>> pictures; // all are loaded from the start, but only one is visible
    Ref<Display> closeButton;

private:
    void fitStage();

    Ref<MediaInstance> firstRecord; // record of the first picture, which decides the frame's size
    static inline OfPlay<Weak<MediaDisplay>> _currentInstance;
};

// Shows two pictures, one after the other. When the player closes the first one, the second one appears, and
// a sound can play. The player can close the second one only after `seconds`.
class TriggerMediaDisplay : public MediaDisplay {
public:
    void displayTriggerGraphics(const Text& firstID, const Text& secondID, const Text& soundID,
                                double seconds, bool counts = true);

private:
    friend class MediaDisplay;
    void reveal();
    void letClose();

    Text mediaID2, mediaSFX;
    double hideCloseDelayTime = 0; // in milliseconds

    static inline OfPlay<Weak<MediaDisplay>> _currentInstance;
};
