#include "case/model/note.h"

#include "case/model/hint.h"

#include <gtest/gtest.h>

namespace {

class Notes : public testing::Test {
protected:
    // Replaces all notes. Each new note is given by its id and the id of its parent.
    void add(std::initializer_list<std::pair<const char*, const char*>> notes) {
        Note::noteDictionary.clear();
        for (auto& [id, parent] : notes) {
            auto note = make<Note>();
            note->noteID = note->InternalName = id;
            note->parentNoteID = parent;
            Note::AddToNoteCollections(note);
        }
    }
    // Returns the notes below a note, each as its id and its level: 1 for a child of the note, 2 for a child
    // of that child, and so on. An example is "A1 C2 ". The player can see all notes except X.
    std::string below(const char* id) {
        std::string list;
        for (auto& note :
             Note::findChildNote(Note::getNoteById(id), [](const Text& id) { return id != "X"; }))
            list += note->noteID.str() + std::to_string(note->noteOrder) + " ";
        return list;
    }
    int depth(const char* id) { return Note::getNoteById(id)->noteDepth(); }
};

} // namespace

TEST_F(Notes, AHiddenNoteAlsoHidesTheNotesBelowIt) {
    add({{"R", "0"}, {"B", "R"}, {"A", "R"}, {"C", "A"}, {"X", "R"}, {"D", "X"}});
    EXPECT_EQ(below("R"), "B1 A1 C2 ");
    EXPECT_EQ(below("A"), "C1 ");
    EXPECT_EQ(below("X"), "D1 ");
    EXPECT_EQ(below("C"), "");
    EXPECT_EQ(below("none"), "");
    EXPECT_EQ(depth("R"), 0);
    EXPECT_EQ(depth("D"), 2);
}

TEST_F(Notes, MissingOrCircularParentsCauseNoEndlessLoop) {
    add({{"A", "C"}, {"B", "A"}, {"C", "B"}, {"S", "S"}, {"M", "none"}});
    EXPECT_EQ(below("A"), "B1 C2 ");
    EXPECT_EQ(depth("A"), 2);
    EXPECT_EQ(below("S"), "");
    EXPECT_EQ(depth("S"), 0);
    EXPECT_EQ(depth("M"), 0);
}

TEST(Hint, TheHintsOfANoteAreSortedByTheirOrder) {
    struct {
        const char *id, *note;
        int order;
    } rows[] = {{"1", "A", 10}, {"2", "A", 2}, {"3", "B", 1}, {"4", "A", 2}, {"5", "A", 1}};
    for (auto& row : rows) {
        auto hint = make<Hint>();
        hint->hintID = row.id;
        hint->noteID = row.note;
        hint->order = row.order;
        Hint::hintDictionary.add(hint->hintID, hint);
    }
    std::string list;
    for (auto& hint : Hint::getHintArrayFromNoteID("A")) list += hint->hintID.str();
    EXPECT_EQ(list, "5241");
}
