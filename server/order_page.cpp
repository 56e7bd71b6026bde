#include "server/order_page.h"

#include "server/calls/shop.h"
#include "server/rights.h"
#include "server/tables/texts.h"

namespace server {

namespace {

constexpr const char* TOP = R"(<!DOCTYPE html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Dellbrine</title>
<style>
body { max-width: 36em; margin: min(3em, 5vw) auto; padding: 0 1em; background: #0a0405; color: #e8e8e8; font: 18px/1.5 sans-serif }
h1 { font-size: 1.3em; color: #ffcb00 }
span[lang] { display: block; font-size: .85em; font-weight: normal; opacity: .75 }
table { width: 100%; margin: 1.5em 0; border-collapse: collapse }
td, th { padding: .5em; border-bottom: 1px solid #4a3d0c; text-align: left; vertical-align: top }
td + td { text-align: right; white-space: nowrap }
p { padding: .6em .8em; border-left: 4px solid #c29d0f; background: #152f37 }
form { display: flex; gap: .7em }
button { flex: 0 1 11em; padding: .6em .4em; border: 1px solid #c29d0f; border-radius: 6px; background: #152f37; color: #ffcb00; font: inherit; cursor: pointer }
</style>
</head>
<body>
)";

// The ids of the page's texts in assets/texts/. OUTDATED is for a page whose order has changed since the page
// was created, for example because the player has changed the cart and ordered it again.
constexpr auto NO_MONEY = "700170", GET = "700171", CANCEL = "700172", TIP = "700173", TOTAL = "700174",
               DONE = "700175", CANCELLED = "700176", NEEDLESS = "700177", OUTDATED = "700178",
               NOTHING_ORDERED = "700179";

// Returns some texts in English, and below them in the other languages, because the page doesn't know the
// player's language.
std::string inAllLanguages(std::initializer_list<std::string> textIDs) {
    std::string all;
    for (const Language& language : languages()) {
        std::string words;
        for (const std::string& id : textIDs)
            if (auto text = language.words.find(id); text != language.words.end())
                words += (words.empty() ? "" : " ") + text->second;
        all += language.code == "en" ? words : "<span lang=\"" + language.code + "\">" + words + "</span>";
    }
    return all;
}

std::string paragraph(std::initializer_list<std::string> textIDs) {
    return "<p>" + inAllLanguages(textIDs) + "</p>\n";
}

std::string button(const std::string& choice, const std::string& textID) {
    return "<button name=\"choice\" value=\"" + choice + "\">" + inAllLanguages({textID}) + "</button>\n";
}

std::string escaped(const std::string& text) {
    std::string safe;
    for (char letter : text)
        if (std::string_view("&<>\"'").find(letter) == std::string_view::npos)
            safe += letter;
        else
            safe += "&#" + std::to_string(int(letter)) + ";";
    return safe;
}

std::string tableOf(const std::vector<Line>& lines) {
    std::string table = "<table>\n";
    for (const Line& line : lines)
        table += "<tr><td>" + escaped(line.title) + (line.isTip() ? ": " + inAllLanguages({TIP}) : "") +
                 "</td><td>" + std::to_string(line.quantity) + " ×</td><td>$" + priceOf(line) +
                 "</td></tr>\n";
    return table + "<tr><th>" + inAllLanguages({TOTAL}) + "</th><td></td><td>$" + totalOf(lines) +
           "</td></tr>\n</table>\n";
}

// Gives the buyer what has been ordered. The buyer keeps one copy of each story, unless they have the story
// already, and can give all other copies away.
void deliver(Database& database, const std::string& userID, const std::vector<Line>& lines) {
    for (const Line& line : lines)
        if (!line.isTip())
            addGiftCopies(database, userID, line.storyID,
                          line.quantity - giveStory(database, userID, line.storyID));
}

// Returns the page that shows an order, or nothing if there is no page with this code. If the player has
// pressed a button (`form`), first confirms or cancels the order.
//
// The buttons have no effect if the order is done, if the player already has everything in it, or if the
// order has changed since the page was created.
std::optional<std::string> pageAfter(std::string_view form, Database& database, std::string_view code,
                                     const std::string& refusal = {}) {
    DatabaseTransaction changes(database);
    const auto named = database.find("code", sha1(code));
    if (!named || !database.find("order", named->at("userID"), named->at("orderID"))) return {};
    const std::string userID = named->at("userID"), orderID = named->at("orderID");
    Record order = database.find("order", userID, orderID).value();
    std::string& status = order["status"];
    const bool isOutdated = named->at("cartID") != order["cartID"];
    const std::string top = TOP + ("<h1>" + inAllLanguages({NO_MONEY}) + "</h1>\n"),
                      end = "</body>\n</html>\n";
    if (const char* notice = isNeedless(database, order) ? NEEDLESS : isOutdated ? OUTDATED : nullptr)
        return top + paragraph({notice}) + end;
    const auto lines = status == ORDER_DONE ? linesOf(database, order["cartID"])
                                            : linesToPay(database, userID, order["cartID"]);

    if (status != ORDER_DONE && (form == "choice=get" || form == "choice=cancel")) {
        status = form == "choice=get" ? ORDER_DONE : ORDER_CANCELLED;
        if (status == ORDER_DONE) {
            order["dateCompleted"] = timeNow();
            // Save the lines that are really delivered: `linesToPay` may have left out copies that the player
            // no longer needs. If the page is opened again later, it shows the saved lines as a receipt.
            saveLines(database, order["cartID"], lines);
            takeOutOfCart(database, order, lines);
            deliver(database, userID, lines);
        }
        database.save("order", userID, orderID, order);
        changes.commit();
    }
    // Put the result above the lines of the order. After a click the browser shows the top of the page, so
    // the player wouldn't see a result that stands below many lines.
    const std::string outcome = status == ORDER_DONE
                                    ? paragraph({DONE})
                                    : refusal + (status == ORDER_CANCELLED ? paragraph({CANCELLED}) : "");
    const std::string buttons =
        "<form method=\"post\">\n" + button("get", GET) + button("cancel", CANCEL) + "</form>\n";
    return top + outcome + tableOf(lines) + (status == ORDER_DONE ? "" : buttons) + end;
}

} // namespace

// Puts a random code into the page's address, but stores only a digest of the code. So somebody who reads the
// database still can't open the page.
std::string newOrderPage(Database& database, const Record& order) {
    const std::string code = toHex(randomBytes(32));
    database.save("code", sha1(code), "",
                  {{"userID", order.at("userID")},
                   {"orderID", order.at("transactionID")},
                   {"cartID", order.at("cartID")}});
    return ORDER_PAGES + code;
}

std::optional<std::string> orderPage(Database& database, std::string_view code, std::string_view form) {
    try {
        return pageAfter(form, database, code);
    } catch (const std::exception& failure) {
        if (form.empty()) throw;
        return pageAfter("", database, code,
                         paragraph({NOTHING_ORDERED, logFailure(failure, "the page of an order")}));
    }
}

} // namespace server
