// A play has a record for every thing that can change in it, in a registry that the story's download fills.
// Whoever changes one saves it:
//
//     auto person = PersonInstance::getPersonInstanceById(id);
//     person->metSleuths = true;
//     make<UserPeopleInstanceUpdate>(*person)->runServerCall();
//
// The call takes the record's values as they are and changes nothing itself; a changed copy may be saved
// instead. Its echo puts a new record in the place of the old, so look a record up each time and keep none.
// Ids and script states are texts, "0" for none.
#pragma once

#include "case/state/play_call.h"
#include "core/columns.h"
#include "core/json_rows.h"

#include <array>

// The protocol spells the keys of one record in up to four ways.
enum class Spelling { request, echo, unlock, document };
constexpr const char* LEFT_OUT = nullptr;

// What a text is on its way.
enum class SentAs {
    text,
    number, // is sent as a whole number, 0 when it is none
    time,   // is held as 14 digits, and travels as "2018-08-25 14:03:09"
};
Text sentForm(const Text& value, SentAs sentAs);

// A column with its keys in the order of Spelling.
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

// All that differs from one kind of record to the next.
template <class T> struct RecordKind {
    int entityType; // of TextEntity
    Text T::*id;
    Text T::*play;
    std::span<const SavedColumn<T>> columns;
    const char *phpFile, *systemCall;
    const char* echoVariable;
    void (*keepEcho)(const Ref<T>& record);
    ResultRule rule = ResultRule::any;

    // Empty for a row without its id.
    Ref<T> recordOf(const Json& row, Spelling spelling) const {
        auto record = make<T>();
        for (const auto& column : columns)
            if (const char* key = column.keys[size_t(spelling)]) column.read(row[key], *record);
        return ((*record).*id).isSet() ? record : nullptr;
    }
    // A section of the story's document takes the place of what a registry had.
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

// Saves one record, whole.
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
            if (auto record = T::kind.recordOf(row, Spelling::echo)) T::kind.keepEcho(record);
    }
};
