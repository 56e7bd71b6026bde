// The media of the story in play: its pictures and sounds, by the ids that scripts and texts use.
#pragma once

#include "core/base_server.h"
#include "core/lifetime.h"
#include "core/registry.h"

class MediaLibraryFile : public Object {
public:
    Text soundFileID;
    Text soundFilePath = "";
    std::vector<int> soundMultiType; // the kinds that it serves as
    Text graphicFileID;              // its entity, whose scripts it fires
    Text scriptName = "";

    bool checkMultiType(int kind) const;

    static inline OfPlay<Registry<MediaLibraryFile>> mediaDictionary;
    static Ref<MediaLibraryFile> getMediaByID(const Text& id) { return mediaDictionary.find(id); }
    static Ref<MediaLibraryFile> getSoundByScriptName(const Text& name) {
        return mediaDictionary.named(name);
    }
};

// Downloads the library of the story in play, in place of the one before.
class SvrMediaInit : public Repeatable<> {
public:
    SvrMediaInit() : Repeatable("init/mediaLibraryInit.php", "getSounds") {}

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};
