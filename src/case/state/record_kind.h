// What a play saves about the entities of its story, for example which people the player has met. Many
// entities have such a record. To change something, change the record and save it:
//
//     auto person = PersonInstance::getPersonInstanceById(id);
//     person->metSleuths = true;
//     make<UserPeopleInstanceUpdate>(*person)->runServerCall();
//
// Never keep a record: look it up each time. The server's answer, the "echo", usually replaces the record
// with a new one.
//
// Most ids are texts, and "0" means none. Some fields have the id of the script that runs next for the
// entity.
#pragma once

#include "case/state/play_call.h"
#include "core/columns.h"
#include "core/json_rows.h"

#include <array>

// The same field of a record can have another key in each of these messages to or from the server:
// - request: a save
// - echo: the answer to a save
// - unlock: the answer to a call that makes an entity known or unknown
// - document: the story's download
// The key is LEFT_OUT if such a message doesn't have the field.
enum class Spelling { request, echo, unlock, document };
constexpr const char* LEFT_OUT = nullptr;

// How a save writes a text field of the record.
enum class SentAs {
    text,
    number, // as a whole number, without the fraction; 0 if the text isn't a number
    time,   // as "2018-08-25 14:03:09"; in the record, it is "20180825140309"
};
Text sentForm(const Text& value, SentAs sentAs);

// A field of a record, and the names that it has in messages to and from the server. These names can differ:
// a save sends the field `itemid` of an ItemInstance as "itemID", but the server's answer calls it "itemid".
// `keys` has a name for each kind of message, in the order of the enum `Spelling`. The name is LEFT_OUT if
// such a message doesn't have the field.
template <class T> struct SavedColumn : Column<T> {
    using Keys = std::array<const char*, 4>;
    template <class V>
    constexpr SavedColumn(V T::*field, Keys keys, SentAs sentAs = SentAs::text)
        : Column<T>(keys[size_t(Spelling::document)], field, readingOf(field, sentAs)),
          keys(keys),
          sentAs(sentAs) {}

    Text sent(const T& record) const { return sentForm(this->textIn(record), sentAs); }

    Keys keys;
    SentAs sentAs;

private:
    template <class V> static constexpr Reading<V> readingOf(V T::*, SentAs sentAs) {
        if constexpr (std::is_same_v<V, Text>)
            if (sentAs == SentAs::time) return asStoryTime;
        return readField;
    }
};

// What differs between kinds of records, such as people and items: their fields, the call that saves them,
// and how its answer is used.
template <class T> struct RecordKind {
    int entityType; // such as TextEntity::PERSON
    Text T::*id;
    Text T::*play;
    std::span<const SavedColumn<T>> columns;
    const char *phpFile, *systemCall;
    const char* echoVariable;
    void (*storeEcho)(const Ref<T>& record);
    ResultRule rule = ResultRule::any;

    // Reads a record from a row that the server has sent. Empty if the row has no id.
    Ref<T> recordOf(const Json& row, Spelling spelling) const {
        auto record = make<T>();
        for (const auto& column : columns)
            if (const char* key = column.keys[size_t(spelling)]) column.read(row[key], *record);
        return ((*record).*id).isSet() ? record : nullptr;
    }
    // Replaces all records of a registry with those of the story's download.
    template <Repeated repeated> void fill(Registry<T, repeated>& registry, const Json& rows) const {
        registry.clear();
        for (const Json& row : rows)
            if (auto record = recordOf(row, Spelling::document)) registry.add((*record).*id, record);
    }
    Variables variablesOf(const T& record) const {
        Variables variables;
        for (const auto& column : columns)
            if (const char* key = column.keys[size_t(Spelling::request)])
                variables.emplace_back(key, column.sent(record));
        return variables;
    }
};

// Saves a record of a play on the server. The saved record in the answer usually replaces the game's own
// record, but not while a newer save of the same record is still unanswered.
template <class T> class RecordSave : public PlayCall {
public:
    RecordSave() : PlayCall(T::kind.phpFile, T::kind.systemCall, T::kind.rule) {}
    void build(const T& record) {
        play = record.*T::kind.play;
        savesEntity(T::kind.entityType, record.*T::kind.id);
        sent = T::kind.variablesOf(record);
    }

protected:
    void applyEcho(Answer& answer) override {
        for (const Json& row : rowsOf(answer.json(T::kind.echoVariable)))
            if (auto record = T::kind.recordOf(row, Spelling::echo)) T::kind.storeEcho(record);
    }
};
