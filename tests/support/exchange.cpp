#include "tests/support/exchange.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <rapidjson/document.h>
#include <regex>
#include <stdexcept>

namespace {

const std::string FOLDER = PROJECT_FOLDER "/tests/calls/";
constexpr std::string_view ALWAYS_ALLOWED[] = {"userID", "accessToken", "message", "serverStatus"};

std::string trimmed(const std::string& text) {
    size_t begin = text.find_first_not_of(' ');
    return begin == text.npos ? "" : text.substr(begin, text.find_last_not_of(' ') + 1 - begin);
}

Exchange::Variable variableOf(const std::string& line) {
    size_t sign = line.find_first_of("=~");
    if (sign == line.npos) throw std::runtime_error("Neither = nor ~ stands in: " + line);
    return {trimmed(line.substr(0, sign)), trimmed(line.substr(sign + 1)), line[sign] == '~'};
}

bool isWholeNumber(const std::string& text) {
    size_t digits = text.starts_with('-') ? 1 : 0;
    return text.size() > digits && text.find_first_not_of("0123456789", digits) == text.npos;
}

using Json = rapidjson::Value;

bool areAlike(const std::string& example, const std::string& real);

bool areAlike(const Json& example, const Json& real) {
    if (example.IsString() && real.IsString()) return areAlike(example.GetString(), real.GetString());
    if (example.IsArray() && real.IsArray()) {
        if (real.Empty()) return example.Empty() || example[example.Size() - 1].IsNull();
        return example.Empty() ||
               std::all_of(real.Begin(), real.End(), [&](auto& row) { return areAlike(example[0], row); });
    }
    if (example.IsObject() && real.IsObject())
        return std::all_of(real.MemberBegin(), real.MemberEnd(),
                           [&](auto& member) { return example.HasMember(member.name); }) &&
               std::all_of(example.MemberBegin(), example.MemberEnd(), [&](auto& member) {
                   return real.HasMember(member.name) ? areAlike(member.value, real[member.name])
                                                      : member.value == "";
               });
    return example.GetType() == real.GetType();
}

bool areAlike(const std::string& example, const std::string& real) {
    if (example.starts_with('[') || example.starts_with('{')) {
        rapidjson::Document exampleJson, realJson;
        if (exampleJson.Parse(example.c_str()).HasParseError())
            throw std::runtime_error("This is no JSON: " + example);
        return !realJson.Parse(real.c_str()).HasParseError() && areAlike(exampleJson, realJson);
    }
    if (isWholeNumber(example)) return isWholeNumber(real);
    if (example.starts_with('/')) return real.starts_with('/');
    return example.empty() || !real.empty();
}

} // namespace

Exchange::Exchange(const std::string& name) {
    std::ifstream file(FOLDER + name + ".txt");
    std::vector<Variable>* part = &request;
    for (std::string line; std::getline(file, line);) {
        if (line.starts_with('#')) continue;
        if (script.empty())
            script = line;
        else if (line.empty())
            part = &answer;
        else if (line.starts_with(' ') && !part->empty())
            part->back().value += " " + trimmed(line);
        else
            part->push_back(variableOf(line));
    }
    if (answer.empty()) throw std::runtime_error("There is no answer in " + name + ".");
}

std::vector<std::string> exchangeNames() {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(FOLDER))
        if (file.path().extension() == ".txt") names.push_back(file.path().stem());
    std::sort(names.begin(), names.end());
    return names;
}

FormVariables exampleOf(const std::vector<Exchange::Variable>& variables) {
    static const std::regex mayBeEmpty(", *null\\]");
    FormVariables example;
    for (const auto& variable : variables)
        example.emplace_back(variable.name, std::regex_replace(variable.value, mayBeEmpty, "]"));
    return example;
}

std::string difference(const std::vector<Exchange::Variable>& example, const FormVariables& real) {
    for (const auto& [name, value, isExample] : example) {
        auto there = std::find_if(real.begin(), real.end(), [&](auto& pair) { return pair.first == name; });
        // A variable without a value may as well be left out.
        if (there == real.end() && value.empty()) continue;
        if (there == real.end()) return name + " is missing";
        if (isExample ? !areAlike(value, there->second) : value != there->second)
            return name + " is " + there->second + "\nand not  " + value;
    }
    for (const auto& [name, value] : real)
        if (std::none_of(example.begin(), example.end(), [&](auto& known) { return known.name == name; }) &&
            std::count(std::begin(ALWAYS_ALLOWED), std::end(ALWAYS_ALLOWED), name) == 0)
            return name + " is not in the example";
    return "";
}
