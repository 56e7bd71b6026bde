// The notes that the player writes about people, places and other entities. Each sleuth has at most one note
// about an entity. Create the server calls in this file only during a play. Otherwise they raise an Error.
#pragma once

#include "case/state/play_call.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Notes : public Object {
public:
    Text playerNoteID;                     // unset until the server has answered the first save
    Text caseInstanceID, sleuthInstanceID; // the play, and the sleuth who wrote the note
    Text playerText;
    Text lastEdited;    // such as "2018-08-25 14:03:09"
    int entityType = 0; // kind of the entity that the note is about, such as TextEntity::PERSON
    Text entityID;

    // The notes of all sleuths in the party.
    static inline OfPlay<Registry<Notes>> noteDict;
    static void setNote(const Ref<Notes>& note);
    static Ref<Notes> getNoteByID(const Text& id) { return noteDict.first(&Notes::playerNoteID, id); }
    // Returns the note that a sleuth has about an entity. Empty if there is none.
    static Ref<Notes> about(int entityType, const Text& entityID, const Text& sleuthInstanceID);
    // Stores and saves the text of a sleuth's note about an entity. If there is no such note, creates it.
    static void write(int entityType, const Text& entityID, const Text& sleuthInstanceID, const Text& text);
    static std::vector<Ref<Notes>> getNotesOfKind(int entityType);
    static void readSection(const Json& rows);
};

// Downloads all notes that the player has written in this play. Only tests use this call, because the notes
// are also part of the story's download.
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
    void build(const Notes& note);

private:
    void applyEcho(Answer& answer) override;
};

// Creates a note on the server. If the sleuth already has a note about the entity, the server changes its text
// instead. So it does no harm if the server gets the call twice, or again with a newer text.
class UserCreateNewNote : public PlayerNoteSave {
public:
    UserCreateNewNote() : PlayerNoteSave("user/newPlayerNotes.php", "newPlayerNote") {}
    void build(const Notes& note);
};

class UserNotesUpdate : public PlayerNoteSave {
public:
    UserNotesUpdate() : PlayerNoteSave("user/editPlayerNotes.php", "editPlayerNote") {}
    void build(const Notes& note);
};
