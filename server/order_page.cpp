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
[lang=de] { display: block; font-size: .85em; font-weight: normal; opacity: .75 }
table { width: 100%; margin: 1.5em 0; border-collapse: collapse }
td, th { padding: .5em; border-bottom: 1px solid #4a3d0c; text-align: left; vertical-align: top }
td + td { text-align: right; white-space: nowrap }
p { padding: .6em .8em; border-left: 4px solid #c29d0f; background: #152f37 }
form { display: flex; gap: .7em }
button { flex: 0 1 11em; padding: .6em .4em; border: 1px solid #c29d0f; border-radius: 6px; background: #152f37; color: #ffcb00; font: inherit; cursor: pointer }
</style>
</head>
<body>
<h1>This server takes no money. You won’t be charged.
<span lang="de">Dieser Server nimmt kein Geld. Es wird nichts berechnet.</span></h1>
)";

constexpr const char* BUTTONS = R"(<form method="post">
<button name="choice" value="get">Get it free<span lang="de">Kostenlos holen</span></button>
<button name="choice" value="cancel">Cancel<span lang="de">Abbrechen</span></button>
</form>
)";

constexpr const char* DONE = R"(<p>Done. You can close this page and go back to the game.
<span lang="de">Erledigt. Du kannst diese Seite schließen und zum Spiel zurückkehren.</span></p>
)";

constexpr const char* CANCELLED =
    R"(<p>You’ve cancelled this order. If you change your mind, you can still get it here.
<span lang="de">Du hast diese Bestellung abgebrochen. Wenn du sie doch willst, kannst du sie hier noch abschließen.</span></p>
)";

constexpr const char* NEEDLESS = R"(<p>You already have everything in this order. You can go back to the game.
<span lang="de">Diese Bestellung ist erledigt: Du hast schon alles daraus. Du kannst zum Spiel zurückkehren.</span></p>
)";

// The text for a page whose order has changed since the page was created, for example because the player has
// changed the cart and ordered it again.
constexpr const char* OUTDATED =
    R"(<p>There’s nothing left to confirm here. Go back to the game: your cart is waiting there.
<span lang="de">Hier gibt es nichts mehr zu bestätigen. Geh zurück zum Spiel: Dort wartet dein Warenkorb.</span></p>
)";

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
        table += "<tr><td>" + escaped(line.title) +
                 (line.isTip() ? ": tip for the author<span lang=\"de\">Trinkgeld</span>" : "") +
                 "</td><td>" + std::to_string(line.quantity) + " ×</td><td>$" + priceOf(line) +
                 "</td></tr>\n";
    return table + "<tr><th>Total<span lang=\"de\">Summe</span></th><td></td><td>$" + totalOf(lines) +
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

std::string refusalFor(const std::string& reasonID) {
    const auto& english = languages().at(0).words;
    const auto& german = languages().at(1).words;
    return "<p>Nothing has been ordered. " + english.at(reasonID) +
           "\n<span lang=\"de\">Es wurde nichts bestellt. " + german.at(reasonID) + "</span></p>\n";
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
    const bool isOutdated = named->contains("cartID") && named->at("cartID") != order["cartID"];
    if (const char* notice = isNeedless(database, order) ? NEEDLESS : isOutdated ? OUTDATED : nullptr)
        return std::string(TOP) + notice + "</body>\n</html>\n";
    const auto lines = status == ORDER_DONE ? linesOf(database, order["cartID"])
                                            : linesToPay(database, userID, order["cartID"]);

    if (status != ORDER_DONE && (form == "choice=get" || form == "choice=cancel")) {
        status = form == "choice=get" ? ORDER_DONE : ORDER_CANCELLED;
        if (status == ORDER_DONE) {
            order["dateCompleted"] = timeNow();
            // Save the lines that are really delivered: `linesToPay` may have left out copies that the player
            // no longer needs. If the page is opened again later, it shows the saved lines as a receipt.
            saveLines(database, order["cartID"], lines);
            if (order.contains("madeOf")) takeOutOfCart(database, order, lines);
            deliver(database, userID, lines);
        }
        database.save("order", userID, orderID, order);
        changes.commit();
    }
    // Put the result above the lines of the order. After a click the browser shows the top of the page, so
    // the player wouldn't see a result that stands below many lines.
    const std::string outcome =
        status == ORDER_DONE ? DONE : refusal + (status == ORDER_CANCELLED ? CANCELLED : "");
    return TOP + outcome + tableOf(lines) + (status == ORDER_DONE ? "" : BUTTONS) + "</body>\n</html>\n";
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
        return pageAfter("", database, code, refusalFor(logFailure(failure, "the page of an order")));
    }
}

} // namespace server
