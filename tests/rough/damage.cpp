/*
 * Turns a story's JSON document into a list of the places in it, and applies a list of damages to
 * such a document. Both walk the parsed tree recursively and pass through arrays without adding
 * anything to the path, so a place found by `placesIn` fits every row when `applyAll` follows it
 * again. The damages change one shared tree in turn, so each one sees what the earlier ones have
 * left.
 */
#include "tests/rough/damage.h"

#include <rapidjson/document.h>
#include <rapidjson/writer.h>
#include <set>

namespace {

using Value = rapidjson::Value;

// The set merges the rows: `{"Maps": [{"mapID": 1}, {"mapID": 2}]}` gives just "Maps" and
// "Maps/mapID".
void collectPlaces(const Value& value, const std::string& above, std::set<std::string>& places) {
    if (value.IsArray())
        for (const Value& row : value.GetArray()) collectPlaces(row, above, places);
    if (!value.IsObject()) return;
    for (const auto& member : value.GetObject()) {
        places.insert(above + member.name.GetString());
        collectPlaces(member.value, above + member.name.GetString() + "/", places);
    }
}

// Applies the damage to the values at `place`, which is relative to `value`.
//
// `OWN_ID` copies the row's first value to that place. In some rows, the first value isn't the row's id, but
// that doesn't matter: the tests only need some value from the same row.
void harm(Value& value, const std::string& place, const Damage& damage, rapidjson::Document& document) {
    // An array uses up no key, so its rows get the same `place`. Afterwards the array itself fails
    // the `IsObject` check below.
    if (value.IsArray())
        for (rapidjson::SizeType row = 0; row < value.Size(); ++row)
            if (damage.onlyRow < 0 || row == unsigned(damage.onlyRow) % value.Size())
                harm(value[row], place, damage, document);
    const size_t end = place.find('/');
    const std::string key = place.substr(0, end);
    // Rows can lack a key, and an earlier damage may have removed it or replaced the object around
    // it.
    if (!value.IsObject() || !value.HasMember(key.c_str())) return;
    Value& member = value[key.c_str()];
    if (end != place.npos) return harm(member, place.substr(end + 1), damage, document);
    // `EraseMember` keeps the order of the other members, on which `OWN_ID` depends.
    if (damage.value == Damage::MISSING) return void(value.EraseMember(key.c_str()));
    rapidjson::Document given;
    const Value& other = damage.value == Damage::OWN_ID
                             ? value.MemberBegin()->value
                             : static_cast<Value&>(given.Parse(damage.value.c_str()));
    // The copy must use the document's allocator, because `given` and its memory end with this
    // function.
    member = Value(other, document.GetAllocator());
}

} // namespace

const std::vector<std::string> Damage::values = {MISSING, R"("987654")", OWN_ID,   R"("words")", "[{}]",
                                                 "1e30",  R"("-1")",     R"("0")", R"("1")",     R"("")",
                                                 "null",  "{}",          "true"};

std::vector<std::string> Damage::placesIn(const std::string& text) {
    rapidjson::Document document;
    std::set<std::string> places;
    collectPlaces(document.Parse(text.c_str()), "", places);
    return {places.begin(), places.end()};
}

std::string Damage::applyAll(const std::vector<Damage>& damages, const std::string& whole) {
    rapidjson::Document document;
    document.Parse(whole.c_str());
    for (const Damage& damage : damages) harm(document, damage.place, damage, document);
    rapidjson::StringBuffer text;
    rapidjson::Writer<rapidjson::StringBuffer> writer(text);
    document.Accept(writer);
    return text.GetString();
}

std::string Damage::description() const {
    return place + (onlyRow < 0 ? "" : " of row " + std::to_string(onlyRow)) + ": " + value;
}
