// The countries and provinces that players can choose for their account. Only some of the countries have a
// list of provinces or states.
#include "server/tables/tables.h"

#include <sstream>

namespace server {

namespace {

// The countries, one on each line. The indented lines below a country are its provinces or states.
constexpr const char* PLACES = R"(Afghanistan
Albania
Algeria
Andorra
Angola
Antigua and Barbuda
Argentina
Armenia
Australia
    Australian Capital Territory
    New South Wales
    Northern Territory
    Queensland
    South Australia
    Tasmania
    Victoria
    Western Australia
Austria
    Burgenland
    Carinthia
    Lower Austria
    Salzburg
    Styria
    Tyrol
    Upper Austria
    Vienna
    Vorarlberg
Azerbaijan
Bahamas
Bahrain
Bangladesh
Barbados
Belarus
Belgium
Belize
Benin
Bhutan
Bolivia
Bosnia and Herzegovina
Botswana
Brazil
Brunei
Bulgaria
Burkina Faso
Burundi
Cambodia
Cameroon
Canada
    Alberta
    British Columbia
    Manitoba
    New Brunswick
    Newfoundland and Labrador
    Northwest Territories
    Nova Scotia
    Nunavut
    Ontario
    Prince Edward Island
    Quebec
    Saskatchewan
    Yukon
Cape Verde
Central African Republic
Chad
Chile
China
Colombia
Comoros
Congo (Democratic Republic)
Congo (Republic)
Costa Rica
Croatia
Cuba
Cyprus
Czechia
Denmark
Djibouti
Dominica
Dominican Republic
East Timor
Ecuador
Egypt
El Salvador
Equatorial Guinea
Eritrea
Estonia
Eswatini
Ethiopia
Fiji
Finland
France
Gabon
Gambia
Georgia
Germany
    Baden-Württemberg
    Bavaria
    Berlin
    Brandenburg
    Bremen
    Hamburg
    Hesse
    Lower Saxony
    Mecklenburg-Vorpommern
    North Rhine-Westphalia
    Rhineland-Palatinate
    Saarland
    Saxony
    Saxony-Anhalt
    Schleswig-Holstein
    Thuringia
Ghana
Greece
Grenada
Guatemala
Guinea
Guinea-Bissau
Guyana
Haiti
Honduras
Hungary
Iceland
India
Indonesia
Iran
Iraq
Ireland
Israel
Italy
Ivory Coast
Jamaica
Japan
Jordan
Kazakhstan
Kenya
Kiribati
Kosovo
Kuwait
Kyrgyzstan
Laos
Latvia
Lebanon
Lesotho
Liberia
Libya
Liechtenstein
Lithuania
Luxembourg
Madagascar
Malawi
Malaysia
Maldives
Mali
Malta
Marshall Islands
Mauritania
Mauritius
Mexico
Micronesia
Moldova
Monaco
Mongolia
Montenegro
Morocco
Mozambique
Myanmar
Namibia
Nauru
Nepal
Netherlands
New Zealand
Nicaragua
Niger
Nigeria
North Korea
North Macedonia
Norway
Oman
Pakistan
Palau
Palestine
Panama
Papua New Guinea
Paraguay
Peru
Philippines
Poland
Portugal
Qatar
Romania
Russia
Rwanda
Saint Kitts and Nevis
Saint Lucia
Saint Vincent and the Grenadines
Samoa
San Marino
São Tomé and Príncipe
Saudi Arabia
Senegal
Serbia
Seychelles
Sierra Leone
Singapore
Slovakia
Slovenia
Solomon Islands
Somalia
South Africa
South Korea
South Sudan
Spain
Sri Lanka
Sudan
Suriname
Sweden
Switzerland
    Aargau
    Appenzell Ausserrhoden
    Appenzell Innerrhoden
    Basel-Landschaft
    Basel-Stadt
    Bern
    Fribourg
    Geneva
    Glarus
    Graubünden
    Jura
    Lucerne
    Neuchâtel
    Nidwalden
    Obwalden
    Schaffhausen
    Schwyz
    Solothurn
    St. Gallen
    Thurgau
    Ticino
    Uri
    Valais
    Vaud
    Zug
    Zurich
Syria
Taiwan
Tajikistan
Tanzania
Thailand
Togo
Tonga
Trinidad and Tobago
Tunisia
Turkey
Turkmenistan
Tuvalu
Uganda
Ukraine
United Arab Emirates
United Kingdom
    England
    Northern Ireland
    Scotland
    Wales
United States
    Alabama
    Alaska
    Arizona
    Arkansas
    California
    Colorado
    Connecticut
    Delaware
    Florida
    Georgia (USA)
    Hawaii
    Idaho
    Illinois
    Indiana
    Iowa
    Kansas
    Kentucky
    Louisiana
    Maine
    Maryland
    Massachusetts
    Michigan
    Minnesota
    Mississippi
    Missouri
    Montana
    Nebraska
    Nevada
    New Hampshire
    New Jersey
    New Mexico
    New York
    North Carolina
    North Dakota
    Ohio
    Oklahoma
    Oregon
    Pennsylvania
    Rhode Island
    South Carolina
    South Dakota
    Tennessee
    Texas
    Utah
    Vermont
    Virginia
    Washington
    Washington, D.C.
    West Virginia
    Wisconsin
    Wyoming
Uruguay
Uzbekistan
Vanuatu
Vatican City
Venezuela
Vietnam
Yemen
Zambia
Zimbabwe)";

// A line of `PLACES` without its indentation. For a province, `country` is the country that it
// belongs to; for a country, it is the country's own name.
struct Place {
    std::string name, country;
};

// Returns either the countries or the provinces, in the order of `PLACES`. Both calls go through
// the whole list, because only the lines before a province tell its country. If `areCountries` is
// false, "Australia" is just remembered, and "    Tasmania" then gives {"Tasmania", "Australia"}.
std::vector<Place> places(bool areCountries) {
    std::vector<Place> chosen;
    std::istringstream lines(PLACES);
    std::string country;
    for (std::string line; std::getline(lines, line);) {
        // How far the name is indented: 0 for a country, 4 for a province. `PLACES` must not have
        // an empty line, not even at its start. For such a line this is npos, and `substr` below
        // would throw std::out_of_range when the provinces are collected.
        size_t blanks = line.find_first_not_of(' ');
        // Has to happen before the line is added, or a country would be paired with the country
        // before it.
        if (blanks == 0) country = line;
        // Keeps the line if it is of the requested kind: not indented for countries, indented for
        // provinces.
        if ((blanks == 0) == areCountries) chosen.push_back({line.substr(blanks), country});
    }
    return chosen;
}

// The name is the key for both the id and the text, so a new spelling in `PLACES` also asks for
// another id.
Rows countries(Tables& tables) {
    Rows rows;
    for (const Place& place : places(true))
        rows.push_back(
            {{"countryID", tables.idOf("country", place.name)}, {"nameID", tables.textOf(place.name)}});
    return rows;
}

// `countryID` is looked up with the same kind and name as in `countries`, which is what links a
// province to its country's row. The id of a province depends on its name alone, so two provinces
// need different names even if they are in different countries.
Rows provinces(Tables& tables) {
    Rows rows;
    for (const Place& place : places(false))
        rows.push_back({{"provinceID", tables.idOf("province", place.name)},
                        {"nameID", tables.textOf(place.name)},
                        {"countryID", tables.idOf("country", place.country)}});
    return rows;
}

// `Tables` calls these functions in this order and stores what they return under the name of the
// section.
constexpr Table tables[] = {
    {"CountriesProvinces.CountryArray", countries},
    {"CountriesProvinces.ProvinceArray", provinces},
};

} // namespace

// `tables` can't be reached from other files because of the unnamed namespace, so they use this
// span. `constinit` makes the compiler check that it is initialized before any code runs, so the
// order in which files are initialized doesn't matter.
constinit const std::span<const Table> placeTables = tables;

} // namespace server
