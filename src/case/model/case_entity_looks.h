// Looks: an entity of the story appears as itself or in one of its looks, such as a person injured or a house
// burnt down.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"
#include "platform/bitmap.h"

class LoadedPicture;

// Another picture of an entity and, where the author chose so, another name and description.
class CaseEntityLooks : public Object, public LinkedText {
public:
    Text CaseEntityLookID;
    int EntityType = 0; // whose look it is
    Text EntityID;
    Text NameID, DescriptionID;
    bool UseDefaultName = false, UseDefaultDescription = false; // the entity keeps its own
    Text ServerGraphicLocation;                                 // the path of its picture
    Ref<Bitmap> LookBitmap;                                     // the picture, once it has come
    Text EmotionID;                                             // what a person shows in it
    Text ScriptCode;           // the last part of its script name; empty: it has none
    bool StartingLook = false; // worn from the start of play

    static inline OfPlay<Registry<CaseEntityLooks, Repeated::listedTwice>> CaseEntityLooksDictionary;
    // The entity must be registered. A starting look is put on at once.
    static void addCaseEntityLookToDictionary(const Ref<CaseEntityLooks>& look);

    // Empty when there is none.
    static Ref<CaseEntityLooks> getEntityLookByEntityLookID(const Text& id) {
        return CaseEntityLooksDictionary.find(id);
    }
    // Of two looks with one script name, the first.
    static Ref<CaseEntityLooks> getCaseEntityLookByScriptCode(const Text& scriptName) {
        return CaseEntityLooksDictionary.named(scriptName);
    }
    static std::vector<Ref<CaseEntityLooks>> getAllLooksForAnEntity(int kind, const Text& id);
    static Ref<Bitmap> getMapLookBitmap(const Text& entityID, const Text& path);

    // "Person#Ann_Lee#angry", by the name that the entity has now.
    Text entityLookScriptName() const;
    // What that was when the look was registered: scripts find it by this, also when a look renames its
    // person.
    Text scriptName;
    // Nobody waits for the picture.
    void loadLookBitmapData();
    // Puts it on its entity, if there is one.
    void switchLookForEntity() const;

private:
    void lookBitmapLoaded(LoadedPicture& picture);
};
