// What the player writes down about an entity. A note, and a change of its text, is there when the server has
// answered. The calls name the played sleuth's row, and raise an Error outside of play.
#pragma once

#include "case/state/play_call.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Notes : public Object {
public:
    Text playerNoteID;
    Text caseInstanceID, sleuthInstanceID; // who wrote it
    Text playerText;
    Text lastEdited;    // as the server writes times
    int entityType = 0; // a note of the story's tree is TextEntity::NOTES
    Text entityID;

    // Those of the whole party.
    static inline OfPlay<Registry<Notes>> noteDict;
    static void setNote(const Ref<Notes>& note) { noteDict.add(note->playerNoteID, note); }
    static Ref<Notes> getNoteByID(const Text& id) { return noteDict.find(id); }
    static std::vector<Ref<Notes>> getNotesOfKind(int entityType);
    static void readSection(const Json& rows);
};

// Reads all notes of the play anew.
class SvrNotesInit : public PlayCall {
public:
    SvrNotesInit() : PlayCall("init/PlayerNotesInit.php", "getPlayerNotes") {}
    void build();

private:
    void applyAlways(Answer& answer) override;
};

// The calls whose echo is a note. A refusal counts as lost.
class PlayerNoteSave : public PlayCall {
protected:
    PlayerNoteSave(const char* phpFile, const char* systemCall)
        : PlayCall(phpFile, systemCall, ResultRule::stopsUnless1) {}
    void savesText(const Text& playerText);

private:
    void applyAlways(Answer& answer) override;
};

class UserCreateNewNote : public PlayerNoteSave {
public:
    UserCreateNewNote() : PlayerNoteSave("user/newPlayerNotes.php", "newPlayerNote") {}
    void build(int entityType, const Text& entityID, const Text& playerText = "");

private:
    bool isRepeatable() const override { return false; } // there would be two
};

class UserNotesUpdate : public PlayerNoteSave {
public:
    UserNotesUpdate() : PlayerNoteSave("user/editPlayerNotes.php", "editPlayerNote") {}
    void build(const Text& playerNoteID, const Text& playerText);
};
