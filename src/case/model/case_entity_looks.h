// A look is another appearance of a thing in the story: the same person injured, the same house burnt down. A
// thing shows either itself or one of its looks. For example, scripts can change the look
// (script/commands/looks.cpp).
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"
#include "platform/bitmap.h"

class LoadedPicture;

// One look: its picture and, if the author wants, another name and description.
class CaseEntityLooks : public Object, public LinkedText {
public:
    Text CaseEntityLookID;
    int EntityType = 0; // kind of the thing that has this look, as in TextEntity
    Text EntityID;
    Text NameID, DescriptionID;
    // True if the thing keeps its own name or its own description while it has this look.
    bool UseDefaultName = false, UseDefaultDescription = false;
    Text ServerGraphicLocation; // path of the look's picture
    Ref<Bitmap> LookBitmap;     // the picture; empty until it is loaded, or if that fails
    Text EmotionID;             // the emotion that a person shows with this look
    Text ScriptCode;            // last part of `scriptName`; if empty, scripts can't name the look
    bool StartingLook = false;  // the thing has this look from the start of a play

    static inline OfPlay<Registry<CaseEntityLooks, Repeated::listedTwice>> CaseEntityLooksDictionary;
    // Registers a look. If `StartingLook` is set, also calls `switchLookForEntity`. The person or thing to
    // which the look belongs must already be registered.
    static void addCaseEntityLookToDictionary(const Ref<CaseEntityLooks>& look);

    // Returns an empty reference if there is no look with this id.
    static Ref<CaseEntityLooks> getEntityLookByEntityLookID(const Text& id) {
        return CaseEntityLooksDictionary.find(id);
    }
    // Returns the first look that was registered with this script name, or an empty reference.
    static Ref<CaseEntityLooks> getCaseEntityLookByScriptCode(const Text& scriptName) {
        return CaseEntityLooksDictionary.named(scriptName);
    }
    static std::vector<Ref<CaseEntityLooks>> getAllLooksForAnEntity(int kind, const Text& id);
    static Ref<Bitmap> getMapLookBitmap(const Text& entityID, const Text& path);

    // Returns the value for `scriptName`. Call this only while the look is being registered, because the
    // value can contain a person's name, and another look can change this name later.
    Text entityLookScriptName() const;
    // The name that scripts use for this look, such as "Person#Ann_Lee#angry". It is set when the look is
    // registered, and stays the same even if another look changes the person's name later. Empty if the look
    // has no `ScriptCode`.
    Text scriptName;
    // Starts to load the picture into `LookBitmap`, and doesn't wait until it is there.
    void loadLookBitmapData();
    // Gives the look to its entity, the person or thing that it belongs to. Does nothing if the entity is
    // missing or is a location type.
    void switchLookForEntity() const;

private:
    void lookBitmapLoaded(LoadedPicture& picture);
};
