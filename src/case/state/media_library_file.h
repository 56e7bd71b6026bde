// The media library: all pictures and sounds of the current story, by the ids that scripts and texts use.
#pragma once

#include "core/base_server.h"
#include "core/lifetime.h"
#include "core/registry.h"

class MediaLibraryFile : public Object {
public:
    Text soundFileID;
    Text soundFilePath = "";
    std::vector<int> soundMultiType; // kinds of the file, such as AudioController::SOUND_MUSIC
    Text graphicFileID;              // the scripts of this file have this id as their `sourceID`
    Text scriptName = "";

    bool checkMultiType(int kind) const;

    static inline OfPlay<Registry<MediaLibraryFile>> mediaDictionary;
    static Ref<MediaLibraryFile> getMediaByID(const Text& id) { return mediaDictionary.find(id); }
    static Ref<MediaLibraryFile> getSoundByScriptName(const Text& name) {
        return mediaDictionary.named(name);
    }
};

// Downloads the media library of the current story, which replaces the one before.
class SvrMediaInit : public Repeatable<> {
public:
    SvrMediaInit() : Repeatable("init/mediaLibraryInit.php", "getSounds") {}

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};
