// A picture or sound in the media library of the current story. Scripts write Media.Ledger for the file whose
// `scriptName` is "Ledger". Before a script runs, the game puts the file's `soundFileID` in place of this
// name.
#pragma once

#include "core/base_server.h"
#include "core/lifetime.h"
#include "core/registry.h"

class MediaLibraryFile : public Object {
public:
    Text soundFileID;
    Text soundFilePath = "";
    std::vector<int> soundMultiType; // kinds of the file, such as AudioController::SOUND_MUSIC
    Text graphicFileID;              // id by which this file's scripts are found
    Text scriptName = "";

    bool checkMultiType(int kind) const;

    static inline OfPlay<Registry<MediaLibraryFile>> mediaDictionary;
    static Ref<MediaLibraryFile> getMediaByID(const Text& id) { return mediaDictionary.find(id); }
    static Ref<MediaLibraryFile> getSoundByScriptName(const Text& name) {
        return mediaDictionary.named(name);
    }
};

// Downloads the media library of the current story. It replaces the library that was loaded before.
class SvrMediaInit : public Repeatable<> {
public:
    SvrMediaInit() : Repeatable("init/mediaLibraryInit.php", "getSounds") {}

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};
