/*
 * Wraps a RapidJSON tree in small values that can be copied freely. `parse` builds the tree, and a
 * value points to one node and holds a reference to the document that owns it. A missing value has
 * a null pointer, for which the type tests return false, so a chain of lookups simply ends in
 * another missing value.
 */
#include "core/json.h"

#include <cmath>
#include <rapidjson/document.h>
#include <rapidjson/error/en.h>

namespace {

struct Document : Object {
    rapidjson::Document tree;
};

const rapidjson::Value& tree(const void* value) { return *static_cast<const rapidjson::Value*>(value); }

} // namespace

Json Json::parse(const Text& text) {
    auto document = make<Document>();
    // Parse without recursion: a text with very many nested lists would otherwise use up the stack.
    constexpr unsigned HOW = rapidjson::kParseFullPrecisionFlag | rapidjson::kParseIterativeFlag;
    document->tree.Parse<HOW>(text.str().data(), text.str().size());
    if (document->tree.HasParseError())
        throw Error("SyntaxError", std::string("A text is no JSON: ") +
                                       rapidjson::GetParseError_En(document->tree.GetParseError()));
    const void* root = &document->tree;
    return {document, root};
}

bool Json::isNull() const { return value && tree(value).IsNull(); }
bool Json::isText() const { return value && tree(value).IsString(); }
bool Json::isNumber() const { return value && tree(value).IsNumber(); }
bool Json::isList() const { return value && tree(value).IsArray(); }
bool Json::isObject() const { return value && tree(value).IsObject(); }

Text Json::text() const {
    if (isText()) return std::string_view(tree(value).GetString(), tree(value).GetStringLength());
    if (!isNumber())
        return value && tree(value).IsBool() ? Text(tree(value).GetBool() ? "true" : "false") : Text();
    if (tree(value).IsInt64()) return textOf(int64_t(tree(value).GetInt64()));
    return textOf(tree(value).GetDouble());
}

double Json::number() const {
    if (isNumber()) return tree(value).GetDouble();
    if (value && tree(value).IsBool()) return tree(value).GetBool();
    // `isNull` is false for a missing value, which therefore goes on to `numberOf` with an unset
    // text, as lists and objects do.
    return isNull() ? 0 : numberOf(text());
}

int Json::integer() const {
    double whole = std::trunc(number());
    if (!std::isfinite(whole)) return 0;
    // The remainder is taken first, because converting a double outside the range of `int64_t` is
    // undefined. 4294967301 leaves 5, and 3000000000 becomes -1294967296.
    return int(uint32_t(int64_t(std::fmod(whole, 4294967296.0))));
}

Json Json::operator[](const char* key) const {
    if (!isObject()) return {};
    auto member = tree(value).FindMember(key);
    return member == tree(value).MemberEnd() ? Json() : Json(document, &member->value);
}

Json Json::operator[](size_t index) const {
    // `size` is 0 for anything but a list, so this test also keeps other values away from the
    // element access.
    return index < size() ? Json(document, &tree(value)[rapidjson::SizeType(index)]) : Json();
}

size_t Json::size() const { return isList() ? tree(value).Size() : 0; }
