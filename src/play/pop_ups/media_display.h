// The pictures that scripts show: in a frame in the middle of the stage, over a dim layer that keeps clicks
// from all of the case screen but its bar. Each showing is counted, and closing runs the script of the
// picture shown last.
#pragma once

#include "case/state/media_instance.h"
#include "core/lifetime.h"
#include "play/ui/server_picture.h"

class MediaDisplay : public Display {
public:
    // Puts it on the stage. A picture that the play has no record of is reported instead. One that only comes
    // back has been counted.
    void displayGraphic(const Text& id, bool counts = true);

    Text mediaID; // of the picture that is shown

    // Takes the newest of either kind away without its close steps.
    static void removeCurrentOnes();

protected:
    // Draws the frame for the first of the pictures. False when there is nothing to show.
    bool open(const std::vector<Text>& ids, const Callback& onClose, bool counts);
    // Calls `next` at a click on the button, and once the picture has come, at one anywhere.
    void leadOnTo(const Ref<ServerPicture>& picture, const Callback& next);
    void closeScreen();

    Ref<Display> panel;
    std::vector<Ref<ServerPicture>> pictures; // all load at once; only the first is visible
    Ref<Display> closeButton;

private:
    void fitStage();

    Ref<MediaInstance> framed; // of the first picture
    static inline OfPlay<Weak<MediaDisplay>> _currentInstance;
};

// A reveal. Its close button first brings a second picture and a sound, and is gone for a while then.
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
