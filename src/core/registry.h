// The records of one kind: by id, in the order in which they were loaded, and by the name that scripts use.
#pragma once

#include "platform/object.h"
#include "platform/text.h"

#include <algorithm>
#include <functional>
#include <unordered_map>
#include <vector>

// What happens when an id comes again.
enum class Repeated {
    replacedInPlace, // the later record takes the place of the earlier
    movedToEnd,      // the earlier record goes, the later one is the last
    listedTwice,     // both stay in the list; the later one is found
    earlierListed,   // the earlier record stays in the list; the later one is found
    firstKept,       // the later record is left out
};

template <class T, Repeated repeated = Repeated::replacedInPlace> class Registry {
public:
    void add(const Text& id, const Ref<T>& record) {
        auto [entry, isNew] = known.try_emplace(id, Known{record, records.size()});
        if (!isNew) {
            if (repeated == Repeated::firstKept) return;
            auto& [found, place] = entry->second;
            found = record;
            if (repeated == Repeated::earlierListed) return;
            if (repeated == Repeated::replacedInPlace) {
                records[place] = record;
                return;
            }
            if (repeated == Repeated::movedToEnd) takeOut(place);
            place = records.size();
        }
        records.push_back(record);
    }
    void addName(const Text& scriptName, const Ref<T>& record) { names[scriptName] = record; }

    // Empty when there is none.
    Ref<T> find(const Text& id) const {
        auto entry = known.find(id);
        return entry == known.end() ? Ref<T>() : entry->second.record;
    }
    Ref<T> named(const Text& scriptName) const {
        auto entry = names.find(scriptName);
        return entry == names.end() ? Ref<T>() : entry->second;
    }
    // The first in the list whose field, or what a method of it gives, has this value.
    template <class Member, class Value> Ref<T> first(Member member, const Value& value) const {
        auto found =
            std::find_if(begin(), end(), [&](auto& record) { return std::invoke(member, *record) == value; });
        return found == end() ? Ref<T>() : *found;
    }
    bool has(const Text& id) const { return known.count(id); }

    void remove(const Text& id) {
        auto entry = known.find(id);
        if (entry == known.end()) return;
        size_t place = entry->second.place;
        known.erase(entry);
        takeOut(place);
    }
    template <class Condition> void removeIf(Condition condition) {
        std::vector<Text> removed;
        for (const auto& [id, entry] : known)
            if (condition(*entry.record)) removed.push_back(id);
        for (const Text& id : removed) remove(id);
    }
    void clearNames() { names.clear(); }
    void clear() {
        clearKeepingNames();
        names.clear();
    }
    // For kinds that scripts also find by the names of an earlier load, in another language.
    void clearKeepingNames() {
        records.clear();
        known.clear();
    }

    // In load order.
    const std::vector<Ref<T>>& all() const { return records; }
    auto begin() const { return records.begin(); }
    auto end() const { return records.end(); }
    size_t size() const { return records.size(); }
    bool empty() const { return records.empty(); }

private:
    struct Known {
        Ref<T> record; // what is found by the id
        size_t place;  // of its entry in the list
    };

    void takeOut(size_t place) {
        records.erase(records.begin() + place);
        for (auto& [id, entry] : known)
            if (entry.place > place) --entry.place;
    }

    std::vector<Ref<T>> records;
    std::unordered_map<Text, Known> known;
    std::unordered_map<Text, Ref<T>> names;
};
