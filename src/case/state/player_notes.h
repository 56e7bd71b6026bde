// The notes that the player writes about people, places and other entities. A new or changed note appears in
// `noteDict` when the server has answered. Create the server calls in this file only during a play. Otherwise
// they raise an Error.
#pragma once

#include "case/state/play_call.h"
#include "core/lifetime.h"
#include "core/registry.h"

class SleuthInstance;

class Notes : public Object {
public:
    Text playerNoteID;
    Text caseInstanceID, sleuthInstanceID; // the play, and the sleuth who wrote the note
    Text playerText;
    Text lastEdited;    // such as "2018-08-25 14:03:09"
    int entityType = 0; // kind of the entity that the note is about, such as TextEntity::PERSON
    Text entityID;

    // The notes of all sleuths in the party.
    static inline OfPlay<Registry<Notes>> noteDict;
    static void setNote(const Ref<Notes>& note) { noteDict.add(note->playerNoteID, note); }
    static Ref<Notes> getNoteByID(const Text& id) { return noteDict.find(id); }
    // Returns the note that a sleuth has about an entity. Empty if there is none.
    static Ref<Notes> about(int entityType, const Text& entityID, const Text& sleuthInstanceID);
    static std::vector<Ref<Notes>> getNotesOfKind(int entityType);
    static void readSection(const Json& rows);
};

// Downloads all notes that the player has written in this play.
class SvrNotesInit : public PlayCall {
public:
    SvrNotesInit() : PlayCall("init/PlayerNotesInit.php", "getPlayerNotes") {}
    void build();

private:
    void applyAlways(Answer& answer) override;
};

// The base class of the calls that create or change a note. The server answers with the saved note. If it
// refuses to save the note, `whenLost` runs in place of the callback.
class PlayerNoteSave : public PlayCall {
protected:
    PlayerNoteSave(const char* phpFile, const char* systemCall)
        : PlayCall(phpFile, systemCall, ResultRule::stopsUnless1) {}
    void savesText(const Text& playerText, const SleuthInstance& sleuth);

private:
    void applyAlways(Answer& answer) override;
};

class UserCreateNewNote : public PlayerNoteSave {
public:
    UserCreateNewNote() : PlayerNoteSave("user/newPlayerNotes.php", "newPlayerNote") {}
    // `writer` is a sleuth of the party.
    void build(int entityType, const Text& entityID, const Ref<SleuthInstance>& writer,
               const Text& playerText = "");

private:
    bool isRepeatable() const override { return false; } // sent twice, the call would create two notes
};

class UserNotesUpdate : public PlayerNoteSave {
public:
    UserNotesUpdate() : PlayerNoteSave("user/editPlayerNotes.php", "editPlayerNote") {}
    void build(const Text& playerNoteID, const Text& playerText);
};
