/*
 * Builds a text from a form by copying the words between its gaps and putting a value into each
 * gap that has one. The variant for addresses either fills its gap in the same way or cuts off the
 * last paragraph.
 */
#include "text/filled_text.h"

#include <algorithm>

namespace {

// The cast is needed because isalnum is undefined for negative values, and bytes beyond ASCII are
// negative where char is signed.
bool isOfName(char letter) { return std::isalnum(static_cast<unsigned char>(letter)); }

} // namespace

Text TextIDs::filled(const TextID& form, std::initializer_list<Filling> fillings) {
    const Text words = getText(form);
    std::string_view rest = words;
    std::string text;
    // A "{" without a later "}" ends the loop, and the rest is kept as it stands.
    for (size_t open; (open = rest.find('{')) != rest.npos && rest.find('}', open) != rest.npos;) {
        text += rest.substr(0, open);
        const std::string_view gap = rest.substr(open + 1, rest.find('}', open) - open - 1);
        rest.remove_prefix(open + gap.size() + 2);

        // In the gap ", day.", `first` points to the "d" and `last` to the final ".", so the name
        // is "day".
        const auto first = std::ranges::find_if(gap, isOfName),
                   last = std::find_if_not(first, gap.end(), isOfName);
        const auto filling =
            std::ranges::find(fillings, std::string_view(first, last), &TextIDs::Filling::name);
        if (filling == fillings.end() || !filling->words.isSet()) continue;
        if (!text.empty() && text.back() != ' ') text.append(gap.begin(), first);
        text += filling->words;
        text.append(last, gap.end());
    }
    return text += rest;
}

Text TextIDs::withAddress(const TextID& form, const Text& address, const Text& around) {
    if (!address.empty()) return filled(form, {{"address", around + address + around}});
    const std::string words = getText(form).str();
    // If there is no blank line, rfind returns npos and substr keeps the whole text.
    return words.substr(0, words.rfind("\n\n"));
}
