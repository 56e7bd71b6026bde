// A picture or sound in the media library of the current story. Scripts name a file by its `scriptName`, as
// in Media.Ledger. Before a script runs, the game replaces this name with the file's `soundFileID`.
#pragma once

#include "core/base_server.h"
#include "core/lifetime.h"
#include "core/registry.h"

class MediaLibraryFile : public Object {
public:
    Text soundFileID; // id of the file, even if it is a picture
    Text soundFilePath = "";
    std::vector<int> soundMultiType; // kinds of the file, such as AudioController::SOUND_MUSIC
    // A second id of the file, which is only used to find the file's scripts: they have it as their
    // `InGameScript::sourceID`. Everywhere else, the file's id is its `soundFileID`. The built-in server
    // sends the same value for both ids.
    Text graphicFileID;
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
